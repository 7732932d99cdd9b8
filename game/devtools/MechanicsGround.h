#pragma once

#include "engine/container/Container.h"
#include "game/level/spawning/BatteriesSpawnHandler.h"
#include "game/level/spawning/ConfiguredItemSpawner.h"
#include "game/player/AlienTabletController.h"

class MultiTriggerZone;

// What "MechanicsScene" has besides a plain level: what a house lets lie about, and its yard.
class MechanicsGround : public Component, public IInstaller
{
public:
    void Install(Container& container) override;

private:
    BatteriesSpawnData batteriesSpawnData;
    std::vector<ConfiguredItemSpawnerData> configuredSpawnData;
    AlienTabletData alienTabletData;
    Ref<MultiTriggerZone> yardDetection;
    BOOST_DESCRIBE_CLASS(
        MechanicsGround, (), (), (), (batteriesSpawnData, configuredSpawnData, alienTabletData, yardDetection))
};
