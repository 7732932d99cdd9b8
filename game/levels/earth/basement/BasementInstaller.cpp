#include "game/levels/earth/basement/BasementInstaller.h"

#include "engine/scene/RegisterComponent.h"
#include "game/ai/creatures/BasementFog.h"
#include "game/levels/earth/Level2RidazizuCaller.h"

REGISTER_COMPONENT(Level2Installer)

void Level2Installer::Install(Container& container)
{
    StoryLevelInstaller::Install(container);
    container.BindWithInterfaces<Level2RidazizuCaller>().Eager();
    container.Bind<AlienProbeBasementPatrolPointData>().Instance(alienProbeBasementPatrolPointData);
    if (alienProbeBasementPatrolPointData.probeAlien)
        container.BindWithInterfaces<AlienProbeBasementPatrolPointModel>().Eager();
    if (_basementFogView)
    {
        container.Bind<BasementFogView>().Instance(*_basementFogView);
        container.BindWithInterfaces<BasementFog>();
    }
}
