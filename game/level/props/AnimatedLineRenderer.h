#pragma once

#include "engine/scene/SceneReader.h"

class LineRenderer;

struct LinePointTransform
{
    int pointNumber = 0; // of the line's points
    Ref<Transform> pointTargetPos; // which it follows
};
BOOST_DESCRIBE_STRUCT(LinePointTransform, (), (pointNumber, pointTargetPos))

// A line, the one on its object, whose points follow other things: a cable, a rope.
class AnimatedLineRenderer : public Component
{
public:
    void OnWake() override;
    void OnLate() override;
    void CheckAuthored(const JsonIn& in) const override;

private:
    std::vector<LinePointTransform> points;
    Ref<LineRenderer> line;
    BOOST_DESCRIBE_CLASS(AnimatedLineRenderer, (), (), (), (points))
};
