#pragma once

#include "engine/base/Math.h"
#include "engine/scene/Component.h"
#include "game/inventory/Damageable.h"

// Stands on the range and shows for a while what it was hit by: a bullet or a trap.
class TestTarget : public Component, public IBulletDamageable, public ITrapDamageable
{
public:
    void HandleBulletHit(BulletAttribute attributes) override;
    bool CanBeStunned(StunType, float) const override { return true; }
    void Stun(StunType type, float time, bool silent) override;
    bool IsActivationInstantaneous() const override { return true; }

    int Hits() const { return _hits; }
    StunType LastStun() const { return _lastStun; }

private:
    Routine Show(Color color);
    void Hit(StunType type);

    float _showSeconds = 1.5f;
    int _hits = 0;
    StunType _lastStun = StunType::None;
    std::shared_ptr<Work> _showing;
    BOOST_DESCRIBE_CLASS(TestTarget, (), (), (), (_showSeconds))
};
