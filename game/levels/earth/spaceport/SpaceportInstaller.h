/*
 * Declares the installer of the third level, which carries the scene data of the level's
 * controllers as described fields and hands it to the container in Install. The loader, the HUD
 * loader and the AI state installer are chosen through the base template.
 */
#pragma once

#include "game/ai/drones/PatrolPoints.h"
#include "game/levels/StoryLevelInstaller.h"
#include "game/levels/earth/loaders/EarthLoaders.h"
#include "game/levels/earth/spaceport/ActivateSpaceShipPanel.h"
#include "game/levels/earth/spaceport/ChestInventoryController.h"
#include "game/levels/earth/spaceport/HudLoaderLevel3.h"
#include "game/levels/earth/spaceport/Level3AudioManager.h"
#include "game/levels/earth/spaceport/LianController.h"
#include "game/levels/earth/spaceport/ShipChargingStation.h"
#include "game/player/AlienTabletController.h"

// "Level3"
class Level3Installer : public StoryLevelInstaller<Level3Loader, HudLoaderLevel3, StateAiInstallerLevel3>
{
public:
    void Install(Container& container) override;

private:
    ShipChargingControllerData _shipChargingControllerData;
    ActivateSpaceShipPanelData _activateSpaceShipPanelData;
    LianData lianData;
    AlienTabletData _alienTabletData;
    Level3AudioManagerData _level3AudioManager;
    ChestInventoryControllerData _chestInventoryControllerData;
    PatrolPoints cargoDronePatrolPoints;
    ScorpionDronePatrolPoints scorpionDronePatrolPoints;
    // The description uses the spelling of each member as its name, so renaming a field also
    // changes the name that readers look up.
    BOOST_DESCRIBE_CLASS(Level3Installer, (BaseLevelInstaller), (), (),
        (_shipChargingControllerData, _activateSpaceShipPanelData, lianData, _alienTabletData, _level3AudioManager,
            _chestInventoryControllerData, cargoDronePatrolPoints, scorpionDronePatrolPoints))
};
