#pragma once

#include "engine/base/Implements.h"
#include "engine/frame/Frame.h"
#include "engine/platform/AdvertPlatform.h"
#include "game/services/ads/IAdvertisementHandler.h"

struct IAdsValidator;
struct IInternetStatus;
namespace ZelkGroup::Configs
{
    struct IConfigHolder;
}

// Shows the game's adverts on the advert service.
class AdMediationManager : public Implements<IAdvertisementHandler>
{
public:
    AdMediationManager(IInternetStatus& internetStatus, std::vector<IAdsValidator*> adsValidators,
        ZelkGroup::Configs::IConfigHolder& configHolder, AdvertPlatform& platform);

    Task<ConsentFlowShowStatus> TryShowConsentFlow() override;
    void InitializeAds() override;
    void ShowRewarded(AdPlacement placement, ::RewardedState rewardedType) override;
    bool IsShowRewarded() const override { return _running == AdvertKind::Rewarded; }
    bool IsShowInterstitial() const override { return _running == AdvertKind::Interstitial; }
    Task<bool> ShowInterstitialAsync(AdPlacement placement) override;
    void LoadAppOpenAd() override;
    Task<> TryShowAppOpenAd() override;
    void ShowBanner(AdPlacement placement, AdPosition position) override;
    void HideBanner() override { _platform.SetBanner(false); }
    bool IsShowBanner() const override { return _platform.isBannerVisible; }

    int secondsOfSilence = 60; // an advert that fills the screen stops the frames, and with them this count

private:
    bool IsAllowed(bool (IAdsValidator::*rule)() const) const;
    bool CanShow(AdvertKind kind) const;
    bool IsBlackListed(AdPlacement placement) const;
    void Start(AdvertKind kind);
    bool End(AdvertKind kind); // false: it had ended before
    void OnCompleted(AdvertKind kind);
    void OnClosed(AdvertKind kind);
    void Interrupt(AdvertKind kind);
    Task<> EndSilence(AdvertKind kind, Cancellation end);

    IInternetStatus& _internetStatus;
    std::vector<IAdsValidator*> _adsValidators;
    ZelkGroup::Configs::IConfigHolder& _configHolder;
    AdvertPlatform& _platform;
    std::optional<AdvertKind> _running;
    Cancellation _end; // of the one that runs
    bool _initialized = false, _isRewardReceived = false, _isInterstitialClosed = false;
};
