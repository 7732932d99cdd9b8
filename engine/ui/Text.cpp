#include "engine/ui/Text.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/texts/Localisation.h"
#include "engine/ui/Fonts.h"
#include "engine/ui/Style.h"

#include <fribidi.h>

REGISTER_COMPONENT(Text)

namespace
{
    bool IsRightToLeft(char32_t letter)
    {
        return (letter >= 0x590 && letter < 0x900) || (letter >= 0xFB1D && letter < 0xFF00);
    }
}

void Text::OnWake()
{
    if (const Style::Look* look = Style::Find(_style))
    {
        if (look->textSize > 0 && _size == 32)
            _size = look->textSize;
        if (_color == Color())
            _color = look->color;
        _isBold |= look->isBold;
    }
    if (_term.empty())
        return;
    _text = Localisation::Get(_term);
    Localisation::LanguageChanged().Add(this, [this] { SetText(Localisation::Get(_term)); });
}

void Text::SetText(std::string text)
{
    if (text == _text)
        return;
    _text = std::move(text);
    Changed(GetObject().Find<Component>() != nullptr);
}
void Text::SetSize(float size) { _size = size, Changed(true); }
void Text::SetAlign(TextAlign align) { _align = align, Changed(); }

std::string Text::GetPlainText() const
{
    std::string plain;
    bool isTag = false;
    for (const char letter : _text)
        if (letter == '<')
            isTag = true;
        else if (letter == '>' && isTag)
            isTag = false;
        else if (!isTag)
            plain += letter;
    return plain;
}

std::vector<Text::Piece> Text::Parse(float size) const
{
    std::vector<Piece> pieces;
    std::vector<Color> colors{_color};
    std::vector<float> sizes{size};
    int bold = _isBold;
    const std::u32string letters = Fonts::Decode(_text);
    for (std::size_t i = 0; i < letters.size(); ++i)
    {
        const std::size_t end = letters[i] == '<' ? letters.find(U'>', i) : letters.npos;
        if (end == letters.npos)
        {
            pieces.push_back({letters[i], sizes.back(), colors.back(), bold > 0, nullptr});
            continue;
        }
        const std::string tag(letters.begin() + long(i) + 1, letters.begin() + long(end));
        i = end;
        if (tag == "b" || tag == "/b")
            bold += tag == "b" ? 1 : -1;
        else if (tag.starts_with("color="))
        {
            Color color = colors.back();
            JsonReading reading;
            Records::ReadText(
                "\"" + tag.substr(6) + "\"", reading, [&](const JsonIn& in) { Records::Read(in, color); });
            colors.push_back(color);
        }
        else if (tag == "/color" && colors.size() > 1)
            colors.pop_back();
        else if (tag.starts_with("size="))
            sizes.push_back(size * std::max(1.0f, float(std::atof(tag.c_str() + 5))) / std::max(1.0f, _size));
        else if (tag == "/size" && sizes.size() > 1)
            sizes.pop_back();
        else if (tag.starts_with("sprite="))
            pieces.push_back({0, sizes.back(), {1, 1, 1, colors.back().a}, false, Assets::Load<Sprite>(tag.substr(7))});
    }
    return pieces;
}

