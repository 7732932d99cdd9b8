#include "game/ui/shell/FinishGamePanel.h"

#include "game/core/constants/Const.h"
#include "game/core/flow/GameProgressCtrl.h"
#include "game/core/pause/TimeManager.h"
#include "game/services/ads/IAdvertisementHandler.h"

using FinishGamePanelEvents::BtnType;

REGISTER_COMPONENT(FinishGamePanelView)

Task<> FinishGamePanelView::Initialize()
{
    OnClick(_menuBtn, [this] { Event1(BtnType::Menu); });
    OnClick(_zuzeRuzeButton, [this] { Event1(BtnType::ZuzeRuze); });
    co_return;
}

FinishGamePanel::FinishGamePanel(FinishGamePanelView& view, ::IWindowHandler& windowHandler,
    SceneController& sceneController, TimeManager& timeManager, IAdvertisementHandler& ads,
    GameProgressCtrl& gameProgressCtrl)
    : Extends(view, windowHandler)
    , _sceneController(sceneController)
    , _timeManager(timeManager)
    , _ads(ads)
    , _gameProgressCtrl(gameProgressCtrl)
{
}

void FinishGamePanel::Open(const std::any&)
{
    Opening.Pause(_timeManager);
    ShowAdvert();
}

Task<> FinishGamePanel::ShowAdvert()
{
    co_await NextFrame();
    _ads.ShowInterstitialAsync(AdPlacement::game_over);
}

void FinishGamePanel::OnEvent(EventTag<FinishGamePanelEvents::IBtnClick>, BtnType button)
{
    if (button == BtnType::ZuzeRuze)
        return _gameProgressCtrl.ContinueLevel(Scenes::ZuzeRuze);
    _sceneController.LoadMainMenu();
    Close();
}
