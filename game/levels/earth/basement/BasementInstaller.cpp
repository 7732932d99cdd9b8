/*
 * Fills the level's container in layers: first what every story level binds, then analytics, then
 * the helpers and scene data of this level. Some bindings depend on the scene, so a level without
 * a portal or a fog view gets no helper for it.
 */
#include "game/levels/earth/basement/BasementInstaller.h"

#include "engine/scene/RegisterComponent.h"
#include "game/ai/creatures/BasementFog.h"
#include "game/ai/ridazizu/Level2RidazizuCaller.h"
#include "game/levels/analytics/AnalyticEventSources.h"

REGISTER_COMPONENT(Level2Installer)

void Level2Installer::Install(Container& container)
{
    StoryLevelInstaller::Install(container);
    container.Install<Level2AnalyticInstaller>();
    container.BindWithInterfaces<Level2RidazizuCaller>().Eager();
    container.Bind<std::vector<Ref<SaveComponentBase>>>().Instance(_allSaveComponents);
    container.Bind<SaveComponentModel>().To<SaveComponentModel>().Eager();
    container.Bind<GameOverHelperData>().Instance(gameOverHelperData);
    // GameOverHelper subscribes to the portal in its constructor, so building it with an empty
    // reference would fail.
    if (gameOverHelperData.Portal)
        container.Bind<GameOverHelper>().To<GameOverHelper>().Eager();
    container.Bind<WaterValveRefs>().Instance(waterValveRefs);
    AlienProbeBasementPatrolPointModel::Install(container, alienProbeBasementPatrolPointData);
    if (_basementFogView)
    {
        container.Bind<BasementFogView>().Instance(*_basementFogView);
        container.BindWithInterfaces<BasementFog>();
    }
}
