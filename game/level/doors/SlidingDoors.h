#pragma once

#include "engine/physics/Occupants.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/level/doors/DoorBase.h"
#include "game/level/doors/LeafMotion.h"

class BoxCollider;
class ParticleSystem;
class Renderer;

// The cabin door of the laboratory's elevator, which opens and closes it; it also closes behind whoever leaves. Once it
// has opened it counts as moving for ever.
class DoorAutomaticHorizontal : public DoorBase
{
public:
    void Open() override;
    void Close() override;
    void SetLocked() override { Show(true); }
    void SetUnlocked() override { Show(false); } // the lock stays bound
    void PlaySoundDoor(); // for clips
    bool IsOpening() const { return _isOpening; } // or open

    void OnWake() override;

protected:
    void DoInteract() override { UseLock(); }

private:
    void Come(::SceneObject& guest);
    void Leave(::SceneObject& guest);
    void Show(bool isLocked);

    Ref<BoxCollider> _colliderInteractable;
    Ref<Renderer> _lampsUnlitColor;
    Ref<Transform> _leftDoor, _rightDoor;
    Vector3 _leftDoorClosedPos, _rightDoorClosedPos, _leftDoorOpenedPos, _rightDoorOpenedPos; // local
    LeafMotion _motion;
    bool _isOpening = false;
    Occupants _objectsInside{this, &IsGuest}; // other doors move through it, too
    static bool IsGuest(const ::SceneObject& object);
    BOOST_DESCRIBE_CLASS(DoorAutomaticHorizontal, (DoorBase), (PlaySoundDoor), (),
        (_colliderInteractable, _lampsUnlitColor, _leftDoor, _rightDoor, _leftDoorClosedPos, _rightDoorClosedPos,
            _leftDoorOpenedPos, _rightDoorOpenedPos))
};

// Of the secret basement: once unlocked it follows the player and enemies in and out.
class DoorSecretBasement : public DoorBase
{
public:
    void Interact() override;
    void UpdateHud() override;
    void Open() override { Move(true); }
    void Close() override { Move(false); }
    void SetLocked() override {}
    void SetUnlocked() override;

    void OnWake() override;

protected:
    void DoInteract() override { UseLock(); }

private:
    static bool IsGuest(const ::SceneObject& object);
    void Come(::SceneObject& guest);
    void Leave(::SceneObject& guest);
    void Move(bool isOpening);

    Ref<Transform> _leftSide, _rightSide;
    Vector3 _leftSideOpenPosition, _rightSideOpenPosition, _leftSideClosePosition, _rightSideClosePosition; // local
    Ref<BoxCollider> _colliderInteractable;
    Ref<ParticleSystem> _particle; // shows that it is unlocked
    LeafMotion _motion;
    Occupants _objectsInside{this, &DoorSecretBasement::IsGuest};
    BOOST_DESCRIBE_CLASS(DoorSecretBasement, (DoorBase), (), (),
        (_leftSide, _rightSide, _leftSideOpenPosition, _rightSideOpenPosition, _leftSideClosePosition,
            _rightSideClosePosition, _colliderInteractable, _particle))
};

// At a landing of the city's elevator, which alone moves it: first out of the wall, then aside, and back the same way.
// It counts as closed as soon as it goes back into the wall.
class DoorElevatorHorizontal : public DoorBase
{
public:
    void Interact() override {}
    void UpdateHud() override;
    void Open() override;
    void Close() override;
    void ForceClose(); // silently, also while it opens
    void SetLocked() override;
    void SetUnlocked() override;

protected:
    void DoInteract() override {}

private:
    void PlayAgain(ClipHolderPointer& clip, const AudioEventReference& sound) const;

    Vector3 _openPosition, _closePosition; // local
    float _openDuration = 3; // of the way aside; out of the wall takes a quarter of it
    Ref<Collider> _closeCollider; // on while it closes and is closed
    AudioEventReference _openSound, _closeSound;
    Tween _motion; // the newest; it ends the one before
    ClipHolderPointer _openClipHolder, _closeClipHolder;
    BOOST_DESCRIBE_CLASS(DoorElevatorHorizontal, (DoorBase), (), (),
        (_openPosition, _closePosition, _openDuration, _closeCollider, _openSound, _closeSound))
};
