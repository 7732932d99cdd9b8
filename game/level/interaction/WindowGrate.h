#pragma once

#include "game/level/props/BrokenGlass.h"

// Bars in front of a pane: what hits them reaches it.
class WindowGrate : public Component, public IBulletDamageable, public IWorldItemDamageable
{
public:
    void HandleBulletHit(BulletAttribute attributes) override;
    void HandleWorldItemHit(WorldItem& item) override;

private:
    Ref<BrokenGlass> _brokenGlass;
    BOOST_DESCRIBE_CLASS(WindowGrate, (), (), (), (_brokenGlass))
};
