/*
 * Reads what a developer has entered and changes the inventories or the golden apples accordingly.
 * OnWake adds the item names to their dropdown and shows the present number of apples. Each of the
 * two buttons then has its own path: one creates items one by one and places them, the other
 * brings the apples to the number entered.
 */
#include "game/devtools/cheats/CheatItemsTabView.h"

#include "game/data/records/ApplesHolder.h"
#include "game/inventory/InventoryProvider.h"
#include "game/inventory/ItemType.h"

REGISTER_COMPONENT(CheatItemsTabView)

namespace
{
    template <class Enumeration>
    Enumeration ReadOption(const Dropdown& dropdown, const std::string& problem)
    {
        Enumeration value{};
        const std::vector<std::string>& options = dropdown.GetOptions();
        // The test for an empty list comes first, as there would be nothing to index. The text is
        // what counts, so the options may stand in another order than the enumeration.
        if (options.empty() || !Records::EnumFromText(options[std::size_t(dropdown.GetValue())], value))
            Log::Error(problem);
        return value;
    }
}

void CheatItemsTabView::OnWake()
{
    TabView::OnWake();
    _addButon->clicked.Add(this, &CheatItemsTabView::AddToInventory);
    _appleAddedButton->clicked.Add(this, &CheatItemsTabView::SetAppleBalance);
    std::vector<std::string> options = _itemsDropDown->GetOptions();
    for (const Records::EnumName& each : Records::EnumNames<ItemType>())
        options.emplace_back(each.name);
    _itemsDropDown->SetOptions(std::move(options));
    _appleInputField->SetText(std::to_string(_applesHolder->GetGoldenApplesCount()), false);
}

void CheatItemsTabView::SetAppleBalance()
{
    int balance = 0;
    if (!TryParse(_appleInputField->GetText(), balance))
        return Log::Error("Apples was not added, not valid input data!");
    // The holder can only add, so it gets the difference: with 20 apples, entering 50 adds 30 and
    // entering 10 adds -10.
    _applesHolder->AddGoldenApples(
        balance - _applesHolder->GetGoldenApplesCount(), Analytics::ItemType::Play, Analytics::ItemId::Cheat);
}

void CheatItemsTabView::AddToInventory()
{
    const auto inventory = ReadOption<InventoryType>(*_inventoryDropDown, "Wrong inventory type!");
    const auto type = ReadOption<ItemType>(*_itemsDropDown, "Wrong item type!");
    int count = 0;
    if (!TryParse(_inputField->GetText(), count))
        Log::Error("Wrong input data!");
    DisableButton(_addButon, 0.5);
    // Entering 1500 makes 1000 at most; zero or a negative number makes none.
    for (int i = 0; i < std::min(count, MostItems); ++i)
        try
        {
            Item& item = _inventoryProvider->CreateItem(type);
            if (_inventoryProvider->PlaceInInventory(item, inventory))
                continue;
            // An item that found no place gives its uids back, and the rest aren't tried. Those
            // placed before it stay. The uids go as a copy, apart from the item's own list.
            item.RemoveUid(std::vector(item.UId()));
            return;
        }
        catch (const std::out_of_range&) // not every kind can be carried
        {
            // Ends the whole run, since the remaining items would be of the same kind.
            return Log::Error("Wrong item type!");
        }
}
