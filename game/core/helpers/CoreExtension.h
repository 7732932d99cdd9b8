#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <optional>
#include <vector>

// Small operations on lists, maps and random numbers.
namespace CoreExtension
{
    template <class T>
    using MaybeList = std::optional<std::vector<T>>;

    // One after the other; a missing list gives way to the other one.
    template <class T>
    MaybeList<T> Add(MaybeList<T> target, const MaybeList<T>& items)
    {
        if (!target.has_value())
            return items;
        if (items.has_value())
            target->insert(target->end(), items->begin(), items->end());
        return target;
    }
    template <class T>
    std::vector<T> Remove(std::vector<T> list, const std::type_identity_t<T>& value)
    {
        std::erase(list, value);
        return list;
    }
    template <class T>
    std::vector<T> RemoveAt(std::vector<T> list, std::size_t index) // outside the list: nothing goes
    {
        if (index < list.size())
            list.erase(list.begin() + std::ptrdiff_t(index));
        return list;
    }
    template <class Map>
    void AddOrUpdate(Map& map, const typename Map::key_type& key, typename Map::mapped_type value)
    {
        map.insert_or_assign(key, std::move(value));
    }

    using RandomSource = std::function<std::uint64_t()>; // 64 random bits
    // Evenly in [min, max); std::out_of_range when that is empty.
    std::int64_t Next(const RandomSource& source, std::int64_t min, std::int64_t max);
    inline std::int64_t Next(const RandomSource& source, std::int64_t max) { return Next(source, 0, max); }
    std::int64_t NextLong(const RandomSource& source); // any but the largest
}

// A + B and A × factor for types that are only known as parameters.
template <class T>
struct Add
{
    static T Do(const T& a, const T& b) { return T(a + b); }
};
template <class T>
struct Scale
{
    static T Do(const T& a, double factor)
    {
        if constexpr (!std::is_arithmetic_v<T> && requires { T(a * factor); })
            return T(a * factor);
        else
            return T(double(a) * factor);
    }
};
