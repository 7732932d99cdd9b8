#pragma once

#include "engine/ui/TextField.h"
#include "game/devtools/cheats/TabView.h"

struct IApplesHolder;
struct IInventoryProvider;

// Puts things into the inventories and sets the golden apples.
class CheatItemsTabView : public TabView
{
public:
    void OnWake() override;

    static constexpr int MostItems = 1000; // at a time: chest and pantry always have room

private:
    void AddToInventory();
    void SetAppleBalance();

    Ref<Dropdown> _inventoryDropDown, _itemsDropDown; // names of `InventoryType` and `ItemType`
    Ref<TextField> _inputField; // how many
    Ref<Button> _addButon;
    Ref<TextField> _appleInputField;
    Ref<Button> _appleAddedButton;
    Service<IInventoryProvider> _inventoryProvider{this};
    Service<IApplesHolder> _applesHolder{this};
    BOOST_DESCRIBE_CLASS(CheatItemsTabView, (TabView), (), (),
        (_inventoryDropDown, _itemsDropDown, _inputField, _addButon, _appleInputField, _appleAddedButton))
};
