#pragma once

#include "engine/base/Math.h"

#include <cstdint>
#include <vector>

// Finds what a ray hits among many triangles that don't move: for shadows in baked light.
class TriangleTree
{
public:
    struct Triangle
    {
        Vector3 a, b, c;
        std::uint32_t owner = 0; // its place in the list of owners
    };
    // The same triangles again, as after the restart of a level, only change their owners.
    void Build(std::vector<Triangle> triangles, std::vector<const void*> owners);
    bool IsEmpty() const { return _nodes.empty(); }
    std::uint64_t GetKey() const { return _key; } // differs with the triangles

    bool IsBlocked(const Vector3& from, const Vector3& way, float distance, const void* ignored = &nobody) const
    {
        return Hit<true>(from, way, distance, ignored) >= 0;
    }
    // Along a way of length 1; negative when there is nothing.
    float DistanceToHit(const Vector3& from, const Vector3& way, float distance, const void* ignored = &nobody) const
    {
        return Hit<false>(from, way, distance, ignored);
    }
    static constexpr char nobody = 0;

private:
    static constexpr int deepest = 60;
    struct Node
    {
        Bounds bounds;
        std::uint32_t first = 0; // triangle, or the second child; the first child follows its parent
        std::uint32_t count = 0; // of triangles; 0: two children
        int axis = 0; // along which they lie apart
    };
    std::uint32_t Split(std::uint32_t first, std::uint32_t last, int depth);
    template <bool isAnyEnough>
    float Hit(const Vector3& from, const Vector3& way, float distance, const void* ignored) const;

    std::vector<Triangle> _triangles;
    std::vector<const void*> _owners;
    std::vector<Node> _nodes;
    std::uint64_t _key = 0;
};
