/*
 * Carries the crane game through its stages. Prepare() finds the win point, copies the settings,
 * loads the view and opens the HUD; ShowResult() tells the handlers and then records the end;
 * Clear() takes everything down again. The state signal also comes back to the facade, which uses
 * it to end the working sound. The installer at the end binds the handlers that carry the rules.
 */
#include "game/minigames/crane/MinigameCraneFacade.h"

#include "game/core/audio/AudioEventSystem.h"
#include "game/core/scene/CrossSceneObjectsHolder.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/minigames/crane/MinigameCraneRules.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

using GameState = MinigameCrane::GameStateDto::GameState;

MinigameCraneFacade::MinigameCraneFacade(MinigameHelper& minigameHelper, MinigameCraneDataHolder& dataHolder,
    MinigameCraneViewController& viewController, IAudioSystem& audioSystem, IWindowHandler& windowHandler,
    CrossSceneObjectsHolder& crossSceneObjectsHolder, DifficultyDataHolder& difficultyDataHolder)
    : Extends(FacadeMinigame::Crane, minigameHelper)
    , _dataHolder(dataHolder)
    , _viewController(viewController)
    , _audioSystem(audioSystem)
    , _windowHandler(windowHandler)
    , _crossSceneObjectsHolder(crossSceneObjectsHolder)
    , _difficultyDataHolder(difficultyDataHolder)
{
    _dataHolder.GameStateChangeEvent.Add(this, &MinigameCraneFacade::OnGameStateChange);
}

Task<bool> MinigameCraneFacade::Prepare()
{
    SceneObject* winPoint = _crossSceneObjectsHolder.Get<SceneObject>("MinigameCraneWinPoint");
    // Checked before anything is hidden, played or loaded, so a refusal here leaves nothing to
    // undo.
    if (winPoint == nullptr)
        co_return false;
    _winPoint = *winPoint;
    // A copy for this game, so the correction below does not touch the difficulty settings.
    _config = _difficultyDataHolder.GetCurrentDifficultySettings().craneMinigameSettings;
    // A configured 0 becomes 1 and 3 stays 3. Starting with 0 would count as being out of health
    // at the first HpUpdatedEvent.
    _config.playerHealth = std::max(1, _config.playerHealth);
    _dataHolder.SetState(GameState::Start);
    _craneWork = _audioSystem.PlaySound("event:/VevoDozoVavar/MiniGameCrane/CraneWork");
    Helper.HideInterface();
    // Awaited while the city's crane is still visible, so its place is not empty during loading.
    co_await _viewController.Init();
    Helper.DisablePlayer();
    Helper.Hide("CityCrane"); // the game's own stands in its place
    co_return co_await _windowHandler.OpenWindowAndWait(WindowType::HudMinigameCrane);
}

void MinigameCraneFacade::ShowResult(EndGameReason reason)
{
    // Handlers stop their work on this signal before the state becomes Ended, so listeners to the
    // state find the game already at rest.
    ResultEvent.Raise(reason);
    _dataHolder.SetState(GameState::Ended, reason);
}

void MinigameCraneFacade::Clear()
{
    StopWorkSound();
    _viewController.Dispose();
    _windowHandler.CloseWindow(WindowType::HudMinigameCrane);
    _windowHandler.CloseWindow(WindowType::CraneMinigameTutorialWindow);
}

void MinigameCraneFacade::OnGameStateChange(MinigameCrane::GameStateDto state)
{
    // The sound covers only the Start stage; it falls silent when play begins, or at the end if
    // play never did.
    if (state.State != GameState::Start)
        StopWorkSound();
}

void MinigameCraneFacade::StopWorkSound()
{
    // Emptying the pointer first makes repeated calls harmless: both a state change and Clear()
    // come here, and the second finds null.
    if (const auto clip = std::exchange(_craneWork, nullptr))
        clip->Stop();
}

void MinigameCraneInstaller::Install(Container& container)
{
    container.BindWithInterfaces<MinigameCraneFacade>();
    // The handlers subscribe in their constructors, and nobody calls most of them directly. Eager
    // creation has them listening before the first StartGameEvent.
    container.Bind<MinigameCraneDataHolder>().To<MinigameCraneDataHolder>().Eager();
    container.Bind<MinigameCraneTickHandler>().To<MinigameCraneTickHandler>().Eager();
    container.Bind<MinigameCraneQuickTimeEventHandler>().To<MinigameCraneQuickTimeEventHandler>().Eager();
    container.Bind<MinigameCraneObstacleHandler>().To<MinigameCraneObstacleHandler>().Eager();
    container.Bind<MinigameCranePlayerHealthHandler>().To<MinigameCranePlayerHealthHandler>().Eager();
    container.Bind<MinigameCraneTutorialHandler>().To<MinigameCraneTutorialHandler>().Eager();
    container.Bind<MinigameCraneShaftInvulnerableHandler>().To<MinigameCraneShaftInvulnerableHandler>().Eager();
    container.Bind<MinigameCraneAdsHandler>().To<MinigameCraneAdsHandler>().Eager();
    container.Bind<MinigameCraneRebornHandler>().To<MinigameCraneRebornHandler>().Eager();
    BindDataHolder<MinigameCrane::TutorialData>(container);
    container.Bind<MinigameCraneViewController>().To<MinigameCraneViewController>();
}
