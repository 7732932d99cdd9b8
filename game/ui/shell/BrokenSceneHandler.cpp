/*
 * Checks each newly loaded scene for an ILoader and steps in when the active one has none. A
 * broken level leads back to the menu, where an error popup is opened. A broken menu ends in
 * GiveUp, as the popup has no working scene to appear in.
 */
#include "game/ui/shell/BrokenSceneHandler.h"

#include "engine/platform/Application.h"
#include "game/core/constants/Const.h"
#include "game/core/flow/ILoader.h"
#include "game/core/flow/SceneController.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/shell/ErrorPopupData.h"

BrokenSceneHandler::BrokenSceneHandler(
    SceneController& sceneController, SceneManager& sceneManager, IWindowHandler& windowHandler)
    : _sceneController(sceneController)
    , _sceneManager(sceneManager)
    , _windowHandler(windowHandler)
{
    sceneController.LoadedSceneEvent.Add(this, &BrokenSceneHandler::HandleSceneLoaded);
}

void BrokenSceneHandler::HandleSceneLoaded(const std::string& name)
{
    // With no active level, just the menu counts as asked for; other scenes are left alone.
    const bool isRequested = !_sceneController.ActiveLevelName().empty() || name == Scenes::MenuScene;
    // A scene that is no longer the active one is ignored, since CanStart looks at the active
    // scene and would judge the wrong one.
    if (!isRequested || name != _sceneController.ActiveSceneName() || CanStart())
        return;
    Log::Error("the scene " + name + " can't start: it has no loader");
    if (name != Scenes::MenuScene)
        ReturnToMenu();
    else
        GiveUp(); // there is nowhere to go back to
}

void BrokenSceneHandler::GiveUp()
{
    Application::Current()->GiveUp("The game's menu can't be opened, since files of the game are missing or damaged. "
                                   "Install the game anew. Your saves stay as they are.");
}

bool BrokenSceneHandler::CanStart() const
{
    // Starts as false, so a lookup that fails before the assignment counts as having no loader.
    bool hasLoader = false;
    Log::Guard([&] { hasLoader = _sceneManager.GetActive()->GetContainer().Find<ILoader>() != nullptr; });
    return hasLoader;
}

Task<> BrokenSceneHandler::ReturnToMenu()
{
    co_await NextFrame(); // the scene is still being opened
    _sceneController.LoadMainMenu();
    // The popup has to wait for the menu, or it would be opened in the scene that is being left.
    co_await Until([this] { return _sceneController.IsMainMenu(); });
    _windowHandler.OpenWindow(WindowType::ErrorPopup, ErrorPopupData{LocalizationTerms::POP_TEXT_ERROR_FATAL()});
}
