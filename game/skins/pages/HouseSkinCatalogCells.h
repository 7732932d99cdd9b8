/*
 * Declares the parts from which the house skin catalogue is put together: cells for skins and
 * offers, pages that hold them and titles that lead to the pages. A cell is first given its item
 * by Initialize and then a state by one of the button setters, which may be called before its
 * button has been loaded. Both cells and titles are reusable views, so whatever belongs to one
 * item is set anew for the next.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "game/skins/SkinConfigs.h"
#include "game/ui/framework/ContentPage.h"

class BuyButtonWithSale;
class NoInternetDisabler;
class NoInternetDisablerFactory;
class StoreSpriteHolder;
class Text;
class UiTimerController;
class ViewPool;

// A house skin on its page. What its button says and does, the whole cell does, too.
class HouseSkinCatalogItemSkinView : public View
{
public:
    // Everything that differs between the button's roles, replaced as a whole so that nothing of
    // the previous role is left over.
    struct ButtonState
    {
        std::string text;
        std::string sale; // what it cost before; empty: it is no sale
        std::function<void()> onPress;
        bool needsInternet = false;
    };

    void OnWake() override;
    void OnPush() override;
    // Has to come before the button setters, because it resets selection and interactivity and
    // SetBuyButton reads the item's sale mark.
    virtual void Initialize(const HouseSkinCatalogConfigItem& item);
    const HouseSkinCatalogConfigItem& ConfigItem() const { return _configItem; }

    void SetEmptyButton(std::function<void()> onPress); // nobody knows its price yet
    // priceBefore is shown only if the item is marked as a sale.
    void SetBuyButton(const std::string& price, const std::string& priceBefore, std::function<void()> onPress);
    void SetEquipButton(std::function<void()> onPress);
    void SetPlayButton(std::function<void()> onPress);
    void SetSelection(bool isSelected);
    // Applies to the picture as well as to the button.
    void SetButtonInteractable(bool isInteractable);

private:
    Task<> AddButton(std::string name);
    Task<> ShowPicture();
    void SetState(ButtonState state);
    void ShowState();

    Ref<Text> title;
    Ref<Image> imageHouse;
    Ref<SceneObject> imageNew, imageSale;
    Color selectedColor, unSelectedColor;
    Ref<RectTransform> buttonPlaceholder;
    Ref<Button> imageButton;

    HouseSkinCatalogConfigItem _configItem;
    // Kept beside the button because it may be set before the button exists.
    ButtonState _state;
    bool _isSelected = false, _isInteractable = true;
    unsigned _use = 0; // tells what comes too late
    // On loan from the pool; empty until it has loaded and again after OnPush.
    Ref<BuyButtonWithSale> _buyButton;
    // Present only while the current state needs the internet.
    std::shared_ptr<NoInternetDisabler> _noInternetDisablerUI;
    Service<ViewPool> _viewPool{this};
    Service<NoInternetDisablerFactory> _noInternetDisablerFactory{this};
    Service<StoreSpriteHolder> _storeSpriteHolder{this};
    BOOST_DESCRIBE_CLASS(HouseSkinCatalogItemSkinView, (View), (), (),
        (title, imageHouse, imageNew, imageSale, selectedColor, unSelectedColor, buttonPlaceholder, imageButton))
};

// One that is for sale until a given day.
class HouseSkinCatalogItemOfferView : public HouseSkinCatalogItemSkinView
{
public:
    void OnPush() override;
    void Initialize(const HouseSkinCatalogConfigItem& item) override;

private:
    Ref<Text> timer;
    // Lives from Initialize to OnPush, so that a cell in the pool counts nothing down.
    std::unique_ptr<UiTimerController> _uiTimerController;
    BOOST_DESCRIBE_CLASS(HouseSkinCatalogItemOfferView, (HouseSkinCatalogItemSkinView), (), (), (timer))
};

class HouseSkinCatalogPage : public ContentPage
{
public:
    // Set when the page is created; the window uses it to choose the page's items and to match it
    // with its title.
    HouseSkinCatalogPages ShopPanel = HouseSkinCatalogPages::None;
    BOOST_DESCRIBE_CLASS(HouseSkinCatalogPage, (ContentPage), (), (), ())
};

// The title above the strip that leads to a page.
class HouseSkinCatalogPageButtonView : public View, public IHighlightableButton
{
public:
    void OnWake() override;
    void SetPage(HouseSkinCatalogPages page);
    void SetSelected(bool isSelected) { Highlight(isSelected ? _sellectedColor : _unSellectedColor); }
    void Highlight(const Color& color) override;
    // Carries the page that SetPage stored last.
    ViewSignal<HouseSkinCatalogPages> OnClick{this};

private:
    Ref<Text> _title;
    Ref<Button> _button;
    Color _sellectedColor, _unSellectedColor;
    HouseSkinCatalogPages _page = HouseSkinCatalogPages::None;
    BOOST_DESCRIBE_CLASS(
        HouseSkinCatalogPageButtonView, (View), (), (), (_title, _button, _sellectedColor, _unSellectedColor))
};
