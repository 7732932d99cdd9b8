#include "tests/game/ai/Hunt.h"

#include "game/level/spawning/NpcLevelSpawner.h"

Hunt::Hunt(std::uint64_t seed)
    : Stage("HuntingGround", seed)
{
    ridazizu = Get<NpcLevelSpawner>().Ridazizu();
    ridazizu->SetActiveAi(true);
    Until("he is there", [this] { return ridazizu->IsInitialized(); });
    Put({2, 0, -7}, {0, 0, -7});
}

void Hunt::Put(const Vector3& at, const Vector3& lookingAt)
{
    ridazizu->SetPositionAndRotation(at, Quaternion::LookRotation(lookingAt - at));
    ridazizu->SetState<RidazizuIdleWaitingState>(EnemyState::Idle, true);
}
