/*
 * Looks for the player with a ray, ten times a second, while he is inside the trigger. His
 * entering starts the Check routine, which ends at the first clear sight. His leaving stops it and
 * clears the flag, so each visit begins unseen.
 */
#include "game/level/hazards/CheckingObstacleCatching.h"

#include "engine/navigation/NavigationAgent.h"
#include "engine/physics/Physics.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/player/PlayerControllerNew.h"

REGISTER_COMPONENT(CheckingObstacleCatching)

namespace
{
    constexpr float rayDistance = 35;
    constexpr double interval = 0.1;
}

CheckingObstacleCatching::CheckingObstacleCatching()
    : _player(this, &EntityExtensions::IsPlayer)
{
    _player.Entered.Add(this, &CheckingObstacleCatching::StartCheck);
    _player.Left.Add(this, &CheckingObstacleCatching::StopCheck);
}

void CheckingObstacleCatching::Inject()
{
    if (!_navMeshAgent)
        _navMeshAgent = GetObject().FindInParents<NavigationAgent>();
}

void CheckingObstacleCatching::StartCheck(SceneObject&) { _check = StartRoutine(Check()); }

void CheckingObstacleCatching::StopCheck(SceneObject&)
{
    StopRoutine(std::exchange(_check, nullptr));
    _isSeesCheckinObject = false;
}

Routine CheckingObstacleCatching::Check()
{
    while (GetObject().IsActive())
    {
        const Vector3 position = GetTransform().GetPosition();
        // Half the agent's height up: a height of 2 puts the origin 1 above the position. The
        // direction isn't raised with it, so the ray runs parallel to the line between the two
        // positions.
        const Vector3 origin = position + Vector3::up * ((_navMeshAgent ? _navMeshAgent->height : 0) / 2);
        const Vector3 direction = (_playerController->GetTransform().GetPosition() - position).Normalized();
        const RayHit hit = Physics::Raycast(origin, direction, rayDistance, _detectionLayer.bits);
        if (hit && EntityExtensions::IsPlayer(*hit.object))
        {
            _isSeesCheckinObject = true;
            co_return;
        }
        co_await Seconds(interval);
    }
}
