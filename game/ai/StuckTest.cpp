#include "game/ai/StuckTest.h"

#include "engine/frame/Frame.h"

namespace
{
    constexpr float stuckInterval = 3, stuckDelay = 1; // seconds
    constexpr float stuckTolerance = 0.2f; // an agent that is held up still jitters
}

bool StuckTest::IsStuck(float distance)
{
    const float step = float(FrameLoop::Current().GetClock().step);
    _timer += step;
    if (_timer < stuckInterval)
    {
        _rememberedDist = distance;
        return false;
    }
    _delayTimer += step;
    if (_delayTimer < stuckDelay)
        return false;
    _timer = _delayTimer = 0;
    return std::abs(distance - _rememberedDist) < stuckTolerance;
}
