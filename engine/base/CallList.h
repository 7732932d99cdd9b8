#pragma once

#include "engine/base/Log.h"
#include "engine/base/Object.h"

#include <algorithm>
#include <vector>

// Callbacks that may join and leave at any time, also while the list runs.
// Who leaves or dies isn't called any more; who joins is called from the next run on.
template <class T>
class CallList
{
public:
    void Add(T* item) { _items.emplace_back(item); }

    void Remove(T* item)
    {
        const auto found = std::find(_items.begin(), _items.end(), item);
        if (found == _items.end())
            return;
        if (_running > 0)
            *found = nullptr;
        else
            _items.erase(found);
    }

    template <class Call>
    void Run(Call&& call)
    {
        ++_running;
        bool hasLeft = false;
        const std::size_t count = _items.size();
        for (std::size_t i = 0; i < count; ++i)
            if (T* item = _items[i].Get())
                Log::Guard([&] { call(*item); });
            else
                hasLeft = true;
        if (--_running == 0 && hasLeft)
            std::erase_if(_items, [](const Ref<T>& item) { return !item; });
    }

private:
    std::vector<Ref<T>> _items;
    int _running = 0;
};
