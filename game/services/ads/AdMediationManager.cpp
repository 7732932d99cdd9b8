#include "game/services/ads/AdMediationManager.h"

#include "engine/platform/Application.h"
#include "game/data/configuration/ConfigHolderBase.h"
#include "game/services/AdsConfig.h"
#include "game/services/ads/AdsValidator.h"
#include "game/ui/shell/InternetCheckerController.h"

AdMediationManager::AdMediationManager(IInternetStatus& internetStatus, std::vector<IAdsValidator*> adsValidators,
    ZelkGroup::Configs::IConfigHolder& configHolder, AdvertPlatform& platform)
    : _internetStatus(internetStatus)
    , _adsValidators(std::move(adsValidators))
    , _configHolder(configHolder)
    , _platform(platform)
{
}

Task<ConsentFlowShowStatus> AdMediationManager::TryShowConsentFlow()
{
    const AdvertConsent consent = co_await _platform.AskConsent();
    co_return consent == AdvertConsent::Obtained ? ConsentFlowShowStatus::Showed
        : consent == AdvertConsent::NotRequired  ? ConsentFlowShowStatus::NotRequired
                                                 : ConsentFlowShowStatus::NotShowed;
}

void AdMediationManager::InitializeAds()
{
    if (std::exchange(_initialized, true))
        return;
    _platform.completed.Add(this, [this](AdvertKind kind) { OnCompleted(kind); });
    _platform.closed.Add(this, [this](AdvertKind kind) { OnClosed(kind); });
    _platform.failedToShow.Add(this, [this](AdvertKind kind, const std::string&) { Interrupt(kind); });
    _platform.failedToLoad.Add(this,
        [this](AdvertKind kind, int, const std::string&)
        {
            if (kind == AdvertKind::Rewarded)
                OnRewardedLoadFailed.Raise();
        });
    _platform.Start();
}

bool AdMediationManager::CanShow(AdvertKind kind) const
{
    const Application* application = Application::Current();
    return _initialized && !_running && (application == nullptr || application->IsFocused())
        && _internetStatus.HasInternet() && _platform.IsReady(kind);
}

bool AdMediationManager::IsAllowed(bool (IAdsValidator::*rule)() const) const
{
    return std::all_of(_adsValidators.begin(), _adsValidators.end(),
        [rule](const IAdsValidator* validator) { return (validator->*rule)(); });
}

void AdMediationManager::ShowRewarded(AdPlacement, ::RewardedState rewardedType)
{
    if (!IsAllowed(&IAdsValidator::RewardedValidate) || !CanShow(AdvertKind::Rewarded))
        return;
    RewardedState = rewardedType;
    Start(AdvertKind::Rewarded);
}

Task<bool> AdMediationManager::ShowInterstitialAsync(AdPlacement placement)
{
    if (!IsAllowed(&IAdsValidator::InterstitialValidate) || !CanShow(AdvertKind::Interstitial)
        || IsBlackListed(placement))
        co_return false;
    _isInterstitialClosed = false;
    Start(AdvertKind::Interstitial);
    const Cancellation end = _end;
    co_await Until([end] { return end.IsCancelled(); });
    co_return _isInterstitialClosed;
}

void AdMediationManager::LoadAppOpenAd()
{
    if (IsAllowed(&IAdsValidator::AppOpenValidate))
        _platform.LoadAppOpen();
}

Task<> AdMediationManager::TryShowAppOpenAd()
{
    if (!IsAllowed(&IAdsValidator::AppOpenValidate) || !CanShow(AdvertKind::AppOpen))
        co_return;
    Start(AdvertKind::AppOpen);
    const Cancellation end = _end;
    co_await Until([end] { return end.IsCancelled(); });
}

void AdMediationManager::ShowBanner(AdPlacement placement, AdPosition position)
{
    if (!_initialized || !IsAllowed(&IAdsValidator::BannerValidate) || IsBlackListed(placement))
        return;
    using Position = AdvertPlatform::BannerPosition;
    _platform.bannerPosition = position == AdPosition::Top ? Position::TopCenter : Position::BottomCenter;
    _platform.SetBanner(true);
}

bool AdMediationManager::IsBlackListed(AdPlacement placement) const
{
    AdsConfig config;
    _configHolder.Get(config);
    const auto& names = config.blackListPlacements;
    return std::find(names.begin(), names.end(), Records::EnumToText(placement)) != names.end();
}

void AdMediationManager::Start(AdvertKind kind)
{
    _running = kind;
    _end = {};
    EndSilence(kind, _end);
    _platform.Show(kind);
}

bool AdMediationManager::End(AdvertKind kind)
{
    if (_running != kind)
        return false;
    _running.reset();
    _end.Cancel();
    return true;
}

void AdMediationManager::OnCompleted(AdvertKind kind)
{
    if (kind != AdvertKind::Rewarded)
        return;
    End(kind);
    _isRewardReceived = true;
    OnRewardedVideoRewardReceived.Raise();
}

void AdMediationManager::OnClosed(AdvertKind kind)
{
    if (kind == AdvertKind::Interstitial)
        _isInterstitialClosed = true;
    if (kind != AdvertKind::Rewarded || !std::exchange(_isRewardReceived, false))
        Interrupt(kind);
}

void AdMediationManager::Interrupt(AdvertKind kind)
{
    if (End(kind) && kind == AdvertKind::Rewarded)
        OnRewardedVideoRewardInterrupted.Raise();
}

Task<> AdMediationManager::EndSilence(AdvertKind kind, Cancellation end)
{
    for (int second = 0; second < secondsOfSilence; ++second)
    {
        co_await RealSeconds(1).Unless(end);
        if (end.IsCancelled())
            co_return;
    }
    Interrupt(kind);
}
