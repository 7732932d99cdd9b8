/*
 * Puts the drawing of the bolts before the opening of a regular door. TryToOpen first deals with
 * the lock, with closing and with a refusal; only then do wheels and bars run as one Sequence,
 * whose end calls Open.
 */
#include "game/level/doors/MetalDoor.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(MetalDoor)

void MetalDoor::TryToOpen()
{
    if (IsHeldByLock())
        return UseLock();
    if (_isOpened)
        return Close();
    if (IsLockedForTutorial() || IsLockedForStory())
        return Open(); // which refuses
    // Using the door again while the bolts or the door move does nothing, so no second sequence
    // pulls at the same parts.
    if (_unbolting.IsActive() || _isProcessOpen)
        return;
    OpenDoorClip = "event:/Level2/BasementDoor/BasementDoorEntrance";
    Sequence parts(*this);
    // Each part is inserted at 0, so all start together and the longest decides when Open comes:
    // with times of 2 and 1.5 seconds, after 2.
    const auto turn = [&parts](const Ref<Transform>& wheel, float degrees, float seconds)
    {
        if (wheel)
            parts.Insert(0, Tween::RotateBy(*wheel, {0, 0, -degrees}, seconds).SetEase(Ease::Linear));
    };
    const auto draw = [&parts](const Ref<Transform>& bar, const Vector3& end, float seconds)
    {
        if (bar)
            parts.Insert(0, Tween::LocalMove(*bar, end, seconds).SetEase(Ease::Linear));
    };
    turn(_mainWheel, _mainWheelDegrees, _mainWheelTime);
    turn(_upperWheel, _upperWheelDegrees, _upperWheelTime);
    turn(_downWheel, _downWheelDegrees, _downWheelTime);
    draw(_rightStick, _rightStickEndPoint, _rightStickTime);
    draw(_mainStick, _mainStickEndPoint, _mainStickTime);
    draw(_leftStick_1, _leftStick_1EndPoint, _leftStick_1Time);
    draw(_leftStick_2, _leftStick_2EndPoint, _leftStick_2Time);
    draw(_downStick_1, _downStick_1EndPoint, _downStick_1Time);
    draw(_downStick_2, _downStick_2EndPoint, _downStick_2Time);
    parts.OnComplete(
        [this]
        {
            if (!IsHeldByLock()) // somebody may have locked it meanwhile
                Open();
        });
    _unbolting = parts;
}
