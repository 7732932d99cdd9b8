#pragma once

#include "game/ui/framework/Controller.h"

class AnalyticProvider;
class FinishGamePanel;
class GameProgressCtrl;
class SceneController;
class TimeManager;
struct IAdvertisementHandler;

namespace FinishGamePanelEvents
{
    enum class BtnType
    {
        Menu = 0,
        Rate = 1,
        Fb = 2,
        Insta = 3,
        YouTube = 4,
        TicTok = 5,
        Discord = 6,
        ZuzeRuze = 7
    };
    BOOST_DESCRIBE_ENUM(BtnType, Menu, Rate, Fb, Insta, YouTube, TicTok, Discord, ZuzeRuze)
    struct IBtnClick : IEvent<IBtnClick, BtnType>
    {
    };
}

class FinishGamePanelView : public ViewUi<FinishGamePanel, FinishGamePanelEvents::IBtnClick>
{
public:
    struct Way
    {
        Ref<::Button> Button;
        FinishGamePanelEvents::BtnType Kind = FinishGamePanelEvents::BtnType::Menu;
    };
    Task<> Initialize() override;

private:
    Ref<Button> _rateBtn, _zuzeRuzeButton;
    std::vector<Way> _otherButtons; // a link without a page isn't shown
    BOOST_DESCRIBE_CLASS(FinishGamePanelView, (ScenarioView), (), (), (_rateBtn, _zuzeRuzeButton, _otherButtons))
};
BOOST_DESCRIBE_STRUCT(FinishGamePanelView::Way, (), (Button, Kind))

// The other look of `FinishGame`: the story is over, and goes on in the city.
class FinishGamePanel : public Extends<Controller<FinishGamePanelView>, FinishGamePanelEvents::IBtnClick>
{
public:
    FinishGamePanel(FinishGamePanelView& view, IWindowHandler& windowHandler, SceneController& sceneController,
        AnalyticProvider& analyticProvider, TimeManager& timeManager, IAdvertisementHandler& ads,
        GameProgressCtrl& gameProgressCtrl);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<FinishGamePanelEvents::IBtnClick>, FinishGamePanelEvents::BtnType button) override;

private:
    Task<> ShowAdvert();

    SceneController& _sceneController;
    AnalyticProvider& _analyticProvider;
    TimeManager& _timeManager;
    IAdvertisementHandler& _ads;
    GameProgressCtrl& _gameProgressCtrl;
};
