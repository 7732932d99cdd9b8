#pragma once

#include "engine/base/Math.h"
#include "engine/scene/Component.h"

class Mesh;
class Rigidbody;

// A shape that bodies meet and rays hit. It belongs to the nearest Rigidbody on its object or above; without one it
// stands still until its object is moved. It follows the object's scale; scale 0 counts as disabled.
class Collider : public Component
{
public:
    bool isSeen = true; // by rays; everything else goes on without them

    bool IsTrigger() const { return _isTrigger; } // notices what comes in, stops nothing
    void SetTrigger(bool isTrigger);
    const Vector3& GetCenter() const { return _center; }
    void SetCenter(const Vector3& center);
    float GetFriction() const { return _friction; }
    void SetFriction(float friction);
    float GetBounciness() const { return _bounciness; }
    Rigidbody* GetRigidbody() const; // may be null
    Bounds GetBounds() const; // in the world

    void OnEnable() override;
    void OnDisable() override;
    void OnParentChanged() override;

protected:
    friend class PhysicsWorld;
    void Change(); // the world looks at the shape again before its next step

    bool _isTrigger = false;
    Vector3 _center;
    float _friction = 0.6f, _bounciness = 0;

    BOOST_DESCRIBE_CLASS(Collider, (), (), (), (_isTrigger, _center, _friction, _bounciness))
};

class BoxCollider : public Collider
{
public:
    const Vector3& GetSize() const { return _size; }
    void SetSize(const Vector3& size);

private:
    friend class PhysicsWorld;
    Vector3 _size = Vector3::one;
    BOOST_DESCRIBE_CLASS(BoxCollider, (Collider), (), (), (_size))
};

class SphereCollider : public Collider
{
public:
    float GetRadius() const { return _radius; }
    void SetRadius(float radius);

private:
    friend class PhysicsWorld;
    float _radius = 0.5f;
    BOOST_DESCRIBE_CLASS(SphereCollider, (Collider), (), (), (_radius))
};

// Upright; the height includes both ends.
class CapsuleCollider : public Collider
{
public:
    float GetRadius() const { return _radius; }
    float GetHeight() const { return _height; }
    void SetRadius(float radius);
    void SetHeight(float height);

private:
    friend class PhysicsWorld;
    float _radius = 0.5f, _height = 2;
    BOOST_DESCRIBE_CLASS(CapsuleCollider, (Collider), (), (), (_radius, _height))
};

// The triangles of a mesh; for things that don't fall.
class MeshCollider : public Collider
{
public:
    const std::shared_ptr<Mesh>& GetMesh() const { return _mesh; }
    void SetMesh(std::shared_ptr<Mesh> mesh);

private:
    friend class PhysicsWorld;
    std::shared_ptr<Mesh> _mesh;
    BOOST_DESCRIBE_CLASS(MeshCollider, (Collider), (), (), (_mesh))
};
