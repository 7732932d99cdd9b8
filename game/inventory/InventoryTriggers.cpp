/*
 * Decides what happens when an item is moved onto another: the stacks merge, the two change
 * places, or the owner moves aside. A Call returns true when that has settled the move. The flags
 * on the items carry state between nested moves, since a shift calls MoveTo, which can bring up
 * these triggers again for the next slot.
 */
#include "game/inventory/InventoryTriggers.h"

#include "game/inventory/InventoryMapper.h"

using namespace InventoryExtension;

StackableTrigger::StackableTrigger(GameScripts::Configs::IConfigHolder& configHolder)
    : _itemsConfig(configHolder.ItemsConfig())
{
    configHolder.ItemsConfigEvent.Add(this, [this](const ItemsConfig& config) { _itemsConfig = config; });
}

bool StackableTrigger::Call(Resident& invader, Resident& owner)
{
    auto& from = dynamic_cast<Item&>(invader);
    auto& to = dynamic_cast<Item&>(owner);
    if (&from == &to || !to.CanStackWith(from))
        return false;
    // With a limit of 5, an owner of 3 and an invader of 4, room is 2: two ids move, the invader
    // keeps 2 and the answer is false. An owner above the limit gives a negative room, which clamp
    // turns into 0.
    const int room = _itemsConfig.GetConfByItemType(to.Type()).stackableCount - to.Count();
    const int count = std::clamp(room, 0, from.Count());
    if (count > 0 && from.HasAttribute(ItemAttribute::Bought))
        to.AddAttribute(ItemAttribute::Bought);
    // Only an invader that is used up hands on the held flag; if some of it is left, that rest
    // stays in hand.
    if (count == from.Count() && from.HasAttribute(ItemAttribute::InHands))
        to.AddAttribute(ItemAttribute::InHands);
    const std::vector<std::string> moved(from.UId().begin(), from.UId().begin() + count);
    from.RemoveUid(moved);
    to.AddUid(moved);
    return from.IsDestroyed();
}

bool SwapTrigger::Call(Resident& invader, Resident& owner)
{
    auto& from = dynamic_cast<Item&>(invader);
    auto& to = dynamic_cast<Item&>(owner);
    if (!IsInInventory(from) || from.Type() == to.Type() || from.HasAttribute(ItemAttribute::BeltShift)
        || ContainsInInventory(from, InventoryType::Chest))
        return false;
    // Both places are read and both items lifted before either is set down, so neither meets the
    // other in its new slot.
    const Coord invaderPlace = from.Coord(), ownerPlace = to.Coord();
    _map.TryRemoveFromMap(from);
    _map.TryRemoveFromMap(to);
    _map.MoveTo(to, invaderPlace);
    _map.MoveTo(from, ownerPlace);
    return true;
}

bool BeltShiftTrigger::Call(Resident& invader, Resident& owner)
{
    auto& from = dynamic_cast<Item&>(invader);
    auto& to = dynamic_cast<Item&>(owner);
    const std::vector<Coord> belt = _inventoryMapper.GetInventorySlots(InventoryType::Belt);
    const auto place = std::find(belt.begin(), belt.end(), to.Coord());
    if (place == belt.end() || from.Type() == to.Type() || to.HasAttribute(ItemAttribute::InHands))
        return false;
    const auto& backpack = _inventoryMapper.GetInventorySlots(InventoryType::Backpack);
    const bool hasRoom = std::any_of(
        backpack.begin(), backpack.end(), [&](const Coord& slot) { return _map[slot].Resident() == nullptr; });
    const auto holdsSame = [&](const Coord& slot)
    {
        // The invader may come from the belt itself and must not count as its own match.
        const Item* item = slot == from.Coord() ? nullptr : _itemsHolder.GetItem(slot);
        return item != nullptr && item->Type() == from.Type();
    };
    if (hasRoom && std::any_of(belt.begin(), belt.end(), holdsSame))
        return false;
    // Keeps SwapTrigger from exchanging the owner with an item it is pushed onto.
    to.AddAttribute(ItemAttribute::BeltShift);
    const bool isShifted = Shift(to, belt, std::size_t(place - belt.begin()), hasRoom);
    to.RemoveAttribute(ItemAttribute::BeltShift);
    return isShifted;
}

bool BeltShiftTrigger::Shift(Item& owner, const std::vector<Coord>& belt, std::size_t index, bool hasRoom)
{
    // Looks only to the right of the owner, so a chain of nested shifts ends at the last belt slot
    // at the latest.
    for (std::size_t i = index + 1; i < belt.size(); ++i)
        if (_map.MoveTo(owner, belt[i]))
            return true;
    if (hasRoom)
        for (const Coord& slot : std::vector(_inventoryMapper.GetInventorySlots(InventoryType::Backpack)))
            if (_map.MoveTo(owner, slot))
                return true;
    return false;
}
