/*
 * Runs the arcade from its loading window to the way back into the story. Load shows the windows,
 * starts the first wave and then lets the ship go. From there InfiniteWavesSpawner keeps things
 * going by signals: the end of a wave starts the next one or a bonus wave, and the end of a bonus
 * wave starts the next one again. When the ship's health is over the game over window opens, and
 * Leave picks the level and the place to return to.
 */
#include "game/levels/space/flow/SpaceShooterArcade.h"

#include "engine/physics/Physics.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/constants/Const.h"
#include "game/core/flow/SceneController.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/data/records/CommonDataHolder.h"
#include "game/data/records/PlayerDataHolder.h"
#include "game/levels/space/enemies/SpaceFighterView.h"
#include "game/levels/space/flow/BonusWave.h"
#include "game/levels/space/flow/EnemiesWave.h"
#include "game/levels/space/ship/PlayerSpaceShipView.h"
#include "game/services/ads/IAdvertisementHandler.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/shell/LoadingWindow.h"

InfiniteWavesSpawner::InfiniteWavesSpawner(EnemiesWave& enemiesWaveHolder, PlayerSpaceShipView& view,
    BonusWaveSpawner& bonusWaveSpawner, std::vector<Ref<View>> spawnPoints,
    GameScripts::Configs::IConfigHolder& configHolder, SpaceCoinSpawner& coinSpawner)
    : _enemiesWaveHolder(enemiesWaveHolder)
    , _view(view)
    , _bonusWaveSpawner(bonusWaveSpawner)
    , _configHolder(configHolder)
    , _coinSpawner(coinSpawner)
{
    _enemiesWaveHolder.WaveSpawnPoints = std::move(spawnPoints);
    // Heard before whoever brings the next fighter: that may be the same view, elsewhere.
    _enemiesWaveHolder.OnEnemyRemoved.Add(
        this, [this](SpaceFighterView& fighter) { _coinSpawner.CreateCoin(fighter.GetTransform().GetPosition()); });
    _enemiesWaveHolder.OnWaveEnded.Add(this, &InfiniteWavesSpawner::OnEnemyWaveEnded);
    // A bonus wave doesn't touch the wave number: after wave 3 and its bonus comes wave 4.
    _bonusWaveSpawner.OnWaveEnded.Add(this, &InfiniteWavesSpawner::Start);
}

void InfiniteWavesSpawner::Start() { _enemiesWaveHolder.StartNextWave(); }

void InfiniteWavesSpawner::OnEnemyWaveEnded(int waveNumber)
{
    const int period = _configHolder.SpaceShooterArcadeConfig().bonusWavePeriod;
    // With a period of 3 a bonus follows waves 3, 6 and 9. A period of 0 or less means none, and
    // checking it first keeps the % from dividing by 0.
    if (period > 0 && waveNumber % period == 0)
        StartBonusWave();
    else
        Start();
}

void InfiniteWavesSpawner::StartBonusWave()
{
    const SpaceShooterArcadeConfig config = _configHolder.SpaceShooterArcadeConfig();
    const float ship = _view.GetTransform().GetPosition().z, start = ship + config.bonusWaveSpawnDistance,
                end = start + config.bonusWaveLength;
    // When the ship will have passed the end at its configured speed, plus a second. Ship at 100,
    // distance 50, length 200: the wave lies from 150 to 350, and at speed 25 the 250 to go take
    // 10 seconds, so this is now + 11.
    const double passed = FrameLoop::Current().GetClock().time
        + double((end - ship) / _configHolder.PlayerSpaceShipConfig().forwardSpeed) + 1;
    _bonusWaveSpawner.SpawnBonusWave(start, end, config.bonusWaveSpawnObjectsStep, passed);
}

SpaceShooterArcadeLoader::SpaceShooterArcadeLoader(IAudioSystem& audioSystem, IWindowHandler& windowHandler,
    CommonDataHolder& commonDataHolder, IAdvertisementHandler& advertisementHandler,
    InfiniteWavesSpawner& infiniteWavesSpawner, SpaceArcadeDataHolder& spaceArcadeDataHolder,
    PlayerSpaceShipFacade& facade, SceneController& sceneController, ProcessController& processController)
    : _audioSystem(audioSystem)
    , _windowHandler(windowHandler)
    , _commonDataHolder(commonDataHolder)
    , _advertisementHandler(advertisementHandler)
    , _infiniteWavesSpawner(infiniteWavesSpawner)
    , _spaceArcadeDataHolder(spaceArcadeDataHolder)
    , _facade(facade)
    , _sceneController(sceneController)
    , _processController(processController)
{
}

Task<> SpaceShooterArcadeLoader::Pass(WindowType window, std::any openData)
{
    // When the answer is false, the wait for closing is left out and Load goes on.
    if (co_await _windowHandler.OpenWindowAndWait(window, std::move(openData)))
        co_await Until([this, window] { return !_windowHandler.IsOpen(window); });
}

Task<> SpaceShooterArcadeLoader::Load()
{
    Physics::SetSimulated(true);
    _isLoaded = true;
    if (!_sceneController.ActiveLevelName().empty()) // else the game has started right here
        co_await Pass(WindowType::SpaceArcadeLoadingWindow, LoadingWindowOpenData{true});
    else
        co_await Until([this] { return _processController.IsProcessed(); });
    // Read here but raised just before the flight, unlike in Level4Loader, which raises its count
    // as it reads it.
    if (_commonDataHolder.Data().amountEntranceInSpaceShooterArcade == 0)
        co_await Pass(WindowType::TutorialWindowLevel4);
    _infiniteWavesSpawner.Start();
    _spaceArcadeDataHolder.SetScore(0);
    // The music and the ship wait until this is done.
    co_await _advertisementHandler.ShowInterstitialAsync(AdPlacement::achievement_bonus);
    _audioSystem.PlayMusic("event:/Themes/Level4/LevelFourTheme");
    ++_commonDataHolder.Data().amountEntranceInSpaceShooterArcade;
    _facade.StartGame();
}

PlayerSpaceShipArcadeGameOverController::PlayerSpaceShipArcadeGameOverController(
    PlayerSpaceshipHolder& playerSpaceshipHolder, IWindowHandler& windowHandler)
{
    // The lambda keeps a reference to the window handler, not to the controller, so the handler
    // has to live as long as the subscription.
    playerSpaceshipHolder.OverHealthEvent.Add(
        this, [&windowHandler] { windowHandler.OpenWindow(WindowType::SpaceArcadeGameOver); });
}

void SpaceArcade::Leave(PlayerData& player, SceneController& sceneController)
{
    const std::string last = player.lastLevelName.value_or("");
    // A name that is no scene gives Level1. Level3 goes with SpaceArcadeLvl3, and a level other
    // than 2 and 3 with SpaceArcade.
    const std::string& level = sceneController.HasScene(last) ? last : Scenes::Level1;
    player.rememberedSpawnPoint = level == Scenes::Level2 ? PlayerSpawnPointType::SpaceArcadeLvl2
        : level == Scenes::Level3                         ? PlayerSpawnPointType::SpaceArcadeLvl3
                                                          : PlayerSpawnPointType::SpaceArcade;
    // The spawn point is set before the loading is asked for, so that it is there for the next
    // scene.
    sceneController.LoadLoadingScene(level, Scenes::SpaceArcadeLoadingScene);
}
