#pragma once

#include "game/services/ads/IAdvertisementHandler.h"
#include "game/services/analytics/DesignEvents.h"

// What became of an advert, as the analytics service is told.
enum class GAAdAction
{
    Undefined = 0,
    Clicked = 1,
    Show = 2,
    FailedShow = 3,
    RewardReceived = 4,
    Request = 5,
    Loaded = 6
};
BOOST_DESCRIBE_ENUM(GAAdAction, Undefined, Clicked, Show, FailedShow, RewardReceived, Request, Loaded)

enum class GAAdType
{
    Undefined = 0,
    Video = 1,
    RewardedVideo = 2,
    Playable = 3,
    Interstitial = 4,
    OfferWall = 5,
    Banner = 6,
    AppOpen = 7,
    RewardedInterstitial = 8,
    AppReturn = 10
};
BOOST_DESCRIBE_ENUM(GAAdType, Undefined, Video, RewardedVideo, Playable, Interstitial, OfferWall, Banner, AppOpen,
    RewardedInterstitial, AppReturn)

enum class GAAdError
{
    Undefined,
    Unknown,
    Offline,
    NoFill,
    InternalError,
    InvalidRequest,
    UnableToPrecache
};
BOOST_DESCRIBE_ENUM(GAAdError, Undefined, Unknown, Offline, NoFill, InternalError, InvalidRequest, UnableToPrecache)

// The advert service's short name, action, kind, the name again, place.
struct IAdsAe : IAnalyticsEvent<std::string, GAAdAction, GAAdType, std::string, AdPlacement>
{
};
struct IAdDesignAe : IAnalyticsEvent<SubEventId, std::string> // how many of a kind were shown in this run
{
};
// The advert service's short name, who served the advert, revenue in dollars, format, advert unit.
struct IEventSourceAdImpressionAe : IAnalyticsEvent<std::string, std::string, float, std::string, std::string>
{
};
// Action, kind, the service's name, place; then how long it took, or what went wrong.
struct IDurationAdsAe : IAnalyticsEvent<GAAdAction, GAAdType, std::string, AdPlacement, std::int64_t>
{
};
struct IErrorAdsAe : IAnalyticsEvent<GAAdAction, GAAdType, std::string, AdPlacement, GAAdError>
{
};
