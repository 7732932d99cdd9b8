/*
 * Decides whether an advert may be shown, has AdvertPlatform show it, and turns the platform's
 * events into rewards, results, counts and analytics. InitializeAds must come first, as show
 * requests are turned down until then. A show method checks the rules, stores the placement and
 * its running state in members, and calls the platform. The event handlers read those members
 * later, so rewarded adverts and interstitials each run one at a time. Timeouts cover the case
 * that no closing event arrives.
 */
#include "game/services/ads/AdMediationManager.h"

#include "engine/platform/Application.h"
#include "game/services/InternetCheckerController.h"
#include "game/services/ads/AdsValidator.h"
#include "game/services/analytics/AdvertEvents.h"

namespace
{
    GAAdType TypeOf(AdvertKind kind)
    {
        switch (kind)
        {
            case AdvertKind::Interstitial:
                return GAAdType::Interstitial;
            case AdvertKind::Rewarded:
                return GAAdType::RewardedVideo;
            case AdvertKind::Banner:
                return GAAdType::Banner;
            case AdvertKind::AppReturn:
                return GAAdType::AppReturn;
            case AdvertKind::AppOpen:
                return GAAdType::AppOpen;
        }
        return GAAdType::Undefined;
    }

    const char* FormatOf(AdvertKind kind)
    {
        switch (kind)
        {
            case AdvertKind::Interstitial:
                return "INTERSTITIAL";
            case AdvertKind::Rewarded:
                return "REWARDED_VIDEO";
            case AdvertKind::Banner:
                return "BANNER";
            case AdvertKind::AppReturn:
                return "APP_RETURN";
            case AdvertKind::AppOpen:
                return "APP_OPEN_VIDEO";
        }
        return "";
    }

    AdvertPlatform::BannerPosition ToSdkAdPosition(AdPosition position)
    {
        using Position = AdvertPlatform::BannerPosition;
        switch (position)
        {
            case AdPosition::Top:
                return Position::TopCenter;
            case AdPosition::Bottom:
                return Position::BottomCenter;
            case AdPosition::TopLeft:
                return Position::TopLeft;
            case AdPosition::TopRight:
                return Position::TopRight;
            case AdPosition::BottomLeft:
                return Position::BottomLeft;
            case AdPosition::BottomRight:
                return Position::BottomRight;
            // A centred banner is passed on as Undefined, like a value outside the enum.
            case AdPosition::Center:
                break;
        }
        return Position::Undefined;
    }

    // Seconds with frames in them: while an advert fills the screen there are none.
    Task<> PassSeconds(Object&, int seconds, Cancellation end)
    {
        // Counted in steps of one second, so that a stretch without frames uses up one step at
        // most. After an advert that stops the frames for 30 seconds the count has moved by one,
        // not by 30.
        for (int second = 0; second < seconds && !end.IsCancelled(); ++second)
            co_await RealSeconds(1).Unless(end);
    }
}

AdMediationManager::AdMediationManager(PremiumHolder& premiumHolder, AnalyticProvider& analyticProvider,
    std::vector<IAdsValidator*> adsValidators, IInternetStatus& internetStatus,
    ZelkGroup::Configs::IConfigHolder& configHolder, AdvertPlatform& platform)
    : _premiumHolder(premiumHolder)
    , _analyticProvider(analyticProvider)
    , _adsValidators(std::move(adsValidators))
    , _internetStatus(internetStatus)
    , _platform(platform)
{
    // Attached last, when the members are set. Config or premium data that arrives before
    // InitializeAds is harmless, since UpdateAppReturnAdsEnabled does nothing until then.
    configHolder.Attach(*this);
    premiumHolder.Attach(*this);
}

Task<> AdMediationManager::RequestATTrackingStatus() { co_return; }

Task<ConsentFlowShowStatus> AdMediationManager::TryShowConsentFlow()
{
    const AdvertConsent consent = co_await _platform.AskConsent();
    Log::Information("Consent flow completed with status: " + Records::EnumToText(consent));
    // Where consent isn't required, the platform is told that it is given. Any other answer than
    // these two counts as no consent.
    _platform.SetUserConsent(consent == AdvertConsent::Obtained || consent == AdvertConsent::NotRequired);
    co_return consent == AdvertConsent::Obtained ? ConsentFlowShowStatus::Showed
        : consent == AdvertConsent::NotRequired  ? ConsentFlowShowStatus::NotRequired
                                                 : ConsentFlowShowStatus::NotShowed;
}

