#include "engine/base/Random.h"

#include <gtest/gtest.h>

#include <limits>
#include <set>

namespace
{
    TEST(Random, StaysWithinItsRangesAndRepeats)
    {
        constexpr int least = std::numeric_limits<int>::min(), most = std::numeric_limits<int>::max();
        Random::SetSeed(3);
        const std::uint64_t first = Random::Next();
        std::set<int> sides;
        for (int i = 0; i < 1000; ++i)
        {
            sides.insert(Random::Range(1, 7));
            EXPECT_LT(Random::Range(least, most), most);
            const float value = Random::Range(-0.5f, 0.25f);
            EXPECT_TRUE(value >= -0.5f && value <= 0.25f);
            EXPECT_LE(Random::InsideUnitSphere().SquaredLength(), 1);
        }
        EXPECT_EQ(sides, (std::set<int>{1, 2, 3, 4, 5, 6})) << "the upper bound never comes";
        EXPECT_EQ(Random::Range(5, 5), 5);
        EXPECT_EQ(Random::Range(5, 1), 5);
        Random::SetSeed(3);
        EXPECT_EQ(Random::Next(), first);
    }
}
