/*
 * Starts the eavesdropping game from a button, closes the cheat panel for it, and opens the panel
 * again when the game ends or does not start. Inject has to come before OnWake, which subscribes
 * to the ending only if a facade is already there.
 */
#include "game/devtools/cheats/CheatMiniGamesTabView.h"

#include "game/minigames/IMinigameFacade.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(CheatMiniGamesTabView)

void CheatMiniGamesTabView::Inject(std::vector<IMinigameFacade*> facades)
{
    // The first facade of the right type is kept; further ones are passed over.
    for (IMinigameFacade* each : facades)
        if (_eavesdroppingFacade == nullptr && each->Type() == FacadeMinigame::Eavesdropping)
            _eavesdroppingFacade = each;
}

void CheatMiniGamesTabView::OnWake()
{
    TabView::OnWake();
    if (_eavesdroppingFacade != nullptr)
        _eavesdroppingFacade->EndGameEvent.Add(this, [this](EndGameReason) { OpenPanel(); });
    _eavesdropping->clicked.Add(this, &CheatMiniGamesTabView::StartMinigameEavesdropping);
}

void CheatMiniGamesTabView::StartMinigameEavesdropping()
{
    if (_eavesdroppingFacade == nullptr)
        return Log::Error("Unknown type " + Records::EnumToText(FacadeMinigame::Eavesdropping));
    StartGame();
}

// The panel is out of the way while it runs.
Task<> CheatMiniGamesTabView::StartGame()
{
    // The start is asked for before the panel closes, but its result is awaited afterwards, so the
    // panel does not stay open during the wait.
    const Task<bool> starting = _eavesdroppingFacade->StartGame();
    _windowHandler->CloseWindow(WindowType::CheatPanel);
    if (!co_await starting)
        OpenPanel();
}

void CheatMiniGamesTabView::OpenPanel()
{
    // A failed start and the end of a game both lead here, so a panel that is open or opening is
    // left alone.
    if (!_windowHandler->IsOpenOrOpening(WindowType::CheatPanel))
        _windowHandler->OpenWindow(WindowType::CheatPanel);
}
