/*
 * Declares the keypad window. The view reports digits and the other buttons as two separate
 * events, and the controller handles each in its own OnEvent. The controller keeps no digits
 * itself: they live in the lock it was opened with.
 */
#pragma once

#include "game/level/locks/ICodeLock.h"
#include "game/ui/framework/Controller.h"
#include "game/ui/level/CodeLockButton.h"

class AnalyticProvider;
class PopupCodeLock;
class TimeManager;
struct IAudioSystem;

namespace PopupCodeLockEvents
{
    enum class BtnType
    {
        Close = 0,
        Accept = 1,
        Clear = 2
    };
    struct IBtnClick : IEvent<IBtnClick, BtnType>
    {
    };
    // The argument is the key's value, which is stored as a digit of the code.
    struct IBtnNumberClick : IEvent<IBtnNumberClick, int>
    {
    };
}

class PopupCodeLockView
    : public ViewUi<PopupCodeLock, PopupCodeLockEvents::IBtnClick, PopupCodeLockEvents::IBtnNumberClick>
{
public:
    Task<> Initialize() override;
    void SetDisplayText(const std::string& text) { _displayText->SetText(text); }
    void SetDisplayColor(const Color& color) { _displayText->SetColor(color); }
    // Sets text and colour together, whereas SetDisplayText alone keeps the current colour.
    void SetupDisplay(const std::string& text, const Color& color);

private:
    Ref<Text> _displayText;
    Ref<Button> _closeBtn;
    std::vector<Ref<CodeLockButton>> _codeLockNumberButtons;
    Ref<CodeLockButton> _codeLockClearButtons, _codeLockAcceptButtons;
    BOOST_DESCRIBE_CLASS(PopupCodeLockView, (ScenarioView), (), (),
        (_displayText, _closeBtn, _codeLockNumberButtons, _codeLockClearButtons, _codeLockAcceptButtons))
};

// The keypad. It opens with a Ref<ICodeLock>, which checks what is typed and closes it. The game pauses meanwhile.
class PopupCodeLock : public Extends<Controller<PopupCodeLockView>, PopupCodeLockEvents::IBtnClick,
                          PopupCodeLockEvents::IBtnNumberClick>
{
public:
    PopupCodeLock(PopupCodeLockView& view, ::IWindowHandler& windowHandler, IAudioSystem& audioSystem,
        AnalyticProvider& analyticProvider, TimeManager& timeManager);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<PopupCodeLockEvents::IBtnClick>, PopupCodeLockEvents::BtnType button) override;
    void OnEvent(EventTag<PopupCodeLockEvents::IBtnNumberClick>, int digit) override;

private:
    // Also empties the entered code, so it isn't just a matter of display.
    void SetDefaultDisplay();
    void DisplayText();
    void OnIncorrectCode();
    void EndWrong(); // a key is pressed while it is shown
    void AcceptBtnClick();
    void ClearBtnClick();
    // Takes its token by value, because the member may be reset while it waits.
    Task<> ReturnLater(Cancellation cancellation);

    IAudioSystem& _audioSystem;
    AnalyticProvider& _analyticProvider;
    TimeManager& _timeManager;
    // Null when the window was opened without a lock; the handlers check it before using it.
    Ref<ICodeLock> _currentLockCode;
    // Empty means no wait is pending, and EndWrong then does nothing.
    std::optional<Cancellation> _cancellation; // "WRONG" is shown
};
