/*
 * Shows a number and, when it changes, counts from the old value to the new one in a tween while a
 * particle effect plays.
 */
#include "game/ui/hud/SpaceArcadeHudScoreView.h"

#include "engine/animation/Tween.h"
#include "engine/render/ParticleSystem.h"

REGISTER_COMPONENT(SpaceArcadeHudScoreView)

void SpaceArcadeHudScoreView::AnimateValue(int value)
{
    const int from = std::exchange(_lastValue, value);
    if (value == from)
        return;
    Tween::Kill(*text); // or a count that still runs would write over the new one
    // A negative old value means there is nothing to count from: the number appears at once,
    // without the burst.
    if (from < 0)
        return text->SetText(std::to_string(value));
    const Ref<Text> label = text;
    Tween::Make(
        *text, EffectDuration, [] {},
        [label, from, value](float part)
        { label->SetText(std::to_string(from + int(std::lround(double(value - from) * double(part))))); });
    effect->Play();
}
