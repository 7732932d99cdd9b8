/*
 * Packs colours, adds quads and keeps the list of running flat shapes, which share one default
 * material unless they have their own.
 */
#include "engine/render/FlatShape.h"

static std::vector<FlatShape*> running;

std::uint32_t PackColor(const Color& color)
{
    // Colour parts use 127.5, so 1 becomes 128 and 2 becomes 255; opacity uses 255. Clamping
    // before the rounding keeps each part within its byte.
    const auto part
        = [](float value, float factor) { return std::uint32_t(std::clamp(value * factor, 0.0f, 255.0f) + 0.5f); };
    return part(color.r, 127.5f) | part(color.g, 127.5f) << 8 | part(color.b, 127.5f) << 16 | part(color.a, 255) << 24;
}

void AddQuad(std::vector<ShapeVertex>& corners, const Vector3& centre, const Vector3& right, const Vector3& up,
    const Color& color, Vector2 uvMin, Vector2 uvMax)
{
    const std::uint32_t packed = PackColor(color);
    // right and up reach from the centre to the edges, so the quad is twice as wide and high.
    // Lower corners take uvMax.y because v grows downwards.
    corners.push_back({centre - right - up, {uvMin.x, uvMax.y}, packed});
    corners.push_back({centre + right - up, {uvMax.x, uvMax.y}, packed});
    corners.push_back({centre + right + up, {uvMax.x, uvMin.y}, packed});
    corners.push_back({centre - right + up, {uvMin.x, uvMin.y}, packed});
}

const std::vector<FlatShape*>& FlatShape::All() { return running; }
void FlatShape::OnEnable() { running.push_back(this); }
void FlatShape::OnDisable() { std::erase(running, this); }

const Texture* FlatShape::GetPicture() const
{
    const auto material = GetSharedMaterial();
    return material != nullptr ? material->GetTexture().get() : nullptr;
}

std::vector<std::shared_ptr<Material>> FlatShape::GetDefaultMaterials() const
{
    // Made on the first call and shared from then on, so changing it changes every shape that uses
    // it.
    static const auto material = []
    {
        const Shader* shader = Shader::Find("UnlitTransparent");
        return std::make_shared<Material>(shader != nullptr ? *shader : Shader::Default());
    }();
    return {material};
}
