/*
 * Turns a string or a translated term into placed letters and paints them. A change of text, size
 * or font drops the kept layout and preferred size through Changed. Paint then picks a scale,
 * LayOut fills _flow and _places if something differs, and PaintLetters draws from both, more than
 * once where there is a shadow or an outline. GetWordsArea reads the same layout and so lags
 * behind until the next Paint, while GetPreferredSize flows the text on its own for the width it
 * is given.
 */
#include "engine/ui/Text.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/texts/Localisation.h"
#include "engine/texts/TermCheck.h"
#include "engine/ui/Layout.h"

REGISTER_COMPONENT(Text)

namespace
{
    constexpr float endless = 1e6f;
    constexpr float iconDrop = 0.16f; // of its size: icons stand a little below the line
    constexpr float shadowWay = 0.06f; // of the letters' size
    constexpr float outlineWay = 0.09f; // at an _OutlineWidth of 1

    int Pixels(float size, float pixelsPerUnit) { return int(std::round(size * pixelsPerUnit)); }
}

void Text::CheckAuthored(const JsonIn& in) const
{
    Graphic::CheckAuthored(in);
    if (!_term.empty())
        Localisation::CheckTerm(in, _term);
}

void Text::OnWake()
{
    if (!_term.empty())
        Localisation::LanguageChanged().Add(this, &Text::ChangeLanguage);
}

// Translated only when first read after a change of language: ChangeLanguage just clears the flag,
// and the exchange sets it again.
const std::string& Text::GetText() const
{
    if (!_term.empty() && !std::exchange(_isTranslated, true))
        _text = Localisation::Get(_term);
    return _text;
}

void Text::SetText(std::string text) { Assign(std::move(text), false); }
void Text::SetPlainText(std::string text) { Assign(std::move(text), true); }

void Text::Assign(std::string text, bool isPlain)
{
    // A text with a term goes on even when the words are the same, because the term has to go.
    if (_term.empty() && isPlain == _isPlain && text == _text)
        return;
    _term.clear();
    _text = std::move(text);
    _isPlain = isPlain;
    Changed();
}

void Text::SetTerm(std::string term)
{
    // Taken off first, so that a text that has listened since OnWake is not entered twice.
    Localisation::LanguageChanged().Remove(this, &Text::ChangeLanguage);
    Localisation::LanguageChanged().Add(this, &Text::ChangeLanguage);
    _term = std::move(term);
    _isPlain = false;
    ChangeLanguage();
}

void Text::SetSize(float size) { _size = size, Changed(); }
void Text::SetFont(std::string font)
{
    _font = std::move(font);
    _fontNumber.reset();
    Changed();
}
void Text::SetCaret(std::optional<std::size_t> letter) { _caret = letter, ChangePicture(); }

void Text::Changed()
{
    _isLaidOut = false;
    _wish.reset();
    // Only what is sized by its text moves others.
    GetObject().Find<Layout>() == nullptr ? ChangePicture() : ChangeLayout();
}

// The font's number is looked up once and kept until SetFont clears it. PaintLetters reads it
// without a check and relies on LayOut having come through here.
TextStyle Text::GetStyle(float pixelsPerUnit) const
{
    return {GetSize(), _isBold.value_or(GetLook().isBold),
        _fontNumber ? *_fontNumber : (_fontNumber = Fonts::Find(_font)).value(), pixelsPerUnit};
}

std::vector<TextPiece> Text::GetPieces(const TextStyle& style) const
{
    return ReadTaggedText(GetText(), style, !_isPlain);
}

std::string Text::GetPlainText() const
{
    std::string plain;
    for (const TextPiece& piece : GetPieces({}))
        if (piece.icon == nullptr)
            Fonts::Encode(piece.letter, plain);
    return plain;
}

