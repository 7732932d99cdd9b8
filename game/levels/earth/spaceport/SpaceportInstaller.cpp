/*
 * Fills the level's dependency container: first what story levels share, then this level's
 * analytics, energy cells, ship charging, launch panel, audio, chest and drone patrols. Scene data
 * goes in as instances held by the installer, and the controllers that work on it are bound as
 * types.
 */
#include "game/levels/earth/spaceport/SpaceportInstaller.h"

#include "game/ai/drones/ScorpionDataHolder.h"
#include "game/levels/analytics/AnalyticEventSources.h"
#include "game/levels/earth/spaceport/EnergyCells.h"

REGISTER_COMPONENT(Level3Installer)

void Level3Installer::Install(Container& container)
{
    StoryLevelInstaller::Install(container);
    container.Install<Level3AnalyticInstaller>();
    // Needed by the charging data holder bound below, whose constructor takes this model.
    container.Bind<EnergyCellModel>().To<EnergyCellModel>();
    container.BindWithInterfaces<EnergyCellSpawner>().Eager();
    container.Bind<ShipChargingStationDataHolder>().To<ShipChargingStationDataHolder>().Eager();
    container.Bind<ShipChargingControllerData>().Instance(_shipChargingControllerData);
    // Bound with its interfaces because it implements IDisposable. Its constructor takes both the
    // data and the data holder bound just above, so neither binding can be dropped alone.
    container.BindWithInterfaces<ShipChargingStationController>().Eager();
    container.Bind<ActivateSpaceShipPanelData>().Instance(_activateSpaceShipPanelData);
    container.Bind<ActivateSpaceShipPanelController>().To<ActivateSpaceShipPanelController>().Eager();
    container.Bind<LianData>().Instance(lianData);
    container.Bind<LianController>().To<LianController>().Eager();
    container.Bind<AlienTabletData>().Instance(_alienTabletData);
    container.Bind<AlienTabletController>().To<AlienTabletController>().Eager();
    container.Bind<Level3AudioManagerData>().Instance(_level3AudioManager);
    container.BindWithInterfaces<Level3AudioManager>().Eager();
    container.Bind<ChestInventoryControllerData>().Instance(_chestInventoryControllerData);
    container.BindWithInterfaces<ChestInventoryController>().Eager();
    container.Bind<PatrolPoints>().Instance(cargoDronePatrolPoints);
    container.Bind<ScorpionDronePatrolPoints>().Instance(scorpionDronePatrolPoints);
    container.Bind<ScorpionDataHolder>().To<ScorpionDataHolder>().Eager();
}
