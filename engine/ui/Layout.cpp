/*
 * Turns an element's size into places for its children, or the sizes of what it holds into a size
 * for itself. An Arrange gathers the children once, computes each one's size and upper left
 * corner, and hands both to Put, which rewrites the child's anchors and places it at once. Where
 * the element is to fit its content, Resize comes last and changes its own size delta, which asks
 * the canvas for another layout.
 */
#include "engine/ui/Layout.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/ui/Graphic.h"

REGISTER_COMPONENT(ListLayout)
REGISTER_COMPONENT(GridLayout)
REGISTER_COMPONENT(SizeFitter)

// Layouts that fit what they hold ask for sizes in circles; smaller differences are none.
static bool IsAlike(Vector2 a, Vector2 b) { return std::abs(a.x - b.x) < 0.01f && std::abs(a.y - b.y) < 0.01f; }

const std::vector<RectTransform*>& Layout::Children() const
{
    // One buffer serves all layouts, so the result must be used up before another layout asks for
    // its children.
    static std::vector<RectTransform*> children;
    children.clear();
    const SceneObject& object = GetObject();
    for (std::size_t i = 0; i < object.GetChildCount(); ++i)
        if (RectTransform* child = RectTransform::Of(object.GetChild(i));
            child != nullptr && object.GetChild(i).IsActiveSelf())
            children.push_back(child);
    return children;
}

// Where the anchors coincide, _size is the size itself; where they differ, it is only a difference
// to the parent, so the last laid out size counts.
Vector2 Layout::SizeOf(const RectTransform& child)
{
    child.ApplyAnchorName();
    return {child._anchorMin.x == child._anchorMax.x ? child._size.x : child._laidOut.x,
        child._anchorMin.y == child._anchorMax.y ? child._size.y : child._laidOut.y};
}

// Ties the child to the upper left corner, with y turned from downwards to upwards. A 100 by 40
// child with its pivot in the middle, put at (10, 20), gets the position (60, -40).
void Layout::Put(RectTransform& child, Vector2 size, Vector2 topLeft) const
{
    child.ApplyAnchorName();
    child._anchorMin = child._anchorMax = {0, 1};
    child._size = size;
    child._position = {topLeft.x + size.x * child._pivot.x, -topLeft.y - size.y * (1 - child._pivot.y)};
    // Place must not take the child's present position for a move from outside, which would
    // overwrite the position just set.
    const Vector3& local = child.GetTransform().GetLocalPosition();
    child._placed = {local.x, local.y};
    // Compared before Place overwrites _laidOut.
    const bool isSame = IsAlike(child._laidOut, size);
    const RectTransform& own = GetRectTransform();
    child.Place(own._laidOut, own._pivot);
    if (!isSame) // what it holds is laid out for another size
        child.MarkChanged();
}

// Adding the difference to the size delta works for stretched elements, too.
void Layout::Resize(Vector2 from, Vector2 to) const
{
    RectTransform& rect = GetRectTransform();
    if (!IsAlike(from, to))
        rect.SetSizeDelta(rect.GetSizeDelta() + to - from);
}

void ListLayout::Arrange(Vector2 size)
{
    const auto& children = Children();
    // Swapping x and y before the call gives the extent across the list.
    const auto along = [&](Vector2 a) { return isHorizontal ? a.x : a.y; };
    const auto make = [&](float a, float b) { return isHorizontal ? Vector2{a, b} : Vector2{b, a}; };
    const Vector2 before{padding.left, padding.top}, after{padding.right, padding.bottom};
    const float room = along(size) - along(before) - along(after);
    const float roomAcross = along({size.y, size.x}) - along({before.y, before.x}) - along({after.y, after.x});
    const float gaps = children.empty() ? 0 : spacing * float(children.size() - 1);
    // With 280 of room, two children and a spacing of 10, each gets 135.
    const float share = children.empty() ? 0 : std::max(0.0f, room - gaps) / float(children.size());
    float length = gaps;
    for (const RectTransform* child : children)
        length += shares ? share : along(SizeOf(*child));
    // Content longer than the room starts at the padding.
    float at = along(before) + (centers ? std::max(0.0f, (room - length) / 2) : 0);
    for (RectTransform* child : children)
    {
        const Vector2 own = SizeOf(*child);
        const float extent = shares ? share : along(own);
        const float across = stretches ? roomAcross : along({own.y, own.x});
        Put(*child, make(extent, across), make(at, along({before.y, before.x}) + (roomAcross - across) / 2));
        at += extent + spacing;
    }
    if (fitsContent)
        Resize(size, make(length + along(before) + along(after), along({size.y, size.x})));
}

void GridLayout::Arrange(Vector2 size)
{
    const auto& children = Children();
    const float room = size.x - padding.left - padding.right;
    // The last cell needs no gap, hence the added spacing: room 320, cells of 100 and spacing 10
    // give 330 / 110 = 3 columns.
    const int count
        = columns > 0 ? columns : std::max(1, int((room + spacing.x) / std::max(1.0f, cellSize.x + spacing.x)));
    for (std::size_t i = 0; i < children.size(); ++i)
    {
        const Vector2 place{float(int(i) % count), float(int(i) / count)};
        Put(*children[i], cellSize, Vector2{padding.left, padding.top} + place * (cellSize + spacing));
    }
    if (!fitsContent)
        return;
    // Rounds up: 7 children in 3 columns take 3 rows.
    const int rows = (int(children.size()) + count - 1) / count;
    const float cells = float(rows) * (cellSize.y + spacing.y) - (rows > 0 ? spacing.y : 0);
    Resize(size, {size.x, padding.top + cells + padding.bottom});
}

void SizeFitter::Arrange(Vector2 size)
{
    Vector2 preferred;
    for (const Graphic* graphic : GetObject().FindAll<Graphic>())
    {
        const Vector2 wish = graphic->GetPreferredSize(isHorizontal ? 0 : size.x - margin.x * 2);
        preferred = {std::max(preferred.x, wish.x), std::max(preferred.y, wish.y)};
    }
    // An axis that isn't fitted keeps its size below.
    preferred += margin * 2;
    Resize(size, {isHorizontal ? preferred.x : size.x, isVertical ? preferred.y : size.y});
}
