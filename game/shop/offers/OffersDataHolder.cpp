/*
 * Decides which offers may come at a place and draws among them by weight. TriggerOffer raises
 * StartTriggerEvent for an enabled place; OffersHandler hears it, gathers candidates from the
 * configured levels and raises ShowOfferEvent with the ids it drew. Whether a product counts as
 * available depends on Config1, the store and the saved purchase times, and asking can also tidy
 * those saved times. Inject has to run before these checks, because they go through pointers that
 * are null until then.
 */
#include "game/shop/offers/OffersDataHolder.h"

#include "engine/scene/ContentCheck.h"
#include "game/core/helpers/Utilities.h"
#include "game/core/time/TimeHelper.h"
#include "game/shop/IStoreProvider.h"
#include "game/ui/framework/WindowType.h"

REGISTER_RECORD("resources/RemoteConfigs/OffersConfig.json", OffersConfig)

static constexpr const char* platform = "Linux";

void OffersDataHolder::Inject(ZelkGroup::Configs::IConfigHolder& configHolder, IStoreProvider& storeProvider,
    ILocaleHolder& localeHolder, TimeHelper& timeHelper)
{
    _configHolder = &configHolder;
    _storeProvider = &storeProvider;
    _localeHolder = &localeHolder;
    _timeHelper = &timeHelper;
    configHolder.Attach(*this);
}

// Both halves are needed: the configuration says what may be offered, the store whether it can be
// bought.
bool OffersDataHolder::IsInit() const { return _configHolder->IsInit() && _storeProvider->IsInit(); }

bool OffersDataHolder::IsEnableOffers() const
{
    // The names are compared exactly, so "linux" in the list would not switch offers off here. An
    // empty list leaves them on.
    const std::vector<std::string>& platforms = Config1.disableOnPlatforms;
    return std::find(platforms.begin(), platforms.end(), platform) == platforms.end();
}

OfferPlaceConfig OffersDataHolder::GetOfferPlaceConfig(OfferPlaces place) const
{
    // The map is keyed by the enumerator's text, so a place in the configuration has to be spelled
    // like its enumerator, for example "AfterReborn".
    const auto found = Config1.places.find(Records::EnumToText(place));
    if (found != Config1.places.end())
        return found->second;
    Log::Error("Not found place: " + Records::EnumToText(place));
    // A default config has enable false and no products, so TriggerOffer stays silent for a place
    // that is not configured.
    return {};
}

// The pointer leads into Config1.offers, so don't keep it across SetConfig1, which replaces the
// whole configuration. If a product is listed twice, the first entry wins.
const OfferConfig* OffersDataHolder::GetOfferData(const std::string& productId) const
{
    for (const OfferConfig& each : Config1.offers)
        if (each.productId == productId)
            return &each;
    return nullptr;
}

bool OffersDataHolder::IsForSale(const std::string& productId) const
{
    // GetProduct is asked only for a product that the store knows, since its result is
    // dereferenced below without a null check.
    if (!_storeProvider->HasProduct(productId))
        return false;
    const IStoreProvider::Product product = _storeProvider->GetProduct(productId);
    return product->IsValid(*_localeHolder) && _storeProvider->IsBuyAllowed(*product);
}

// A product without an entry in Config1.offers is not available, whatever the store says. A double
// offer needs both of its products for sale, but only the main one is checked for a delay.
// CheckDelayOffer stands last because it can change the saved data.
bool OffersDataHolder::IsAvailableOffer(const std::string& productId)
{
    const OfferConfig* offer = GetOfferData(productId);
    const bool isDouble = offer != nullptr && offer->customWindowType == WindowType::DoubleOfferPopup;
    return offer != nullptr && IsForSale(productId) && (!isDouble || IsForSale(offer->relatedShopItemId))
        && CheckDelayOffer(productId);
}

// True when the offer is not held back. An entry whose delay has passed is erased on the way, so
// this is more than a query. With hoursDelay 2, a product bought 90 minutes ago is still held
// back; from two hours on its entry goes and the offer is free again.
bool OffersDataHolder::CheckDelayOffer(const std::string& offerId)
{
    std::vector<OfferDelaySaveData>& delays = Data().delayOffers;
    const auto isOffer = [&](const OfferDelaySaveData& each) { return each.offerId == offerId; };
    const auto found = std::find_if(delays.begin(), delays.end(), isOffer);
    if (found == delays.end())
        return true;
    // Without this, a purchase time that lies in the future would give a negative difference and
    // hold the offer back far longer than hoursDelay.
    found->timeOfPurchased = std::min(found->timeOfPurchased, _timeHelper->NowMilliseconds()); // it ran ahead once
    if (_timeHelper->NowMilliseconds() - found->timeOfPurchased < TimeHelper::HoursToMilli(Config1.hoursDelay))
        return false;
    std::erase_if(delays, isOffer);
    return true;
}

