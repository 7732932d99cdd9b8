/*
 * Reads and holds the calendar's data and runs its clock, which adds scaled real time to a start
 * time.
 */
#include "game/menu/dailybonus/DailyBonusData.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(CustomTestTimeRetriever)

bool Records::Custom<StreakEntry>::Read(const JsonIn& in, StreakEntry& entry)
{
    // Looks up members by their exact names. One that is absent keeps its default; only something
    // that isn't an object fails.
    boost::mp11::mp_for_each<Members<StreakEntry>>(
        [&](auto member)
        {
            if (const auto found = in.Member(member.name))
                Records::Read(*found, entry.*member.pointer);
        });
    return in.IsObject();
}

DailyBonusDataHolder::DailyBonusDataHolder(ZelkGroup::Configs::IConfigHolder& configHolder,
    ILocalDataProvider& localDataProvider, RegistryHolder& registryHolder)
    : Extends(localDataProvider, registryHolder)
    , _configHolder(configHolder)
{
}

void DailyBonusDataHolder::Dispose()
{
    _configHolder.Detach(*this);
    DataHolder::Dispose();
}

CustomTimeRetriever::CustomTimeRetriever(TimeHelper& timeHelper)
    : _timeHelper(timeHelper)
    , _startTime(timeHelper.NowSeconds())
    , _lastUpdateTime(_startTime)
{
}

void CustomTimeRetriever::UpdateAccumulatedTime()
{
    const std::int64_t now = _timeHelper.NowSeconds();
    _accumulatedTimeOffset += _timeMultiplier * double(now - _lastUpdateTime);
    _lastUpdateTime = now;
}

int CustomTimeRetriever::GetTime()
{
    UpdateAccumulatedTime();
    // Fractions are cut here and not in the sum: at 1.5 times speed, two seconds give 3, where
    // cutting each would give 2.
    return int(_startTime + std::int64_t(_accumulatedTimeOffset));
}

void CustomTimeRetriever::AddSeconds(int seconds)
{
    _startTime += seconds;
    UpdateAccumulatedTime();
}

void CustomTimeRetriever::InitDebug(std::int64_t startTime, std::int64_t lastUpdateTime)
{
    _startTime = startTime;
    _lastUpdateTime = lastUpdateTime;
    UpdateAccumulatedTime();
}

void CustomTimeRetriever::SetTimeMultiplier(float multiplier)
{
    // Time already past is counted at the old speed first; otherwise 60 seconds would turn into
    // 600 on a change from 1 to 10.
    UpdateAccumulatedTime();
    _timeMultiplier = std::max(multiplier, 1.0f);
}
