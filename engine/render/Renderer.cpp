#include "engine/render/Renderer.h"

std::vector<std::shared_ptr<Material>> Renderer::GetDefaultMaterials() const
{
    static const auto material = std::make_shared<Material>();
    return {material};
}

std::vector<std::shared_ptr<Material>>& Renderer::Materials() const
{
    if (_materials.empty() && _materialsVersion == 0)
    {
        if (_material != nullptr)
            _materials.push_back(_material);
        else
            _materials = GetDefaultMaterials();
    }
    return _materials;
}

void Renderer::DefaultMaterialsChanged()
{
    if (_materialsVersion == 0)
        _materials.clear();
}

void Renderer::SetSharedMaterials(std::vector<std::shared_ptr<Material>> materials)
{
    _materials = std::move(materials);
    ++_materialsVersion;
}

std::shared_ptr<Material> Renderer::GetMaterial(std::size_t index)
{
    if (index >= Materials().size() || _materials[index] == nullptr)
        return nullptr;
    std::shared_ptr<Material>& material = _materials[index];
    // A copy that was taken off and put on again is still its own, unless somebody else wears it now.
    if (std::find(_own.begin(), _own.end(), Ref<Material>(material.get())) == _own.end())
    {
        material = material->Copy();
        _own.emplace_back(material.get());
        ++_materialsVersion;
    }
    return material;
}

std::vector<std::shared_ptr<Material>> Renderer::GetMaterials()
{
    for (std::size_t i = 0; i < Materials().size(); ++i)
        GetMaterial(i);
    return _materials;
}