void OffersDataHolder::DelayOffer(const std::string& productId)
{
    std::vector<OfferDelaySaveData>& delays = Data().delayOffers;
    // The old entry goes first, so that a product has one entry with its latest purchase time.
    std::erase_if(delays, [&](const OfferDelaySaveData& each) { return each.offerId == productId; });
    delays.push_back({productId, _timeHelper->NowMilliseconds()});
}

// Each level is kept once, however often it is entered. A single entry is enough for HasPlayed,
// until a progress reset clears the list.
void OffersDataHolder::EnterLevel(const std::string& level)
{
    std::vector<std::string>& levels = Data().enteredLevels;
    if (std::find(levels.begin(), levels.end(), level) == levels.end())
        levels.push_back(level);
}

// Looks at the place's own enable flag only. The platform and IsTriggersEnabled are part of
// CanTrigger, which is not asked here.
void OffersDataHolder::TriggerOffer(OfferPlaces place)
{
    if (GetOfferPlaceConfig(place).enable)
        StartTriggerEvent.Raise(place);
}

OffersHandler::OffersHandler(OffersDataHolder& offersDataHolder)
    : _offersDataHolder(offersDataHolder)
{
    offersDataHolder.StartTriggerEvent.Add(this, &OffersHandler::OnStartTrigger);
}

// Keeps the products that the place lists, that a level names and that are available now. If level
// 0 holds A, level 1 only an unavailable B, level 2 C and D, and level 3 E, the result is A, C and
// D.
std::vector<OfferWeight> OffersHandler::FindCandidates(OfferPlaces place)
{
    const std::vector<OfferWeight> offered = _offersDataHolder.GetOfferPlaceConfig(place).availableProducts;
    std::vector<OfferWeight> candidates;
    const std::vector<OfferLevel>& levels = _offersDataHolder.Config1.levels;
    for (std::size_t level = 0; level < levels.size(); ++level)
    {
        const std::size_t before = candidates.size();
        for (const std::string& id : levels[level].productIds)
        {
            const auto found
                = std::find_if(offered.begin(), offered.end(), [&](const OfferWeight& each) { return each.Key == id; });
            if (found != offered.end() && _offersDataHolder.IsAvailableOffer(id))
                candidates.push_back(*found);
        }
        // Compares with the count from before this level, so that what level 0 added does not end
        // the search.
        if (level > 0 && candidates.size() > before)
            break;
    }
    return candidates;
}

void OffersHandler::OnStartTrigger(OfferPlaces place)
{
    std::vector<OfferWeight> candidates = FindCandidates(place);
    // Nothing is raised here, and LastTriggerPlace keeps the place of the previous trigger.
    if (candidates.empty())
        return Log::Information("No offer to show!");
    std::vector<std::string> drawn;
    // Draws without putting back: a drawn candidate is erased, so the next draw weighs only the
    // rest. With weights 3 and 0 and amountShow 2, the second round finds only a zero and stops
    // after one product.
    for (int left = _offersDataHolder.GetOfferPlaceConfig(place).amountShow; left > 0 && !candidates.empty(); --left)
    {
        std::vector<int> weights;
        // A negative weight from the configuration counts as 0.
        for (const OfferWeight& each : candidates)
            weights.push_back(std::max(0, each.Value));
        if (std::all_of(weights.begin(), weights.end(), [](int weight) { return weight == 0; }))
            break;
        const auto next = candidates.begin() + std::ptrdiff_t(Utilities::WeightedRandom(weights));
        drawn.push_back(next->Key);
        candidates.erase(next);
    }
    // Both fields are set before the event, so its listeners already see the new state. WasShown
    // stays true once anything was drawn, which also keeps the special offer away for the rest of
    // the run.
    _offersDataHolder.LastTriggerPlace = place;
    _offersDataHolder.WasShown = _offersDataHolder.WasShown || !drawn.empty();
    _offersDataHolder.ShowOfferEvent.Raise(drawn, place);
}
