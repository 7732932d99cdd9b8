#pragma once

#include "engine/physics/Physics.h"

class btTransform;
class Occupants;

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
    void ChangeParent(Collider& collider);
    void ChangeSurface(Collider& collider);
    void Add(Rigidbody& body);
    void Remove(Rigidbody& body);
    void Change(Rigidbody& body);
    void ForgetTouches(Rigidbody& body); // it enters every volume anew
    void Add(Occupants& volume);
    void Sync(); // what code has moved or changed since; costs nothing when that is nothing

    RayHit Raycast(const Ray& ray, float distance, unsigned layerMask, bool alsoTriggers);
    // An upright capsule on its way; the height includes both ends. Triggers let it pass.
    RayHit SweepCapsule(const Vector3& middle, const Vector3& way, float radius, float height, unsigned layerMask);
    std::vector<Collider*> OverlapSphere(const Vector3& center, float radius, unsigned layerMask, bool alsoTriggers);
    Bounds GetBounds(const Collider& collider);

    bool isSimulated = true;

    struct Bullet;
    struct Place; // a scene object with colliders or a body
    struct Shape; // of one collider

private:
    Place& PlaceOf(SceneObject& object);
    void Leave(Place& place);
    void Join(Shape& shape, Rigidbody* body);

    void ShowTruePoses();
    void Step();
    void ReadPoses();
    void Blend();
    void Show(Rigidbody& rigidbody, const Vector3& position, const Quaternion& rotation);

    void UpdateShape(Shape& shape);
    void MoveTrigger(Shape& shape, const btTransform& pose);
    void MoveStanding(Shape& shape, const btTransform& pose);
    void MakeShape(Shape& shape, const Vector3& scale);
    void UpdateBody(Rigidbody& rigidbody);
    void FollowObject(Rigidbody& rigidbody);
    void RebuildBody(Rigidbody& rigidbody);
    void CarryPassengers();

    void FindContacts();
    void FindTriggers();
    void FindOccupants();
    bool AreInside(Shape& trigger, Shape& visitor);
    void Tell();

    std::unique_ptr<Bullet> _bullet;
};
