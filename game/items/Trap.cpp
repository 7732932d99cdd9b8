#include "game/items/Trap.h"

#include "engine/physics/Physics.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/flow/SceneController.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/player/hands/PlayerInteractSystem.h"
#include "game/services/analytics/DesignEvents.h"

REGISTER_COMPONENT(TrapTriggerInteraction)

static SceneObject& ObjectOf(const ITrapDamageable& target)
{
    return dynamic_cast<const Component&>(target).GetObject();
}

void Trap::OnWake()
{
    BackpackItem::OnWake();
    detectionTrigger->OnTriggerEntered.Add(this, &Trap::HandleTriggerEnter);
    detectionTrigger->OnTriggerExited.Add(this, &Trap::HandleTriggerExit);
    ReferencesMediator->OnPickUpItem.Add(this, &Trap::HandleItemPickup);
    ReferencesMediator->OnDropItem.Add(this, &Trap::HandleItemDrop);
    Configure();
}

void Trap::Configure()
{
    const DifficultySettings settings = _difficultyDataHolder->GetCurrentDifficultySettings();
    TrapConfig = DefaultTrapConfig(settings);
    TrapConfig.detectionTime = detectionMaxTimer;
    StunTime = TrapConfig.stunDuration;
    for (const ::TrapConfig& each : settings.trapConfigs.value_or(std::vector<::TrapConfig>()))
        if (each.itemType == int(GetItemType()))
        {
            TrapConfig = each;
            break;
        }
    detectionMaxTimer = TrapConfig.detectionTime;
}

void Trap::OnStart()
{
    BackpackItem::OnStart();
    if (activationParticles && !IsActive)
        activationParticles->SetActive(false);
}

void Trap::OnItemRead(Item& item) { Watch(!InventoryExtension::IsInInventory(item)); }

bool Trap::InInventory() const
{
    const Item* item = GetItem();
    return item != nullptr && InventoryExtension::IsInInventory(*item);
}

bool Trap::InPlayerHands() const { return PlayerInteract && PlayerInteract->ItemInHands() == &GetObject(); }

bool Trap::IsTrapReady() const { return !InPlayerHands() && !IsActive; }

// Who comes and goes.

void Trap::Watch(bool isOn)
{
    if (Collider* trigger = detectionTrigger->DetectionTrigger())
        trigger->SetEnabled(isOn);
    _enteredTargets.clear();
}

void Trap::HandleTriggerEnter(Collider& other)
{
    if (!IsTrapReady())
        return;
    SceneObject& object = other.GetObject();
    auto* target = object.Find<ITrapDamageable>();
    if (target != nullptr && std::find(_enteredTargets.begin(), _enteredTargets.end(), target) == _enteredTargets.end())
    {
        if (_enteredTargets.empty())
            _detectionTimer = 0;
        _enteredTargets.emplace_back(target);
        OnTrapEnter();
    }
    if (EntityExtensions::IsPlayer(object))
        AnalyticProvider->GetEvent<IChasePlayerDesignAe>().Publish(
            SubEventId::MainGame, _sceneController->RunningLevelName(), ItemId());
}

void Trap::HandleTriggerExit(Collider& other)
{
    auto* target = other.GetObject().Find<ITrapDamageable>();
    if (!IsTrapReady() || target == nullptr)
        return;
    std::erase_if(_enteredTargets, [&](const auto& each) { return each == target; });
    if (_enteredTargets.empty())
        OnTrapExit();
}

void Trap::HandleItemPickup(BackpackItem& item)
{
    if (&item == this)
        Watch(false);
}

void Trap::HandleItemDrop(BackpackItem& item)
{
    if (&item == this)
        Watch(true);
}

// Going off.

void Trap::OnFrame()
{
    _detectionTimer += float(FrameLoop::Current().GetClock().step);
    bool isTargetInRange = false;
    if (IsTrapReady())
    {
        isTargetInRange = Detect();
        Warn();
    }
    OnUpdate(isTargetInRange);
}

