#include "game/level/doors/DoorRegular.h"

#include "engine/physics/Physics.h"
#include "engine/scene/RegisterComponent.h"
#include "game/ai/BaseAI.h"
#include "game/core/constants/Layers.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/level/locks/LockBase.h"
#include "game/player/PlayerControllerNew.h"

REGISTER_COMPONENT(DoorRegular)
REGISTER_COMPONENT(DoorRefrigerator)
REGISTER_COMPONENT(DoorWithVent)

static Vector3 DirectionOf(DoorOpenAxis axis, const Transform& door)
{
    switch (axis)
    {
        case DoorOpenAxis::Right:
            return door.GetRight();
        case DoorOpenAxis::Left:
            return -door.GetRight();
        case DoorOpenAxis::Up:
            return door.GetUp();
        case DoorOpenAxis::Down:
            return -door.GetUp();
        case DoorOpenAxis::Back:
            return -door.GetForward();
        default:
            return door.GetForward();
    }
}

void DoorRegular::OnWake()
{
    if (!_doorHolder)
        return Log::Error("Door holder is empty for " + GetObject().name);
    _startAngle = _doorHolder->GetEulerAngles().y;
    _place = GetTransform().GetPosition();
    _facing = DirectionOf(_openAxis, GetTransform());
    if (!IsHeldByLock())
        DisableNavMeshObstacle();
}

bool DoorRegular::IsHeldByLock() const { return IsLockedByLock() && _lock->GetObject().IsActive(); }

void DoorRegular::TryToOpen()
{
    if (IsHeldByLock())
        UseLock();
    else if (_isOpened)
        Close();
    else
        Open();
}

void DoorRegular::Open()
{
    const bool isRefused = _isLockedForTutorial || _isLockedForStory;
    if (isRefused && (!_interactingEntity || IsVisitor(EntityExtensions::IsPlayer)))
    {
        Play("event:/GeneralCity/Door/LockedDoor");
        _inputSystem->SetSpecialButtonState(SpecialButtonStates::Locked);
        return ShowLocked();
    }
    _lock = nullptr;
    if (_isOpened && !isRefused)
        GetObject().SetLayer(Layers::Default());
    if (_isOpened || _isProcessOpen || !_doorHolder)
        return;
    const Transform& visitor
        = _interactingEntity ? _interactingEntity->GetInfo().GetTransform() : _playerController->GetTransform();
    Swing(visitor.GetPosition());
    if (!isRefused && !IsVisitor(EntityExtensions::IsEnemy))
        Play(OpenDoorClip);
}

void DoorRegular::Swing(const Vector3& visitor)
{
    SetMoving(true);
    _isClosing = false;
    OnCulled.Raise(true);
    const bool isTold = !_isLockedForTutorial && !_isLockedForStory;
    Turn(GetOpenYaw(visitor), [this, isTold] { EndOpening(isTold); });
}

void DoorRegular::EndOpening(bool isTold)
{
    SetMoving(false);
    SetOpened(true);
    if (isTold)
        DoorOpen.Raise();
}

void DoorRegular::Close()
{
    if (!_doorHolder)
        return;
    _isClosing = _isOpened || _isProcessOpen;
    SetMoving(true);
    Turn(_startAngle, [this] { EndClosing(); });
}

void DoorRegular::EndClosing()
{
    _isClosing = false;
    SetMoving(false);
    SetOpened(false);
    if (!_isLockedForTutorial && !customLocked && !IsHeldByLock())
        DisableNavMeshObstacle();
    OnCulled.Raise(false);
    if (!IsVisitor(EntityExtensions::IsEnemy))
        Play("event:/GeneralCity/Door/DoorClose");
}

void DoorRegular::SetOpen()
{
    if (!_doorHolder)
        return;
    _motion.Kill();
    _isClosing = false;
    _lock = nullptr;
    OnCulled.Raise(true);
    const Vector3 now = _doorHolder->GetEulerAngles();
    _doorHolder->SetEulerAngles({now.x, GetOpenYaw(_playerController->GetTransform().GetPosition()), now.z});
    EndOpening(true);
}

// Hunters open what is only shut, and look for another way where it is locked.
void DoorRegular::SetLocked()
{
    if (IsHeldByLock() && !IsOpened() && !IsProcessOpen())
        EnableNavMeshObstacle();
}

void DoorRegular::SetUnlocked()
{
    DoorBase::SetUnlocked();
    if (!IsOpened() && !IsProcessOpen() && !_isLockedForTutorial && !_isLockedForStory)
        DisableNavMeshObstacle();
}

void DoorRegular::ForceUnlock()
{
    _isLockedForTutorial = false;
    DoorBase::ForceUnlock();
}

// Whoever stands in a closing door has it open again.
void DoorRegular::OnContact(const Contact& contact)
{
    if (_isClosing && !IsHeldByLock() && contact.object.FindInParents<BaseAI>() != nullptr)
        Swing(contact.object.GetPosition());
}

void DoorRegular::Turn(float yaw, std::function<void()> onEnd)
{
    _motion.Kill();
    const Vector3 now = _doorHolder->GetEulerAngles();
    _motion = Tween::Rotate(*_doorHolder, {now.x, yaw, now.z}, _timeToOpenDoor)
                  .SetClock(TweenClock::Fixed)
                  .OnComplete(std::move(onEnd));
}

float DoorRegular::GetOpenYaw(const Vector3& visitor) const
{
    const bool isBehind = Dot(_place - visitor, _facing) > 0;
    return _startAngle + float(isBehind ? -_openAngle : _openAngle);
}

void DoorRegular::SetMoving(bool isMoving)
{
    EnableNavMeshObstacle();
    _isProcessOpen = isMoving;
    GetObject().SetLayer(isMoving ? Layers::DoorProcessingInteracting() : Layers::Default());
}
