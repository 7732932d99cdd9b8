#include "game/core/helpers/EntityExtensions.h"

#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/render/Screen.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/RectTransform.h"
#include "game/core/constants/Layers.h"

namespace
{
    constexpr float screenMargin = 10;
    constexpr Color frozenColor{0.07f, 0.6f, 0.96f, 1};
    constexpr float frozenContrast = 0.8f;
}

bool EntityExtensions::IsPlayer(const SceneObject& object) { return object.GetLayer() == Layers::Player(); }
bool EntityExtensions::IsEnemy(const SceneObject& object) { return object.GetLayer() == Layers::Enemy(); }
void EntityExtensions::SetAlpha(Graphic& graphic, float value) { graphic.SetAlpha(value); }

bool CameraExtensions::IsInCamera(const Camera& camera, const Bounds& bounds)
{
    const Matrix4 view = camera.GetProjection() * camera.GetView();
    const auto row = [&](int i) { return std::array{view.m[i], view.m[i + 4], view.m[i + 8], view.m[i + 12]}; };
    const auto last = row(3);
    for (int axis = 0; axis < 3; ++axis)
        for (const float side : {1.0f, -1.0f})
        {
            // The corner farthest inside this plane; all others are outside, too, when it is.
            const auto plane = row(axis);
            float inside = last[3] + side * plane[3];
            const auto add = [&](int i, float min, float max)
            {
                const float slope = last[std::size_t(i)] + side * plane[std::size_t(i)];
                inside += slope * (slope > 0 ? max : min);
            };
            add(0, bounds.min.x, bounds.max.x);
            add(1, bounds.min.y, bounds.max.y);
            add(2, bounds.min.z, bounds.max.z);
            if (inside < 0)
                return false;
        }
    return true;
}

Rect RendererExtensions::MakeRectWider()
{
    return {0, 0, float(Screen::GetWidth()) + screenMargin, float(Screen::GetHeight()) + screenMargin};
}

bool RendererExtensions::IsVisible(const RectTransform& element)
{
    Vector3 corners[4];
    element.GetWorldCorners(corners);
    const Rect rect = element.GetRect(), screen = MakeRectWider();
    const Vector3 scale = element.GetTransform().GetScale();
    return corners[0].y + rect.height * scale.y > 0 && corners[0].x + rect.width * scale.x > 0
        && corners[0].x < screen.width && corners[0].y < screen.height;
}

void RendererHelper::SetFreezeTexture(Material& material, const Shader& shader)
{
    static const int texture = Material::PropertyId("_FrozenTex"), color = Material::PropertyId("_FrozenColor"),
                     contrast = Material::PropertyId("_FresnelContrast");
    static const std::shared_ptr<Texture> ice = Assets::Load<Texture>("IceTextureSeamless");
    material.SetShader(shader);
    material.SetTexture(texture, ice);
    material.SetColor(color, frozenColor);
    material.SetFloat(contrast, frozenContrast);
}

void RendererHelper::SetFreezeShader(Renderer& renderer)
{
    static const Shader* const shaders[]
        = {Shader::Find("Custom/SimpleLitFrozen"), Shader::Find("Custom/SimpleLitFrozenCutout")};
    const auto materials = renderer.GetMaterials();
    for (std::size_t i = 0; i < materials.size(); ++i)
        if (const Shader* shader = shaders[std::min(i, std::size(shaders) - 1)]; shader != nullptr && materials[i])
            SetFreezeTexture(*materials[i], *shader);
}
