/*
 * Turns the joystick into walking, jumping, crouching and a head bob. PlayerMovement passes frames
 * and fixed steps on to its parts: frames feed the animation, test for ground and place the
 * camera, while fixed steps set friction and velocity and work out the next bob. The parts meet in
 * the flags of PlayerStateHolder: the ground test writes IsGrounded, and walking, jumping, bobbing
 * and friction read it. Start clears the sitting, grounded and jumping flags and takes the
 * camera's rest position, so it belongs before the first update.
 */
#include "game/player/movement/PlayerMovement.h"

#include "engine/animation/Tween.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "game/player/InputSystem.h"
#include "game/player/PlayerAudioController.h"
#include "game/player/PlayerControllerNew.h"

namespace
{
    constexpr float friction = 0.6f;
    constexpr float timeBetweenJumps = 1, crouchTime = 0.3f;
    constexpr float stepHeight = 0.3f;
    constexpr float standingSpineHeight = 0.9f;
}

Vector3 HeadBob::DoHeadBob(float speed, float seconds)
{
    // The cycle wraps at 1. By then the vertical wave has run once and the sideways one through
    // half its turn, so both are back at 0 and nothing jumps.
    _cycle = std::fmod(_cycle + speed * seconds / _baseInterval, 1.0f);
    const float turn = _cycle * 2 * std::numbers::pi_v<float>;
    return _origin + Vector3(horizontalBobRange * std::sin(turn / 2), verticalBobRange * std::sin(turn), 0);
}

// Measuring starts where the body stands, or the first step would count the whole way from the
// world's origin.
PlayerMovementMove::PlayerMovementMove(PlayerMovementSettings& settings, PlayerControllerSettings& controllerSettings,
    PlayerStateHolder& playerStateHolder)
    : _settings(settings)
    , _controllerSettings(controllerSettings)
    , _playerStateHolder(playerStateHolder)
    , _lastPosition(settings.transform->GetPosition())
{
}

void PlayerMovementMove::OnUpdate(float x, float y, float axisMax)
{
    PlayerAnimation& animation = _controllerSettings.playerAnimation;
    // Backwards the sign is kept for the animation and the sideways part dropped: x 1, y -0.5
    // gives -0.5.
    animation.SetFloat("moveSpeed", y < 0 ? y : std::hypot(x, y));
    animation.ItemSetFloat("MoveSpeed", axisMax);
}

void PlayerMovementMove::OnFixedUpdate(float speed, float x, float y, float step)
{
    Rigidbody& body = *_settings.rigidbody;
    const Vector3 velocity = body.GetVelocity();
    if (x == 0 && y == 0)
    {
        if (velocity.x != 0 || velocity.z != 0)
            body.SetVelocity({0, velocity.y, 0});
        return;
    }
    const Transform& transform = *_settings.transform;
    const Vector3 position = transform.GetPosition();
    // Taken from the way really covered, not from the speed asked for: against a wall it falls to
    // about 0 and the steps go silent.
    _velocity = Distance(position, _lastPosition) / step;
    _lastPosition = position;
    _input = Vector2{x, y};
    // A diagonal of (1, 1) shrinks to about (0.71, 0.71), so it is no faster than straight ahead;
    // a smaller push stays as it is.
    if (const float length = _input.Length(); length > 1)
        _input = _input / length;
    const bool isGrounded = _playerStateHolder.HasState(PlayerState::IsGrounded);
    // Pressed down a little, he doesn't hop over every edge.
    const float fall = isGrounded && !_playerStateHolder.HasState(PlayerState::IsJumping) ? 0.2f : 0;
    const Vector3 way = (transform.GetForward() * _input.y + transform.GetRight() * _input.x) * speed;
    body.SetVelocity({way.x, velocity.y - fall, way.z});
    if (isGrounded)
        ProgressStepCycle(speed, step);
}

void PlayerMovementMove::ProgressStepCycle(float speed, float step)
{
    // At 7 m/s with a speed of 7 the cycle grows by 14 a second, so an interval of 5 gives a step
    // about every 0.36 s.
    if (_velocity > 1 && (_input.x != 0 || _input.y != 0))
        _stepCycle += (_velocity + speed) * step;
    if (_stepCycle <= _nextStep)
        return;
    _nextStep = _stepCycle + _settings.stepInterval;
    if (const auto& audio = _controllerSettings.playerAudioController)
        _playerStateHolder.HasState(PlayerState::IsSitting) ? audio->PlayCrouchStepAudio() : audio->PlayFootStepAudio();
}

PlayerMovementJump::PlayerMovementJump(PlayerMovementSettings& settings, PlayerControllerSettings& controllerSettings,
    PlayerStateHolder& playerStateHolder)
    : _settings(settings)
    , _controllerSettings(controllerSettings)
    , _playerStateHolder(playerStateHolder)
{
}

