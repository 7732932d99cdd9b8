#pragma once

#include "engine/ui/Graphic.h"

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

// Words on the screen, wrapped to their rectangle. Tags: <b>, <color=#ffcc00>, <size=40>, <sprite=Apple>. Scripts from
// right to left are ordered and joined for display.
class Text : public Graphic
{
public:
    const std::string& GetText() const { return _text; }
    void SetText(std::string text);
    float GetSize() const { return _size; }
    void SetSize(float size);
    void SetAlign(TextAlign align);
    std::string GetPlainText() const; // without tags

    void OnWake() override;
    void Paint(Painter& painter, const Rect& rect) override;
    Vector2 GetPreferredSize() const override;

private:
    struct Piece // one letter or inline icon
    {
        char32_t letter = 0;
        float size = 0;
        Color color;
        bool isBold = false;
        std::shared_ptr<Sprite> icon;
    };
    struct Line
    {
        std::vector<Piece> pieces;
        float width = 0, height = 0;
    };
    std::vector<Piece> Parse(float size) const;
    std::vector<Line> Break(const std::vector<Piece>& pieces, float width, float scale) const;

    std::string _text, _term; // a term of the localisation follows the language
    float _size = 32;
    TextAlign _align = TextAlign::Center;
    bool _isBold = false, _wraps = true;
    bool _autoSize = false; // shrinks until it fits
    float _smallestSize = 12;
    BOOST_DESCRIBE_CLASS(
        Text, (Graphic), (), (), (_text, _term, _size, _align, _isBold, _wraps, _autoSize, _smallestSize))
};
