/*
 * Fills offer windows with the title, rewards and price of a product and carries a tap on buy to
 * the store. OfferView does the filling for both windows and passes its taps on as signals.
 * BaseOfferPopupController fetches one such view from a pool by the name in the offer's
 * configuration, while OfferDoublePopupController uses the two that belong to its window. After a
 * purchase both delay the offer first, and then close the window only if it is still open for the
 * same offer.
 */
#include "game/shop/offers/OfferWindows.h"

#include "engine/ui/Text.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/services/InternetCheckerController.h"
#include "game/shop/IStoreProvider.h"
#include "game/shop/ShopItemsConfigHolder.h"
#include "game/shop/offers/OffersDataHolder.h"
#include "game/shop/tiles/ProductContentViews.h"
#include "game/shop/tiles/RewardLines.h"
#include "game/ui/framework/UiScenarioHelper.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/framework/WindowBuilder.h"

using namespace OfferDoublePopupEvents;

REGISTER_COMPONENT(OfferView)
REGISTER_COMPONENT(BaseOfferPopupView)
REGISTER_COMPONENT(OfferDoublePopupView)

void OfferView::OnWake()
{
    View::OnWake();
    // The handler keeps a reference to signal, which holds because both signals are members of
    // this view, as the buttons are.
    const auto report = [this](const Ref<Button>& button, ViewSignal<>& signal)
    {
        if (button)
            button->clicked.Add(this,
                [this, &signal]
                {
                    _audioSystem->PlaySound("event:/UI/Button");
                    signal.Raise();
                });
    };
    report(buyButton, BuyEvent);
    report(closeButton, CloseEvent);
}

Task<> OfferView::ShowRewards(std::string productId)
{
    // Stored before anything is awaited, because OfferDoublePopupController calls SetPrice without
    // waiting for this task.
    _productId = productId;
    const IStoreProvider::Product product = _storeProvider->GetProduct(productId);
    const std::optional<ShopItemConfig> item = _shopItemsConfigHolder->GetShopItem(productId);
    // An item that is missing or has no title is shown under its product id.
    header->SetTerm(item && !item->title.empty() ? item->title : productId);
    // A purchase that succeeded leaves the button off, and the view may be used again for another
    // offer.
    buyButton->SetInteractable(true);
    discount->SetDiscountPrice(product);
    co_await rewards->Show(product->payouts);
}

void OfferView::SetPrice(bool hasInternet)
{
    // Without internet a general term stands in for the price. The next call with true reads the
    // price from the store again.
    if (!hasInternet)
        return priceText->SetTerm("BUY_KEY");
    if (_storeProvider->HasProduct(_productId))
        priceText->SetText(ProductCocreteUtils::GetPriceText(*_storeProvider->GetProduct(_productId)));
    else
        Log::Warning("Product is null, id: " + _productId);
}

void OfferView::PlaySound(const AudioEventReference& sound)
{
    if (sound)
        _audioSystem->PlaySound(sound.path);
}

void OfferView::OnPush()
{
    // Done before the base puts the view away, so that no rewards are left in it for the next
    // offer.
    rewards->Clear();
    View::OnPush();
}

Task<> BaseOfferPopupView::OnPop()
{
    co_await ScenarioView::OnPop();
    UiScenarioHelper::ScaleFadeIn(*fade, offerRoot->GetTransform(), Const::PopupFadeInOutTime);
}

BaseOfferPopupController::BaseOfferPopupController(BaseOfferPopupView& view, ::IWindowHandler& windowHandler,
    TimeManager& timeManager, IInternetStatus& internetStatus, OffersDataHolder& offersDataHolder,
    IStoreProvider& storeProvider)
    : BaseOfferWindowController(view, windowHandler, timeManager)
    , _internetStatus(internetStatus)
    , _offersDataHolder(offersDataHolder)
    , _storeProvider(storeProvider)
{
}

void BaseOfferPopupController::Open(const std::any& openData)
{
    // Has to come first, since it fills in the _offer that the check below reads.
    BaseOfferWindowController::Open(openData);
    if (_offersDataHolder.GetOfferData(_offer.ProductId) == nullptr || !_storeProvider.HasProduct(_offer.ProductId))
        return Close();
    Opening.Run(TryToShowOffer());
}

// One that can't be shown leaves no empty shade behind.
Task<> BaseOfferPopupController::TryToShowOffer()
{
    try
    {
        co_await ShowOffer();
    }
    catch (const std::exception&)
    {
        Log::Exception(std::current_exception());
        Close();
    }
}

