/*
 * Declares the register of slots by area, which holds coordinates only and not what lies there.
 */
#pragma once

#include "game/inventory/Item.h"

// The slots that each area of the inventory has.
class InventoryMapper : public Object
{
public:
    static const std::vector<InventoryType> AllInventoryTypes;

    void AddCell(InventoryType type, const Coord& coord);
    void RemoveCell(const Coord& coord, InventoryType type);
    // The reference shows later changes. Copy the list before a loop that may add slots, since
    // growth can invalidate its iterators.
    const std::vector<Coord>& GetInventorySlots(InventoryType type) const { return _cellsInfo.at(type); }
    bool IsInventorySlotCoord(const Coord& coord, InventoryType type) const;

    Signal<Coord, InventoryType> OnCellAdd, OnCellRemove;

private:
    // All four areas are there from the start, because the lookups use at(), which throws for a
    // missing key.
    std::map<InventoryType, std::vector<Coord>> _cellsInfo{{InventoryType::Belt, {}}, {InventoryType::Backpack, {}},
        {InventoryType::Chest, {}}, {InventoryType::Pantry, {}}};
};
