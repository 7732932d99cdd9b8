/*
 * Slides doors in three ways: two leaves with lamps that show the lock, two leaves that follow
 * their guests, and a single leaf that moves along one direction after the other. The first two
 * learn of guests through _objectsInside, whose signals call Come and Leave, and move by
 * LeafMotion; the third builds its own Sequence. In all three a callback on the way, not the order
 * itself, calls SetOpened.
 */
#include "game/level/doors/SlidingDoors.h"

#include "engine/physics/Collider.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/Renderer.h"
#include "engine/scene/RegisterComponent.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/level/locks/LockBase.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(DoorAutomaticHorizontal)
REGISTER_COMPONENT(DoorSecretBasement)
REGISTER_COMPONENT(DoorElevatorHorizontal)

bool DoorAutomaticHorizontal::IsGuest(const ::SceneObject& object)
{
    return object.Find<IInteractingEntity>() != nullptr || EntityExtensions::IsPlayer(object)
        || EntityExtensions::IsEnemy(object);
}

void DoorAutomaticHorizontal::OnWake()
{
    // A door without a lock starts out as locked too: red lamps, with obstacle and collider on,
    // until SetUnlocked.
    Show(!_lock || _lock->IsLocked());
    _objectsInside.Entered.Add(this, &DoorAutomaticHorizontal::Come);
    _objectsInside.Left.Add(this, &DoorAutomaticHorizontal::Leave);
}

void DoorAutomaticHorizontal::Open()
{
    // _isOpening changes with the order, so IsOpening is already true during the second before
    // SetOpened(true).
    _isProcessOpen = _isOpening = true;
    _motion.Start(*this, {{_leftDoor, _leftDoorOpenedPos}, {_rightDoor, _rightDoorOpenedPos}}, 1,
        [this]
        {
            SetOpened(true);
            DoorOpen.Raise();
        });
}

void DoorAutomaticHorizontal::Close()
{
    _isOpening = false;
    _motion.Start(*this, {{_leftDoor, _leftDoorClosedPos}, {_rightDoor, _rightDoorClosedPos}}, 1,
        [this]
        {
            SetOpened(false);
            DoorClosed.Raise();
        });
}

// Lamps, obstacle and interaction collider change together here, so that they can't contradict
// each other. Each of them may be missing.
void DoorAutomaticHorizontal::Show(bool isLocked)
{
    if (_lampsUnlitColor)
        _lampsUnlitColor->GetMaterial()->SetColor(isLocked ? Color{1, 0, 0, 1} : Color{0, 1, 0, 1});
    if (_navMeshObstacle)
        _navMeshObstacle->SetEnabled(isLocked);
    if (_colliderInteractable)
        _colliderInteractable->SetEnabled(isLocked);
}

void DoorAutomaticHorizontal::Come(::SceneObject& guest)
{
    if (auto* entity = guest.Find<IInteractingEntity>())
        SetInteractingEntity(entity);
}

void DoorAutomaticHorizontal::Leave(::SceneObject&)
{
    // One guest's leaving is enough, even with others still inside, unlike
    // DoorSecretBasement::Leave.
    Close();
    SetLocked();
}

void DoorAutomaticHorizontal::PlaySoundDoor()
{
    Play("event:/Level2/BasementDoor/BasementDoorAutomaticalVerticalClose");
}

bool DoorSecretBasement::IsGuest(const ::SceneObject& object)
{
    return EntityExtensions::IsPlayer(object) || EntityExtensions::IsEnemy(object);
}

void DoorSecretBasement::OnWake()
{
    _objectsInside.Entered.Add(this, &DoorSecretBasement::Come);
    _objectsInside.Left.Add(this, &DoorSecretBasement::Leave);
    // Without a lock the door starts unlocked: interaction collider and obstacle off, particles
    // on.
    if (!_lock)
        SetUnlocked();
}

void DoorSecretBasement::Interact()
{
    DoorBase::Interact();
    // Asked after the base call, so a lock opened by that call brings no message.
    if (!IsLockedByLock())
        return;
    _windowHandler->OpenWindow(WindowType::PopupText, LocalizationTerms::DRAGON_TEXT());
    if (IsVisitor(EntityExtensions::IsPlayer))
        Play("event:/Level2/BasementDoor/BasementDoorLocked");
}

void DoorSecretBasement::UpdateHud()
{
    if (IsLockedByLock())
        _inputSystem->SetSpecialButtonState(SpecialButtonStates::Locked);
}

void DoorSecretBasement::SetUnlocked()
{
    DoorBase::SetUnlocked();
    if (_colliderInteractable)
        _colliderInteractable->SetEnabled(false);
    DisableNavMeshObstacle();
    if (_particle)
        _particle->GetObject().SetActive(true);
}