Vector2 Text::GetPreferredSize(float width) const
{
    const Canvas* canvas = GetRectTransform().GetCanvas();
    const float pixelsPerUnit = canvas == nullptr ? 1 : canvas->GetScaleFactor();
    // One answer is kept, for this width, scale and version of the fonts; Changed clears it.
    const std::array asked{width, pixelsPerUnit, float(Fonts::GetVersion())};
    if (_wish && _wish->first == asked)
        return _wish->second;
    const TextStyle style = GetStyle(pixelsPerUnit);
    const Vector2 sides{_padding.left + _padding.right, _padding.bottom + _padding.top};
    // Width 300 with 10 of padding at either side leaves 280 for the words, and the 20 are added
    // to the result again. A width of 0 sets no limit.
    const float room = _wraps && width > 0 ? width - sides.x : endless;
    _wish = {asked, TextFlow(GetPieces(style), style, room).size + sides};
    return _wish->second;
}

Rect Text::GetWordsArea() const
{
    const Rect room = _padding.Inside(_area);
    const Vector2 rest = room.GetSize() - _flow.size;
    // TextAlign runs row by row in threes: BottomLeft is 6, so row 2 and column 0. The rest is
    // negative where the words don't fit, and the area then reaches beyond the room.
    const int row = int(_align) / 3, column = _flow.lines.empty() ? 0 : GetColumn(_flow.lines.front());
    return {room.x + rest.x * float(column) / 2, room.y + rest.y * float(2 - row) / 2, _flow.size.x, _flow.size.y};
}

int Text::GetColumn(const TextFlow::Line& line) const
{
    const int column = int(_align) % 3;
    return column == 0 && line.isFromRight && (_isProse || _flow.lines.size() > 1) ? 2 : column;
}

void Text::LayOut(const Rect& rect, float pixelsPerUnit)
{
    const bool isSame = rect.x == _area.x && rect.y == _area.y && rect.GetSize() == _area.GetSize()
        && pixelsPerUnit == _pixelsPerUnit && Fonts::GetVersion() == _fontsVersion;
    if (std::exchange(_isLaidOut, true) && isSame)
        return;
    _area = rect;
    _pixelsPerUnit = pixelsPerUnit;
    _fontsVersion = Fonts::GetVersion();

    const Rect room = _padding.Inside(rect);
    TextStyle style = GetStyle(pixelsPerUnit);
    const float largest = style.size;
    // Shrinks by a twentieth of the first size, 40 to 38 to 36, and reads the pieces anew because
    // their style has changed. At _smallestSize it stops, whether the words fit or not.
    for (;;)
    {
        _flow = TextFlow(GetPieces(style), style, _wraps ? room.width : endless);
        if (!_autoSize || style.size <= _smallestSize
            || (!_flow.isTorn && _flow.size.y <= room.height + 0.5f && _flow.size.x <= room.width + 0.5f))
            break;
        style.size = std::max(_smallestSize, style.size - largest * 0.05f);
    }

    _places.clear();
    const int row = int(_align) / 3;
    float top = room.y + room.height - (room.height - _flow.size.y) * float(row) / 2;
    for (const TextFlow::Line& line : _flow.lines)
    {
        const float letters = line.height / TextFlow::lineSpacing;
        // Centres the span from ascent to descent in the line: with 0.8 and 0.2 and letters of 30,
        // the base lies 9 below the line's middle.
        const float base = top - line.height / 2 - (Fonts::GetAscent() - Fonts::GetDescent()) / 2 * letters;
        float x = room.x + (room.width - line.width) * float(GetColumn(line)) / 2;
        for (std::size_t i = line.first; i < line.first + line.count; ++i)
        {
            // One place for each piece, in the same order, since PaintLetters reads both lists by
            // one index.
            _places.push_back({x, base});
            x += _flow.pieces[i].advance;
        }
        top -= line.height;
    }
}

