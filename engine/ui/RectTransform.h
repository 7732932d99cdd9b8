#pragma once

#include "engine/base/Records.h"
#include "engine/scene/Component.h"

class Canvas;
class CanvasGroup;
class Graphic;
class Layout;
class RectMask;
class Selectable;

struct Rect
{
    float x = 0, y = 0, width = 0, height = 0; // lower left corner
    Vector2 GetSize() const { return {width, height}; }
    Vector2 GetCenter() const { return {x + width / 2, y + height / 2}; }
    bool Contains(Vector2 point) const
    {
        return point.x >= x && point.y >= y && point.x < x + width && point.y < y + height;
    }
};

// Distances from the sides; in files one number for all, or {"left": 24, "top": 8}, the others 0.
struct Insets
{
    float left = 0, bottom = 0, right = 0, top = 0;
    Rect Inside(const Rect& r) const
    {
        return {r.x + left, r.y + bottom, r.width - left - right, r.height - bottom - top};
    }
};
template <>
struct Records::Custom<Insets>
{
    static bool Read(const JsonIn& in, Insets& value);
};

// Where an element lies in its parent: between two anchors (parts of the parent), moved and sized in units of the
// canvas. In files mostly by name: {"RectTransform": {"anchor": "TopLeft", "position": [20, -20], "size": [300, 80]}};
// the side or corner it is anchored to is its pivot, too. "Stretch" fills the parent; a margin keeps it off the sides.
// Moving the object itself is as good as setting the position here.
class RectTransform final : public Component
{
public:
    enum class Anchor
    {
        Free, // as anchorMin, anchorMax and pivot say
        Center,
        Top,
        Bottom,
        Left,
        Right,
        TopLeft,
        TopRight,
        BottomLeft,
        BottomRight,
        Stretch,
        StretchTop, // as wide as the parent
        StretchBottom,
        StretchLeft, // as high as the parent
        StretchRight
    };
    BOOST_DESCRIBE_NESTED_ENUM(Anchor, Free, Center, Top, Bottom, Left, Right, TopLeft, TopRight, BottomLeft,
        BottomRight, Stretch, StretchTop, StretchBottom, StretchLeft, StretchRight)

    static RectTransform* Of(const SceneObject& object); // null when it is no element

    void SetAnchor(Anchor anchor);
    Vector2 GetAnchorMin() const { return ApplyAnchorName(), _anchorMin; }
    Vector2 GetAnchorMax() const { return ApplyAnchorName(), _anchorMax; }
    void SetAnchors(Vector2 min, Vector2 max);
    void SetPivot(Vector2 pivot);
    Vector2 GetAnchoredPosition() const;
    void SetAnchoredPosition(Vector2 position);
    Vector2 GetSizeDelta() const { return ApplyAnchorName(), _size; } // beyond what the anchors span
    void SetSizeDelta(Vector2 size);

    // As laid out now; what has changed is laid out first.
    Vector2 GetSize() const;
    void SetSize(Vector2 size); // whatever the anchors span
    Rect GetRect() const; // around the pivot, in its own units
    void GetWorldCorners(Vector3 (&corners)[4]) const; // lower left, upper left, upper right, lower right
    bool Contains(Vector2 screen) const; // a point of the screen
    Vector2 ToLocal(Vector2 screen) const; // far away when there is no way there

    Canvas* GetCanvas() const; // the nearest one at or above it
    void MarkChanged() const; // layout and picture are made anew

    void OnEnable() override { MarkChanged(); }
    void OnDisable() override { MarkChanged(); }
    void OnParentChanged() override;
    void OnAnimated() override { MarkChanged(); }

private:
    friend class Canvas;
    friend class ElementPart;
    friend class Layout;

    // What runs on the same object, looked up once.
    struct Parts
    {
        std::vector<Graphic*> graphics;
        std::vector<Layout*> layouts;
        Canvas* canvas = nullptr;
        CanvasGroup* group = nullptr;
        RectMask* mask = nullptr;
        Selectable* control = nullptr;
    };
    const Parts& GetParts() const;
    void Place(Vector2 parentSize, Vector2 parentPivot);
    void ApplyAnchorName() const;
    bool HasMoved() const; // by others, through its object

    mutable Anchor _anchor = Anchor::Center;
    mutable Vector2 _anchorMin{0.5f, 0.5f}, _anchorMax{0.5f, 0.5f}, _pivot{0.5f, 0.5f};
    mutable Vector2 _position, _size{100, 100};
    mutable Insets _margin;
    mutable bool _isNamed = true; // the anchor's name still counts
    Vector2 _laidOut{100, 100};
    Vector2 _placed; // where the layout has put the object
    bool _isPlaced = false;
    mutable bool _arePartsKnown = false;
    mutable Parts _parts;
    mutable Ref<Canvas> _canvas;

    BOOST_DESCRIBE_CLASS(
        RectTransform, (), (), (), (_anchor, _anchorMin, _anchorMax, _pivot, _position, _size, _margin))
};

// Base of what else makes up an element: it tells the canvas when it comes, goes or changes. An object without a
// rectangle gets one.
class ElementPart : public Component
{
public:
    RectTransform& GetRectTransform() const { return *RectTransform::Of(GetObject()); }
    void OnEnable() override;
    void OnDisable() override;
    void OnAnimated() override { ChangeLayout(); }

protected:
    void ChangePicture() const;
    void ChangeLayout() const;

private:
    void ChangeParts() const;
};
