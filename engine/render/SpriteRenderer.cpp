#include "engine/render/SpriteRenderer.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/scene/SceneObject.h"

REGISTER_COMPONENT(SpriteRenderer)

Bounds SpriteRenderer::GetBounds() const
{
    const Vector3 at = GetTransform().GetPosition(), scale = GetTransform().GetScale();
    if (sprite == nullptr)
        return {at, at};
    const float reach = std::max(std::abs(scale.x) * sprite->GetWidth(), std::abs(scale.y) * sprite->GetHeight())
        / sprite->pixelsPerUnit * 1.5f;
    return {at - Vector3::one * reach, at + Vector3::one * reach};
}

void SpriteRenderer::Build(const Eye& eye, std::vector<ShapeVertex>& corners) const
{
    if (sprite == nullptr)
        return;
    const Transform& transform = GetTransform();
    const Vector3 scale = transform.GetScale() / sprite->pixelsPerUnit;
    const Vector3 right = (facesCamera ? eye.right : transform.GetRight()) * (sprite->GetWidth() / 2 * scale.x);
    const Vector3 up = (facesCamera ? eye.up : transform.GetUp()) * (sprite->GetHeight() / 2 * scale.y);
    const Vector3 centre = transform.GetPosition() + right * (1 - 2 * sprite->pivot.x) + up * (1 - 2 * sprite->pivot.y);
    Vector2 uvMin = sprite->uvMin, uvMax = sprite->uvMax;
    if (flipX)
        std::swap(uvMin.x, uvMax.x);
    if (flipY)
        std::swap(uvMin.y, uvMax.y);
    AddQuad(corners, centre, right, up, color, uvMin, uvMax);
}
