/*
 * Decides what the wheel holds, when it may be spun and how wins are paid. A spin writes its
 * results into the saved list of wins and starts the cooldown; GiveReward later takes them from
 * the front one by one, so unpaid wins outlast a restart. The cooldown is not counted down but
 * worked out from a stored length and a time stamp, while TimerTick watches it and raises the
 * signals. Start must have filled the sectors before anything is spun or paid.
 */
#include "game/menu/wheel/WheelOfFortuneModel.h"

#include "engine/base/Random.h"
#include "engine/ui/Text.h"
#include "game/core/constants/Const.h"
#include "game/core/flow/ProcessController.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/data/records/ApplesHolder.h"
#include "game/inventory/InventoryProvider.h"
#include "game/inventory/ItemType.h"
#include "game/items/BackpackItem.h"
#include "game/menu/RewardPanel.h"
#include "game/services/ads/RewardedAdvert.h"
#include "game/services/analytics/RewardEvents.h"
#include "game/skins/SkinsController.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/framework/WindowEvents.h"
#include "game/ui/framework/WindowType.h"

REGISTER_ASSET(BundlesSettings, "settings/bundles")
REGISTER_ASSET(BundlesSettingsExtension, "settings/wheel")
REGISTER_COMPONENT(FortuneSector)

void FortuneSector::InitialiseDataInfo(
    std::shared_ptr<BundlesSettings> bundle, std::shared_ptr<BundlesSettingsExtension> pictures)
{
    _bundle = std::move(bundle);
    _bundlesSettingsExtension = std::move(pictures);
}

void FortuneSector::GenerateBundle() { GenerateBundle(-1); }

void FortuneSector::GenerateBundle(int index)
{
    const auto& bundles = _bundle->Bundles().at(0).bundles;
    // A saved number may no longer fit, say 6 in a list of 4; then one of 0 to 3 is drawn. The
    // list itself must not be empty.
    const bool fits = index >= 0 && index < int(bundles.size());
    _randomValue = fits ? index : Random::Range(0, int(bundles.size()));
    SetVisual(bundles.at(std::size_t(_randomValue)));
}

void FortuneSector::SetAdditionalBundle()
{
    if (_bundle->Bundles().size() > 1)
        SetVisual(_bundle->Bundles()[1].bundles.at(0));
}

std::shared_ptr<Sprite> FortuneSector::GetPicture() const
{
    if (_shown->isApples)
        return _bundlesSettingsExtension->Coin();
    return HasSpins() ? _bundlesSettingsExtension->Spin() : _shown->rewardItem->Find<BackpackItem>()->ItemSprite();
}

void FortuneSector::SetVisual(const ::BundleData& bundle)
{
    _shown = &bundle;
    _image->SetSprite(GetPicture());
    _text->SetText("X" + std::to_string(bundle.count));
}

WheelOfFortuneModel::WheelOfFortuneModel(IWindowHandler& windowHandler, WheelOfFortuneData& wheelOfFortuneData,
    ViewPool& viewPool, RewardedAdvert& rewardedAdvert, IInventoryProvider& inventoryProvider,
    FortuneDataHolder& fortuneDataHolder, SkinsController& skinsController,
    GameScripts::Configs::IConfigHolder& configHolder, IApplesHolder& applesHolder, TimeHelper& timeHelper,
    AnalyticProvider& analyticProvider, ProcessController& processController)
    : _windowHandler(windowHandler)
    , _wheelOfFortuneData(wheelOfFortuneData)
    , _viewPool(viewPool)
    , _rewardedAdvert(rewardedAdvert)
    , _inventoryProvider(inventoryProvider)
    , _fortuneDataHolder(fortuneDataHolder)
    , _skinsController(skinsController)
    , _configHolder(configHolder)
    , _applesHolder(applesHolder)
    , _timeHelper(timeHelper)
    , _analyticProvider(analyticProvider)
    , _processController(processController)
{
}

Task<> WheelOfFortuneModel::Start()
{
    std::vector<Ref<FortuneSector>> sectors;
    for (const auto& info : _wheelOfFortuneData.FortuneSectorsInfo)
    {
        auto* sector = co_await _viewPool.PopAsync<FortuneSector>("FortuneSectorView");
        sector->InitialiseDataInfo(info, _wheelOfFortuneData.BundlesSettingsExtension);
        sectors.emplace_back(sector);
    }
    // Handed over in one move: while the views are still loading, IsInit stays false and nobody
    // sees half a wheel. CheckSavedData follows without a wait, since the sectors show no bundle
    // until then.
    _fortuneSectors = std::move(sectors);
    CheckSavedData();
    co_await Until([this] { return _processController.IsProcessed(); });
    if (!WinSectors().empty() && !_windowHandler.IsOpenOrOpening(WindowType::WheelOfFortune))
        _windowHandler.OpenWindow(WindowType::WheelOfFortune, true);
}

