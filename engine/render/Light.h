#pragma once

#include "engine/base/Records.h"
#include "engine/scene/Component.h"

// The sun shines along its object's forward, everywhere; there is one. A point light shines around itself as far as its
// range. Static things receive their light once, with shadows; moving things in every frame.
class Light : public Component
{
public:
    enum class Kind
    {
        Sun,
        Point
    };
    BOOST_DESCRIBE_NESTED_ENUM(Kind, Sun, Point)

    static Light* Sun(); // may be null
    static const std::vector<Light*>& All(); // running ones

    Kind kind = Kind::Point;
    Color color;
    float intensity = 1;
    float range = 8; // metres

    void OnEnable() override;
    void OnDisable() override;

private:
    BOOST_DESCRIBE_CLASS(Light, (), (kind, color, intensity, range), (), ())
};

// Sky, fog, and the light that comes from everywhere. One per scene; without one there is a plain day.
class Atmosphere : public Component
{
public:
    static Atmosphere& Current();

    Color sky{0.25f, 0.52f, 0.86f, 1}, horizon{0.78f, 0.87f, 0.94f, 1}, ground{0.45f, 0.43f, 0.4f, 1};
    float clouds = 0.5f; // 0 to 1
    float stars = 0; // 0 to 1
    Color lightFromAbove{0.52f, 0.56f, 0.62f, 1}, lightFromBelow{0.3f, 0.28f, 0.27f, 1};
    Color fog{0.78f, 0.87f, 0.94f, 1};
    float fogStart = 40, fogEnd = 0; // metres; no fog when it ends before it starts

    void OnEnable() override;
    void OnDisable() override;

private:
    BOOST_DESCRIBE_CLASS(Atmosphere, (),
        (sky, horizon, ground, clouds, stars, lightFromAbove, lightFromBelow, fog, fogStart, fogEnd), (), ())
};

// The sun as everything is lit by it; a plain one where no scene has its own.
struct SunLight
{
    Vector3 way; // from the sun
    Color color;
    static SunLight Now();
};
