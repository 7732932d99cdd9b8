#pragma once

#include "engine/base/Math.h"

#include <functional>

enum class FadeEffectType
{
    CinematicBorder = 0
};

// One fade of the screen.
struct FadeEffectData
{
    FadeEffectType EffectType = FadeEffectType::CinematicBorder;
    float Duration = 0; // seconds
    bool Invert = false;
    ::Color Color{0, 0, 0, 0};
    float MaskSpread = 0;
    int MaskStep = 0;
    float From = 0, To = 0;
    std::function<void()> Callback; // at its end; may be missing
    bool Destroy = false;

    // The black borders of a cinematic.
    static FadeEffectData CinematicBorders()
    {
        FadeEffectData data;
        data.Duration = 1;
        data.Color = {0, 0, 0, 1};
        data.From = 1;
        return data;
    }
};
