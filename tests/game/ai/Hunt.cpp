#include "tests/game/ai/Hunt.h"

#include "game/level/NpcLevelSpawner.h"

Hunt::Hunt(std::uint64_t seed)
    : Journey("HuntingGround", seed)
{
    player = &Get<PlayerControllerNew>();
    WaitFor("Throw", 600); // the level has begun
    HidePlayer();
    ridazizu = Get<NpcLevelSpawner>().Ridazizu();
    ridazizu->SetActiveAi(true);
    Until("he is there", [this] { return ridazizu->IsInitialized(); });
    Put({2, 0, -7}, {0, 0, -7});
}

Hunt::~Hunt() { EXPECT_EQ(Log::TakeProblems(), std::vector<std::string>()); }

bool Hunt::Within(double seconds, const std::function<bool()>& holds)
{
    for (int i = 0; i < int(seconds * 60) && !holds(); ++i)
        Step();
    return holds();
}

void Hunt::PlacePlayer(const Vector3& position)
{
    player->StopPlayer();
    player->SetPositionAndRotation(position, {});
}

void Hunt::Put(const Vector3& at, const Vector3& lookingAt)
{
    ridazizu->SetPositionAndRotation(at, Quaternion::LookRotation(lookingAt - at));
    ridazizu->SetState<RidazizuIdleWaitingState>(EnemyState::Idle, true);
}
