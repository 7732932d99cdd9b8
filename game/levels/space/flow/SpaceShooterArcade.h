#pragma once

#include "engine/container/Container.h"
#include "engine/frame/Frame.h"
#include "game/core/flow/ILoader.h"
#include "game/ui/framework/IWindowHandler.h"

class BonusWaveSpawner;
class CommonDataHolder;
class EnemiesWave;
class PlayerSpaceShipFacade;
class PlayerSpaceShipView;
class PlayerSpaceshipHolder;
class ProcessController;
class SceneController;
class SpaceArcadeDataHolder;
class SpaceCoinSpawner;
class SpaceFighterView;
class View;
struct IAdvertisementHandler;
struct IAudioSystem;
struct PlayerData;
namespace GameScripts::Configs
{
    struct IConfigHolder;
}

// One wave of fighters after another, now and then a bonus wave between them. Fighters leave coins behind.
class InfiniteWavesSpawner : public Object
{
public:
    InfiniteWavesSpawner(EnemiesWave& enemiesWaveHolder, PlayerSpaceShipView& view, BonusWaveSpawner& bonusWaveSpawner,
        std::vector<Ref<View>> spawnPoints, GameScripts::Configs::IConfigHolder& configHolder,
        SpaceCoinSpawner& coinSpawner);
    void Start();

private:
    void OnEnemyWaveEnded(int waveNumber);
    void StartBonusWave();

    EnemiesWave& _enemiesWaveHolder;
    PlayerSpaceShipView& _view;
    BonusWaveSpawner& _bonusWaveSpawner;
    GameScripts::Configs::IConfigHolder& _configHolder;
    SpaceCoinSpawner& _coinSpawner;
};

// "SpaceShooterArcade". It is no place of the story: nobody continues a game here.
class SpaceShooterArcadeLoader : public Implements<IInitializable, ILoader>
{
public:
    SpaceShooterArcadeLoader(IAudioSystem& audioSystem, IWindowHandler& windowHandler,
        CommonDataHolder& commonDataHolder, IAdvertisementHandler& advertisementHandler,
        InfiniteWavesSpawner& infiniteWavesSpawner, SpaceArcadeDataHolder& spaceArcadeDataHolder,
        PlayerSpaceShipFacade& facade, SceneController& sceneController, ProcessController& processController);
    void Initialize() override { Load(); }
    bool IsLoaded() const override { return _isLoaded; }
    bool HasFailed() const override { return false; }
    void HandleCloseLoadingPopup() override {}

private:
    Task<> Load();
    Task<> Pass(WindowType window, std::any openData = {}); // done when it has opened and closed again

    IAudioSystem& _audioSystem;
    IWindowHandler& _windowHandler;
    CommonDataHolder& _commonDataHolder;
    IAdvertisementHandler& _advertisementHandler;
    InfiniteWavesSpawner& _infiniteWavesSpawner;
    SpaceArcadeDataHolder& _spaceArcadeDataHolder;
    PlayerSpaceShipFacade& _facade;
    SceneController& _sceneController;
    ProcessController& _processController;
    bool _isLoaded = false;
};

// Nobody is revived here: without health the flight is over.
class PlayerSpaceShipArcadeGameOverController : public Object
{
public:
    PlayerSpaceShipArcadeGameOverController(
        PlayerSpaceshipHolder& playerSpaceshipHolder, IWindowHandler& windowHandler);
};

namespace SpaceArcade
{
    void Leave(PlayerData& player, SceneController& sceneController); // back to the cabinet that he came from
}
