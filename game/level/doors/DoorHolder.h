#pragma once

#include "engine/physics/Occupants.h"
#include "game/level/doors/DoorBase.h"

// Stands around a door and opens it for enemies who come facing it, since they never press a button. It closes behind
// them. It also tells the door who is there.
class DoorHolder : public Component
{
public:
    void CheckAuthored(const JsonIn& in) const override; // it doesn't stand at an exit
    void OnWake() override;

private:
    static bool IsCharacter(const SceneObject& object);
    void Come(SceneObject& guest);
    void Leave(SceneObject& guest);
    Routine OpenFor(Ref<SceneObject> guest);
    bool CanOpen() const;
    bool IsWaiting(const Ref<SceneObject>& guest) const; // he is still there, and so is the door
    bool CheckAngleAcceptableForOpen(const Transform& guest) const;
    void SetPortal(bool isOpen);

    Ref<DoorBase> _newChildDoor;
    Ref<OcclusionPortal> _occlusionPortal;
    Occupants _guests{this, &DoorHolder::IsCharacter};
    BOOST_DESCRIBE_CLASS(DoorHolder, (), (), (), (_newChildDoor, _occlusionPortal))
};