void Text::Paint(Painter& painter, const Rect& rect)
{
    const float scale = painter.GetScale();
    if (scale <= 0 || (GetText().empty() && !_caret))
        return;
    // Letters are painted for the scale at which the element rests, not anew for each step of a movement.
    const float wanted = scale * painter.sharpness;
    // Resting means that two paints in a row want the same scale. An element that grows from 1 to
    // 1.2 keeps its letters for 1, drawn larger, until 1.2 is wanted twice; the first layout goes
    // by restScale instead.
    const bool isResting = std::exchange(_lastScale, wanted) == wanted;
    const bool isFirst = _pixelsPerUnit == 0;
    const float resting = painter.restScale * painter.sharpness;
    const float pixelsPerUnit = isResting ? wanted : isFirst ? resting : _pixelsPerUnit;
    if (pixelsPerUnit != wanted)
        *painter.isUnsettled = true;
    LayOut(rect, pixelsPerUnit);

    const bool isSharp = pixelsPerUnit == scale && painter.IsUpright();
    if (const Color& shadow = GetLook().shadow; shadow.a > 0)
    {
        const Color faded{shadow.r, shadow.g, shadow.b, shadow.a * GetColor().a};
        PaintLetters(painter, isSharp, {0, -GetSize() * shadowWay}, &faded);
    }
    static const int widthId = Material::PropertyId("_OutlineWidth"), colorId = Material::PropertyId("_OutlineColor");
    if (const float width = _material == nullptr ? 0 : _material->GetFloat(widthId); width > 0)
    {
        Color line = _material->GetColor(colorId);
        line.a *= GetColor().a;
        // Eight shifted copies make the outline: size 32 and width 0.5 shift them by 1.44 units
        // along an axis.
        for (const Vector2 side : {Vector2{-1, -1}, {-1, 0}, {-1, 1}, {0, 1}, {1, 1}, {1, 0}, {1, -1}, {0, -1}})
            PaintLetters(painter, isSharp, side * (GetSize() * outlineWay * width), &line);
    }
    PaintLetters(painter, isSharp, {}, nullptr);

    if (!_caret)
        return;
    const std::size_t place = std::min(*_caret, _places.size());
    const TextFlow::Line& line = _flow.lines.front();
    // This holds for a text without letters: the middle when it is centred, otherwise the left
    // padding.
    Vector2 at{_align == TextAlign::Center ? rect.x + rect.width / 2 : _padding.Inside(rect).x,
        rect.y + rect.height / 2 - GetSize() * 0.35f};
    if (!_places.empty())
        at = place < _places.size() ? _places[place]
                                    : _places.back() + Vector2{_flow.pieces[line.first + line.count - 1].advance, 0};
    // Dividing by the scale keeps the bar two pixels wide, however large the element is drawn.
    painter.Quad({at.x, at.y - GetSize() * 0.2f, 2 / scale, GetSize() * 1.1f}, {}, {}, GetColor(), nullptr);
}

void Text::PaintLetters(Painter& painter, bool isSharp, Vector2 shift, const Color* only) const
{
    const Color plain = GetColor();
    for (std::size_t i = 0; i < _flow.pieces.size(); ++i)
    {
        const TextPiece& piece = _flow.pieces[i];
        const Vector2 at = _places[i] + shift;
        if (piece.icon != nullptr)
        {
            // Icons get neither shadow nor outline. White keeps their own colours, and the text's
            // alpha fades them along with the letters.
            if (only == nullptr)
                painter.Quad({at.x, at.y - piece.size * iconDrop, piece.advance, piece.size}, piece.icon->uvMin,
                    piece.icon->uvMax, {1, 1, 1, plain.a}, piece.icon->texture);
            continue;
        }
        const Fonts::Glyph& glyph
            = Fonts::Get(piece.letter, Pixels(piece.size, _pixelsPerUnit), piece.isBold, *_fontNumber);
        if (glyph.texture == nullptr)
            continue;
        // A colour passed as only already carries the text's alpha from Paint; a piece's own
        // colour gets it here.
        Color color = only != nullptr ? *only : piece.color.value_or(plain);
        if (piece.color && only == nullptr)
            color.a *= plain.a;
        // SharpQuad is given pixels, Quad units: a glyph 48 pixels wide at 1.5 pixels per unit
        // becomes 32 wide.
        if (isSharp)
            painter.SharpQuad(at, {glyph.offset.x, glyph.offset.y, glyph.size.x, glyph.size.y}, glyph.uvMin,
                glyph.uvMax, color, glyph.texture);
        else
            painter.Quad({at.x + glyph.offset.x / _pixelsPerUnit, at.y + glyph.offset.y / _pixelsPerUnit,
                             glyph.size.x / _pixelsPerUnit, glyph.size.y / _pixelsPerUnit},
                glyph.uvMin, glyph.uvMax, color, glyph.texture);
    }
}
