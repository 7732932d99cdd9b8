#include "game/ui/shell/OutlineToggler.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(OutlineToggler)

static constexpr const char *shaderName = "Custom/SimpleLitOutline", *speed = "_OutlineSpeed";

const std::shared_ptr<Material>& OutlineToggler::OutlineMaterial()
{
    if (_material == nullptr)
        if (const Shader* shader = Shader::Find(shaderName))
            _material = std::make_shared<Material>(*shader);
    return _material;
}

void OutlineToggler::OutlineOn()
{
    if (!GetObject().IsActiveSelf() || OutlineMaterial() == nullptr)
        return;
    OutlineOff();
    for (Renderer* renderer : GetObject().FindAllInChildren<Renderer>(true))
    {
        auto materials = renderer->GetSharedMaterials();
        materials.push_back(_material);
        renderer->SetSharedMaterials(std::move(materials));
    }
}

void OutlineToggler::OutlineOff()
{
    for (Renderer* renderer : GetObject().FindAllInChildren<Renderer>(true))
    {
        auto materials = renderer->GetSharedMaterials();
        if (_material != nullptr && std::erase(materials, _material) > 0)
            renderer->SetSharedMaterials(std::move(materials));
    }
}

bool OutlineToggler::IsOn() const
{
    const auto* renderer = GetObject().FindInChildren<Renderer>(true);
    if (renderer == nullptr || _material == nullptr)
        return false;
    const auto& materials = renderer->GetSharedMaterials();
    return std::find(materials.begin(), materials.end(), _material) != materials.end();
}

void OutlineToggler::SetOutlineStatic()
{
    if (OutlineMaterial() != nullptr)
        _material->SetFloat(speed, 0);
}

void OutlineToggler::SetOutlineDynamic()
{
    if (OutlineMaterial() != nullptr)
        _material->SetFloat(speed, 1);
}
