/*
 * Keeps the stretch of the strip that a page covers, and passes its selected state on to its dot
 * and button.
 */
#include "game/ui/framework/ContentPage.h"

#include "engine/ui/RectTransform.h"
#include "game/ui/framework/ShopPageDot.h"

REGISTER_COMPONENT(ContentPage)

void ContentPage::CalculateWidth(float scrollOffset)
{
    // A page 300 wide at offset 600 covers 600 to 900, and 900 is the offset to pass to the next
    // page.
    Width = rectTransform->GetSize().x;
    ScrollOffsetMin = scrollOffset;
    ScrollOffsetMax = scrollOffset + Width;
}

void ContentPage::Show(bool isSelected, const Color& color)
{
    if (PageDot)
        PageDot->Highlight(isSelected);
    if (PageButton)
        PageButton->Highlight(color);
}
