/*
 * Times the spins of the prize reel, draws prizes by weight and pays them out. A roll is written
 * to the saved data first and paid later, either when the player takes it or at the next start,
 * and both ways empty the same field before they pay. The provider works out the waiting times
 * from the saved times and counts, and the controller reports them once a second to those who
 * listen. After a free spin the time must be stored before the notification is planned, since its
 * delay is worked out from it.
 */
#include "game/menu/GiftSpinnerController.h"

#include "game/core/helpers/Utilities.h"
#include "game/data/records/ApplesHolder.h"
#include "game/inventory/InventoryProvider.h"
#include "game/inventory/ItemType.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/menu/notifications/PushNotifications.h"
#include "game/player/hands/PlayerInteractSystem.h"
#include "game/services/analytics/RewardEvents.h"
#include "game/skins/SkinsController.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

RandomGiftDataProvider::RandomGiftDataProvider(TimeHelper& timeHelper, ZelkGroup::Configs::IConfigHolder& configHolder,
    DataHolder<RandomGiftSpinnerData>& dataHolder)
    : _timeHelper(timeHelper)
    , _configHolder(configHolder)
    , _dataHolder(dataHolder)
{
}

double RandomGiftDataProvider::TimeLeft(
    std::int64_t RandomGiftSpinnerData::*last, float delay, float increment, int count, float most)
{
    // The wait grows with each spin up to the limit. With a delay of 2 hours, an increment of 1, a
    // count of 3 and a limit of 4, it is min(5, 4) = 4 hours; an hour after the last spin 10800
    // seconds are left.
    const std::int64_t wait = TimeHelper::HoursToMilli(std::min(delay + increment * float(count), most));
    const std::int64_t now = _timeHelper.NowMilliseconds();
    // A last spin in the future would stretch the wait beyond its limit. It is moved to now in the
    // saved data itself, so asking for the time can change what is saved.
    if (_dataHolder.Data().*last > now) // the clock has run ahead once
        _dataHolder.Data().*last = now;
    return TimeHelper::MilliToSeconds(_dataHolder.Data().*last + wait - now);
}

double RandomGiftDataProvider::FreeSpinTimeLeft()
{
    return TimeLeft(&RandomGiftSpinnerData::lastFreeSpinTime, Config1.freeSpinDelay, Config1.freeTimerIncrement,
        _dataHolder.Data().freeSpinCount, Config1.freeTimerMaxValue);
}

double RandomGiftDataProvider::AdsSpinTimeLeft()
{
    return TimeLeft(&RandomGiftSpinnerData::lastAdsSpinTime, Config1.adsSpinDelay, Config1.adsTimerIncrement,
        _dataHolder.Data().adsSpinCount, Config1.adsTimerMaxValue);
}

void RandomGiftDataProvider::UpdateFreeSpinTime()
{
    RandomGiftSpinnerData& data = _dataHolder.Data();
    data.lastFreeSpinTime = _timeHelper.NowMilliseconds();
    // The higher count makes the next wait longer.
    ++data.freeSpinCount;
}

void RandomGiftDataProvider::UpdateAdsSpinTime()
{
    RandomGiftSpinnerData& data = _dataHolder.Data();
    data.lastAdsSpinTime = _timeHelper.NowMilliseconds();
    ++data.adsSpinCount;
}

GiftSpinnerController::GiftSpinnerController(IWindowHandler& windowHandler, AnalyticProvider& analyticProvider,
    IInventoryProvider& inventoryProvider, PlayerInteractSystem& playerInteractSystem,
    RandomGiftDataProvider& dataProvider, DataHolder<RandomGiftSpinnerData>& dataHolder,
    PushNotificationScheduler& pushNotificationScheduler, SkinsController& skinsController, IApplesHolder& applesHolder,
    ItemsReferencesMediator& itemsReferencesMediator)
    : _windowHandler(windowHandler)
    , _analyticProvider(analyticProvider)
    , _inventoryProvider(inventoryProvider)
    , _playerInteractSystem(playerInteractSystem)
    , _dataProvider(dataProvider)
    , _dataHolder(dataHolder)
    , _pushNotificationScheduler(pushNotificationScheduler)
    , _skinsController(skinsController)
    , _applesHolder(applesHolder)
    , _itemsReferencesMediator(itemsReferencesMediator)
{
}

void GiftSpinnerController::Initialize()
{
    // Started and not awaited: its loop has no end, so waiting for it would keep the payment below
    // from running.
    Tick();
    PayWhatWasLeft();
}

