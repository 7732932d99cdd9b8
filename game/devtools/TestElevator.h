#pragma once

#include "game/level/platforms/Elevator.h"
#include "game/level/platforms/IElevatorHandler.h"
#include "game/level/zones/ColliderHandler.h"

// The two-stop lift of the hunting ground: a platform without doors. It carries whoever steps on it.
class TestElevator : public Elevator, public IElevatorHandler
{
public:
    bool IsProcessUsed() const override { return _isMoving; }
    bool IsPlayerInElevator() const override;
    bool IsElevatorInProcess() const override { return _isMoving; }
    bool IsDoorsOpened() const override { return !_isMoving; }
    bool IsDoorsProcess() const override { return false; }
    Transform& DownExitPoint() const override { return *_downExit; }
    Transform& UpExitPoint() const override { return *_upExit; }
    Transform& ElevatorTransform() const override { return GetTransform(); }
    bool IsElevatorHere(ElevatorPointType stop) const override { return !_isMoving && stop == _stop; }
    void CallElevator(ElevatorPointType stop) override;
    void StartEnteringElevator(SceneObject& object) override { _entering.emplace_back(object); }
    void FinishEnteringElevator(SceneObject& object) override { std::erase(_entering, &object); }

    void OnWake() override;

private:
    void Board(Collider& other);
    void Leave(Collider& other);

    float _height = 3, _seconds = 3, _stay = 1.5f; // it stays at a stop for a moment, so that one can step off
    Ref<Transform> _downExit, _upExit;
    Ref<ColliderHandler> _cabin; // notices who steps on and off
    ElevatorPointType _stop = ElevatorPointType::Down;
    bool _isMoving = false;
    double _arrival = -100;
    float _low = 0;
    std::vector<Ref<SceneObject>> _entering, _inside;
    BOOST_DESCRIBE_CLASS(TestElevator, (), (), (), (_height, _seconds, _stay, _downExit, _upExit, _cabin))
};
