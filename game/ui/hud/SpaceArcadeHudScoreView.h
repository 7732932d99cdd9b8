#pragma once

#include "engine/ui/Text.h"
#include "game/ui/framework/View.h"

class ParticleSystem;

// A number of the space arcade's top bar: counts to its new value, with a burst.
class SpaceArcadeHudScoreView : public View
{
public:
    void AnimateValue(int value);

private:
    static constexpr float EffectDuration = 0.3f; // seconds
    Ref<Text> text;
    Ref<ParticleSystem> effect;
    int _lastValue = -1; // nothing shown yet
    BOOST_DESCRIBE_CLASS(SpaceArcadeHudScoreView, (View), (), (), (text, effect))
};
