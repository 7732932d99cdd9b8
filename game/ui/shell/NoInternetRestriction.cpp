/*
 * Opens a window that pauses the game when the connection has been gone too long, and offers a
 * separate button that opens an information window. Each view turns a click on its button into
 * Event1, and its controller answers in OnEvent, reporting the press to analytics before it acts.
 * InternetCheckerUiLoader opens the pausing window whenever the checker's time-out event fires,
 * from its construction until Dispose.
 */
#include "game/ui/shell/NoInternetRestriction.h"

#include "engine/ui/Controls.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/constants/Const.h"
#include "game/services/InternetCheckerController.h"
#include "game/ui/framework/UiScenarioHelper.h"
#include "game/ui/framework/WindowBuilder.h"
#include "game/ui/framework/WindowEvents.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(NoInternetRestrictionView)
REGISTER_COMPONENT(NoInternetNotifierView)

Task<> NoInternetRestrictionView::Initialize()
{
    OnClick(_gotItBtn, [this] { Event1(); });
    co_return;
}

void NoInternetRestrictionView::Show()
{
    UiScenarioHelper::ScaleFadeIn(*_tint, *_windowRoot, Const::PopupFadeInOutTime);
    Infrastructure().AudioSystem.PlaySound("event:/UI/InventoryUI/ShowInventory");
}

NoInternetRestriction::NoInternetRestriction(NoInternetRestrictionView& view, ::IWindowHandler& windowHandler,
    AnalyticProvider& analyticProvider, TimeManager& timeManager)
    : Extends(view, windowHandler)
    , _analyticProvider(analyticProvider)
    , _timeManager(timeManager)
{
}

void NoInternetRestriction::Open(const std::any&)
{
    // The pause is taken through Opening, and no method of this class ends it by hand: OnEvent
    // only reports the press and closes.
    Opening.Pause(_timeManager);
    ConcreteView.Show();
}

void NoInternetRestriction::OnEvent(EventTag<NoInternetRestrictionEvents::ICloseBtnClick>)
{
    TellButton(_analyticProvider, Type(), ButtonId::GotIt);
    Close();
}

Task<> NoInternetNotifierView::Initialize()
{
    OnClick(_noInetButton, [this] { Event1(); });
    co_return;
}

NoInternetNotifier::NoInternetNotifier(
    NoInternetNotifierView& view, ::IWindowHandler& windowHandler, AnalyticProvider& analyticProvider)
    : Extends(view, windowHandler)
    , _analyticProvider(analyticProvider)
{
}

void NoInternetNotifier::OnEvent(EventTag<NoInternetNotifierEvents::INoInetBtnClick>)
{
    // Unlike the restriction, this controller doesn't close on its press, so the button stays and
    // can be pressed again.
    TellButton(_analyticProvider, Type(), ButtonId::NoInternet);
    WindowHandler.OpenWindow(WindowType::NoInternetInfo);
}

InternetCheckerUiLoader::InternetCheckerUiLoader(
    InternetCheckerController& internetCheckerController, IWindowHandler& windowHandler)
    : _internetCheckerController(internetCheckerController)
    , _windowHandler(windowHandler)
{
    _internetCheckerController.OnNoInternetTimeOutEvent.Add(this, &InternetCheckerUiLoader::ShowNoInternetRestriction);
}

void InternetCheckerUiLoader::Dispose()
{
    // Must name the same object and method as the Add in the constructor, or the event would go on
    // calling a loader that is gone.
    _internetCheckerController.OnNoInternetTimeOutEvent.Remove(
        this, &InternetCheckerUiLoader::ShowNoInternetRestriction);
}
