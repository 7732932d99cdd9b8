#include "game/levels/earth/house/BlockMakeup.h"

#include "engine/render/BlockMesh.h"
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

const std::shared_ptr<Material>& BlockMakeup::Tinted(const MaterialPtr& material, const Color& color)
{
    MaterialPtr& tinted = _tinted[{material, {color.r, color.g, color.b}}];
    if (tinted == nullptr)
    {
        tinted = material->Copy();
        tinted->SetColor(material->GetColor() * color);
    }
    return tinted;
}

std::shared_ptr<Material> BlockMakeup::Coarse(const MaterialPtr& material)
{
    const std::shared_ptr<Texture> fine = material == nullptr ? nullptr : material->GetTexture();
    if (fine == nullptr || !fine->isSmooth || fine->isTarget || fine->width == 0)
        return material;
    MaterialPtr& coarse = _coarse[material];
    if (coarse == nullptr)
    {
        coarse = material->Copy();
        coarse->SetTexture(MakeCoarse(fine));
    }
    return coarse;
}

std::shared_ptr<Material> BlockMakeup::Replace(const MeshRenderer& renderer, const MaterialPtr& material)
{
    const SceneObject& object = renderer.GetObject();
    if (const SceneObject* parent = object.GetParent())
        for (const BlockRoom& room : rooms)
            if (parent->name == room.name)
            {
                if (object.name == "Wall")
                    return Tinted(wall, room.walls);
                if (object.name == "Floor")
                    return Tinted(floor, room.floor);
                if (object.name == "Ceiling")
                    return Tinted(wall, room.ceiling);
            }
    for (const MaterialReplacement& each : materials)
        if (each.from == material && !(each.onlyBuilt && renderer.GetMesh()->IsBox()))
            return Tinted(each.to, each.color);
    return Coarse(material);
}

// A dozen blocks are enough for a cup, a house has more and larger ones.
std::shared_ptr<Mesh> BlockMakeup::Build(const MeshRenderer& renderer)
{
    const std::shared_ptr<Mesh>& mesh = renderer.GetMesh();
    const Vector3 size = mesh->GetBounds().Size() * renderer.GetTransform().GetScale();
    const float longest = std::max({std::abs(size.x), std::abs(size.y), std::abs(size.z), 0.01f});
    const auto shape
        = std::find_if(shapes.begin(), shapes.end(), [&](const BlockShape& each) { return each.mesh == mesh; });
    if (shape != shapes.end() && shape->to != nullptr)
        return shape->to;
    const bool isCounted = shape != shapes.end() && shape->blocks > 0;
    const float block
        = isCounted ? longest / float(shape->blocks) : std::clamp(longest / 30, std::min(longest / 14, 0.05f), 0.25f);
    const auto count = [=](float length) { return std::clamp(int(std::round(std::abs(length) / block)), 1, 60); };
    const std::array counts{count(size.x), count(size.y), count(size.z)};
    const auto [found, isNew] = _built.try_emplace({mesh, counts});
    if (isNew)
        found->second = BuildOfBlocks(*mesh, counts);
    return found->second == nullptr ? mesh : found->second;
}

void BlockMakeup::OnWake()
{
    for (MeshRenderer* each : GetObject().GetScene().FindAll<MeshRenderer>(true))
    {
        if (each->GetMesh() == nullptr)
            continue;
        const bool isKept = std::any_of(unchanged.begin(), unchanged.end(),
            [&](const Ref<SceneObject>& one) { return each->GetTransform().IsChildOf(*one); });
        if (!isKept && !each->GetMesh()->IsBox())
            each->SetMesh(Build(*each));
        std::vector<MaterialPtr> looks = each->GetSharedMaterials();
        for (MaterialPtr& material : looks)
            material = Replace(*each, material);
        each->SetSharedMaterials(std::move(looks));
    }
}
