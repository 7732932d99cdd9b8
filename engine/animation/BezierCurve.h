#pragma once

#include "engine/base/Math.h"

#include <boost/describe/enum.hpp>

#include <vector>

class Transform;

// Anchors at the points 0, 3, 6, ... with two control points between neighbours; a closed curve ends with the two
// between its last anchor and its first.
struct BezierCurve
{
    std::vector<Vector3> points;
    bool isClosed = false;
    float normalsAngle = 0; // degrees by which "up" turns around the curve

    // Smoothly through all anchors.
    static BezierCurve Through(const std::vector<Vector3>& anchors, bool isClosed = false);
    std::size_t GetAnchorCount() const { return (points.size() + 2) / 3; }
    // An anchor takes its control points along; a control point keeps the one opposite in line.
    void SetPoint(std::size_t index, const Vector3& point);
};

// What comes beyond the ends of a path.
enum class PathEnd
{
    Loop,
    PingPong,
    Stop
};
BOOST_DESCRIBE_ENUM(PathEnd, Loop, PingPong, Stop)

// A curve as a line of many points, for questions by distance.
class VertexPath
{
public:
    // Placed by a transform, as that stands now. A point is left out where the line turns by less than the angle, in
    // degrees, or is closer to the one before.
    explicit VertexPath(const BezierCurve& curve, const Transform* place = nullptr, float angleError = 0.3f,
        float smallestDistance = 0);

    float GetLength() const { return _vertices.empty() ? 0 : _vertices.back().distance; }
    std::size_t GetPointCount() const { return _vertices.size(); }
    const Vector3& GetPoint(std::size_t index) const { return _vertices[index].point; }
    Vector3 GetPointAtDistance(float distance, PathEnd end = PathEnd::Stop) const;
    // Looks along the path; its up is the curve's.
    Quaternion GetRotationAtDistance(float distance, PathEnd end = PathEnd::Stop) const;

private:
    struct Vertex
    {
        Vector3 point, tangent, normal;
        float distance = 0; // from the start
    };
    struct Place
    {
        const Vertex &before, &after;
        float part;
    };
    Place Find(float distance, PathEnd end) const;
    void AddNormals(float angle);

    std::vector<Vertex> _vertices;
};