void PlayerMovementJump::Start()
{
    // The first UpdateGround that touches ground sets this flag again.
    _playerStateHolder.SetState(PlayerState::IsGrounded, false);
    _playerStateHolder.SetState(PlayerState::IsJumping, false);
}

bool PlayerMovementJump::CanJump() const
{
    return _playerStateHolder.HasState(PlayerState::IsGrounded) && _jumTimer <= 0;
}

void PlayerMovementJump::OnJump()
{
    if (!CanJump())
        return;
    _playerStateHolder.SetState(PlayerState::IsJumping, true);
    _jumTimer = timeBetweenJumps;
    // The speed that just reaches the height, v = sqrt(2gh): for 1.1 m and a gravity of 9.81 about
    // 4.65 m/s.
    _settings.rigidbody->AddForce(
        Vector3::up * std::sqrt(_settings.maxJumpHeight * 2 * Physics::gravity), ForceMode::VelocityChange);
    if (const auto& audio = _controllerSettings.playerAudioController)
        audio->PlayJumpSound();
    _controllerSettings.playerAnimation.SetTrigger("Jump");
    _startPosition = _settings.transform->GetPosition();
}

bool PlayerMovementJump::IsOnGround() const
{
    return !Physics::OverlapSphere(
        _settings.groundChecker->GetPosition(), _settings.sphereRadius, _settings.groundLayer.bits)
                .empty();
}

void PlayerMovementJump::UpdateGround()
{
    const bool isOnGround = IsOnGround();
    const float height = _settings.transform->GetPosition().y;
    // Must run before the flag changes below: on landing it still says airborne, so the peak of
    // the fall survives for EndJump to compare.
    _highest = _playerStateHolder.HasState(PlayerState::IsGrounded) ? height : std::max(_highest, height);
    if (isOnGround == _playerStateHolder.HasState(PlayerState::IsGrounded))
        return;
    _playerStateHolder.SetState(PlayerState::IsGrounded, isOnGround);
    if (isOnGround)
        EndJump();
}

void PlayerMovementJump::OnFixedUpdate(float step)
{
    if (_jumTimer > 0)
        _jumTimer -= step;
    // Running into an edge throws him up; how deep he falls is no matter of the jump.
    Rigidbody& body = *_settings.rigidbody;
    // Above the allowed height, and only while still rising, each step pushes him down: from a
    // start at 2 m with 1.1 m allowed, beyond 3.1 m.
    if (_settings.transform->GetPosition().y - _startPosition.y > _settings.maxJumpHeight
        && !_playerStateHolder.HasState(PlayerState::IsGrounded) && body.GetVelocity().y > 0)
        body.AddForce(Vector3::up * -1.2f, ForceMode::Impulse);
}

void PlayerMovementJump::EndJump()
{
    // Read before IsJumping is cleared. Coming off a 0.2 m kerb is silent and a 0.5 m drop is
    // heard; after a jump the landing is heard at any height.
    const bool isStep = !_playerStateHolder.HasState(PlayerState::IsJumping)
        && _highest - _settings.transform->GetPosition().y < stepHeight;
    _playerStateHolder.SetState(PlayerState::IsJumping, false);
    if (const auto& audio = _controllerSettings.playerAudioController; audio && !isStep)
        audio->PlayLandingSound();
}

// The collider and camera heights taken here are what he stands up to later, so he has to be
// standing when this is built.
PlayerMovementSit::PlayerMovementSit(PlayerMovementSettings& settings, PlayerControllerSettings& controllerSettings,
    PlayerStateHolder& playerStateHolder)
    : _settings(settings)
    , _controllerSettings(controllerSettings)
    , _playerStateHolder(playerStateHolder)
    , _initialColliderHeight(settings.collider->GetHeight())
    , _cameraY(controllerSettings.playerView.MainCamera().GetLocalPosition().y)
{
}

void PlayerMovementSit::Start() { _playerStateHolder.SetState(PlayerState::IsSitting, false); }

void PlayerMovementSit::SetLow(bool isLow)
{
    // Counted down before OnSit, which refuses to stand him up while the count is above 0. Leaving
    // one of two overlapping ceilings goes from 2 to 1 and he stays down; leaving the last one
    // raises him. Calls with true and false must pair up.
    if (!isLow)
        --_lowCeilings;
    if (_playerStateHolder.HasState(PlayerState::IsSitting) != isLow)
        OnSit();
    if (isLow)
        ++_lowCeilings;
}

