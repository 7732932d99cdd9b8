#include "game/player/PlayerControllerNew.h"

#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/ui/Joystick.h"
#include "game/core/events/EventAggregator.h"
#include "game/core/flow/SceneController.h"
#include "game/core/pause/TimeManager.h"
#include "game/items/BatteryRechargedTrap.h"
#include "game/items/IGunItem.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/player/InputSystem.h"
#include "game/player/PlayerAction.h"
#include "game/player/PlayerAudioController.h"
#include "game/player/PlayerRaycaster.h"
#include "game/player/PlayerTriggerHelper.h"
#include "game/player/TriggerRelays.h"
#include "game/player/effects/HelpArrow.h"
#include "game/player/effects/PlayerEffectsHelper.h"
#include "game/player/hands/PlayerInteractHUDHelper.h"
#include "game/player/hands/PlayerInteractItem.h"
#include "game/player/hands/PlayerThrowHelper.h"
#include "game/services/analytics/Analytics.h"
#include "game/services/analytics/DesignEvents.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/hud/MinimapCameraController.h"

REGISTER_COMPONENT(PlayerControllerNew)

static const std::string CharacterID = "Player"; // as analytics knows him

void PlayerControllerNew::Inject(SettingsHolder& settingsHolder)
{
    _referencesMediator->Initialize(*this, *_interactSystem);
    _sceneController->GameLoadingEvent.Add(this, &PlayerControllerNew::LeaveLevel);
    _minimapCameraController = GetScene().Find<MinimapCameraController>(true);
    View().SetSensitivity(settingsHolder.ClampedSensitivity());
    settingsHolder.OnSensitivityChange.Add(
        this, [this, &settingsHolder](float) { View().SetSensitivity(settingsHolder.ClampedSensitivity()); });
}

Signal<const Vector3&, NoiseSource>& PlayerControllerNew::OnMakingNoise()
{
    static Signal<const Vector3&, NoiseSource> noise;
    return noise;
}

void PlayerControllerNew::SetNoise(NoiseSource source, const Vector3& place)
{
    if (!_playerStateHolder->IsAway())
        OnMakingNoise().Raise(place, source);
}

void PlayerControllerNew::OnWake()
{
    BaseBehaviour::OnWake();
    _interactSystem->SetPlayerController(*this);
    GameScripts::Analytics::SetTimeSpawn();
}

void PlayerControllerNew::OnStart()
{
    Animation().IK().Init(*_playerStateHolder);
    View().Start(GetTransform(), Animation().IK().ChestBones());
    PlayerInteractSystem* hands = _interactSystem.Get();
    _playerRaycaster->Start([hands](SceneObject* target) { return hands->IsValidTarget(target); },
        [hands](SceneObject* target) { return hands->NeedResetTarget(target); });
    // A loading window may have switched it off.
    auto* camera = GetObject().FindInChildren<Camera>(true);
    if (const auto& hands = playerControllerSettings.playerViewCamera; camera != nullptr && hands && hands != camera)
        camera->layers.bits &= ~hands->layers.bits; // drawn once, over walls that he stands at
    _interactSystem->Start(camera);
    _movement->Start(camera);
    _playerStateHolder->SetState(PlayerState::IsInitialized, true);
    _inputSystem->OnSit.Add(this, &PlayerControllerNew::Sit);
    _inputSystem->OnJump.Add(this, &PlayerControllerNew::Jump);
    _inputSystem->OnThrowStart.Add(this, &PlayerControllerNew::StartPress);
    _inputSystem->OnThrowEnd.Add(this, &PlayerControllerNew::EndPress);
    _inputSystem->OnThrowCancel.Add(_playerThrowHelper.Get(), &PlayerThrowHelper::CancelPress);
    _inputSystem->OnViewInfo.Add(this, &PlayerControllerNew::ViewItemInfo);
    _inputSystem->OnFire.Add(this, &PlayerControllerNew::Fire);
    _inputSystem->OnReloadGun.Add(this, &PlayerControllerNew::Fire);
    _inputSystem->OnReloadTrap.Add(this, &PlayerControllerNew::RechargeTrap);
    _inputSystem->OnInteract.Add(_interactSystem.Get(), &PlayerInteractSystem::InteractWithItem);
}

void PlayerControllerNew::OnEnable()
{
    _eventAggregator->Subscribe<IRidazizuStunnedEvent>(this);
    _playerRaycaster->OnTarget.Add(_interactSystem.Get(), &PlayerInteractSystem::SeeTarget);
    _playerRaycaster->OffTarget.Add(_interactSystem.Get(), &PlayerInteractSystem::LostTarget);
    _playerRaycaster->OnMyHomeDoor.Add(_interactSystem.Get(), &PlayerInteractSystem::SeeTarget);
    _timeManager->OnGamePause.Add(this, &PlayerControllerNew::HandleGamePause);
    _interactSystem->Enable();
}

