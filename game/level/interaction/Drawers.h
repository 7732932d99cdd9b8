/*
 * Gives drawers and hinged doors a shared open-and-close logic, with locks and delays. Drawer
 * decides when to move, and its subclasses supply only the movement.
 */
#pragma once

#include "engine/animation/Tween.h"
#include "game/level/interaction/HighlightableObject.h"
#include "game/level/locks/ILockTarget.h"
#include "game/player/IInteractable.h"

class InputSystem;

// Moves between two authored poses each time it is used, unless a lock holds it. It wakes as it was placed.
class Drawer : public HighlightableObject, public IInteractable, public ILockTarget
{
public:
    ::SceneObject& SceneObject() const override { return GetObject(); }
    void Interact() override;
    void UpdateHud() override;
    LockBase* Lock() const override { return _lock.Get(); }
    void SetLock(LockBase* lock) override;
    // Nothing to do on either change: the drawer asks its lock afresh at each use.
    void SetLocked() override {}
    void SetUnlocked() override {}
    void Open() override;

    void OnWake() override;

protected:
    // Starts the movement to the given pose and returns its tween, which Toggle keeps so that it
    // can delay or kill it.
    virtual Tween MoveTo(bool isOpen, float seconds) = 0;

private:
    void Toggle();

    // Has to match the placed pose, since waking sets only the flag and moves nothing. A drawer
    // placed open with false here would spend its first use on moving to where it already is.
    bool openByDefault = false;
    float openDuration = 0.4f, openDelay = 0, closeDuration = 0.4f, closeDelay = 0; // seconds
    bool _isOpen = false;
    Tween _tween;
    // Not authored here but handed in through SetLock; none means free to use.
    Ref<LockBase> _lock;
    Service<InputSystem> _inputSystem{this};
    BOOST_DESCRIBE_CLASS(
        Drawer, (HighlightableObject), (), (), (openByDefault, openDuration, openDelay, closeDuration, closeDelay))
};

class LocalMovementDrawer : public Drawer
{
    Tween MoveTo(bool isOpen, float seconds) override;
    Vector3 openPosition, closePosition;
    BOOST_DESCRIBE_CLASS(LocalMovementDrawer, (Drawer), (), (), (openPosition, closePosition))
};

// A lid or a cupboard's door.
class LocalRotationDoor : public Drawer
{
    Tween MoveTo(bool isOpen, float seconds) override;
    Vector3 openRotation{0, -90, 0}, closeRotation; // degrees
    BOOST_DESCRIBE_CLASS(LocalRotationDoor, (Drawer), (), (), (openRotation, closeRotation))
};
