/*
 * Turns what happens to adverts into analytics events: each handler takes the values of one event,
 * gives them names and hands them to SendAnalytics. The handlers for actions, durations and errors
 * first pass the action through a shared check, which adds a separate event for a click. The
 * handler for design events also listens to the advertisement handler itself, so its reports come
 * both from Handle and from two reward callbacks.
 */
#include "game/levels/analytics/AdvertHandlers.h"

#include "engine/platform/AdvertPlatform.h"

void AdsEventBase::CheckActionAndPublishAdditionalEventsIfNeeded(GAAdAction adAction)
{
    // The caller's own event still follows: a click with a duration gives ad_action first and then
    // AdsDuration. For other actions nothing is sent here.
    if (adAction == GAAdAction::Clicked)
        SendAnalytics("ad_action", {{"SubEventId", "clicked"}});
}

// The name reported is the first argument and the unnamed string is ignored; the handlers for
// durations and errors take AdvertPlatform::Name instead.
void AdsAnalyticHandler::Handle(
    std::string sdk, GAAdAction adAction, GAAdType adType, std::string, AdPlacement adPlacement)
{
    CheckActionAndPublishAdditionalEventsIfNeeded(adAction);
    SendAnalytics(
        "Ads", {{"AdAction", adAction}, {"AdType", adType}, {"AdSdkName", sdk}, {"AdPlacement", adPlacement}});
}

void DurationAdsAnalyticHandler::Handle(
    GAAdAction adAction, GAAdType adType, std::string, AdPlacement adPlacement, std::int64_t duration)
{
    CheckActionAndPublishAdditionalEventsIfNeeded(adAction);
    SendAnalytics("AdsDuration",
        {{"AdAction", adAction}, {"AdType", adType}, {"AdSdkName", AdvertPlatform::Name}, {"AdPlacement", adPlacement},
            {"Duration", duration}});
}

void ErrorAdsAnalyticHandler::Handle(
    GAAdAction adAction, GAAdType adType, std::string, AdPlacement adPlacement, GAAdError noAdReason)
{
    CheckActionAndPublishAdditionalEventsIfNeeded(adAction);
    SendAnalytics("AdsError",
        {{"AdAction", adAction}, {"AdType", adType}, {"AdSdkName", AdvertPlatform::Name}, {"AdPlacement", adPlacement},
            {"NoAdReason", noAdReason}});
}

AdDesignAnalyticHandler::AdDesignAnalyticHandler(IAdvertisementHandler& advertisementHandler)
{
    // From here on the object reacts without Handle being called, so a reward is told only if the
    // object was constructed before it came.
    advertisementHandler.OnRewardedVideoRewardReceived.Add(this, &AdDesignAnalyticHandler::OnRewardCompleted);
    advertisementHandler.OnRewardedVideoRewardInterrupted.Add(this, &AdDesignAnalyticHandler::OnRewardInterrupted);
}

void AdDesignAnalyticHandler::OnRewardCompleted()
{
    SendAnalytics(EventId::AdClimed, {{"SubEventId", SubEventId::Reward}});
}

void AdDesignAnalyticHandler::OnRewardInterrupted()
{
    SendAnalytics(EventId::AdInterrapted, {{"SubEventId", SubEventId::Reward}});
}

void AdDesignAnalyticHandler::Handle(SubEventId subEvent1, std::string subEvent2)
{
    SendAnalytics(EventId::AdCountSession, {{"SubEventId", subEvent1}, {"SubEventId", subEvent2}});
}

void EventSourceAdImpressionAnalyticHandler::Handle(
    std::string adPlatform, std::string adSource, float adRevenue, std::string adUnitFormat, std::string adIdentifier)
{
    // The currency is fixed and nothing is converted, so adRevenue has to arrive in US dollars.
    SendAnalytics("ad_impression",
        {{"ad_platform", adPlatform}, {"ad_source", adSource}, {"ad_unit_name", adIdentifier},
            {"ad_format", adUnitFormat}, {"currency", "USD"}, {"adRevenue", adRevenue}});
}
