#pragma once

#include "engine/base/Signal.h"

// What a keypad types into: it adds the digits to EnteredCode, and shows what the lock makes of them. The window's open
// data is a pointer to it.
struct ICodeLock
{
    virtual ~ICodeLock() = default;
    virtual std::vector<int>& EnteredCode() = 0;
    virtual std::vector<int> Code() const = 0;
    virtual void Clear() = 0;
    virtual void EnterCode() = 0; // checks what was entered
    virtual void DisplayText(const std::string& code) = 0; // what the keypad shows now

    Signal<> OnIncorrectCode;
};
