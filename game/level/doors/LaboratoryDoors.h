#pragma once

#include "game/core/audio/AudioEventSystem.h"
#include "game/level/doors/DoorAutomatic.h"

// What the laboratory's doors have in common: one leaf that lifts in a cloud of dust, heard by everybody. From inside
// the player always gets out; his leaving opens the lock for good.
class LiftingDoor : public DoorAutomatic
{
public:
    void CheckAuthored(const JsonIn& in) const override;
    void SetLock(LockBase* lock) override;
    void SetUnlocked() override;
    void UpdateHud() override { ShowLockedOnHud(); }
    void ForceUnlock() override;
    void ForceOpen() { Open(); }
    virtual void ForceClose() { Close(); }

protected:
    bool ProcessCustomOpenLogic(const ::SceneObject& guest) override;
    void OnOpenFailed() override { ShowLocked(); }
    void Lift(bool isOpening, std::function<void()> onEnd);
    void ShowDust(bool isShown) const;
    void PlayMotion(bool isOpening); // ends the other way's sound

private:
    static constexpr const char *openSound = "event:/RoviZav/RoviZavDoorOpen",
                                *closeSound = "event:/RoviZav/RoviZavDoorClose";
    void StopListening();
    void OpenWithLock();

    std::vector<Ref<::SceneObject>> _dustPs;
    ClipHolderPointer _openClip, _closeClip;
    bool _isUp = false; // or on its way up
    BOOST_DESCRIBE_CLASS(LiftingDoor, (DoorAutomatic), (), (), (_dustPs))
};

class RoviZavAutomaticVerticalDoor : public LiftingDoor
{
public:
    void Open() override; // counts as moving until it has closed again
    void Close() override;

private:
    BOOST_DESCRIBE_CLASS(RoviZavAutomaticVerticalDoor, (LiftingDoor), (), (), ())
};

// At a landing of the laboratory's elevator: open while the cabin is there. The elevator says when that is.
class RoviZavOutsideElevatorDoor : public LiftingDoor
{
public:
    void Open() override; // only while StayOpen
    void Close() override; // never while StayOpen
    void ForceClose() override;

    bool StayOpen = false;

private:
    BOOST_DESCRIBE_CLASS(RoviZavOutsideElevatorDoor, (LiftingDoor), (), (), ())
};
