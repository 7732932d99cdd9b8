#pragma once

#include "engine/frame/Frame.h"
#include "engine/physics/Collider.h"
#include "engine/scene/ObjectLayers.h"
#include "engine/scene/SceneReader.h"

class Camera;
class InputSystem;
class PlayerAnimation;
class PlayerAudioController;
class PlayerStateHolder;
class Rigidbody;
struct PlayerControllerSettings;

// The camera's way up and down with each step.
class HeadBob
{
public:
    void Setup(const Vector3& origin, float baseInterval) { _origin = origin, _baseInterval = baseInterval; }
    Vector3 DoHeadBob(float speed, float seconds);

    float horizontalBobRange = 1, verticalBobRange = 0.02f;

private:
    Vector3 _origin;
    float _baseInterval = 1, _cycle = 0;
};
BOOST_DESCRIBE_STRUCT(HeadBob, (), (horizontalBobRange, verticalBobRange))

struct PlayerMovementSettings
{
    float speed = 7; // metres a second with the stick fully out
    float runStepLength = 0.26f; // how fast the head bobs
    float stepInterval = 5;
    Ref<Rigidbody> rigidbody;
    Ref<SceneObject> spineTarget; // sinks while he crouches
    Ref<CapsuleCollider> collider;
    Ref<SceneObject> transform;
    HeadBob headBob;
    Ref<SceneObject> groundChecker;
    LayerMask groundLayer;
    float maxJumpHeight = 1.1f;
    float sphereRadius = 0.2f;
};
BOOST_DESCRIBE_STRUCT(PlayerMovementSettings, (),
    (speed, runStepLength, stepInterval, rigidbody, spineTarget, collider, transform, headBob, groundChecker,
        groundLayer, maxJumpHeight, sphereRadius))

// Walking, and a step's sound after each stretch of way that was really covered.
class PlayerMovementMove : public Object
{
public:
    PlayerMovementMove(PlayerMovementSettings& settings, PlayerControllerSettings& controllerSettings,
        PlayerStateHolder& playerStateHolder);
    void OnUpdate(float x, float y, float axisMax);
    void OnFixedUpdate(float speed, float x, float y, float step);

private:
    void ProgressStepCycle(float speed, float step);

    PlayerMovementSettings& _settings;
    PlayerControllerSettings& _controllerSettings;
    PlayerStateHolder& _playerStateHolder;
    Vector2 _input;
    Vector3 _lastPosition;
    float _velocity = 0, _stepCycle = 0, _nextStep = 0;
};

class PlayerMovementJump : public Object
{
public:
    PlayerMovementJump(PlayerMovementSettings& settings, PlayerControllerSettings& controllerSettings,
        PlayerStateHolder& playerStateHolder);
    void Start();
    bool CanJump() const;
    void OnJump();
    void UpdateGround(); // each frame
    void OnFixedUpdate(float step);

private:
    bool IsOnGround() const;
    void EndJump(); // heard, unless he has only come off a step

    PlayerMovementSettings& _settings;
    PlayerControllerSettings& _controllerSettings;
    PlayerStateHolder& _playerStateHolder;
    Vector3 _startPosition;
    float _jumTimer = 0; // until the next jump
    float _highest = 0; // since he left the ground
};

class PlayerMovementSit : public Object
{
public:
    PlayerMovementSit(PlayerMovementSettings& settings, PlayerControllerSettings& controllerSettings,
        PlayerStateHolder& playerStateHolder);
    void Start();
    void OnSit(); // down, or up again if there is room
    void SetLow(bool isLow); // a low ceiling begins above him, or ends
    float SittingSpeedMultiplier = 1;

private:
    PlayerMovementSettings& _settings;
    PlayerControllerSettings& _controllerSettings;
    PlayerStateHolder& _playerStateHolder;
    float _initialColliderHeight, _cameraY;
    int _lowCeilings = 0; // above him now
    static constexpr float CrouchCameraOffset = 0.3f;
};

class PlayerMovementCamera : public Object
{
public:
    PlayerMovementCamera(PlayerMovementSettings& settings, PlayerStateHolder& playerStateHolder);
    void Start(Camera* camera);
    void UpdateCameraPosition(float speed, float axis, float step);
    void OnUpdate(); // between the last two steps, like the body

private:
    PlayerMovementSettings& _settings;
    PlayerStateHolder& _playerStateHolder;
    Ref<Transform> _camera;
    Vector3 _originalCameraPosition, _lastPosition, _position;
};

// Moves the player as the joystick says.
class PlayerMovement : public Object
{
public:
    PlayerMovement(PlayerMovementSettings& settings, PlayerControllerSettings& controllerSettings,
        InputSystem& inputSystem, PlayerMovementMove& move, PlayerMovementJump& jump, PlayerMovementSit& sit,
        PlayerMovementCamera& camera, PlayerStateHolder& playerStateHolder);

    void Start(Camera* camera);
    void OnUpdate();
    void OnFixedUpdate();
    void Jump(); // also stands up
    void Sit() { _sit.OnSit(); }
    void Swim(bool isSwimming);
    float AxisMax() const;
    float SpeedMultiplier = 1;

private:
    PlayerMovementSettings& _settings;
    PlayerControllerSettings& _controllerSettings;
    InputSystem& _inputSystem;
    PlayerMovementMove& _move;
    PlayerMovementJump& _jump;
    PlayerMovementSit& _sit;
    PlayerMovementCamera& _cameraPart;
    PlayerStateHolder& _playerStateHolder;
};
