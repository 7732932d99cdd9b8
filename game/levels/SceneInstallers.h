#pragma once

#include "engine/container/Container.h"
#include "engine/scene/Component.h"
#include "game/player/PlayerSpawnController.h"

class AudioEventSystem;
class MenuCinematic;
class PlayerControllerNew;

// Each scene carries one of these: it binds what the scene's objects need of each other. The windows have an installer
// of their own (UiScenarioInstallerWrapper), and so have the level's characters (LevelSpawnerInstaller).

// "StartScene"
class StartInstaller : public Component, public IInstaller
{
public:
    void Install(Container& container) override;
};

// "LoadScene"
class LoadInstaller : public Component, public IInstaller
{
public:
    void Install(Container& container) override;
};

// "SpaceArcadeLoadingScene"
class SpaceShooterArcadeLoadInstaller : public Component, public IInstaller
{
public:
    void Install(Container& container) override;
};

// Its scene's sound banks go with it, once nobody is left who could play them.
class SoundBanksOwner : public Implements<IDisposable>
{
public:
    SoundBanksOwner(std::string sceneName, AudioEventSystem& audioSystem)
        : _sceneName(std::move(sceneName))
        , _audioSystem(audioSystem)
    {
    }
    void Dispose() override;

private:
    std::string _sceneName;
    AudioEventSystem& _audioSystem;
};

// What menu and levels show of gains, of goods for sale and of a lost connection.
struct FeedbackInstaller : Object
{
    void Install(Container& container);
};

// What all levels have. A level's own installer runs this first.
class BaseLevelInstaller : public Component, public IInstaller
{
public:
    void Install(Container& container) override;
    void CheckAuthored(const JsonIn& in) const override; // its scene needs an entry in levels.json

private:
    Ref<PlayerControllerNew> player;
    PlayerSpawnPoints playerSpawnPoints;
    BOOST_DESCRIBE_CLASS(BaseLevelInstaller, (), (), (), (player, playerSpawnPoints))
};

// "TestScene"
class TestLevelInstaller : public BaseLevelInstaller
{
public:
    void Install(Container& container) override;
    BOOST_DESCRIBE_CLASS(TestLevelInstaller, (BaseLevelInstaller), (), (), ())
};

// "DuziZireVaro"
class MainMenuInstaller : public Component, public IInstaller
{
public:
    void Install(Container& container) override;

private:
    std::vector<Ref<MenuCinematic>> menuCinematics;
    BOOST_DESCRIBE_CLASS(MainMenuInstaller, (), (), (), (menuCinematics))
};
