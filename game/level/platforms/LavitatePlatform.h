#pragma once

#include "engine/scene/SceneReader.h"

// Floats from one of its marks to another, whichever comes to its mind, with whoever stands on it.
class LavitatePlatform : public Component
{
public:
    void SetAvailableToMove(bool isAvailable) { _isCanMove = isAvailable; }
    void SetNextPointToMove(); // any of them, also the one where it is

    void OnWake() override;
    void OnFixedStep() override; // so that whoever stands on it stands still

private:
    void Bob(float seconds);

    std::vector<Ref<Transform>> _movePoints;
    float _speed = 10; // metres per second
    bool _isCanMove = false;
    Ref<Transform> _platform; // its body, a child with the Rigidbody
    float _amplitude = 0; // metres between the body's lowest and highest place
    float _ampSpeed = 0; // of the bobbing, radians per second
    Ref<Transform> _currentPointToMove;
    Vector3 _startLocalPos;
    float _timer = 0;
    bool _isGotToPoint = false;
    BOOST_DESCRIBE_CLASS(LavitatePlatform, (), (SetAvailableToMove), (),
        (_movePoints, _speed, _isCanMove, _platform, _amplitude, _ampSpeed))
};
