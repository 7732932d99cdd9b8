#pragma once

#include "engine/base/Math.h"

#include <vector>

class TriangleTree;

// Sun, sky and lamps as they are now, and what stands in their light.
class LightBaker
{
public:
    explicit LightBaker(const TriangleTree& tree);

    // On a surface. Places that differ in their variant (0 to 3) look along different ways: blurred together they see
    // everything.
    Color LightOn(const Vector3& point, const Vector3& normal, int variant = 0) const;
    // Around a thing, as a part of the light from everywhere; alpha: how much of the sun reaches it. The thing itself
    // stands in nobody's light, though it may have been here when the tree was built.
    Color LightAround(const Vector3& point, const void* thing) const;

private:
    struct Lamp
    {
        Vector3 position;
        Color color;
        float range;
    };
    const TriangleTree& _tree;
    Vector3 _sunWay;
    Quaternion _toSun;
    Color _sunColor, _above, _below;
    std::vector<Lamp> _lamps;
};
