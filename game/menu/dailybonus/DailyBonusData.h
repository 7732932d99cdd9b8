#pragma once

#include "engine/scene/Component.h"
#include "game/core/time/TimeHelper.h"
#include "game/data/configuration/ConfigHolderBase.h"
#include "game/data/configuration/ProductPayout.h"

enum class StreakEntryStatus
{
    Unavailable = 0,
    Available = 1,
    Claimed = 2
};
BOOST_DESCRIBE_ENUM(StreakEntryStatus, Unavailable, Available, Claimed)

// One claimed day, as it is saved. Stamps are seconds of the bonus clock.
struct StreakEntry
{
    StreakEntryStatus _rewardStatus = StreakEntryStatus::Unavailable;
    int _claimedAt = 0, availableAt = 0;
    std::string dailyRewardName;
    int rewardCount = 0;
    bool operator==(const StreakEntry&) const = default;
};
BOOST_DESCRIBE_STRUCT(StreakEntry, (), (_rewardStatus, _claimedAt, availableAt, dailyRewardName, rewardCount))
// Written with its underscores, which other records are read without.
template <>
struct Records::Custom<StreakEntry>
{
    static bool Read(const JsonIn& in, StreakEntry& entry);
};

struct DailyBonusSaveData
{
    std::vector<StreakEntry> rewards; // the oldest first
    bool operator==(const DailyBonusSaveData&) const = default;
};
BOOST_DESCRIBE_STRUCT(DailyBonusSaveData, (), (rewards))

struct DailyBonusItemConfig
{
    int day = 0; // from 0
    std::vector<ProductPayout> payouts;
    std::string customTakeSoundClip; // empty: the usual one
    bool operator==(const DailyBonusItemConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(DailyBonusItemConfig, (), (day, payouts, customTakeSoundClip))

// The calendar, from remote configuration: whole weeks.
struct DailyBonusConfig
{
    bool correctParseMarker = false;
    std::vector<DailyBonusItemConfig> itemConfigs, premiumItemConfigs;
    bool operator==(const DailyBonusConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(DailyBonusConfig, (), (correctParseMarker, itemConfigs, premiumItemConfigs))

class DailyBonusDataHolder
    : public Extends<DataHolder<DailyBonusSaveData>, ZelkGroup::Configs::IConfigObserver<DailyBonusConfig>>
{
public:
    DailyBonusDataHolder(ZelkGroup::Configs::IConfigHolder& configHolder, ILocalDataProvider& localDataProvider,
        RegistryHolder& registryHolder);
    void Inject() { _configHolder.Attach(*this); }
    void Dispose() override;
    void SetConfig1(const DailyBonusConfig& config) override { Config1 = config; }
    bool IsInit() const { return Config1.correctParseMarker; }

    DailyBonusConfig Config1;

private:
    ZelkGroup::Configs::IConfigHolder& _configHolder;
};

// The bonus clock: the game's, which developers can put forward and speed up.
class CustomTimeRetriever : public Object
{
public:
    explicit CustomTimeRetriever(TimeHelper& timeHelper);
    int GetTime(); // seconds since 1970, in the player's zone
    void AddSeconds(int seconds);
    void InitDebug(std::int64_t startTime, std::int64_t lastUpdateTime);
    void SetTimeMultiplier(float multiplier); // at least 1
    void UpdateAccumulatedTime();
    std::int64_t StartTime() const { return _startTime; }
    std::int64_t LastUpdateTime() const { return _lastUpdateTime; }

private:
    TimeHelper& _timeHelper;
    float _timeMultiplier = 1;
    std::int64_t _startTime, _lastUpdateTime;
    double _accumulatedTimeOffset = 0; // with its parts of a second, which the multiplier makes
};

// For developers: while it is in the menu's scene, the bonus clock runs faster.
class CustomTestTimeRetriever : public Component
{
public:
    void OnFrame() override { _clock->SetTimeMultiplier(timeSpeedup); }

private:
    float timeSpeedup = 1;
    Service<CustomTimeRetriever> _clock{this};
    BOOST_DESCRIBE_CLASS(CustomTestTimeRetriever, (), (), (), (timeSpeedup))
};
