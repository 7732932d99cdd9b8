#pragma once

#include "engine/base/Math.h"
#include "engine/scene/Component.h"

enum class ForceMode
{
    Force, // over one fixed step
    Acceleration, // the same, whatever the mass
    Impulse, // at once
    VelocityChange // at once, whatever the mass
};

// Moves its object by the laws of motion, together with the colliders on it and below it. Kinematic, it is moved by
// code instead and pushes what is in its way.
class Rigidbody : public Component
{
public:
    Rigidbody();
    ~Rigidbody() override;

    bool IsKinematic() const { return _isKinematic; }
    void SetKinematic(bool isKinematic);
    void SetGravity(bool useGravity);
    float GetMass() const { return _mass; }
    void SetMass(float mass);
    void SetDrag(float drag);
    void SetAngularDrag(float drag);
    void SetFrozenRotation(bool x, bool y, bool z);
    void SetFrozenPosition(bool x, bool y, bool z);
    bool IsContinuous() const { return _isContinuous; }
    void SetContinuous(bool isContinuous); // fast things don't pass through thin ones
    void SetPassable(unsigned layers); // bodies of these go through it; rays and triggers find it all the same

    Vector3 GetVelocity() const; // exactly zero while it sleeps
    void SetVelocity(const Vector3& velocity);
    Vector3 GetAngularVelocity() const; // radians per second
    void SetAngularVelocity(const Vector3& velocity);
    void AddForce(const Vector3& force, ForceMode mode = ForceMode::Force);
    void AddTorque(const Vector3& torque, ForceMode mode = ForceMode::Force);
    Vector3 GetCenterOfMass() const; // in the world
    bool IsSleeping() const;
    void WakeUp();

    void OnEnable() override;
    void OnDisable() override;

private:
    friend class PhysicsWorld;
    struct Body; // the physics library's
    void Apply();
    float GetFactor(ForceMode mode) const;

    bool _isKinematic = false, _useGravity = true, _isContinuous = false;
    float _mass = 1, _drag = 0, _angularDrag = 0.05f;
    unsigned _passableFor = 0;
    std::vector<bool> _freezeRotation{false, false, false}, _freezePosition{false, false, false};
    Vector3 _velocity, _angularVelocity; // kept while it has no body
    std::unique_ptr<Body> _body;

    BOOST_DESCRIBE_CLASS(Rigidbody, (), (), (),
        (_isKinematic, _useGravity, _isContinuous, _mass, _drag, _angularDrag, _freezeRotation, _freezePosition))
};
