#pragma once

#include "engine/ui/Fonts.h"
#include "engine/ui/Style.h"

// One letter or inline icon of a text with tags.
struct TextPiece
{
    char32_t letter = 0;
    float size = 0; // units
    std::optional<Color> color; // else the text's
    bool isBold = false;
    std::shared_ptr<Sprite> icon;
    float advance = 0; // units
};

struct TextStyle
{
    float size = 32;
    bool isBold = false;
    int font = 0;
    float pixelsPerUnit = 1; // letters are whole pixels high
};

// Tags: <b>, <color=red>, <color=#ffcc00>, <size=40>, <size=80%>, each closed by </…>; <sprite=Apple>, <sprite=0>;
// <key=Crouch>, <key=W>: what stands on the first key of a button, or on this key. What is no tag stays text.
std::vector<TextPiece> ReadTaggedText(const std::string& text, const TextStyle& style, bool hasTags = true);

// A text in lines no wider than `width`, each in the order of the screen: scripts from right to left are joined and
// turned round.
class TextFlow
{
public:
    static constexpr float lineSpacing = 1.2f; // of the letters' size
    struct Line
    {
        std::size_t first = 0, count = 0; // of the pieces
        float width = 0, height = 0;
        bool isFromRight = false; // it runs from right to left
    };
    TextFlow() = default;
    TextFlow(std::vector<TextPiece> text, const TextStyle& style, float width);

    std::vector<TextPiece> pieces;
    std::vector<Line> lines;
    Vector2 size;
    bool isTorn = false; // a word was too long for its line

private:
    void AddParagraph(std::vector<TextPiece> text, const TextStyle& style, float width);
};
