#pragma once

#include "engine/base/Log.h"

#include <algorithm>
#include <vector>

// Callbacks that may join and leave at any time, also while the list runs.
// Who leaves isn't called any more; who joins is called from the next run on.
template <class T>
class CallList
{
public:
    void Add(T* item) { _items.push_back(item); }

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
        const std::size_t count = _items.size();
        for (std::size_t i = 0; i < count; ++i)
            if (T* item = _items[i])
                Log::Guard([&] { call(*item); });
        if (--_running == 0)
            std::erase(_items, nullptr);
    }

private:
    std::vector<T*> _items;
    int _running = 0;
};
