#pragma once

#include "engine/scene/SceneReader.h"
#include "game/level/cinematics/BaseCinematic.h"
#include "game/levels/LevelLoaders.h"
#include "game/ui/shell/IUnsavedPlay.h"

class CommonDataHolder;
class PlayerSpaceShipFacade;
class ProcessController;

struct Level4Cinematics
{
    Ref<BaseCinematic> startCinematic, endCinematic;
};
BOOST_DESCRIBE_STRUCT(Level4Cinematics, (), (startCinematic, endCinematic))

// How the flight begins and ends: a cinematic each. The first one leads to the tutorial and lets the ship go, the last
// one to the end of the story.
class Level4CinematicsController : public Object
{
public:
    Level4CinematicsController(Level4Cinematics cinematics, IWindowHandler& windowHandler, IAudioSystem& audioSystem,
        PlayerSpaceShipFacade& playerSpaceShipFacade, PlayerDataHolder& playerDataHolder)
        : _cinematics(std::move(cinematics))
        , _windowHandler(windowHandler)
        , _audioSystem(audioSystem)
        , _playerSpaceShipFacade(playerSpaceShipFacade)
        , _playerDataHolder(playerDataHolder)
    {
    }
    void PlayStartCinematic();
    void PlayEndCinematic();
    void StartFlight();
    bool HasLanded() const { return _hasLanded; }

private:
    Task<> HandleStartCinematicEnd();
    void HandleEndCinematicEnd();

    Level4Cinematics _cinematics;
    bool _hasLanded = false;
    IWindowHandler& _windowHandler;
    IAudioSystem& _audioSystem;
    PlayerSpaceShipFacade& _playerSpaceShipFacade;
    PlayerDataHolder& _playerDataHolder;
};

// "Level4". The introduction is for the first flight of a game.
class Level4Loader : public Extends<BaseLevelLoader, IUnsavedPlay>
{
public:
    Level4Loader(PlayerDataHolder& playerDataHolder, ::SceneController& sceneController, AudioEventSystem& audioSystem,
        CommonDataHolder& commonDataHolder, SessionDataHolder& sessionDataHolder,
        Level4CinematicsController& level4CinematicsController, IWindowHandler& windowHandler,
        ProcessController& processController);
    void Initialize() override { Run(Load()); }
    // Each flight begins at the port.
    bool IsUnsaved() const override { return !_level4CinematicsController.HasLanded(); }

private:
    Task<> Load();

    CommonDataHolder& _commonDataHolder;
    Level4CinematicsController& _level4CinematicsController;
    IWindowHandler& _windowHandler;
    ProcessController& _processController;
};
