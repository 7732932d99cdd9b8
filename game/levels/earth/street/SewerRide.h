#pragma once

#include "engine/animation/BezierCurve.h"
#include "engine/physics/Occupants.h"
#include "engine/scene/SceneReader.h"

class BezierPath;
class Collider;
class CollisionProvider;
class GravityLift;
class PlayerControllerNew;
class PlayerMovementSit;
class PlayerStateHolder;
struct IAudioSystem;
struct IClipHolder;

enum class TunnelDirection
{
    Forward = 0, // from the path's first point to its last
    Reversed = 1
};
BOOST_DESCRIBE_ENUM(TunnelDirection, Forward, Reversed)

struct EnterTriggers
{
    TunnelDirection Direction = TunnelDirection::Forward;
    Ref<CollisionProvider> Trigger;
};
BOOST_DESCRIBE_STRUCT(EnterTriggers, (), (Direction, Trigger))

// The water of the sewer takes the player along a path, whoever or whatever else falls in.
class TunnelPathHandler : public Component
{
public:
    void SetDirection(TunnelDirection direction); // also during a ride, which goes on from that end
    bool IsInside() const { return bool(_rider); }

    void OnStart() override;
    void OnFrame() override;
    void OnDisable() override;

private:
    void TriggerEntered(CollisionProvider& trigger, Collider& collider);
    void PrepareRide();
    void EndRide();
    void GiveBackPlayer();

    Ref<BezierPath> _path;
    float _speed = 4; // metres per second
    PathEnd _endOfPathInstruction = PathEnd::Stop;
    std::vector<EnterTriggers> _pathEnterPoints;
    Ref<PlayerControllerNew> _rider; // as long as he rides
    bool _isReverse = false;
    float _distance = 0; // of the player, from the path's first point
    std::shared_ptr<IClipHolder> _audio;
    Service<IAudioSystem> _audioSystem{this};
    Service<PlayerControllerNew> _playerController{this};
    Service<PlayerStateHolder> _playerStateHolder{this};
    BOOST_DESCRIBE_CLASS(TunnelPathHandler, (), (), (), (_path, _speed, _endOfPathInstruction, _pathEnterPoints))
};

// A shaft lifts who comes from below and lets down who comes from above.
class ManholeElevatorHandler : public Component
{
public:
    void OnStart() override;

private:
    void SetPower(bool isUp);
    void HandleDown(Collider&) { SetPower(false); }
    void HandleUp(Collider&) { SetPower(true); }

    Ref<CollisionProvider> _downTrigger, _upTrigger; // the one above, the one below
    Ref<GravityLift> _lift, _sideLift;
    bool _isUpDirection = true;
    BOOST_DESCRIBE_CLASS(ManholeElevatorHandler, (), (), (), (_downTrigger, _upTrigger, _lift, _sideLift))
};

// A low passage: the player ducks in it, stays down, and stands up when he has left.
class SitTrigger : public Component
{
public:
    SitTrigger();

private:
    Occupants _player;
    Service<PlayerMovementSit> _sit{this};
    BOOST_DESCRIBE_CLASS(SitTrigger, (), (), (), ())
};
