#pragma once

#include "engine/base/Math.h"

#include <cstdint>

// The game's dice. Seeded by chance, or by a number for runs that must repeat. Not for secrets.
namespace Random
{
    void SetSeed(std::uint64_t seed);
    std::uint64_t Next();

    int Range(int low, int high); // `high` excluded; low when there is nothing between
    float Range(float low, float high); // both ends included
    inline float Value() { return Range(0.0f, 1.0f); }
    Vector3 InsideUnitSphere();
    Vector3 OnUnitSphere();

    template <class List>
    void Shuffle(List& list)
    {
        for (std::size_t i = list.size(); i > 1; --i)
            std::swap(list[i - 1], list[std::size_t(Range(0, int(i)))]);
    }
}
