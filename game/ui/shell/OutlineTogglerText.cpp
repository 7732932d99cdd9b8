/*
 * Gives the text of its object a green outline and white letters, and later puts back the material
 * and colour it had. The outline is set on a copy, so other texts that share the material don't
 * change.
 */
#include "game/ui/shell/OutlineTogglerText.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/scene/Scene.h"

REGISTER_COMPONENT(OutlineTogglerText)

Text* OutlineTogglerText::FindText() const
{
    Text* text = GetObject().Find<Text>();
    if (text == nullptr)
        Log::Warning("Mesh is null for " + GetObject().name + " at level " + GetObject().GetScene().GetName());
    return text;
}

void OutlineTogglerText::OutlineOn()
{
    constexpr float width = 0.6f;
    Text* text = FindText();
    // The flag turns only when there is a text. Without this guard a second call would store the
    // outlined material as the original, and OutlineOff could no longer restore it.
    if (text == nullptr || std::exchange(_isOn, true))
        return;
    _sharedMat = text->GetMaterial();
    _tintColor = text->GetColor();
    const auto outlined = _sharedMat == nullptr ? std::make_shared<Material>() : _sharedMat->Copy();
    outlined->SetFloat("_OutlineWidth", width);
    outlined->SetColor("_OutlineColor", {0, 1, 0, 1});
    text->SetMaterial(outlined);
    text->SetColor({1, 1, 1, 1});
}

void OutlineTogglerText::OutlineOff()
{
    Text* text = FindText();
    if (text == nullptr || !std::exchange(_isOn, false))
        return;
    text->SetMaterial(std::exchange(_sharedMat, nullptr));
    text->SetColor(_tintColor);
}
