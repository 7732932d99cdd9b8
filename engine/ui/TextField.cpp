#include "engine/ui/TextField.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/ui/Text.h"

REGISTER_COMPONENT(TextField)

static std::string Encode(const std::u32string& letters)
{
    std::string text;
    for (const char32_t letter : letters)
        Fonts::Encode(letter, text);
    return text;
}

void TextField::OnEnable()
{
    Selectable::OnEnable();
    if (!_label)
        _label = GetObject().Find<Text>();
    Show();
}

void TextField::OnDisable()
{
    if (HasFocus())
        Pointers::Current().SetFocus(nullptr);
    Selectable::OnDisable();
}

void TextField::Show()
{
    if (!_label)
        return;
    const bool hasFocus = HasFocus();
    const bool isEmpty = _text.empty() && !hasFocus;
    _label->SetPlainText(isEmpty ? _placeholder : _text);
    _label->SetAlpha(isEmpty ? 0.5f : 1);
    _label->SetCaret(hasFocus ? std::optional(_caret) : std::nullopt);
}

void TextField::SetText(std::string text, bool notify)
{
    _text = std::move(text);
    _caret = std::min(_caret, Fonts::Decode(_text).size());
    Show();
    if (notify)
        changed.Raise(_text);
}

void TextField::OnPointerClick(const PointerEvent&)
{
    if (IsInteractable())
        Pointers::Current().SetFocus(this);
}

void TextField::OnFocus(bool hasFocus)
{
    if (hasFocus)
        _caret = Fonts::Decode(_text).size();
    Show();
}

void TextField::Insert(const std::u32string& letters)
{
    std::u32string text = Fonts::Decode(_text);
    const std::size_t room = std::size_t(std::max(0, _mostLetters)) - std::min(text.size(), std::size_t(_mostLetters));
    const std::u32string taken = letters.substr(0, room);
    text.insert(_caret, taken);
    _caret += taken.size();
    if (!taken.empty())
        SetText(Encode(text));
}

void TextField::Remove(std::size_t place)
{
    std::u32string text = Fonts::Decode(_text);
    if (place >= text.size())
        return;
    text.erase(place, 1);
    _caret = place;
    SetText(Encode(text));
}

void TextField::OnText(const std::string& text)
{
    std::u32string letters = Fonts::Decode(text);
    std::erase_if(letters, [](char32_t letter) { return letter < ' ' || letter == 0x7F; });
    Insert(letters);
}

void TextField::OnKey(const std::string& key)
{
    const std::size_t length = Fonts::Decode(_text).size();
    if (key == "Backspace" && _caret > 0)
        return Remove(_caret - 1);
    if (key == "Delete")
        return Remove(_caret);
    if (key == "Left" || key == "Right" || key == "Home" || key == "End")
    {
        _caret = key == "Home" ? 0
            : key == "End"     ? length
            : key == "Left"    ? _caret - (_caret > 0 ? 1 : 0)
                               : std::min(length, _caret + 1);
        return Show();
    }
    const bool isSubmitted = key == "Return" || key == "Keypad Enter";
    if (isSubmitted || key == Input::backKey)
        Pointers::Current().SetFocus(nullptr);
    if (isSubmitted)
        submitted.Raise(_text);
}
