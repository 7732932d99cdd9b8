#pragma once

#include "engine/ui/RectTransform.h"

// Places the children of its element, or sizes it. Runs whenever the canvas is laid out.
class Layout : public ElementPart
{
public:
    virtual void Arrange(Vector2 size) = 0;

protected:
    // Its active children, in order. They are forgotten with the next call.
    const std::vector<RectTransform*>& Children() const;
    static Vector2 SizeOf(const RectTransform& child);
    void Put(RectTransform& child, Vector2 size, Vector2 topLeft) const; // from the element's upper left corner
    void Resize(Vector2 from, Vector2 to) const;
};

// One after another, below or beside each other.
class ListLayout : public Layout
{
public:
    void Arrange(Vector2 size) override;

    bool isHorizontal = false;
    float spacing = 10;
    Insets padding;
    bool stretches = true; // across the list
    bool shares = false; // the room along the list, in equal parts
    bool centers = false; // along the list
    bool fitsContent = false; // grows and shrinks with what it holds
    BOOST_DESCRIBE_CLASS(
        ListLayout, (), (isHorizontal, spacing, padding, stretches, shares, centers, fitsContent), (), ())
};

// In rows of equal cells.
class GridLayout : public Layout
{
public:
    void Arrange(Vector2 size) override;

    Vector2 cellSize{100, 100}, spacing{10, 10};
    Insets padding;
    int columns = 0; // 0: as many as fit
    bool fitsContent = false; // in height
    BOOST_DESCRIBE_CLASS(GridLayout, (), (cellSize, spacing, padding, columns, fitsContent), (), ())
};

// Takes the size that its text or picture would like.
class SizeFitter : public Layout
{
public:
    void Arrange(Vector2 size) override;

    bool isHorizontal = true, isVertical = true;
    Vector2 margin;
    BOOST_DESCRIBE_CLASS(SizeFitter, (), (isHorizontal, isVertical, margin), (), ())
};
