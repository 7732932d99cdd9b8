/*
 * Measures the frame rate in a routine that runs beside OnFrame, which joins the latest rate with
 * the profiler's figures and draws them as one text. The recorders run from OnEnable to OnDisable.
 * The place depends on the size of the text; it is worked out when a corner is chosen or the
 * screen changes size, and kept in between. While Logging is set, the samples are also collected
 * for the summary of StopLogging.
 */
#include "game/devtools/overlays/FPSDisplay.h"

#include "engine/render/Screen.h"
#include "engine/scene/RegisterComponent.h"
#include "game/devtools/overlays/ScreenLabel.h"

#include <fmt/format.h>

#include <numeric>

REGISTER_COMPONENT(FPSDisplay)

using Profiler::Category;

std::optional<Vector2> FPSDisplay::PlaceOf(Corner corner, Vector2 size)
{
    // The largest place at which the label still fits: on 1920 x 1080 a label of 300 x 100 leaves
    // (1620, 980), and half of that centres it.
    const Vector2 rest = Vector2{float(Screen::GetWidth()), float(Screen::GetHeight())} - size;
    switch (corner)
    {
        case Corner::UpLeft:
            return Vector2();
        case Corner::UpRight:
            return Vector2{rest.x, 0};
        case Corner::DownLeft:
            return Vector2{0, rest.y};
        case Corner::DownRight:
            return rest;
        case Corner::Center:
            return rest * 0.5f;
        default:
            return {};
    }
}

void FPSDisplay::OnWake() { Screen::SizeChanged().Add(this, &FPSDisplay::OnScreenChanged); }

void FPSDisplay::OnScreenChanged() { SetCornerPosition(_currentCorner); }

void FPSDisplay::OnStart() { StartRoutine(TakeSamples()); }

void FPSDisplay::OnEnable()
{
    systemUsedMemoryRecorder.Start(Category::Memory, "System Used Memory");
    drawCallsCountRecorder.Start(Category::Render, "Draw Calls Count");
    batchesCountRecorder.Start(Category::Render, "Batches Count");
}

void FPSDisplay::OnDisable()
{
    systemUsedMemoryRecorder.Stop();
    drawCallsCountRecorder.Stop();
    batchesCountRecorder.Stop();
    _label->Hide();
}

Routine FPSDisplay::TakeSamples()
{
    for (;;)
    {
        // A copy, since the clock moves on during the wait.
        const Clock before = FrameLoop::Current().GetClock();
        co_await Seconds(frequency);
        const Clock& now = FrameLoop::Current().GetClock();
        // Divided by the time that really passed, not by frequency, so a wait that ends late does
        // not spoil the rate: 12 frames in 0.2 s give 60.
        const float rate = float(now.frame - before.frame) / float(now.realTime - before.realTime);
        _framesPerSec = int(std::lrint(rate));
        if (!Logging)
            continue;
        _frames.push_back(_framesPerSec);
        Log::Information("FPS: " + std::to_string(_framesPerSec));
    }
}

std::string FPSDisplay::BuildText() const
{
    return fmt::format("FPS: {}\nMem Used:: {:.1f} MB\nBatches: {:<4} Draw Calls: {:<4}", _framesPerSec,
        double(systemUsedMemoryRecorder.GetLastValue()) / 1048576, batchesCountRecorder.GetLastValue(),
        drawCallsCountRecorder.GetLastValue());
}

void FPSDisplay::OnFrame()
{
    _text = BuildText();
    // Has to follow BuildText, because the centre is worked out from the size of _text.
    if (_currentCorner == Corner::None)
        SetCornerPosition(Corner::Center);
    _label->Draw(_place, _text);
}

void FPSDisplay::SetCornerPosition(Corner corner)
{
    _currentCorner = corner;
    // For None there is no place: the old one stays until the next OnFrame moves the label to the
    // centre.
    _place = PlaceOf(corner, _label->CalcSize(_text)).value_or(_place);
}

void FPSDisplay::StartLogging()
{
    _frames.clear();
    Logging = true;
}

void FPSDisplay::StopLogging()
{
    Logging = false;
    const std::string line(25, '_');
    Log::Information(line);
    if (_frames.empty())
        Log::Information("Nothing was measured yet.");
    else
    {
        const auto [least, most] = std::minmax_element(_frames.begin(), _frames.end());
        // The int64 start value makes the sum 64 bits wide. Samples of 58, 60 and 62 give 180 and
        // an average of 60.
        const float sum = float(std::accumulate(_frames.begin(), _frames.end(), std::int64_t(0)));
        Log::Information("Min: " + std::to_string(*least));
        Log::Information("Max: " + std::to_string(*most));
        Log::Information(fmt::format("Average: {}", sum / float(_frames.size())));
    }
    Log::Information(line);
    _frames.clear();
}

double FPSDisplay::GetRecorderFrameAverage(const Profiler::Recorder& recorder)
{
    const std::vector<std::int64_t>& values = recorder.GetValues();
    // Without capacity there is nothing to divide by, so the result is 0; values of 10, 20 and 30
    // at a capacity of 3 give 20.
    return recorder.GetCapacity() == 0
        ? 0
        : double(std::accumulate(values.begin(), values.end(), std::int64_t(0))) / double(recorder.GetCapacity());
}
