/*
 * Declares the panel shown when the game has been finished: a view with two buttons and a
 * controller that receives both through one event, whose BtnType argument tells them apart. The
 * controller owns none of its helpers; it keeps references to them, so they have to live at least
 * as long as the panel does.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "game/ui/framework/Controller.h"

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
        ZuzeRuze = 7
    };
    struct IBtnClick : IEvent<IBtnClick, BtnType>
    {
    };
}

class FinishGamePanelView : public ViewUi<FinishGamePanel, FinishGamePanelEvents::IBtnClick>
{
public:
    Task<> Initialize() override;

private:
    // A control added here has to be named in the describe macro below as well, or code that walks
    // the described members will not find it.
    Ref<Button> _menuBtn, _zuzeRuzeButton;
    BOOST_DESCRIBE_CLASS(FinishGamePanelView, (ScenarioView), (), (), (_menuBtn, _zuzeRuzeButton))
};

// The story is told: the ship has landed. The city behind it is open.
class FinishGamePanel : public Extends<Controller<FinishGamePanelView>, FinishGamePanelEvents::IBtnClick>
{
public:
    FinishGamePanel(FinishGamePanelView& view, IWindowHandler& windowHandler, SceneController& sceneController,
        TimeManager& timeManager, IAdvertisementHandler& ads, GameProgressCtrl& gameProgressCtrl);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<FinishGamePanelEvents::IBtnClick>, FinishGamePanelEvents::BtnType button) override;

private:
    Task<> ShowAdvert();

    SceneController& _sceneController;
    TimeManager& _timeManager;
    IAdvertisementHandler& _ads;
    GameProgressCtrl& _gameProgressCtrl;
};
