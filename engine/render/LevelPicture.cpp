#include "engine/render/LevelPicture.h"

#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/SceneManager.h"

#include <cstdio>

namespace
{
    constexpr float longestSide = 2048; // pixels
    constexpr float margin = 1; // metres

    // Around everything that stands up: lawns and roads go on far behind the last fence.
    Bounds FindArea(float leastHeight)
    {
        std::optional<Bounds> area;
        for (const MeshRenderer* each : MeshRenderer::All())
            if (const Bounds bounds = each->GetBounds(); bounds.Size().y >= leastHeight)
                area.has_value() ? area->Include(bounds) : void(area = bounds);
        if (!area.has_value() && leastHeight > 0)
            return FindArea(0);
        return area.value_or(Bounds{{-10, 0, -10}, {10, 0, 10}});
    }
}

bool PictureFromAbove(const std::filesystem::path& path, float cutHeight)
{
    Graphics* graphics = Graphics::Get();
    Scene* scene = SceneManager::Current().GetActive();
    if (graphics == nullptr || scene == nullptr)
        return false;
    const Bounds area = FindArea(0.5f);
    const Vector3 size = area.Size() + Vector3(2, 0, 2) * margin;
    const float pixelsPerMetre = longestSide / std::max(size.x, size.z);

    SceneObject& eye = scene->Add("From above");
    eye.SetPosition({area.Center().x, cutHeight, area.Center().z});
    eye.SetEulerAngles({90, 0, 0});
    auto& camera = eye.Add<Camera>();
    camera.isOrthographic = true;
    camera.orthographicSize = size.z / 2;
    camera.nearDistance = 0;
    camera.farDistance = std::max(cutHeight - area.min.y, 0.0f) + 5;
    camera.clear = Camera::Clear::Color;
    camera.target = std::make_shared<Texture>(int(size.x * pixelsPerMetre), int(size.z * pixelsPerMetre));
    camera.target->isTarget = true;
    graphics->TakePicture();
    const auto picture = graphics->ReadTarget(*camera.target);
    eye.Destroy();
    if (picture == nullptr)
        return false;
    for (std::size_t i = 3; i < picture->pixels.size(); i += 4)
        picture->pixels[i] = 255;
    std::printf("x from %.1f (left) to %.1f, z from %.1f (bottom) to %.1f, cut at y %.1f; %.1f pixels a metre\n",
        area.min.x - margin, area.max.x + margin, area.min.z - margin, area.max.z + margin, cutHeight, pixelsPerMetre);
    return WritePng(path, *picture);
}
