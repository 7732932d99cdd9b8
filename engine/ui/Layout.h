#pragma once

#include "engine/ui/RectTransform.h"

// Places the children of its element. Runs whenever the canvas is laid out.
class Layout : public Component
{
public:
    virtual void Arrange(Vector2 size) = 0;
    void OnEnable() override;

protected:
    // Its active children that take part, in order.
    std::vector<RectTransform*> Children() const;
    static Vector2 SizeOf(RectTransform& child);
    static void Put(RectTransform& child, Vector2 size, Vector2 topLeft); // from the parent's upper left corner
};

// One after another, below or beside each other.
class ListLayout : public Layout
{
public:
    void Arrange(Vector2 size) override;

    bool isHorizontal = false;
    float spacing = 10, padding = 0;
    bool stretches = true; // across the list
    bool fitsContent = false; // grows and shrinks with what it holds
    bool centers = false;
    BOOST_DESCRIBE_CLASS(ListLayout, (), (isHorizontal, spacing, padding, stretches, fitsContent, centers), (), ())
};

// In rows of equal cells.
class GridLayout : public Layout
{
public:
    void Arrange(Vector2 size) override;

    Vector2 cellSize{100, 100}, spacing{10, 10};
    float padding = 0;
    int columns = 0; // 0: as many as fit
    bool fitsContent = false;
    BOOST_DESCRIBE_CLASS(GridLayout, (), (cellSize, spacing, padding, columns, fitsContent), (), ())
};

// Takes the size that its graphic would like.
class SizeFitter : public Layout
{
public:
    void Arrange(Vector2 size) override;

    bool isHorizontal = true, isVertical = true;
    Vector2 margin;
    BOOST_DESCRIBE_CLASS(SizeFitter, (), (isHorizontal, isVertical, margin), (), ())
};
