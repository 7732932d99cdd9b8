#pragma once

#include "game/ui/framework/View.h"

class Text;

// One text on several labels: letters with a rim or a shadow of their own.
class ComplexTextUi : public View
{
public:
    const std::vector<Ref<Text>>& TextUis() const { return textUis; }
    void SetText(const std::string& text);
    void SetSizeDelta(Vector2 size);
    void SetColor(const Color& color);

private:
    std::vector<Ref<Text>> textUis;
    BOOST_DESCRIBE_CLASS(ComplexTextUi, (View), (), (), (textUis))
};