void WheelOfFortuneModel::CheckSavedData()
{
    FortuneData& data = _fortuneDataHolder.Data();
    std::erase_if(data.winSectors, [](int sector) { return sector < 0 || sector >= CountFortuneSector; });
    if (data.bundles.size() != CountFortuneSector)
        return GenerateBundles();
    for (std::size_t i = 0; i < _fortuneSectors.size(); ++i)
        _fortuneSectors[i]->GenerateBundle(data.bundles[i]);
    if (IsExtraSpin())
        _fortuneSectors[0]->SetAdditionalBundle();
    OnRewardInitialized.Raise();
    TimerTick();
}

// Reads what the first sector shows, so the saved bundles must be in place before. For 3 spins the
// drawn list has 4 entries and begins with 0: then the spins are unpaid and the answer is false.
// Once they are paid 3 entries are left, and it is true even if the next win is sector 0 again.
bool WheelOfFortuneModel::IsExtraSpin()
{
    const std::vector<int>& wins = WinSectors();
    const FortuneSector& first = *_fortuneSectors[0];
    const std::size_t all = std::size_t(std::max(first.BundleData().count, 0)) + 1;
    return first.HasSpins() && !wins.empty() && (wins.front() != 0 || wins.size() != all);
}

void WheelOfFortuneModel::GenerateBundles()
{
    std::vector<int>& bundles = _fortuneDataHolder.Data().bundles;
    bundles.clear();
    for (const Ref<FortuneSector>& sector : _fortuneSectors)
    {
        sector->GenerateBundle();
        bundles.push_back(sector->GetRandomValue());
    }
    SetCooldown(0);
    OnRewardInitialized.Raise();
}

// Length and stamp must change together, as SecondsLeft subtracts the time since the stamp from
// the length. The stamp also starts the wait for the next advert in TimeToSpeedUpEnable.
void WheelOfFortuneModel::SetCooldown(int seconds)
{
    FortuneData& data = _fortuneDataHolder.Data();
    data.secondsLeft = seconds;
    data.lastSpeedUpTime = _timeHelper.NowMilliseconds();
}

// An hour after a spin this gives 86400 - 3600 = 82800. A stored length above a day counts as a
// day. If the clock has gone back by a second or more the stamp is renewed, so even this reading
// call can change the data.
int WheelOfFortuneModel::SecondsLeft()
{
    const FortuneData& data = _fortuneDataHolder.Data();
    const std::int64_t passed = (_timeHelper.NowMilliseconds() - data.lastSpeedUpTime) / 1000;
    if (passed < 0) // the clock has run ahead once: it counts from now on
        SetCooldown(std::min(data.secondsLeft, TimerTimeSeconds));
    return int(
        std::max<std::int64_t>(std::min(data.secondsLeft, TimerTimeSeconds) - std::max<std::int64_t>(passed, 0), 0));
}

Task<> WheelOfFortuneModel::TimerTick()
{
    // The cooldown is tested first, so the flag is not set when there is nothing to wait for. The
    // flag prevents a second loop; the running one picks up a changed cooldown in its next round.
    if (SecondsLeft() <= 0 || std::exchange(_isTicking, true))
        co_return;
    OnTimerStarted.Raise();
    for (int left = SecondsLeft(); left > 0; left = SecondsLeft())
    {
        OnTimerValueChanged.Raise(left, 1 - float(left) / TimerTimeSeconds);
        co_await RealSeconds(1);
    }
    _isTicking = false;
    if (WinSectors().empty()) // else they still show what is being paid
        GenerateBundles();
    OnTimerStopped.Raise();
}

int WheelOfFortuneModel::TimeToSpeedUpEnable()
{
    const int wait = _configHolder.AdsConfig().adsWatchCountDownSec;
    const std::int64_t passed = (_timeHelper.NowMilliseconds() - _fortuneDataHolder.Data().lastSpeedUpTime) / 1000;
    const double advert = _rewardedAdvert.SecondsToWait(AdPlacement::wheel_speedup);
    // The longer of two waits counts: with 300 seconds configured, 100 passed and 200.4 left for
    // the advert it is max(200, 201) = 201. A clock set back can't push the first above the
    // configured wait, which must not be negative, as clamp needs ordered bounds.
    return std::max(int(std::clamp<std::int64_t>(wait - passed, 0, wait)), int(std::ceil(advert)));
}

void WheelOfFortuneModel::SaveSpinData()
{
    if (!IsReadyToSpin() || !WinSectors().empty())
        return;
    CalculateWinSectors();
    SetCooldown(TimerTimeSeconds);
    // Needs the cooldown in place, or it would return without a signal. If no loop is running it
    // raises OnTimerStarted at once, and the window hides the spin button.
    TimerTick();
}

