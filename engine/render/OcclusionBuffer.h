#pragma once

#include "engine/base/Math.h"

#include <vector>

// A coarse picture of how far one can see in each direction: what stands behind big walls needn't be drawn.
class OcclusionBuffer
{
public:
    void Begin(const Matrix4& toClip, const Vector3& eye, float nearDistance);
    // A solid box, from its own space (-0.5 to 0.5) to the world.
    void AddBox(const Matrix4& toWorld);
    bool Hides(const Bounds& bounds) const;

private:
    static constexpr int width = 192, height = 108;
    void Fill(const Vector3* corners, int count); // x, y in cells, z: 1 / distance

    Matrix4 _toClip;
    Vector3 _eye;
    float _near = 0;
    bool _isEmpty = true;
    std::vector<float> _cells; // 1 / distance of the nearest wall
};