void AdMediationManager::InitializeAds()
{
    // A second call would add each handler twice, and adverts would be counted and rewarded
    // double.
    if (std::exchange(_initialized, true))
        return;
    _platform.SetLoadingMode(_config.loadingMode);
    Log::Information("Adverts load in the mode " + _platform.GetLoadingMode());
    // The handlers are added before Start, so that no early event is lost.
    _platform.loaded.Add(this, &AdMediationManager::OnLoaded);
    _platform.failedToLoad.Add(this, [this](AdvertKind kind, int, const std::string&) { OnFailedToLoad(kind); });
    _platform.shown.Add(this, &AdMediationManager::OnShown);
    _platform.failedToShow.Add(this, [this](AdvertKind kind, const std::string&) { OnFailedToShow(kind); });
    _platform.clicked.Add(this, [this](AdvertKind kind) { Report(GAAdAction::Clicked, kind); });
    _platform.completed.Add(this, &AdMediationManager::OnCompleted);
    _platform.closed.Add(this, &AdMediationManager::OnClosed);
    _platform.impression.Add(this, &AdMediationManager::OnImpression);
    _platform.Start({{"data_processing_options", "LDU"}});
    // Makes up for the updates that were ignored while _initialized was false.
    UpdateAppReturnAdsEnabled();
    if (Application* game
        = Application::Current()) // the rules may have changed: a level is there, premium days are over
        game->paused.Add(this, [this](bool) { UpdateAppReturnAdsEnabled(); });
}

// The loading mode is read in InitializeAds alone, so a config that comes later doesn't change it.
void AdMediationManager::SetConfig1(const AdsConfig& config)
{
    _config = config;
    UpdateAppReturnAdsEnabled();
}

void AdMediationManager::Update(const PremiumData&) { UpdateAppReturnAdsEnabled(); }

// This class never asks for a return advert itself, it only switches them on or off in the
// platform. So the switch has to be set again whenever one of the three conditions may have
// changed.
void AdMediationManager::UpdateAppReturnAdsEnabled()
{
    if (_initialized)
        _platform.SetReturnAdverts(
            _config.appReturnAdsEnabled && IsAllowed(&IAdsValidator::AppReturnValidate) && !_premiumHolder.NoAds());
}

// Takes the rule as a pointer to a member function and asks each validator. One refusal is enough
// to forbid, and with no validators everything is allowed.
bool AdMediationManager::IsAllowed(bool (IAdsValidator::*rule)() const) const
{
    return std::all_of(_adsValidators.begin(), _adsValidators.end(),
        [rule](const IAdsValidator* validator) { return (validator->*rule)(); });
}

// The conditions of a rewarded advert, and two more that rewarded ones are free of: premium and
// the blacklist. The list holds the names of the enum values, so renaming a placement in code
// breaks its entry.
bool AdMediationManager::CanShowAd(AdPlacement placement) const
{
    return CanShowRewardedAd() && !_premiumHolder.NoAds() && !_config.BlackListContains(Records::EnumToText(placement));
}

bool AdMediationManager::CanShowRewardedAd() const
{
    const Application* application = Application::Current();
    // Without an Application object the focus isn't tested.
    return _initialized && (application == nullptr || application->IsFocused()) && _internetStatus.HasInternet();
}

void AdMediationManager::ShowRewarded(AdPlacement placement, ::RewardedState rewardedType)
{
    if (IsAllowed(&IAdsValidator::RewardedValidate))
        StartRewarded(placement, rewardedType, false);
}

// Shows the same kind of advert as ShowRewarded. Only the validator rule and the pair of signals
// differ.
void AdMediationManager::ShowRewardedInterstitial(AdPlacement placement, ::RewardedState rewardedType)
{
    if (IsAllowed(&IAdsValidator::RewardedInterstitialValidate))
        StartRewarded(placement, rewardedType, true);
}

// One at a time: a second one would take the first one's tag, and with it the reward.
void AdMediationManager::StartRewarded(AdPlacement placement, ::RewardedState rewardedType, bool isInterstitial)
{
    // A refusal is silent: neither the received nor the interrupted signal follows.
    if (!CanShowRewardedAd() || _isShowRewarded || !_platform.IsReady(AdvertKind::Rewarded))
        return;
    _adPlacement = placement;
    RewardedState = rewardedType;
    _rewardedInterstitial = isInterstitial;
    _isShowRewarded = true;
    // The old one was cancelled when the last advert ended, and with it EndSilence would stop at
    // once. All state is in place before Show, in case the platform answers from within the call.
    _rewardedEnd = {};
    EndSilence(_rewardedEnd);
    _platform.Show(AdvertKind::Rewarded);
}

