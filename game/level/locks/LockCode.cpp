/*
 * Runs a lock that opens by digits. OnWake fills _digits and OnStart writes them into the hint, so
 * the order matters. Interact opens the keypad, which fills _enteredCode and calls EnterCode; a
 * match leads to Open, and UnlockSequence releases the target a little later.
 */
#include "game/level/locks/LockCode.h"

#include "engine/base/Random.h"
#include "engine/scene/RegisterComponent.h"
#include "game/level/doors/DoorRegular.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(LockCode)

static std::string Join(const std::vector<int>& digits)
{
    std::string text;
    for (const int digit : digits)
        text += std::to_string(digit);
    return text;
}

void LockCode::OnWake()
{
    LockBase::OnWake();
    _digits.clear();
    for (const char digit : _code)
        _digits.push_back(digit - '0');
    // Draws digits only when no code is authored: an authored "12" stays two digits long and is
    // not filled up.
    while (_code.empty() && _digits.size() < 4)
        _digits.push_back(Random::Range(0, 10));
}

void LockCode::OnStart()
{
    if (_codeHintText)
        FillCodeTextHint(_digits);
}

void LockCode::FillCodeTextHint(const std::vector<int>& code)
{
    const auto has = [this](CodeFormat flag) { return (int(_format) & int(flag)) != 0; };
    std::string text = Join(code);
    // Earlier insertions shift the rest, hence the added (i - 1) separator lengths: 1234 with "-"
    // is cut at 1, 3 and 5 and becomes 1-2-3-4.
    if (has(CodeFormat::CharSeparate))
        for (std::size_t i = 1; i < code.size(); ++i)
            text.insert(i + (i - 1) * _separator.size(), _separator);
    // The middle is taken before the prefix is added, and rounds down: 12345 with "-" becomes
    // 12-345.
    if (has(CodeFormat::HalfSeparate))
        text.insert(text.size() / 2, _separator);
    if (has(CodeFormat::Prefix))
        text = _prefix + text;
    _codeHintText->SetText(text);
}

void LockCode::Interact()
{
    if (IsLocked())
        _windowHandler->OpenWindow(WindowType::PopupCodeLock, Ref<ICodeLock>(this));
    InvokeInteractEvent();
}

void LockCode::UpdateHud()
{
    _inputSystem->SetSpecialButtonState(IsLocked() ? SpecialButtonStates::UseKey : SpecialButtonStates::Inactive);
}

void LockCode::DisplayText(const std::string& code)
{
    if (_codeText)
        _codeText->SetText(code);
}

void LockCode::EnterCode()
{
    if (!IsLocked()) // opened by somebody else while the keypad was up
        return _windowHandler->CloseWindow(WindowType::PopupCodeLock);
    if (_enteredCode != _digits)
    {
        // Cleared before the signal, so its listeners find an empty entry and the next try starts
        // afresh.
        Clear();
        PlayFlat("event:/Interactable/CodeLock/CodeLockIncorrect");
        return OnIncorrectCode.Raise();
    }
    PlayFlat("event:/Interactable/CodeLock/CodeLockCorrect");
    _windowHandler->CloseWindow(WindowType::PopupCodeLock);
    Open();
    OnCorrectCode.Raise();
}

void LockCode::Open()
{
    LockBase::Open();
    UnlockSequence();
}

Task<> LockCode::UnlockSequence()
{
    // The lock counts as open and saved already; its target follows 0.5 + 0.3 = 0.8 seconds later.
    // If it is locked again meanwhile, ReleaseTarget does nothing.
    co_await Seconds(0.5);
    PlayFlat("event:/GeneralCity/Door/Lock");
    co_await Seconds(0.3);
    ReleaseTarget();
}

// A hinged door is opened by hand, so that it draws its bolts first.
void LockCode::OpenTarget()
{
    // Other targets take the base way, and a door that already stands open is left alone.
    auto* door = dynamic_cast<DoorRegular*>(LockTargetComponent());
    if (door == nullptr)
        LockBase::OpenTarget();
    else if (!door->IsOpened())
        door->TryToOpen();
}
