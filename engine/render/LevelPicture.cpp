#include "engine/render/LevelPicture.h"

#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/SceneManager.h"

#include <cstdio>
#include <fstream>
#include <sstream>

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

// What its camera sees now; the camera ends with it.
static bool Take(SceneObject& eye, Camera& camera, int width, int height, const std::filesystem::path& path)
{
    Graphics* graphics = Graphics::Get();
    camera.target = std::make_shared<Texture>(width, height);
    camera.target->isTarget = true;
    graphics->TakePicture();
    const auto picture = graphics->ReadTarget(*camera.target);
    eye.Destroy();
    if (picture == nullptr)
        return false;
    for (std::size_t i = 3; i < picture->pixels.size(); i += 4)
        picture->pixels[i] = 255;
    return WritePng(path, *picture);
}

bool PicturesFromPlaces(const std::filesystem::path& list)
{
    Scene* scene = SceneManager::Current().GetActive();
    std::ifstream lines(list);
    if (!lines)
        return Log::Error("can't read the list of places " + list.string()), false;
    if (Graphics::Get() == nullptr || scene == nullptr)
        return false;
    for (std::string line; std::getline(lines, line);)
    {
        std::istringstream words(line);
        std::string name;
        Vector3 place;
        float right = 0, down = 0;
        if (!(words >> name >> place.x >> place.y >> place.z))
            continue;
        words >> right >> down;
        SceneObject& eye = scene->Add("Onlooker");
        eye.SetPosition(place);
        eye.SetEulerAngles({down, right, 0});
        auto& camera = eye.Add<Camera>();
        camera.fieldOfView = 65;
        if (!Take(eye, camera, 960, 540, list.parent_path() / (name + ".png")))
            return false;
    }
    return true;
}

bool PictureFromAbove(const std::filesystem::path& path, float cutHeight)
{
    Scene* scene = SceneManager::Current().GetActive();
    if (Graphics::Get() == nullptr || scene == nullptr)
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
    std::printf("x from %.1f (left) to %.1f, z from %.1f (bottom) to %.1f, cut at y %.1f; %.1f pixels a metre\n",
        area.min.x - margin, area.max.x + margin, area.min.z - margin, area.max.z + margin, cutHeight, pixelsPerMetre);
    return Take(eye, camera, int(size.x * pixelsPerMetre), int(size.z * pixelsPerMetre), path);
}
