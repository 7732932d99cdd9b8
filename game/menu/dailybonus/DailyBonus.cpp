/*
 * Runs the calendar of daily gifts. The saved list of claims is the whole progress: its length is
 * also the number of the next day. A claim is appended by the provider, whose signal makes the
 * handler pay and publish, while the handler's loop looks each frame for a new gift or a new
 * round. Days are blocks of 86400 seconds on the bonus clock.
 */
#include "game/menu/dailybonus/DailyBonus.h"

#include "engine/scene/RegisterComponent.h"
#include "game/data/records/GlobalDataHolder.h"
#include "game/services/analytics/RewardEvents.h"

REGISTER_COMPONENT(DailyBonusInstaller)

DailyBonusProvider::DailyBonusProvider(DailyBonusDataHolder& dataHolder, CustomTimeRetriever& clock)
    : _dataHolder(dataHolder)
    , _clock(clock)
{
}

bool DailyBonusProvider::IsClaimedToday()
{
    if (Rewards().empty())
        return false;
    int& claimedAt = Rewards().back()._claimedAt;
    // Written back to the save. A claim stamped on day 12 while the clock now says day 10 becomes
    // day 10, so the next gift comes on day 11, not 13.
    claimedAt = std::min(claimedAt, _clock.GetTime()); // the clock has run ahead once
    return !IsBeforeToday(claimedAt);
}

bool DailyBonusProvider::IsAvailableNextReward() { return IsInit() && !IsComplete() && !IsClaimedToday(); }

int DailyBonusProvider::GetLeftSecondsToNextDay()
{
    // At 20:00 the day is 72000 seconds old, which leaves 86400 - 72000 = 14400, four hours.
    return IsInit() && IsClaimedToday() ? secondsOfDay - _clock.GetTime() % secondsOfDay : 0;
}

const DailyBonusItemConfig* DailyBonusProvider::FindDay(int day) const
{
    for (const DailyBonusItemConfig& each : _dataHolder.Config1.itemConfigs)
        if (each.day == day)
            return each.payouts.empty() ? nullptr : &each;
    return nullptr;
}

bool DailyBonusProvider::TryClaimReward()
{
    const int day = GetEarnedRewardsAmount();
    if (!IsAvailableNextReward() || FindDay(day) == nullptr)
        return false;
    const int now = _clock.GetTime();
    // The second stamp is the midnight before now. The entry must stand before the signal, so
    // listeners already see today as claimed.
    Rewards().push_back({StreakEntryStatus::Claimed, now, now - now % secondsOfDay, std::to_string(day), 1});
    ClaimedReward.Raise(day);
    return true;
}

void DailyBonusProvider::ResetDailyBonus() { Rewards().clear(); }

DailyBonusHandler::DailyBonusHandler(
    DailyBonusProvider& dailyBonusProvider, IPayoutProvider& payoutProvider, AnalyticProvider& analyticProvider)
    : _dailyBonusProvider(dailyBonusProvider)
    , _payoutProvider(payoutProvider)
    , _analyticProvider(analyticProvider)
{
}

void DailyBonusHandler::Initialize()
{
    _dailyBonusProvider.ClaimedReward.Add(this, &DailyBonusHandler::OnClaimedReward);
    Watch();
}

void DailyBonusHandler::OnClaimedReward(int day)
{
    _availableSince.reset();
    // FindDay can't be null here: TryClaimReward has checked the same day before raising the
    // signal.
    _payoutProvider.GivePayout("DailyBonusSource", _dailyBonusProvider.FindDay(day)->payouts);
    Event1();
    _analyticProvider.GetEvent<IDailyBonusClaimRewardDesignAe>().Publish(day);
}

Task<> DailyBonusHandler::Watch()
{
    if (!_dailyBonusProvider.IsInit())
        co_await Until([this] { return _dailyBonusProvider.IsInit(); });
    // Such a gift gets no stamp in _availableSince either, so midnight doesn't reset the calendar
    // because of it.
    bool wasAvailable = true; // a gift that waits already is no news
    while (true)
    {
        // With 7 days and the last claimed on Sunday, 7 >= 7 holds, and on Monday the round is
        // new. Resetting before the test below lets the first gift be announced in the same frame.
        const bool isNewRound = _dailyBonusProvider.IsComplete() && !_dailyBonusProvider.IsClaimedToday();
        if (isNewRound || (_availableSince && _dailyBonusProvider.IsBeforeToday(*_availableSince)))
            Reset();
        const bool isAvailable = _dailyBonusProvider.IsAvailableNextReward();
        if (isAvailable && !wasAvailable)
        {
            _availableSince = _dailyBonusProvider.Now();
            Event2();
        }
        wasAvailable = isAvailable;
        co_await NextFrame();
    }
}

void DailyBonusHandler::Reset()
{
    _availableSince.reset();
    _dailyBonusProvider.ResetDailyBonus();
    Event3();
}

DailyBonusShower::DailyBonusShower(
    DailyBonusProvider& dailyBonusProvider, IInternetStatus& internetStatus, GlobalDataHolder& globalDataHolder)
    : _dailyBonusProvider(dailyBonusProvider)
    , _internetStatus(internetStatus)
    , _globalDataHolder(globalDataHolder)
{
}

bool DailyBonusShower::CanShowOnceBySession() const
{
    // IsAvailableNextReward doesn't look at the payouts, so FindDay is asked too, or the popup
    // could open on a day that can't be claimed.
    return !_isClaimed && _internetStatus.HasInternet() && !_globalDataHolder.Data().isFirstLaunch
        && _dailyBonusProvider.IsAvailableNextReward()
        && _dailyBonusProvider.FindDay(_dailyBonusProvider.GetEarnedRewardsAmount()) != nullptr;
}

void DailyBonusInstaller::Install(Container& container)
{
    BindDataHolder<DailyBonusDataHolder, DailyBonusSaveData>(container);
    container.Bind<IPublisher<>, IInitializable>().To<DailyBonusHandler>().Eager();
    container.BindWithInterfaces<DailyBonusShower>().Eager();
    container.Bind<DailyBonusProvider>().To<DailyBonusProvider>();
    container.Bind<CustomTimeRetriever>().To<CustomTimeRetriever>();
}
