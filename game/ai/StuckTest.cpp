#include "game/ai/StuckTest.h"

#include "engine/frame/Frame.h"

namespace
{
    constexpr float stuckInterval = 3, stuckDelay = 1; // seconds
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
    return distance == _rememberedDist;
}
