/*
 * Declares the page for skins, which keeps the list of skins beside the dropdown that offers their
 * ids.
 */
#pragma once

#include "game/devtools/cheats/TabView.h"

class Skin;
class SkinsController;
struct IWindowControllerFactory;
struct IWindowHandler;

// Gives the player the Ridazizu's skins, and puts one on him.
class CheatSkinsTabView : public TabView
{
public:
    void OnWake() override;

private:
    void SetSkin();
    void BuyAllSkins();
    void OpenCitySkins();

    Ref<Dropdown> _skinsDropdown;
    Ref<Button> _setSkinButton, _buyAllSkinsButton;
    Ref<Button> openCitySkinBtn; // not in every scene
    // Filled once in OnWake and searched by SetSkin. The shared pointers keep these skins alive as
    // long as the page holds them.
    std::vector<std::shared_ptr<Skin>> _allSkins;
    Service<SkinsController> _skinsController{this};
    Service<IWindowHandler> _windowHandler{this};
    Service<IWindowControllerFactory> _windows{this};
    BOOST_DESCRIBE_CLASS(
        CheatSkinsTabView, (TabView), (), (), (_skinsDropdown, _setSkinButton, _buyAllSkinsButton, openCitySkinBtn))
};
