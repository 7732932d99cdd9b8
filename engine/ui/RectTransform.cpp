#include "engine/ui/RectTransform.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/ui/Canvas.h"

REGISTER_COMPONENT(RectTransform)

void RectTransform::ApplyAnchorName()
{
    struct Named
    {
        Vector2 min, max, pivot;
    };
    static const Named places[] = {{}, {{0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, 0.5f}}, {{0.5f, 1}, {0.5f, 1}, {0.5f, 1}},
        {{0.5f, 0}, {0.5f, 0}, {0.5f, 0}}, {{0, 0.5f}, {0, 0.5f}, {0, 0.5f}}, {{1, 0.5f}, {1, 0.5f}, {1, 0.5f}},
        {{0, 1}, {0, 1}, {0, 1}}, {{1, 1}, {1, 1}, {1, 1}}, {{0, 0}, {0, 0}, {0, 0}}, {{1, 0}, {1, 0}, {1, 0}},
        {{0, 0}, {1, 1}, {0.5f, 0.5f}}, {{0, 1}, {1, 1}, {0.5f, 1}}, {{0, 0}, {1, 0}, {0.5f, 0}},
        {{0, 0}, {0, 1}, {0, 0.5f}}, {{1, 0}, {1, 1}, {1, 0.5f}}};
    if (_anchor == Anchor::Free || !std::exchange(_isNamed, false))
        return;
    const Named& place = places[int(_anchor)];
    _anchorMin = place.min;
    _anchorMax = place.max;
    _pivot = place.pivot;
    // What is stretched takes its size from the parent.
    if (_anchorMin.x != _anchorMax.x)
        _size.x = -2 * _margin;
    if (_anchorMin.y != _anchorMax.y)
        _size.y = -2 * _margin;
}

void RectTransform::SetAnchor(Anchor anchor)
{
    _anchor = anchor;
    _isNamed = true;
    ApplyAnchorName();
    MarkChanged();
}

void RectTransform::SetAnchors(Vector2 min, Vector2 max)
{
    ApplyAnchorName();
    _anchorMin = min;
    _anchorMax = max;
    MarkChanged();
}
void RectTransform::SetPivot(Vector2 pivot) { ApplyAnchorName(), _pivot = pivot, MarkChanged(); }
void RectTransform::SetAnchoredPosition(Vector2 position) { _position = position, MarkChanged(); }
void RectTransform::SetSizeDelta(Vector2 size) { ApplyAnchorName(), _size = size, MarkChanged(); }

void RectTransform::SetSize(Vector2 size)
{
    const Vector2 now = GetSize();
    SetSizeDelta(_size + size - now);
}

Canvas* RectTransform::GetCanvas() const
{
    if (!_canvas)
        _canvas = GetObject().FindInParents<Canvas>();
    return _canvas.Get();
}

void RectTransform::MarkChanged() const
{
    if (Canvas* canvas = GetCanvas())
        canvas->MarkLayoutChanged();
}

Vector2 RectTransform::GetSize() const
{
    if (Canvas* canvas = GetCanvas())
        canvas->LayOutNow();
    return _laidOut;
}

Rect RectTransform::GetRect() const
{
    const Vector2 size = GetSize();
    return {-_pivot.x * size.x, -_pivot.y * size.y, size.x, size.y};
}

void RectTransform::GetWorldCorners(Vector3 (&corners)[4]) const
{
    const Rect rect = GetRect();
    const Transform& transform = GetTransform();
    corners[0] = transform.TransformPoint({rect.x, rect.y, 0});
    corners[1] = transform.TransformPoint({rect.x, rect.y + rect.height, 0});
    corners[2] = transform.TransformPoint({rect.x + rect.width, rect.y + rect.height, 0});
    corners[3] = transform.TransformPoint({rect.x + rect.width, rect.y, 0});
}

Vector2 RectTransform::ToLocal(Vector2 screen) const
{
    const Vector3 local = GetTransform().InverseTransformPoint({screen.x, screen.y, GetTransform().GetPosition().z});
    return {local.x, local.y};
}

bool RectTransform::Contains(Vector2 screen) const { return GetRect().Contains(ToLocal(screen)); }

void RectTransform::Place(Vector2 parentSize, Vector2 parentPivot)
{
    ApplyAnchorName();
    const Vector2 span = (_anchorMax - _anchorMin) * parentSize;
    _laidOut = span + _size;
    const Vector2 anchor = (_anchorMin - parentPivot) * parentSize + span * _pivot;
    const Vector2 place = anchor + _position;
    const Vector3 local = GetTransform().GetLocalPosition();
    if (local.x != place.x || local.y != place.y)
        GetTransform().SetLocalPosition({place.x, place.y, local.z});
}

void RectTransform::OnWake() { ApplyAnchorName(); }
void RectTransform::OnEnable() { MarkChanged(); }
void RectTransform::OnDisable() { MarkChanged(); }
void RectTransform::OnParentChanged()
{
    MarkChanged();
    _canvas = nullptr;
    MarkChanged();
}
