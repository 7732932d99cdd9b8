#pragma once

#include "game/ui/framework/View.h"

struct Color;
class RectTransform;
class ShopPageDot;

// The button that leads to a page.
struct IHighlightableButton
{
    virtual ~IHighlightableButton() = default;
    virtual void Highlight(const Color& color) = 0;
};

// One page of a strip that scrolls sideways.
class ContentPage : public View
{
public:
    void CalculateWidth(float scrollOffset); // page after page, each where the last one ends
    void Highlight(const Color& color) { Show(true, color); }
    void UnHighlight(const Color& color) { Show(false, color); } // the colour of the other pages' buttons

    Ref<ShopPageDot> PageDot; // may be absent, like the button
    Ref<IHighlightableButton> PageButton;
    int Index = 0;
    float Width = 0, ScrollOffsetMin = 0, ScrollOffsetMax = 0;

private:
    void Show(bool isSelected, const Color& color);

    Ref<RectTransform> rectTransform;
    BOOST_DESCRIBE_CLASS(ContentPage, (View), (), (), (rectTransform))
};
