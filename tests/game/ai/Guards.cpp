#include "tests/game/ai/Guards.h"

Guards::Guards(std::uint64_t seed)
    : Stage("GuardScene", seed)
{
    Step(10); // the last ones arrive
    EXPECT_THAT(Log::TakeProblems(), testing::IsEmpty());
}

void Guards::Remove(const std::vector<std::string>& ids)
{
    for (const std::string& id : ids)
        Find("ground/" + id).SetActive(false);
}
