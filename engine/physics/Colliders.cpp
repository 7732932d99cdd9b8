#include "engine/physics/PhysicsWorld.h"
#include "engine/render/Mesh.h"
#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(BoxCollider)
REGISTER_COMPONENT(SphereCollider)
REGISTER_COMPONENT(CapsuleCollider)
REGISTER_COMPONENT(MeshCollider)

void Collider::OnEnable() { PhysicsWorld::Current().Add(*this); }
void Collider::OnDisable() { PhysicsWorld::Current().Remove(*this); }

void Collider::OnParentChanged() { PhysicsWorld::Current().ChangeParent(*this); }

void Collider::Change()
{
    if (IsRunning())
        PhysicsWorld::Current().Change(*this);
}

Rigidbody* Collider::GetRigidbody() const
{
    for (const SceneObject* object = &GetObject(); object != nullptr; object = object->GetParent())
        if (auto* body = object->Find<Rigidbody>(); body != nullptr && body->IsEnabled())
            return body;
    return nullptr;
}

Bounds Collider::GetBounds() const { return PhysicsWorld::Current().GetBounds(*this); }

void Collider::SetTrigger(bool isTrigger)
{
    if (isTrigger == _isTrigger)
        return;
    PhysicsWorld::Current().Remove(*this); // as what it was
    _isTrigger = isTrigger;
    if (IsRunning())
        PhysicsWorld::Current().Add(*this);
}

void Collider::SetCenter(const Vector3& center) { _center = center, Change(); }
void Collider::SetFriction(float friction)
{
    _friction = friction;
    PhysicsWorld::Current().ChangeSurface(*this);
}
void BoxCollider::SetSize(const Vector3& size) { _size = size, Change(); }
void SphereCollider::SetRadius(float radius) { _radius = radius, Change(); }
void CapsuleCollider::SetRadius(float radius) { _radius = radius, Change(); }
void CapsuleCollider::SetHeight(float height) { _height = height, Change(); }
void MeshCollider::SetMesh(std::shared_ptr<Mesh> mesh) { _mesh = std::move(mesh), Change(); }
