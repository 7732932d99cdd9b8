/*
 * Pairs each view of a price and two buttons with a controller: AdsOfferView turns the clicks into
 * events, and the controllers answer them by closing or by starting Buy. AdsSale builds on
 * BaseOfferWindowController, which takes pause and sorting from the opening data. NoAdsPopup
 * builds on the plain Controller and pauses in its own Show, which a derived Open calls with a
 * product id. Its Buy is the same for both popups and asks two virtual methods where they may
 * differ.
 */
#pragma once

#include "game/shop/IStoreProvider.h"
#include "game/shop/offers/OfferWindows.h"

class AdsSale;
class AnalyticProvider;
class DisableAdsPopup;
class SelectAtModePopup;
struct IApplesHolder;
namespace GameScripts::Configs
{
    struct IConfigHolder;
}

// Three windows that sell the way out of adverts. They look the same: a price, a button that buys, one that declines.
struct IDeclineBtnClick : IEvent<IDeclineBtnClick>
{
};
struct IBuyBtnClick : IEvent<IBuyBtnClick>
{
};

// Events are raised by their place in the list of the base: Event1 is IDeclineBtnClick and Event2
// is IBuyBtnClick. Whoever changes the order there has to change Initialize too.
template <class TController>
class AdsOfferView : public ViewUi<TController, IDeclineBtnClick, IBuyBtnClick>
{
public:
    Task<> Initialize() override
    {
        co_await ScenarioView::Initialize();
        this->OnClick(closeBtn, [this] { this->Event1(); });
        this->OnClick(buyButton, [this] { this->Event2(); });
    }
    void SetProduct(const ProductConcrete& product) { priceText->SetText(ProductCocreteUtils::GetPriceText(product)); }
    // The close button is left alone, so the player can still decline while a purchase runs.
    void SetInteractable(bool isInteractable) { buyButton->SetInteractable(isInteractable); }

protected:
    // Protected rather than private, because each derived view lists them in its own description.
    Ref<Button> closeBtn, buyButton;
    Ref<Text> priceText;
};

class AdsSaleView : public AdsOfferView<AdsSale>
{
public:
    Task<> OnPop() override;

private:
    Ref<Image> tint;
    Ref<RectTransform> windowRoot;
    // Code that works from the description sees just the fields listed here, so a new one has to
    // be added to its list.
    BOOST_DESCRIBE_CLASS(AdsSaleView, (ScenarioView), (), (closeBtn, buyButton, priceText), (tint, windowRoot))
};
class SelectAdModePopupView : public AdsOfferView<SelectAtModePopup>
{
    BOOST_DESCRIBE_CLASS(SelectAdModePopupView, (ScenarioView), (), (closeBtn, buyButton, priceText), ())
};
class DisableAdsPopupView : public AdsOfferView<DisableAdsPopup>
{
    BOOST_DESCRIBE_CLASS(DisableAdsPopupView, (ScenarioView), (), (closeBtn, buyButton, priceText), ())
};

// The sale that an offer leads to. It closes with the answer, whichever it is.
class AdsSale : public Extends<BaseOfferWindowController<AdsSaleView>, IDeclineBtnClick, IBuyBtnClick>
{
public:
    AdsSale(AdsSaleView& view, IWindowHandler& windowHandler, TimeManager& timeManager, IStoreProvider& storeProvider,
        ShopItemsConfigHolder& shopItemsConfigHolder, AnalyticProvider& analyticProvider);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<IDeclineBtnClick>) override { Close(); }
    // The task runs on without being awaited, so Buy has to cope by itself with a window that
    // closes meanwhile.
    void OnEvent(EventTag<IBuyBtnClick>) override { Buy(); }

private:
    Task<> Show();
    Task<> Buy();

    IStoreProvider& _storeProvider;
    ShopItemsConfigHolder& _shopItemsConfigHolder;
    AnalyticProvider& _analyticProvider;
    // Null until Show has found an item that may be bought. Buy does nothing while it is null.
    IStoreProvider::Product _product;
};

// What the other two share: time stands still, and a product of the catalogue is sold.
template <class TView>
class NoAdsPopup : public Extends<Controller<TView>, IDeclineBtnClick, IBuyBtnClick>
{
public:
    NoAdsPopup(TView& view, IWindowHandler& windowHandler, TimeManager& timeManager, IStoreProvider& storeProvider,
        AnalyticProvider& analyticProvider)
        : Extends<Controller<TView>, IDeclineBtnClick, IBuyBtnClick>(view, windowHandler)
        , _timeManager(timeManager)
        , _storeProvider(storeProvider)
        , _analyticProvider(analyticProvider)
    {
    }
    void OnEvent(EventTag<IDeclineBtnClick>) override;
    void OnEvent(EventTag<IBuyBtnClick>) override { Buy(); }

protected:
    // Either stores the product and shows its price, or closes the window when the store lacks it
    // or doesn't allow it.
    void Show(const std::string& productId);
    // Asked at each click on buy, before the store is. False opens the window about missing apples
    // and leaves this one open.
    virtual bool CanPay() { return true; }
    // Asked after a failed purchase: false makes the buy button usable again, true closes the
    // window.
    virtual bool ClosesWhenRefused() const { return false; }
    Task<> Buy();

    TimeManager& _timeManager;
    IStoreProvider& _storeProvider;
    AnalyticProvider& _analyticProvider;
    // Set by Show. Buy and DisableAdsPopup::CanPay rely on it, so a derived Open has to go through
    // Show.
    IStoreProvider::Product _noAdsProductConcrete;
};

// Asked once, at a start: with adverts or without.
class SelectAtModePopup : public NoAdsPopup<SelectAdModePopupView>
{
public:
    SelectAtModePopup(SelectAdModePopupView& view, IWindowHandler& windowHandler, TimeManager& timeManager,
        IStoreProvider& storeProvider, AnalyticProvider& analyticProvider,
        GameScripts::Configs::IConfigHolder& configHolder)
        : NoAdsPopup(view, windowHandler, timeManager, storeProvider, analyticProvider)
        , _configHolder(configHolder)
    {
    }
    // The product id comes from the configuration at each opening, and openData is not read.
    void Open(const std::any& openData) override;

private:
    GameScripts::Configs::IConfigHolder& _configHolder;
};

// A day without adverts.
class DisableAdsPopup : public NoAdsPopup<DisableAdsPopupView>
{
public:
    DisableAdsPopup(DisableAdsPopupView& view, IWindowHandler& windowHandler, TimeManager& timeManager,
        IStoreProvider& storeProvider, AnalyticProvider& analyticProvider,
        GameScripts::Configs::IConfigHolder& configHolder, IApplesHolder& applesHolder)
        : NoAdsPopup(view, windowHandler, timeManager, storeProvider, analyticProvider)
        , _configHolder(configHolder)
        , _applesHolder(applesHolder)
    {
    }
    void Open(const std::any& openData) override;

protected:
    // Reads the switch and the apples anew each time, so the answer follows the present count.
    bool CanPay() override;
    bool ClosesWhenRefused() const override { return true; }

private:
    GameScripts::Configs::IConfigHolder& _configHolder;
    IApplesHolder& _applesHolder;
};
