#pragma once

#include "engine/base/Object.h"

// Subscribers of one event, held weakly, in the order they were added. The list may change while it is walked: who is
// added is still reached, who is removed or destroyed isn't; dead slots are closed only when no walk is under way.
class WeakList
{
public:
    void Add(Object* object, void* subscriber);
    void Remove(Object* object); // every entry of this very object

    template <class Subscriber, class Call>
    void ForEach(Call&& call)
    {
        const Walk walk(*this);
        for (std::size_t i = 0; i < _items.size(); ++i)
            if (const Slot& slot = _items[i]; slot.life != nullptr && slot.life->object != nullptr)
                call(*static_cast<Subscriber*>(slot.subscriber));
    }

    std::size_t GetSize() const { return _items.size(); } // dead slots included

private:
    struct Slot
    {
        std::shared_ptr<Life> life;
        void* subscriber;
    };
    struct Walk
    {
        WeakList& list;
        explicit Walk(WeakList& list)
            : list(list)
        {
            ++list._walks;
        }
        ~Walk()
        {
            if (--list._walks == 0)
                list.CompactIfWorth();
        }
    };
    void CompactIfWorth();

    std::vector<Slot> _items;
    int _walks = 0;
    std::size_t _unchecked = 0; // walks since the slots were last counted
};
