/*
 * Shows an offer either alone or beside a second product, with OfferView as the common part. Open
 * of a controller stores the opening data, closes at once if something is missing, and otherwise
 * lets OfferView fill itself. OfferView answers taps with signals and so needs to know nothing of
 * the window around it. The stored _offer stays after closing, and tasks that waited for the store
 * compare it with their own copy of the id.
 */
#pragma once

#include "engine/audio/AudioEvent.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/core/constants/Const.h"
#include "game/shop/offers/OffersConfig.h"
#include "game/ui/framework/Controller.h"
#include "game/ui/framework/View.h"

class BaseOfferPopupController;
class LabelDiscountView;
class OfferDoublePopupController;
class OffersDataHolder;
class RewardLines;
class ShopItemsConfigHolder;
class TimeManager;
struct IAudioSystem;
struct IInternetStatus;
struct IStoreProvider;

// Base of windows that show an offer: OfferWindowOpenData says whether it lies above everything, and whether time
// stands still.
template <class TView>
class BaseOfferWindowController : public Controller<TView>
{
public:
    BaseOfferWindowController(TView& view, IWindowHandler& windowHandler, TimeManager& timeManager)
        : Controller<TView>(view, windowHandler)
        , _timeManager(timeManager)
    {
    }
    // A derived Open calls this first and reads _offer afterwards. Whether the offer can be shown
    // at all is for the derived class to check.
    void Open(const std::any& openData) override
    {
        // The pointer form of any_cast gives null for another type instead of throwing, and _offer
        // then keeps its last value.
        if (const auto* data = std::any_cast<OfferWindowOpenData>(&openData))
            _offer = *data;
        if (_offer.IsTopWindow)
            this->ConcreteView.GetCanvas().SetSortingOrder(Const::TopSortWindow);
        if (_offer.SetPause)
            this->Opening.Pause(_timeManager);
    }

protected:
    TimeManager& _timeManager;
    OfferWindowOpenData _offer;
};

// A product in an offer's window: what it is called, what it gives, what it costs.
class OfferView : public View
{
public:
    void OnWake() override;
    void OnPush() override;
    // The store must have the product, because its payouts are read without asking again. Callers
    // check HasProduct first.
    Task<> ShowRewards(std::string productId);
    // Uses the id stored by ShowRewards and may be called again whenever the internet comes or
    // goes.
    void SetPrice(bool hasInternet);
    void SetInteractable(bool isInteractable) { buyButton->SetInteractable(isInteractable); }
    const std::string& ProductId() const { return _productId; }
    void PlayOpenSound() { PlaySound(openSound); }
    void PlayCloseSound() { PlaySound(closeSound); }
    void PlayBuySound() { PlaySound(buySound); }

    // Raised after the sound of the button. The single popup listens to both, the double one to
    // BuyEvent alone.
    ViewSignal<> BuyEvent{this}, CloseEvent{this};

private:
    void PlaySound(const AudioEventReference& sound);

    Ref<Text> header, priceText;
    Ref<Button> buyButton, closeButton; // a half of a double offer can't be closed alone
    Ref<RewardLines> rewards;
    Ref<LabelDiscountView> discount;
    // Each may be left unset, and PlaySound then does nothing.
    AudioEventReference openSound, closeSound, buySound;
    std::string _productId;
    Service<IStoreProvider> _storeProvider{this};
    Service<ShopItemsConfigHolder> _shopItemsConfigHolder{this};
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(OfferView, (View), (), (),
        (header, priceText, buyButton, closeButton, rewards, discount, openSound, closeSound, buySound))
};

class BaseOfferPopupView : public ViewUi<BaseOfferPopupController>
{
public:
    Task<> OnPop() override;
    Transform& OfferRoot() const { return offerRoot->GetTransform(); }

private:
    // Serves twice: the view from the pool is placed under it, and OnPop scales it, so the offer
    // grows in with the window.
    Ref<RectTransform> offerRoot;
    Ref<Image> fade;
    BOOST_DESCRIBE_CLASS(BaseOfferPopupView, (ScenarioView), (), (), (offerRoot, fade))
};

// One offer, in the template that its configuration names.
class BaseOfferPopupController : public BaseOfferWindowController<BaseOfferPopupView>
{
public:
    BaseOfferPopupController(BaseOfferPopupView& view, IWindowHandler& windowHandler, TimeManager& timeManager,
        IInternetStatus& internetStatus, OffersDataHolder& offersDataHolder, IStoreProvider& storeProvider);
    void Open(const std::any& openData) override;

private:
    // Runs ShowOffer and is where its exceptions end: they are logged and the window closes.
    Task<> TryToShowOffer();
    Task<> ShowOffer();
    // Turns the buy button off until the store answers. It comes on again only after a refusal in
    // a window that is still open.
    Task<> BuyOffer();

    IInternetStatus& _internetStatus;
    OffersDataHolder& _offersDataHolder;
    IStoreProvider& _storeProvider;
    // A Ref and not a plain pointer, as the view can go while a task waits. BuyOffer tests it
    // before giving the button back.
    Ref<OfferView> _currentOfferView;
};

namespace OfferDoublePopupEvents
{
    // BuySoft means the left half and BuyHard the right one. The controller uses them just to pick
    // the half, not to choose a way of paying.
    enum class ButtonType
    {
        Close = 0,
        BuySoft = 1,
        BuyHard = 2
    };
    struct IButtonClick : IEvent<IButtonClick, ButtonType>
    {
    };
}

class OfferDoublePopupView : public ViewUi<OfferDoublePopupController, OfferDoublePopupEvents::IButtonClick>
{
public:
    Task<> Initialize() override;
    Task<> OnPop() override;
    // Both halves are parts of the window and are filled anew at each opening, not fetched from a
    // pool.
    OfferView& LeftContainer() const { return *leftContainer; }
    OfferView& RightContainer() const { return *rightContainer; }

private:
    Ref<RectTransform> wrap;
    Ref<Image> fade;
    Ref<Button> closeButton;
    Ref<OfferView> leftContainer, rightContainer;
    BOOST_DESCRIBE_CLASS(
        OfferDoublePopupView, (ScenarioView), (), (), (wrap, fade, closeButton, leftContainer, rightContainer))
};

// The offer, at the right, beside a smaller one. Time always stands still.
class OfferDoublePopupController
    : public Extends<Controller<OfferDoublePopupView>, OfferDoublePopupEvents::IButtonClick>
{
public:
    OfferDoublePopupController(OfferDoublePopupView& view, IWindowHandler& windowHandler, TimeManager& timeManager,
        IInternetStatus& internetStatus, OffersDataHolder& offersDataHolder, IStoreProvider& storeProvider);
    void Open(const std::any& openData) override;
    // Reached in two ways: the close button raises the event, and the listeners on the two halves
    // call it directly.
    void OnEvent(EventTag<OfferDoublePopupEvents::IButtonClick>, OfferDoublePopupEvents::ButtonType button) override;

private:
    void SetPrice(bool hasInternet);
    // Takes the id by value, because the view that it comes from may be given another product
    // while the store works.
    Task<> BuyOffer(std::string productId);

    TimeManager& _timeManager;
    IInternetStatus& _internetStatus;
    OffersDataHolder& _offersDataHolder;
    IStoreProvider& _storeProvider;
    // Held here because the base is the plain Controller. Only ProductId is read from it.
    OfferWindowOpenData _offer;
};
