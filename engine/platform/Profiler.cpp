/*
 * Offers a fixed table of counters, each with a function that reads its present value, and two
 * observers of the frame loop. A Recorder finds its counter by category and name and reads it at
 * the SceneSwitch phase into a list of limited length. FrameTimings takes the time from the Input
 * phase to the Canvases phase, to which GetLatest adds what Graphics has measured.
 */
#include "engine/platform/Profiler.h"

#include "engine/frame/Frame.h"
#include "engine/platform/Application.h"
#include "engine/render/Graphics.h"

#include <unistd.h>

#include <fstream>

namespace
{
    std::int64_t ReadMemory()
    {
        std::int64_t all = 0, resident = 0;
        // Both stay 0 when this can't be read. 1000 resident pages of 4096 bytes make 4096000.
        std::ifstream("/proc/self/statm") >> all >> resident; // pages
        return resident * sysconf(_SC_PAGESIZE);
    }
    template <auto Figure>
    std::int64_t ReadFigure()
    {
        const Graphics* graphics = Graphics::Find();
        return graphics == nullptr ? 0 : graphics->GetFigures().*Figure;
    }

    double Milliseconds()
    {
        return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now().time_since_epoch()).count();
    }
}

const std::vector<Profiler::Counter>& Profiler::GetCounters()
{
    // Recorders keep pointers to these entries, so the list is built once and never changes.
    static const std::vector<Counter> counters = {
        {Category::Memory, "System Used Memory", Unit::Bytes, &ReadMemory},
        {Category::Render, "Batches Count", Unit::Count, &ReadFigure<&Graphics::Figures::batches>},
        {Category::Render, "Draw Calls Count", Unit::Count, &ReadFigure<&Graphics::Figures::drawCalls>},
        {Category::Render, "Objects Count", Unit::Count, &ReadFigure<&Graphics::Figures::objects>},
        {Category::Render, "Triangles Count", Unit::Count, &ReadFigure<&Graphics::Figures::triangles>},
    };
    return counters;
}

std::string Profiler::NameOf(Category category) { return category == Category::Memory ? "Memory" : "Render"; }
std::string Profiler::NameOf(Unit unit) { return unit == Unit::Bytes ? "Bytes" : "Count"; }

void Profiler::Recorder::Start(Category category, const std::string& name, std::size_t capacity)
{
    // Or a second Start would join the phase twice and mix old values with new ones.
    Stop();
    for (const Counter& each : GetCounters())
        if (each.category == category && each.name == name)
            _counter = &each;
    _capacity = capacity;
    // Without room Take must not run: it would erase from an empty list, as its size equals the
    // capacity of 0.
    if (_counter != nullptr && capacity > 0)
        FrameLoop::Current().At(Phase::SceneSwitch).Add(this, &Recorder::Take);
}

void Profiler::Recorder::Stop()
{
    if (_counter != nullptr && FrameLoop::Find() != nullptr)
        FrameLoop::Current().At(Phase::SceneSwitch).Remove(this, &Recorder::Take);
    _counter = nullptr;
    _capacity = 0;
    _values.clear();
}

void Profiler::Recorder::Take()
{
    // With room for 3 and 5, 6, 7 kept, a new 8 pushes out the 5.
    if (_values.size() == _capacity)
        _values.erase(_values.begin());
    _values.push_back(_counter->read());
}

Profiler::FrameTimings::FrameTimings()
{
    FrameLoop::Current().At(Phase::Input).Add(this, &FrameTimings::Begin);
    FrameLoop::Current().At(Phase::Canvases).Add(this, &FrameTimings::End);
}

Profiler::FrameTimings::~FrameTimings()
{
    if (Graphics* graphics = Graphics::Find())
        graphics->isCardTimed = false;
}

void Profiler::FrameTimings::Begin()
{
    _began = Milliseconds();
    // Set at each frame, as Graphics may come later than this object.
    if (Graphics* graphics = Graphics::Find())
        graphics->isCardTimed = true;
}

void Profiler::FrameTimings::End()
{
    // Negative until the first Begin: made between the two phases, this would otherwise measure
    // from nowhere.
    if (_began >= 0)
        _took = Milliseconds() - _began;
}

bool Profiler::FrameTimings::GetLatest(FrameTiming& timing) const
{
    if (_took < 0)
        return false;
    const Application* game = Application::Current();
    const Graphics* graphics = game != nullptr && game->GetWindow() != nullptr ? Graphics::Find() : nullptr;
    timing = {_took, 0};
    if (graphics != nullptr)
        timing = {_took + graphics->GetFigures().milliseconds, graphics->GetFigures().cardMilliseconds.value_or(0)};
    return true;
}
