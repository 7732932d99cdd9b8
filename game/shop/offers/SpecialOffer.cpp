/*
 * Runs the special offer's popup: one configured product to buy, next to a smaller free portion
 * that can be taken once. Open resets the window and starts Show, which waits for the
 * configuration and the store and then fills the view. Clicks travel from the view as IBtnClick to
 * the popup's OnEvent, which buys, gives the free portion or closes. The two saved flags,
 * specialOfferPurchased and specialOfferFreeReceived, carry the outcome over to later openings.
 */
#include "game/shop/offers/SpecialOffer.h"

#include "engine/ui/Text.h"
#include "game/core/constants/Const.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/data/records/GlobalDataHolder.h"
#include "game/shop/PayoutProvider.h"
#include "game/shop/tiles/ProductContentViews.h"
#include "game/shop/tiles/RewardLines.h"
#include "game/ui/framework/UiScenarioHelper.h"
#include "game/ui/framework/WindowEvents.h"

using namespace SpecialOfferPopupEvents;

REGISTER_COMPONENT(SpecialOfferPopupView)

bool SpecialOfferModel::HaveToShowSpecialOffer() const
{
    // WasShown is shared with the ordinary offers, so whichever comes first in a run keeps this
    // one from being due afterwards.
    const SpecialOfferConfig config = _configHolder.CommonConfig().specialOffer;
    // The order matters at the end: GetProduct's result is dereferenced, so HasProduct has to come
    // before it.
    return config.enabled && _offersDataHolder.HasPlayed() && !_offersDataHolder.WasShown
        && !_globalDataHolder.Data().specialOfferPurchased && _storeProvider.HasProduct(config.productId)
        && _storeProvider.IsBuyAllowed(*_storeProvider.GetProduct(config.productId));
}

Task<> SpecialOfferPopupView::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(buttonClose, [this] { Event1(BtnType::Close); });
    OnClick(buttonFree, [this] { Event1(BtnType::Free); });
    OnClick(buttonBuy, [this] { Event1(BtnType::Buy); });
}

Task<> SpecialOfferPopupView::OnPop()
{
    co_await ScenarioView::OnPop();
    UiScenarioHelper::ScaleFadeIn(*fade, wrap->GetTransform(), Const::PopupFadeInOutTime);
}

// The free portion and the multiplier label appear and vanish together, because the multiplier
// compares the paid product with the free one.
void SpecialOfferPopupView::SetMultiplier(bool isActive, int multiplier)
{
    groupFree->SetActive(isActive);
    groupMultiplier->SetActive(isActive);
    textMultiplier->SetText("x" + std::to_string(multiplier));
}

// The product must not be null, as its price and payouts are read directly.
void SpecialOfferPopupView::SetProduct(
    const std::shared_ptr<ProductConcrete>& product, const std::vector<ProductPayout>& freePayouts)
{
    textPrice->SetText(ProductCocreteUtils::GetPriceText(*product));
    discount->SetDiscountPrice(product);
    layoutPayout->Show(product->payouts);
    layoutFree->Show(freePayouts);
}

void SpecialOfferPopupView::Clear()
{
    layoutPayout->Clear();
    layoutFree->Clear();
}

void SpecialOfferPopupView::SetInteractable(bool canTake, bool canBuy)
{
    buttonFree->SetInteractable(canTake);
    buttonBuy->SetInteractable(canBuy);
}

SpecialOfferPopup::SpecialOfferPopup(SpecialOfferPopupView& view, ::IWindowHandler& windowHandler,
    GameScripts::Configs::IConfigHolder& configHolder, GlobalDataHolder& globalDataHolder,
    AnalyticProvider& analyticProvider, TimeManager& timeManager, IPayoutProvider& payoutProvider,
    IStoreProvider& storeProvider, SpecialOfferModel& specialOfferModel)
    : Extends(view, windowHandler)
    , _configHolder(configHolder)
    , _globalDataHolder(globalDataHolder)
    , _analyticProvider(analyticProvider)
    , _timeManager(timeManager)
    , _payoutProvider(payoutProvider)
    , _storeProvider(storeProvider)
    , _specialOfferModel(specialOfferModel)
{
}

