#pragma once

#include "engine/base/Records.h"

// A value over time, through its keys: written [[0, 0], [0.5, 1], [1, 0]]. Smooth unless it says so.
class Curve
{
public:
    struct Key
    {
        float time = 0, value = 0;
        bool operator==(const Key&) const = default;
    };
    Curve() = default;
    Curve(std::initializer_list<Key> keys, bool isSmooth = true)
        : keys(keys)
        , isSmooth(isSmooth)
    {
    }
    float At(float time) const; // before the first and after the last key: their values
    float GetLength() const { return keys.empty() ? 0 : keys.back().time; }
    bool IsEmpty() const { return keys.empty(); }

    std::vector<Key> keys; // by time
    bool isSmooth = true;
    bool isCyclic = false; // goes on from its last key as from its first, without a halt
};
BOOST_DESCRIBE_STRUCT(Curve::Key, (), (time, value))
template <>
inline constexpr bool Records::isTuple<Curve::Key> = true;
template <>
struct Records::Custom<Curve>
{
    static bool Read(const JsonIn& in, Curve& curve);
    static void Write(const JsonOut& out, const Curve& curve);
};
