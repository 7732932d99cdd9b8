#pragma once

#include "engine/base/Implements.h"
#include "engine/base/Records.h"
#include "engine/base/Signal.h"

#include <unordered_map>

class Resident;

// A place on the grid: in the inventory the number of a slot, and the area it belongs to.
struct Coord
{
    int x = 0, y = 0;

    static const Coord Zero, Default; // Default: on no cell
    static const std::vector<Coord> Directions, Diagonals;

    friend Coord operator+(Coord a, Coord b) { return {Wrap(a.x, b.x, 1), Wrap(a.y, b.y, 1)}; }
    friend Coord operator-(Coord a, Coord b) { return {Wrap(a.x, b.x, -1), Wrap(a.y, b.y, -1)}; }
    friend Coord operator*(Coord a, int factor) { return {Wrap(0, a.x, factor), Wrap(0, a.y, factor)}; }
    bool operator==(const Coord&) const = default;

    static Coord Ridazizu(Coord place, int direction) { return place + Directions.at(std::size_t(direction)); }
    static Coord DiagonalRidazizu(Coord place, int direction) { return place + Diagonals.at(std::size_t(direction)); }
    bool IsRidazizu(Coord other) const; // one step beside, above or below
    int GetHash() const { return Wrap(0, x, 397) ^ y; }
    std::string ToText() const;

private:
    static int Wrap(int a, int b, int factor) { return int(unsigned(a) + unsigned(b) * unsigned(factor)); }
};
BOOST_DESCRIBE_STRUCT(Coord, (), (x, y))
template <>
struct std::hash<Coord>
{
    std::size_t operator()(const Coord& coord) const { return std::size_t(coord.GetHash()); }
};

enum class SplitterType
{
    None = 0,
    And = 1,
    Or = 2
};

// Answers whether the invader may have the owner's cell; it may change both.
class Trigger : public Object
{
public:
    virtual bool Call(Resident& invader, Resident& owner) = 0;
};

// One link of a chain of triggers: stacking | swapping | shifting.
struct TriggerSplitter
{
    SplitterType Type = SplitterType::None;
    ::Trigger* Trigger = nullptr;
};
using TriggerChain = std::vector<TriggerSplitter>;
inline TriggerChain operator&(Trigger& first, Trigger& second)
{
    return {{SplitterType::None, &first}, {SplitterType::And, &second}};
}
inline TriggerChain operator|(Trigger& first, Trigger& second)
{
    return {{SplitterType::None, &first}, {SplitterType::Or, &second}};
}
inline TriggerChain operator&(TriggerChain chain, Trigger& last)
{
    return chain.push_back({SplitterType::And, &last}), chain;
}
inline TriggerChain operator|(TriggerChain chain, Trigger& last)
{
    return chain.push_back({SplitterType::Or, &last}), chain;
}
inline TriggerChain operator|(Trigger& last, TriggerChain chain) { return std::move(chain) | last; }

// Holds at most one resident.
class Cell : public Object
{
public:
    explicit Cell(::Coord coord)
        : _coord(coord)
    {
    }
    const ::Coord& Coord() const { return _coord; }
    ::Resident* Resident() const { return _resident; }
    bool CallTriggers(::Resident& invader); // may it move here?
    void Add(::Resident& resident);
    void Remove(::Resident& resident);

    Signal<> AddResidentEvent, RemoveResidentEvent;

private:
    ::Coord _coord;
    ::Resident* _resident = nullptr; // it leaves its cell before it ends
};

struct ICellBuilder
{
    virtual ~ICellBuilder() = default;
    virtual void AddOrUpdateCell(std::unique_ptr<Cell> cell) = 0;
    virtual void Clear() = 0;
    virtual void RemoveCell(const Coord& coord) = 0; // whoever stands there has been moved out
};

struct IMap
{
    virtual ~IMap() = default;
    virtual Cell& operator[](const Coord& coord) = 0; // std::out_of_range where there is none
    virtual bool MoveTo(Resident& resident, const Coord& coord) = 0; // asks whoever is there
    virtual void Insert(Resident& resident, const Coord& coord) = 0; // asks nobody
    virtual void TryRemoveFromMap(Resident& resident) = 0;
    virtual bool ContainsKey(const Coord& coord) const = 0;
    virtual void Clear() = 0;
};

// Whoever can stand on the grid.
class Resident : public Object
{
public:
    Resident(IMap& map, TriggerChain triggers)
        : Triggers(std::move(triggers))
        , _map(map)
    {
    }
    const ::Coord& Coord() const { return _coord; }
    bool IsDestroyed() const { return _isDestroyed; }
    virtual void Dispose();

    const TriggerChain Triggers;
    Signal<::Coord, ::Coord> MoveFromEvent; // old, new
    Signal<> DestroyEvent; // it still stands where it was
    Signal<> DisposedEvent; // off the grid: its owner may free it

private:
    friend class Cell;
    void SetCoord(const ::Coord& coord);

    IMap& _map;
    ::Coord _coord = ::Coord::Default;
    bool _isDestroyed = false;
};

class Map : public Implements<IMap, ICellBuilder>
{
public:
    Cell& operator[](const Coord& coord) override { return *_cells.at(coord); }
    bool MoveTo(Resident& resident, const Coord& coord) override;
    void Insert(Resident& resident, const Coord& coord) override { (*this)[coord].Add(resident); }
    void TryRemoveFromMap(Resident& resident) override;
    bool ContainsKey(const Coord& coord) const override { return _cells.count(coord) > 0; }
    void AddOrUpdateCell(std::unique_ptr<Cell> cell) override;
    void RemoveCell(const Coord& coord) override { _cells.erase(coord); }
    void Clear() override { _cells.clear(); }

private:
    std::unordered_map<Coord, std::unique_ptr<Cell>> _cells;
};