bool Trap::Detect()
{
    // Whoever was destroyed or switched off in there is never told to have left.
    const auto isGone = [](const auto& each) { return !each || !ObjectOf(*each).IsActive(); };
    if (std::erase_if(_enteredTargets, isGone) > 0 && _enteredTargets.empty())
        OnTrapExit();
    bool isInRange = false;
    for (const Ref<ITrapDamageable>& target : std::vector(_enteredTargets))
    {
        if (!target || !CanReachTarget(ObjectOf(*target)) || !target->CanBeStunned(ParalyzeType(), StunTime))
            continue;
        isInRange = true;
        if (!IsActive && (target->IsActivationInstantaneous() || _detectionTimer > TrapConfig.detectionTime))
            _activation = StartRoutine(Activate(target)); // for one target
    }
    return isInRange;
}

void Trap::Warn()
{
    if (_enteredTargets.empty())
    {
        if (_warningSignalClip != nullptr)
            _warningSignalClip->Pause();
        return;
    }
    if (_warningSignalClip == nullptr && warningSignal)
        _warningSignalClip = AudioSystem->PlaySound3DAtTransform(warningSignal.path, GetTransform());
    else if (_warningSignalClip != nullptr && _warningSignalClip->IsPaused())
        _warningSignalClip->UnPause();
}

bool Trap::CanReachTarget(const SceneObject& target) const
{
    return CanRaycastTarget(target) || Distance(GetTransform().GetPosition(), target.GetPosition()) <= _reach;
}

bool Trap::CanRaycastTarget(const SceneObject& target) const
{
    const Vector3 place = GetTransform().GetPosition();
    const RayHit hit = Physics::Raycast(place + Vector3::up * 0.5f, target.GetPosition() - place, _sight,
        _detectionMask.bits & Physics::DefaultRayMask());
    if (!hit)
        return false;
    const ::Rigidbody* body = hit.collider->GetRigidbody();
    return (body == nullptr ? hit.object : &body->GetObject()) == &target;
}

Routine Trap::Activate(Ref<ITrapDamageable> target)
{
    IsActive = true;
    if (activationParticles)
        activationParticles->SetActive(true);
    OnTrapActivationStart();
    DamageTarget(*target);
    if (target && EntityExtensions::IsPlayer(ObjectOf(*target)))
    {
        AnalyticProvider->GetEvent<ICaughtEnemyDesignAe>().Publish(
            SubEventId::MainGame, _sceneController->RunningLevelName(), ItemId());
        OnTrapTriggeredByPlayer.Raise();
    }
    co_await Seconds(ActivationTime());
    _activation = nullptr;
    OnTrapActivationEnd();
    StopThisTrap();
}

void Trap::EndActivation()
{
    if (_activation == nullptr)
        return;
    StopRoutine(std::exchange(_activation, nullptr));
    OnTrapActivationEnd();
}

void Trap::DamageTarget(ITrapDamageable& target) { target.Stun(ParalyzeType(), StunTime, false); }

void Trap::StopThisTrap()
{
    if (_warningSignalClip != nullptr)
        _warningSignalClip->Stop();
    _warningSignalClip = nullptr;
    if (activationParticles)
        activationParticles->SetActive(false);
    _detectionTimer = 0;
}

// Hands and pool.

void Trap::OnTookInHands()
{
    BackpackItem::OnTookInHands();
    StopThisTrap();
    IsActive = false;
}

void Trap::OnItemThrown()
{
    GetTransform().SetRotation({});
    IsActive = false;
}

void Trap::OnPop()
{
    BackpackItem::OnPop();
    _timeManager->OnGamePause.Add(this, &Trap::OnGamePaused);
    _timeManager->OnGameResume.Add(this, &Trap::OnGameResume);
}

void Trap::OnPush()
{
    BackpackItem::OnPush();
    _enteredTargets.clear();
    _detectionTimer = 0;
    _activation = nullptr;
    IsActive = false;
    _timeManager->OnGamePause.Remove(this, &Trap::OnGamePaused);
    _timeManager->OnGameResume.Remove(this, &Trap::OnGameResume);
}

void Trap::OnGamePaused()
{
    if (_warningSignalClip != nullptr)
        _warningSignalClip->Pause();
}

void Trap::OnGameResume()
{
    if (_warningSignalClip != nullptr)
        _warningSignalClip->UnPause();
}