std::vector<Text::Line> Text::Break(const std::vector<Piece>& pieces, float width, float scale) const
{
    const auto widthOf = [&](const Piece& piece)
    {
        if (piece.icon != nullptr)
            return piece.size * 1.1f * piece.icon->GetWidth() / std::max(1.0f, piece.icon->GetHeight());
        return Fonts::Get(piece.letter, int(std::round(piece.size * scale)), piece.isBold).advance / scale;
    };
    std::vector<Line> lines(1);
    std::size_t lastSpace = std::string::npos; // in the current line
    for (const Piece& piece : pieces)
    {
        Line* line = &lines.back();
        if (piece.letter == '\n')
        {
            line->height = std::max(line->height, piece.size);
            lines.emplace_back();
            lastSpace = std::string::npos;
            continue;
        }
        const float own = widthOf(piece);
        if (_wraps && line->width + own > width + 0.5f && !line->pieces.empty() && piece.letter != ' ')
        {
            Line next;
            if (lastSpace != std::string::npos)
            {
                next.pieces.assign(line->pieces.begin() + long(lastSpace) + 1, line->pieces.end());
                line->pieces.resize(lastSpace);
                line->width = 0;
                for (const Piece& each : line->pieces)
                    line->width += widthOf(each);
                for (const Piece& each : next.pieces)
                {
                    next.width += widthOf(each);
                    next.height = std::max(next.height, each.size);
                }
            }
            lines.push_back(std::move(next));
            line = &lines.back();
            lastSpace = std::string::npos;
        }
        if (piece.letter == ' ')
            lastSpace = line->pieces.size();
        line->pieces.push_back(piece);
        line->width += own;
        line->height = std::max(line->height, piece.size);
    }
    for (Line& line : lines)
    {
        line.height = (line.height == 0 ? _size : line.height) * 1.2f;
        // Scripts from right to left are joined and put into the order of the screen.
        if (std::none_of(
                line.pieces.begin(), line.pieces.end(), [](const Piece& each) { return IsRightToLeft(each.letter); }))
            continue;
        std::vector<FriBidiChar> logical, visual(line.pieces.size() + 1);
        std::vector<FriBidiStrIndex> from(line.pieces.size() + 1);
        for (const Piece& each : line.pieces)
            logical.push_back(each.letter == 0 ? 0xFFFC : each.letter);
        FriBidiParType direction = FRIBIDI_PAR_ON;
        if (fribidi_log2vis(logical.data(), FriBidiStrIndex(logical.size()), &direction, visual.data(), nullptr,
                from.data(), nullptr)
            == 0)
            continue;
        std::vector<Piece> ordered;
        for (std::size_t i = 0; i < line.pieces.size(); ++i)
        {
            Piece piece = line.pieces[std::size_t(from[i])];
            if (piece.icon == nullptr)
                piece.letter = visual[i];
            if (piece.letter != 0xFEFF) // left over from joined letters
                ordered.push_back(std::move(piece));
        }
        line.pieces = std::move(ordered);
        line.width = 0;
        for (const Piece& each : line.pieces)
            line.width += widthOf(each);
    }
    return lines;
}

Vector2 Text::GetPreferredSize() const
{
    const auto* rect = GetObject().Find<RectTransform>();
    const Canvas* canvas = rect == nullptr ? nullptr : rect->GetCanvas();
    const float scale = canvas == nullptr ? 1 : canvas->GetScaleFactor();
    Vector2 size;
    for (const Line& line : Break(Parse(_size),
             _wraps && rect != nullptr && rect->GetSizeDelta().x > 0 ? rect->GetSizeDelta().x : 1e6f, scale))
        size = {std::max(size.x, line.width), size.y + line.height};
    return size;
}

void Text::Paint(Painter& painter, const Rect& rect)
{
    const float scale = std::max(0.01f, painter.scale * std::abs(painter.transform.GetLocalScale().y));
    float size = _size;
    std::vector<Line> lines;
    float height = 0;
    for (;;)
    {
        lines = Break(Parse(size), rect.width, scale);
        height = 0;
        float width = 0;
        for (const Line& line : lines)
        {
            height += line.height;
            width = std::max(width, line.width);
        }
        if (!_autoSize || size <= _smallestSize || (height <= rect.height && width <= rect.width + 0.5f))
            break;
        size = std::max(_smallestSize, size * 0.93f);
    }
    const int column = int(_align) % 3, row = int(_align) / 3;
    float y = row == 0 ? rect.y + rect.height : row == 1 ? rect.y + (rect.height + height) / 2 : rect.y + height;
    for (const Line& line : lines)
    {
        float x = column == 0 ? rect.x
            : column == 1     ? rect.x + (rect.width - line.width) / 2
                              : rect.x + rect.width - line.width;
        x = std::round(x * scale) / scale;
        const float top = y;
        y -= line.height;
        for (const Piece& piece : line.pieces)
        {
            const int pixels = int(std::round(piece.size * scale));
            const float ascent = Fonts::GetAscent(pixels) / scale, letterHeight = Fonts::GetLineHeight(pixels) / scale;
            const float baseline = top - (line.height - letterHeight) / 2 - ascent;
            if (piece.icon != nullptr)
            {
                const float side = piece.size * 1.1f,
                            width = side * piece.icon->GetWidth() / std::max(1.0f, piece.icon->GetHeight());
                painter.Quad({x, baseline - side * 0.15f, width, side}, piece.icon->uvMin, piece.icon->uvMax,
                    piece.color, piece.icon->texture);
                x += width;
                continue;
            }
            const Fonts::Glyph& glyph = Fonts::Get(piece.letter, pixels, piece.isBold);
            if (glyph.texture != nullptr)
            {
                // Whole pixels keep the letters sharp.
                const float left = std::round((x * scale) + glyph.offset.x) / scale;
                const float bottom = std::round(baseline * scale) / scale + glyph.offset.y / scale;
                painter.Quad({left, bottom, glyph.size.x / scale, glyph.size.y / scale}, glyph.uvMin, glyph.uvMax,
                    piece.color, glyph.texture);
            }
            x += glyph.advance / scale;
        }
    }
}
