#include "engine/render/LightBaker.h"

#include "engine/render/Light.h"
#include "engine/render/TriangleTree.h"
#include "engine/scene/SceneObject.h"

#include <bit>

namespace
{
    constexpr float openDistance = 2.5f; // metres; walls farther away take no light from the sky
    constexpr float sunDistance = 200;
    constexpr int variants = 4, waysPerVariant = 6;

    Color Sum(const Color& a, const Color& b) { return {a.r + b.r, a.g + b.g, a.b + b.b, 1}; }
    Color Times(const Color& a, float factor) { return {a.r * factor, a.g * factor, a.b * factor, 1}; }

    // Evenly over half a ball around +z, more of them near the middle; the next ones belong to the next variant.
    const std::vector<Vector3>& HalfBall()
    {
        static const std::vector<Vector3> ways = []
        {
            std::vector<Vector3> made;
            for (int variant = 0; variant < variants; ++variant)
                for (int i = 0; i < waysPerVariant; ++i)
                {
                    const int number = i * variants + variant;
                    const float out = std::sqrt((float(number) + 0.5f) / (variants * waysPerVariant));
                    const float angle = float(number) * 2.399963f;
                    made.push_back({out * std::cos(angle), out * std::sin(angle), std::sqrt(1 - out * out)});
                }
            return made;
        }();
        return ways;
    }
    // Towards the rim of the sun, which isn't a point: shadows have soft edges.
    constexpr Vector3 sunWays[] = {{0.03f, 0.02f, 1}, {-0.02f, 0.03f, 1}, {-0.03f, -0.02f, 1}, {0.02f, -0.03f, 1}};
}

LightBaker::LightBaker(const TriangleTree& tree)
    : _tree(tree)
    , _above(Atmosphere::Current().lightFromAbove)
    , _below(Atmosphere::Current().lightFromBelow)
{
    const SunLight sun = SunLight::Now();
    _sunWay = sun.way;
    _toSun = Quaternion::LookRotation(-sun.way);
    _sunColor = sun.color;
    for (const Light* light : Light::All())
        if (light->kind == Light::Kind::Point && light->range > 0)
            _lamps.push_back(
                {light->GetTransform().GetPosition(), Times(light->color, light->intensity), light->range});
}

std::uint64_t LightBaker::GetKey() const
{
    std::uint64_t key = 14695981039346656037ull;
    const auto add = [&](std::initializer_list<float> parts)
    {
        for (const float part : parts)
            key = (key ^ std::bit_cast<std::uint32_t>(part)) * 1099511628211ull;
    };
    add({_sunWay.x, _sunWay.y, _sunWay.z});
    for (const Color& each : {_sunColor, _above, _below})
        add({each.r, each.g, each.b});
    for (const Lamp& lamp : _lamps)
        add({lamp.position.x, lamp.position.y, lamp.position.z, lamp.color.r, lamp.color.g, lamp.color.b, lamp.range});
    return key;
}

Color LightBaker::LightOn(const Vector3& point, const Vector3& normal, int variant) const
{
    float open = 0;
    const Quaternion turn = Quaternion::LookRotation(normal);
    for (int i = 0; i < waysPerVariant; ++i)
    {
        const Vector3 way = turn * HalfBall()[std::size_t(variant * waysPerVariant + i)];
        const float hit = _tree.DistanceToHit(point, way, openDistance);
        open += (hit < 0 ? 1 : hit / openDistance) / waysPerVariant;
    }
    Color light = Times(Lerp(_below, _above, normal.y * 0.5f + 0.5f), 0.35f + 0.65f * open);
    if (const float slope = Dot(normal, -_sunWay); slope > 0 && _sunColor.r + _sunColor.g + _sunColor.b > 0)
        if (!_tree.IsBlocked(point, (_toSun * sunWays[variant]).Normalized(), sunDistance))
            light = Sum(light, Times(_sunColor, slope));
    for (const Lamp& lamp : _lamps)
    {
        const Vector3 way = lamp.position - point;
        const float distance = way.Length();
        if (distance >= lamp.range)
            continue;
        const float slope
            = (Dot(normal, way) / std::max(distance, 0.01f) + 0.25f) / 1.25f; // lamps aren't points, either
        const float near = 1 - distance * distance / (lamp.range * lamp.range);
        if (slope > 0 && !_tree.IsBlocked(point, way.Normalized(), distance - 0.25f))
            light = Sum(light, Times(lamp.color, slope * near * near));
    }
    return light;
}

Color LightBaker::LightAround(const Vector3& point, const void* thing) const
{
    constexpr Vector3 ways[] = {{0, 1, 0}, {0.8f, 0.6f, 0}, {-0.8f, 0.6f, 0}, {0, 0.6f, 0.8f}, {0, 0.6f, -0.8f}};
    float open = 0;
    for (const Vector3& way : ways)
    {
        const float hit = _tree.DistanceToHit(point, way, openDistance, thing);
        open += hit < 0 ? 1 : hit / openDistance;
    }
    const Color everywhere = Times(Sum(_above, _below), 0.5f);
    Color lamps{0, 0, 0};
    for (const Light* lamp : Light::All()) // also those that have come since the static things were lit
    {
        if (lamp->kind != Light::Kind::Point || lamp->range <= 0)
            continue;
        const Vector3 way = lamp->GetTransform().GetPosition() - point;
        const float distance = way.Length(), near = 1 - distance * distance / (lamp->range * lamp->range);
        if (near > 0 && !_tree.IsBlocked(point, way.Normalized(), distance - 0.25f, thing))
            lamps = Sum(lamps, Times(lamp->color, lamp->intensity * near * near));
    }
    float sun = 0;
    for (const Vector3& way : sunWays)
        sun += _tree.IsBlocked(point, (_toSun * way).Normalized(), sunDistance, thing) ? 0 : 0.25f;
    // Many near by don't burn it out, and beside the sun they add little.
    const auto brightest = [](const Color& color) { return std::max({color.r, color.g, color.b}); };
    lamps = Times(lamps, 1 / (1 + brightest(lamps) + 2 * sun * brightest(_sunColor)));
    const float sky = 0.55f + 0.45f * open / 5;
    const auto part = [=](float lamp, float whole) { return sky + lamp / std::max(whole, 0.02f); };
    Color light{part(lamps.r, everywhere.r), part(lamps.g, everywhere.g), part(lamps.b, everywhere.b)};
    light.a = sun;
    return light;
}
