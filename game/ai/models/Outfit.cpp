#include "game/ai/models/Outfit.h"

#include "engine/animation/Animator.h"
#include "engine/render/Renderer.h"

REGISTER_COMPONENT(Outfit)

void Outfit::OnWake()
{
    for (Renderer* renderer : GetObject().FindAllInChildren<Renderer>(true))
    {
        auto materials = renderer->GetSharedMaterials();
        for (std::shared_ptr<Material>& material : materials)
            if (material != nullptr)
                if (const auto found = _materials.find(material->name); found != _materials.end())
                    material = found->second;
        renderer->SetSharedMaterials(std::move(materials));
    }
    if (auto* animator = GetObject().FindInChildren<Animator>(true))
        for (const auto& [name, clip] : _clips)
            animator->SetClip(name, clip);
    const auto* figure = GetObject().FindInChildren<Humanoid>(true);
    for (const WornThing& each : _worn)
        if (SceneObject* bone = figure == nullptr ? nullptr : figure->GetBone(each.bone);
            bone != nullptr && each.object)
            each.object->SetParent(bone, false);
}
