/*
 * Answers whether remote configuration lets an advert kind through. Each rule hands its own switch
 * of AdsConfig to IsAllowed, which reads the configuration afresh, so a changed switch counts from
 * the next question on.
 */
#include "game/services/ads/AdsValidator.h"

#include "game/data/configuration/ConfigHolderBase.h"
#include "game/data/records/SessionDataHolder.h"
#include "game/services/AdsConfig.h"

AdsValidator::AdsValidator(ZelkGroup::Configs::IConfigHolder& configHolder, SessionDataHolder& sessionDataHolder)
    : _configHolder(configHolder)
    , _sessionDataHolder(sessionDataHolder)
{
}

bool AdsValidator::InterstitialValidate() const { return IsAllowed(&AdsConfig::showInterstitial); }

bool AdsValidator::BannerValidate() const { return IsAllowed(&AdsConfig::showBanner); }

bool AdsValidator::AppOpenValidate() const { return IsAllowed(&AdsConfig::showAppOpenAd); }

bool AdsValidator::AppReturnValidate() const { return IsAllowed(&AdsConfig::showAppReturnAd); }

bool AdsValidator::IsAllowed(bool AdsConfig::*isShown) const
{
    AdsConfig config;
    _configHolder.Get(config);
    // With IosRequirement a switch that is on still gives false until isGameplayLoaded; under
    // other behaviours the switch decides alone.
    return config.*isShown
        && (config.adsBehaviour != AdsBehaviour::IosRequirement || _sessionDataHolder.Data().isGameplayLoaded);
}
