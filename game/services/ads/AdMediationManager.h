#pragma once

#include "engine/frame/Frame.h"
#include "engine/platform/AdvertPlatform.h"
#include "game/data/configuration/ConfigHolderBase.h"
#include "game/services/AdsConfig.h"
#include "game/services/ads/IAdvertisementHandler.h"
#include "game/services/ads/PremiumHolder.h"

class AnalyticProvider;
struct IAdsValidator;
struct IInternetStatus;
enum class GAAdAction;

// Shows the game's adverts on the advert service, and reports what becomes of them.
class AdMediationManager : public Implements<IAdvertisementHandler, ZelkGroup::Configs::IConfigObserver<AdsConfig>,
                               IDataObserver<PremiumData>>
{
public:
    AdMediationManager(PremiumHolder& premiumHolder, AnalyticProvider& analyticProvider,
        std::vector<IAdsValidator*> adsValidators, IInternetStatus& internetStatus,
        ZelkGroup::Configs::IConfigHolder& configHolder, AdvertPlatform& platform);

    Task<> RequestATTrackingStatus() override; // only another phone asks for that
    Task<ConsentFlowShowStatus> TryShowConsentFlow() override;
    void InitializeAds() override;
    void ShowRewardedInterstitial(AdPlacement placement, ::RewardedState rewardedType) override;
    int InterstitialShowedCount() const override { return _interstitialCount; }
    void ShowInterstitial(AdPlacement placement) override { ShowInterstitialAsync(placement); }
    Task<bool> ShowInterstitialAsync(AdPlacement placement) override;
    void ShowRewarded(AdPlacement placement, ::RewardedState rewardedType) override;
    void ShowBanner(AdPlacement placement, AdPosition position) override;
    void HideBanner() override;
    bool IsShowBanner() const override { return _isShowBanner; }
    bool IsShowInterstitial() const override { return _isInterstitialShowing; }
    bool IsShowRewarded() const override { return _isShowRewarded; }
    void LoadAppOpenAd() override;
    Task<> TryShowAppOpenAd(bool instant) override;
    void SetConfig1(const AdsConfig& config) override;
    void Update(const PremiumData& premium) override;

    // How long the service may say nothing. An advert that fills the screen stops the frames, and with them the count.
    int secondsOfSilence = 60; // about a rewarded one
    int secondsUntilInterstitial = 10; // the change of scene waits for it

private:
    bool IsAllowed(bool (IAdsValidator::*rule)() const) const;
    bool CanShowAd(AdPlacement placement) const;
    bool CanShowRewardedAd() const;
    void StartRewarded(AdPlacement placement, ::RewardedState rewardedType, bool isInterstitial);
    Task<bool> AwaitInterstitial();
    Task<> EndSilence(Cancellation end); // of the rewarded one
    bool EndRewarded(); // false: it had ended before
    void InterruptRewarded();
    void UpdateAppReturnAdsEnabled();

    void OnLoaded(AdvertKind kind);
    void OnFailedToLoad(AdvertKind kind);
    void OnShown(AdvertKind kind);
    void OnFailedToShow(AdvertKind kind);
    void OnCompleted(AdvertKind kind);
    void OnClosed(AdvertKind kind);
    void OnImpression(AdvertKind kind, const AdvertImpression& advert);
    void Count(AdvertKind kind);
    void Report(GAAdAction action, AdvertKind kind);

    PremiumHolder& _premiumHolder;
    AnalyticProvider& _analyticProvider;
    std::vector<IAdsValidator*> _adsValidators;
    IInternetStatus& _internetStatus;
    AdvertPlatform& _platform;
    AdsConfig _config;

    bool _initialized = false;
    int _interstitialCount = 0, _rewardedCount = 0, _bannerCount = 0, _appReturnCount = 0; // in this run
    bool _isInterstitialShowing = false, _isShowRewarded = false; // asked for, and not over
    Cancellation _interstitialEnd, _rewardedEnd;
    bool _rewardedInterstitial = false, _isRewardReceived = false; // of the rewarded one
    bool _isShowBanner = false, _appOpenShowed = false, _appOpenLoading = false;
    AdPlacement _adPlacement = AdPlacement::undefined, _bannerAdPlacement = AdPlacement::undefined;
};
