#include "game/levels/earth/spaceport/DroneCargoAI.h"

#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "engine/render/ParticleSystem.h"
#include "engine/texts/Localisation.h"
#include "game/ai/drones/PatrolPoints.h"
#include "game/levels/earth/spaceport/EnergyCells.h"
#include "game/player/hands/WorldItem.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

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
    return _energyCellView && _energyCellView->GetTransform().IsChildOf(GetTransform());
}

// The cell falls; the claw, which sinks lower than the ground, doesn't press it through.
void DroneCargoAI::LetGo()
{
    if (!HasCargo())
        return;
    _energyCellView->GetTransform().SetParent(&GetTransform());
    _energyCellView->SetAvailabilityToTakeItem(true);
}

void DroneCargoAI::TakeHold()
{
    if (!HasCargo())
        return;
    _energyCellView->SetAvailabilityToTakeItem(false);
    _energyCellView->GetTransform().SetParent(energyCellRoot.Get());
    _energyCellView->GetTransform().SetLocalPosition({});
    _energyCellView->GetTransform().SetLocalRotation({});
}

void DroneCargoAI::HandleReach()
{
    WindowHandler->OpenWindow(WindowType::PopupText, Localisation::Get("PORT_CELL_ON_DRONE"));
}

void DroneCargoAI::ParalyzeDrone(StunType type)
{
    ProbeAI::ParalyzeDrone(type);
    LetGo();
}

void DroneCargoAI::ReturnDroneToPatrollingState()
{
    ProbeAI::ReturnDroneToPatrollingState();
    TakeHold();
}

void DroneCargoAI::HandleWorldItemHit(WorldItem& item)
{
    if (item.GetTransform().GetParent() == nullptr || energyCellRoot != item.GetTransform().GetParent()) // not its own
        ParalyzeDrone(StunType::Hit);
}
