/*
 * Computes where an element lies in its parent and answers questions about its size, corners and
 * touched points. Settings go into anchors, pivot, _size and _position and mark the canvas as
 * changed; Place later turns them into _laidOut and the transform's local position. The transform
 * can also be moved directly: _placed remembers the position last accounted for, and a difference
 * from it counts as a move to be kept. A named anchor is resolved late, so code that reads or sets
 * these values calls ApplyAnchorName first. ElementPart reports changes to the element's cached
 * parts and to its canvas.
 */
#include "engine/ui/RectTransform.h"

#include "engine/render/Camera.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Layout.h"

REGISTER_COMPONENT(RectTransform)

BOOST_DESCRIBE_STRUCT(Insets, (), (left, bottom, right, top))

bool Records::Custom<Insets>::Read(const JsonIn& in, Insets& value)
{
    // A single number stands for all four sides.
    if (double all = 0; in.Get(all))
        return value = {float(all), float(all), float(all), float(all)}, true;
    // Sides that the object doesn't mention fall back to their defaults instead of keeping old
    // values.
    value = {};
    if (!in.IsObject())
        return in.Report("wants a number or {\"left\": 24, \"top\": 8}"), false;
    Records::ReadMembers<boost::describe::mod_public>(in, value);
    return true;
}

RectTransform* RectTransform::Of(const SceneObject& object)
{
    // Compares the exact type, so a class derived from RectTransform wouldn't be found.
    for (const auto& component : object.GetComponents())
        if (&component->GetType() == &componentType<RectTransform> && !component->IsGone())
            return static_cast<RectTransform*>(component.get());
    return nullptr;
}

void RectTransform::ApplyAnchorName() const
{
    struct Named
    {
        Vector2 min, max, pivot;
    };
    // Indexed by the value of Anchor, so the rows must stay in the order of its enumerators.
    static const Named places[] = {{}, {{0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, 0.5f}}, {{0.5f, 1}, {0.5f, 1}, {0.5f, 1}},
        {{0.5f, 0}, {0.5f, 0}, {0.5f, 0}}, {{0, 0.5f}, {0, 0.5f}, {0, 0.5f}}, {{1, 0.5f}, {1, 0.5f}, {1, 0.5f}},
        {{0, 1}, {0, 1}, {0, 1}}, {{1, 1}, {1, 1}, {1, 1}}, {{0, 0}, {0, 0}, {0, 0}}, {{1, 0}, {1, 0}, {1, 0}},
        {{0, 0}, {1, 1}, {0.5f, 0.5f}}, {{0, 1}, {1, 1}, {0.5f, 1}}, {{0, 0}, {1, 0}, {0.5f, 0}},
        {{0, 0}, {0, 1}, {0, 0.5f}}, {{1, 0}, {1, 1}, {1, 0.5f}}};
    // The flag is cleared even for a free anchor; the work is done once per naming.
    if (!std::exchange(_isNamed, false) || _anchor == Anchor::Free)
        return;
    const Named& place = places[int(_anchor)];
    _anchorMin = place.min;
    _anchorMax = place.max;
    _pivot = place.pivot;
    const auto apply = [](float min, float max, float pivot, float low, float high, float& position, float& size)
    {
        if (min != max) // what is stretched takes its size from the parent
        {
            // With margins of 24 and 16 and the pivot in the middle, size becomes -40 and position
            // grows by 24 - 20 = 4; in a parent 400 wide the element is 360 wide.
            size = -low - high;
            position += low + size * pivot;
        }
        else if (min != 0.5f)
            position += min == 0 ? low : -high;
    };
    // Taken out, so that naming another anchor later doesn't add the margins again.
    const Insets margin = std::exchange(_margin, {});
    apply(place.min.x, place.max.x, place.pivot.x, margin.left, margin.right, _position.x, _size.x);
    apply(place.min.y, place.max.y, place.pivot.y, margin.bottom, margin.top, _position.y, _size.y);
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
    // A name still waiting would otherwise overwrite these anchors later.
    ApplyAnchorName();
    _anchorMin = min;
    _anchorMax = max;
    MarkChanged();
}
void RectTransform::SetPivot(Vector2 pivot) { ApplyAnchorName(), _pivot = pivot, MarkChanged(); }
void RectTransform::SetSizeDelta(Vector2 size) { ApplyAnchorName(), _size = size, MarkChanged(); }

