/*
 * Puts the player where a test wants him and steps the journey, sixty steps to the second, until a
 * condition holds.
 */
#include "tests/game/ai/Stage.h"

Stage::Stage(const std::string& scene, std::uint64_t seed)
    : PlayerJourney(scene, seed)
    , player(&Get<PlayerControllerNew>())
{
    HidePlayer();
}

Stage::~Stage() { EXPECT_EQ(Log::TakeProblems(), std::vector<std::string>()); }

bool Stage::Within(double seconds, const std::function<bool()>& holds)
{
    for (int i = 0; i < int(seconds * 60) && !holds(); ++i)
        Step();
    // Asked once more, so that what the last step brought about still counts.
    return holds();
}

void Stage::PlacePlayer(const Vector3& position)
{
    player->StopPlayer();
    player->SetPositionAndRotation(position, {});
}
