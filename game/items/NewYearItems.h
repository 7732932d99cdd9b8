#pragma once

#include "game/items/BackpackItem.h"

class ParticleSystem;
class Renderer;

class NewYearMiniTree : public BackpackItem
{
public:
    Renderer* LightsRenderer() const { return lightsRenderer.Get(); }

private:
    Ref<Renderer> lightsRenderer;
    BOOST_DESCRIBE_CLASS(NewYearMiniTree, (BackpackItem), (), (), (lightsRenderer))
};

class NewYearPartyPopper : public BackpackItem
{
public:
    ParticleSystem* Confetti() const { return confetti.Get(); }
    ParticleSystem* Fuse() const { return fuse.Get(); }

private:
    Ref<ParticleSystem> confetti, fuse;
    BOOST_DESCRIBE_CLASS(NewYearPartyPopper, (BackpackItem), (), (), (confetti, fuse))
};

class NewYearPresent : public BackpackItem
{
public:
    ParticleSystem* Confetti() const { return confetti.Get(); }
    void PopTheLidOff(float forceMagnitude, float forceVariance, float torqueMagnitude);

private:
    Ref<ParticleSystem> confetti;
    Ref<SceneObject> lid;
    BOOST_DESCRIBE_CLASS(NewYearPresent, (BackpackItem), (), (), (confetti, lid))
};
