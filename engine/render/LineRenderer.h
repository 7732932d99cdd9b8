#pragma once

#include "engine/render/FlatShape.h"

// A ribbon through points, always turned to the camera.
class LineRenderer : public FlatShape
{
public:
    std::vector<Vector3> points{{0, 0, 0}, {0, 0, 1}};
    bool isWorldSpace = false; // or in the object's own space
    bool isLoop = false;
    float startWidth = 0.05f, endWidth = 0.05f, widthMultiplier = 1; // metres
    Color startColor, endColor;

    void SetPoint(std::size_t index, const Vector3& point);
    void SetColor(const Color& color) { startColor = endColor = color; }

    Bounds GetBounds() const override;
    void Build(const Eye& eye, std::vector<ShapeVertex>& corners) const override;

private:
    BOOST_DESCRIBE_CLASS(LineRenderer, (FlatShape),
        (points, isWorldSpace, isLoop, startWidth, endWidth, widthMultiplier, startColor, endColor), (), ())
};

// Leaves a ribbon behind a thing that moves.
class TrailRenderer : public FlatShape
{
public:
    float time = 0.5f; // seconds until it has faded
    float minimumDistance = 0.1f; // metres between its points
    float startWidth = 0.2f, endWidth = 0;
    Color startColor, endColor{1, 1, 1, 0};
    bool isEmitting = true;

    void Clear() { _points.clear(); }

    void OnDisable() override;
    void OnLate() override;
    Bounds GetBounds() const override;
    void Build(const Eye& eye, std::vector<ShapeVertex>& corners) const override;

private:
    struct Point
    {
        Vector3 position;
        double born;
    };
    std::vector<Point> _points; // the newest last

    BOOST_DESCRIBE_CLASS(TrailRenderer, (FlatShape),
        (time, minimumDistance, startWidth, endWidth, startColor, endColor, isEmitting), (), ())
};