void PlayerMovementSit::OnSit()
{
    if (_lowCeilings > 0 && _playerStateHolder.HasState(PlayerState::IsSitting))
        return;
    _playerStateHolder.ToggleState(PlayerState::IsSitting);
    const bool isSitting = _playerStateHolder.HasState(PlayerState::IsSitting);
    _controllerSettings.playerAnimation.SetBool("Sit", isSitting);
    // Crouched, the capsule reaches from 0.15 to 1.15 above his origin.
    _settings.collider->SetCenter({0, isSitting ? 0.65f : 0.8f, 0});
    _settings.collider->SetHeight(isSitting ? 1 : _initialColliderHeight);
    SittingSpeedMultiplier = isSitting ? 0.5f : 1;
    const float lower = isSitting ? CrouchCameraOffset : 0;
    Transform& camera = _controllerSettings.playerView.MainCamera();
    for (const auto& [target, height] :
        {std::pair<Transform*, float>(_settings.spineTarget.Get(), standingSpineHeight), {&camera, _cameraY}})
    {
        // A quick second press would otherwise leave two tweens pulling at one height. The goals
        // come from the standing heights, so broken-off moves don't add up: the spine target goes
        // to 0.6 or back to 0.9.
        Tween::Kill(*target);
        Tween::MoveAxis(*target, 1, height - lower, crouchTime, true);
    }
}

PlayerMovementCamera::PlayerMovementCamera(PlayerMovementSettings& settings, PlayerStateHolder& playerStateHolder)
    : _settings(settings)
    , _playerStateHolder(playerStateHolder)
{
}

void PlayerMovementCamera::Start(Camera* camera)
{
    if (camera == nullptr)
        return;
    _camera = camera->GetTransform();
    // All three start equal, so the first blend between steps doesn't move the camera.
    _originalCameraPosition = _lastPosition = _position = _camera->GetLocalPosition();
    // The sideways range also serves as the length of the bob's cycle, so changing it changes the
    // bob's pace.
    _settings.headBob.Setup(_originalCameraPosition, _settings.headBob.horizontalBobRange);
}

void PlayerMovementCamera::UpdateCameraPosition(float speed, float axis, float step)
{
    _lastPosition = _position;
    _position = {0, _originalCameraPosition.y, _position.z};
    if (axis > 0 && _playerStateHolder.HasState(PlayerState::IsGrounded))
    {
        const Vector3 bob = _settings.headBob.DoHeadBob(speed + axis, step);
        // The sideways bob is left out here; only height and depth reach the camera.
        _position = {0, bob.y, bob.z};
    }
}

void PlayerMovementCamera::OnUpdate()
{
    if (_camera)
        _camera->SetLocalPosition(Lerp(_lastPosition, _position, float(FrameLoop::Current().GetFixedPart())));
}

PlayerMovement::PlayerMovement(PlayerMovementSettings& settings, PlayerControllerSettings& controllerSettings,
    InputSystem& inputSystem, PlayerMovementMove& move, PlayerMovementJump& jump, PlayerMovementSit& sit,
    PlayerMovementCamera& camera, PlayerStateHolder& playerStateHolder)
    : _settings(settings)
    , _controllerSettings(controllerSettings)
    , _inputSystem(inputSystem)
    , _move(move)
    , _jump(jump)
    , _sit(sit)
    , _cameraPart(camera)
    , _playerStateHolder(playerStateHolder)
{
}

void PlayerMovement::Start(Camera* camera)
{
    _cameraPart.Start(camera);
    _sit.Start();
    _jump.Start();
}

float PlayerMovement::AxisMax() const
{
    return std::max(std::abs(_inputSystem.JoystickX()), std::abs(_inputSystem.JoystickY()));
}

void PlayerMovement::OnUpdate()
{
    _move.OnUpdate(_inputSystem.JoystickX(), _inputSystem.JoystickY(), AxisMax());
    // Runs even while control is disabled, so IsGrounded stays current.
    _jump.UpdateGround();
    _cameraPart.OnUpdate();
}

void PlayerMovement::OnFixedUpdate()
{
    // The ground would take the same off every speed; without it he doesn't stick to walls in the air either.
    const bool isControlled = !_playerStateHolder.HasState(PlayerState::IsControlDisabled);
    const bool isSliding = isControlled && (AxisMax() > 0 || !_playerStateHolder.HasState(PlayerState::IsGrounded));
    _settings.collider->SetFriction(isSliding ? 0 : friction);
    // Friction is already set by now, so a body without control is braked by the ground. The jump
    // timer below stands still meanwhile.
    if (!isControlled)
        return;
    const float step = float(FrameLoop::Current().GetClock().fixedStep);
    // With the defaults, 7 m/s standing and 3.5 crouched.
    const float speed = SpeedMultiplier * _settings.speed * _sit.SittingSpeedMultiplier;
    _move.OnFixedUpdate(speed, _inputSystem.JoystickX(), _inputSystem.JoystickY(), step);
    _jump.OnFixedUpdate(step);
    _cameraPart.UpdateCameraPosition(speed * AxisMax() * _settings.runStepLength, AxisMax(), step);
}

void PlayerMovement::Jump()
{
    // He stands up even when the jump is refused, unless a low ceiling keeps him down.
    _jump.OnJump();
    if (_playerStateHolder.HasState(PlayerState::IsSitting))
        _sit.OnSit();
}

void PlayerMovement::Swim(bool isSwimming) { _controllerSettings.playerAnimation.SetBool("Swim", isSwimming); }
