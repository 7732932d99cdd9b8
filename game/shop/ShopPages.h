#pragma once

#include "game/shop/ShopConfigs.h"
#include "game/ui/framework/ContentPage.h"

class Button;
class GridLayout;
class Image;
class ListLayout;
class Text;
class ViewPool;

// Tiles of one size, side by side.
class ShopItemsLayoutView : public View
{
public:
    void Fit(); // as wide as its tiles

private:
    Ref<GridLayout> grid;
    int rows = 1;
    BOOST_DESCRIBE_CLASS(ShopItemsLayoutView, (View), (), (), (grid, rows))
};

// A page of the strip: its header, and its tiles below.
class ShopPage : public ContentPage
{
public:
    void Show(const ShopPageData& page);
    void OnPush() override;
    RectTransform& Panel() const { return *panel; }
    void Fit();
    const ShopPageData& ShopPanel() const { return _page; }
    static float FitToChildren(RectTransform& panel); // its ListLayout lies beside it

private:
    Task<> ShowInfoButton();

    Ref<SceneObject> headerRect;
    Ref<Image> icon;
    Ref<Text> headerText;
    Ref<RectTransform> infoButtonContainer, panel;
    ShopPageData _page;
    Ref<View> _infoButton;
    Service<ViewPool> _viewPool{this};
    BOOST_DESCRIBE_CLASS(ShopPage, (ContentPage), (), (), (headerRect, icon, headerText, infoButtonContainer, panel))
};

// Leads to a page; the current one's is lit.
class ShopPageButton : public View, public IHighlightableButton
{
public:
    void OnWake() override;
    void Initialize(const std::string& term);
    void Highlight(const Color& color) override;
    ViewSignal<> Clicked{this};

private:
    Ref<Button> _button;
    Ref<Text> _text;
    BOOST_DESCRIBE_CLASS(ShopPageButton, (View), (), (), (_button, _text))
};
