#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/SceneObject.h"

class InputManagerBase;

struct AimLimits // degrees: least and greatest
{
    Vector2 horizontal, vertical;
};
BOOST_DESCRIBE_STRUCT(AimLimits, (), (horizontal, vertical))

// Turns a gun or a camera by stick, pad and mouse, within limits. A stick that is still held from walking there has to
// be let go first.
class GunAim : public Object
{
public:
    explicit GunAim(InputManagerBase& inputManager)
        : _inputManager(inputManager)
    {
    }
    static constexpr float TouchPart = 0.1f; // of the stick's speed, where a game has only that
    // Speeds in degrees: per second of a stick that is pushed home, and for 60 units of the pad's way.
    void Begin(Transform& root, const AimLimits& limits, float speed, float speedTouch);
    void End();
    void SetBlocked(bool isBlocked) { _isBlocked = isBlocked; }

    static float Within(float angle, const Vector2& limits); // the same direction, by the number that the limits mean

private:
    void TurnHorizontal(float value);
    void TurnVertical(float value);
    void LookHorizontal(float value);
    void LookVertical(float value);
    void Turn(float yaw, float pitch);
    void TurnByStick(float yaw, float pitch);

    InputManagerBase& _inputManager;
    Ref<Transform> _root;
    AimLimits _limits;
    float _speed = 0, _speedTouch = 0;
    bool _isBlocked = false;
    double _walkTime = 0; // when the stick was still held from walking here
};

// What an eye is aimed at.
class TargetRay : public Object
{
public:
    void Look(const Transform& eye, float range);
    void Forget();
    SceneObject* CurrentTarget() const { return _currentTarget.Get(); }

    Signal<SceneObject*> OnTargetChange; // null: nothing

private:
    Ref<SceneObject> _currentTarget;
};

// Lets a held fire button off in volleys. The gun is full again in a beat of its own, whether it was fired or not.
class Volley : public Object
{
public:
    void Begin(int count, float interval, float cooldown, std::function<void()> fire); // seconds
    void End(); // also forgets a button that is still held
    void Press(bool isPressed);
    void Tick();
    int ShotsLeft() const { return _shotsLeft; }

private:
    std::function<void()> _fire; // none: no game
    int _count = 0, _shotsLeft = 0;
    double _interval = 0, _period = 0, _nextShot = 0, _nextRefill = 0;
    bool _isPressed = false;
};
