#pragma once

#include "game/core/assets/AssetCatalogProvider.h"
#include "game/core/flow/ILoader.h"
#include "game/core/flow/SceneController.h"
#include "game/data/records/PlayerDataHolder.h"
#include "game/data/records/SessionDataHolder.h"
#include "game/ui/framework/WindowType.h"

class PlayerControllerNew;
struct IWindowHandler;

// Opens the window that loads the recorded level.
class LoadLevelLoader : public Implements<IInitializable>
{
public:
    explicit LoadLevelLoader(IWindowHandler& windowHandler)
        : _windowHandler(windowHandler)
    {
    }
    void Initialize() override;

private:
    IWindowHandler& _windowHandler;
};

// The same on the way into the arcade and out of it.
class SpaceShooterArcadeLevelLoader : public Implements<IInitializable>
{
public:
    explicit SpaceShooterArcadeLevelLoader(IWindowHandler& windowHandler)
        : _windowHandler(windowHandler)
    {
    }
    void Initialize() override;

private:
    IWindowHandler& _windowHandler;
};

// Base of the level loaders. From its construction until the player has tapped through the loading window, sounds are
// mute and the player stands still. A level's own loader starts its loading with Run, from Initialize:
//     co_await Cover(windows); … what the level needs …; _isLoaded = true; co_await UntilUncovered(windows);
class BaseLevelLoader : public Implements<IInitializable, ILoader, IDisposable, IAssetRequestor>
{
public:
    BaseLevelLoader(PlayerDataHolder& playerDataHolder, SceneController& sceneController,
        SessionDataHolder& sessionDataHolder, AudioEventSystem& audioSystem);
    void Initialize() override; // a subclass calls it last
    bool IsLoaded() const override { return _isLoaded; }
    bool HasFailed() const override { return _hasFailed; }
    void HandleCloseLoadingPopup() override;
    void Dispose() override;

protected:
    // The program was told to begin in this level: nobody plays the story here, and none of it is remembered.
    bool IsTrial() const;
    static void EnablePlayer(PlayerControllerNew* player, bool enable);
    // When the loading fails, the loading window offers the way back.
    Task<> Run(Task<> loading);
    Task<> Cover(IWindowHandler& windowHandler); // done when the loading window is there
    Task<> UntilUncovered(IWindowHandler& windowHandler); // the player has tapped it away

    ::SceneController& SceneController;
    bool _isLoaded = false;

private:
    void MuteSounds(bool isMute);

    bool _hasFailed = false;
    WindowType _cover = WindowType::LoadingWindow;

    SessionDataHolder& _sessionDataHolder;
    AudioEventSystem& _audioSystem;
};
