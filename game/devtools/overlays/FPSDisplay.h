#pragma once

#include "engine/base/Math.h"
#include "engine/platform/Profiler.h"
#include "engine/scene/Component.h"

class ScreenLabel;

// Frames per second, memory and draw calls on the screen. There is one for the whole run, in the template
// "DeveloperTools".
class FPSDisplay : public Component
{
public:
    enum class Corner
    {
        None = 0,
        UpLeft = 1,
        UpRight = 2,
        DownLeft = 3,
        DownRight = 4,
        Center = 5
    };
    BOOST_DESCRIBE_NESTED_ENUM(Corner, None, UpLeft, UpRight, DownLeft, DownRight, Center)
    static std::optional<Vector2> PlaceOf(Corner corner, Vector2 size); // pixels; not for None

    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnStart() override;
    void OnFrame() override;

    void StartLogging();
    void StopLogging(); // and logs a summary
    bool Logging = false; // the samples
    void SetCornerPosition(Corner corner);
    Corner CurrentCorner() const { return _currentCorner; }

    static double GetRecorderFrameAverage(const Profiler::Recorder& recorder);

private:
    Routine TakeSamples();
    void OnScreenChanged();
    std::string BuildText() const;

    float frequency = 0.2f; // seconds between samples
    int _framesPerSec = 0;
    Vector2 _place;
    std::string _text;
    Profiler::Recorder systemUsedMemoryRecorder, drawCallsCountRecorder, batchesCountRecorder;
    std::vector<int> _frames;
    Corner _currentCorner = Corner::None;
    Ref<ScreenLabel> _label;
    BOOST_DESCRIBE_CLASS(FPSDisplay, (), (), (), (frequency, _label))
};
