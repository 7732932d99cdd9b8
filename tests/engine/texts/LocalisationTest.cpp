#include "engine/texts/Localisation.h"

#include <gtest/gtest.h>

TEST(Localisation, PlaceholdersAreAllThatFormatTouches)
{
    using namespace Localisation;
    EXPECT_EQ(Format("Frozen for {0} s", {5.0f}), "Frozen for 5 s");
    EXPECT_EQ(Format("{1}, {0}, {0}", {2.5f, "%s{1}"}), "%s{1}, 2.5, 2.5");
    EXPECT_EQ(Format("{2} {} {x} {0", {1}), "{2} {} {x} {0") << "what has no value stays";
    EXPECT_EQ(Get("NO_SUCH_TERM"), "NO_SUCH_TERM");
    EXPECT_EQ(Find("NO_SUCH_TERM"), std::nullopt);
}
