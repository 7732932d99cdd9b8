#pragma once

#include "engine/ui/Controls.h"

class Image;

// A bar that changes its colour on the way: first the red part, beyond the middle the green one.
class GradientProgressBar : public Slider
{
public:
    void SetValue(float value, bool notify = true) override;

private:
    Color GetGradient(float value) const;

    Color _startColor{0, 0.8f, 0, 1}, _finishColor{1, 0, 0, 1};
    bool _reverse = false;
    Ref<Image> _fillImage;
    BOOST_DESCRIBE_CLASS(GradientProgressBar, (Slider), (), (), (_startColor, _finishColor, _reverse, _fillImage))
};
