/*
 * Declares the house skin window as a view and a controller joined by one event type. The view
 * holds the scene elements and reports what was pressed or focused; the controller answers by
 * reading the selector through the view and by calling the saves, the store and the hunter's
 * skins. The controller keeps no list of its own, so entries and focus have to be asked from the
 * selector each time.
 */
#pragma once

#include "game/skins/selector/SkinSelector.h"
#include "game/ui/framework/Controller.h"

class HouseSkinCatalogWindowV2;
class PlayerDataHolder;
namespace GameScripts::Configs
{
    struct IConfigHolder;
}

namespace HouseSkinCatalogWindowV2Events
{
    enum class ButtonType
    {
        Back = 0,
        Buy = 1,
        Change = 2,
        Filter = 3,
        NeighbourSkin = 4,
        SkinIcon = 5
    };
    struct IBtnClick : IEvent<IBtnClick, ButtonType>
    {
    };
}

class HouseSkinCatalogWindowViewV2 : public ViewUi<HouseSkinCatalogWindowV2, HouseSkinCatalogWindowV2Events::IBtnClick>
{
public:
    Task<> Initialize() override;
    Task<> OnPop() override;
    SkinSelector& Selector() const { return *_selector; }
    void ShowNotice(const std::string& text); // empty: none

private:
    // Ends later than it is called, since it waits for the sprite; the picture is set only if the
    // same entry still has the focus by then.
    Task<> ShowPicture();

    Ref<SkinSelector> _selector;
    Ref<Image> _previewSkinPreviewImage;
    Ref<Text> _notice;
    Service<StoreSpriteHolder> _storeSpriteHolder{this};
    BOOST_DESCRIBE_CLASS(
        HouseSkinCatalogWindowViewV2, (ScenarioView), (), (), (_selector, _previewSkinPreviewImage, _notice))
};

// The looks of the neighbour's house in a grid, with a picture of each. What is chosen stands in the next level.
class HouseSkinCatalogWindowV2
    : public Extends<Controller<HouseSkinCatalogWindowViewV2>, HouseSkinCatalogWindowV2Events::IBtnClick>
{
public:
    HouseSkinCatalogWindowV2(GameScripts::Configs::IConfigHolder& configHolder, HouseSkinSettingsSO& houseSkinSettings,
        HouseSkinSavesHolder& houseSkinSavesHolder, IStoreProvider& storeProvider, HouseSkinCatalogWindowViewV2& view,
        SkinsController& neighbourSkinsController, SkinsCollections& neighbourSkinsCollections,
        IWindowHandler& windowHandler, IInternetStatus& internetStatus, PlayerDataHolder& playerDataHolder);
    void Open(const std::any& openData) override;
    void OnClose() override;
    void OnEvent(EventTag<HouseSkinCatalogWindowV2Events::IBtnClick>,
        HouseSkinCatalogWindowV2Events::ButtonType button) override;

private:
    void BuildList();
    void MarkSeen();
    void Change();
    // Waits for the store, so the window can close before this ends.
    Task<> Buy();
    void TellOfSavedGame();

    // Held by reference, so each of these has to outlive the window.
    GameScripts::Configs::IConfigHolder& _configHolder;
    HouseSkinSettingsSO& _houseSkinSettings;
    HouseSkinSavesHolder& _houseSkinSavesHolder;
    IStoreProvider& _storeProvider;
    SkinsController& _neighbourSkinsController;
    SkinsCollections& _neighbourSkinsCollections;
    IInternetStatus& _internetStatus;
    PlayerDataHolder& _playerDataHolder;
};
