#include "engine/render/TriangleTree.h"

void TriangleTree::Build(std::vector<Triangle> triangles)
{
    _triangles = std::move(triangles);
    _nodes.clear();
    if (!_triangles.empty())
        Split(0, std::uint32_t(_triangles.size()));
}

std::uint32_t TriangleTree::Split(std::uint32_t first, std::uint32_t last)
{
    const auto index = std::uint32_t(_nodes.size());
    _nodes.emplace_back();
    Bounds bounds{_triangles[first].a, _triangles[first].a};
    for (std::uint32_t i = first; i < last; ++i)
        for (const Vector3& corner : {_triangles[i].a, _triangles[i].b, _triangles[i].c})
            bounds.Include(corner);
    _nodes[index].bounds = bounds;
    if (last - first <= 4)
    {
        _nodes[index].first = first;
        _nodes[index].count = last - first;
        return index;
    }
    const Vector3 size = bounds.Size();
    const auto centre = [&](const Triangle& t)
    {
        const Vector3 sum = t.a + t.b + t.c;
        return size.x > size.y && size.x > size.z ? sum.x : size.y > size.z ? sum.y : sum.z;
    };
    const std::uint32_t middle = (first + last) / 2;
    std::nth_element(_triangles.begin() + first, _triangles.begin() + middle, _triangles.begin() + last,
        [&](const Triangle& a, const Triangle& b) { return centre(a) < centre(b); });
    Split(first, middle);
    const std::uint32_t second = Split(middle, last);
    _nodes[index].first = second;
    return index;
}

template <bool isAnyEnough>
float TriangleTree::Hit(const Vector3& from, const Vector3& way, float distance) const
{
    if (_nodes.empty())
        return -1;
    const auto invert = [](float value) { return 1 / (std::abs(value) < 1e-9f ? 1e-9f : value); };
    const Vector3 inverse{invert(way.x), invert(way.y), invert(way.z)};
    std::uint32_t waiting[64] = {0};
    int count = 1;
    float nearest = -1;
    while (count > 0)
    {
        const std::uint32_t index = waiting[--count];
        const Node& node = _nodes[index];
        const Vector3 a = (node.bounds.min - from) * inverse, b = (node.bounds.max - from) * inverse;
        const float enter = std::max({std::min(a.x, b.x), std::min(a.y, b.y), std::min(a.z, b.z), 0.0f});
        const float leave = std::min({std::max(a.x, b.x), std::max(a.y, b.y), std::max(a.z, b.z), distance});
        if (enter > leave)
            continue;
        if (node.count == 0)
        {
            waiting[count++] = node.first;
            waiting[count++] = index + 1;
            continue;
        }
        for (std::uint32_t i = node.first; i < node.first + node.count; ++i)
        {
            const Triangle& t = _triangles[i];
            const Vector3 ab = t.b - t.a, ac = t.c - t.a, across = Cross(way, ac);
            const float area = Dot(ab, across);
            if (std::abs(area) < 1e-10f)
                continue;
            const Vector3 start = from - t.a;
            const float u = Dot(start, across) / area;
            if (u < 0 || u > 1)
                continue;
            const Vector3 q = Cross(start, ab);
            const float v = Dot(way, q) / area;
            if (v < 0 || u + v > 1)
                continue;
            const float at = Dot(ac, q) / area;
            if (at <= 1e-4f || at >= distance)
                continue;
            if (isAnyEnough)
                return at;
            distance = nearest = at;
        }
    }
    return nearest;
}

template float TriangleTree::Hit<true>(const Vector3&, const Vector3&, float) const;
template float TriangleTree::Hit<false>(const Vector3&, const Vector3&, float) const;
