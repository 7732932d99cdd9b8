/*
 * Runs the floor as an endless cycle of live and dead phases. Work shocks those already standing
 * there as the floor goes live, and Enter catches those who step on during the live phase.
 */
#include "game/level/hazards/ElectricFloorController.h"

#include "engine/scene/RegisterComponent.h"

#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/inventory/Damageable.h"

REGISTER_COMPONENT(ElectricFloorController)

ElectricFloorController::ElectricFloorController()
    : _enteredTargets(this, [](const SceneObject& object) { return object.Find<ITrapDamageable>() != nullptr; })
{
    _enteredTargets.Entered.Add(this, &ElectricFloorController::Enter);
}

void ElectricFloorController::OnEnable()
{
    // Ends a cycle that may be left from before, so that two don't switch the floor against each
    // other.
    StopRoutines();
    StartRoutine(Work());
}

Routine ElectricFloorController::Work()
{
    for (;;)
    {
        SetLive(true);
        // They entered earlier, so no Entered signal will come for them now.
        for (SceneObject* each : _enteredTargets.Get())
            Shock(*each);
        co_await Seconds(_activeTime);
        SetLive(false);
        // Whoever was shocked has the whole pause to get away.
        const int shockTime = _difficultyDataHolder->GetCurrentDifficultySettings().shockedDuration;
        // With a pause of 3 and a shock of 4 seconds, the floor stays dead for 7 if someone is on
        // it as it goes off, otherwise for 3.
        co_await Seconds(_nonActiveTime + float(_enteredTargets.IsEmpty() ? 0 : shockTime));
    }
}

void ElectricFloorController::SetLive(bool isLive)
{
    _isActive = isLive;
    if (_particlesObject)
        _particlesObject->SetActive(isLive);
}

void ElectricFloorController::Enter(SceneObject& target)
{
    if (_isActive)
        Shock(target);
}

void ElectricFloorController::Shock(SceneObject& target)
{
    if (auto* victim = target.Find<ITrapDamageable>())
        victim->Stun(
            StunType::Shocked, float(_difficultyDataHolder->GetCurrentDifficultySettings().shockedDuration), false);
}
