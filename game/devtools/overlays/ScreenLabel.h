#pragma once

#include "engine/ui/Text.h"

// Words at a place of the screen, above all windows. Everything in pixels, from the upper left corner.
class ScreenLabel : public Component
{
public:
    Vector2 CalcSize(const std::string& text); // what it would cover
    void Draw(Vector2 place, const std::string& text);
    void Hide() { _text->SetText(""); }

private:
    float Write(const std::string& text); // returns the pixels of a unit
    Ref<Text> _text;
    BOOST_DESCRIBE_CLASS(ScreenLabel, (), (), (), (_text))
};
