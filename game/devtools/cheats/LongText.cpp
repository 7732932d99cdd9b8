/*
 * Shows a long text through a label that holds just the lines near the visible part. SetText
 * breaks the text into lines once, and Show, called from there and from OnLate, finds the range in
 * sight and refills the label when that range has changed. The lines keep views into _text, so the
 * text must not change without a new Break.
 */
#include "game/devtools/cheats/LongText.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/ui/ScrollView.h"

REGISTER_COMPONENT(LongText)

// Its length; 0: there is none.
static std::size_t ColorTagAt(std::string_view text, std::size_t place)
{
    constexpr std::string_view opening = "<color=", closing = "</color>";
    if (text[place] != '<')
        return 0;
    if (text.substr(place, closing.size()) == closing)
        return closing.size();
    const std::size_t end = text.find('>', place);
    return text.substr(place, opening.size()) == opening && end != text.npos ? end + 1 - place : 0;
}

void LongText::SetText(std::string text)
{
    _text = std::move(text);
    Break();
    const Vector2 size = GetRectTransform().GetSizeDelta();
    // The height is that of all lines, though few are laid out, so that scrolling covers the whole
    // text.
    GetRectTransform().SetSizeDelta({size.x, float(_lines.size()) * LineHeight()});
    // Show never stores a count of 0, so this makes it refill the label even if the new text has
    // the same range in sight.
    _countShown = 0;
    _label->SetText("");
    Show();
}

void LongText::Break()
{
    _lines.clear();
    const std::string_view text = _text;
    std::string_view color;
    Line line{0, 0, color};
    int letters = 0;
    for (std::size_t i = 0; i < text.size();)
    {
        if (const std::size_t length = ColorTagAt(text, i))
        {
            // Colours do not nest here: a closing tag ends the colour, and a new opening one
            // replaces it.
            color = text[i + 1] == '/' ? std::string_view() : text.substr(i, length);
            i += length;
            continue;
        }
        // In UTF-8 the bytes of a letter after its first have 10 as their upper bits. A letter of
        // two bytes thus counts once and is not torn apart.
        const bool isEnd = text[i] == '\n', isWhole = (text[i] & 0xC0) != 0x80; // not in the middle of a letter
        // With 100 letters per line, the 101st begins a new line. A line end right after the 100th
        // makes one break, not an empty line besides.
        if (isEnd || (isWhole && letters == _lettersPerLine))
        {
            line.count = i - line.first;
            _lines.push_back(line);
            line = {i + (isEnd ? 1 : 0), 0, color};
            letters = 0;
        }
        letters += isWhole && !isEnd ? 1 : 0;
        ++i;
    }
    line.count = text.size() - line.first;
    // The rest behind the last break; a text that ends in "\n" gets no empty line for it.
    if (line.count > 0)
        _lines.push_back(line);
}

std::string LongText::GetPlainText()
{
    const std::string shown = _label->GetText();
    // The label itself strips the tags, so it is given the whole text for a moment and then its
    // former one again.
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
    // Two more than fit, for the lines cut at the upper and lower edges: room 100 and height 30
    // give 3 + 2 = 5.
    const std::size_t count = std::min(std::size_t(room / height) + 2, _lines.size() - first);
    if (std::exchange(_firstShown, first) == first && std::exchange(_countShown, count) == count)
        return;
    // Needed because && skips the second exchange when the first line has changed.
    _countShown = count;
    std::string shown;
    for (std::size_t i = first; i < first + count; ++i)
    {
        const Line& line = _lines[i];
        shown.append(line.color).append(_text, line.first, line.count);
        const std::string_view next = i + 1 < _lines.size() ? _lines[i + 1].color : std::string_view();
        // A colour that runs into the next line is closed here, as that line begins with its own
        // opening tag.
        shown += next.empty() ? "\n" : "</color>\n";
    }
    _label->SetText(shown);
    _label->GetRectTransform().SetAnchoredPosition({0, -float(first) * height});
    _label->GetRectTransform().SetSizeDelta({0, float(count + 1) * height});
}
