/*
 * Runs the start and end of a lever game and binds its parts together. Prepare brings up view and
 * window, ShowResult and Clear pass the end on as states, and the handlers do the rest on hearing
 * those states.
 */
#include "game/minigames/lever/MinigameLeverFacade.h"

#include "game/minigames/lever/MinigameLeverView.h"

using GameState = MinigameLever::GameStateDto::GameState;

MinigameLeverFacade::MinigameLeverFacade(MinigameHelper& minigameHelper, MinigameLeverDataHolder& dataHolder,
    MinigameLeverViewHandler& viewHandler, MinigameLeverUIHandler& uiHandler)
    : Extends(FacadeMinigame::Lever, minigameHelper)
    , _dataHolder(dataHolder)
    , _viewHandler(viewHandler)
    , _uiHandler(uiHandler)
{
}

Task<bool> MinigameLeverFacade::Prepare()
{
    _dataHolder.Reset();
    // Stands until ShowResult replaces it, so Clear reports Close if no result has been shown.
    _result = EndGameReason::Close;
    Helper.HideInterface();
    _dataHolder.SetState(GameState::Starting);
    // Without a view the player isn't disabled and no window is opened.
    if (!co_await _viewHandler.Spawn())
        co_return false;
    Helper.DisablePlayer();
    co_return co_await _uiHandler.Open();
}

void MinigameLeverFacade::ShowResult(EndGameReason reason)
{
    _dataHolder.SetState(GameState::Ending, _result = reason);
}

void MinigameLeverFacade::Clear() { _dataHolder.SetState(GameState::Ended, _result); }

void MinigameLeverInstaller::Install(Container& container)
{
    container.BindWithInterfaces<MinigameLeverFacade>();
    container.Bind<MinigameLeverDataHolder>().To<MinigameLeverDataHolder>();
    // Eager, because these handlers subscribe in their constructors: one that was built late would
    // miss the states raised before.
    container.Bind<MinigameLeverProgressHandler>().To<MinigameLeverProgressHandler>().Eager();
    container.Bind<MinigameLeverWorldHandler>().To<MinigameLeverWorldHandler>().Eager();
    container.Bind<MinigameLeverTimeHandler>().To<MinigameLeverTimeHandler>().Eager();
    container.Bind<MinigameLeverViewHandler>().To<MinigameLeverViewHandler>().Eager();
    container.Bind<MinigameLeverUIHandler>().To<MinigameLeverUIHandler>().Eager();
    container.Bind<MinigameLeverSafetyHandler>().To<MinigameLeverSafetyHandler>().Eager();
    container.Bind<MinigameLeverPlayerShockHandler>().To<MinigameLeverPlayerShockHandler>().Eager();
    container.Bind<LeverMinigameSoundHandler>().To<LeverMinigameSoundHandler>().Eager();
}
