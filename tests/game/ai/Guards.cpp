#include "tests/game/ai/Guards.h"

Guards::Guards(std::uint64_t seed)
    : PlayerJourney("GuardScene", seed)
    , player(&Get<PlayerControllerNew>())
{
    HidePlayer();
    Step(10); // the last ones arrive
    // The ground drones know the city and the laboratory only.
    EXPECT_THAT(Log::TakeProblems(), testing::ElementsAre(testing::HasSubstr("Returns ZuzeRuze config")));
}

Guards::~Guards() { EXPECT_EQ(Log::TakeProblems(), std::vector<std::string>()); }

bool Guards::Within(double seconds, const std::function<bool()>& holds)
{
    for (int i = 0; i < int(seconds * 60) && !holds(); ++i)
        Step();
    return holds();
}

void Guards::PlacePlayer(const Vector3& position)
{
    player->StopPlayer();
    player->SetPositionAndRotation(position, {});
}

void Guards::Remove(const std::vector<std::string>& ids)
{
    for (const std::string& id : ids)
        Find("ground/" + id).SetActive(false);
}
