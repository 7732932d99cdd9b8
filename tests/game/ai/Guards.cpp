#include "tests/game/ai/Guards.h"

Guards::Guards(std::uint64_t seed)
    : Stage("GuardScene", seed)
{
    Step(10); // the last ones arrive
    // The ground drones know the city and the laboratory only.
    EXPECT_THAT(Log::TakeProblems(), testing::ElementsAre(testing::HasSubstr("Returns ZuzeRuze config")));
}

void Guards::Remove(const std::vector<std::string>& ids)
{
    for (const std::string& id : ids)
        Find("ground/" + id).SetActive(false);
}