Task<> BaseOfferPopupController::ShowOffer()
{
    const std::string name = _offersDataHolder.GetOfferData(_offer.ProductId)->popupPrefabName;
    auto* offer = co_await ConcreteView.Infrastructure().ViewPool.PopAsync<OfferView>(name, &ConcreteView.OfferRoot());
    _currentOfferView = offer;
    // Registered as soon as the view is there, so that it is put back even if a later step fails.
    // The Ref is tested because the view may be gone by then.
    Opening.AtEnd(
        [offer = _currentOfferView]
        {
            if (offer)
                offer->Push.Raise();
        });
    // A view from the pool may still have the scale and position of its last use.
    offer->GetTransform().SetLocalScale(Vector3::one);
    RectTransform::Of(offer->GetObject())->SetAnchoredPosition({});
    offer->BuyEvent.Add(this, [this] { BuyOffer(); });
    offer->CloseEvent.Add(this,
        [this, offer]
        {
            offer->PlayCloseSound();
            Close();
        });
    co_await offer->ShowRewards(_offer.ProductId);
    offer->PlayOpenSound();
    // Comes after ShowRewards, which stores the product id that SetPrice looks up. The price is
    // shown as with internet until the listener below hears of a change.
    offer->SetPrice(true);
    Opening.Listen(_internetStatus.OnInternetStatusChange, [offer](bool hasInternet) { offer->SetPrice(hasInternet); });
}

Task<> BaseOfferPopupController::BuyOffer()
{
    // Kept in a local, because _offer may name another offer by the time the store answers.
    const std::string id = _offer.ProductId;
    _currentOfferView->SetInteractable(false);
    const bool isBought = co_await _storeProvider.BuyProduct(id);
    // Comes before the look at the window, so the offer is delayed even if the player closed it
    // meanwhile.
    if (isBought)
        _offersDataHolder.DelayOffer(id);
    // If the window for offer A was closed and opened again for offer B during the purchase, the
    // answer for A must not close B.
    if (!Opening.IsOpen() || _offer.ProductId != id)
        co_return;
    if (isBought)
    {
        // Played while the view is still in use, as Close ends the opening that holds it.
        _currentOfferView->PlayBuySound();
        Close();
    }
    else if (_currentOfferView)
        _currentOfferView->SetInteractable(true);
}

Task<> OfferDoublePopupView::Initialize()
{
    co_await ScenarioView::Initialize();
    // Only closing is wired here. The two buy buttons are connected by the controller at each
    // opening.
    OnClick(closeButton, [this] { Event1(ButtonType::Close); });
}

Task<> OfferDoublePopupView::OnPop()
{
    co_await ScenarioView::OnPop();
    UiScenarioHelper::ScaleFadeIn(*fade, wrap->GetTransform(), Const::PopupFadeInOutTime);
}

OfferDoublePopupController::OfferDoublePopupController(OfferDoublePopupView& view, ::IWindowHandler& windowHandler,
    TimeManager& timeManager, IInternetStatus& internetStatus, OffersDataHolder& offersDataHolder,
    IStoreProvider& storeProvider)
    : Extends(view, windowHandler)
    , _timeManager(timeManager)
    , _internetStatus(internetStatus)
    , _offersDataHolder(offersDataHolder)
    , _storeProvider(storeProvider)
{
}

void OfferDoublePopupController::Open(const std::any& openData)
{
    if (const auto* data = std::any_cast<OfferWindowOpenData>(&openData))
        _offer = *data;
    const OfferConfig* offer = _offersDataHolder.GetOfferData(_offer.ProductId);
    // Both products must be in the store, since each half reads the payouts of its own. If one is
    // missing, the whole window closes.
    if (offer == nullptr || !_storeProvider.HasProduct(offer->productId)
        || !_storeProvider.HasProduct(offer->relatedShopItemId))
        return Close();
    // Comes after the checks, so a window that closes at once never asks for the pause.
    Opening.Pause(_timeManager);
    OfferView &left = ConcreteView.LeftContainer(), &right = ConcreteView.RightContainer();
    // Tied to this opening, because the two views stay in the window and are used again at the
    // next one.
    Opening.Listen(left.BuyEvent, [this] { OnEvent(EventTag<IButtonClick>(), ButtonType::BuySoft); });
    Opening.Listen(right.BuyEvent, [this] { OnEvent(EventTag<IButtonClick>(), ButtonType::BuyHard); });
    Opening.Listen(_internetStatus.OnInternetStatusChange, [this](bool hasInternet) { SetPrice(hasInternet); });
    // Neither task is awaited, so the two halves load their rewards side by side.
    left.ShowRewards(offer->relatedShopItemId);
    right.ShowRewards(offer->productId);
    SetPrice(true);
}

void OfferDoublePopupController::SetPrice(bool hasInternet)
{
    ConcreteView.LeftContainer().SetPrice(hasInternet);
    ConcreteView.RightContainer().SetPrice(hasInternet);
}

void OfferDoublePopupController::OnEvent(EventTag<IButtonClick>, ButtonType button)
{
    if (button == ButtonType::Close)
        return Close();
    const bool isSoft = button == ButtonType::BuySoft;
    // The id is taken from the tapped half and not from _offer, so what is sold is what that half
    // shows.
    BuyOffer((isSoft ? ConcreteView.LeftContainer() : ConcreteView.RightContainer()).ProductId());
}

Task<> OfferDoublePopupController::BuyOffer(std::string productId)
{
    // Not the same as productId when the left half is bought: for offer A with the related item B,
    // buying B delays A.
    const std::string offer = _offer.ProductId;
    // A refusal neither delays the offer nor closes the window.
    if (!co_await _storeProvider.BuyProduct(productId))
        co_return;
    _offersDataHolder.DelayOffer(offer);
    if (Opening.IsOpen() && _offer.ProductId == offer)
        Close();
}
