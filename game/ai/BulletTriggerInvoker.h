/*
 * Merges bullet hits and world item hits into one signal, so a listener needs to know only the
 * kind of stun.
 */
#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Component.h"
#include "game/inventory/Damageable.h"
#include "game/inventory/IWorldItemDamageable.h"

// Tells whoever owns a collider how it was hit.
class BulletTriggerInvoker : public Component, public IBulletDamageable, public IWorldItemDamageable
{
public:
    void HandleBulletHit(BulletAttribute attributes) override;
    // The item itself is ignored: whatever it is, it raises Hit.
    void HandleWorldItemHit(WorldItem&) override { OnCollisionEnterEvent.Raise(StunType::Hit); }

    Signal<StunType> OnCollisionEnterEvent;
};
