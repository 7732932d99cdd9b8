#include "engine/ui/Layout.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/ui/Graphic.h"

REGISTER_COMPONENT(ListLayout)
REGISTER_COMPONENT(GridLayout)
REGISTER_COMPONENT(SizeFitter)

void Layout::OnEnable()
{
    if (const auto* rect = GetObject().Find<RectTransform>())
        rect->MarkChanged();
}

std::vector<RectTransform*> Layout::Children() const
{
    std::vector<RectTransform*> children;
    const SceneObject& object = GetObject();
    for (std::size_t i = 0; i < object.GetChildCount(); ++i)
        if (auto* child = object.GetChild(i).Find<RectTransform>();
            child != nullptr && object.GetChild(i).IsActiveSelf())
            children.push_back(child);
    return children;
}

Vector2 Layout::SizeOf(RectTransform& child)
{
    child.ApplyAnchorName();
    return child._laidOut.x > 0 && child._anchorMin == child._anchorMax ? child._size : child._laidOut;
}

void Layout::Put(RectTransform& child, Vector2 size, Vector2 topLeft)
{
    child.ApplyAnchorName();
    child._anchorMin = child._anchorMax = {0, 1};
    child._size = size;
    child._position = {topLeft.x + size.x * child._pivot.x, -topLeft.y - size.y * (1 - child._pivot.y)};
}

void ListLayout::Arrange(Vector2 size)
{
    const auto children = Children();
    float length = 0;
    for (RectTransform* child : children)
        length += (isHorizontal ? SizeOf(*child).x : SizeOf(*child).y) + spacing;
    length = std::max(0.0f, length - spacing);
    float at = padding;
    if (centers)
        at = std::max(padding, ((isHorizontal ? size.x : size.y) - length) / 2);
    for (RectTransform* child : children)
    {
        Vector2 own = SizeOf(*child);
        const float across = isHorizontal ? size.y : size.x;
        float& ownAcross = isHorizontal ? own.y : own.x;
        if (stretches)
            ownAcross = across - 2 * padding;
        const float side = (across - ownAcross) / 2;
        Put(*child, own, isHorizontal ? Vector2{at, side} : Vector2{side, at});
        at += (isHorizontal ? own.x : own.y) + spacing;
    }
    if (fitsContent)
    {
        auto& rect = *GetObject().Find<RectTransform>();
        const float whole = length + 2 * padding;
        const Vector2 wanted = isHorizontal ? Vector2{whole, size.y} : Vector2{size.x, whole};
        if (!(wanted == size))
            rect.SetSizeDelta(rect.GetSizeDelta() + wanted - size);
    }
}

void GridLayout::Arrange(Vector2 size)
{
    const auto children = Children();
    const int count = columns > 0
        ? columns
        : std::max(1, int((size.x - 2 * padding + spacing.x) / std::max(1.0f, cellSize.x + spacing.x)));
    for (std::size_t i = 0; i < children.size(); ++i)
    {
        const Vector2 place{float(int(i) % count), float(int(i) / count)};
        Put(*children[i], cellSize, Vector2{padding, padding} + place * (cellSize + spacing));
    }
    if (fitsContent)
    {
        const int rows = (int(children.size()) + count - 1) / count;
        const float height = 2 * padding + float(rows) * (cellSize.y + spacing.y) - (rows > 0 ? spacing.y : 0);
        auto& rect = *GetObject().Find<RectTransform>();
        if (std::abs(height - size.y) > 1e-3f)
            rect.SetSizeDelta(rect.GetSizeDelta() + Vector2{0, height - size.y});
    }
}

void SizeFitter::Arrange(Vector2 size)
{
    const auto* graphic = GetObject().Find<Graphic>();
    auto& rect = *GetObject().Find<RectTransform>();
    if (graphic == nullptr)
        return;
    const Vector2 preferred = graphic->GetPreferredSize() + margin * 2;
    const Vector2 wanted{isHorizontal ? preferred.x : size.x, isVertical ? preferred.y : size.y};
    if (!(wanted == size))
        rect.SetSizeDelta(rect.GetSizeDelta() + wanted - size);
}
