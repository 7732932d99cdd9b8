#pragma once

#include "engine/render/Renderer.h"

// The lamps and monitors of the basement's panels tell by colour what is on.
namespace PanelLights
{
    inline constexpr Color Alert{1, 0.55f, 0.05f, 1}, Go{0.1f, 1, 0.75f, 1}, Danger{1, 0.15f, 0.1f, 1};

    inline void SetColor(const Ref<Renderer>& renderer, const Color& color)
    {
        if (renderer)
            renderer->GetMaterial()->SetColor(color);
    }
}
