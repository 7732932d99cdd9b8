#pragma once

#include "engine/animation/Tween.h"
#include "game/level/doors/DoorBase.h"

// Which of the door's directions decides whether somebody stands before or behind it.
enum class DoorOpenAxis
{
    Forward = 0,
    Right = 1,
    Left = 2,
    Up = 3,
    Down = 4,
    Back = 5
};
BOOST_DESCRIBE_ENUM(DoorOpenAxis, Forward, Right, Left, Up, Down, Back)

// A leaf that turns away from whoever opens it. The component sits on the leaf, where it is looked at and bumped into;
// the hinge above it turns. What is locked for the tutorial or the story lets hunters through.
class DoorRegular : public DoorBase
{
public:
    virtual void TryToOpen(); // the use: its lock, or else open and close by turns
    void Open() override; // ignored while it moves or stands open
    void Close() override;
    void SetOpen() override;
    void SetLocked() override;
    void SetUnlocked() override;
    void ForceUnlock() override; // the story's lock stays

    bool IsLockedForTutorial() const { return _isLockedForTutorial; }
    void SetLockedForTutorial(bool isLocked) { _isLockedForTutorial = isLocked; }
    bool IsLockedForStory() const { return _isLockedForStory; }
    void SetLockedForStory(bool isLocked) { _isLockedForStory = isLocked; }

    void OnWake() override;
    void OnContact(const Contact& contact) override;

protected:
    void DoInteract() override { TryToOpen(); }
    bool IsHeldByLock() const; // one that is switched off holds nothing

    Tween _motion; // the newest; it ends the one before
    std::string OpenDoorClip = "event:/GeneralCity/Door/DoorOpen";

private:
    void Swing(const Vector3& visitor); // away from him
    void Turn(float yaw, std::function<void()> onEnd);
    float GetOpenYaw(const Vector3& visitor) const;
    void SetMoving(bool isMoving);
    void EndOpening(bool isTold);
    void EndClosing();

    Ref<Transform> _doorHolder; // the hinge
    int _openAngle = 90;
    DoorOpenAxis _openAxis = DoorOpenAxis::Forward;
    bool _isLockedForTutorial = false, _isLockedForStory = false;

    static constexpr float _timeToOpenDoor = 0.5f;
    float _startAngle = 0;
    Vector3 _place, _facing; // of the closed leaf
    bool _isClosing = false; // from open or ajar: a door that is shut already catches nobody
    BOOST_DESCRIBE_CLASS(DoorRegular, (DoorBase), (), (), (_doorHolder, _openAngle, _openAxis, _isLockedForStory))
};

class DoorRefrigerator : public DoorRegular
{
    BOOST_DESCRIBE_CLASS(DoorRefrigerator, (DoorRegular), (), (), ())
};

class DoorWithVent : public DoorRegular
{
    BOOST_DESCRIBE_CLASS(DoorWithVent, (DoorRegular), (), (), ())
};
