#include "game/levels/earth/house/BlockMakeup.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/scene/Scene.h"

REGISTER_COMPONENT(BlockMakeup)

static std::shared_ptr<Texture> MakeCoarse(const std::shared_ptr<Texture>& fine)
{
    constexpr int size = 16;
    const auto coarse = std::make_shared<Texture>();
    coarse->width = coarse->height = size;
    coarse->isRepeating = fine->isRepeating;
    coarse->isSmooth = false;
    coarse->paint = [fine](std::vector<std::uint8_t>& pixels)
    {
        const std::vector<std::uint8_t>& from = fine->GetPixels();
        pixels.resize(std::size_t(size) * size * 4);
        for (int y = 0; y < size; ++y)
            for (int x = 0; x < size; ++x)
            {
                const int row = (2 * y + 1) * fine->height / (2 * size),
                          column = (2 * x + 1) * fine->width / (2 * size);
                std::copy_n(from.begin() + (std::ptrdiff_t(row) * fine->width + column) * 4, 4,
                    pixels.begin() + std::ptrdiff_t(y * size + x) * 4);
            }
    };
    return coarse;
}

std::shared_ptr<Material> BlockMakeup::Coarse(const std::shared_ptr<Material>& material)
{
    const std::shared_ptr<Texture> fine = material == nullptr ? nullptr : material->GetTexture();
    if (fine == nullptr || fine->isTarget || fine->width == 0)
        return material;
    std::shared_ptr<Material>& coarse = _materials[material];
    if (coarse == nullptr)
    {
        coarse = material->Copy();
        coarse->SetTexture(MakeCoarse(fine));
    }
    return coarse;
}

void BlockMakeup::OnWake()
{
    for (MeshRenderer* each : GetObject().GetScene().FindAll<MeshRenderer>(true))
    {
        const auto found = std::find_if(
            meshes.begin(), meshes.end(), [&](const MeshReplacement& other) { return other.from == each->GetMesh(); });
        if (found != meshes.end())
            each->SetMesh(found->to);
        std::vector<std::shared_ptr<Material>> materials = each->GetSharedMaterials();
        for (std::shared_ptr<Material>& material : materials)
            material = Coarse(material);
        each->SetSharedMaterials(materials);
    }
}
