/*
 * Helpers that cheat pages share: a button locked for a while, strict number parsing, and the
 * filling of tab buttons and item entries.
 */
#include "game/devtools/cheats/TabView.h"

#include <charconv>

REGISTER_COMPONENT(TabButtonView)
REGISTER_COMPONENT(CheatItemView)

Task<> TabView::DisableButton(Ref<Button> button, double seconds)
{
    button->SetInteractable(false);
    co_await Seconds(seconds);
    // The button may be destroyed during the wait, so the reference is tested again.
    if (button)
        button->SetInteractable(true);
}

bool TabView::TryParse(const std::string& text, int& number)
{
    const char* end = text.data() + text.size();
    const auto [rest, error] = std::from_chars(text.data(), end, number);
    // from_chars stops without an error at the first character that does not fit: "12a" reads 12
    // and leaves rest short of end.
    return error == std::errc() && rest == end;
}

void TabButtonView::Init(const std::string& text, std::function<void()> callback)
{
    _textButton->SetText(text);
    if (callback)
        _button->clicked.Add(this, std::move(callback));
}

void CheatItemView::Init(std::shared_ptr<Sprite> sprite, int count)
{
    _itemImage->SetSprite(std::move(sprite));
    _countText->SetText("x" + std::to_string(count));
}
