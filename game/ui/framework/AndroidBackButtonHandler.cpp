/*
 * Decides what a release of the back key does: a taker consumes it, the modal windows on top are
 * closed, or the question whether to leave the game is opened. Initialize subscribes this object
 * and Dispose has to undo that with the same key and method before the object goes. OnPressEscape
 * works through the cases in a fixed order and asks CanClose which windows may be dismissed.
 */
#include "game/ui/framework/AndroidBackButtonHandler.h"

#include "engine/input/Input.h"
#include "game/ui/framework/IWindowController.h"
#include "game/ui/framework/WindowType.h"

AndroidBackButtonHandler::AndroidBackButtonHandler(IWindowHandler& windowHandler,
    GameScripts::Configs::IConfigHolder& configHolder, InputManagerBase& inputManager,
    std::vector<IBackKeyTaker*> takers)
    : _windowHandler(windowHandler)
    , _configHolder(configHolder)
    , _inputManager(inputManager)
    , _takers(std::move(takers))
{
}

void AndroidBackButtonHandler::Initialize()
{
    _inputManager.SubscribeBtnUp(KeyCode(Input::backKey), this, &AndroidBackButtonHandler::OnPressEscape);
}

void AndroidBackButtonHandler::Dispose()
{
    _inputManager.UnSubscribeBtnUp(KeyCode(Input::backKey), this, &AndroidBackButtonHandler::OnPressEscape);
}

void AndroidBackButtonHandler::OnPressEscape()
{
    if (Input::IsInterrupted())
        return; // nobody has let it go
    // The search stops at the first taker that answers true, so the order of the list is the
    // priority and later takers don't hear of that press.
    if (std::any_of(_takers.begin(), _takers.end(), [](IBackKeyTaker* each) { return each->TakeBackKey(); }))
        return;
    // This gate also stands before the closing of popups: until the configuration is there, or
    // with isShowExitPopup off, the key has no effect beyond the takers. While the question is
    // open or on its way, a second press doesn't stack another.
    if (!_configHolder.IsInit() || !_configHolder.CommonConfig().isShowExitPopup
        || _windowHandler.IsOpenOrOpening(WindowType::ExitAppPopup))
        return;
    // A message may lie above the window that is meant.
    if (const IWindowController* top = _windowHandler.GetTopWindow(); top && top->Type() == WindowType::PopupText)
        _windowHandler.CloseWindow(WindowType::PopupText);
    // The top window is read anew, since closing the message may have uncovered a different one.
    if (!CanClose(_windowHandler.GetTopWindow()))
    {
        // While it loads, nobody would see the question before the level begins.
        constexpr std::array covers
            = {WindowType::Preloader, WindowType::LoadingWindow, WindowType::SpaceArcadeLoadingWindow};
        if (std::none_of(covers.begin(), covers.end(), [this](WindowType each) { return _windowHandler.IsOpen(each); }))
            _windowHandler.OpenWindow(WindowType::ExitAppPopup);
        return;
    }
    // The handler below refers to the local hasOpened, so the subscription must not outlast this
    // call; its owner is therefore a local too.
    Object listener;
    bool hasOpened = false; // what a closing window shows in its place is for another press
    _windowHandler.OpenWindowEvent().Add(&listener, [&](WindowType) { hasOpened = true; });
    // Closes from the top down. With popup B over popup A over a window that isn't modal, it
    // closes B, then A, then stops. The variable top remembers the window closed last: if that one
    // is still on top afterwards, the loop ends instead of running for ever.
    for (const IWindowController* top = nullptr;
         !hasOpened && CanClose(_windowHandler.GetTopWindow()) && top != _windowHandler.GetTopWindow();)
    {
        top = _windowHandler.GetTopWindow();
        _windowHandler.CloseWindow(top->Type());
    }
}

// Null, which means that no window is open, counts as not closable, so the caller may use the
// window once this is true.
bool AndroidBackButtonHandler::CanClose(const IWindowController* window) const
{
    return window != nullptr && Contains(window->View().Attributes(), WindowAttribute::Modal)
        && std::find(_exceptionWindows.begin(), _exceptionWindows.end(), window->Type()) == _exceptionWindows.end();
}
