#pragma once

#include "engine/ui/Graphic.h"
#include "engine/ui/TextFlow.h"

#include <array>

enum class TextAlign
{
    TopLeft,
    Top,
    TopRight,
    Left,
    Center,
    Right,
    BottomLeft,
    Bottom,
    BottomRight
};
BOOST_DESCRIBE_ENUM(TextAlign, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight)

// Words on the screen, wrapped to their element. Tags: see TextFlow.h.
class Text : public Graphic
{
public:
    const std::string& GetText() const;
    void SetText(std::string text); // for good: it no longer follows a term
    void SetPlainText(std::string text); // tags in it are letters: what a player has typed
    void SetTerm(std::string term); // follows the language
    std::string GetPlainText() const; // without tags
    float GetSize() const { return _size.value_or(GetLook().textSize); }
    void SetSize(float size);
    void SetFont(std::string font); // of content/fonts.json
    // What the words cover as last painted, in the element's own units: more than it has where they don't fit.
    Rect GetWordsArea() const;
    bool IsTorn() const { return _flow.isTorn; } // as last painted: a word goes on in the next line
    void SetCaret(std::optional<std::size_t> letter); // a bar before that letter: where one is typing

    void OnWake() override;
    void CheckAuthored(const JsonIn& in) const override;
    void Paint(Painter& painter, const Rect& rect) override;
    int GetPlace() const override { return 2; }
    Vector2 GetPreferredSize(float width) const override;

private:
    void Assign(std::string text, bool isPlain);
    void Changed();
    void ChangeLanguage() { _isTranslated = false, Changed(); }
    TextStyle GetStyle(float pixelsPerUnit) const;
    std::vector<TextPiece> GetPieces(const TextStyle& style) const;
    void LayOut(const Rect& rect, float pixelsPerUnit);
    int GetColumn(const TextFlow::Line& line) const; // 0: left
    void PaintLetters(Painter& painter, bool isSharp, Vector2 shift, const Color* only) const;

    mutable std::string _text;
    std::string _term;
    bool _isPlain = false;
    mutable bool _isTranslated = false;
    std::optional<float> _size;
    TextAlign _align = TextAlign::Center;
    std::string _font;
    mutable std::optional<int> _fontNumber;
    std::optional<bool> _isBold;
    bool _wraps = true;
    bool _isProse = false; // begins at the right in scripts from there, also when it has one line
    bool _autoSize = false; // shrinks until it fits, each word in one piece
    float _smallestSize = 14;
    Insets _padding;
    std::optional<std::size_t> _caret;

    // As last laid out.
    TextFlow _flow;
    std::vector<Vector2> _places; // of the pieces: on the line's base, in the element's units
    Rect _area;
    float _pixelsPerUnit = 0, _lastScale = 0;
    unsigned _fontsVersion = 0;
    bool _isLaidOut = false;
    mutable std::optional<std::pair<std::array<float, 3>, Vector2>> _wish; // what was asked, and the answer

    BOOST_DESCRIBE_CLASS(Text, (Graphic), (), (),
        (_text, _term, _size, _align, _font, _isBold, _wraps, _isProse, _autoSize, _smallestSize, _padding))
};