void PlayerControllerNew::OnDisable()
{
    _eventAggregator->UnSubscribe<IRidazizuStunnedEvent>(this);
    _playerRaycaster->ResetFoundTarget(); // or it would shine on
    _playerRaycaster->OnTarget.Remove(_interactSystem.Get(), &PlayerInteractSystem::SeeTarget);
    _playerRaycaster->OffTarget.Remove(_interactSystem.Get(), &PlayerInteractSystem::LostTarget);
    _playerRaycaster->OnMyHomeDoor.Remove(_interactSystem.Get(), &PlayerInteractSystem::SeeTarget);
    _timeManager->OnGamePause.Remove(this, &PlayerControllerNew::HandleGamePause);
    _interactSystem->Disable();
    StopAllEffects();
}

// What he carries along but can't keep will be found where he stood, not behind the wall it reaches into.
void PlayerControllerNew::LeaveLevel()
{
    if (!_interactSystem->InventoryItemInHands())
        _interactSystem->ThrowItemNoAnim();
}

void PlayerControllerNew::OnDestroy() { _playerInteractItem->ClearInHandsAttribute(); }

void PlayerControllerNew::OnFrame()
{
    if (_playerStateHolder->HasState(PlayerState::IsInitialized)
        && !_playerStateHolder->HasState(PlayerState::IsControlDisabled))
        _movement->OnUpdate();
}

void PlayerControllerNew::OnFixedStep() { _movement->OnFixedUpdate(); }

void PlayerControllerNew::OnLate()
{
    if (!_playerStateHolder->HasState(PlayerState::IsControlDisabled))
        View().RotateView();
}

void PlayerControllerNew::HandleGamePause()
{
    if (auto* joystick = GetScene().Find<Joystick>())
        joystick->Release();
}

void PlayerControllerNew::OnParentChanged() { View().RestoreLocalRotation(); }

void PlayerControllerNew::OnTriggerEnter(Collider& collider)
{
    PlayerTriggerHelper::OnTriggerEnter(
        collider, *_playerStateHolder, *_sceneController, _minimapCameraController.Get());
}

void PlayerControllerNew::OnTriggerExit(Collider& collider)
{
    PlayerTriggerHelper::OnTriggerExit(collider, *_playerStateHolder, *_playerAction);
}

void PlayerControllerNew::Jump()
{
    if (_playerStateHolder->HasState(PlayerState::IsJumpDisabled))
        return;
    _movement->Jump();
    _playerAction->Jump.Raise();
}

void PlayerControllerNew::Sit() { _movement->Sit(); }

void PlayerControllerNew::StopPlayer()
{
    ChangePlayerInputState(false);
    SetKinematic(true);
}

void PlayerControllerNew::UnStopPlayer()
{
    _playerStateHolder->SetState(PlayerState::IsJumpDisabled, false);
    _playerStateHolder->SetState(PlayerState::IsControlDisabled, false);
    _interactSystem->EnableCanTakeItems();
    SetKinematic(false);
}

void PlayerControllerNew::SetKinematic(bool isKinematic)
{
    Rigidbody& body = *playerControllerSettings.rigidbody;
    body.SetGravity(!isKinematic);
    if (body.IsKinematic() == isKinematic)
        return;
    if (_handlerActivateFunctionalComponent)
        _handlerActivateFunctionalComponent->OnToggleKinematic();
    body.SetKinematic(isKinematic);
}

void PlayerControllerNew::ChangePlayerInputState(bool isEnabled)
{
    PlayerAnimationHelper::OnStopPlayer(Animation());
    _playerStateHolder->SetState(PlayerState::IsJumpDisabled, !isEnabled);
    _playerStateHolder->SetState(PlayerState::IsControlDisabled, !isEnabled);
}

void PlayerControllerNew::StopAllEffects()
{
    UnStopPlayer();
    _playerEffectsHelper->CancelEffects();
    _playerThrowHelper->CancelEffects();
    _interactSystem->CancelEffects();
    StopRoutines();
}

void PlayerControllerNew::Catch()
{
    if (_playerStateHolder->HasState(PlayerState::IsCaught))
        return;
    StopAllEffects();
    StopPlayer();
    _playerStateHolder->SetState(PlayerState::IsCaught, true);
    _catchRotation = GetTransform().GetRotation();
}

void PlayerControllerNew::EndLevel()
{
    Catch();
    _isLevelEnding = true;
}

void PlayerControllerNew::UnCatch()
{
    if (_isLevelEnding || !_playerStateHolder->HasOwnState(PlayerState::IsCaught))
        return;
    GetTransform().SetRotation(_catchRotation);
    View().RestoreLocalRotation();
    UnStopPlayer();
    _playerStateHolder->SetState(PlayerState::IsCaught, false);
}

void PlayerControllerNew::SetPositionAndRotation(const Vector3& position, const Quaternion& rotation)
{
    GetTransform().SetPose(position, rotation);
    View().RestoreLocalRotation();
}

