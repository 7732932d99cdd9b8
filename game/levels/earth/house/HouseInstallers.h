#pragma once

#include "game/ai/creatures/AlienCatView.h"
#include "game/ai/drones/PatrolPoints.h"
#include "game/ai/policeman/PolicemanSpecialAnimationData.h"
#include "game/level/doors/DoorBase.h"
#include "game/level/spawning/BatteriesSpawnHandler.h"
#include "game/level/spawning/ConfiguredItemSpawner.h"
#include "game/levels/StoryLevelInstaller.h"
#include "game/levels/earth/loaders/EarthLoaders.h"
#include "game/levels/zovu/EnvironmentSounds.h"
#include "game/minigames/bugs/MinigameBugs.h"
#include "game/minigames/cameras/CamerasSceneData.h"
#include "game/minigames/dendroid/MiniDendroidGame.h"
#include "game/minigames/robocat/MinigameRobocat.h"
#include "game/player/AlienTabletController.h"

class MultiTriggerZone;

// What the house has in any make-up.
template <class Loader>
class HouseInstaller : public StoryLevelInstaller<Loader, HudLoaderLevel1, StateAiInstallerLevel1>
{
public:
    void Install(Container& container) override;

private:
    BatteriesSpawnData batteriesSpawnData;
    Ref<AlienCatView> alienCatView; // none: no cat
    Ref<MultiTriggerZone> yardDetection; // all of the house and its yard: elsewhere the Ridazizu is deaf and blind
    TutorialData tutorialData;
    AlienTabletData alienTabletData; // notes are read on it
    PolicemanSpecialAnimationData policemanSpecialAnimations;
    BOOST_DESCRIBE_CLASS(HouseInstaller, (BaseLevelInstaller), (), (),
        (batteriesSpawnData, alienCatView, yardDetection, tutorialData, alienTabletData, policemanSpecialAnimations))
};

// "Level1"
class Level1Installer : public HouseInstaller<Level1Loader>
{
public:
    void Install(Container& container) override;
    void CheckAuthored(const JsonIn& in) const override;

private:
    EnvironmentSoundsData environmentSoundsData;
    ScorpionDronePatrolPoints scorpionDronePatrolPoints;
    std::vector<ConfiguredItemSpawnerData> configuredSpawnData;
    Ref<StaticObjectsBaker> staticObjectsBaker;
    MiniDendroidData dendroidMinigameData;
    MinigameRobocatData robocatMinigameData;
    MinigameBugsData zidaBugsMinigameData;
    PoliceCamerasMiniGameData policeCamerasMinigameData;
    BOOST_DESCRIBE_CLASS(Level1Installer, (HouseInstaller<Level1Loader>), (), (),
        (environmentSoundsData, scorpionDronePatrolPoints, configuredSpawnData, staticObjectsBaker,
            dendroidMinigameData, robocatMinigameData, zidaBugsMinigameData, policeCamerasMinigameData))
};

// "Level1_Minecraft"
class Level1MinecraftInstaller : public HouseInstaller<Level1MinecraftLoader>
{
public:
    void Install(Container& container) override;
    BOOST_DESCRIBE_CLASS(Level1MinecraftInstaller, (HouseInstaller<Level1MinecraftLoader>), (), (), ())
};
