#pragma once

#include "engine/physics/Collider.h"
#include "engine/physics/Occupants.h"
#include "engine/render/Renderer.h"
#include "game/level/doors/DoorBase.h"
#include "game/level/doors/LeafMotion.h"

// Where somebody stands, seen from a door.
enum class InteractSide
{
    ForwardSide = 0,
    BackSide = 1
};

// Opens by itself for the first who comes into its volume, and closes behind the last: the player, an enemy, a drone.
// While its lock is locked, its lamps are red. Four leaves; the order in which they move tells the sides apart.
class DoorAutomatic : public DoorBase
{
public:
    void SetLock(LockBase* lock) override;
    void SetLocked() override {}
    void SetUnlocked() override; // for good
    void UpdateHud() override;
    void Open() override { Move(true); }
    void Close() override { Move(false); }

    void OnWake() override;

protected:
    void DoInteract() override { UseLock(); }
    virtual bool ProcessCustomOpenLogic(const ::SceneObject&) { return false; } // true: that was all
    virtual void OnOpenFailed() {}
    void ShowLockedOnHud() const;
    void EndMotion(bool isOpened);

    Ref<Transform> _leftSide, _rideSide, _upperSide, _downSide;
    Vector3 _leftSideOpenPosition, _rideSideOpenPosition, _upperSideOpenPosition, _downSideOpenPosition; // local
    Vector3 _leftSideClosePosition, _rideSideClosePosition, _upperSideClosePosition, _downSideClosePosition;
    Ref<BoxCollider> _colliderInteractable; // where one aims to use the lock through the door
    float _openTime = 1; // of each leaf
    InteractSide _interactSide = InteractSide::ForwardSide;
    LeafMotion _motion;

private:
    static bool IsGuest(const ::SceneObject& object);
    void Come(::SceneObject& guest);
    void Receive(::SceneObject& guest);
    Routine LookAgain(); // who waited before the lock enters no more
    void Leave(::SceneObject& guest);
    void Notice(::SceneObject& guest);
    void Move(bool isOpening);
    void SetLamps(const Color& color) const;

    std::vector<Ref<Renderer>> _lampUnlitColor;
    Occupants _objectsInside{this, &DoorAutomatic::IsGuest};
    bool _isSetUp = false;
    BOOST_DESCRIBE_CLASS(DoorAutomatic, (DoorBase), (),
        (_leftSide, _rideSide, _upperSide, _downSide, _leftSideOpenPosition, _rideSideOpenPosition,
            _upperSideOpenPosition, _downSideOpenPosition, _leftSideClosePosition, _rideSideClosePosition,
            _upperSideClosePosition, _downSideClosePosition, _colliderInteractable, _openTime),
        (_lampUnlitColor))
};

// Two leaves that part at once; locked, it says so.
class DoorAutomaticVertical : public DoorAutomatic
{
public:
    void UpdateHud() override { ShowLockedOnHud(); }
    void Open() override { Slide(true); }
    void Close() override { Slide(false); }

protected:
    void OnOpenFailed() override;

private:
    void Slide(bool isOpening);
    BOOST_DESCRIBE_CLASS(DoorAutomaticVertical, (DoorAutomatic), (), (), ())
};
