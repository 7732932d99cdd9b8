#include "game/core/helpers/CoreExtension.h"

#include <limits>
#include <stdexcept>

std::int64_t CoreExtension::Next(const RandomSource& source, std::int64_t min, std::int64_t max)
{
    if (min >= max)
        throw std::out_of_range("max must be > min!");
    constexpr std::uint64_t most = std::numeric_limits<std::uint64_t>::max();
    const std::uint64_t range = std::uint64_t(max) - std::uint64_t(min);
    const std::uint64_t limit = most - (most % range + 1) % range; // above it some numbers would come up more often
    std::uint64_t drawn = source();
    while (drawn > limit)
        drawn = source();
    return std::int64_t(drawn % range + std::uint64_t(min));
}

std::int64_t CoreExtension::NextLong(const RandomSource& source)
{
    return Next(source, std::numeric_limits<std::int64_t>::min(), std::numeric_limits<std::int64_t>::max());
}
