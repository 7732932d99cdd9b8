/*
 * Divides the setup of a space level into three shared parts and an Install per level, which calls
 * them among its own bindings. The described fields hold what the scene contributes, and the
 * installers pass it on to the container.
 */
#pragma once

#include "game/levels/space/flow/Level4Loader.h"
#include "game/levels/space/ship/PlayerSpaceShipCamera.h"

class PlayerSpaceShipView;
class SectionRoot;
class View;

// What both space levels have: no player on foot, but his ship, and those who shoot at it.
class SpaceLevelInstaller : public Component, public IInstaller
{
protected:
    void InstallCommon(Container& container);
    void InstallShip(Container& container);
    void InstallEnemies(Container& container);

private:
    // InstallShip dereferences it, so it has to be set before Install runs.
    Ref<PlayerSpaceShipView> playerSpaceShipView;
    PlayerSpaceShipCameraRef playerSpaceShipCameraRef;
    BOOST_DESCRIBE_CLASS(SpaceLevelInstaller, (), (), (), (playerSpaceShipView, playerSpaceShipCameraRef))
};

// "Level4"
class Level4Installer : public SpaceLevelInstaller
{
public:
    void Install(Container& container) override;

private:
    Ref<SectionRoot> sectionRoot;
    Level4Cinematics level4Cinematics;
    BOOST_DESCRIBE_CLASS(Level4Installer, (SpaceLevelInstaller), (), (), (sectionRoot, level4Cinematics))
};

// "SpaceShooterArcade"
class SpaceShooterArcadeInstaller : public SpaceLevelInstaller
{
public:
    void Install(Container& container) override;

private:
    // InfiniteWavesSpawner takes them over as the spawn points of EnemiesWave.
    std::vector<Ref<View>> enemySpawnPoints;
    BOOST_DESCRIBE_CLASS(SpaceShooterArcadeInstaller, (SpaceLevelInstaller), (), (), (enemySpawnPoints))
};
