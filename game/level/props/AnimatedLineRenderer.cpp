/*
 * Copies the positions of the followed transforms into the line's points late in the frame. A
 * missing line or target is passed over here, while CheckAuthored reports a missing line or point.
 */
#include "game/level/props/AnimatedLineRenderer.h"

#include "engine/render/LineRenderer.h"
#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(AnimatedLineRenderer)

void AnimatedLineRenderer::OnWake() { line = GetObject().Find<LineRenderer>(); }

void AnimatedLineRenderer::OnLate()
{
    if (!line)
        return;
    // The cast turns a negative pointNumber into a huge one, so the single comparison refuses both
    // ends of the range.
    for (const LinePointTransform& each : points)
        if (each.pointTargetPos && std::size_t(each.pointNumber) < line->points.size())
            line->SetPoint(std::size_t(each.pointNumber),
                line->isWorldSpace ? each.pointTargetPos->GetPosition() : each.pointTargetPos->GetLocalPosition());
}

void AnimatedLineRenderer::CheckAuthored(const JsonIn& in) const
{
    const auto* drawn = GetObject().Find<LineRenderer>();
    if (drawn == nullptr)
        return in.Report("has no LineRenderer beside it");
    for (const LinePointTransform& each : points)
        if (std::size_t(each.pointNumber) >= drawn->points.size())
            in.Report("moves point " + std::to_string(each.pointNumber) + ", which the line doesn't have");
}
