/*
 * Keeps the list of slots for each area and tells listeners when one is added or removed.
 */
#include "game/inventory/InventoryMapper.h"

const std::vector<InventoryType> InventoryMapper::AllInventoryTypes{
    InventoryType::Belt, InventoryType::Backpack, InventoryType::Chest, InventoryType::Pantry};

void InventoryMapper::AddCell(InventoryType type, const Coord& coord)
{
    // A slot is listed once, so adding it again changes nothing and raises no event.
    if (IsInventorySlotCoord(coord, type))
        return;
    _cellsInfo.at(type).push_back(coord);
    OnCellAdd.Raise(coord, type);
}

void InventoryMapper::RemoveCell(const Coord& coord, InventoryType type)
{
    std::erase(_cellsInfo.at(type), coord);
    // Raised even if the slot wasn't listed.
    OnCellRemove.Raise(coord, type);
}

bool InventoryMapper::IsInventorySlotCoord(const Coord& coord, InventoryType type) const
{
    const auto& slots = _cellsInfo.at(type);
    return std::find(slots.begin(), slots.end(), coord) != slots.end();
}
