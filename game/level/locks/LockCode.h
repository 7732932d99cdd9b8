#pragma once

#include "engine/ui/Text.h"
#include "game/level/locks/ICodeLock.h"
#include "game/level/locks/LockBase.h"

// How a code is written where the player finds it; flags.
enum class CodeFormat
{
    Plain = 1,
    CharSeparate = 2,
    Prefix = 4,
    HalfSeparate = 8
};
BOOST_DESCRIBE_ENUM(CodeFormat, Plain, CharSeparate, Prefix, HalfSeparate)
constexpr CodeFormat operator|(CodeFormat a, CodeFormat b) { return CodeFormat(int(a) | int(b)); }

// Opens with the right digits on its keypad.
class LockCode : public LockBase, public ICodeLock
{
public:
    void Interact() override;
    void UpdateHud() override;
    void Open() override;

    std::vector<int>& EnteredCode() override { return _enteredCode; }
    std::vector<int> Code() const override { return _digits; }
    void Clear() override { _enteredCode.clear(); }
    void EnterCode() override;
    void DisplayText(const std::string& code) override;
    void FillCodeTextHint(const std::vector<int>& code);

    Signal<> OnCorrectCode; // the opening has begun

    void CheckAuthored(const JsonIn& in) const override;
    void OnWake() override;
    void OnStart() override;

protected:
    void OpenTarget() override;

private:
    Task<> UnlockSequence();

    Ref<Text> _codeText; // shows what the keypad shows
    Ref<Text> _codeHintText; // tells the code
    std::string _code; // digits; empty: four random ones, drawn anew in each level start
    CodeFormat _format = CodeFormat::Plain;
    std::string _prefix, _separator;

    std::vector<int> _digits, _enteredCode;
    BOOST_DESCRIBE_CLASS(LockCode, (LockBase), (), (), (_codeText, _codeHintText, _code, _format, _prefix, _separator))
};
