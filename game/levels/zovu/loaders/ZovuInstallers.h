/*
 * Declares the installers of two levels: a template with the common bindings, its parameter being
 * the level's loader, and one class for each level that extends it. The members are the objects
 * and settings that Install binds.
 */
#pragma once

#include "game/ai/drones/AlienProbeBasementPatrolPointModel.h"
#include "game/ai/drones/PatrolPoints.h"
#include "game/ai/policeman/PolicemanSpecialAnimationData.h"
#include "game/level/platforms/IElevatorHandler.h"
#include "game/levels/StoryLevelInstaller.h"
#include "game/levels/zovu/EnvironmentSounds.h"
#include "game/levels/zovu/loaders/ZovuLoaders.h"
#include "game/player/AlienTabletController.h"

// Only declared here; the .cpp needs the full type, to bind it as an IElevatorHandler.
class ZovuElevatorHandler;

// What both levels on the other planet have.
template <class Loader>
class ZovuInstaller : public StoryLevelInstaller<Loader, HudLoaderLevel1, StateAiInstallerLevel1>
{
public:
    // An override further down must call this one, or the common bindings are lost.
    void Install(Container& container) override;

private:
    Ref<StaticObjectsBaker> staticObjectsBaker;
    EnvironmentSoundsData _environmentSoundsData;
    ScorpionDronePatrolPoints _scorpionDronePatrolPoints;
    // May be unset, like the baker; it is then not bound.
    Ref<ZovuElevatorHandler> _elevatorHandler;
    BOOST_DESCRIBE_CLASS(ZovuInstaller, (BaseLevelInstaller), (), (),
        (staticObjectsBaker, _environmentSoundsData, _scorpionDronePatrolPoints, _elevatorHandler))
};

// "ZuzeRuze"
class ZuzeRuzeInstaller : public ZovuInstaller<ZuzeRuzeLoader>
{
public:
    void Install(Container& container) override;

private:
    PolicemanSpecialAnimationData policemanSpecialAnimations;
    AlienTabletData _alienTabletData; // notes are read on it
    BOOST_DESCRIBE_CLASS(
        ZuzeRuzeInstaller, (ZovuInstaller<ZuzeRuzeLoader>), (), (), (policemanSpecialAnimations, _alienTabletData))
};

// "RoviZav"
class RoviZavInstaller : public ZovuInstaller<RoviZavLoader>
{
public:
    void Install(Container& container) override;

private:
    // Install passes it to AlienProbeBasementPatrolPointModel along with the container.
    AlienProbeBasementPatrolPointData alienProbeBasementPatrolPointData;
    BOOST_DESCRIBE_CLASS(RoviZavInstaller, (ZovuInstaller<RoviZavLoader>), (), (), (alienProbeBasementPatrolPointData))
};
