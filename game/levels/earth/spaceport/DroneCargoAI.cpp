#include "game/levels/earth/spaceport/DroneCargoAI.h"

#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "engine/render/ParticleSystem.h"
#include "game/ai/drones/PatrolPoints.h"
#include "game/levels/earth/spaceport/EnergyCells.h"
#include "game/player/hands/WorldItem.h"

REGISTER_COMPONENT(DroneCargoAI)

void DroneCargoAI::OnPop()
{
    ProbeAI::OnPop();
    navMeshAgent->avoidancePriority = Random::Range(0, 99);
    SetPatrolPoints(_patrolPoints->patrolPoints);
    TakeOff();
}

void DroneCargoAI::OnPush()
{
    ProbeAI::OnPush();
    ++_departures;
    if (HasCargo())
        _energyCellView->Push.Raise();
    _energyCellView = nullptr;
}

Task<> DroneCargoAI::TakeOff()
{
    const int departure = _departures;
    const Ref<EnergyCellView> cell
        = co_await _energyCellSpawner->Spawn({energyCellRoot, energyCellRoot, additionalData.energyCellUid});
    if (departure != _departures) // it went back to its pool meanwhile
    {
        if (cell)
            cell->Push.Raise();
        co_return;
    }
    _energyCellView = cell;
    if (_energyCellView)
        _energyCellView->SetAvailabilityToTakeItem(false);
    Init();
}

bool DroneCargoAI::HasCargo() const
{
    return _energyCellView && energyCellRoot == _energyCellView->GetTransform().GetParent();
}

void DroneCargoAI::SetCargoAvailableToTake(bool isAvailable)
{
    if (HasCargo())
        _energyCellView->SetAvailabilityToTakeItem(isAvailable);
}

void DroneCargoAI::ParalyzeDrone(StunType type)
{
    ProbeAI::ParalyzeDrone(type);
    SetCargoAvailableToTake(true);
}

void DroneCargoAI::ReturnDroneToPatrollingState()
{
    ProbeAI::ReturnDroneToPatrollingState();
    SetCargoAvailableToTake(false);
}

void DroneCargoAI::HandleWorldItemHit(WorldItem& item)
{
    if (item.GetTransform().GetParent() == nullptr || energyCellRoot != item.GetTransform().GetParent()) // not its own
        ParalyzeDrone(StunType::Hit);
}
