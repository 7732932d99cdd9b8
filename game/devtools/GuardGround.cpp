/*
 * Sets up the guards' test scene in two stages. Install binds routes, models and creature views
 * from the scene's fields; Begin then waits for the configuration, wakes the probe, resolves the
 * creatures and spawns the listed guards through the view pool. The bindings must be there before
 * Begin, which resolves what Install has bound.
 */
#include "game/devtools/GuardGround.h"

#include "engine/render/Camera.h"
#include "game/ai/creatures/AlienCat.h"
#include "game/ai/creatures/AlienCatView.h"
#include "game/ai/creatures/BasementFog.h"
#include "game/ai/creatures/BasementFogView.h"
#include "game/ai/drones/ScorpionDataHolder.h"
#include "game/ai/ridazizu/Level2RidazizuCaller.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/level/zones/MultiTriggerZone.h"
#include "game/levels/earth/spaceport/EnergyCells.h"
#include "game/levels/zovu/NpcNameExtension.h"
#include "game/ui/framework/ViewPool.h"

REGISTER_COMPONENT(GuardGround)

void GuardGround::Install(Container& container)
{
    container.Bind<ScorpionDataHolder>().To<ScorpionDataHolder>().Eager();
    container.Bind<ScorpionDronePatrolPoints>().Instance(scorpionDronePatrolPoints);
    container.Bind<PatrolPoints>().Instance(cargoDronePatrolPoints);
    container.Bind<PolicemanSpecialAnimationData>().Instance(policemanSpecialAnimations);
    container.Bind<AlienProbeBasementPatrolPointData>().Instance(alienProbeBasementPatrolPointData);
    container.Bind<AlienProbeBasementPatrolPointModel>().To<AlienProbeBasementPatrolPointModel>();
    container.Bind<EnergyCellModel>().To<EnergyCellModel>();
    container.Bind<EnergyCellSpawner>().To<EnergyCellSpawner>();
    container.BindWithInterfaces<Level2RidazizuCaller>().Eager();
    // The id tells this zone from others of the same type. The reference is followed without a
    // test, so the scene has to fill it, as it does the two creature views below.
    container.Bind<MultiTriggerZone>().Instance(*yardDetection).Id("Yard");
    container.Bind<AlienCatView>().Instance(*alienCatView);
    container.Bind<AlienCat>().To<AlienCat>();
    container.Bind<BasementFogView>().Instance(*basementFogView);
    container.Bind<BasementFog>().To<BasementFog>();
}

// When the game starts right here, the tuning of everyone is still on its way.
Task<> GuardGround::Begin()
{
    Container& services = GetScene().GetContainer();
    auto& configuration = services.Resolve<GameScripts::Configs::IConfigHolder>();
    co_await Until([&configuration] { return configuration.IsInit(); });
    alienProbeBasementPatrolPointData.probeAlien->GetObject().SetActive(true);
    // The results are dropped: resolving is done here for its effect, after the wait, since these
    // three are not bound as eager.
    services.Resolve<AlienProbeBasementPatrolPointModel>();
    services.Resolve<AlienCat>();
    services.Resolve<BasementFog>();
    // Spawn is not awaited, so the guards load side by side and a slow one doesn't hold up the
    // next.
    for (const GuardSpawn& spawn : spawns)
        Spawn(spawn);
    for (INpcName* npc : GetScene().FindAll<INpcName>())
        INpcNameExtension::SpawnBillboard(npc, *_viewPool, nullptr);
}

// Takes its argument by value: the coroutine keeps its own copy while it waits for the pool.
Task<> GuardGround::Spawn(GuardSpawn spawn)
{
    co_await _viewPool->Pop(
        spawn.templateName, spawn.spawnPoint->GetPosition(), spawn.spawnPoint->GetRotation(), {}, spawn.additionalData);
}
