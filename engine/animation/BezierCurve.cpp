#include "engine/animation/BezierCurve.h"

#include "engine/scene/Transform.h"

// How far control points lie from their anchors, as a part of the way to the next one: circles come out round.
static constexpr float roundness = 0.39f;

BezierCurve BezierCurve::Through(const std::vector<Vector3>& anchors, bool isClosed)
{
    BezierCurve curve;
    curve.isClosed = isClosed && anchors.size() > 2;
    const std::size_t count = anchors.size();
    for (std::size_t i = 0; i < count; ++i)
    {
        const bool hasBefore = i > 0 || curve.isClosed, hasAfter = i + 1 < count || curve.isClosed;
        const Vector3 &before = anchors[(i + count - 1) % count], &at = anchors[i], &after = anchors[(i + 1) % count];
        const Vector3 way = !hasBefore ? after - at
            : !hasAfter                ? at - before
                                       : (after - at).Normalized() + (at - before).Normalized();
        const Vector3 tangent = way.Normalized();
        if (i > 0)
            curve.points.push_back(at - tangent * (Distance(before, at) * roundness));
        curve.points.push_back(at);
        if (hasAfter)
            curve.points.push_back(at + tangent * (Distance(at, after) * roundness));
        if (i + 1 == count && curve.isClosed)
        {
            const Vector3& first = anchors.front();
            const Vector3 start = ((anchors[1] - first).Normalized() + (first - at).Normalized()).Normalized();
            curve.points.push_back(first - start * (Distance(at, first) * roundness));
        }
    }
    return curve;
}

void BezierCurve::SetPoint(std::size_t index, const Vector3& point)
{
    const std::size_t count = points.size();
    const auto at = [&](std::size_t i) -> Vector3* // null beyond the ends of an open curve
    {
        return isClosed ? &points[(i + count) % count] : i < count ? &points[i] : nullptr;
    };
    const Vector3 move = point - points[index];
    points[index] = point;
    if (index % 3 == 0)
    {
        for (Vector3* control : {at(index - 1), at(index + 1)})
            if (control != nullptr)
                *control += move;
        return;
    }
    const bool isAfter = index % 3 == 1;
    const Vector3* anchor = at(isAfter ? index - 1 : index + 1);
    Vector3* opposite = at(isAfter ? index - 2 : index + 2);
    if (anchor != nullptr && opposite != nullptr)
        *opposite = *anchor - (point - *anchor).Normalized() * Distance(*opposite, *anchor);
}

namespace
{
    Vector3 PointOf(const Vector3* p, float t)
    {
        const float u = 1 - t;
        return p[0] * (u * u * u) + p[1] * (3 * u * u * t) + p[2] * (3 * u * t * t) + p[3] * (t * t * t);
    }
    Vector3 TangentOf(const Vector3* p, float t)
    {
        const float u = 1 - t;
        const Vector3 way = (p[1] - p[0]) * (u * u) + (p[2] - p[1]) * (2 * u * t) + (p[3] - p[2]) * (t * t);
        return way.Normalized() == Vector3::zero ? (p[3] - p[0]).Normalized() : way.Normalized();
    }
}

VertexPath::VertexPath(const BezierCurve& curve, const Transform* place, float angleError, float smallestDistance)
{
    std::vector<Vector3> points = curve.points;
    if (curve.isClosed && !points.empty())
        points.push_back(points.front());
    if (place != nullptr)
        for (Vector3& point : points)
            point = place->TransformPoint(point);
    for (std::size_t first = 0; first + 3 < points.size(); first += 3)
    {
        const Vector3* p = &points[first];
        if (_vertices.empty())
            _vertices.push_back({p[0], TangentOf(p, 0), {}, 0});
        const float hull = Distance(p[0], p[1]) + Distance(p[1], p[2]) + Distance(p[2], p[3]);
        const int steps = std::clamp(int((hull + Distance(p[0], p[3])) / 2 * 10), 16, 400);
        float distance = _vertices.back().distance, turned = 0;
        Vector3 before = p[0], way = _vertices.back().tangent;
        for (int step = 1; step <= steps; ++step)
        {
            const float t = float(step) / float(steps);
            const Vector3 at = step == steps ? p[3] : PointOf(p, t);
            distance += Distance(before, at);
            const Vector3 tangent = TangentOf(p, t);
            turned += Angle(way, tangent);
            if (step == steps
                || (turned > angleError && distance - _vertices.back().distance >= std::max(1e-4f, smallestDistance)))
            {
                _vertices.push_back({at, tangent, {}, distance});
                turned = 0;
            }
            before = at;
            way = tangent;
        }
    }
    if (_vertices.empty() && !points.empty())
        _vertices.push_back({points.front(), Vector3::forward, {}, 0});
    // Distances are those along the line itself.
    for (std::size_t i = 1; i < _vertices.size(); ++i)
        _vertices[i].distance = _vertices[i - 1].distance + Distance(_vertices[i - 1].point, _vertices[i].point);
    AddNormals(curve.normalsAngle);
}

// As upright as the way allows, and never turning over from one point to the next.
void VertexPath::AddNormals(float angle)
{
    Vector3 last = Vector3::up;
    for (Vertex& vertex : _vertices)
    {
        const Vector3 carried = ProjectOnPlane(last, vertex.tangent).Normalized();
        Vector3 upright = ProjectOnPlane(Vector3::up, vertex.tangent);
        if (upright.Length() < 0.1f)
            upright = carried == Vector3::zero ? ProjectOnPlane(Vector3::forward, vertex.tangent) : carried;
        last = (Dot(upright, carried) < 0 ? -upright : upright).Normalized();
        vertex.normal = angle == 0 ? last : Quaternion::AngleAxis(angle, vertex.tangent) * last;
    }
}

VertexPath::Place VertexPath::Find(float distance, PathEnd end) const
{
    const float length = GetLength();
    float part = length > 0 ? distance / length : 0;
    switch (end)
    {
        case PathEnd::Loop:
            part -= std::floor(part);
            break;
        case PathEnd::PingPong:
            part = std::abs(part - 2 * std::floor((part + 1) / 2));
            break;
        case PathEnd::Stop:
            part = Clamp01(part);
            break;
    }
    const float wanted = part * length;
    const auto after = std::upper_bound(_vertices.begin(), _vertices.end(), wanted,
        [](float value, const Vertex& vertex) { return value < vertex.distance; });
    if (after == _vertices.end() || part >= 1)
        return {_vertices.back(), _vertices.back(), 0};
    if (after == _vertices.begin())
        return {_vertices.front(), _vertices.front(), 0};
    const Vertex& before = *std::prev(after);
    return {before, *after, (wanted - before.distance) / (after->distance - before.distance)};
}

Vector3 VertexPath::GetPointAtDistance(float distance, PathEnd end) const
{
    if (_vertices.empty())
        return {};
    const Place place = Find(distance, end);
    return Lerp(place.before.point, place.after.point, place.part);
}

Quaternion VertexPath::GetRotationAtDistance(float distance, PathEnd end) const
{
    if (_vertices.empty())
        return {};
    const Place place = Find(distance, end);
    return Quaternion::LookRotation(Lerp(place.before.tangent, place.after.tangent, place.part),
        Lerp(place.before.normal, place.after.normal, place.part));
}
