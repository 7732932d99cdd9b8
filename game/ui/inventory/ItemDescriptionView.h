/*
 * Declares the item description window: a view that only displays an ItemInfo and reports button
 * types, and a controller that holds the item and acts on it. The view knows nothing of items or
 * inventories; the controller works out the flags and passes them in. The two are tied by the
 * event type, which carries the pressed button.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/inventory/ItemConfigs.h"
#include "game/ui/framework/Controller.h"

class AnalyticProvider;
// The view names its controller as a template argument before the class is defined below, so it
// needs this declaration.
class ItemDescriptionContractor;
class ItemsReferencesMediator;
class PlayerAction;
class SpritesHolder;
struct IAudioSystem;
struct IInventoryProvider;
namespace GameScripts::Configs
{
    struct IConfigHolder;
}

enum class ItemDescriptionViewBtn
{
    Close = 0,
    Equip = 1,
    UnEquip = 2,
    Drop = 3
};
struct IItemDescriptionBtnClick : IEvent<IItemDescriptionBtnClick, ItemDescriptionViewBtn>
{
};

class ItemDescriptionView : public ViewUi<ItemDescriptionContractor, IItemDescriptionBtnClick>
{
public:
    // A default one describes a blank window without icon or buttons, which is what Open shows
    // first. Fill sets the fields by position, so a new order here needs the same change there.
    struct ItemInfo
    {
        std::string name, description;
        std::shared_ptr<Sprite> icon;
        bool isThrowable = false, isInBelt = false, showsButtons = false;
    };
    Task<> Initialize() override;
    void InitItemInfo(const ItemInfo& info);

private:
    Ref<Text> title, description;
    Ref<Image> itemImg;
    Ref<Button> closeBtn, dropBtn;
    // Lists, because the same action may have several buttons; all buttons of a list are shown or
    // hidden together.
    std::vector<Ref<Button>> equipButtons, unequipButtons;
    Ref<SceneObject> throwableSection, nonThrowableSection;
    BOOST_DESCRIBE_CLASS(ItemDescriptionView, (ScenarioView), (), (),
        (title, description, itemImg, closeBtn, dropBtn, equipButtons, unequipButtons, throwableSection,
            nonThrowableSection))
};

// Tells about an item, and moves it. It opens with an Item*; one that lies in no slot has no buttons.
class ItemDescriptionContractor : public Extends<Controller<ItemDescriptionView>, IItemDescriptionBtnClick>
{
public:
    ItemDescriptionContractor(ItemDescriptionView& view, ::IWindowHandler& windowHandler,
        GameScripts::Configs::IConfigHolder& configHolder, SpritesHolder& spritesHolder,
        ItemsReferencesMediator& itemsReferencesMediator, AnalyticProvider& analyticProvider,
        IInventoryProvider& inventoryProvider, IAudioSystem& audioSystem, PlayerAction& playerAction);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<IItemDescriptionBtnClick>, ItemDescriptionViewBtn button) override;

private:
    // Takes the reference by value, so the coroutine keeps its own copy across the wait.
    Task<> Fill(Ref<Item> item);
    void Place(InventoryType type, const std::string& sound);
    void Drop();
    void CloseWith(const std::string& sound);

    // Held by value, so unlike the services below its type must be complete here.
    ItemsConfig _itemsConfig;
    SpritesHolder& _spritesHolder;
    ItemsReferencesMediator& _itemsReferencesMediator;
    AnalyticProvider& _analyticProvider;
    IInventoryProvider& _inventoryProvider;
    IAudioSystem& _audioSystem;
    PlayerAction& _playerAction;
    // Null when the window was opened without an Item*.
    Ref<Item> _currentItem;
};
