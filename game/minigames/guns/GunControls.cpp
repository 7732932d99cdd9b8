/*
 * Turns input into the gun's rotation, finds what lies on its line of sight and times its shots.
 * GunAim gets axis values by subscription from Begin until End, while TargetRay and Volley go on
 * only when their owner calls Look and Tick. Aim and volley measure time by the frame loop's
 * clock, so both stand still when it does.
 */
#include "game/minigames/guns/GunControls.h"

#include "engine/physics/Physics.h"
#include "game/core/constants/Layers.h"
#include "game/core/input/InputManagerBase.h"

static double Now() { return FrameLoop::Current().GetClock().time; }

void GunAim::Begin(Transform& root, const AimLimits& limits, float speed, float speedTouch)
{
    // A second Begin without an End would otherwise subscribe the same handlers twice and double
    // the turning.
    End();
    _root = root;
    _limits = limits;
    _speed = speed;
    _speedTouch = speedTouch;
    _isBlocked = false;
    // Counts the stick as held from the start, so that TurnByStick waits for a pause.
    _walkTime = Now();
    _inputManager.SubscribeAxis(InputManagerAxis::Horizontal, this, &GunAim::TurnHorizontal);
    _inputManager.SubscribeAxis(InputManagerAxis::Vertical, this, &GunAim::TurnVertical);
    _inputManager.SubscribeAxis(InputManagerAxis::HorizontalLook, this, &GunAim::LookHorizontal);
    _inputManager.SubscribeAxis(InputManagerAxis::VerticalLook, this, &GunAim::LookVertical);
}

void GunAim::End()
{
    _inputManager.UnSubscribeAxis(InputManagerAxis::Horizontal, this, &GunAim::TurnHorizontal);
    _inputManager.UnSubscribeAxis(InputManagerAxis::Vertical, this, &GunAim::TurnVertical);
    _inputManager.UnSubscribeAxis(InputManagerAxis::HorizontalLook, this, &GunAim::LookHorizontal);
    _inputManager.UnSubscribeAxis(InputManagerAxis::VerticalLook, this, &GunAim::LookVertical);
}

float GunAim::Within(float angle, const Vector2& limits)
{
    const float middle = (limits.x + limits.y) / 2;
    // Takes the shortest way round from the middle of the limits. With limits 170 to 250 and an
    // angle of -170, the middle is 210, the remainder of -380 is -20, and the result is 190. A
    // direction outside ends at a limit.
    return std::clamp(middle + std::remainder(angle - middle, 360.0f), limits.x, limits.y);
}

static float StickStep() { return float(FrameLoop::Current().GetClock().step); }
// The pad tells a way, which is the same at any frame rate.
static constexpr float padStep = 1 / 60.0f;

void GunAim::TurnHorizontal(float value) { TurnByStick(value * _speed * StickStep(), 0); }
void GunAim::TurnVertical(float value) { TurnByStick(0, -value * _speed * StickStep()); }
void GunAim::LookHorizontal(float value) { Turn(value * _speedTouch * padStep, 0); }
void GunAim::LookVertical(float value) { Turn(0, -value * _speedTouch * padStep); }

void GunAim::TurnByStick(float yaw, float pitch)
{
    // With a step of 0.02 the threshold is 0.03: calls in successive frames move _walkTime along
    // and turn nothing. After one frame without a call the gap is 0.04, and from then on _walkTime
    // stays put and the stick turns freely. Both axes share this time, so either one keeps the
    // other waiting.
    if (Now() - _walkTime > 1.5 * StickStep()) // a frame without it has passed
        return Turn(yaw, pitch);
    _walkTime = Now();
}

void GunAim::Turn(float yaw, float pitch)
{
    // The pad's way does not depend on the step, so without this last test it would still turn the
    // gun while the clock stands.
    if (_isBlocked || !_root || StickStep() == 0)
        return;
    const Vector3 angles = _root->GetLocalEulerAngles();
    // The angle is brought into the limits' numbering before the turn is added; a stored 350 would
    // otherwise be clamped to the wrong end of -30 to 30.
    const float newYaw = Within(angles.y, _limits.horizontal) + yaw,
                newPitch = Within(angles.x, _limits.vertical) + pitch;
    _root->SetLocalEulerAngles({std::clamp(newPitch, _limits.vertical.x, _limits.vertical.y),
        std::clamp(newYaw, _limits.horizontal.x, _limits.horizontal.y), 0});
}

void TargetRay::Look(const Transform& eye, float range)
{
    static const unsigned layers
        = Layers::ToMask({Layers::Default(), Layers::Enemy(), ObjectLayers::Find("RaycastOnly")});
    const RayHit hit = Physics::Raycast(eye.GetPosition(), eye.GetForward(), range, layers);
    if (_currentTarget == hit.object)
        return;
    // Stored before the signal, so that listeners who ask CurrentTarget get the new one.
    _currentTarget = hit.object;
    OnTargetChange.Raise(hit.object);
}

void TargetRay::Forget()
{
    if (std::exchange(_currentTarget, nullptr))
        OnTargetChange.Raise(nullptr);
}

void Volley::Begin(int count, float interval, float cooldown, std::function<void()> fire)
{
    _fire = std::move(fire);
    _count = _shotsLeft = count;
    _interval = interval;
    // Five shots 0.2 apart with a cooldown of 1 make a period of 2 seconds. The lower bound keeps
    // the refill time moving even if all numbers are zero.
    _period = std::max(interval * float(count) + cooldown, 0.01f);
    _nextRefill = Now() + _period;
    _nextShot = Now();
}

void Volley::End()
{
    _fire = nullptr;
    _isPressed = false;
}

void Volley::Press(bool isPressed)
{
    _isPressed = isPressed && _fire != nullptr;
    Tick(); // a short press fires, too
}

void Volley::Tick()
{
    if (_fire == nullptr)
        return;
    if (Now() >= _nextRefill)
    {
        // Counting from the planned time, not from now, keeps the beat even when a frame comes
        // late.
        _nextRefill += _period;
        _shotsLeft = _count;
    }
    if (!_isPressed || _shotsLeft == 0 || Now() < _nextShot)
        return;
    // The shot is booked before the callback, so a Press from inside it meets the new count and
    // time.
    --_shotsLeft;
    _nextShot = Now() + _interval;
    _fire();
}
