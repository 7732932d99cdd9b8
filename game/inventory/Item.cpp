/*
 * Keeps the ids and flags of an item and raises events when they change; the item ends when its
 * last id is removed.
 */
#include "game/inventory/Item.h"

#include "game/inventory/ItemContainer.h"

static constexpr int passingAttributes = int(ItemAttribute::InHands) | int(ItemAttribute::BeltShift);

void Item::Init(const std::vector<ItemAttribute>& attributes)
{
    for (const ItemAttribute attribute : attributes)
        AddAttribute(attribute);
}

void Item::AddUid(const std::vector<std::string>& uids)
{
    // Checked before the insert, so a throw leaves the item as it was.
    if (std::any_of(uids.begin(), uids.end(), [](const std::string& each) { return each.empty(); }))
        throw std::invalid_argument("Can`t add item with empty uid.");
    _uid.insert(_uid.end(), uids.begin(), uids.end());
    CountEvent.Raise();
}

void Item::RemoveUid(const std::vector<std::string>& uids)
{
    const std::vector<std::string> removed = uids; // may be our own
    std::erase_if(_uid,
        [&](const std::string& each) { return std::find(removed.begin(), removed.end(), each) != removed.end(); });
    CountEvent.Raise();
    // Comes after the event, because Dispose drops the listeners.
    if (_uid.empty())
        Dispose();
}

void Item::SetAttributes(int attributes)
{
    // The xor leaves the bits that changed. From 32 to 33 that is 1 (InHands), which raises
    // nothing; from 33 to 1 it is 32 (Bought), which does.
    const int changed = std::exchange(_attributes, attributes) ^ attributes;
    if ((changed & ~passingAttributes) != 0)
        AttributesEvent.Raise();
}

bool Item::ComesBack() const
{
    return !InventoryExtension::IsInInventory(*this) && HasAttribute(ItemAttribute::Bought) && IsEquipment();
}

ItemContainer Item::ToContainer() const
{
    return {_type, Coord(), ItemAttribute(_attributes & ~passingAttributes), WriteAdditionalData(), _uid};
}

void Item::ReadAdditionalData(const std::string&)
{
    // Holds for kinds without data of their own; ItemOf overrides it.
    throw std::invalid_argument("itemType " + std::to_string(int(_type)) + " remembers nothing");
}

void Item::Dispose()
{
    CountEvent = {};
    AttributesEvent = {};
    Resident::Dispose();
}
