#pragma once

#include "engine/ui/Text.h"

// A text of any length, as the content of a ScrollView: only the lines in sight are laid out. For that all letters of
// its "label" are equally wide, and only the tag for colours goes on in the next line.
class LongText : public ElementPart
{
public:
    void SetText(std::string text);
    const std::string& GetText() const { return _text; }
    std::string GetPlainText(); // without tags
    void OnLate() override;

private:
    struct Line
    {
        std::size_t first, count;
        std::string_view color; // the tag that still holds at its beginning
    };
    void Break();
    void Show();
    float LineHeight() const { return _label->GetSize() * TextFlow::lineSpacing; }

    Ref<Text> _label;
    int _lettersPerLine = 100;
    std::string _text;
    std::vector<Line> _lines;
    std::size_t _firstShown = 0, _countShown = 0;
    BOOST_DESCRIBE_CLASS(LongText, (), (), (), (_label, _lettersPerLine))
};
