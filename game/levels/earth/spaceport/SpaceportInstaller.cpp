#include "game/levels/earth/spaceport/SpaceportInstaller.h"

#include "engine/scene/RegisterComponent.h"
#include "game/levels/earth/EnergyCells.h"

REGISTER_COMPONENT(Level3Installer)

void Level3Installer::Install(Container& container)
{
    StoryLevelInstaller::Install(container);
    container.Bind<EnergyCellSpawner>().To<EnergyCellSpawner>();
    container.Bind<AlienTabletData>().Instance(_alienTabletData);
    if (_alienTabletData.AlienTabletGO)
        container.Bind<AlienTabletController>().To<AlienTabletController>().Eager();
    container.Bind<PatrolPoints>().Instance(cargoDronePatrolPoints);
    container.Bind<ScorpionDronePatrolPoints>().Instance(scorpionDronePatrolPoints);
}
