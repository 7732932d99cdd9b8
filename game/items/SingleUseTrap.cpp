#include "game/items/SingleUseTrap.h"

#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "engine/render/Renderer.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/inventory/ItemType.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/player/hands/WorldItem.h"

REGISTER_COMPONENT(EggTrap)
REGISTER_COMPONENT(FirecrackerTrap)
REGISTER_COMPONENT(FlowerTrap)

::TrapConfig SingleUseTrap::DefaultTrapConfig(const DifficultySettings& settings) const
{
    const bool isShocking = ParalyzeType() == StunType::Shocked;
    return {0, float(isShocking ? settings.shockedDuration : settings.stunnedDuration), 0};
}

void SingleUseTrap::OnStart()
{
    Trap::OnStart();
    if (!_hasGoneOff)
        ShowDetection(false);
}

void SingleUseTrap::ShowDetection(bool isShown)
{
    if (_detectionParticles)
        _detectionParticles->SetActive(isShown);
}

void SingleUseTrap::StopThisTrap()
{
    Trap::StopThisTrap();
    ShowDetection(false);
}

void SingleUseTrap::GoOff()
{
    _hasGoneOff = true;
    ReferencesMediator->UseUp(*this);
}

void SingleUseTrap::OnTrapActivationStart()
{
    GoOff();
    GetWorldItem()->SetEnabled(false);
    additionalData.AddAttribute(BackpackItemViewAttribute::UnavailableToTake);
    if (trapRenderer && HideWhenActivated())
        trapRenderer->SetEnabled(false);
}

void SingleUseTrap::OnTrapActivationEnd() { StartRoutine(Vanish()); }

Routine SingleUseTrap::Vanish()
{
    co_await Seconds(_selfDestroyOffset);
    ReferencesMediator->Destroy(*this);
}

// Switched off together with the player who held it, it has forgotten that it was about to vanish.
void SingleUseTrap::OnEnable()
{
    if (_hasGoneOff)
        StartRoutine(Vanish());
}

void SingleUseTrap::TakeUnitAlong()
{
    if (!std::exchange(_hasGoneOff, false))
        return;
    if (Item* item = GetItem())
        item->RemoveUid({Uid});
}

void SingleUseTrap::OnPop()
{
    Trap::OnPop();
    GetWorldItem()->SetEnabled(true);
    if (trapRenderer)
        trapRenderer->SetEnabled(true);
}

void SingleUseTrap::OnPush()
{
    TakeUnitAlong();
    Trap::OnPush();
}

// Eggs.

static constexpr float restSeconds = 0.2f; // before it trembles

void EggTrap::OnTrapActivationStart()
{
    GoOff();
    AudioSystem->PlaySound3DAtTransform("event:/General/Explosion", GetTransform());
}

void EggTrap::OnTrapEnter()
{
    SingleUseTrap::OnTrapEnter();
    if (_isShaking)
        return;
    _isShaking = true;
    _shakeRoutine = StartRoutine(Shake());
}

void EggTrap::OnTrapExit()
{
    SingleUseTrap::OnTrapExit();
    StopShaking();
}

void EggTrap::StopThisTrap()
{
    StopShaking();
    SingleUseTrap::StopThisTrap();
}

Routine EggTrap::Shake()
{
    for (float rested = 0; rested < restSeconds; rested += float(FrameLoop::Current().GetClock().step))
    {
        co_await NextFrame();
        if (!Rigidbody()->IsKinematic() && Rigidbody()->GetVelocity().Length() > 0.05f)
            rested = 0; // it still flies or rolls; for a moment a thing stands still in the air, too
    }
    _hasBegunToShake = true;
    _wasKinematic = Rigidbody()->IsKinematic();
    const Vector3 start = GetTransform().GetPosition();
    Vector3 target = start;
    Rigidbody()->SetKinematic(false);
    while (_isShaking)
    {
        co_await NextFrame();
        const float step = float(FrameLoop::Current().GetClock().step) * shakeSpeed;
        const Vector3 place = GetTransform().GetPosition();
        if (Distance(place, target) <= step)
        {
            const Vector3 way = Random::InsideUnitSphere() * shakeRadius;
            target = start + Vector3{way.x, std::abs(way.y), way.z};
        }
        GetTransform().SetPosition(MoveTowards(place, target, step));
    }
}

void EggTrap::StopShaking()
{
    if (!std::exchange(_isShaking, false))
        return;
    StopRoutine(_shakeRoutine);
    if (!std::exchange(_hasBegunToShake, false))
        return;
    Rigidbody()->SetKinematic(!IsActive || InPlayerHands() || _wasKinematic);
}

// Firecrackers and flowers.

void FirecrackerTrap::OnTrapActivationStart()
{
    SingleUseTrap::OnTrapActivationStart();
    if (explosion)
        AudioSystem->PlaySound3DAtTransform(explosion.path, GetTransform());
}

void FlowerTrap::Sway(bool isSwaying)
{
    if (_animator)
        _animator->SetEnabled(isSwaying);
}

void FlowerTrap::OnTookInHands()
{
    SingleUseTrap::OnTookInHands();
    Sway(false);
}

void FlowerTrap::OnPop()
{
    SingleUseTrap::OnPop();
    Sway(false);
}

void FlowerTrap::OnTrapActivationStart()
{
    SingleUseTrap::OnTrapActivationStart();
    AudioSystem->PlaySound3DAtTransform("event:/InventoryItems/FlowerTrapExplosion", GetTransform());
}

void FlowerTrap::OnTrapEnter()
{
    SingleUseTrap::OnTrapEnter();
    Sway(true);
}

void FlowerTrap::OnTrapExit()
{
    SingleUseTrap::OnTrapExit();
    Sway(false);
}
