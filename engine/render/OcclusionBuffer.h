#pragma once

#include "engine/base/Math.h"

#include <vector>

// A coarse picture of how far one can see in each direction: what stands behind big walls needn't be drawn.
class OcclusionBuffer
{
public:
    void Begin(const Matrix4& toClip, const Vector3& eye, float nearDistance);
    // For a camera whose rays all go ahead, side by side.
    void BeginOrthographic(
        const Matrix4& toClip, const Vector3& eye, const Vector3& ahead, float nearDistance, float farDistance);
    // A solid box, from its own space (-0.5 to 0.5) to the world.
    void AddBox(const Matrix4& toWorld);
    bool Hides(const Bounds& bounds) const;

private:
    static constexpr int width = 192, height = 108;
    struct ClipPoint
    {
        float x, y, distance;
    };
    ClipPoint ToClip(const Vector3& point) const;
    Vector3 ToCells(const ClipPoint& point) const; // z: nearness
    void Fill(const Vector3* corners, int count);

    Matrix4 _toClip;
    Vector3 _eye, _ahead;
    float _near = 0, _far = 0;
    bool _isOrthographic = false;
    bool _isEmpty = true;
    // Nearness of the nearest wall: what changes evenly over the picture of a flat face, 1 / distance, or without
    // perspective the distance from the far end.
    std::vector<float> _cells;
};
