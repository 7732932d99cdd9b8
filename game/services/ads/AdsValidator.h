/*
 * Declares the questions put to a rule before an advert is shown, and the rule set that answers
 * them from remote configuration. Interstitials, banners and app adverts depend on a switch there;
 * both rewarded kinds pass.
 */
#pragma once

#include "engine/base/Implements.h"

class SessionDataHolder;
struct AdsConfig;
namespace ZelkGroup::Configs
{
    struct IConfigHolder;
}

// A rule that every advert asks first: false holds it back.
struct IAdsValidator
{
    virtual ~IAdsValidator() = default;
    // The rules share one signature, since AdMediationManager picks one by member pointer and puts
    // it to its validators.
    virtual bool InterstitialValidate() const = 0;
    virtual bool RewardedInterstitialValidate() const = 0;
    virtual bool RewardedValidate() const = 0;
    virtual bool BannerValidate() const = 0;
    virtual bool AppOpenValidate() const = 0;
    virtual bool AppReturnValidate() const = 0;
};

// The rules of remote configuration.
class AdsValidator : public Implements<IAdsValidator>
{
public:
    AdsValidator(ZelkGroup::Configs::IConfigHolder& configHolder, SessionDataHolder& sessionDataHolder);
    bool InterstitialValidate() const override;
    bool RewardedInterstitialValidate() const override { return true; }
    bool RewardedValidate() const override { return true; }
    bool BannerValidate() const override;
    bool AppOpenValidate() const override;
    bool AppReturnValidate() const override;

private:
    bool IsAllowed(bool AdsConfig::*isShown) const;

    // Held by reference, not owned: both holders must outlive the validator.
    ZelkGroup::Configs::IConfigHolder& _configHolder;
    SessionDataHolder& _sessionDataHolder;
};
