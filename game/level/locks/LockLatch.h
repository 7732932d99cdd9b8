#pragma once

#include "engine/animation/Tween.h"
#include "engine/physics/Collider.h"
#include "game/level/locks/LockBase.h"

// Slides aside, then opens its target.
class LockLatch : public LockBase
{
public:
    void UpdateHud() override;
    void Open() override;
    void SetUnlocked() override;
    void SetLocked() override; // slides back

private:
    void RememberClosedPosition();

    Vector3 openedPosition; // local
    std::optional<Vector3> _closedPosition; // since it first left it
    Tween _sliding;
    Ref<BoxCollider> boxCollider;
    BOOST_DESCRIBE_CLASS(LockLatch, (LockBase), (), (), (openedPosition, boxCollider))
};
