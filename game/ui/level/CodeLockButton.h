#pragma once

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"

// A key of the keypad: a digit, or the one that clears or enters.
class CodeLockButton : public Component
{
public:
    int Value() const { return _value; }
    bool ClearBrn() const { return _clear; }
    bool EnterBrn() const { return _enter; }
    const Ref<::Button>& Button() const { return _button; }
    static Signal<>& codeButtonClick(); // of all keys

    void OnWake() override;

private:
    void Click();

    Ref<Text> _textButton;
    int _value = 0;
    bool _clear = false, _enter = false;
    Ref<::Button> _button;
    BOOST_DESCRIBE_CLASS(CodeLockButton, (), (), (), (_textButton, _value, _clear, _enter, _button))
};
