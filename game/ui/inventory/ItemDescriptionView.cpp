/*
 * Shows an item's name, text and icon, and lets the player equip, unequip or drop it. Open blanks
 * the view and starts Fill, which waits for the icon and then hands the view everything at once.
 * The view's buttons come back as one event with a type, and OnEvent turns it into a move, a drop
 * or a plain close. An action that succeeds ends in CloseWith.
 */
#include "game/ui/inventory/ItemDescriptionView.h"

#include "game/core/audio/AudioEventSystem.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/inventory/SpritesHolder.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/player/PlayerAction.h"
#include "game/ui/framework/WindowEvents.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(ItemDescriptionView)

Task<> ItemDescriptionView::Initialize()
{
    // The inner lambda copies the type, because publish's parameter is gone by the time the button
    // is clicked.
    const auto publish = [this](const Ref<Button>& button, ItemDescriptionViewBtn type)
    { button->clicked.Add(this, [this, type] { Event1(type); }); };
    publish(closeBtn, ItemDescriptionViewBtn::Close);
    publish(dropBtn, ItemDescriptionViewBtn::Drop);
    for (const Ref<Button>& each : equipButtons)
        publish(each, ItemDescriptionViewBtn::Equip);
    for (const Ref<Button>& each : unequipButtons)
        publish(each, ItemDescriptionViewBtn::UnEquip);
    co_return;
}

void ItemDescriptionView::InitItemInfo(const ItemInfo& info)
{
    title->SetText(info.name);
    description->SetText(info.description);
    itemImg->SetSprite(info.icon);
    itemImg->SetEnabled(info.icon != nullptr);
    // At most one section is visible, and none without showsButtons. A throwable item in the belt,
    // for example, gets the throwable section with its unequip buttons active and its equip
    // buttons hidden.
    throwableSection->SetActive(info.showsButtons && info.isThrowable);
    nonThrowableSection->SetActive(info.showsButtons && !info.isThrowable);
    for (const Ref<Button>& each : equipButtons)
        each->GetObject().SetActive(!info.isInBelt);
    for (const Ref<Button>& each : unequipButtons)
        each->GetObject().SetActive(info.isInBelt);
}

ItemDescriptionContractor::ItemDescriptionContractor(ItemDescriptionView& view, ::IWindowHandler& windowHandler,
    GameScripts::Configs::IConfigHolder& configHolder, SpritesHolder& spritesHolder,
    ItemsReferencesMediator& itemsReferencesMediator, AnalyticProvider& analyticProvider,
    IInventoryProvider& inventoryProvider, IAudioSystem& audioSystem, PlayerAction& playerAction)
    : Extends(view, windowHandler)
    , _itemsConfig(configHolder.ItemsConfig())
    , _spritesHolder(spritesHolder)
    , _itemsReferencesMediator(itemsReferencesMediator)
    , _analyticProvider(analyticProvider)
    , _inventoryProvider(inventoryProvider)
    , _audioSystem(audioSystem)
    , _playerAction(playerAction)
{
}

void ItemDescriptionContractor::Open(const std::any& openData)
{
    _analyticProvider.GetEvent<IOpenWindowDesignAe>().Publish(Type());
    // The pointer form of any_cast gives null for other or missing data instead of throwing, and
    // the window then stays blank.
    Item* const* item = std::any_cast<Item*>(&openData);
    _currentItem = item == nullptr ? nullptr : *item;
    // Clears what the previous item left, which would otherwise stay visible while Fill waits for
    // the icon.
    ConcreteView.InitItemInfo({});
    if (_currentItem)
        Opening.Run(Fill(_currentItem));
}

Task<> ItemDescriptionContractor::Fill(Ref<Item> item)
{
    const ItemConf config = _itemsConfig.GetConfByItemType(item->Type());
    const auto translate = [](const std::string& term) { return term.empty() ? term : Localisation::Get(term); };
    const std::shared_ptr<Sprite> icon = co_await _spritesHolder.GetSpriteByItemType(item->Type());
    // The item can disappear during the wait above, so the reference is tested again before it is
    // used.
    if (!item)
        co_return Close();
    // The values are matched to ItemInfo's fields by position. The belt and inventory checks run
    // after the wait, so they reflect where the item is now.
    ConcreteView.InitItemInfo({translate(config.name), translate(config.description), icon,
        InventoryExtension::IsThrowable(*item), InventoryExtension::ContainsInInventory(*item, InventoryType::Belt),
        InventoryExtension::IsInInventory(*item)});
}

void ItemDescriptionContractor::OnEvent(EventTag<IItemDescriptionBtnClick>, ItemDescriptionViewBtn button)
{
    // With the item gone, every button only closes the window.
    if (button == ItemDescriptionViewBtn::Close || !_currentItem)
        return CloseWith("event:/UI/Button");
    if (button == ItemDescriptionViewBtn::Equip)
        Place(InventoryType::Belt, "event:/UI/InventoryUI/TakeBelt");
    else if (button == ItemDescriptionViewBtn::UnEquip)
        Place(InventoryType::Backpack, "event:/UI/InventoryUI/HangUpOfBackpack");
    else
        Drop();
}

void ItemDescriptionContractor::Place(InventoryType type, const std::string& sound)
{
    // On failure the window stays open beneath the popup, and no update is raised.
    if (!_inventoryProvider.PlaceInInventory(*_currentItem, type))
        return WindowHandler.OpenWindow(WindowType::PopupText, LocalizationTerms::INVENTORY_FULL());
    _playerAction.OnInventoryUpdate.Raise();
    CloseWith(sound);
}

void ItemDescriptionContractor::Drop()
{
    _itemsReferencesMediator.DropItemAsync(*_currentItem, false);
    _playerAction.OnInventoryUpdate.Raise();
    CloseWith("event:/UI/InventoryUI/Throw");
}

void ItemDescriptionContractor::CloseWith(const std::string& sound)
{
    // This object must survive Close, since the next line still reads a member.
    Close();
    _audioSystem.PlaySound(sound);
}
