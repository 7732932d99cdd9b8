#pragma once

#include "engine/base/Math.h"
#include "engine/scene/Component.h"

class Canvas;

struct Rect
{
    float x = 0, y = 0, width = 0, height = 0; // lower left corner
    bool Contains(Vector2 point) const
    {
        return point.x >= x && point.y >= y && point.x < x + width && point.y < y + height;
    }
};

// Where an element lies in its parent: between two anchors (parts of the parent), moved and sized in units of the
// canvas. In files mostly by name: {"RectTransform": {"anchor": "TopLeft", "position": [20, -20], "size": [300, 80]}};
// the side or corner it is anchored to is its pivot, too. "Stretch" fills the parent, less a margin.
class RectTransform : public Component
{
public:
    static constexpr int callOrder = -50;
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

    void SetAnchor(Anchor anchor);
    Vector2 GetAnchorMin() const { return _anchorMin; }
    Vector2 GetAnchorMax() const { return _anchorMax; }
    void SetAnchors(Vector2 min, Vector2 max);
    Vector2 GetPivot() const { return _pivot; }
    void SetPivot(Vector2 pivot);
    Vector2 GetAnchoredPosition() const { return _position; }
    void SetAnchoredPosition(Vector2 position);
    Vector2 GetSizeDelta() const { return _size; } // beyond what the anchors span
    void SetSizeDelta(Vector2 size);

    // As laid out now; a changed tree is laid out first.
    Rect GetRect() const; // around the pivot, in its own units
    Vector2 GetSize() const;
    void SetSize(Vector2 size); // whatever the anchors span
    void GetWorldCorners(Vector3 (&corners)[4]) const; // lower left, upper left, upper right, lower right
    bool Contains(Vector2 screen) const; // a point of the screen
    Vector2 ToLocal(Vector2 screen) const;

    Canvas* GetCanvas() const;
    void MarkChanged() const; // layout and picture are made anew

    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnParentChanged() override;

private:
    friend class Canvas;
    friend class Layout;
    friend class ListLayout;
    void Place(Vector2 parentSize, Vector2 parentPivot); // sets size and local position
    void ApplyAnchorName();

    Anchor _anchor = Anchor::Center;
    Vector2 _anchorMin{0.5f, 0.5f}, _anchorMax{0.5f, 0.5f}, _pivot{0.5f, 0.5f};
    Vector2 _position, _size{100, 100};
    float _margin = 0; // of stretched sides
    Vector2 _laidOut{100, 100};
    bool _isNamed = true;
    mutable Ref<Canvas> _canvas;

    BOOST_DESCRIBE_CLASS(
        RectTransform, (), (), (), (_anchor, _anchorMin, _anchorMax, _pivot, _position, _size, _margin))
};