// If the platform reports no end within secondsOfSilence, the advert counts as interrupted.
// Otherwise _isShowRewarded would stay set and block later ones.
Task<> AdMediationManager::EndSilence(Cancellation end)
{
    co_await PassSeconds(*this, secondsOfSilence, end);
    if (!end.IsCancelled())
        InterruptRewarded();
}

// True only for the first call after a start. When a failure is followed by a close, the failure
// raises the interrupted signal and the close finds nothing left to end.
bool AdMediationManager::EndRewarded()
{
    _rewardedEnd.Cancel();
    return std::exchange(_isShowRewarded, false);
}

void AdMediationManager::InterruptRewarded()
{
    if (EndRewarded())
        (_rewardedInterstitial ? OnRewardedInterstitialRewardInterrupted : OnRewardedVideoRewardInterrupted).Raise();
}

Task<bool> AdMediationManager::ShowInterstitialAsync(AdPlacement placement)
{
    if (!IsAllowed(&IAdsValidator::InterstitialValidate) || _isInterstitialShowing || !CanShowAd(placement))
        co_return false;
    _adPlacement = placement;
    if (!_platform.IsReady(AdvertKind::Interstitial))
        co_return false;
    co_return co_await AwaitInterstitial();
}

// True only if the advert was shown and then ended. Say the count is 4: OnShown makes it 5,
// OnClosed cancels the wait, and the result is true. A failure cancels too but leaves 4, so it
// gives false, as does a wait that runs out.
Task<bool> AdMediationManager::AwaitInterstitial()
{
    const int count = _interstitialCount;
    const Cancellation end;
    _isInterstitialShowing = true;
    // Set before Show, because the handlers cancel the wait through this member.
    _interstitialEnd = end;
    _platform.Show(AdvertKind::Interstitial);
    co_await PassSeconds(*this, secondsUntilInterstitial, end);
    _isInterstitialShowing = false;
    co_return end.IsCancelled() && _interstitialCount > count;
}

void AdMediationManager::ShowBanner(AdPlacement placement, AdPosition position)
{
    if (!IsAllowed(&IAdsValidator::BannerValidate) || !CanShowAd(placement))
        return;
    // Kept apart from _adPlacement, since a banner can stay while other adverts come and go, and
    // its reports need their own placement.
    _bannerAdPlacement = placement;
    _isShowBanner = true;
    // Set before the banner is switched on, so that it appears in the right place.
    _platform.bannerPosition = ToSdkAdPosition(position);
    _platform.SetBanner(true);
}

void AdMediationManager::HideBanner()
{
    _isShowBanner = false;
    _platform.SetBanner(false);
}

void AdMediationManager::LoadAppOpenAd()
{
    // OnLoaded or OnFailedToLoad clears the flag. Until then further requests are ignored.
    if (_initialized && !std::exchange(_appOpenLoading, true))
        _platform.LoadAppOpen();
}

// Shows at most one opening advert. An instant call doesn't start a load: it takes what is ready,
// waits for a load under way, or falls back to an interstitial. A call that isn't instant loads
// one if need be.
Task<> AdMediationManager::TryShowAppOpenAd(bool instant)
{
    constexpr AdPlacement placement = AdPlacement::scene_load;
    if (!IsAllowed(&IAdsValidator::AppOpenValidate) || _appOpenShowed || _isInterstitialShowing
        || !CanShowAd(placement))
        co_return;
    const bool canLoad = !instant || _appOpenLoading;
    if (!_platform.IsReady(AdvertKind::AppOpen) && canLoad)
    {
        LoadAppOpenAd();
        constexpr int longestWait = 15; // the game hasn't begun yet
        // A configured 20 seconds becomes 15, while 5 stays 5. A failed load ends the wait early.
        const double end = FrameLoop::Current().GetClock().realTime + std::min(_config.appOpenShowTimeout, longestWait);
        co_await Until([this, end] { return !_appOpenLoading || FrameLoop::Current().GetClock().realTime >= end; });
    }
    // A call that isn't instant uses up the chance even if nothing is ready. An instant one leaves
    // it open unless it shows something below.
    _appOpenShowed = !instant; // the last chance
    if (_platform.IsReady(AdvertKind::AppOpen))
    {
        _appOpenShowed = true;
        _adPlacement = placement;
        _platform.Show(AdvertKind::AppOpen);
    }
    else if (!canLoad && IsAllowed(&IAdsValidator::InterstitialValidate) && _platform.IsReady(AdvertKind::Interstitial))
    {
        _appOpenShowed = true;
        _adPlacement = placement;
        co_await AwaitInterstitial();
    }
}

