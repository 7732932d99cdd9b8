#pragma once

#include "engine/animation/BezierCurve.h"
#include "engine/scene/RegisterComponent.h"

// A curve in the scene, in its object's space. Written by its anchors, or with all control points:
//     {"BezierPath": {"anchors": [[0, 0, 0], [4, 1, 0], [8, 0, 3]], "isClosed": false}}
class BezierPath : public Component
{
public:
    const BezierCurve& GetCurve() const;
    void SetCurve(BezierCurve curve);
    const VertexPath& GetPath() const; // in the world; made anew when its object has moved

private:
    std::vector<Vector3> _anchors, _points;
    bool _isClosed = false;
    float _normalsAngle = 0;
    mutable BezierCurve _curve;
    mutable std::optional<VertexPath> _path;
    mutable unsigned _version = 0;

    BOOST_DESCRIBE_CLASS(BezierPath, (), (), (), (_anchors, _points, _isClosed, _normalsAngle))
};

// Moves its object along a path.
class PathMover : public Component
{
public:
    Ref<BezierPath> path;
    float speed = 1; // metres a second; negative: backwards
    float distance = 0; // along the path
    PathEnd end = PathEnd::Loop;
    bool turns = true; // looks where it goes

    void OnFrame() override;

private:
    BOOST_DESCRIBE_CLASS(PathMover, (), (path, speed, distance, end, turns), (), ())
};
