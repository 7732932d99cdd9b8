/*
 * Declares a regular door with up to three wheels and six bars, each with its own goal and time,
 * that move before it opens. Parts left unset are skipped. _unbolting keeps the sequence, by which
 * TryToOpen tells whether one is still running.
 */
#pragma once

#include "game/level/doors/DoorRegular.h"

// Draws its bolts before it opens; they stay drawn.
class MetalDoor : public DoorRegular
{
public:
    void TryToOpen() override;

private:
    Tween _unbolting;
    Ref<Transform> _mainWheel, _upperWheel, _downWheel;
    // Turned about z with the sign reversed: 90 here turns the wheel by -90.
    float _mainWheelDegrees = 0, _upperWheelDegrees = 0, _downWheelDegrees = 0;
    float _mainWheelTime = 0, _upperWheelTime = 0, _downWheelTime = 0; // seconds, like all times here
    Ref<Transform> _mainStick, _downStick_1, _downStick_2, _leftStick_1, _leftStick_2, _rightStick;
    Vector3 _mainStickEndPoint, _downStick_1EndPoint, _downStick_2EndPoint; // local
    Vector3 _leftStick_1EndPoint, _leftStick_2EndPoint, _rightStickEndPoint;
    float _mainStickTime = 0, _downStick_1Time = 0, _downStick_2Time = 0;
    float _leftStick_1Time = 0, _leftStick_2Time = 0, _rightStickTime = 0;
    // Lists the authored members and leaves out _unbolting, which is state of the running game. A
    // new part needs its entries here to be described with the others.
    BOOST_DESCRIBE_CLASS(MetalDoor, (DoorRegular), (), (),
        (_mainWheel, _mainWheelDegrees, _mainWheelTime, _upperWheel, _upperWheelDegrees, _upperWheelTime, _downWheel,
            _downWheelDegrees, _downWheelTime, _mainStick, _mainStickEndPoint, _mainStickTime, _downStick_1,
            _downStick_1EndPoint, _downStick_1Time, _downStick_2, _downStick_2EndPoint, _downStick_2Time, _leftStick_1,
            _leftStick_1EndPoint, _leftStick_1Time, _leftStick_2, _leftStick_2EndPoint, _leftStick_2Time, _rightStick,
            _rightStickEndPoint, _rightStickTime))
};
