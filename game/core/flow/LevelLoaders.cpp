#include "game/core/flow/LevelLoaders.h"

#include "engine/platform/Application.h"
#include "engine/render/Camera.h"
#include "game/core/constants/Const.h"
#include "game/level/spawning/LevelSpawner.h"
#include "game/player/PlayerControllerNew.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/shell/LoadingWindow.h"

namespace
{
    // The program was told to begin in this level: nobody plays the story here, and none of it is remembered.
    bool IsTrial(const SceneController& sceneController)
    {
        const std::string& level = sceneController.ActiveLevelName();
        return level.empty() || level == Application::Current()->GetOptions().scene;
    }
}

void LoadLevelLoader::Initialize()
{
    _windowHandler.OpenWindow(WindowType::LoadingWindow, LoadingWindowOpenData{false});
}

void SpaceShooterArcadeLevelLoader::Initialize()
{
    _windowHandler.OpenWindow(WindowType::SpaceArcadeLoadingWindow, LoadingWindowOpenData{false});
}

BaseLevelLoader::BaseLevelLoader(PlayerDataHolder& playerDataHolder, ::SceneController& sceneController,
    SessionDataHolder& sessionDataHolder, AudioEventSystem& audioSystem)
    : SceneController(sceneController)
    , _sessionDataHolder(sessionDataHolder)
    , _audioSystem(audioSystem)
{
    if (!IsTrial(sceneController))
        playerDataHolder.Data().lastLevelName = sceneController.ActiveLevelName();
    MuteSounds(true);
}

void BaseLevelLoader::Initialize() { _sessionDataHolder.Data().isGameplayLoaded = true; }

void BaseLevelLoader::HandleCloseLoadingPopup() { MuteSounds(false); }

void BaseLevelLoader::Dispose()
{
    MuteSounds(false);
    Disposed.Raise(*this);
}

void BaseLevelLoader::MuteSounds(bool isMute)
{
    _audioSystem.MuteSounds(isMute, this);
    _audioSystem.MuteCinematic(isMute, this);
}

void BaseLevelLoader::EnablePlayer(PlayerControllerNew* player, bool enable)
{
    if (player == nullptr)
        return;
    if (auto* camera = player->GetObject().FindInChildren<Camera>(true))
        camera->GetObject().SetActive(enable);
    enable ? player->UnStopPlayer() : player->StopPlayer();
}

Task<> BaseLevelLoader::Run(Task<> loading)
{
    try
    {
        co_await loading;
    }
    catch (const std::exception&)
    {
        _hasFailed = true;
        throw;
    }
}

Task<> BaseLevelLoader::Cover(IWindowHandler& windowHandler)
{
    const bool isBackFromArcade = SceneController.LastSceneName() == Scenes::SpaceShooterArcadeLevel;
    co_await windowHandler.OpenWindowAndWait(
        isBackFromArcade ? WindowType::SpaceArcadeLoadingWindow : WindowType::LoadingWindow,
        LoadingWindowOpenData{true});
}

Task<> BaseLevelLoader::UntilUncovered(IWindowHandler& windowHandler)
{
    co_await Until([&windowHandler] { return !windowHandler.IsOpen(WindowType::LoadingWindow); });
}

TestLevelLoader::TestLevelLoader(PlayerDataHolder& playerDataHolder, ::SceneController& sceneController,
    SessionDataHolder& sessionDataHolder, IWindowHandler& windowHandler, PlayerControllerNew* player,
    AudioEventSystem& audioSystem, LevelSpawner* levelSpawner)
    : Extends(playerDataHolder, sceneController, sessionDataHolder, audioSystem)
    , _windowHandler(windowHandler)
    , _player(player)
    , _levelSpawner(levelSpawner)
{
    if (!IsTrial(sceneController))
        playerDataHolder.Data().lastLevel1 = Scenes::Level1;
    EnablePlayer(_player, false);
}

Task<> TestLevelLoader::Load()
{
    const bool isCovered = !SceneController.ActiveLevelName().empty(); // else the game has started right here
    if (isCovered)
        co_await Cover(_windowHandler);
    co_await Until([this] { return _levelSpawner == nullptr || _levelSpawner->IsInit(); });
    _isLoaded = true;
    if (isCovered)
        co_await UntilUncovered(_windowHandler);
    else
        HandleCloseLoadingPopup();
    BaseLevelLoader::Initialize();
}

void TestLevelLoader::HandleCloseLoadingPopup()
{
    EnablePlayer(_player, true);
    BaseLevelLoader::HandleCloseLoadingPopup();
}
