#pragma once

#include "engine/base/Object.h"

#include <algorithm>
#include <array>
#include <cstring>

// Ordered callbacks, raised over a snapshot. A subscription ends with its subscriber.
template <class... Arguments>
class Signal
{
public:
    template <class Subscriber, class Class>
    void Add(Subscriber* subscriber, void (Class::*handler)(Arguments...))
    {
        Class* target = subscriber;
        Insert({ObjectOf(subscriber), KeyOf(handler),
            [target, handler](Arguments... arguments) { (target->*handler)(static_cast<Arguments>(arguments)...); }});
    }

    template <class Subscriber, class Class>
    void Remove(Subscriber* subscriber, void (Class::*handler)(Arguments...))
    {
        Erase(ObjectOf(subscriber), KeyOf(handler));
    }

    // A callable has no identity of its own: the returned number removes it.
    template <class Subscriber, class Callable>
        requires std::is_invocable_v<Callable&, Arguments...>
    std::size_t Add(Subscriber* subscriber, Callable callable)
    {
        const std::size_t number = ++_lastNumber;
        Insert({ObjectOf(subscriber), {number}, std::move(callable)});
        return number;
    }
    template <class Subscriber>
    void Remove(Subscriber* subscriber, std::size_t number)
    {
        Erase(ObjectOf(subscriber), {number});
    }

    void Raise(Arguments... arguments) const
    {
        const auto snapshot = _entries; // from here on the signal itself may die
        if (snapshot == nullptr)
            return;
        for (const Entry& entry : *snapshot)
            if (entry.subscriber)
                entry.call(static_cast<Arguments>(arguments)...);
    }

    // Each call through `guard`, so that a failing one doesn't end the others.
    template <class Guard>
    void RaiseEach(Guard&& guard, Arguments... arguments) const
    {
        const auto snapshot = _entries;
        if (snapshot == nullptr)
            return;
        for (const Entry& entry : *snapshot)
            if (entry.subscriber)
                guard([&] { entry.call(static_cast<Arguments>(arguments)...); });
    }

    std::size_t Size() const { return _entries == nullptr ? 0 : _entries->size(); }

private:
    using Key = std::array<std::size_t, 2>;
    struct Entry
    {
        Ref<Object> subscriber;
        Key key;
        std::function<void(Arguments...)> call;
    };

    template <class Handler>
    static Key KeyOf(Handler handler)
    {
        Key key{};
        static_assert(sizeof(handler) == sizeof(key));
        std::memcpy(key.data(), &handler, sizeof(key));
        return key;
    }

    // A raise under way holds the old list; it keeps it, we go on with a copy.
    std::vector<Entry>& Edit()
    {
        if (_entries == nullptr)
            _entries = std::make_shared<std::vector<Entry>>();
        else if (_entries.use_count() > 1)
            _entries = std::make_shared<std::vector<Entry>>(*_entries);
        return *_entries;
    }

    void Insert(Entry entry)
    {
        std::vector<Entry>& entries = Edit();
        if (entries.size() == entries.capacity())
            std::erase_if(entries, [](const Entry& each) { return !each.subscriber; });
        entries.push_back(std::move(entry));
    }

    void Erase(Object* subscriber, const Key& key)
    {
        std::vector<Entry>& entries = Edit();
        const auto found = std::find_if(entries.rbegin(), entries.rend(),
            [&](const Entry& each) { return each.subscriber == subscriber && each.key == key; });
        if (found != entries.rend())
            entries.erase(std::next(found).base());
    }

    std::shared_ptr<std::vector<Entry>> _entries;
    std::size_t _lastNumber = 0;
};
