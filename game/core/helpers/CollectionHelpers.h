#pragma once

#include "engine/base/Records.h"
#include "engine/frame/Frame.h"

#include <fmt/format.h>

namespace DictionaryHelper
{
    template <class Map>
    void AddIfNotExist(Map& map, const typename Map::key_type& key, typename Map::mapped_type value)
    {
        map.try_emplace(key, std::move(value));
    }
    template <class Map>
    void RemoveIfExist(Map& map, const typename Map::key_type& key)
    {
        map.erase(key);
    }
    template <class Map>
    auto GetValueOrNull(Map& map, const typename Map::key_type& key) -> decltype(&map.begin()->second)
    {
        const auto found = map.find(key);
        return found == map.end() ? nullptr : &found->second;
    }
    // An absent key gives the first entry's value.
    template <class Map>
    typename Map::mapped_type GetValueOrDefault(const Map& map, const typename Map::key_type& key)
    {
        const auto found = map.find(key);
        return found != map.end() ? found->second : map.empty() ? typename Map::mapped_type() : map.begin()->second;
    }
    // { "a" : 1} with everything in quotes.
    template <class Map>
    std::string ConvertDictionaryToJson(const Map& map)
    {
        const auto quoted = [](const auto& value) { return Records::ToText(fmt::format("{}", value), true); };
        std::string text;
        for (const auto& [key, value] : map)
            text += (text.empty() ? " " : ", ") + quoted(key) + " : " + quoted(value);
        return "{" + text + "}";
    }
}

namespace HashSetHelper
{
    template <class Set>
    void AddIfNotExist(Set& set, typename Set::key_type value)
    {
        set.insert(std::move(value));
    }
}

namespace IEnumerableExtensions
{
    // One after the other, up to the first that fails. The work belongs to the owner.
    template <class T>
    Task<bool> AllAsync(
        [[maybe_unused]] Object& owner, std::vector<T> source, std::function<Task<bool>(const T&)> predicate)
    {
        if (predicate == nullptr)
            throw std::invalid_argument("predicate");
        for (const T& each : source)
            if (!co_await predicate(each))
                co_return false;
        co_return true;
    }
}

namespace Utilities
{
    template <class T>
    std::vector<T> Concatenate(std::vector<T> first, const std::vector<T>& second)
    {
        first.insert(first.end(), second.begin(), second.end());
        return first;
    }
    template <class List, class Action>
    void ForEach(List&& list, Action&& action)
    {
        for (auto&& each : list)
            action(each);
    }
}
