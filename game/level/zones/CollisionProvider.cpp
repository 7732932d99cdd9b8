#include "game/level/zones/CollisionProvider.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Rigidbody.h"
#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(CollisionProvider)

void CollisionProvider::OnWake()
{
    _occupants.Entered.Add(this, &CollisionProvider::OnEntered);
    _occupants.Left.Add(this, &CollisionProvider::OnLeft);
}

std::vector<Collider*> CollisionProvider::ActiveColliders() const
{
    std::vector<Collider*> colliders;
    for (const SceneObject* object : _occupants.Get())
        if (auto* collider = object->FindInChildren<Collider>(true))
            colliders.push_back(collider);
    return colliders;
}

bool CollisionProvider::Contains(const SceneObject& object) const
{
    const auto* collider = object.FindInChildren<Collider>(true);
    if (collider == nullptr)
        return false;
    const Rigidbody* body = collider->GetRigidbody();
    return _occupants.Has(body == nullptr ? collider->GetObject() : body->GetObject()) || _occupants.Has(object);
}

void CollisionProvider::OnEntered(SceneObject& object)
{
    if (auto* collider = object.FindInChildren<Collider>(true))
    {
        OnTriggerEnterHandler.Raise(*collider);
        OnCurrentTriggerEnterHandler.Raise(*this, *collider);
    }
    OnActiveCollidersListChanged.Raise();
}

void CollisionProvider::OnLeft(SceneObject& object)
{
    if (auto* collider = object.FindInChildren<Collider>(true))
        OnTriggerExitHandler.Raise(*collider);
    OnActiveCollidersListChanged.Raise();
}
