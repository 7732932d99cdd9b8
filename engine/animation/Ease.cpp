#include "engine/animation/Ease.h"

#include <cmath>

namespace
{
    constexpr float pi = 3.14159265f;

    float Bounce(float t) // rising
    {
        const auto hop = [t](float middle, float height) { return 7.5625f * (t - middle) * (t - middle) + height; };
        if (t < 1 / 2.75f)
            return hop(0, 0);
        if (t < 2 / 2.75f)
            return hop(1.5f / 2.75f, 0.75f);
        if (t < 2.5f / 2.75f)
            return hop(2.25f / 2.75f, 0.9375f);
        return hop(2.625f / 2.75f, 0.984375f);
    }

    // Every family is given by its In form; Out is the same backwards, InOut both halves.
    float In(int family, float t)
    {
        switch (family)
        {
            case 0:
                return 1 - std::cos(t * pi / 2);
            case 1:
                return t * t;
            case 2:
                return t * t * t;
            case 3:
                return t * t * t * t;
            case 4:
                return t <= 0 ? 0 : std::pow(2.0f, 10 * (t - 1));
            case 5:
                return t * t * (2.70158f * t - 1.70158f);
            case 6:
                return t <= 0 || t >= 1 ? t : -std::pow(2.0f, 10 * (t - 1)) * std::sin((t - 1.075f) * 2 * pi / 0.3f);
            default:
                return 1 - Bounce(1 - t);
        }
    }
}

float Evaluate(Ease ease, float time)
{
    if (ease == Ease::Linear || time <= 0 || time >= 1)
        return time <= 0 ? 0 : time >= 1 ? 1 : time;
    const int family = (int(ease) - 1) / 3;
    switch ((int(ease) - 1) % 3)
    {
        case 0:
            return In(family, time);
        case 1:
            return 1 - In(family, 1 - time);
        default:
            return time < 0.5f ? In(family, time * 2) / 2 : 1 - In(family, (1 - time) * 2) / 2;
    }
}
