/*
 * Swaps a renderer's materials for a frozen look and puts the old ones back later, with PutOn
 * recording what TakeOff restores.
 */
#pragma once

#include "game/core/helpers/EntityExtensions.h"

#include "engine/render/Renderer.h"

// Ice over a mechanism, for a while.
class FrozenLook
{
public:
    void PutOn(Renderer& renderer)
    {
        // A second PutOn must not record again, or the ice would be kept as the look to restore.
        if (std::none_of(
                _before.begin(), _before.end(), [&](const Before& each) { return each.renderer == &renderer; }))
            _before.push_back({Ref<Renderer>(renderer), renderer.GetSharedMaterials()});
        RendererHelper::SetFreezeShader(renderer);
    }
    void TakeOff()
    {
        for (const Before& each : std::exchange(_before, {}))
            if (each.renderer)
                each.renderer->SetSharedMaterials(each.materials);
    }

private:
    struct Before
    {
        Ref<Renderer> renderer;
        std::vector<std::shared_ptr<Material>> materials;
    };
    std::vector<Before> _before;
};