void DoorSecretBasement::Come(::SceneObject& guest)
{
    if (auto* entity = guest.Find<IInteractingEntity>())
        SetInteractingEntity(entity);
    // A bound lock keeps the door from following its guests, whatever state that lock is in.
    if (!_lock)
        Open();
}

void DoorSecretBasement::Leave(::SceneObject&)
{
    // With two guests inside, the first to leave changes nothing; the door closes when the second
    // has gone.
    if (!_lock && _objectsInside.IsEmpty())
        Close();
}

void DoorSecretBasement::Move(bool isOpening)
{
    _isProcessOpen = true;
    // The way takes one second whatever its length, so turning back halfway runs at half the usual
    // speed.
    _motion.Start(*this,
        {{_leftSide, isOpening ? _leftSideOpenPosition : _leftSideClosePosition},
            {_rightSide, isOpening ? _rightSideOpenPosition : _rightSideClosePosition}},
        1,
        [this, isOpening]
        {
            _isProcessOpen = false;
            SetOpened(isOpening);
        });
    if (IsVisitor(EntityExtensions::IsPlayer))
        Play(isOpening ? "event:/Level2/BasementDoor/BasementDoorAutomaticalVerticalOpen"
                       : "event:/Level2/BasementDoor/BasementDoorAutomaticalVerticalClose");
}

void DoorElevatorHorizontal::UpdateHud() { _inputSystem->SetSpecialButtonState(SpecialButtonStates::Inactive); }

void DoorElevatorHorizontal::Open()
{
    // An Open while the door is on its way is dropped, not kept for later.
    if (_isOpened || _isProcessOpen)
        return;
    // Close clears _isProcessOpen before its last part, so that part may still be running here and
    // would pull at the same transform.
    _motion.Kill();
    DisableNavMeshObstacle();
    if (_closeCollider)
        _closeCollider->SetEnabled(false);
    _isProcessOpen = true;
    Sequence way(*this);
    // The first part changes z alone, the second goes aside. With the default duration of 3 they
    // take 0.75 and 3 seconds, so DoorOpen comes after 3.75.
    way.Append(Tween::MoveAxis(GetTransform(), 2, _openPosition.z, _openDuration / 4, true));
    way.Append(Tween::LocalMove(GetTransform(), _openPosition, _openDuration));
    way.SetClock(TweenClock::Fixed)
        .OnComplete(
            [this]
            {
                _isProcessOpen = false;
                EnableNavMeshObstacle();
                SetOpened(true);
                DoorOpen.Raise();
            });
    _motion = way;
    PlayAgain(_openClipHolder, _openSound);
}

void DoorElevatorHorizontal::Close()
{
    if (_isProcessOpen)
        return;
    _motion.Kill();
    DisableNavMeshObstacle();
    if (_closeCollider)
        _closeCollider->SetEnabled(true);
    _isProcessOpen = true;
    Sequence way(*this);
    // Goes aside at the open depth, so the leaf is in front of its place before it goes in: from
    // (4, 0, 1) to a closed (0, 0, 0) it passes (0, 0, 1).
    way.Append(Tween::LocalMove(GetTransform(), {_closePosition.x, _closePosition.y, _openPosition.z}, _openDuration));
    // Placed between the two parts: with a duration of 3 the door counts as closed after 3 seconds
    // and takes 0.75 more to reach its end.
    way.AppendCallback(
        [this]
        {
            _isProcessOpen = false;
            SetOpened(false);
        });
    way.Append(Tween::MoveAxis(GetTransform(), 2, _closePosition.z, _openDuration / 4, true));
    way.SetClock(TweenClock::Fixed);
    _motion = way;
    PlayAgain(_closeClipHolder, _closeSound);
}

void DoorElevatorHorizontal::ForceClose()
{
    // Close refuses while this is set. Clearing it lets Close through, whose Kill then ends an
    // opening under way.
    _isProcessOpen = false;
    Close();
    // Has to follow Close, which may just have started the closing sound.
    for (const ClipHolderPointer& clip : {_openClipHolder, _closeClipHolder})
        if (clip != nullptr)
            clip->Stop();
}

void DoorElevatorHorizontal::PlayAgain(ClipHolderPointer& clip, const AudioEventReference& sound) const
{
    // The first call creates the holder and later ones replay it. A sound still playing is left
    // alone, and without an authored sound nothing is played.
    if (clip == nullptr && sound)
        clip = Play(sound.path);
    else if (clip != nullptr && !clip->IsPlaying())
        clip->Play();
}

void DoorElevatorHorizontal::SetLocked()
{
    if (_navMeshObstacle)
        _navMeshObstacle->SetEnabled(true);
}

void DoorElevatorHorizontal::SetUnlocked()
{
    DoorBase::SetUnlocked();
    DisableNavMeshObstacle();
}
