#include "engine/render/LineRenderer.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/scene/SceneObject.h"

REGISTER_COMPONENT(LineRenderer)
REGISTER_COMPONENT(TrailRenderer)

namespace
{
    struct RibbonPoint
    {
        Vector3 position;
        float width;
        Color color;
        float along; // 0 to 1
    };

    void AddRibbon(const std::vector<RibbonPoint>& points, const FlatShape::Eye& eye, std::vector<ShapeVertex>& corners)
    {
        const auto side = [&](std::size_t i)
        {
            const Vector3 way
                = points[std::min(i + 1, points.size() - 1)].position - points[i == 0 ? 0 : i - 1].position;
            return Cross(way, points[i].position - eye.position).Normalized() * (points[i].width / 2);
        };
        for (std::size_t i = 1; i < points.size(); ++i)
        {
            const RibbonPoint &a = points[i - 1], &b = points[i];
            const Vector3 sideA = side(i - 1), sideB = side(i);
            const std::uint32_t colorA = PackColor(a.color), colorB = PackColor(b.color);
            corners.push_back({a.position - sideA, {a.along, 1}, colorA});
            corners.push_back({b.position - sideB, {b.along, 1}, colorB});
            corners.push_back({b.position + sideB, {b.along, 0}, colorB});
            corners.push_back({a.position + sideA, {a.along, 0}, colorA});
        }
    }
}

void LineRenderer::SetPoint(std::size_t index, const Vector3& point)
{
    if (index >= points.size())
        points.resize(index + 1);
    points[index] = point;
}

Bounds LineRenderer::GetBounds() const
{
    const Transform& transform = GetTransform();
    if (points.empty())
        return {transform.GetPosition(), transform.GetPosition()};
    const auto place = [&](const Vector3& point) { return isWorldSpace ? point : transform.TransformPoint(point); };
    Bounds bounds{place(points[0]), place(points[0])};
    for (const Vector3& point : points)
        bounds.Include(place(point));
    const Vector3 reach = Vector3::one * (std::max(startWidth, endWidth) * widthMultiplier);
    return {bounds.min - reach, bounds.max + reach};
}

void LineRenderer::Build(const Eye& eye, std::vector<ShapeVertex>& corners) const
{
    const std::size_t count = points.size() + (isLoop && points.size() > 2 ? 1 : 0);
    std::vector<RibbonPoint> ribbon;
    for (std::size_t i = 0; i < count; ++i)
    {
        const Vector3& point = points[i % points.size()];
        const float along = float(i) / float(std::max<std::size_t>(count - 1, 1));
        ribbon.push_back({isWorldSpace ? point : GetTransform().TransformPoint(point),
            Lerp(startWidth, endWidth, along) * widthMultiplier, Lerp(startColor, endColor, along), along});
    }
    AddRibbon(ribbon, eye, corners);
}

void TrailRenderer::OnDisable()
{
    FlatShape::OnDisable();
    Clear();
}

void TrailRenderer::OnLate()
{
    const double now = FrameLoop::Current().GetClock().time;
    std::erase_if(_points, [&](const Point& point) { return now - point.born > time; });
    const Vector3& position = GetTransform().GetPosition();
    if (isEmitting && (_points.empty() || Distance(_points.back().position, position) >= minimumDistance))
        _points.push_back({position, now});
}

Bounds TrailRenderer::GetBounds() const
{
    const Vector3& position = GetTransform().GetPosition();
    Bounds bounds{position, position};
    for (const Point& point : _points)
        bounds.Include(point.position);
    const Vector3 reach = Vector3::one * std::max(startWidth, endWidth);
    return {bounds.min - reach, bounds.max + reach};
}

void TrailRenderer::Build(const Eye& eye, std::vector<ShapeVertex>& corners) const
{
    const double now = FrameLoop::Current().GetClock().time;
    std::vector<RibbonPoint> ribbon;
    const auto add = [&](const Vector3& position, double born)
    {
        const float age = Clamp01(float((now - born) / std::max(time, 0.001f)));
        ribbon.push_back({position, Lerp(startWidth, endWidth, age), Lerp(startColor, endColor, age), age});
    };
    for (const Point& point : _points)
        add(point.position, point.born);
    if (isEmitting)
        add(GetTransform().GetPosition(), now);
    AddRibbon(ribbon, eye, corners);
}
