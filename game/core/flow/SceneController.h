#pragma once

#include "engine/scene/SceneManager.h"
#include "game/core/audio/AudioEventSystem.h"

struct ISceneController
{
    virtual ~ISceneController() = default;
    virtual const std::string& LastSceneName() const = 0;
    virtual bool IsMainMenu() const = 0;

    Signal<> LoadSceneEvent; // a load is requested, and again when the level's own load starts
};

// The one way to change scenes: through a loading scene, whose window loads the recorded level.
class SceneController : public Implements<ISceneController>
{
public:
    SceneController(IAudioSystem& audioSystem, SceneManager& sceneManager);

    // Ask first when something must happen with the request: one that comes too early is refused silently.
    bool CanLoad() const { return _currentAsyncOperation == nullptr || _currentAsyncOperation->IsDone(); }
    void LoadLoadingScene(const std::string& sceneName, const std::string& loadingSceneName);
    // Loads the recorded level without activating it: the loading window does that.
    virtual std::shared_ptr<SceneLoad> LoadLevelToLoad();
    virtual void LoadMainMenu();

    const std::string& ActiveLevelName() const { return _activeLevelName; } // target of the last accepted request
    // What a restart loads: the game may also have started right in a level.
    const std::string& RunningLevelName() const
    {
        return _activeLevelName.empty() ? _activeSceneName : _activeLevelName;
    }
    const std::string& ActiveSceneName() const { return _activeSceneName; } // never a loading scene
    const std::string& LastSceneName() const override { return _lastSceneName; }
    bool IsMainMenu() const override;
    bool IsLoadScene() const; // neither in the menu nor in a gameplay scene
    bool HasScene(const std::string& name) const;
    int ActiveLevelIndex() const; // 0 for a level without one
    // From now on this scene is loaded as every level: for runs that are about the way into a level and out of it.
    void SetTrialLevel(const std::string& scene) { _trialLevel = scene; }

    Signal<const std::string&> LoadedSceneEvent;
    Signal<> GameLoadingEvent, GameExitingEvent, ActiveSceneChanged;

protected:
    std::shared_ptr<SceneLoad> LoadLevel(const std::string& scene);

    IAudioSystem& _audioSystem;
    SceneManager& _sceneManager;

private:
    void HandleSceneLoaded(const std::string& scene, LoadMode mode);
    void HandleActiveSceneChanged(const std::string& previous, const std::string& current);

    std::string _activeLevelName, _activeSceneName = "StartScene", _lastSceneName, _lastLoadingScene, _trialLevel;
    std::shared_ptr<SceneLoad> _currentAsyncOperation;
};
