#pragma once

#include "game/core/time/TimeHelper.h"
#include "game/data/configuration/ConfigHolderBase.h"
#include "game/menu/prizereel/GiftSpinnerConfig.h"

class AnalyticProvider;
class ItemsReferencesMediator;
class PlayerInteractSystem;
class PushNotificationScheduler;
class SkinsController;
struct IApplesHolder;
struct IInventoryProvider;
struct IWindowHandler;

struct RandomGiftSpinnerData
{
    std::int64_t lastFreeSpinTime = 0, lastAdsSpinTime = 0; // milliseconds of the game's clock
    int freeSpinCount = 0, adsSpinCount = 0;
    std::optional<RewardItem> drawn; // and not paid yet
    bool operator==(const RandomGiftSpinnerData&) const = default;
};
BOOST_DESCRIBE_STRUCT(
    RandomGiftSpinnerData, (), (lastFreeSpinTime, lastAdsSpinTime, freeSpinCount, adsSpinCount, drawn))

// When the next rolls are due, free ones and those for an advert: each waits longer than the one before, up to a limit.
class RandomGiftDataProvider
    : public Implements<ZelkGroup::Configs::IConfigObserver<GiftSpinnerConfig>, IInitializable, IDisposable>
{
public:
    RandomGiftDataProvider(TimeHelper& timeHelper, ZelkGroup::Configs::IConfigHolder& configHolder,
        DataHolder<RandomGiftSpinnerData>& dataHolder);
    void Initialize() override { _configHolder.Attach(*this); }
    void Dispose() override { _configHolder.Detach(*this); }
    void SetConfig1(const GiftSpinnerConfig& config) override { Config1 = config; }

    double FreeSpinTimeLeft(); // seconds; below 0: since when
    double AdsSpinTimeLeft();
    void UpdateFreeSpinTime(); // one was made
    void UpdateAdsSpinTime();

    GiftSpinnerConfig Config1;

private:
    double TimeLeft(std::int64_t RandomGiftSpinnerData::*last, float delay, float increment, int count, float most);

    TimeHelper& _timeHelper;
    ZelkGroup::Configs::IConfigHolder& _configHolder;
    DataHolder<RandomGiftSpinnerData>& _dataHolder;
};

// The reel of random prizes. What was drawn stays saved until it is paid, and is paid once.
class GiftSpinnerController : public Implements<IInitializable>
{
public:
    GiftSpinnerController(IWindowHandler& windowHandler, AnalyticProvider& analyticProvider,
        IInventoryProvider& inventoryProvider, PlayerInteractSystem& playerInteractSystem,
        RandomGiftDataProvider& dataProvider, DataHolder<RandomGiftSpinnerData>& dataHolder,
        PushNotificationScheduler& pushNotificationScheduler, SkinsController& skinsController,
        IApplesHolder& applesHolder, ItemsReferencesMediator& itemsReferencesMediator);
    void Initialize() override;

    double FreeTimeLeft() const { return _dataProvider.FreeSpinTimeLeft(); } // seconds until the next free spin
    double AdsTimeLeft() const { return _dataProvider.AdsSpinTimeLeft(); }
    const std::vector<RewardItem>& Prizes() const { return _dataProvider.Config1.rewardItems; }
    void OpenRandomPrize();

    RewardItem GetRandomRewardsItemByWeight() const; // an empty one when there are none
    RewardItem RollGift(); // in place of what was drawn before
    void UpdateFreeSpinTime();
    void UpdateAdsSpinTime() { _dataProvider.UpdateAdsSpinTime(); }
    bool HasGift() { return _dataHolder.Data().drawn.has_value(); }
    Task<> TakeGift(); // nothing, when it was taken

    Signal<double> FreeSpinTimerTick, AdsSpinTimerTick; // seconds left; once a second

private:
    Task<> Tick();
    Task<> PayWhatWasLeft();
    bool Pay(const RewardItem& gift); // true: things, which one can hold
    void SetFreeSpinNotification();
    Task<> TakeInHands(ItemType type);

    IWindowHandler& _windowHandler;
    AnalyticProvider& _analyticProvider;
    IInventoryProvider& _inventoryProvider;
    PlayerInteractSystem& _playerInteractSystem;
    RandomGiftDataProvider& _dataProvider;
    DataHolder<RandomGiftSpinnerData>& _dataHolder;
    PushNotificationScheduler& _pushNotificationScheduler;
    SkinsController& _skinsController;
    IApplesHolder& _applesHolder;
    ItemsReferencesMediator& _itemsReferencesMediator;
};

// What a level with a GiftTerminal needs.
struct PrizeReelInstaller : Object
{
    void Install(Container& container);
};
