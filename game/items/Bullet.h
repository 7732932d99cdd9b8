#pragma once

#include "game/inventory/Damageable.h"
#include "game/level/spawning/LimitedLifetimeView.h"

class Rigidbody;
class Template;
class ViewPool;

struct AlternativeImpactEffect // on objects with the tag
{
    std::string tag;
    std::shared_ptr<Template> impactEffect;
};
BOOST_DESCRIBE_STRUCT(AlternativeImpactEffect, (), (tag, impactEffect))

// Flies until it touches something that counts, acts on it, shows an effect there and goes back to its pool.
class Bullet : public LimitedLifetimeView
{
public:
    void SetSource(SceneObject& source) { _source = source; } // it doesn't hit who has fired it
    ::Rigidbody& Rigidbody() const;

    void OnPush() override;
    void OnContact(const Contact& contact) override;
    void OnTriggerEnter(Collider& other) override { Touch(other); }

protected:
    void Touch(Collider& collider);
    bool Ignores(const Collider& collider) const;

private:
    Task<> Burst(Ref<SceneObject> hit);

    BulletAttribute attributes = BulletAttribute::None;
    std::shared_ptr<Template> impactEffect;
    std::vector<AlternativeImpactEffect> alternativeImpactEffect;
    std::vector<std::string> ignoreTags;
    Ref<SceneObject> _source;
    int _flight = 0; // it goes back once in each
    Service<ViewPool> _viewPool{this};
    BOOST_DESCRIBE_CLASS(
        Bullet, (LimitedLifetimeView), (), (), (attributes, impactEffect, alternativeImpactEffect, ignoreTags))
};
