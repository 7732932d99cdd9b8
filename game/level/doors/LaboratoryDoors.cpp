/*
 * Moves one leaf up and down and keeps dust, sound, occlusion and navigation in step with it. Open
 * and Close of both doors go through Lift, whose callback at the end of the way settles the state,
 * while PlayMotion changes the sound at once. A lock is listened to from SetLock until it opens or
 * the door is unlocked in some other way.
 */
#include "game/level/doors/LaboratoryDoors.h"

#include "engine/scene/RegisterComponent.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/level/locks/LockBase.h"

REGISTER_COMPONENT(RoviZavAutomaticVerticalDoor)
REGISTER_COMPONENT(RoviZavOutsideElevatorDoor)

void LiftingDoor::SetLock(LockBase* lock)
{
    // Works on _lock, so it has to run while that may still name the former lock, before the base
    // call gets the new one.
    StopListening();
    DoorAutomatic::SetLock(lock);
    if (lock != nullptr)
        lock->OnLockOpen.Add(this, &LiftingDoor::OpenWithLock);
}

void LiftingDoor::StopListening()
{
    if (_lock)
        _lock->OnLockOpen.Remove(this, &LiftingDoor::OpenWithLock);
}

void LiftingDoor::SetUnlocked()
{
    StopListening();
    DoorAutomatic::SetUnlocked();
}

void LiftingDoor::OpenWithLock()
{
    StopListening();
    Open();
    SetUnlocked();
}

void LiftingDoor::ForceUnlock()
{
    StopListening(); // it stays as it stands
    DoorAutomatic::ForceUnlock();
}

bool LiftingDoor::ProcessCustomOpenLogic(const ::SceneObject& guest)
{
    // Measured in the door's own space, so it holds however the door is turned. A player at local
    // z 0.5 gets out; an enemy at the same spot gets false.
    const bool isInside = GetTransform().InverseTransformPoint(guest.GetPosition()).z > 0; // beside it isn't behind it
    if (!isInside || !EntityExtensions::IsPlayer(guest))
        return false;
    ForceUnlockAndOpen();
    return true;
}

void LiftingDoor::Lift(bool isOpening, std::function<void()> onEnd)
{
    _isProcessOpen = true;
    Vector3 to = _downSide ? _downSide->GetLocalPosition() : Vector3{};
    // Only the height is taken from the authored position. A leaf at (2, 0, 1) with the open
    // position (0, 3, 0) goes to (2, 3, 1).
    to.y = (isOpening ? _downSideOpenPosition : _downSideClosePosition).y;
    _motion.Start(*this, {{_downSide, to}}, _openTime, std::move(onEnd));
}

void LiftingDoor::ShowDust(bool isShown) const
{
    for (const Ref<::SceneObject>& each : _dustPs)
        if (each)
            each->SetActive(isShown);
}

void LiftingDoor::PlayMotion(bool isOpening)
{
    // _isUp follows the last order, not the leaf, so repeating an order leaves the sound alone. It
    // starts as false: a Close before the first Open is silent.
    if (std::exchange(_isUp, isOpening) == isOpening)
        return;
    ClipHolderPointer& other = isOpening ? _closeClip : _openClip;
    if (other != nullptr && other->IsPlaying())
        other->Stop();
    (isOpening ? _openClip : _closeClip) = Play(isOpening ? openSound : closeSound);
}

void RoviZavAutomaticVerticalDoor::Open()
{
    if (!_isOpened)
        ShowDust(true);
    // Opened before the leaf moves and shut only once it is down, so what lies behind isn't culled
    // while there is a gap.
    if (_occlusionPortal)
        _occlusionPortal->isOpen = true;
    Lift(true, [this] { SetOpened(true); });
    PlayMotion(true);
}

void RoviZavAutomaticVerticalDoor::Close()
{
    Lift(false,
        [this]
        {
            _isProcessOpen = false;
            SetOpened(false);
            ShowDust(false);
            if (_occlusionPortal)
                _occlusionPortal->isOpen = false;
            DoorClosed.Raise();
        });
    PlayMotion(false);
}

void RoviZavOutsideElevatorDoor::Open()
{
    if (!StayOpen)
        return;
    // Kept from before the way, as the callback runs later. Opening an open door still runs Lift
    // and raises DoorOpen, but without dust, sound or a change of the obstacle.
    const bool wasOpened = _isOpened;
    Lift(true,
        [this, wasOpened]
        {
            _isProcessOpen = false;
            if (!wasOpened)
                DisableNavMeshObstacle();
            SetOpened(true);
            DoorOpen.Raise();
        });
    if (wasOpened)
        return;
    ShowDust(true);
    PlayMotion(true);
}

void RoviZavOutsideElevatorDoor::Close()
{
    if (StayOpen)
        return;
    // Back before the leaf starts down, whereas Open takes the obstacle away only at the end of
    // its way.
    EnableNavMeshObstacle();
    Lift(false,
        [this]
        {
            _isProcessOpen = false;
            SetOpened(false);
            ShowDust(false);
            DoorClosed.Raise();
        });
    PlayMotion(false);
}

void RoviZavOutsideElevatorDoor::ForceClose()
{
    // Close returns at once while this is true, so it has to be cleared first.
    StayOpen = false;
    Close();
}
