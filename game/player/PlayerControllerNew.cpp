#include "game/player/PlayerControllerNew.h"

#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "game/core/events/EventAggregator.h"
#include "game/inventory/ItemsReferencesMediator.h"
#include "game/items/IGunItem.h"
#include "game/player/InputSystem.h"
#include "game/player/PlayerRaycaster.h"
#include "game/player/hands/PlayerInteractHUDHelper.h"
#include "game/player/hands/PlayerInteractItem.h"
#include "game/player/hands/PlayerThrowHelper.h"
#include "game/services/analytics/DesignEvents.h"
#include "game/ui/framework/IWindowHandler.h"

REGISTER_COMPONENT(PlayerControllerNew)

void PlayerControllerNew::Inject(::PlayerStateHolder& playerStateHolder, IWindowHandler& windowHandler,
    ItemsReferencesMediator& referencesMediator, ::InputSystem& inputSystem, ::PlayerRaycaster& playerRaycaster,
    ::PlayerAction&, PlayerInteractSystem& interactSystem, PlayerThrowHelper& playerThrowHelper,
    AnalyticProvider& analyticProvider, PlayerInteractItem& playerInteractItem, ::EventAggregator& eventAggregator)
{
    _playerStateHolder = &playerStateHolder;
    _windowHandler = &windowHandler;
    _referencesMediator = &referencesMediator;
    _inputSystem = &inputSystem;
    _playerRaycaster = &playerRaycaster;
    _interactSystem = &interactSystem;
    _playerThrowHelper = &playerThrowHelper;
    _analyticProvider = &analyticProvider;
    _playerInteractItem = &playerInteractItem;
    _eventAggregator = &eventAggregator;
    referencesMediator.Initialize(*this, interactSystem);
}

Signal<const Vector3&, NoiseSource>& PlayerControllerNew::OnMakingNoise()
{
    static Signal<const Vector3&, NoiseSource> noise;
    return noise;
}

void PlayerControllerNew::SetNoise(NoiseSource source) { OnMakingNoise().Raise(GetTransform().GetPosition(), source); }

void PlayerControllerNew::OnWake()
{
    BaseBehaviour::OnWake();
    _interactSystem->SetPlayerController(*this);
}

void PlayerControllerNew::OnStart()
{
    Animation().IK().Init(*_playerStateHolder);
    _playerRaycaster->Start([hands = _interactSystem](SceneObject* target) { return hands->IsValidTarget(target); },
        [hands = _interactSystem](SceneObject* target) { return hands->NeedResetTarget(target); });
    _interactSystem->Start(Camera::Main());
    _playerStateHolder->SetState(PlayerState::IsInitialized, true);
    _inputSystem->OnThrowStart.Add(this, &PlayerControllerNew::StartPress);
    _inputSystem->OnThrowEnd.Add(this, &PlayerControllerNew::EndPress);
    _inputSystem->OnViewInfo.Add(this, &PlayerControllerNew::ViewItemInfo);
    _inputSystem->OnFire.Add(this, &PlayerControllerNew::Fire);
    _inputSystem->OnReloadGun.Add(this, &PlayerControllerNew::Fire);
    _inputSystem->OnInteract.Add(_interactSystem, &PlayerInteractSystem::InteractWithItem);
}

void PlayerControllerNew::OnEnable()
{
    _eventAggregator->Subscribe<IRidazizuStunnedEvent>(this);
    _playerRaycaster->OnTarget.Add(_interactSystem, &PlayerInteractSystem::SeeTarget);
    _playerRaycaster->OffTarget.Add(_interactSystem, &PlayerInteractSystem::LostTarget);
    _playerRaycaster->OnMyHomeDoor.Add(_interactSystem, &PlayerInteractSystem::SeeTarget);
    _interactSystem->Enable();
}

void PlayerControllerNew::OnDisable()
{
    _eventAggregator->UnSubscribe<IRidazizuStunnedEvent>(this);
    _playerRaycaster->OnTarget.Remove(_interactSystem, &PlayerInteractSystem::SeeTarget);
    _playerRaycaster->OffTarget.Remove(_interactSystem, &PlayerInteractSystem::LostTarget);
    _playerRaycaster->OnMyHomeDoor.Remove(_interactSystem, &PlayerInteractSystem::SeeTarget);
    _interactSystem->Disable();
    StopAllEffects();
}

void PlayerControllerNew::OnDestroy() { _playerInteractItem->ClearInHandsAttribute(); }

void PlayerControllerNew::StopPlayer()
{
    PlayerAnimationHelper::OnStopPlayer(Animation());
    _playerStateHolder->SetState(PlayerState::IsJumpDisabled, true);
    _playerStateHolder->SetState(PlayerState::IsControlDisabled, true);
    if (const auto& body = playerControllerSettings.rigidbody)
        body->SetKinematic(true);
}

void PlayerControllerNew::UnStopPlayer()
{
    _playerStateHolder->SetState(PlayerState::IsJumpDisabled, false);
    _playerStateHolder->SetState(PlayerState::IsControlDisabled, false);
    _interactSystem->EnableCanTakeItems();
    if (const auto& body = playerControllerSettings.rigidbody)
        body->SetKinematic(false);
}

void PlayerControllerNew::StopAllEffects()
{
    UnStopPlayer();
    _playerThrowHelper->CancelEffects();
    _interactSystem->CancelEffects();
    _playerStateHolder->SetState(PlayerState::IsThrowing, false);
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

void PlayerControllerNew::UnCatch()
{
    if (!_playerStateHolder->HasState(PlayerState::IsCaught))
        return;
    GetTransform().SetRotation(_catchRotation);
    UnStopPlayer();
    _playerStateHolder->SetState(PlayerState::IsCaught, false);
}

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

void PlayerControllerNew::StartPress()
{
    if (!IsInteractionBusy())
        _playerThrowHelper->StartPress(_inputSystem->ThrowButtonState());
}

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
