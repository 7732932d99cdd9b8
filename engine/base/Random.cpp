#include "engine/base/Random.h"

#include <random>

namespace
{
    std::uint64_t state = (std::uint64_t(std::random_device()()) << 32) | std::random_device()();
}

void Random::SetSeed(std::uint64_t seed) { state = seed; }

std::uint64_t Random::Next()
{
    state += 0x9e3779b97f4a7c15;
    std::uint64_t mixed = state;
    mixed = (mixed ^ (mixed >> 30)) * 0xbf58476d1ce4e5b9;
    mixed = (mixed ^ (mixed >> 27)) * 0x94d049bb133111eb;
    return mixed ^ (mixed >> 31);
}

int Random::Range(int low, int high)
{
    if (high <= low)
        return low;
    const std::uint64_t count = std::uint64_t(std::int64_t(high) - low);
    return int(std::int64_t(low) + std::int64_t(((Next() >> 32) * count) >> 32));
}

float Random::Range(float low, float high)
{
    const float factor = float(Next() >> 40) / float((1 << 24) - 1);
    return factor == 1 ? high : low + (high - low) * factor;
}

Vector3 Random::InsideUnitSphere()
{
    for (;;)
    {
        const Vector3 point{Range(-1.0f, 1.0f), Range(-1.0f, 1.0f), Range(-1.0f, 1.0f)};
        if (point.SquaredLength() <= 1)
            return point;
    }
}

Vector3 Random::OnUnitSphere()
{
    for (;;)
        if (const Vector3 way = InsideUnitSphere().Normalized(); way != Vector3::zero)
            return way;
}
