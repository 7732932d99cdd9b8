#pragma once

#include <boost/describe/enum.hpp>

class SceneObject;
class Transform;

// A stop of the elevator.
enum class ElevatorPointType
{
    Up = 0,
    Down = 1
};
BOOST_DESCRIBE_ENUM(ElevatorPointType, Up, Down)

// The two-stop elevator of a level; bound only where there is one. A call is refused while the cabin moves or someone
// is entering, and is never queued: repeat it.
struct IElevatorHandler
{
    virtual ~IElevatorHandler() = default;
    virtual bool IsPlayerInElevator() const = 0;
    virtual bool IsElevatorInProcess() const = 0; // the cabin moves
    virtual bool IsDoorsOpened() const = 0;
    virtual bool IsDoorsProcess() const = 0; // the doors move
    virtual Transform& DownExitPoint() const = 0;
    virtual Transform& UpExitPoint() const = 0;
    virtual Transform& ElevatorTransform() const = 0;
    virtual bool IsElevatorHere(ElevatorPointType elevatorPointType) const = 0;
    virtual void CallElevator(ElevatorPointType elevatorPointType) = 0;
    virtual void StartEnteringElevator(SceneObject& object) = 0;
    virtual void FinishEnteringElevator(SceneObject& object) = 0;
};

// What a pressed button asks for.
enum class ElevatorButtonType
{
    Up = 0,
    Down = 1,
    Both = 2
};
BOOST_DESCRIBE_ENUM(ElevatorButtonType, Up, Down, Both)

namespace IElevatorHandlerExtensions
{
    inline void CallElevator(IElevatorHandler& elevatorHandler, ElevatorButtonType elevatorButtonType)
    {
        elevatorHandler.CallElevator(
            elevatorButtonType == ElevatorButtonType::Down ? ElevatorPointType::Down : ElevatorPointType::Up);
    }
}
