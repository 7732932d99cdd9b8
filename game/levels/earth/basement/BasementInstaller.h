/*
 * Declares the level's installer, which carries the references and data set in the scene and hands
 * them to the container, where the level's services find them.
 */
#pragma once

#include "game/ai/creatures/BasementFogView.h"
#include "game/ai/drones/AlienProbeBasementPatrolPointModel.h"
#include "game/items/ValveInteract.h"
#include "game/level/doors/DoorVertical.h"
#include "game/levels/StoryLevelInstaller.h"
#include "game/levels/earth/basement/PortalExit.h"
#include "game/levels/earth/basement/SaveComponents.h"
#include "game/levels/earth/loaders/EarthLoaders.h"

// "Level2"
class Level2Installer : public StoryLevelInstaller<Level2Loader, HudLoaderLevel1, StateAiInstallerLevel2>
{
public:
    void Install(Container& container) override;

private:
    std::vector<Ref<SaveComponentBase>> _allSaveComponents;
    // Its Portal may be empty; then GameOverHelper is not bound, and nothing here answers the
    // portal's signal.
    GameOverHelperData gameOverHelperData;
    WaterValveRefs waterValveRefs;
    AlienProbeBasementPatrolPointData alienProbeBasementPatrolPointData;
    Ref<BasementFogView> _basementFogView; // none: no fog
    BOOST_DESCRIBE_CLASS(Level2Installer, (BaseLevelInstaller), (), (),
        (_allSaveComponents, gameOverHelperData, waterValveRefs, alienProbeBasementPatrolPointData, _basementFogView))
};
