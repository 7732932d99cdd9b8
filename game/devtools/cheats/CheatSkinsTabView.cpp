/*
 * Offers the skins in a dropdown, and unlocks and equips the chosen one. The choice is matched by
 * the text of its id and not by its position, because options that the dropdown already had stand
 * before the skins.
 */
#include "game/devtools/cheats/CheatSkinsTabView.h"

#include "game/skins/SkinsController.h"
#include "game/ui/framework/IWindowController.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(CheatSkinsTabView)

void CheatSkinsTabView::OnWake()
{
    TabView::OnWake();
    _setSkinButton->clicked.Add(this, &CheatSkinsTabView::SetSkin);
    _buyAllSkinsButton->clicked.Add(this, &CheatSkinsTabView::BuyAllSkins);
    openCitySkinBtn->clicked.Add(this, &CheatSkinsTabView::OpenCitySkins);
    openCitySkinBtn->SetInteractable(_windows->Contains(WindowType::CitySkinShopMain));
    _allSkins = _skinsController->GetAllSkinsList(true);
    // The options already there are kept, and the ids go behind them.
    std::vector<std::string> options = _skinsDropdown->GetOptions();
    for (const std::shared_ptr<Skin>& skin : _allSkins)
        options.push_back(skin->Id());
    _skinsDropdown->SetOptions(std::move(options));
}

void CheatSkinsTabView::SetSkin()
{
    const std::vector<std::string>& options = _skinsDropdown->GetOptions();
    // Emptiness is tested before the index is used, so an empty dropdown simply finds nothing.
    const auto found = std::find_if(_allSkins.begin(), _allSkins.end(),
        [&](const std::shared_ptr<Skin>& skin)
        { return !options.empty() && skin->Id() == options[std::size_t(_skinsDropdown->GetValue())]; });
    // Also the way out for an option that is no skin's id.
    if (found == _allSkins.end())
        return;
    const std::shared_ptr<Skin> skin = *found;
    // A locked skin is unlocked before it is equipped; one that is already unlocked goes straight
    // to EquipSkin.
    if (!skin->IsUnlocked())
        _skinsController->UnlockSkin(skin->Id(), "HasAlreadySource");
    _skinsController->EquipSkin(*skin);
}

void CheatSkinsTabView::BuyAllSkins() { _skinsController->OpenAllSkinsOrderly(); }

void CheatSkinsTabView::OpenCitySkins() { _windowHandler->OpenWindow(WindowType::CitySkinShopMain); }
