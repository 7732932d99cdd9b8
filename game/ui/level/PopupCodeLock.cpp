/*
 * Runs the keypad window for one code lock. Digits are stored in the lock's own EnteredCode, and
 * the same text goes to the window and to the lock's display. Accept lets the lock check the code;
 * a wrong one comes back through OnIncorrectCode, which shows "WRONG" for two seconds. While
 * _cancellation is set, that message is up and ReturnLater is waiting to restore the default
 * display.
 */
#include "game/ui/level/PopupCodeLock.h"

#include "game/core/audio/AudioEventSystem.h"
#include "game/core/pause/TimeManager.h"
#include "game/ui/framework/WindowEvents.h"
#include "game/ui/framework/WindowType.h"

using namespace PopupCodeLockEvents;

REGISTER_COMPONENT(PopupCodeLockView)

namespace
{
    const std::string codeText = "CODE", wrongText = "WRONG";
    const std::string keySound = "event:/Interactable/CodeLock/CodeLockButton";
    constexpr Color green{0.3230057f, 1, 0, 1}, red{0.8f, 0, 0, 1};
}

Task<> PopupCodeLockView::Initialize()
{
    co_await ScenarioView::Initialize();
    // The key is captured by copy, and its value is read at the click, not here.
    for (const Ref<CodeLockButton>& key : _codeLockNumberButtons)
        key->Button()->clicked.Add(this, [this, key] { Event2(key->Value()); });
    _codeLockClearButtons->Button()->clicked.Add(this, [this] { Event1(BtnType::Clear); });
    _codeLockAcceptButtons->Button()->clicked.Add(this, [this] { Event1(BtnType::Accept); });
    OnClick(_closeBtn, [this] { Event1(BtnType::Close); });
}

void PopupCodeLockView::SetupDisplay(const std::string& text, const Color& color)
{
    SetDisplayText(text);
    SetDisplayColor(color);
}

PopupCodeLock::PopupCodeLock(PopupCodeLockView& view, ::IWindowHandler& windowHandler, IAudioSystem& audioSystem,
    AnalyticProvider& analyticProvider, TimeManager& timeManager)
    : Extends(view, windowHandler)
    , _audioSystem(audioSystem)
    , _analyticProvider(analyticProvider)
    , _timeManager(timeManager)
{
}

void PopupCodeLock::Open(const std::any& openData)
{
    _analyticProvider.GetEvent<IOpenWindowDesignAe>().Publish(Type());
    Opening.Pause(_timeManager);
    const auto* data = std::any_cast<Ref<ICodeLock>>(&openData);
    _currentLockCode = data == nullptr ? nullptr : *data;
    // Without a lock the window stays open with its keys inert, and only the close button works.
    if (!_currentLockCode)
        return Log::Error("No assigned code lock to a code lock panel");
    Opening.AtEnd([this] { EndWrong(); }); // not at the next lock
    Opening.Listen(_currentLockCode->OnIncorrectCode, this, &PopupCodeLock::OnIncorrectCode);
    // Also clears the lock, so each opening starts with no digits entered.
    SetDefaultDisplay();
}

void PopupCodeLock::SetDefaultDisplay()
{
    _cancellation.reset();
    ConcreteView.SetupDisplay(codeText, green);
    _currentLockCode->DisplayText(codeText);
    _currentLockCode->Clear();
}

void PopupCodeLock::DisplayText()
{
    std::string digits;
    // Entered digits 1, 0 and 7 become "107".
    for (const int digit : _currentLockCode->EnteredCode())
        digits += std::to_string(digit);
    ConcreteView.SetDisplayText(digits);
    _currentLockCode->DisplayText(digits);
}

void PopupCodeLock::OnEvent(EventTag<IBtnNumberClick>, int digit)
{
    if (!_currentLockCode)
        return;
    // Comes before the digit is stored, because ending the message clears the entered code and
    // would wipe the new digit too.
    EndWrong();
    // Digits past the code's length are ignored: with a code of four, a fifth press changes
    // nothing but still plays the sound.
    if (_currentLockCode->EnteredCode().size() < _currentLockCode->Code().size())
        _currentLockCode->EnteredCode().push_back(digit);
    DisplayText();
    _audioSystem.PlaySound(keySound);
}

void PopupCodeLock::OnEvent(EventTag<IBtnClick>, BtnType button)
{
    // Tested before the lock, so the window can be closed without one.
    if (button == BtnType::Close)
        return WindowHandler.CloseWindow(WindowType::PopupCodeLock);
    if (!_currentLockCode)
        return;
    if (button == BtnType::Accept)
        AcceptBtnClick();
    else
        ClearBtnClick();
}

void PopupCodeLock::AcceptBtnClick()
{
    // Cancels a running wait before the lock can report another wrong code; otherwise the old wait
    // would cut the new message short.
    EndWrong();
    _currentLockCode->EnterCode();
}

void PopupCodeLock::ClearBtnClick()
{
    _currentLockCode->Clear();
    DisplayText();
    _audioSystem.PlaySound(keySound);
}

void PopupCodeLock::EndWrong()
{
    if (!_cancellation)
        return;
    // Cancelled before the reset, so the waiting ReturnLater doesn't clear digits typed since.
    _cancellation->Cancel();
    _cancellation.reset();
    if (_currentLockCode)
        SetDefaultDisplay();
}

void PopupCodeLock::OnIncorrectCode()
{
    ConcreteView.SetupDisplay(wrongText, red);
    _currentLockCode->DisplayText(wrongText);
    _cancellation.emplace();
    ReturnLater(*_cancellation);
}

Task<> PopupCodeLock::ReturnLater(Cancellation cancellation)
{
    // Waits in real seconds, as Open has paused the game.
    co_await RealSeconds(2).Unless(cancellation);
    // A cancelled wait also ends here and must change nothing.
    if (!cancellation.IsCancelled() && _currentLockCode)
        SetDefaultDisplay();
}
