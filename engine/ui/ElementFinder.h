#pragma once

#include "engine/ui/RectTransform.h"

// The screen as somebody sees it who only looks and touches: for scripted runs.
namespace ElementFinder
{
    // The topmost one in sight that reads or is called so; null when there is none.
    RectTransform* Find(const std::string& nameOrText);
    // The part of it that one sees, in pixels: not faded out, clipped or beyond the edge. Empty: none.
    std::optional<Rect> GetVisiblePart(const RectTransform& element);
    // What keeps a finger at that place from reaching the element; empty when nothing does.
    std::string FindObstacle(const RectTransform& element, Vector2 screen);
    // All texts in sight, the topmost canvas first.
    std::vector<std::string> ListTexts();
}
