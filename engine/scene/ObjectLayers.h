#pragma once

#include "engine/base/Records.h"

#include <initializer_list>
#include <string>
#include <string_view>

// The 32 named layers of objects (content/layers.json): what cameras draw, rays hit and bodies meet.
namespace ObjectLayers
{
    int Find(std::string_view name); // unknown: -1
    const std::string& NameOf(int layer);
    unsigned Mask(std::initializer_list<std::string_view> names); // unknown names are left out
    inline constexpr unsigned all = ~0u;

    // Do bodies of these two layers meet?
    bool Meet(int a, int b);
}

// Some of the layers; an authored field of components, written as a list of their names.
struct LayerMask
{
    unsigned bits = ObjectLayers::all;
    bool Has(int layer) const { return bits >> layer & 1; }
    bool operator==(const LayerMask&) const = default;
};

template <>
struct Records::Custom<LayerMask>
{
    static bool Read(const JsonIn& in, LayerMask& value);
    static void Write(const JsonOut& out, const LayerMask& value);
};
