#pragma once

#include "engine/physics/Collider.h"
#include "game/level/locks/LockBase.h"

// Slides aside, then opens its target.
class LockLatch : public LockBase
{
public:
    void UpdateHud() override;
    void Open() override;
    void SetUnlocked() override;

private:
    Vector3 openedPosition; // local
    Ref<BoxCollider> boxCollider;
    BOOST_DESCRIBE_CLASS(LockLatch, (LockBase), (), (), (openedPosition, boxCollider))
};
