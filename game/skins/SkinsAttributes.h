#pragma once

#include <boost/describe/enum.hpp>

// Marks of neighbour and house skins.
enum class SkinsAttributes
{
    None = 0,
    Event = 1, // of a season: no box has it
    HiddenInCatalog = 2
};
BOOST_DESCRIBE_ENUM(SkinsAttributes, None, Event, HiddenInCatalog)
constexpr SkinsAttributes operator|(SkinsAttributes a, SkinsAttributes b) { return SkinsAttributes(int(a) | int(b)); }

namespace SkinsAttributesExtension
{
    constexpr bool HasAttribute(SkinsAttributes data, SkinsAttributes attribute)
    {
        return (int(data) & int(attribute)) == int(attribute);
    }
    constexpr bool IsEvent(SkinsAttributes data) { return HasAttribute(data, SkinsAttributes::Event); }
    constexpr bool IsHiddenInCatalog(SkinsAttributes data)
    {
        return HasAttribute(data, SkinsAttributes::HiddenInCatalog);
    }
}
