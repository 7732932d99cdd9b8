#pragma once

#include "game/core/pause/TimeManager.h"
#include "game/ui/framework/Controller.h"

class ExitAppPopup;
struct IAdvertisementHandler;
namespace ExitAppPopupEvents
{
    enum class BtnType
    {
        Close = 0,
        Exit = 1
    };
    struct IBtnClick : IEvent<IBtnClick, BtnType>
    {
    };
}

class ExitAppPopupView : public ViewUi<ExitAppPopup, ExitAppPopupEvents::IBtnClick>
{
public:
    Task<> Initialize() override;

private:
    Ref<Button> closeBtn, noBtn, okBtn;
    BOOST_DESCRIBE_CLASS(ExitAppPopupView, (ScenarioView), (), (), (closeBtn, noBtn, okBtn))
};

// Asks whether the player wants to leave the game.
class ExitAppPopup : public Extends<Controller<ExitAppPopupView>, ExitAppPopupEvents::IBtnClick>
{
public:
    ExitAppPopup(ExitAppPopupView& view, IWindowHandler& windowHandler, TimeManager& timeManager,
        IAdvertisementHandler& advertisementHandler);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<ExitAppPopupEvents::IBtnClick>, ExitAppPopupEvents::BtnType button) override;

private:
    TimeManager& _timeManager;
    IAdvertisementHandler& _advertisementHandler;
};
