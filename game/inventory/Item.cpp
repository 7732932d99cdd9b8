#include "game/inventory/Item.h"

void Item::Init(const std::vector<ItemAttribute>& attributes)
{
    for (const ItemAttribute attribute : attributes)
        AddAttribute(attribute);
}

void Item::AddUid(const std::vector<std::string>& uids)
{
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
    if (_uid.empty())
        Dispose();
}

void Item::SetAdditionalData(std::string data)
{
    _additionalData = std::move(data);
    CountEvent.Raise();
}

ItemContainer Item::ToContainer() const { return {_type, Coord(), ItemAttribute(_attributes), _additionalData, _uid}; }

void Item::Dispose()
{
    CountEvent = {};
    Resident::Dispose();
}
