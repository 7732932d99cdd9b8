/*
 * Sizes the shop's pages to their tiles and fills in a page's header, icon and info button. Show
 * copies the page's data and starts ShowInfoButton, which borrows the button from the pool, and
 * OnPush gives it back. The Fit methods measure children, so they have to run after the tiles are
 * in place.
 */
#include "game/shop/ShopPages.h"

#include "engine/ui/Controls.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Text.h"
#include "game/ui/framework/ViewPool.h"

REGISTER_COMPONENT(ShopItemsLayoutView)
REGISTER_COMPONENT(ShopPage)
REGISTER_COMPONENT(ShopPageButton)

void ShopItemsLayoutView::Fit()
{
    const int count = int(GetObject().GetChildCount());
    // Rounded up: 7 tiles in 2 rows need (7 + 1) / 2 = 4 columns. An empty layout still gets one,
    // and rows must be at least 1.
    grid->columns = std::max(1, (count + rows - 1) / rows);
    // There is one gap less than there are cells: 4 cells of 100 with a spacing of 10 take 4 * 110
    // - 10 = 430.
    const auto along = [](int cells, float size, float spacing) { return float(cells) * (size + spacing) - spacing; };
    grid->GetRectTransform().SetSizeDelta(
        {along(grid->columns, grid->cellSize.x, grid->spacing.x), along(rows, grid->cellSize.y, grid->spacing.y)});
}

float ShopPage::FitToChildren(RectTransform& panel)
{
    const auto& list = *panel.GetObject().Find<ListLayout>();
    // With a padding of 20 on both sides, a spacing of 10 and three active children of 100 this
    // gives 40 + 100 + 110 + 110 = 360.
    float width = list.padding.left + list.padding.right;
    for (std::size_t i = 0; i < panel.GetObject().GetChildCount(); ++i)
        if (const SceneObject& child = panel.GetObject().GetChild(i); child.IsActiveSelf())
            width += RectTransform::Of(child)->GetSizeDelta().x + (i == 0 ? 0 : list.spacing);
    panel.SetSizeDelta({width, panel.GetSizeDelta().y});
    return width;
}

void ShopPage::Show(const ShopPageData& page)
{
    _page = page;
    headerRect->SetActive(page.showBack);
    headerText->SetTerm(page.key);
    // A page without a sprite of that name hides the icon, so none from an earlier page stays
    // visible.
    const bool hasIcon = Assets::Has<Sprite>(page.iconName);
    icon->GetObject().SetActive(hasIcon);
    if (hasIcon)
        icon->SetSprite(Assets::Load<Sprite>(page.iconName));
    // Not awaited: the page doesn't wait for its button, which may arrive later.
    ShowInfoButton();
}

Task<> ShopPage::ShowInfoButton()
{
    if (_page.infoButtonName.empty())
        co_return;
    View* button = co_await _viewPool->Pop(_page.infoButtonName, {}, {}, infoButtonContainer->GetTransform(), {});
    button->GetTransform().SetLocalPosition({}); // the pool places things in the world
    if (GetObject().IsActiveSelf())
        _infoButton = button;
    else // the page went back first
        button->Push.Raise();
}

void ShopPage::OnPush()
{
    if (_infoButton)
        _infoButton->Push.Raise();
    // Forgotten once it is given back, so that a second push can't return the same button twice.
    _infoButton = nullptr;
    ContentPage::OnPush();
}

void ShopPage::Fit()
{
    constexpr float least = 560; // room for the header
    RectTransform& page = *RectTransform::Of(GetObject());
    // A panel of 430 gives a page of 560, one of 900 a page of 900.
    page.SetSizeDelta({std::max(least, FitToChildren(*panel)), page.GetSizeDelta().y});
}

void ShopPageButton::OnWake()
{
    View::OnWake();
    _button->clicked.Add(this, [this] { Clicked.Raise(); });
}

void ShopPageButton::Initialize(const std::string& term) { _text->SetTerm(term); }
void ShopPageButton::Highlight(const Color& color) { _text->SetColor(color); }
