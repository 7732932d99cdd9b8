/*
 * Declares the special offer in three parts: a model that says whether the offer is due, a view
 * with the buttons and payout rows, and a controller that ties them to the store and the saved
 * data. The view knows nothing of purchases; it reports clicks as IBtnClick and shows what the
 * controller hands it. The model shares WasShown with the other offers through OffersDataHolder,
 * so that they take account of each other within a run.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "game/data/configuration/CommonConfig.h"
#include "game/shop/IStoreProvider.h"
#include "game/shop/offers/OffersDataHolder.h"
#include "game/ui/framework/Controller.h"

class AnalyticProvider;
class GlobalDataHolder;
class LabelDiscountView;
class RewardLines;
class SpecialOfferPopup;
class TimeManager;
struct IPayoutProvider;
namespace GameScripts::Configs
{
    struct IConfigHolder;
}

// One product that is offered until it is bought, and once, in a small size, for nothing.
class SpecialOfferModel : public Object
{
public:
    SpecialOfferModel(GlobalDataHolder& globalDataHolder, GameScripts::Configs::IConfigHolder& configHolder,
        OffersDataHolder& offersDataHolder, IStoreProvider& storeProvider)
        : _globalDataHolder(globalDataHolder)
        , _configHolder(configHolder)
        , _offersDataHolder(offersDataHolder)
        , _storeProvider(storeProvider)
    {
    }
    // Only answers the question and changes nothing; OnShown is what makes it false for the rest
    // of the run.
    bool HaveToShowSpecialOffer() const;
    void OnShown() { _offersDataHolder.WasShown = true; }

private:
    GlobalDataHolder& _globalDataHolder;
    GameScripts::Configs::IConfigHolder& _configHolder;
    OffersDataHolder& _offersDataHolder;
    IStoreProvider& _storeProvider;
};

namespace SpecialOfferPopupEvents
{
    // Tells the controller which button was clicked, so that one event serves all three.
    enum class BtnType
    {
        Close = 0,
        Free = 1,
        Buy = 2
    };
    struct IBtnClick : IEvent<IBtnClick, BtnType>
    {
    };
}

class SpecialOfferPopupView : public ViewUi<SpecialOfferPopup, SpecialOfferPopupEvents::IBtnClick>
{
public:
    Task<> Initialize() override;
    Task<> OnPop() override;
    // When inactive, the free group is hidden along with the multiplier.
    void SetMultiplier(bool isActive, int multiplier); // of what the paid one gives, beside the free one
    void SetProduct(const std::shared_ptr<ProductConcrete>& product, const std::vector<ProductPayout>& freePayouts);
    void Clear();
    // Covers taking and buying but not closing, so the player can leave at any moment.
    void SetInteractable(bool canTake, bool canBuy);

private:
    Ref<Image> fade;
    Ref<RectTransform> wrap;
    Ref<Button> buttonClose, buttonFree, buttonBuy;
    Ref<RewardLines> layoutPayout, layoutFree;
    Ref<LabelDiscountView> discount;
    Ref<SceneObject> groupFree, groupMultiplier;
    Ref<Text> textMultiplier, textPrice;
    BOOST_DESCRIBE_CLASS(SpecialOfferPopupView, (ScenarioView), (), (),
        (fade, wrap, buttonClose, buttonFree, buttonBuy, layoutPayout, layoutFree, discount, groupFree, groupMultiplier,
            textMultiplier, textPrice))
};

// Its state belongs to one opening: Open clears the product, and Show sets the configuration and
// the product once both sources are ready.
class SpecialOfferPopup : public Extends<Controller<SpecialOfferPopupView>, SpecialOfferPopupEvents::IBtnClick>
{
public:
    SpecialOfferPopup(SpecialOfferPopupView& view, IWindowHandler& windowHandler,
        GameScripts::Configs::IConfigHolder& configHolder, GlobalDataHolder& globalDataHolder,
        AnalyticProvider& analyticProvider, TimeManager& timeManager, IPayoutProvider& payoutProvider,
        IStoreProvider& storeProvider, SpecialOfferModel& specialOfferModel);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<SpecialOfferPopupEvents::IBtnClick>, SpecialOfferPopupEvents::BtnType button) override;

private:
    Task<> Show();
    // Needs _product and _config to be set, so call it only after Show has loaded them.
    std::vector<ProductPayout> FreePayouts() const;
    // Gives the free portion at most once per saved flag, not once per opening.
    void TakeFree();
    // Goes on after the window was closed, so that a finished purchase is still recorded.
    Task<> Buy();

    GameScripts::Configs::IConfigHolder& _configHolder;
    GlobalDataHolder& _globalDataHolder;
    AnalyticProvider& _analyticProvider;
    TimeManager& _timeManager;
    IPayoutProvider& _payoutProvider;
    IStoreProvider& _storeProvider;
    SpecialOfferModel& _specialOfferModel;
    SpecialOfferConfig _config;
    // Null until Show has found the product.
    IStoreProvider::Product _product;
};
