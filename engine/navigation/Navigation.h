#pragma once

#include "engine/base/Math.h"

#include <string>
#include <vector>

class NavigationLink;

enum class PathStatus
{
    Complete,
    Partial, // leads to the nearest point that can be reached
    Invalid
};

struct NavigationPath
{
    std::vector<Vector3> corners; // the start first
    PathStatus status = PathStatus::Invalid;
    float GetLength() const;
    float GetDistanceTo(const Vector3& place) const; // from where it comes nearest; endless when there is no way
};

struct NavigationPoint
{
    Vector3 position;
    int area = -1;
    explicit operator bool() const { return area >= 0; }
};

// Questions about where one can walk. Areas are named in content/areas.json.
namespace Navigation
{
    inline constexpr unsigned allAreas = ~0u;
    int FindArea(const std::string& name); // unknown: -1
    inline unsigned MaskOf(const std::string& area) { return FindArea(area) < 0 ? 0 : 1u << FindArea(area); }

    // The nearest point of the mesh within a distance.
    NavigationPoint SamplePosition(const Vector3& point, float distance, unsigned areaMask = allAreas);
    NavigationPath CalculatePath(const Vector3& from, const Vector3& to, unsigned areaMask = allAreas);
    bool HasMesh();
}
