/*
 * Sells a product in three windows: opening checks that the store has it and allows it, shows the
 * price and leaves the rest to the clicks. AdsSale has to wait for the shop configuration first,
 * while the two popups share NoAdsPopup and ask the store at once. A purchase suspends Buy, so
 * each Buy asks Opening afterwards whether there is still a window to act on.
 */
#include "game/shop/offers/AdsSale.h"

#include "game/data/configuration/ConfigHolder.h"
#include "game/data/records/ApplesHolder.h"
#include "game/shop/ShopItemsConfigHolder.h"
#include "game/ui/framework/UiScenarioHelper.h"
#include "game/ui/framework/WindowEvents.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(AdsSaleView)
REGISTER_COMPONENT(SelectAdModePopupView)
REGISTER_COMPONENT(DisableAdsPopupView)

static const std::string saleProduct = "Zanthor_noads_sale", dayProduct = "NOADS_1_DAY";

Task<> AdsSaleView::OnPop()
{
    co_await ScenarioView::OnPop();
    UiScenarioHelper::ScaleFadeIn(*tint, windowRoot->GetTransform(), Const::PopupFadeInOutTime);
}

AdsSale::AdsSale(AdsSaleView& view, ::IWindowHandler& windowHandler, TimeManager& timeManager,
    IStoreProvider& storeProvider, ShopItemsConfigHolder& shopItemsConfigHolder, AnalyticProvider& analyticProvider)
    : Extends(view, windowHandler, timeManager)
    , _storeProvider(storeProvider)
    , _shopItemsConfigHolder(shopItemsConfigHolder)
    , _analyticProvider(analyticProvider)
{
}

void AdsSale::Open(const std::any& openData)
{
    BaseOfferWindowController::Open(openData);
    _analyticProvider.GetEvent<IOpenWindowDesignAe>().Publish(Type());
    // Cleared before the wait in Show, so that an early click on buy finds no product of a former
    // opening and does nothing.
    _product = nullptr;
    Opening.Run(Show());
}

Task<> AdsSale::Show()
{
    // Without the wait, an item that is not loaded yet would look like a missing one and close the
    // window.
    co_await Until([this] { return _shopItemsConfigHolder.IsInit(); });
    const std::optional<ShopItemConfig> item = _shopItemsConfigHolder.GetShopItem(saleProduct);
    if (!item || !_storeProvider.IsBuyAllowed(*item->ProductConcrete))
    {
        Close();
        co_return;
    }
    _product = item->ProductConcrete;
    ConcreteView.SetProduct(*_product);
}

Task<> AdsSale::Buy()
{
    if (_product == nullptr)
        co_return;
    TellButton(_analyticProvider, Type(), ButtonId::Buy);
    co_await _storeProvider.BuyProduct(_product->id);
    // The player may have declined while the store was busy.
    if (Opening.IsOpen())
        Close();
}

template <class TView>
void NoAdsPopup<TView>::Show(const std::string& productId)
{
    this->Opening.Pause(_timeManager);
    _analyticProvider.GetEvent<IOpenWindowDesignAe>().Publish(this->Type());
    // HasProduct comes first, because the product is dereferenced for the second question.
    if (!_storeProvider.HasProduct(productId) || !_storeProvider.IsBuyAllowed(*_storeProvider.GetProduct(productId)))
        return this->Close();
    _noAdsProductConcrete = _storeProvider.GetProduct(productId);
    this->ConcreteView.SetProduct(*_noAdsProductConcrete);
    this->ConcreteView.SetInteractable(true);
}

template <class TView>
void NoAdsPopup<TView>::OnEvent(EventTag<IDeclineBtnClick>)
{
    TellButton(_analyticProvider, this->Type(), ButtonId::Close);
    this->Close();
}

template <class TView>
Task<> NoAdsPopup<TView>::Buy()
{
    // Copied before the wait, as another opening may set a new product while the store works.
    const std::string id = _noAdsProductConcrete->id;
    if (!CanPay())
    {
        this->WindowHandler.OpenWindow(WindowType::PopupNotEnoughApples);
        co_return;
    }
    // Off during the purchase, so that a second tap can't start another one.
    this->ConcreteView.SetInteractable(false);
    const bool isBought = co_await _storeProvider.BuyProduct(id);
    // Reported before the window is looked at, so a purchase that ends after closing is still
    // counted.
    if (isBought)
        _analyticProvider.GetEvent<IWindowButtonWithValuesDesignAe>().Publish(
            this->Type(), ButtonId::Accept, std::vector<std::string>{id});
    if (!this->Opening.IsOpen())
        co_return;
    // After a refusal SelectAtModePopup stays for another try, while DisableAdsPopup closes.
    if (isBought || ClosesWhenRefused())
        this->Close();
    else
        this->ConcreteView.SetInteractable(true);
}

// The templates are defined in this .cpp, so each view that uses them needs its instantiation
// here.
template class NoAdsPopup<SelectAdModePopupView>;
template class NoAdsPopup<DisableAdsPopupView>;

void SelectAtModePopup::Open(const std::any&) { Show(_configHolder.AdsConfig().selectAdModeProductId); }

void DisableAdsPopup::Open(const std::any&) { Show(dayProduct); }

bool DisableAdsPopup::CanPay()
{
    // With the switch on and a price of 50, 50 golden apples are enough and 49 are not. With it
    // off, the count is not looked at.
    return !_configHolder.AdsConfig().useSoftCoinsInDisableAdsPopup
        || _applesHolder.GetGoldenApplesCount() >= _noAdsProductConcrete->price;
}
