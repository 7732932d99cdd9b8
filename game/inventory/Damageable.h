#pragma once

#include "game/inventory/StunType.h"

#include <boost/describe/enum.hpp>

// What a bullet does to whom it hits; flags.
enum class BulletAttribute
{
    None = 0,
    Freeze = 1,
    Shock = 2,
    OpenAlienLock = 4,
    BreakWindows = 16,
    DropKey = 32,
    DendroidDamage = 64
};
BOOST_DESCRIBE_ENUM(BulletAttribute, None, Freeze, Shock, OpenAlienLock, BreakWindows, DropKey, DendroidDamage)
constexpr BulletAttribute operator|(BulletAttribute a, BulletAttribute b) { return BulletAttribute(int(a) | int(b)); }

enum class DamageableAttribute
{
    None = 0,
    TriggerDamage = 1 // its triggers can be hit, too
};

namespace BulletHelper
{
    // Every bit of the flags.
    constexpr bool HasAttribute(BulletAttribute attributes, BulletAttribute flags)
    {
        return (int(flags) & ~int(attributes)) == 0;
    }
    constexpr bool HasAttribute(DamageableAttribute attributes, DamageableAttribute flags)
    {
        return (int(flags) & ~int(attributes)) == 0;
    }
}

struct IBulletDamageable
{
    virtual ~IBulletDamageable() = default;
    virtual ::DamageableAttribute DamageableAttribute() const { return ::DamageableAttribute::None; }
    virtual void HandleBulletHit(BulletAttribute attributes) = 0;
};

struct ITrapDamageable
{
    virtual ~ITrapDamageable() = default;
    virtual bool CanBeStunned(StunType type, float time) const = 0; // asked before the trap fires, with its own time
    // Characters stand still for their own time: of theirs, `time` is only the number in the message.
    virtual void Stun(StunType type, float time, bool silent) = 0;
    virtual bool IsActivationInstantaneous() const = 0;
};
