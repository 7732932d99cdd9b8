/*
 * Drives doors that react to guests entering and leaving a volume. Come and Leave pick the guests
 * that matter, Notice stores who they are and on which side they stand, and Open or Close starts
 * the leaves, whose end is reported through EndMotion. SetLock and SetUnlocked keep lamps,
 * obstacle and aiming collider in step with the lock. The vertical variant replaces the motion and
 * the reaction to a locked door.
 */
#include "game/level/doors/DoorAutomatic.h"

#include "engine/scene/RegisterComponent.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/level/locks/LockBase.h"

REGISTER_COMPONENT(DoorAutomatic)
REGISTER_COMPONENT(DoorAutomaticVertical)

bool DoorAutomatic::IsGuest(const ::SceneObject& object)
{
    return EntityExtensions::IsPlayer(object) || EntityExtensions::IsEnemy(object) || object.tag == "Drone";
}

void DoorAutomatic::OnWake()
{
    // Until this is set, SetLock merely stores the lock; the call below then applies it to lamps
    // and obstacle.
    _isSetUp = true;
    SetLock(Lock());
    _objectsInside.Entered.Add(this, &DoorAutomatic::Come);
    _objectsInside.Left.Add(this, &DoorAutomatic::Leave);
}

void DoorAutomatic::SetLock(LockBase* lock)
{
    DoorBase::SetLock(lock);
    if (!_isSetUp)
        return;
    if (lock == nullptr)
        return SetUnlocked();
    if (_navMeshObstacle)
        _navMeshObstacle->SetEnabled(true);
    SetLamps({1, 0, 0, 1});
}

void DoorAutomatic::SetUnlocked()
{
    // Unlike the base method, this doesn't move the lock to _lockHolder, so ForceLock can't bring
    // it back from there.
    _lock = nullptr;
    DisableNavMeshObstacle();
    if (_colliderInteractable)
        _colliderInteractable->SetEnabled(false);
    SetLamps({0, 1, 0, 1});
    if (!_objectsInside.IsEmpty())
        StartRoutine(LookAgain());
}

// A lock that opens its door itself does so before the next frame.
Routine DoorAutomatic::LookAgain()
{
    co_await NextFrame();
    // Everything is checked again because a frame has passed: the guests may have left, or the
    // door may already be moving.
    if (!_objectsInside.IsEmpty() && !_lock && !_isOpened && !_isProcessOpen)
        Receive(*_objectsInside.Get().front());
}

void DoorAutomatic::SetLamps(const Color& color) const
{
    for (const Ref<Renderer>& lamp : _lampUnlitColor)
        if (lamp)
            lamp->GetMaterial()->SetColor(color);
}

void DoorAutomatic::UpdateHud()
{
    if (_lock)
        _lock->UpdateHud();
}

void DoorAutomatic::ShowLockedOnHud() const
{
    if (IsLockedByLock())
        _inputSystem->SetSpecialButtonState(SpecialButtonStates::Locked);
}

void DoorAutomatic::Come(::SceneObject& guest)
{
    // With a drone waiting at a locked door, a player who enters is the second guest but is still
    // received, and so learns that it is locked.
    if (_objectsInside.Get().size() == 1 || IsLockedByLock()) // whom it refused doesn't keep others in
        Receive(guest);
}

void DoorAutomatic::Receive(::SceneObject& guest)
{
    Notice(guest);
    if (ProcessCustomOpenLogic(guest))
        return;
    if (!IsLockedByLock())
        Open();
    else if (EntityExtensions::IsPlayer(guest))
        OnOpenFailed(); // nobody else reads it
}

void DoorAutomatic::Leave(::SceneObject& guest)
{
    if (!_objectsInside.IsEmpty())
        return;
    Notice(guest);
    // While a lock is attached, the last guest's leaving doesn't close the door.
    if (!_lock)
        Close();
}

void DoorAutomatic::Notice(::SceneObject& guest)
{
    auto* entity = guest.Find<IInteractingEntity>();
    // A guest without this interface leaves the previous visitor and side in place.
    if (entity == nullptr)
        return;
    SetInteractingEntity(entity);
    const Vector3 place = GetTransform().InverseTransformPoint(guest.GetPosition());
    const Vector3 size{std::abs(place.x), std::abs(place.y), std::abs(place.z)};
    // The axis with the largest distance in door space decides. At (-2, 0.5, 1) it is x, and x < 0
    // means behind; at (0.3, 0, 1.5) it is z, and z > 0 means behind.
    const bool isBehind = size.x > size.y && size.x > size.z ? place.x < 0
        : size.z > size.y                                    ? place.z > 0
                                                             : place.y <= 0;
    _interactSide = isBehind ? InteractSide::BackSide : InteractSide::ForwardSide;
}

void DoorAutomatic::Move(bool isOpening)
{
    static constexpr float delay = 0.4f; // of the second pair
    // Set while closing too, so it means that the leaves are moving.
    _isProcessOpen = true;
    // Opening for a guest behind starts the sides at 0 and the others at 0.4; for one in front it
    // is the reverse. Closing swaps the two cases.
    const bool areSidesFirst = isOpening == (_interactSide == InteractSide::BackSide);
    const float sides = areSidesFirst ? 0 : delay, others = delay - sides;
    _motion.Start(*this,
        {{_leftSide, isOpening ? _leftSideOpenPosition : _leftSideClosePosition, sides},
            {_rideSide, isOpening ? _rideSideOpenPosition : _rideSideClosePosition, sides},
            {_upperSide, isOpening ? _upperSideOpenPosition : _upperSideClosePosition, others},
            {_downSide, isOpening ? _downSideOpenPosition : _downSideClosePosition, others}},
        _openTime, [this, isOpening] { EndMotion(isOpening); });
    // Silent unless the last noticed visitor is the player.
    if (IsVisitor(EntityExtensions::IsPlayer))
        Play(isOpening ? "event:/Level2/BasementDoor/BasementDoorAutomaticalDefaultOpen"
                       : "event:/Level2/BasementDoor/BasementDoorAutomaticalDefaultClose");
}

void DoorAutomatic::EndMotion(bool isOpened)
{
    _isProcessOpen = false;
    SetOpened(isOpened);
}

void DoorAutomaticVertical::Slide(bool isOpening)
{
    _isProcessOpen = true;
    // Both leaves start together and take 1, whatever _openTime says.
    _motion.Start(*this,
        {{_leftSide, isOpening ? _leftSideOpenPosition : _leftSideClosePosition},
            {_rideSide, isOpening ? _rideSideOpenPosition : _rideSideClosePosition}},
        1, [this, isOpening] { EndMotion(isOpening); });
    if (IsVisitor(EntityExtensions::IsPlayer))
        Play(isOpening ? "event:/Level2/BasementDoor/BasementDoorAutomaticalVerticalOpen"
                       : "event:/Level2/BasementDoor/BasementDoorAutomaticalVerticalClose");
}

void DoorAutomaticVertical::OnOpenFailed()
{
    ShowLocked();
    Play("event:/Level2/BasementDoor/BasementDoorLocked");
}
