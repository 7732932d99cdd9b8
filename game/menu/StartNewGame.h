/*
 * Declares the question before a new game as a view and a controller, joined by an event that says
 * Yes or Close. What Yes does is chosen by the data passed to Open.
 */
#pragma once

#include "game/core/flow/GameProgressCtrl.h"
#include "game/ui/framework/Controller.h"

struct StartNewGamePopupData
{
    // Runs after the popup has been closed, and on Yes alone. Left empty, GameProgressCtrl starts
    // the game.
    std::function<void()> OnComplete; // instead of a plain new game
};

class StartNewGame;
namespace StartNewGameEvents
{
    enum class BtnType
    {
        Close = 0,
        Yes = 1
    };
    struct IBtnClick : IEvent<IBtnClick, BtnType>
    {
    };
}

class StartNewGameView : public ViewUi<StartNewGame, StartNewGameEvents::IBtnClick>
{
public:
    Task<> Initialize() override;

private:
    // All but _yesBtn send Close, the backdrop included.
    Ref<Button> _yesBtn, _noButton, _closeBtn, _backPanel;
    BOOST_DESCRIBE_CLASS(StartNewGameView, (ScenarioView), (), (), (_yesBtn, _noButton, _closeBtn, _backPanel))
};

// Asks before progress is thrown away. Opened with a StartNewGamePopupData or nothing.
class StartNewGame : public Extends<Controller<StartNewGameView>, StartNewGameEvents::IBtnClick>
{
public:
    StartNewGame(StartNewGameView& view, IWindowHandler& windowHandler, GameProgressCtrl& gameProgressCtrl);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<StartNewGameEvents::IBtnClick>, StartNewGameEvents::BtnType button) override;

private:
    GameProgressCtrl& _gameProgressCtrl;
    StartNewGamePopupData _popupData;
};
