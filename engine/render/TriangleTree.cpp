#include "engine/render/TriangleTree.h"

#include <bit>
#include <utility>

void TriangleTree::Build(std::vector<Triangle> triangles, std::vector<const void*> owners)
{
    std::uint64_t key = triangles.size();
    const auto add = [&](std::uint32_t part) { key = (key ^ part) * 1099511628211ull; };
    for (const Triangle& each : triangles)
    {
        for (const Vector3& corner : {each.a, each.b, each.c})
            for (const float part : {corner.x, corner.y, corner.z})
                add(std::bit_cast<std::uint32_t>(part));
        add(each.owner);
    }
    _owners = std::move(owners);
    if (std::exchange(_key, key) == key)
        return;
    _triangles = std::move(triangles);
    _nodes.clear();
    if (!_triangles.empty())
        Split(0, std::uint32_t(_triangles.size()), 0);
}

namespace
{
    Vector3 Middle(const TriangleTree::Triangle& t) { return (t.a + t.b + t.c) / 3; }
    Bounds BoundsOf(const TriangleTree::Triangle& t)
    {
        Bounds bounds{t.a, t.a};
        bounds.Include(t.b);
        bounds.Include(t.c);
        return bounds;
    }
    float Surface(const Bounds& bounds)
    {
        const Vector3 size = bounds.Size();
        return size.x * size.y + size.y * size.z + size.z * size.x;
    }
}

std::uint32_t TriangleTree::Split(std::uint32_t first, std::uint32_t last, int depth)
{
    const auto index = std::uint32_t(_nodes.size());
    _nodes.emplace_back();
    Bounds bounds = BoundsOf(_triangles[first]), middles{Middle(_triangles[first]), Middle(_triangles[first])};
    for (std::uint32_t i = first; i < last; ++i)
    {
        bounds.Include(BoundsOf(_triangles[i]));
        middles.Include(Middle(_triangles[i]));
    }
    _nodes[index].bounds = bounds;
    _nodes[index].first = first;
    _nodes[index].count = last - first;
    if (last - first <= 2 || depth == deepest)
        return index;

    // Where the two halves together have the least surface, the fewest rays go into both.
    constexpr int bins = 10;
    float best = 1e30f, border = 0;
    for (int axis = 0; axis < 3; ++axis)
    {
        const float start = middles.min[axis], length = middles.max[axis] - start;
        if (length < 1e-5f)
            continue;
        Bounds boxes[bins];
        int counts[bins] = {};
        for (std::uint32_t i = first; i < last; ++i)
        {
            const int bin = std::min(int((Middle(_triangles[i])[axis] - start) / length * bins), bins - 1);
            const Bounds box = BoundsOf(_triangles[i]);
            counts[bin]++ == 0 ? void(boxes[bin] = box) : boxes[bin].Include(box);
        }
        for (int cut = 1; cut < bins; ++cut)
        {
            float cost = 0;
            for (const auto& [from, to] : {std::pair(0, cut), std::pair(cut, bins)})
            {
                Bounds side;
                int count = 0;
                for (int bin = from; bin < to; ++bin)
                    if (counts[bin] > 0)
                    {
                        count == 0 ? void(side = boxes[bin]) : side.Include(boxes[bin]);
                        count += counts[bin];
                    }
                cost += count == 0 ? 1e30f : Surface(side) * float(count);
            }
            if (cost < best)
            {
                best = cost;
                border = start + length * float(cut) / bins;
                _nodes[index].axis = axis;
            }
        }
    }
    if (best >= 1e30f)
        return index;
    const int axis = _nodes[index].axis;
    const auto middle = std::partition(_triangles.begin() + first, _triangles.begin() + last,
        [&](const Triangle& t) { return Middle(t)[axis] < border; });
    const auto half = std::uint32_t(middle - _triangles.begin());
    if (half == first || half == last)
        return index;
    _nodes[index].count = 0;
    Split(first, half, depth + 1);
    const std::uint32_t second = Split(half, last, depth + 1);
    _nodes[index].first = second;
    return index;
}

template <bool isAnyEnough>
float TriangleTree::Hit(const Vector3& from, const Vector3& way, float distance, const void* ignored) const
{
    if (_nodes.empty())
        return -1;
    const auto invert = [](float value) { return 1 / (std::abs(value) < 1e-9f ? 1e-9f : value); };
    const Vector3 inverse{invert(way.x), invert(way.y), invert(way.z)};
    std::uint32_t waiting[deepest + 2] = {0};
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
            const bool isAgainst = way[node.axis] < 0;
            waiting[count++] = isAgainst ? index + 1 : node.first;
            waiting[count++] = isAgainst ? node.first : index + 1; // the nearer one comes first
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
            if (at <= 1e-4f || at >= distance || _owners[t.owner] == ignored)
                continue;
            if (isAnyEnough)
                return at;
            distance = nearest = at;
        }
    }
    return nearest;
}

template float TriangleTree::Hit<true>(const Vector3&, const Vector3&, float, const void*) const;
template float TriangleTree::Hit<false>(const Vector3&, const Vector3&, float, const void*) const;
