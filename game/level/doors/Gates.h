#pragma once

#include "engine/physics/Occupants.h"
#include "game/level/doors/DoorBase.h"
#include "game/level/doors/LeafMotion.h"

class Animator;
class DifficultyDataHolder;
class DoorHelper;
class PlayerStateHolder;

// A gate that its animator moves, also from further handles; characters who come find it open. Nothing tells when the
// motion ends: from the first on it counts as moving.
class DoorGate : public DoorBase
{
public:
    void Open() override;
    void Close() override;
    void SetLocked() override {}
    void TryToOpen();
    void EnableNavMeshObstacle() override;
    void DisableNavMeshObstacle() override {}
    void PlayGateAudio(); // for clips

    void OnWake() override;

protected:
    void DoInteract() override;

private:
    static bool OpensFor(const ::SceneObject& guest);
    void SwingAwayFrom(const Vector3& visitor);
    void Come(::SceneObject& guest);
    void Leave(::SceneObject& guest); // shuts behind the last of them

    Ref<Animator> _gateAnimator;
    std::vector<Ref<DoorHelper>> _doorHelper;
    Ref<::SceneObject> _saveZone; // where the hunter doesn't follow; opening the gate ends that for who is there
    Occupants _objectsInside{this};
    Service<PlayerStateHolder> _playerStateHolder{this};
    Service<DifficultyDataHolder> _difficultyDataHolder{this};
    BOOST_DESCRIBE_CLASS(DoorGate, (DoorBase), (PlayGateAudio), (), (_gateAnimator, _doorHelper, _saveZone))
};

// Two halves that open once and for good when the player comes, locked or not.
class DoorGateVertical : public DoorBase
{
public:
    void Open() override;
    void Close() override {}
    void SetLocked() override {}
    void TryToOpen() { UseLock(); }

    void OnWake() override;

protected:
    void DoInteract() override { TryToOpen(); }

private:
    void Come(::SceneObject&) { Open(); }

    Ref<Transform> _upperGate, _downGate;
    Vector3 _upperGateOpenPosition, _downGateOpenPosition; // local
    LeafMotion _motion;
    Occupants _objectsInside;
    BOOST_DESCRIBE_CLASS(
        DoorGateVertical, (DoorBase), (), (), (_upperGate, _downGate, _upperGateOpenPosition, _downGateOpenPosition))

public:
    DoorGateVertical();
};
