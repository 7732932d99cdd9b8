#pragma once

#include "game/core/events/ResetGameProgressEvent.h"
#include "game/data/DataHolder.h"
#include "game/data/configuration/ConfigHolderBase.h"
#include "game/shop/offers/OffersConfig.h"

class TimeHelper;
struct ILocaleHolder;
struct IStoreProvider;

struct OfferDelaySaveData
{
    std::string offerId;
    std::int64_t timeOfPurchased = 0; // milliseconds of the game's clock
    bool operator==(const OfferDelaySaveData&) const = default;
};
BOOST_DESCRIBE_STRUCT(OfferDelaySaveData, (), (offerId, timeOfPurchased))

struct OffersSaveData
{
    std::vector<OfferDelaySaveData> delayOffers;
    std::vector<std::string> enteredLevels; // since the last new game
    bool operator==(const OffersSaveData&) const = default;
};
BOOST_DESCRIBE_STRUCT(OffersSaveData, (), (delayOffers, enteredLevels))

// The offers for the whole run: a place triggers, OffersHandler draws, the scene's OfferShower opens the windows.
// None comes by itself before the first game, and in the menu none follows the special offer.
class OffersDataHolder : public Extends<DataHolder<OffersSaveData>, ZelkGroup::Configs::IConfigObserver<OffersConfig>,
                             IResetGameProgressEvent>
{
public:
    using Extends::Extends;
    void Inject(ZelkGroup::Configs::IConfigHolder& configHolder, IStoreProvider& storeProvider,
        ILocaleHolder& localeHolder, TimeHelper& timeHelper);
    void SetConfig1(const OffersConfig& config) override { Config1 = config; }
    void OnEvent(EventTag<IResetGameProgressEvent>) override { Data().enteredLevels.clear(); }

    bool IsInit() const;
    bool IsEnableOffers() const; // on this platform
    bool CanTrigger() const { return IsEnableOffers() && IsTriggersEnabled; }
    OfferPlaceConfig GetOfferPlaceConfig(OfferPlaces place) const; // one that never triggers when there is none
    const OfferConfig* GetOfferData(const std::string& productId) const; // null: there is none
    bool IsAvailableOffer(const std::string& productId); // it is for sale here, not his yet, and not bought lately
    void DelayOffer(const std::string& productId); // bought now

    bool HasPlayed() { return !Data().enteredLevels.empty(); }
    void EnterLevel(const std::string& level);

    void TriggerOffer(OfferPlaces place);

    Signal<OfferPlaces> StartTriggerEvent;
    Signal<const std::vector<std::string>&, OfferPlaces> ShowOfferEvent; // the drawn products
    OffersConfig Config1;
    OfferPlaces LastTriggerPlace = OfferPlaces::None;
    bool IsTriggersEnabled = true, WasShown = false; // in this run

private:
    bool CheckDelayOffer(const std::string& offerId);
    bool IsForSale(const std::string& productId) const;

    IStoreProvider* _storeProvider = nullptr;
    ILocaleHolder* _localeHolder = nullptr;
    TimeHelper* _timeHelper = nullptr;
    ZelkGroup::Configs::IConfigHolder* _configHolder = nullptr;
};

// Draws what is offered.
class OffersHandler : public Object
{
public:
    explicit OffersHandler(OffersDataHolder& offersDataHolder);

private:
    void OnStartTrigger(OfferPlaces place);
    std::vector<OfferWeight> FindCandidates(OfferPlaces place);

    OffersDataHolder& _offersDataHolder;
};
