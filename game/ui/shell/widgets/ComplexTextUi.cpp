/*
 * Hands the same text, size and colour to every listed label, so that labels lying over each other
 * stay alike; an empty list does nothing.
 */
#include "game/ui/shell/widgets/ComplexTextUi.h"

#include "engine/ui/Text.h"

REGISTER_COMPONENT(ComplexTextUi)

void ComplexTextUi::SetText(const std::string& text)
{
    for (const Ref<Text>& each : textUis)
        each->SetText(text);
}

void ComplexTextUi::SetSizeDelta(Vector2 size)
{
    for (const Ref<Text>& each : textUis)
        each->GetRectTransform().SetSizeDelta(size);
}

void ComplexTextUi::SetColor(const Color& color)
{
    for (const Ref<Text>& each : textUis)
        each->SetColor(color);
}
