#pragma once

#include "game/ui/framework/WindowTypeName.h"

// When an offer may come.
enum class OfferPlaces
{
    None = 0,
    FirstStartMainMenu = 1,
    StartMainMenu = 2,
    AfterLoadLevel = 3,
    AfterReborn = 4,
    LoadingScreen = 5,
    Notification = 6
};
BOOST_DESCRIBE_ENUM(
    OfferPlaces, None, FirstStartMainMenu, StartMainMenu, AfterLoadLevel, AfterReborn, LoadingScreen, Notification)

struct OfferWeight
{
    std::string Key; // the product
    int Value = 0;
    bool operator==(const OfferWeight&) const = default;
};
BOOST_DESCRIBE_STRUCT(OfferWeight, (), (Key, Value))

struct OfferPlaceConfig
{
    bool enable = false;
    std::vector<OfferWeight> availableProducts;
    int frequencyShow = 0; // every so many occasions; 0: never
    int amountShow = 0; // windows, one after another
    bool setPause = false;
    bool operator==(const OfferPlaceConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(OfferPlaceConfig, (), (enable, availableProducts, frequencyShow, amountShow, setPause))

// Level 0 always takes part; of the others, only the first one that has something to offer.
struct OfferLevel
{
    std::vector<std::string> productIds;
    bool operator==(const OfferLevel&) const = default;
};
BOOST_DESCRIBE_STRUCT(OfferLevel, (), (productIds))

struct OfferConfig
{
    std::string productId;
    std::string relatedShopItemId; // the second product of a double offer
    std::string popupPrefabName; // the template that shows it
    WindowType customWindowType{}; // Undefined: BaseOfferPopup
    bool operator==(const OfferConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(OfferConfig, (), (productId, relatedShopItemId, popupPrefabName, customWindowType))

// Offers that come by themselves: remote configuration.
struct OffersConfig
{
    bool correctParseMarker = false;
    std::map<std::string, OfferPlaceConfig> places; // by the place's name
    std::vector<OfferLevel> levels;
    std::vector<OfferConfig> offers;
    std::vector<std::string> disableOnPlatforms; // "Linux"
    int hoursDelay = 0; // after a purchase
    bool operator==(const OffersConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(OffersConfig, (), (correctParseMarker, places, levels, offers, disableOnPlatforms, hoursDelay))

// What every offer's window opens with.
struct OfferWindowOpenData
{
    std::string ProductId;
    bool IsTopWindow = false; // above everything, the loading screen included
    bool SetPause = false;
};
