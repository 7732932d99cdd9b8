#include "game/levels/LevelLoaders.h"

#include "engine/platform/Application.h"
#include "engine/render/Camera.h"
#include "game/core/constants/Const.h"
#include "game/core/constants/Levels.h"
#include "game/player/PlayerControllerNew.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/shell/LoadingWindow.h"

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
    if (!IsTrial())
    {
        PlayerData& player = playerDataHolder.Data();
        player.lastLevelName = sceneController.ActiveLevelName();
        if (!Scenes::LevelIndices().contains(*player.lastLevelName))
            player.lastEarthLevel = player.lastLevelName;
    }
    MuteSounds(true);
}

bool BaseLevelLoader::IsTrial() const
{
    const std::string& level = SceneController.ActiveLevelName();
    return level.empty() || level == Application::Current()->GetOptions().scene;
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
    _cover = isBackFromArcade ? WindowType::SpaceArcadeLoadingWindow : WindowType::LoadingWindow;
    co_await windowHandler.OpenWindowAndWait(_cover, LoadingWindowOpenData{true});
}

Task<> BaseLevelLoader::UntilUncovered(IWindowHandler& windowHandler)
{
    co_await Until([this, &windowHandler] { return !windowHandler.IsOpen(_cover); });
}
