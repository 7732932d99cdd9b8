#pragma once

#include "game/items/BackpackItem.h"

class ParticleSystem;

// Stands on the stove and takes a capsule.
class Pot : public BackpackItem
{
public:
    Transform* HeatingRoot() const { return heatingRoot.Get(); } // where the capsule goes
    ParticleSystem* HeatingEffect() const { return heatingEffect.Get(); }

private:
    Ref<Transform> heatingRoot;
    Ref<ParticleSystem> heatingEffect;
    BOOST_DESCRIBE_CLASS(Pot, (BackpackItem), (), (), (heatingRoot, heatingEffect))
};
