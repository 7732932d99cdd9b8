/*
 * Pairs each set of spawn data from the scene with the eager service that works from it, so
 * batteries, items and the tablet need no further call.
 */
#include "game/devtools/MechanicsGround.h"

#include "engine/scene/RegisterComponent.h"
#include "game/level/zones/MultiTriggerZone.h"

REGISTER_COMPONENT(MechanicsGround)

void MechanicsGround::Install(Container& container)
{
    container.Bind<BatteriesSpawnData>().Instance(batteriesSpawnData);
    container.BindWithInterfaces<BatteriesSpawnHandler>().Eager();
    container.Bind<std::vector<ConfiguredItemSpawnerData>>().Instance(configuredSpawnData);
    container.BindWithInterfaces<ConfiguredItemSpawner>().Eager();
    container.Bind<AlienTabletData>().Instance(alienTabletData);
    container.Bind<AlienTabletController>().To<AlienTabletController>().Eager();
    // The scene has to fill this reference; it is followed without a test.
    container.Bind<MultiTriggerZone>().Instance(*yardDetection).Id("Yard");
}