void PlayerControllerNew::HandleBulletHit(BulletAttribute attributes)
{
    constexpr float freezeTime = 5;
    if (!BulletHelper::HasAttribute(attributes, BulletAttribute::Freeze)
        || _playerStateHolder->HasState(PlayerState::IsCaught)) // a bullet frees nobody
        return;
    StopAllEffects();
    StunPlayer(StunType::Freeze, freezeTime);
}

bool PlayerControllerNew::CanBeStunned(StunType, float) const
{
    return !_playerStateHolder->HasState(PlayerState::IsControlDisabled);
}

void PlayerControllerNew::Stun(StunType type, float time, bool)
{
    if (_playerStateHolder->IsAway())
        return;
    StopAllEffects();
    SetNoise(NoiseSource::Stun);
    StunPlayer(type, time);
}

void PlayerControllerNew::StunPlayer(StunType type, float time)
{
    const auto stop = [this] { StopPlayer(); };
    const auto release = [this] { UnStopPlayer(); };
    const std::string& level = _sceneController->RunningLevelName();
    if (type == StunType::Hit)
    {
        _playerEffectsHelper->Stun(time, stop, release);
        _analyticProvider->GetEvent<IEffectStunDesignAe>().Publish(SubEventId::MainGame, level, CharacterID);
        return;
    }
    if (type == StunType::Freeze)
        _playerEffectsHelper->Freeze(time, stop, release);
    else if (type == StunType::Shocked)
        _playerEffectsHelper->Shock(time, stop, release);
    if (type != StunType::None)
        _analyticProvider->GetEvent<IEffectEntityDesignAe>().Publish(SubEventId::MainGame, level, CharacterID, type);
}

void PlayerControllerNew::TakeTablet() { PlayerAnimationHelper::OnTakeTablet(Animation()); }

void PlayerControllerNew::HideTablet() { PlayerAnimationHelper::OnHideTablet(Animation()); }

void PlayerControllerNew::SpawnRidazizuEffect() { _playerEffectsHelper->SpawnRidazizu(); }

void PlayerControllerNew::SpawnHackedGameEffect() { _playerEffectsHelper->SpawnHackedEffect(); }

bool PlayerControllerNew::IsInteractionBusy() const
{
    for (const PlayerState state :
        {PlayerState::IsHidingItem, PlayerState::IsSwipingItem, PlayerState::IsDroppingItem, PlayerState::IsThrowing})
        if (_playerStateHolder->HasState(state))
            return true;
    return false;
}

void PlayerControllerNew::HideItemInHand()
{
    if (_interactSystem->InventoryItemInHands())
        _interactSystem->HideItemInHands();
    else
        _interactSystem->ThrowItemNoAnim();
}

void PlayerControllerNew::HideItemInHandsAsync(std::function<void()> onHidden)
{
    if (_interactSystem->ItemInHands() == nullptr)
        onHidden();
    else if (_interactSystem->InventoryItemInHands())
        _interactSystem->HideInventoryItem(std::move(onHidden));
    else
        _interactSystem->ThrowItemAsync(std::move(onHidden));
}

void PlayerControllerNew::ThrowItem() { _interactSystem->ThrowItem(1); }

void PlayerControllerNew::ThrowEvent() { _interactSystem->ThrowEvent(); }

void PlayerControllerNew::StartPress() { _playerThrowHelper->StartPress(_inputSystem->ThrowButtonState()); }

void PlayerControllerNew::EndPress() { _playerThrowHelper->EndPress(_inputSystem->ThrowButtonState()); }

void PlayerControllerNew::ViewItemInfo()
{
    const auto& target = _playerRaycaster->FoundTarget;
    const auto* object = target ? target->Find<BackpackItem>() : nullptr;
    if (object != nullptr)
        _windowHandler->OpenWindow(WindowType::ItemDescriptionView, _referencesMediator->GetItem(*object));
}

void PlayerControllerNew::Fire()
{
    SceneObject* held = _interactSystem->ItemInHands();
    if (auto* gun = held == nullptr ? nullptr : held->Find<IGunItem>())
    {
        _analyticProvider->GetEvent<IActiveItemDesignAe>().Publish(true, SubEventId::GameWindow, gun->ItemId());
        gun->Fire();
    }
    PlayerInteractHUDHelper::UpdateHud(*_interactSystem);
}

HelpArrow* PlayerControllerNew::HelpArrow() const { return GetObject().FindInChildren<::HelpArrow>(true); }

void PlayerControllerNew::RechargeTrap()
{
    SceneObject* held = _interactSystem->ItemInHands();
    if (auto* trap = held == nullptr ? nullptr : held->Find<BatteryRechargedTrap>())
        trap->Recharge();
    PlayerInteractHUDHelper::UpdateHud(*_interactSystem);
}
