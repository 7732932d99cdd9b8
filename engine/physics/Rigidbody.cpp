/*
 * Keeps a body's settings and velocities on the component and passes them to the physics world,
 * which is told when the component is enabled, disabled or changed. Setters store first and then
 * call Apply, so the world reads the new values. Forces and torques become changes of velocity,
 * and those go straight to the Bullet body if there is one; otherwise they stay in the fields.
 */
#include "engine/physics/BulletWorld.h"
#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(Rigidbody)

Rigidbody::Rigidbody() = default;
// Defined here because unique_ptr needs the complete Body to delete it, and the header only
// declares it.
Rigidbody::~Rigidbody() = default;

// The roughest and the springiest of its colliders count.
void Rigidbody::Body::SetSurface()
{
    // The two maxima may come from different colliders: friction 0.2 and 0.6 with bounciness 0.5
    // and 0 gives 0.6 and 0.5. Without shapes both are 0.
    float friction = 0, bounciness = 0;
    for (const PhysicsWorld::Shape* shape : shapes)
    {
        friction = std::max(friction, shape->collider->GetFriction());
        bounciness = std::max(bounciness, shape->collider->GetBounciness());
    }
    bullet->setFriction(friction);
    bullet->setRestitution(bounciness);
}

void Rigidbody::OnEnable() { PhysicsWorld::Current().Add(*this); }
void Rigidbody::OnDisable() { PhysicsWorld::Current().Remove(*this); }
void Rigidbody::Apply() { PhysicsWorld::Current().Change(*this); }

void Rigidbody::SetKinematic(bool isKinematic)
{
    // exchange returns the old value, so setting the same state again keeps the velocities and
    // touches.
    if (std::exchange(_isKinematic, isKinematic) == isKinematic)
        return;
    _velocity = _angularVelocity = {};
    Apply();
    PhysicsWorld::Current().ForgetTouches(*this);
}

void Rigidbody::SetGravity(bool useGravity)
{
    if (std::exchange(_useGravity, useGravity) != useGravity)
        Apply();
}
void Rigidbody::SetMass(float mass) { _mass = mass, Apply(); }
void Rigidbody::SetDrag(float drag) { _drag = drag, Apply(); }
void Rigidbody::SetAngularDrag(float drag) { _angularDrag = drag, Apply(); }
void Rigidbody::SetFrozenRotation(bool x, bool y, bool z) { _freezeRotation = {x, y, z}, Apply(); }
void Rigidbody::SetFrozenPosition(bool x, bool y, bool z) { _freezePosition = {x, y, z}, Apply(); }

void Rigidbody::SetContinuous(bool isContinuous)
{
    if (std::exchange(_isContinuous, isContinuous) != isContinuous)
        Apply();
}

void Rigidbody::SetPassable(unsigned layers)
{
    if (std::exchange(_passableFor, layers) != layers)
        Apply();
}

Vector3 Rigidbody::GetVelocity() const { return _isKinematic || IsSleeping() ? Vector3() : _velocity; }
Vector3 Rigidbody::GetAngularVelocity() const { return _isKinematic || IsSleeping() ? Vector3() : _angularVelocity; }

// Without a Bullet body, or while kinematic, it counts as awake.
bool Rigidbody::IsSleeping() const
{
    return _body != nullptr && _body->bullet != nullptr && !_isKinematic && !_body->bullet->isActive();
}

void Rigidbody::WakeUp()
{
    if (_body != nullptr && _body->bullet != nullptr)
        _body->bullet->activate(true);
}

void Rigidbody::SetVelocity(const Vector3& velocity)
{
    if (_isKinematic)
        return;
    _velocity = velocity;
    if (_body != nullptr && _body->bullet != nullptr)
    {
        // The product is per axis, so an axis with factor 0 gets no speed, though _velocity keeps
        // the full value.
        _body->bullet->setLinearVelocity(To(velocity) * _body->bullet->getLinearFactor());
        // Setting zero doesn't wake a resting body.
        if (!(velocity == Vector3::zero))
            WakeUp();
    }
}

void Rigidbody::SetAngularVelocity(const Vector3& velocity)
{
    if (_isKinematic)
        return;
    _angularVelocity = velocity;
    if (_body != nullptr && _body->bullet != nullptr)
    {
        _body->bullet->setAngularVelocity(To(velocity) * _body->bullet->getAngularFactor());
        if (!(velocity == Vector3::zero))
            WakeUp();
    }
}

float Rigidbody::GetFactor(ForceMode mode) const
{
    const float step = float(FrameLoop::Current().GetClock().fixedStep);
    switch (mode)
    {
        case ForceMode::Force:
            // With a step of 0.02 and mass 2, a force of 10 adds 0.1 to the velocity.
            return step / _mass;
        case ForceMode::Acceleration:
            return step;
        case ForceMode::Impulse:
            return 1 / _mass;
        case ForceMode::VelocityChange:
            return 1;
    }
    return 0;
}

void Rigidbody::AddForce(const Vector3& force, ForceMode mode) { SetVelocity(GetVelocity() + force * GetFactor(mode)); }

void Rigidbody::AddTorque(const Vector3& torque, ForceMode mode)
{
    if (_body == nullptr || _isKinematic)
        return;
    Vector3 turn = torque;
    if (mode == ForceMode::Force || mode == ForceMode::Impulse)
    {
        PhysicsWorld::Current().Sync(); // how hard it is to turn depends on its shapes
        // Inverse inertia already accounts for mass, so multiplying by _mass cancels the division
        // in GetFactor.
        turn = From(_body->bullet->getInvInertiaTensorWorld() * To(torque)) * _mass;
    }
    SetAngularVelocity(GetAngularVelocity() + turn * GetFactor(mode));
}

Vector3 Rigidbody::GetCenterOfMass() const
{
    // The offset is turned but not scaled; without a body the object's position is the answer.
    const Vector3 center = _body == nullptr ? Vector3() : From(_body->center);
    return GetTransform().GetPosition() + GetTransform().GetRotation() * center;
}
