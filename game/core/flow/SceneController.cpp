#include "game/core/flow/SceneController.h"

#include "engine/animation/Tween.h"
#include "game/core/constants/Const.h"
#include "game/core/constants/Levels.h"

namespace
{
    constexpr int loadPriority = 100;

    bool Contains(const std::vector<std::string>& names, const std::string& name)
    {
        return std::find(names.begin(), names.end(), name) != names.end();
    }

    // A listener that fails must not keep the player from changing scenes.
    template <class... Arguments>
    void RaiseEach(const Signal<Arguments...>& signal, std::type_identity_t<Arguments>... arguments)
    {
        signal.RaiseEach([](const auto& call) { Log::Guard(call); }, arguments...);
    }
}

SceneController::SceneController(IAudioSystem& audioSystem, SceneManager& sceneManager)
    : _audioSystem(audioSystem)
    , _sceneManager(sceneManager)
{
    _sceneManager.sceneLoaded.Add(this, &SceneController::HandleSceneLoaded);
    _sceneManager.activeSceneChanged.Add(this, &SceneController::HandleActiveSceneChanged);
}

void SceneController::LoadLoadingScene(const std::string& sceneName, const std::string& loadingSceneName)
{
    if (!CanLoad())
        return;
    if (sceneName == Scenes::MenuScene)
        RaiseEach(GameExitingEvent);
    Tween::KillAll();
    _activeLevelName = sceneName;
    RaiseEach(LoadSceneEvent);
    RaiseEach(GameLoadingEvent);
    _lastLoadingScene = loadingSceneName;
    _currentAsyncOperation = _sceneManager.Load(loadingSceneName, {LoadMode::Replacing, false, loadPriority});
}

std::shared_ptr<SceneLoad> SceneController::LoadLevelToLoad()
{
    const bool isTrial = !_trialLevel.empty() && Contains(Scenes::AllGameScenes(), _activeLevelName);
    return LoadLevel(isTrial ? _trialLevel : _activeLevelName);
}

std::shared_ptr<SceneLoad> SceneController::LoadLevel(const std::string& scene)
{
    _audioSystem.StopMusic();
    RaiseEach(LoadSceneEvent);
    if (!HasScene(_activeLevelName))
        throw std::runtime_error("Cannot find scene to load: " + _activeLevelName);
    return _sceneManager.Load(scene, {LoadMode::Replacing, true, loadPriority});
}

void SceneController::LoadMainMenu()
{
    RaiseEach(GameExitingEvent);
    LoadLoadingScene(Scenes::MenuScene, Scenes::LoadingScene);
}

bool SceneController::IsMainMenu() const { return _activeSceneName == Scenes::MenuScene; }
bool SceneController::IsLoadScene() const
{
    return !IsMainMenu() && !Contains(Scenes::AllGameScenes(), _activeSceneName);
}
bool SceneController::HasScene(const std::string& name) const { return Contains(Const::AvailableScenes(), name); }

int SceneController::ActiveLevelIndex() const
{
    const auto found = Scenes::LevelIndices().find(RunningLevelName());
    return found == Scenes::LevelIndices().end() ? 0 : found->second;
}

void SceneController::HandleSceneLoaded(const std::string& scene, LoadMode) { RaiseEach(LoadedSceneEvent, scene); }

void SceneController::HandleActiveSceneChanged(const std::string&, const std::string& current)
{
    if (current == Scenes::StartScene || current == _lastLoadingScene)
        return;
    _lastSceneName = std::exchange(_activeSceneName, current);
    RaiseEach(ActiveSceneChanged);
}
