#pragma once

#include "game/core/time/TimeHelper.h"
#include "game/data/records/BundlesSettings.h"
#include "game/ui/framework/View.h"

class AnalyticProvider;
class Image;
class ProcessController;
class RewardedAdvert;
class SkinsController;
class Sprite;
class Text;
class ViewPool;
struct IApplesHolder;
struct IInventoryProvider;
struct IWindowHandler;
namespace GameScripts::Configs
{
    struct IConfigHolder;
}

// The wheel as it is saved.
struct FortuneData
{
    int secondsLeft = 0; // of the cooldown, at the moment of the stamp: both change together
    std::vector<int> bundles; // which of its bundles each sector shows
    std::vector<int> winSectors; // won and not paid yet, the next one first
    std::int64_t lastSpeedUpTime = 0; // the stamp, in milliseconds of the game's clock
    bool operator==(const FortuneData&) const = default;
};
BOOST_DESCRIBE_STRUCT(FortuneData, (), (secondsLeft, bundles, winSectors, lastSpeedUpTime))

class FortuneDataHolder : public Extends<DataHolder<FortuneData>>
{
public:
    using Extends::Extends;
};

// The pictures of what is no thing: content/settings/wheel/.
class BundlesSettingsExtension : public Asset
{
public:
    const std::shared_ptr<Sprite>& Coin() const { return _coin; }
    const std::shared_ptr<Sprite>& Spin() const { return _spin; }

private:
    std::shared_ptr<Sprite> _coin, _spin;
    BOOST_DESCRIBE_CLASS(BundlesSettingsExtension, (), (), (), (_coin, _spin))
};

// What the wheel can hold. The first list of a sector's bundles is drawn from; a bundle of further spins needs a second
// list, whose first entry takes its place afterwards, and belongs to the first sector.
struct WheelOfFortuneData
{
    std::shared_ptr<::BundlesSettingsExtension> BundlesSettingsExtension;
    std::vector<std::shared_ptr<BundlesSettings>> FortuneSectorsInfo; // one for each sector
};
BOOST_DESCRIBE_STRUCT(WheelOfFortuneData, (), (BundlesSettingsExtension, FortuneSectorsInfo))

// One sector of the disc.
class FortuneSector : public View
{
public:
    void InitialiseDataInfo(
        std::shared_ptr<BundlesSettings> bundle, std::shared_ptr<BundlesSettingsExtension> pictures);
    void GenerateBundle(); // any
    void GenerateBundle(int index); // a number that doesn't fit: any
    void SetAdditionalBundle();
    int GetRandomValue() const { return _randomValue; }
    const ::BundleData& BundleData() const { return *_shown; }
    bool HasSpins() const { return !_shown->isApples && _shown->rewardItem == nullptr; }
    std::shared_ptr<Sprite> GetPicture() const;

private:
    void SetVisual(const ::BundleData& bundle);

    Ref<Image> _image;
    Ref<Text> _text;
    std::shared_ptr<BundlesSettings> _bundle;
    std::shared_ptr<BundlesSettingsExtension> _bundlesSettingsExtension;
    const ::BundleData* _shown = nullptr;
    int _randomValue = 0;
    BOOST_DESCRIBE_CLASS(FortuneSector, (View), (), (), (_image, _text))
};

// Eight sectors, one free spin a day. What is won is saved before anything turns, and stays saved until it is paid.
class WheelOfFortuneModel : public Implements<IInitializable>
{
public:
    static constexpr int CountFortuneSector = 8, TimerTimeSeconds = 24 * 3600, SpeedUpSeconds = 6 * 3600,
                         RefreshPrice = 100;

    WheelOfFortuneModel(IWindowHandler& windowHandler, WheelOfFortuneData& wheelOfFortuneData, ViewPool& viewPool,
        RewardedAdvert& rewardedAdvert, IInventoryProvider& inventoryProvider, FortuneDataHolder& fortuneDataHolder,
        SkinsController& skinsController, GameScripts::Configs::IConfigHolder& configHolder,
        IApplesHolder& applesHolder, TimeHelper& timeHelper, AnalyticProvider& analyticProvider,
        ProcessController& processController);
    void Initialize() override { Start(); }

    const std::vector<Ref<FortuneSector>>& FortuneSectors() const { return _fortuneSectors; } // when IsInit
    bool IsInit() const { return _fortuneSectors.size() == CountFortuneSector; }
    const std::vector<int>& WinSectors() { return _fortuneDataHolder.Data().winSectors; }
    int SecondsLeft(); // of the cooldown
    bool IsReadyToSpin() { return SecondsLeft() <= 0; }
    int TimeToSpeedUpEnable(); // seconds until the wheel's next advert
    void SaveSpinData(); // spins: draws what is won
    void RefreshBundles(); // for apples
    Task<> RequestSpeedUp(); // for an advert
    Task<> GiveReward(); // pays the next win and shows it; done when the player has seen it
    Task<> GiveAll(); // the same with all that are left

    Signal<> OnTimerStarted, OnTimerStopped, OnRewardInitialized, OnSpeedUpRewardEnd;
    Signal<int, float> OnTimerValueChanged; // seconds left, part done; once a second
    int CheatWinIndex = -1; // a developer's wish

private:
    Task<> Start();
    void CheckSavedData();
    void GenerateBundles();
    void SetCooldown(int seconds);
    Task<> TimerTick();
    void CalculateWinSectors();
    bool IsExtraSpin(); // the first sector's spins have been paid: what follows them is shown there
    void Pay(const FortuneSector& sector);

    IWindowHandler& _windowHandler;
    WheelOfFortuneData& _wheelOfFortuneData;
    ViewPool& _viewPool;
    RewardedAdvert& _rewardedAdvert;
    IInventoryProvider& _inventoryProvider;
    FortuneDataHolder& _fortuneDataHolder;
    SkinsController& _skinsController;
    GameScripts::Configs::IConfigHolder& _configHolder;
    IApplesHolder& _applesHolder;
    TimeHelper& _timeHelper;
    AnalyticProvider& _analyticProvider;
    ProcessController& _processController;
    std::vector<Ref<FortuneSector>> _fortuneSectors;
    bool _isTicking = false, _isGiving = false;
};
