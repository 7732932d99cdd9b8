#pragma once

#include "game/ai/drones/PatrolPoints.h"
#include "game/core/flow/StoryLevelInstaller.h"
#include "game/levels/earth/AlienTabletController.h"
#include "game/levels/earth/loaders/EarthLoaders.h"

// "Level3"
class Level3Installer : public StoryLevelInstaller<Level3Loader, HudLoaderLevel1, StateAiInstallerLevel3>
{
public:
    void Install(Container& container) override;

private:
    AlienTabletData _alienTabletData;
    PatrolPoints cargoDronePatrolPoints;
    ScorpionDronePatrolPoints scorpionDronePatrolPoints;
    BOOST_DESCRIBE_CLASS(Level3Installer, (BaseLevelInstaller), (), (),
        (_alienTabletData, cargoDronePatrolPoints, scorpionDronePatrolPoints))
};
