/*
 * Declares the handlers that tell analytics about adverts: actions, durations, errors, rewards and
 * revenue. Each implements the interface of its event through Handle, and three of them share a
 * base class for clicks.
 */
#pragma once

#include "game/services/analytics/AdvertEvents.h"
#include "game/services/analytics/SendAnalytics.h"

// A click is told twice.
class AdsEventBase
{
protected:
    // Nothing calls this on its own: each Handle has to do so before it sends its event, and a new
    // handler that leaves it out reports no separate click.
    void CheckActionAndPublishAdditionalEventsIfNeeded(GAAdAction adAction);
};

// AdsEventBase is inherited privately, the default for a class, so the check is there for the
// handler's own use only.
class AdsAnalyticHandler : public Implements<IAdsAe::IAnalyticsHandler>, AdsEventBase
{
public:
    void Handle(
        std::string sdk, GAAdAction adAction, GAAdType adType, std::string adSdkName, AdPlacement adPlacement) override;
};

class DurationAdsAnalyticHandler : public Implements<IDurationAdsAe::IAnalyticsHandler>, AdsEventBase
{
public:
    void Handle(GAAdAction adAction, GAAdType adType, std::string adSdkName, AdPlacement adPlacement,
        std::int64_t duration) override;
};

class ErrorAdsAnalyticHandler : public Implements<IErrorAdsAe::IAnalyticsHandler>, AdsEventBase
{
public:
    void Handle(GAAdAction adAction, GAAdType adType, std::string adSdkName, AdPlacement adPlacement,
        GAAdError noAdReason) override;
};

// How many adverts were shown, and how rewarded ones ended: that also where adverts report nothing else.
class AdDesignAnalyticHandler : public Implements<IAdDesignAe::IAnalyticsHandler>
{
public:
    // The reference serves to subscribe to the reward events and isn't kept.
    explicit AdDesignAnalyticHandler(IAdvertisementHandler& advertisementHandler);
    void Handle(SubEventId subEvent1, std::string subEvent2) override;

private:
    void OnRewardCompleted();
    void OnRewardInterrupted();
};

class EventSourceAdImpressionAnalyticHandler : public Implements<IEventSourceAdImpressionAe::IAnalyticsHandler>
{
public:
    void Handle(std::string adPlatform, std::string adSource, float adRevenue, std::string adUnitFormat,
        std::string adIdentifier) override;
};
