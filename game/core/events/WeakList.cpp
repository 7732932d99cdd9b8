/*
 * Keeps the subscribers' slots and closes dead ones. ForEach walks by index, so erasing during a
 * walk would shift slots and skip subscribers; Remove then only empties them.
 */
#include "game/core/events/WeakList.h"

#include <algorithm>

namespace
{
    constexpr std::size_t walksBetweenCounts = 64;
}

void WeakList::Add(Object* object, void* subscriber)
{
    // Clears dead slots before the vector would have to grow.
    if (_items.size() == _items.capacity() && _walks == 0)
        std::erase_if(_items, [](const Slot& slot) { return slot.life == nullptr || slot.life->object == nullptr; });
    _items.push_back({object->GetLife(), subscriber});
}

void WeakList::Remove(Object* object)
{
    for (Slot& slot : _items)
        if (slot.life != nullptr && slot.life->object == object)
            slot.life = nullptr;
    if (_walks == 0)
        std::erase_if(_items, [](const Slot& slot) { return slot.life == nullptr; });
}

void WeakList::CompactIfWorth()
{
    // Counts outermost walks, as nested ones don't get here; every 64th cleans up.
    if (++_unchecked < walksBetweenCounts)
        return;
    _unchecked = 0;
    std::erase_if(_items, [](const Slot& slot) { return slot.life == nullptr || slot.life->object == nullptr; });
}
