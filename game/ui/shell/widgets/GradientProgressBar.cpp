/*
 * Passes a new value on to the slider, then colours the fill to match and hides it at 0.01 or
 * less, so that an empty bar shows no sliver.
 */
#include "game/ui/shell/widgets/GradientProgressBar.h"

#include "engine/scene/RegisterComponent.h"
#include "game/core/helpers/Utilities.h"

REGISTER_COMPONENT(GradientProgressBar)

void GradientProgressBar::SetValue(float value, bool notify)
{
    Slider::SetValue(value, notify);
    _fillImage->SetColor(GetGradient(value));
    _fillImage->GetObject().SetActive(value > 0.01f);
}

Color GradientProgressBar::GetGradient(float v) const
{
    using Utilities::ScaleValue;
    // Reversed, green changes first and red after it, and exactly 0.5 belongs to the first half
    // instead of the second. Alpha is 1 in every case, whatever the authored colours hold.
    const Color &start = _startColor, &finish = _finishColor;
    if (!_reverse)
        return v < 0.5f ? Color{ScaleValue(0, 1, start.r, finish.r, v), start.g, start.b, 1}
                        : Color{finish.r, ScaleValue(0.5f, 1, start.g, finish.g, v), finish.b, 1};
    return v <= 0.5f ? Color{finish.r, ScaleValue(0, 1, finish.g, start.g, v), start.b, 1}
                     : Color{ScaleValue(0, 1, finish.r, start.r, v), start.g, start.b, 1};
}
