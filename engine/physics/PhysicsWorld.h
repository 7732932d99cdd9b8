#pragma once

#include "engine/physics/Physics.h"

// The world behind the components: one for all open scenes, made when it is first needed, gone with the frame loop.
class PhysicsWorld : public Object
{
public:
    static PhysicsWorld& Current();
    PhysicsWorld();
    ~PhysicsWorld() override;

    void Add(Collider& collider);
    void Remove(Collider& collider);
    void Change(Collider& collider);
    void Add(Rigidbody& body);
    void Remove(Rigidbody& body);
    void Change(Rigidbody& body);
    void ForgetTouches(Rigidbody& body); // it enters every volume anew
    void Sync();

    RayHit Raycast(const Ray& ray, float distance, unsigned layerMask, bool alsoTriggers);
    std::vector<Collider*> OverlapSphere(const Vector3& center, float radius, unsigned layerMask, bool alsoTriggers);
    Bounds GetBounds(const Collider& collider);

    bool isSimulated = true;

private:
    struct Bullet;
    struct Shape; // of one collider
    void ShowTruePoses();
    void Step();
    void Blend();
    void RebuildBodies();
    void UpdateShape(Shape& shape);
    void CarryPassengers();
    void FindContacts();
    void FindTriggers();
    void Tell();

    std::unique_ptr<Bullet> _bullet;
};
