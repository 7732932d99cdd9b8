/*
 * Brings the player into the flight and out of it again. Load waits until the screen is uncovered,
 * or until the processes are through, and then has the cinematics controller either start the
 * flight at once or play the introduction first. The end of that cinematic opens the tutorial and
 * then starts the flight. After the last wave PlayEndCinematic is called from outside, and its own
 * end opens the closing window.
 */
#include "game/levels/space/flow/Level4Loader.h"

#include "game/core/constants/Const.h"
#include "game/core/flow/ProcessController.h"
#include "game/data/records/CommonDataHolder.h"
#include "game/level/cinematics/BaseCinematic.h"
#include "game/levels/space/ship/PlayerSpaceshipHolder.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

void Level4CinematicsController::PlayStartCinematic()
{
    _cinematics.startCinematic->CinematicEnd.Add(this, [this] { HandleStartCinematicEnd(); });
    _cinematics.startCinematic->Play(CinematicSource::QuestIntro);
}

Task<> Level4CinematicsController::HandleStartCinematicEnd()
{
    _cinematics.startCinematic->GetObject().SetActive(false);
    co_await _windowHandler.OpenWindowAndWait(WindowType::TutorialWindowLevel4); // it pauses the game
    StartFlight();
}

void Level4CinematicsController::StartFlight()
{
    _audioSystem.PlayMusic("event:/Themes/Level4/LevelFourTheme");
    _playerSpaceShipFacade.StartGame();
}

void Level4CinematicsController::PlayEndCinematic()
{
    // Set before the cinematic plays, so that IsUnsaved already answers false while it runs.
    _hasLanded = true;
    // A name other than Level4, or none at all, stays as it is.
    if (auto& last = _playerDataHolder.Data().lastLevelName; last == Scenes::Level4)
        last = Scenes::ZuzeRuze; // he has landed: whoever quits now goes on there
    _cinematics.endCinematic->CinematicEnd.Add(this, &Level4CinematicsController::HandleEndCinematicEnd);
    _cinematics.endCinematic->Play(CinematicSource::QuestFinal);
}

void Level4CinematicsController::HandleEndCinematicEnd()
{
    _cinematics.endCinematic->GetObject().SetActive(false);
    _windowHandler.OpenWindow(WindowType::FinishGame);
}

Level4Loader::Level4Loader(PlayerDataHolder& playerDataHolder, ::SceneController& sceneController,
    AudioEventSystem& audioSystem, CommonDataHolder& commonDataHolder, SessionDataHolder& sessionDataHolder,
    Level4CinematicsController& level4CinematicsController, IWindowHandler& windowHandler,
    ProcessController& processController)
    : Extends(playerDataHolder, sceneController, sessionDataHolder, audioSystem)
    , _commonDataHolder(commonDataHolder)
    , _level4CinematicsController(level4CinematicsController)
    , _windowHandler(windowHandler)
    , _processController(processController)
{
}

Task<> Level4Loader::Load()
{
    const bool isCovered = !SceneController.ActiveLevelName().empty(); // else the game has started right here
    if (isCovered)
        co_await Cover(_windowHandler);
    _isLoaded = true;
    if (isCovered)
        co_await UntilUncovered(_windowHandler);
    else
    {
        co_await Until([this] { return _processController.IsProcessed(); });
        HandleCloseLoadingPopup();
    }
    // The count is read before it is raised: 0 plays the introduction and leaves 1, so the next
    // entry starts the flight at once. An introduction that is broken off counts as well.
    if (_commonDataHolder.Data().amountEntranceInLevel4OnMode++ == 0)
        _level4CinematicsController.PlayStartCinematic();
    else
        _level4CinematicsController.StartFlight();
    // PlayStartCinematic doesn't wait for its cinematic, so this can be reached while the
    // introduction is still running.
    BaseLevelLoader::Initialize();
}