void RectTransform::SetSize(Vector2 size)
{
    const Vector2 now = GetSize();
    // Changes the delta by what is lacking: -40 at a laid out 360 becomes -100 for a wanted 300.
    SetSizeDelta(_size + size - now);
}

// Exact comparison is right here, as _placed holds the very values that were written or read.
bool RectTransform::HasMoved() const
{
    const Vector3& local = GetTransform().GetLocalPosition();
    return local.x != _placed.x || local.y != _placed.y;
}

Vector2 RectTransform::GetAnchoredPosition() const
{
    ApplyAnchorName();
    if (!HasMoved())
        return _position;
    // Before the first placing, _placed says nothing about the parent, so the layout has to run.
    if (!_isPlaced && GetCanvas() != nullptr)
        _canvas->LayOutNow();
    const Vector3& local = GetTransform().GetLocalPosition();
    return _position + Vector2{local.x, local.y} - _placed;
}

void RectTransform::SetAnchoredPosition(Vector2 position)
{
    const Vector2 way = position - GetAnchoredPosition();
    Vector3 local = GetTransform().GetLocalPosition();
    // An element not yet placed keeps its transform; the next layout moves it.
    if (_isPlaced && !(way == Vector2()))
        GetTransform().SetLocalPosition(local = {local.x + way.x, local.y + way.y, local.z});
    _position = position;
    // Marks the present place as known, so that Place goes by the new _position and doesn't derive
    // it from the transform.
    _placed = {local.x, local.y};
    MarkChanged();
}

