#include "game/level/doors/Gates.h"

#include "engine/animation/Animator.h"
#include "engine/scene/RegisterComponent.h"
#include "game/ai/BaseAI.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/level/doors/DoorHelper.h"
#include "game/level/locks/LockBase.h"
#include "game/player/PlayerAction.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/PlayerStateHolder.h"

REGISTER_COMPONENT(DoorGate)
REGISTER_COMPONENT(DoorGateVertical)

void DoorGate::OnWake()
{
    for (const Ref<DoorHelper>& handle : _doorHelper)
        if (handle)
            handle->OnInteracted.Add(this, &DoorGate::Interact);
    if (_saveZone && _difficultyDataHolder->GetCurrentDifficultyMode() == DifficultyMode::Insane)
        _saveZone->tag = "Untagged";
    _objectsInside.Entered.Add(this, &DoorGate::Come);
    _objectsInside.Left.Add(this, &DoorGate::Leave);
}

void DoorGate::DoInteract()
{
    _playerAction->DoorClick.Raise();
    if (_lock)
        UseLock();
    else
        TryToOpen();
}

void DoorGate::TryToOpen()
{
    if (_isOpened)
        Close();
    else
        Open();
}

void DoorGate::Open() { SwingAwayFrom(_playerController->GetTransform().GetPosition()); }

void DoorGate::SwingAwayFrom(const Vector3& visitor)
{
    if (_gateAnimator)
    {
        if (!_isOpened)
            _gateAnimator->SetBool(
                "IsOpenedFromBehind", Dot(visitor - GetTransform().GetPosition(), GetTransform().GetForward()) < 0);
        _gateAnimator->SetBool("IsOpen", true);
    }
    _lock = nullptr;
    if (!std::exchange(_isProcessOpen, true))
        _playerStateHolder->SetState(PlayerState::IsPlayerInSafeZone, false);
    SetOpened(true);
}

void DoorGate::Close()
{
    if (_gateAnimator)
        _gateAnimator->SetBool("IsOpen", false);
    _isProcessOpen = true;
    SetOpened(false);
}

bool DoorGate::OpensFor(const ::SceneObject& guest)
{
    return guest.Find<BaseAI>() != nullptr || EntityExtensions::IsEnemy(guest);
}

void DoorGate::Come(::SceneObject& guest)
{
    if (!_lock && OpensFor(guest))
        SwingAwayFrom(guest.GetPosition());
}

void DoorGate::Leave(::SceneObject& guest)
{
    if (_lock || guest.Find<BaseAI>() == nullptr)
        return;
    const std::vector<::SceneObject*> others = _objectsInside.Get();
    if (std::none_of(others.begin(), others.end(), [](const auto* other) { return OpensFor(*other); }))
        Close();
}

void DoorGate::EnableNavMeshObstacle()
{
    if (_navMeshObstacle)
        _navMeshObstacle->SetEnabled(true);
}

void DoorGate::PlayGateAudio() { Play("event:/GeneralCity/Door/Gate"); }

DoorGateVertical::DoorGateVertical()
    : _objectsInside(this, &EntityExtensions::IsPlayer)
{
}

void DoorGateVertical::OnWake() { _objectsInside.Entered.Add(this, &DoorGateVertical::Come); }

void DoorGateVertical::Open()
{
    _motion.Start(*this, {{_upperGate, _upperGateOpenPosition}, {_downGate, _downGateOpenPosition}}, 1, {});
}
