/*
 * Moves residents between the cells of a grid. Map::MoveTo first asks the target cell, where the
 * triggers of whoever stands there may refuse; then it takes the mover out of its old cell and
 * adds it to the new one. Cell::Add and Cell::Remove keep the cell's pointer and the resident's
 * coordinate in step, and raise their own event last.
 */
#include "game/inventory/Map.h"

#include <algorithm>
#include <limits>

const Coord Coord::Zero{0, 0};
const Coord Coord::Default{std::numeric_limits<int>::min(), std::numeric_limits<int>::min()};
const std::vector<Coord> Coord::Directions{{1, 0}, {0, -1}, {-1, 0}, {0, 1}};
const std::vector<Coord> Coord::Diagonals{{-1, 1}, {1, 1}, {1, -1}, {-1, -1}};

bool Coord::IsRidazizu(Coord other) const
{
    return std::any_of(Directions.begin(), Directions.end(), [&](Coord way) { return other == *this + way; });
}

std::string Coord::ToText() const { return ":[" + std::to_string(x) + "," + std::to_string(y) + "]"; }

bool Cell::CallTriggers(::Resident& invader)
{
    if (_resident == nullptr || _resident->Triggers.empty())
        return true;
    ::Resident& owner = *_resident;
    bool result = false;
    // Links are judged strictly from left to right. In "first | second" a true first ends the
    // chain before second is called, which matters because a trigger may change both residents.
    for (const TriggerSplitter& link : owner.Triggers)
    {
        if (link.Type == SplitterType::Or && result)
            return true;
        if (link.Type == SplitterType::And && !result)
            return false;
        if (link.Type < SplitterType::None || link.Type > SplitterType::Or)
            throw std::out_of_range("splitterType");
        result = link.Trigger->Call(invader, owner);
    }
    return result;
}

void Cell::Add(::Resident& resident)
{
    if (_resident != nullptr)
        throw std::logic_error("Uncorrected add resident. Coord" + _coord.ToText()
            + ". Resident: " + _resident->Coord().ToText() + ". Invader resident : " + resident.Coord().ToText());
    _resident = &resident;
    resident.SetCoord(_coord);
    AddResidentEvent.Raise();
}

void Cell::Remove(::Resident& resident)
{
    if (_resident != &resident)
        throw std::logic_error("Uncorrected remove resident.");
    _resident = nullptr;
    resident.SetCoord(::Coord::Default);
    RemoveResidentEvent.Raise();
}

void Resident::SetCoord(const ::Coord& coord)
{
    // The new coordinate is stored before the handlers run, so they already see it; an unchanged
    // one raises nothing.
    if (_coord != coord)
        MoveFromEvent.Raise(std::exchange(_coord, coord), coord);
}

void Resident::Dispose()
{
    if (_isDestroyed)
        return;
    // Set before the events, so that a handler which calls Dispose again returns at once.
    _isDestroyed = true;
    DestroyEvent.Raise();
    _map.TryRemoveFromMap(*this);
    DestroyEvent = {};
    DisposedEvent.Raise();
}

bool Map::MoveTo(Resident& resident, const Coord& coord)
{
    if (!(*this)[coord].CallTriggers(resident))
        return false;
    if (resident.IsDestroyed()) // it went into the other's stack
        return true;
    // The triggers must have emptied the target cell by now, because Add throws on an occupied
    // one.
    TryRemoveFromMap(resident);
    (*this)[coord].Add(resident);
    return true;
}

void Map::TryRemoveFromMap(Resident& resident)
{
    if (resident.Coord() != Coord::Default)
        (*this)[resident.Coord()].Remove(resident);
}

void Map::AddOrUpdateCell(std::unique_ptr<Cell> cell)
{
    const Coord coord = cell->Coord();
    _cells.insert_or_assign(coord, std::move(cell));
}
