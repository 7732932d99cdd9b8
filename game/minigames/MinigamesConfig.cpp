/*
 * Repairs the remote numbers in place, taking the local configuration only where a list is empty
 * or the bugs' time limit isn't above zero. Counts, health and prices are clamped instead, and
 * values already in range stay as they are.
 */
#include "game/minigames/MinigamesConfig.h"

#include <algorithm>

namespace
{
    template <class List>
    void Fill(List& list, const List& local)
    {
        if (list.empty())
            list = local;
    }
    template <class Gun>
    void BoundGun(Gun& gun, const Gun& local)
    {
        Fill(gun.waveIntervals, local.waveIntervals);
        gun.volleyCount = std::max(gun.volleyCount, 1);
    }
}

void MinigamesConfig::Bound(const MinigamesConfig& local)
{
    BoundGun(bugs, local.bugs);
    // Written as a negation, the test would also turn away a NaN, for which every such comparison
    // is false.
    if (!(bugs.timeLimit > 0))
        bugs.timeLimit = local.bugs.timeLimit;
    BoundGun(robocat, local.robocat);
    robocat.playerHealth = std::max(robocat.playerHealth, 1);
    BoundGun(miniDendroid, local.miniDendroid);
    miniDendroid.playerHealth = std::max(miniDendroid.playerHealth, 1);

    Fill(policeCameras.ridazizuCameraHitWaitIntervals, local.policeCameras.ridazizuCameraHitWaitIntervals);
    // A remote 0 becomes 1, while 5 stays 5.
    for (int* atLeastOne : {&policeCameras.glyphCount, &policeCameras.glyphsPerReward})
        *atLeastOne = std::max(*atLeastOne, 1);
    for (int* notNegative : {&policeCameras.replayPrice, &policeCameras.glyphsPerRewardReplayIncrement})
        *notNegative = std::max(*notNegative, 0);
}