// The game was ended between a roll and its payment.
Task<> GiftSpinnerController::PayWhatWasLeft()
{
    // The gift may be an item, which goes to the inventory, so payment waits until that is ready.
    co_await Until([this] { return _inventoryProvider.IsInit(); });
    if (const auto gift = std::exchange(_dataHolder.Data().drawn, {}))
        Pay(*gift);
}

Task<> GiftSpinnerController::Tick()
{
    while (true)
    {
        // Without listeners the time isn't worked out at all.
        if (FreeSpinTimerTick.Size() > 0)
            FreeSpinTimerTick.Raise(FreeTimeLeft());
        if (AdsSpinTimerTick.Size() > 0)
            AdsSpinTimerTick.Raise(AdsTimeLeft());
        co_await RealSeconds(1);
    }
}

void GiftSpinnerController::OpenRandomPrize() { _windowHandler.OpenWindow(WindowType::RandomGiftSpinner); }

RewardItem GiftSpinnerController::GetRandomRewardsItemByWeight() const
{
    std::vector<int> weights;
    // Negative weights count as 0 but keep their place, so the index drawn fits Prizes(): 5, -1, 3
    // become 5, 0, 3, and index 2 is still the third prize.
    for (const RewardItem& each : Prizes())
        weights.push_back(std::max(each.weight, 0));
    try
    {
        return Prizes().at(Utilities::WeightedRandom(weights));
    }
    catch (const std::invalid_argument&)
    {
        Log::Error("Not found reward regarding to weights");
        return {};
    }
}

RewardItem GiftSpinnerController::RollGift()
{
    const RewardItem prize = GetRandomRewardsItemByWeight();
    // Stored before the caller can show it, so that PayWhatWasLeft finds it if the game ends in
    // between.
    _dataHolder.Data().drawn = prize;
    return prize;
}

void GiftSpinnerController::UpdateFreeSpinTime()
{
    _dataProvider.UpdateFreeSpinTime();
    // Comes after the update: before it, the time left would still be counted from the previous
    // spin.
    SetFreeSpinNotification();
}

void GiftSpinnerController::SetFreeSpinNotification()
{
    constexpr auto place = NotificationSchedulePlace::RandomGiftTimer;
    // The old one goes first, so each free spin leaves one planned at most, and none if the place
    // has no notifications.
    _pushNotificationScheduler.ClearScheduledNotifications(place);
    std::vector<Notification> notes = _pushNotificationScheduler.GetNotifications(place);
    if (notes.empty())
        return;
    // The fraction is cut off: 7199.6 seconds become "7199s".
    notes.front().delay = std::to_string(std::int64_t(FreeTimeLeft())) + "s";
    _pushNotificationScheduler.Schedule(notes.front());
}

// Cleared in the frame of the payment: neither a second press nor a kill pays it twice or loses it.
Task<> GiftSpinnerController::TakeGift()
{
    const auto gift = std::exchange(_dataHolder.Data().drawn, {});
    if (!gift)
        co_return;
    if (Pay(*gift))
        co_await TakeInHands(gift->itemType);
}

bool GiftSpinnerController::Pay(const RewardItem& gift)
{
    // An empty gift is neither reported nor paid, and it gives the caller nothing to hold.
    if (gift.count < 1)
        return false;
    const std::string name = gift.IsCoins() ? "Coins"
        : gift.IsSkinBox()                  ? "SkinBox"
                                            : Records::EnumToText(gift.itemType);
    _analyticProvider.GetEvent<ITakeRewardRandomGiftPopupResourceAe>().Publish(name, gift.count);
    if (gift.IsCoins())
        _applesHolder.AddGoldenApples(gift.count, nullptr);
    else if (gift.IsSkinBox())
        _skinsController.SetOpeningSkinBoxes(gift.count);
    else
        _inventoryProvider.Payout(gift.itemType, gift.count);
    // Coins and skin boxes are not things for the hands, so TakeGift stops after paying them.
    return !gift.IsCoins() && !gift.IsSkinBox();
}

Task<> GiftSpinnerController::TakeInHands(ItemType type)
{
    // Only an item that lies in the belt is taken in hand; one that went elsewhere stays there.
    if (_inventoryProvider.ContainsInInventory(type, InventoryType::Belt))
        if (Item* item = _itemsReferencesMediator.GetItemByTypeFromInventory(type))
            co_await _playerInteractSystem.SwapToItem(item, false);
}

void PrizeReelInstaller::Install(Container& container)
{
    BindDataHolder<RandomGiftSpinnerData>(container);
    // Both are bound eagerly, so the timer and the payment left over don't wait until someone asks
    // for the controller.
    container.BindWithInterfaces<RandomGiftDataProvider>().Eager();
    container.BindWithInterfaces<GiftSpinnerController>().Eager();
}
