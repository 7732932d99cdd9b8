/*
 * Asks for a yes before a new game starts, then runs the opener's callback or the plain start.
 */
#include "game/menu/StartNewGame.h"

#include "engine/ui/Controls.h"

using StartNewGameEvents::BtnType;

REGISTER_COMPONENT(StartNewGameView)

Task<> StartNewGameView::Initialize()
{
    OnClick(_yesBtn, [this] { Event1(BtnType::Yes); });
    for (const Ref<Button>& button : {_noButton, _closeBtn, _backPanel})
        OnClick(button, [this] { Event1(BtnType::Close); });
    co_return;
}

StartNewGame::StartNewGame(StartNewGameView& view, IWindowHandler& windowHandler, GameProgressCtrl& gameProgressCtrl)
    : Extends(view, windowHandler)
    , _gameProgressCtrl(gameProgressCtrl)
{
}

void StartNewGame::Open(const std::any& openData)
{
    const auto* data = std::any_cast<StartNewGamePopupData>(&openData);
    // Replaced at each opening, so an earlier opener's callback can't linger.
    _popupData = data == nullptr ? StartNewGamePopupData() : *data;
}

void StartNewGame::OnEvent(EventTag<StartNewGameEvents::IBtnClick>, BtnType button)
{
    // Taken out before Close, so it outlives the popup's data; any answer but Yes drops it
    // uncalled.
    const auto start = std::exchange(_popupData, {}).OnComplete;
    Close();
    if (button == BtnType::Yes)
        start ? start() : _gameProgressCtrl.StartNewGame();
}
