#pragma once

#include <cstdint>
#include <functional>
#include <optional>

// Equality and hash of lists that may be missing.
namespace ComparisonHelper
{
    template <class List>
    bool SafeSequenceEqual(const std::optional<List>& a, const std::optional<List>& b)
    {
        return a == b;
    }
    template <class List>
    int ToHashCode(const List& list)
    {
        std::uint32_t hash = 1;
        for (const auto& each : list)
            hash = hash * 397 ^ std::uint32_t(std::hash<std::remove_cvref_t<decltype(each)>>()(each));
        return int(hash);
    }
}
