#include "engine/render/LightMap.h"

#include "engine/render/LightBaker.h"

void LightMap::Clear()
{
    _picture.hasLevels = false;
    _x = 2;
    _y = 0;
    _rowHeight = 2;
    std::fill(_picture.pixels.begin(), _picture.pixels.end(), std::uint8_t(128));
}

bool LightMap::Reserve(Surface& surface)
{
    if (_x + surface.width > size)
    {
        _x = 0;
        _y += std::exchange(_rowHeight, 0);
    }
    if (surface.width > size || _y + surface.height > size)
        return false;
    surface.x = _x;
    surface.y = _y;
    _x += surface.width;
    _rowHeight = std::max(_rowHeight, surface.height);
    return true;
}

Vector2 LightMap::Surface::PlaceOf(const Vector3& point) const
{
    const Vector3 way = point - corner;
    const float u = Clamp01(Dot(way, along) / along.SquaredLength());
    const float v = Clamp01(Dot(way, down) / down.SquaredLength());
    return Vector2{float(x) + 0.5f + u * float(width - 1), float(y) + 0.5f + v * float(height - 1)} / size;
}

void LightMap::Bake(const Surface& surface, LitPlaces& places)
{
    constexpr float lift = 0.03f, inset = 0.04f; // metres, away from what touches the surface
    const int width = surface.width, height = surface.height;
    std::vector<Color> light(std::size_t(width * height));
    const float insetU = std::min(inset / surface.along.Length(), 0.4f);
    const float insetV = std::min(inset / surface.down.Length(), 0.4f);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
        {
            const float u = std::clamp(float(x) / float(width - 1), insetU, 1 - insetU);
            const float v = std::clamp(float(y) / float(height - 1), insetV, 1 - insetV);
            light[std::size_t(y * width + x)]
                = places.LightOn(surface.corner + surface.along * u + surface.down * v + surface.normal * lift,
                    surface.normal, x % 2 + y % 2 * 2);
        }
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
        {
            // Each with half of its neighbours: all variants weigh the same.
            Color sum{0, 0, 0, 0};
            for (int dy = -1; dy <= 1; ++dy)
                for (int dx = -1; dx <= 1; ++dx)
                {
                    const float weight = (dx == 0 ? 0.5f : 0.25f) * (dy == 0 ? 0.5f : 0.25f);
                    const Color& from = light[std::size_t(
                        std::clamp(y + dy, 0, height - 1) * width + std::clamp(x + dx, 0, width - 1))];
                    sum = {sum.r + from.r * weight, sum.g + from.g * weight, sum.b + from.b * weight, 1};
                }
            std::uint8_t* to = &_picture.pixels[std::size_t((surface.y + y) * size + surface.x + x) * 4];
            const float parts[] = {sum.r, sum.g, sum.b};
            for (int i = 0; i < 3; ++i)
                to[i] = std::uint8_t(Clamp01(parts[i] / 2) * 255 + 0.5f);
        }
}
