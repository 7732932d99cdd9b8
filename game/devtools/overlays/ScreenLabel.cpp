/*
 * Turns pixels into canvas units and back by the canvas's scale factor. CalcSize and Draw both go
 * through Write, so a text is measured at the size it is drawn with.
 */
#include "game/devtools/overlays/ScreenLabel.h"

#include "engine/render/Screen.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/ui/Canvas.h"

REGISTER_COMPONENT(ScreenLabel)

float ScreenLabel::Write(const std::string& text)
{
    const float scale = _text->GetRectTransform().GetCanvas()->GetScaleFactor();
    // A twentieth of the screen's height: 1080 pixels give 54, which at a scale of 1.5 are 36
    // units.
    if (const float size = float(Screen::GetHeight() / 20) / scale; _text->GetSize() != size)
        _text->SetSize(size);
    _text->SetText(text);
    return scale;
}

Vector2 ScreenLabel::CalcSize(const std::string& text)
{
    const std::string shown = _text->GetText();
    const float scale = Write(text);
    const Vector2 size = _text->GetPreferredSize(0) * scale;
    // Measuring went through the visible text, so the shown words are put back.
    _text->SetText(shown);
    return size;
}

void ScreenLabel::Draw(Vector2 place, const std::string& text)
{
    // The vertical sign flips, because place.y counts downwards and anchored positions grow
    // upwards.
    const Vector2 at = Vector2{place.x, -place.y} / Write(text);
    if (RectTransform& element = _text->GetRectTransform(); element.GetAnchoredPosition() != at)
        element.SetAnchoredPosition(at);
}
