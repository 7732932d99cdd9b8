#pragma once

#include "engine/ui/Controls.h"

// Takes what the keyboard types while it has the focus: after a press on it, until one beside it, Return or the back
// key. "label" shows the text, or else its own element.
class TextField : public Selectable, public IPointerClick, public IKeyboardTaker
{
public:
    const std::string& GetText() const { return _text; }
    void SetText(std::string text, bool notify = true);
    bool HasFocus() const { return Pointers::Current().HasFocus(*this); }

    void OnEnable() override;
    void OnDisable() override;
    void OnPointerClick(const PointerEvent& event) override;
    void OnFocus(bool hasFocus) override;
    void OnKey(const std::string& key) override;
    void OnText(const std::string& text) override;

    Signal<const std::string&> changed;
    Signal<const std::string&> submitted; // by Return

private:
    void Show();
    void Insert(const std::u32string& letters);
    void Remove(std::size_t place);

    std::string _text;
    std::string _placeholder; // shown in an empty one
    int _mostLetters = 100;
    Ref<Text> _label;
    std::size_t _caret = 0; // letters before it
    BOOST_DESCRIBE_CLASS(TextField, (Selectable), (), (), (_text, _placeholder, _mostLetters, _label))
};