// Resets what an earlier opening left behind. Until Show has set _product, null tells TakeFree and
// Buy that there is nothing to give or sell yet.
void SpecialOfferPopup::Open(const std::any&)
{
    _product = nullptr;
    // Marked on opening and not on buying, so a popup that is merely closed counts as shown too.
    _specialOfferModel.OnShown();
    Opening.Pause(_timeManager);
    Opening.AtEnd([this] { ConcreteView.Clear(); });
    ConcreteView.SetMultiplier(false, 0);
    // Close stays usable while Show is waiting; only taking and buying are locked.
    ConcreteView.SetInteractable(false, false);
    _analyticProvider.GetEvent<IOpenWindowDesignAe>().Publish(Type());
    Opening.Run(Show());
}

Task<> SpecialOfferPopup::Show()
{
    co_await Until([this] { return _configHolder.IsInit() && _storeProvider.IsInit(); });
    // A copy, so that the view and FreePayouts work with the same multiplier for as long as this
    // opening lasts.
    _config = _configHolder.CommonConfig().specialOffer;
    if (!_storeProvider.HasProduct(_config.productId))
    {
        Close();
        co_return;
    }
    _product = _storeProvider.GetProduct(_config.productId);
    ConcreteView.SetProduct(_product, FreePayouts());
    // Once the free portion has been received, its group is hidden and only the purchase is left.
    ConcreteView.SetMultiplier(!_globalDataHolder.Data().specialOfferFreeReceived, _config.paidMultiplier);
    ConcreteView.SetInteractable(!FreePayouts().empty(), _storeProvider.IsBuyAllowed(*_product));
}

// The same in small: what would be nothing of it is left out.
std::vector<ProductPayout> SpecialOfferPopup::FreePayouts() const
{
    std::vector<ProductPayout> payouts = _product->payouts;
    // With paidMultiplier 5, a count of 500 becomes 100. A multiplier of zero or less makes every
    // count 0 instead of dividing by it.
    for (ProductPayout& each : payouts)
        each.count = _config.paidMultiplier <= 0 ? 0 : each.count / _config.paidMultiplier;
    // Skins and house skins stay even with a count of 0, so with a multiplier of 0 they are all
    // that can remain.
    std::erase_if(payouts,
        [](const ProductPayout& each)
        { return each.count == 0 && each.id != PayoutId::Skin && each.id != PayoutId::HouseSkin; });
    return payouts;
}

void SpecialOfferPopup::TakeFree()
{
    // The exchange sets the flag and returns its old value, so a second call gives nothing. The
    // null check comes first, so that a click before the product is there does not use up the free
    // portion.
    if (_product == nullptr || std::exchange(_globalDataHolder.Data().specialOfferFreeReceived, true))
        return;
    _payoutProvider.GivePayout({}, FreePayouts());
    TellButton(_analyticProvider, Type(), ButtonId::Claim);
}

Task<> SpecialOfferPopup::Buy()
{
    if (_product == nullptr)
        co_return;
    // Copied before the wait, because Open sets _product to null and the id is still needed for
    // the analytics afterwards.
    const std::string id = _product->id;
    // Keeps a second purchase or a free claim from starting while the store is busy.
    ConcreteView.SetInteractable(false, false);
    const bool isBought = co_await _storeProvider.BuyProduct(id);
    if (isBought)
    {
        // Recorded before the check for an open window, since the purchase counts even if the
        // player closed the popup meanwhile.
        _globalDataHolder.Data().specialOfferPurchased = true;
        _analyticProvider.GetEvent<IWindowButtonWithValuesDesignAe>().Publish(
            Type(), ButtonId::Buy, std::vector<std::string>{id});
    }
    if (!Opening.IsOpen())
        co_return;
    // A failed or cancelled purchase leaves the popup open and unlocks its buttons for another
    // try.
    if (isBought)
        Close();
    else
        ConcreteView.SetInteractable(!FreePayouts().empty(), true);
}

void SpecialOfferPopup::OnEvent(EventTag<IBtnClick>, BtnType button)
{
    if (button == BtnType::Buy)
    {
        // Returns without closing, because Buy closes the window itself once the purchase has
        // succeeded. The other two buttons close it at once.
        Buy();
        return;
    }
    if (button == BtnType::Free)
        TakeFree();
    else
        TellButton(_analyticProvider, Type(), ButtonId::Close);
    Close();
}
