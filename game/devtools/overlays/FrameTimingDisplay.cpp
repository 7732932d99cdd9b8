/*
 * Draws the latest processor and graphics times at a place that SetCornerPosition works out. The
 * source of the timings exists from OnEnable to OnDisable, and OnFrame relies on being called
 * between the two.
 */
#include "game/devtools/overlays/FrameTimingDisplay.h"

#include "engine/render/Screen.h"
#include "engine/scene/RegisterComponent.h"
#include "game/devtools/overlays/ScreenLabel.h"

#include <fmt/format.h>

REGISTER_COMPONENT(FrameTimingDisplay)

void FrameTimingDisplay::OnWake() { Screen::SizeChanged().Add(this, &FrameTimingDisplay::OnScreenChanged); }

void FrameTimingDisplay::OnScreenChanged() { SetCornerPosition(_currentCorner); }

void FrameTimingDisplay::OnDisable()
{
    _frameTimings.reset();
    _label->Hide();
}

void FrameTimingDisplay::OnFrame()
{
    // Without a new timing the former figures stay; before the first they are -1.
    if (Profiler::FrameTiming timing; _frameTimings->GetLatest(timing))
    {
        _cpuFrameTime = float(timing.cpuFrameTime);
        _gpuFrameTime = float(timing.gpuFrameTime);
    }
    _label->Draw(_place, fmt::format("CPU: {:.2f}, GPU: {:.2f}", _cpuFrameTime, _gpuFrameTime));
}

void FrameTimingDisplay::SetCornerPosition(FPSDisplay::Corner corner)
{
    // A fixed text is measured, so the place does not depend on the digits shown at the moment.
    const Vector2 widest = _label->CalcSize("CPU: 000.00, GPU: 000.00");
    if (corner == FPSDisplay::Corner::None)
        _place = {float(Screen::GetWidth()) * 0.5f, float(Screen::GetHeight()) / 10};
    else if (corner != FPSDisplay::Corner::Center)
        _place = FPSDisplay::PlaceOf(corner, widest).value_or(_place);
    else
        return; // it stays where it is
    // Not reached for Center, so a later change of screen size still uses the former corner.
    _currentCorner = corner;
}
