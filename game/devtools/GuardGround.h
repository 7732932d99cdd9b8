/*
 * Declares the component that furnishes the guards' test scene. The scene's data fills its
 * described fields, Install hands them to the container, and OnStart launches Begin without
 * waiting for it.
 */
#pragma once

#include "engine/container/Container.h"
#include "game/ai/drones/AlienProbeBasementPatrolPointModel.h"
#include "game/ai/drones/PatrolPoints.h"
#include "game/ai/policeman/PolicemanSpecialAnimationData.h"

class AlienCatView;
class BasementFogView;
class MultiTriggerZone;
class ViewPool;

// One character to bring in: the template to pop, the place and turning taken from spawnPoint, and
// a text passed on unchanged. Spawn follows spawnPoint without a test, so an entry needs one.
struct GuardSpawn
{
    std::string templateName, additionalData;
    Ref<Transform> spawnPoint;
};
BOOST_DESCRIBE_STRUCT(GuardSpawn, (), (templateName, additionalData, spawnPoint))

// What "GuardScene" has besides a plain level: routes and services of the guards and creatures, and the drones.
class GuardGround : public Component, public IInstaller
{
public:
    void Install(Container& container) override;
    void OnStart() override { Begin(); }

private:
    Task<> Begin();
    Task<> Spawn(GuardSpawn spawn);

    std::vector<GuardSpawn> spawns;
    ScorpionDronePatrolPoints scorpionDronePatrolPoints;
    PatrolPoints cargoDronePatrolPoints;
    AlienProbeBasementPatrolPointData alienProbeBasementPatrolPointData;
    PolicemanSpecialAnimationData policemanSpecialAnimations;
    Ref<AlienCatView> alienCatView;
    Ref<BasementFogView> basementFogView;
    Ref<MultiTriggerZone> yardDetection;
    // Left out of the described fields below, since it is a service and not part of the scene's
    // data.
    Service<ViewPool> _viewPool{this};
    BOOST_DESCRIBE_CLASS(GuardGround, (), (), (),
        (spawns, scorpionDronePatrolPoints, cargoDronePatrolPoints, alienProbeBasementPatrolPointData,
            policemanSpecialAnimations, alienCatView, basementFogView, yardDetection))
};
