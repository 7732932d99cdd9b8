/*
 * Gives a path component its curve and its world-space vertex line, both made when first asked for
 * and then kept. PathMover adds speed times the frame's step to its distance and places its object
 * there on that line.
 */
#include "engine/animation/BezierPath.h"

REGISTER_COMPONENT(BezierPath)
REGISTER_COMPONENT(PathMover)

const BezierCurve& BezierPath::GetCurve() const
{
    if (_curve.points.empty())
    {
        _curve = _points.empty() ? BezierCurve::Through(_anchors, _isClosed) : BezierCurve{_points, _isClosed};
        _curve.normalsAngle = _normalsAngle;
    }
    return _curve;
}

void BezierPath::SetCurve(BezierCurve curve)
{
    _curve = std::move(curve);
    // The version check in GetPath notices only a moved transform, so a new curve has to drop the
    // old line itself.
    _path.reset();
}

const VertexPath& BezierPath::GetPath() const
{
    GetTransform().GetPosition(); // the version counts changes since the last look
    if (const unsigned version = GetTransform().GetVersion(); !_path || version != _version)
    {
        _path.emplace(GetCurve(), &GetTransform());
        _version = version;
    }
    return *_path;
}

void PathMover::OnFrame()
{
    if (!path)
        return;
    distance += speed * float(FrameLoop::Current().GetClock().step);
    const VertexPath& line = path->GetPath();
    GetTransform().SetPosition(line.GetPointAtDistance(distance, end));
    if (turns)
        GetTransform().SetRotation(line.GetRotationAtDistance(distance, end));
}
