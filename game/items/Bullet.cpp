#include "game/items/Bullet.h"

#include "engine/physics/Physics.h"
#include "engine/scene/Template.h"
#include "game/ui/framework/ViewPool.h"

REGISTER_COMPONENT(Bullet)

::Rigidbody& Bullet::Rigidbody() const { return *GetObject().Find<::Rigidbody>(); }

void Bullet::OnPush()
{
    if (!Rigidbody().IsKinematic())
        Rigidbody().SetVelocity({});
    _source = nullptr;
    ++_flight;
    LimitedLifetimeView::OnPush();
}

void Bullet::OnContact(const Contact& contact) { Touch(contact.collider); }

bool Bullet::Ignores(const Collider& collider) const
{
    const SceneObject& object = collider.GetObject();
    return _source == &object || std::find(ignoreTags.begin(), ignoreTags.end(), object.tag) != ignoreTags.end();
}

void Bullet::Touch(Collider& collider)
{
    if (!IsRunning() || Ignores(collider)) // back in its pool
        return;
    SceneObject& object = collider.GetObject();
    auto* receiver = object.Find<IBulletDamageable>();
    if (collider.IsTrigger()
        && (receiver == nullptr
            || !BulletHelper::HasAttribute(receiver->DamageableAttribute(), DamageableAttribute::TriggerDamage)))
        return;
    if (receiver != nullptr)
        receiver->HandleBulletHit(attributes);
    Burst(object);
}

Task<> Bullet::Burst(Ref<SceneObject> hit)
{
    const int flight = _flight;
    std::shared_ptr<Template> effect;
    if (hit)
        for (const AlternativeImpactEffect& each : alternativeImpactEffect)
            if (effect == nullptr && each.tag == hit->tag)
                effect = each.impactEffect;
    if (effect == nullptr)
        effect = impactEffect;
    if (effect != nullptr)
        co_await _viewPool->PopAsync<View>(effect->name, GetTransform().GetPosition(), GetTransform().GetRotation());
    if (flight == _flight) // it may have touched two things at once
        Push.Raise();
}