// Clearing _appOpenLoading, here or in OnFailedToLoad, ends the wait in TryShowAppOpenAd.
void AdMediationManager::OnLoaded(AdvertKind kind)
{
    if (kind == AdvertKind::AppOpen)
        _appOpenLoading = false;
    else if (kind == AdvertKind::Banner)
        Count(kind);
    if (kind != AdvertKind::AppOpen)
        Report(GAAdAction::Loaded, kind);
}

void AdMediationManager::OnFailedToLoad(AdvertKind kind)
{
    if (kind == AdvertKind::AppOpen)
        _appOpenLoading = false;
    else if (kind == AdvertKind::Rewarded)
        OnRewardedLoadFailed.Raise();
    else if (kind == AdvertKind::Banner)
        Report(GAAdAction::FailedShow, kind);
}

void AdMediationManager::OnShown(AdvertKind kind)
{
    // Count would book an opening advert as a return advert, its last case.
    if (kind != AdvertKind::AppOpen)
        Count(kind);
    Report(GAAdAction::Show, kind);
}

void AdMediationManager::OnFailedToShow(AdvertKind kind)
{
    Report(GAAdAction::FailedShow, kind);
    if (kind == AdvertKind::Interstitial)
        _interstitialEnd.Cancel();
    else if (kind == AdvertKind::Rewarded)
        InterruptRewarded();
}

void AdMediationManager::OnCompleted(AdvertKind kind)
{
    if (kind != AdvertKind::Rewarded)
        return;
    // Ends the silence timer before the reward goes out, so it can't report an interruption
    // afterwards. The flag set next tells OnClosed that the close to come is a normal one.
    EndRewarded();
    _isRewardReceived = true;
    (_rewardedInterstitial ? OnRewardedInterstitialRewardReceived : OnRewardedVideoRewardReceived).Raise();
    Report(GAAdAction::RewardReceived, kind);
}

void AdMediationManager::OnClosed(AdvertKind kind)
{
    if (kind == AdvertKind::Rewarded)
    {
        // Closed without a reward means interrupted. The flag is reset in the same step, ready for
        // the next advert.
        if (!std::exchange(_isRewardReceived, false))
            InterruptRewarded();
        return;
    }
    if (kind == AdvertKind::Interstitial)
        _interstitialEnd.Cancel();
    if (kind != AdvertKind::AppOpen)
        Report(GAAdAction::RewardReceived, kind);
    if (kind == AdvertKind::Interstitial)
        OnInterstitialClosed.Raise();
}

void AdMediationManager::OnImpression(AdvertKind kind, const AdvertImpression& advert)
{
    // Adverts without a known price aren't reported.
    if (_config.analyticsEnabled && advert.isPriceKnown)
        _analyticProvider.GetEvent<IEventSourceAdImpressionAe>().Publish(
            AdvertPlatform::Name, advert.network, float(advert.revenue), FormatOf(kind), advert.unit);
}

void AdMediationManager::Count(AdvertKind kind)
{
    const auto [count, event] = kind == AdvertKind::Interstitial
        ? std::pair(&_interstitialCount, SubEventId::Interstitial)
        : kind == AdvertKind::Rewarded ? std::pair(&_rewardedCount, SubEventId::Reward)
        : kind == AdvertKind::Banner   ? std::pair(&_bannerCount, SubEventId::Banner)
                                       : std::pair(&_appReturnCount, SubEventId::AppReturn);
    // Counted even with analytics off, because AwaitInterstitial compares this number.
    ++*count;
    if (!_config.analyticsEnabled)
        return;
    // With 3 interstitials, 2 banners and 1 rewarded advert so far, another rewarded one sends 2
    // for its kind and 7 for all.
    const int all = _rewardedCount + _bannerCount + _interstitialCount + _appReturnCount;
    _analyticProvider.GetEvent<IAdDesignAe>().Publish(event, std::to_string(*count));
    _analyticProvider.GetEvent<IAdDesignAe>().Publish(SubEventId::Any, std::to_string(all));
}

void AdMediationManager::Report(GAAdAction action, AdvertKind kind)
{
    if (!_config.analyticsEnabled)
        return;
    // An advert other than a banner loads before anyone asks for it, so _adPlacement would still
    // name an earlier one. Return adverts have no placement at all.
    const bool hasPlacement
        = kind != AdvertKind::AppReturn && (action != GAAdAction::Loaded || kind == AdvertKind::Banner);
    const AdPlacement placement = !hasPlacement ? AdPlacement::undefined
        : kind == AdvertKind::Banner            ? _bannerAdPlacement
                                                : _adPlacement;
    _analyticProvider.GetEvent<IAdsAe>().Publish(
        AdvertPlatform::Name, action, TypeOf(kind), AdvertPlatform::Name, placement);
}
