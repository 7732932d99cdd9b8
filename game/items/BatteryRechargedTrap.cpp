#include "game/items/BatteryRechargedTrap.h"

#include "engine/animation/Tween.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/inventory/ItemKinds.h"
#include "game/inventory/ItemType.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/items/SpendBattery.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/player/PlayerControllerNew.h"

REGISTER_COMPONENT(ElectroTrap)
REGISTER_COMPONENT(IceTrap)
REGISTER_COMPONENT(SoundTrap)

// The charge.

void BatteryRechargedTrap::OnItemRead(Item& item)
{
    Trap::OnItemRead(item);
    _isCharged = !dynamic_cast<TrapItem&>(item).AdditionalData().isDischarged;
}

void BatteryRechargedTrap::SetCharged(bool isCharged)
{
    _isCharged = isCharged;
    if (auto* item = dynamic_cast<TrapItem*>(GetItem()))
        item->SetAdditionalData({!isCharged});
}

void BatteryRechargedTrap::OnTrapActivationStart() { SetCharged(false); }

void BatteryRechargedTrap::Recharge()
{
    if (_isCharged)
        return;
    Item* batteries = ReferencesMediator->GetItemByTypeFromInventory(ItemType::Battery);
    if (!SpendBattery(batteries, ItemId(), _batteriesSpawnHolder, AnalyticProvider, WindowHandler))
        return;
    SetCharged(true);
    _inputSystem->SetSpecialButtonState(SpecialButtonStates::Inactive);
}

void BatteryRechargedTrap::GetSpecialButtonParameters(SceneObject*, SpecialButtonStates& state, Color&)
{
    state = _isCharged ? SpecialButtonStates::Inactive : SpecialButtonStates::ReloadTrap;
}

void BatteryRechargedTrap::OnTookInHands()
{
    EndActivation(); // or it would end the next one
    Trap::OnTookInHands();
}

// The moving part.

void BatteryRechargedTrap::OnWake()
{
    Trap::OnWake();
    if (!_soundLocator)
        return;
    _downPos = _soundLocator->GetLocalPosition().y;
    _upPos = _downPos + _heightOffset;
}

void BatteryRechargedTrap::Raise(bool isUp, float seconds)
{
    if (!_soundLocator)
        return;
    Tween::Kill(*_soundLocator);
    Tween::MoveAxis(*_soundLocator, 1, isUp ? _upPos : _downPos, seconds, true);
}

void BatteryRechargedTrap::Turn(float quarters)
{
    if (_soundLocator)
        _soundLocator->Rotate({0, quarters * 90 * float(FrameLoop::Current().GetClock().step), 0});
}

// The kinds.

::TrapConfig ElectroTrap::DefaultTrapConfig(const DifficultySettings& settings) const
{
    return {0, float(settings.shockedDuration), 0};
}

void ElectroTrap::OnTrapActivationStart()
{
    BatteryRechargedTrap::OnTrapActivationStart();
    AudioSystem->PlaySound3DAtTransform("event:/General/MechanicElectroEffect", GetTransform());
}

::TrapConfig IceTrap::DefaultTrapConfig(const DifficultySettings& settings) const
{
    return {0, float(settings.freezeDuration), 0};
}

void IceTrap::OnTrapActivationStart()
{
    BatteryRechargedTrap::OnTrapActivationStart();
    AudioSystem->PlaySound3DAtTransform("event:/General/MechanicFreezeEffect", GetTransform());
}

void IceTrap::OnUpdate(bool targetInRange)
{
    if (targetInRange)
        Turn(-_roationSpeed);
}

::TrapConfig SoundTrap::DefaultTrapConfig(const DifficultySettings&) const { return {0, _trapWorkTime, 0}; }

void SoundTrap::DamageTarget(ITrapDamageable&)
{
    Raise(true, 1);
    CallRidazizu();
}

void SoundTrap::CallRidazizu()
{
    if (Ridazizu* ridazizu = _npcLevelSpawner == nullptr ? nullptr : _npcLevelSpawner->Ridazizu())
        ridazizu->StartWalkToNoise(GetTransform().GetPosition(), NoiseSource::Trap);
}

void SoundTrap::OnTrapActivationEnd()
{
    Raise(false, 1);
    IsActive = false;
}

void SoundTrap::OnUpdate(bool)
{
    if (!IsActive)
        return;
    Turn(_roationSpeed);
    const double now = FrameLoop::Current().GetClock().time;
    if (now < _nextTick)
        return;
    CallRidazizu();
    const ClipHolderPointer tick = AudioSystem->PlaySound("event:/UI/Button");
    _nextTick = now + tick->GetClipLength(); // one after another
}
