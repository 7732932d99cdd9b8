#pragma once

#include "game/core/country/LocaleHolder.h"
#include "game/data/DataHolder.h"
#include "game/services/InternetCheckerController.h"

class WebRequest;

// How far the device's clock is off, as last learned.
struct ActualTimeData
{
    int offsetTimeZone = 0; // whole hours of the zone's offset
    std::int64_t offsetUnixTime = 0; // the service's seconds minus the device's
    std::int64_t lastUpdateOffsetTimeZone = 0; // trusted seconds; 0: never
    bool operator==(const ActualTimeData&) const = default;
};
BOOST_DESCRIBE_STRUCT(ActualTimeData, (), (offsetTimeZone, offsetUnixTime, lastUpdateOffsetTimeZone))

class ActualTimeDataHolder : public Extends<DataHolder<ActualTimeData>>
{
public:
    using Extends::Extends;
};

// Asks a public time service every ten seconds while online, and remembers the difference to the device's clock.
// Without such a service the device's own zone counts.
class ActualTime : public Object
{
public:
    ActualTime(
        IInternetStatus& internetStatus, ILocaleHolder& localeHolder, ActualTimeDataHolder& actualTimeDataHolder);
    void Inject();

    std::int64_t OffsetUnixTime() { return _actualTimeDataHolder.Data().offsetUnixTime; }
    int OffsetTimeZone(); // whole hours
    std::int64_t UtcNow(); // trusted seconds
    Task<> CheckTime();
    void StopCheckTime();

    Signal<> OnUpdateActualTime;

    static constexpr int MaxFailRequest = 5; // more failures end the polling until the next start
    static constexpr double IntervalRequest = 10;

private:
    void OnChangeInternetStatus(bool isOnline);
    void Apply(const WebRequest& request);

    std::optional<Cancellation> _cancellationCheckerTime;
    IInternetStatus& _internetStatus;
    ILocaleHolder& _localeHolder;
    ActualTimeDataHolder& _actualTimeDataHolder;
    int _amountFailsRequest = 0;
};
