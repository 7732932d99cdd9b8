#pragma once

#include "game/devtools/overlays/FPSDisplay.h"

// What the last frame cost processor and graphics card, on the screen; one for the whole run, as FPSDisplay.
class FrameTimingDisplay : public Component
{
public:
    void OnWake() override;
    void OnEnable() override { _frameTimings.emplace(); }
    void OnDisable() override;
    void OnFrame() override;
    void SetCornerPosition(FPSDisplay::Corner corner);
    FPSDisplay::Corner CurrentCorner() const { return _currentCorner; }

private:
    void OnScreenChanged();

    Vector2 _place;
    float _cpuFrameTime = -1, _gpuFrameTime = -1; // milliseconds
    std::optional<Profiler::FrameTimings> _frameTimings;
    FPSDisplay::Corner _currentCorner = FPSDisplay::Corner::UpLeft;
    Ref<ScreenLabel> _label;
    BOOST_DESCRIBE_CLASS(FrameTimingDisplay, (), (), (), (_label))
};