void WheelOfFortuneModel::CalculateWinSectors()
{
    std::vector<int>& wins = _fortuneDataHolder.Data().winSectors;
    const auto draw = [] { return Random::Range(0, CountFortuneSector); };
    wins = {CheatWinIndex >= 0 && CheatWinIndex < CountFortuneSector ? CheatWinIndex : draw()};
    const FortuneSector& sector = *_fortuneSectors[std::size_t(wins.front())];
    if (!sector.HasSpins())
        return;
    // The further spins are drawn now, so the whole outcome is in the list before the wheel turns:
    // 2 spins on sector 0 may give 0, 5, 3.
    const int spins = sector.BundleData().count;
    for (int i = 0; i < spins; ++i)
        wins.push_back(draw());
    CheatWinIndex = -1;
    _analyticProvider.GetEvent<IWheelOfFortuneRewardDesignAe>().Publish(SubEventId::Get, std::string("Spin"), spins);
}

void WheelOfFortuneModel::RefreshBundles()
{
    TellButton(_analyticProvider, WindowType::WheelOfFortune, ButtonId::Refresh);
    if (!IsReadyToSpin() || !WinSectors().empty())
        return;
    // With 99 apples the popup opens, and nothing is taken or drawn.
    if (_applesHolder.GetGoldenApplesCount() < RefreshPrice)
        return _windowHandler.OpenWindow(WindowType::PopupNotEnoughApples);
    _applesHolder.ReduceGoldenApples(RefreshPrice, Analytics::ItemType::Play, Analytics::ItemId::Wheel);
    GenerateBundles();
}

Task<> WheelOfFortuneModel::RequestSpeedUp()
{
    constexpr double secondsToNotice = 0.6;
    TellButton(_analyticProvider, WindowType::WheelOfFortune, ButtonId::AdsSpeedUp);
    if (!co_await _rewardedAdvert.Watch(*this, AdPlacement::wheel_speedup, RewardedState::FortuneSpeedUp))
        co_return OnSpeedUpRewardEnd.Raise();
    co_await RealSeconds(secondsToNotice);
    // Read after the advert, since the cooldown ran on meanwhile: 82800 becomes 82800 - 21600 =
    // 61200. With six hours or less it becomes 0, and a running TimerTick ends in its next round.
    const int left = std::max(SecondsLeft() - SpeedUpSeconds, 0);
    SetCooldown(left);
    OnTimerValueChanged.Raise(left, 1 - float(left) / TimerTimeSeconds);
    OnSpeedUpRewardEnd.Raise();
}

void WheelOfFortuneModel::Pay(const FortuneSector& sector)
{
    const BundleData& bundle = sector.BundleData();
    const auto tell = [&](const std::string& name)
    { _analyticProvider.GetEvent<IWheelOfFortuneRewardDesignAe>().Publish(SubEventId::Get, name, bundle.count); };
    if (bundle.isApples)
    {
        _applesHolder.AddGoldenApples(bundle.count, Analytics::ItemType::Play, Analytics::ItemId::Wheel);
        return tell("Apples");
    }
    // Nothing to hand out: the spins already stand in the list of wins, and CalculateWinSectors
    // has reported them. Past this point rewardItem can't be null.
    if (sector.HasSpins())
        return;
    const auto* item = bundle.rewardItem->Find<BackpackItem>();
    if (item->GetItemType() == ItemType::SkinBox)
        return _skinsController.SetOpeningSkinBoxes(bundle.count);
    if (item->GetItemType() == ItemType::Battery)
        _analyticProvider.GetEvent<IEventSourceItemResourceAe>().Publish(
            Analytics::ResourceCurrency::Batteries, bundle.count, Analytics::ItemType::Play, Analytics::ItemId::Wheel);
    tell(item->ItemId());
    _inventoryProvider.Payout(item->GetItemType(), bundle.count);
}

Task<> WheelOfFortuneModel::GiveReward()
{
    // The window's ShowWins and GiveAll can overlap when the window closes. The second waits, then
    // looks at the list again, as the first may have taken the last win.
    if (_isGiving)
        co_await Until([this] { return !_isGiving; });
    if (WinSectors().empty())
        co_return;
    _isGiving = true;
    const Ref<FortuneSector> sector = _fortuneSectors[std::size_t(WinSectors().front())];
    const bool hasSpins = sector->HasSpins();
    const RewardPanelOpenData shown{sector->GetPicture(), sector->BundleData().count, {}};
    // In one frame, so that one save holds both.
    std::vector<int>& wins = _fortuneDataHolder.Data().winSectors;
    wins.erase(wins.begin());
    Pay(*sector);
    co_await _windowHandler.OpenWindowAndWait(WindowType::RewardPanel, shown);
    co_await Until([this] { return !_windowHandler.IsOpenOrOpening(WindowType::RewardPanel); });
    // Swapped after the panel has gone, and the view itself may be gone after the waits. A later
    // win on this sector then pays the second list's first bundle, where there is one.
    if (hasSpins && sector)
        sector->SetAdditionalBundle();
    co_await Until([this] { return !_skinsController.IsShowing(); });
    _isGiving = false;
}

Task<> WheelOfFortuneModel::GiveAll()
{
    while (!WinSectors().empty())
        co_await GiveReward();
}
