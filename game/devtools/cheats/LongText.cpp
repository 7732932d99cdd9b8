#include "game/devtools/cheats/LongText.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/ui/ScrollView.h"

REGISTER_COMPONENT(LongText)

void LongText::SetText(std::string text)
{
    _text = std::move(text);
    Break();
    const Vector2 size = GetRectTransform().GetSizeDelta();
    GetRectTransform().SetSizeDelta({size.x, float(_lines.size()) * LineHeight()});
    _countShown = 0;
    _label->SetText("");
    Show();
}

void LongText::Break()
{
    constexpr std::string_view opening = "<color=", closing = "</color>";
    _lines.clear();
    const std::string_view text = _text;
    std::string_view color, colorOfLine;
    std::size_t begin = 0;
    int letters = 0;
    const auto end = [&](std::size_t at)
    {
        _lines.push_back({begin, at - begin, colorOfLine});
        colorOfLine = color;
        letters = 0;
    };
    for (std::size_t i = 0; i < text.size();)
    {
        const char letter = text[i];
        if (letter == '\n')
        {
            end(i);
            begin = ++i;
            continue;
        }
        if (letter == '<' && text.substr(i, opening.size()) == opening)
        {
            const std::size_t close = std::min(text.find('>', i), text.size() - 1);
            color = text.substr(i, close + 1 - i);
            i = close + 1;
            continue;
        }
        if (letter == '<' && text.substr(i, closing.size()) == closing)
        {
            color = {};
            i += closing.size();
            continue;
        }
        const bool isWhole = (letter & 0xC0) != 0x80; // not in the middle of a letter
        if (isWhole && letters == _lettersPerLine)
        {
            end(i);
            begin = i;
        }
        letters += isWhole ? 1 : 0;
        ++i;
    }
    if (begin < text.size())
        end(text.size());
}

std::string LongText::GetPlainText()
{
    const std::string shown = _label->GetText();
    _label->SetText(_text);
    const std::string plain = _label->GetPlainText();
    _label->SetText(shown);
    return plain;
}

void LongText::OnLate() { Show(); }

void LongText::Show()
{
    const auto* view = GetObject().FindInParents<ScrollView>();
    if (view == nullptr || _lines.empty())
        return;
    const float height = LineHeight(), room = view->GetRectTransform().GetSize().y;
    const float passed = std::max(0.0f, GetRectTransform().GetAnchoredPosition().y); // it hangs from the upper side
    const std::size_t first = std::min(std::size_t(passed / height), _lines.size() - 1);
    const std::size_t count = std::min(std::size_t(room / height) + 2, _lines.size() - first);
    if (std::exchange(_firstShown, first) == first && std::exchange(_countShown, count) == count)
        return;
    _countShown = count;
    std::string shown;
    for (std::size_t i = first; i < first + count; ++i)
    {
        const Line& line = _lines[i];
        shown.append(line.color).append(_text, line.first, line.count);
        const std::string_view next = i + 1 < _lines.size() ? _lines[i + 1].color : std::string_view();
        shown += next.empty() ? "\n" : "</color>\n";
    }
    _label->SetText(shown);
    _label->GetRectTransform().SetAnchoredPosition({0, -float(first) * height});
}