// Measures from the parent's pivot. In a 400 by 300 parent with a middle pivot, anchors and pivot
// at (0, 1) give the anchor point (-200, 150); a position of (10, -20) leads to (-190, 130).
void RectTransform::Place(Vector2 parentSize, Vector2 parentPivot)
{
    ApplyAnchorName();
    const Vector2 span = (_anchorMax - _anchorMin) * parentSize;
    const Vector2 anchor = (_anchorMin - parentPivot) * parentSize + span * _pivot;
    const Vector3 local = GetTransform().GetLocalPosition();
    // A move made through the transform since the last layout wins and becomes the new _position.
    if (HasMoved())
        _position = Vector2{local.x, local.y} - anchor;
    _isPlaced = true;
    _placed = anchor + _position;
    _laidOut = span + _size;
    // Now tells whether the transform differs from the result, and spares a needless write.
    if (HasMoved())
        GetTransform().SetLocalPosition({_placed.x, _placed.y, local.z});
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

// Marks the canvas still remembered, then forgets it and marks the one found from the new place.
void RectTransform::OnParentChanged()
{
    MarkChanged();
    _canvas = nullptr;
    _isPlaced = false;
    MarkChanged();
}

// While active, it settles any waiting layout first, so the call can be costly and can move
// elements.
Vector2 RectTransform::GetSize() const
{
    if (GetObject().IsActive())
    {
        if (Canvas* canvas = GetCanvas())
            canvas->LayOutNow();
        return _laidOut;
    }
    // Nobody lays out what is switched off.
    ApplyAnchorName();
    // Computed from the nearest RectTransform above, which does the same in turn; without one,
    // _size stands alone.
    for (const SceneObject* above = GetObject().GetParent(); above != nullptr; above = above->GetParent())
        if (const RectTransform* rect = Of(*above))
            return (_anchorMax - _anchorMin) * rect->GetSize() + _size;
    return _size;
}

Rect RectTransform::GetRect() const
{
    // Comes before the pivot is read, as it can settle a waiting anchor name, which sets the
    // pivot.
    const Vector2 size = GetSize();
    return {-_pivot.x * size.x, -_pivot.y * size.y, size.x, size.y};
}

// Lower left, upper left, upper right, lower right; Pointers::GetMiddle relies on 0 and 2 being
// opposite.
void RectTransform::GetWorldCorners(Vector3 (&corners)[4]) const
{
    const Rect rect = GetRect();
    const Transform& transform = GetTransform();
    corners[0] = transform.TransformPoint({rect.x, rect.y, 0});
    corners[1] = transform.TransformPoint({rect.x, rect.y + rect.height, 0});
    corners[2] = transform.TransformPoint({rect.x + rect.width, rect.y + rect.height, 0});
    corners[3] = transform.TransformPoint({rect.x + rect.width, rect.y, 0});
}

// Outside the world mode, pixels of the screen are already world units. In the world, the camera's
// ray is cut with the element's plane.
Vector2 RectTransform::ToLocal(Vector2 screen) const
{
    constexpr Vector2 nowhere{1e9f, 1e9f};
    const Transform& transform = GetTransform();
    Vector3 point{screen.x, screen.y, transform.GetPosition().z};
    const Canvas* canvas = GetCanvas();
    if (canvas != nullptr && canvas->GetMode() == CanvasMode::World)
    {
        const Camera* camera = canvas->GetCamera();
        if (camera == nullptr)
            return nowhere;
        const Ray ray = camera->ScreenToRay(screen);
        const Vector3 normal = transform.GetForward();
        const float towards = Dot(ray.direction, normal);
        const float distance = Dot(transform.GetPosition() - ray.origin, normal) / towards;
        // This also catches a ray parallel to the plane, whose division by zero above gives no
        // usable distance.
        if (towards <= 0 || distance <= 0) // from behind, or beside it
            return nowhere;
        point = ray.At(distance);
    }
    const Vector3 local = transform.InverseTransformPoint(point);
    return {local.x, local.y};
}

bool RectTransform::Contains(Vector2 screen) const { return GetRect().Contains(ToLocal(screen)); }

// Gathered once and kept until ChangeParts clears the flag.
const RectTransform::Parts& RectTransform::GetParts() const
{
    if (std::exchange(_arePartsKnown, true))
        return _parts;
    _parts.graphics.clear();
    _parts.layouts.clear();
    _parts.canvas = nullptr;
    _parts.group = nullptr;
    _parts.mask = nullptr;
    _parts.control = nullptr;
    // Leaves null where the type doesn't fit; with the tests for null below, the first fitting
    // component wins.
    const auto take = [](Component& part, auto*& place) { place = dynamic_cast<decltype(&*place)>(&part); };
    for (const auto& component : GetObject().GetComponents())
    {
        auto* part = dynamic_cast<ElementPart*>(component.get());
        if (part == nullptr || part->IsGone())
            continue;
        if (_parts.canvas == nullptr) // switched off, too: then it hides what is below it
            take(*part, _parts.canvas);
        if (!part->IsRunning())
            continue;
        if (auto* graphic = dynamic_cast<Graphic*>(part))
            _parts.graphics.push_back(graphic);
        if (auto* layout = dynamic_cast<Layout*>(part))
            _parts.layouts.push_back(layout);
        if (_parts.group == nullptr)
            take(*part, _parts.group);
        if (_parts.mask == nullptr)
            take(*part, _parts.mask);
        if (_parts.control == nullptr)
            take(*part, _parts.control);
    }
    // Graphics with the same place keep the order of their components.
    std::stable_sort(_parts.graphics.begin(), _parts.graphics.end(),
        [](const Graphic* a, const Graphic* b) { return a->GetPlace() < b->GetPlace(); });
    return _parts;
}

void ElementPart::OnEnable()
{
    if (RectTransform::Of(GetObject()) == nullptr)
        GetObject().Add<RectTransform>();
    ChangeParts();
}
// The kept parts are plain pointers, so one that stops running has to be dropped from them.
void ElementPart::OnDisable() { ChangeParts(); }

void ElementPart::ChangeParts() const
{
    if (const RectTransform* rect = RectTransform::Of(GetObject()))
    {
        rect->_arePartsKnown = false;
        rect->MarkChanged();
    }
}

// Asks for painting only; ChangeLayout below is for changes that can alter sizes or places.
void ElementPart::ChangePicture() const
{
    const RectTransform* rect = RectTransform::Of(GetObject());
    if (Canvas* canvas = rect == nullptr ? nullptr : rect->GetCanvas())
        canvas->MarkPictureChanged();
}
void ElementPart::ChangeLayout() const
{
    if (const RectTransform* rect = RectTransform::Of(GetObject()))
        rect->MarkChanged();
}
