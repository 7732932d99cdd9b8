#pragma once

#include "engine/scene/Component.h"
#include "game/core/events/Publisher.h"
#include "game/data/records/GlobalDataHolder.h"
#include "game/menu/dailybonus/DailyBonusData.h"
#include "game/shop/PayoutProvider.h"
#include "game/ui/framework/IDailyBonusShower.h"

class AnalyticProvider;
class GlobalDataHolder;

struct IClaimedDailyReward : IEvent<IClaimedDailyReward>
{
};
struct IAvailableDailyReward : IEvent<IAvailableDailyReward> // while one looks on
{
};
struct IResetDailyBonus : IEvent<IResetDailyBonus> // the calendar begins anew
{
};

// The calendar of gifts: one a day, in their order. A day on which the player stays away costs that day, no more. On
// the day after the last one it begins anew.
class DailyBonusProvider : public Object
{
public:
    DailyBonusProvider(DailyBonusDataHolder& dataHolder, CustomTimeRetriever& clock);

    bool IsInit() const { return _dataHolder.IsInit(); } // the calendar has come
    bool IsAvailableNextReward();
    bool IsComplete() { return GetEarnedRewardsAmount() >= GetAllDays(); }
    int GetLeftSecondsToNextDay(); // 0: a gift waits, or there is none
    bool TryClaimReward(); // false: there is none, or nobody knows what it would be
    void ResetDailyBonus();

    int GetEarnedRewardsAmount() { return int(Rewards().size()); }
    int GetAllDays() const { return int(_dataHolder.Config1.itemConfigs.size()); }
    const DailyBonusItemConfig* FindDay(int day) const; // with something to give; else null
    bool IsClaimed(int day) { return day >= 0 && day < GetEarnedRewardsAmount(); }
    bool IsClaimedToday();
    bool IsBeforeToday(int seconds) { return seconds / secondsOfDay < _clock.GetTime() / secondsOfDay; }
    int Now() { return _clock.GetTime(); }

    Signal<int> ClaimedReward; // the day

private:
    std::vector<StreakEntry>& Rewards() { return _dataHolder.Data().rewards; }
    static constexpr int secondsOfDay = 24 * 3600;

    DailyBonusDataHolder& _dataHolder;
    CustomTimeRetriever& _clock;
};

// Pays what is claimed, and tells when the next gift has come or the calendar begins anew.
class DailyBonusHandler
    : public Implements<IPublisher<IClaimedDailyReward, IAvailableDailyReward, IResetDailyBonus>, IInitializable>
{
public:
    DailyBonusHandler(
        DailyBonusProvider& dailyBonusProvider, IPayoutProvider& payoutProvider, AnalyticProvider& analyticProvider);
    void Initialize() override;

private:
    void OnClaimedReward(int day);
    Task<> Watch();
    void Reset();

    DailyBonusProvider& _dailyBonusProvider;
    IPayoutProvider& _payoutProvider;
    AnalyticProvider& _analyticProvider;
    std::optional<int> _availableSince; // came while the menu was open, and was not claimed
};

// Lets the popup open by itself, once a visit. Not at the very first start: the game comes first.
class DailyBonusShower : public Implements<IDailyBonusShower, IClaimedDailyReward>
{
public:
    DailyBonusShower(
        DailyBonusProvider& dailyBonusProvider, IInternetStatus& internetStatus, GlobalDataHolder& globalDataHolder);
    bool CanShowOnceBySession() const override;
    void OnEvent(EventTag<IClaimedDailyReward>) override { _isClaimed = true; }

private:
    DailyBonusProvider& _dailyBonusProvider;
    IInternetStatus& _internetStatus;
    GlobalDataHolder& _globalDataHolder;
    bool _isClaimed = false;
};

class DailyBonusInstaller : public Component, public IInstaller
{
public:
    void Install(Container& container) override;
};
