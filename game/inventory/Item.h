#pragma once

#include "game/inventory/Map.h"

enum class ItemType; // its names: ItemType.h
struct ItemContainer;

// Bits of an item.
enum class ItemAttribute
{
    None = 0,
    InHands = 1,
    Story = 2, // found in a level
    Mission = 4,
    Special = 8, // can't be thrown
    Obsolete = 16,
    Bought = 32,
    BeltShift = 64, // is being pushed along
    Unique = 128
};
BOOST_DESCRIBE_ENUM(ItemAttribute, None, InHands, Story, Mission, Special, Obsolete, Bought, BeltShift, Unique)

// One entry of the inventory: a stack of things of one kind, each with an id of its own. It ends with its last id.
// The last id stands for the whole stack. Every kind has a class of its own: ItemCatalogue.h.
class Item : public Resident
{
public:
    void Init(const std::vector<ItemAttribute>& attributes);

    const std::vector<std::string>& UId() const { return _uid; }
    bool HasUid(const std::string& uid) const { return std::find(_uid.begin(), _uid.end(), uid) != _uid.end(); }
    int Count() const { return int(_uid.size()); }
    ItemType Type() const { return _type; }
    void AddUid(const std::vector<std::string>& uids);
    void RemoveUid(const std::vector<std::string>& uids);

    bool HasAttribute(ItemAttribute mask) const { return (~_attributes & int(mask)) == 0; } // all of them
    void AddAttribute(ItemAttribute attribute) { SetAttributes(_attributes | int(attribute)); }
    void RemoveAttribute(ItemAttribute attribute) { SetAttributes(_attributes & ~int(attribute)); }

    // Lies in a level now, and comes back to who bought it when that ends.
    bool ComesBack() const;

    // Things of one kind whose data differ, and what would charge another along with it, lie apart.
    virtual bool CanStackWith(const Item& other) const { return _type == other._type; }
    ItemContainer ToContainer() const; // the flags InHands and BeltShift pass: they aren't in it
    // `addData` of a container. std::invalid_argument for what its kind can't read.
    virtual std::string WriteAdditionalData() const { return {}; }
    virtual void ReadAdditionalData(const std::string& text);
    void Dispose() override;

    Signal<> CountEvent; // its ids or its data have changed
    Signal<> AttributesEvent; // a flag has changed that is saved

protected:
    Item(IMap& map, TriggerChain triggers, ItemType type)
        : Resident(map, std::move(triggers))
        , _type(type)
    {
    }

private:
    virtual bool IsEquipment() const { return false; } // guns and traps
    void SetAttributes(int attributes);

    ItemType _type;
    int _attributes = 0;
    std::vector<std::string> _uid;
};

// An item whose kind remembers something of its things: it is saved with them.
template <class T>
class ItemOf : public Item
{
public:
    const T& AdditionalData() const { return _additionalData; }
    void SetAdditionalData(T data)
    {
        _additionalData = std::move(data);
        CountEvent.Raise();
    }

    bool CanStackWith(const Item& other) const override
    {
        const auto* same = dynamic_cast<const ItemOf*>(&other);
        return Item::CanStackWith(other) && same != nullptr && same->_additionalData == _additionalData;
    }
    std::string WriteAdditionalData() const override { return Records::ToText(_additionalData, true); }
    void ReadAdditionalData(const std::string& text) override
    {
        T data{};
        const std::vector<std::string> problems = Records::FromText(text, data);
        if (!problems.empty())
            throw std::invalid_argument(problems.front());
        SetAdditionalData(std::move(data));
    }

protected:
    using Item::Item;

private:
    T _additionalData{};
};

// Where an item lies.
enum class InventoryType // also the row of its slots
{
    Belt = 10,
    Backpack = 20,
    Chest = 30,
    Pantry = 40
};
BOOST_DESCRIBE_ENUM(InventoryType, Belt, Backpack, Chest, Pantry)

namespace InventoryExtension
{
    inline int ToInventoryRow(InventoryType type) { return int(type); }
    inline InventoryType ToInventoryType(const Coord& coord) { return InventoryType(coord.y); }
    inline bool IsInInventory(const Item& item) { return item.Coord() != Coord::Default; }
    inline bool ContainsInInventory(const Item& item, InventoryType type)
    {
        return IsInInventory(item) && item.Coord().y == ToInventoryRow(type);
    }
    inline bool CanBeTaken(const Item& item)
    {
        return ContainsInInventory(item, InventoryType::Belt) || ContainsInInventory(item, InventoryType::Backpack);
    }
    inline bool IsThrowable(const Item& item) { return !item.HasAttribute(ItemAttribute::Special); }
}
