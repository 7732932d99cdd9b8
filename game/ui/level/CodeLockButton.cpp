/*
 * Labels a keypad key on waking and, when clicked, tells listeners through one signal shared by
 * all keys.
 */
#include "game/ui/level/CodeLockButton.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(CodeLockButton)

Signal<>& CodeLockButton::codeButtonClick()
{
    static Signal<> clicked;
    return clicked;
}

void CodeLockButton::OnWake()
{
    if (_button)
        _button->clicked.Add(this, &CodeLockButton::Click);
    if (!_textButton || _clear)
        return;
    if (_enter)
        _textButton->GetObject().SetActive(false);
    else
        _textButton->SetText(std::to_string(_value));
}

void CodeLockButton::Click()
{
    if (_clear)
        _value = -1000;
    else if (_enter)
        _value = -2000;
    // Raised last, so a listener that reads Value() sees what was set above.
    codeButtonClick().Raise();
}
