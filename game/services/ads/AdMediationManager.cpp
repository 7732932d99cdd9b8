#include "game/services/ads/AdMediationManager.h"

#include "engine/platform/Application.h"
#include "game/ui/shell/InternetCheckerController.h"

AdMediationManager::AdMediationManager(IInternetStatus& internetStatus, AdvertPlatform& platform)
    : _internetStatus(internetStatus)
    , _platform(platform)
{
}

void AdMediationManager::InitializeAds()
{
    if (_initialized)
        return;
    _initialized = true;
    _platform.completed.Add(this,
        [this](AdvertKind kind)
        {
            if (kind != AdvertKind::Rewarded)
                return;
            _isShowRewarded = false;
            _isRewardReceived = true;
            OnRewardedVideoRewardReceived.Raise();
        });
    _platform.closed.Add(this,
        [this](AdvertKind kind)
        {
            if (kind == AdvertKind::Rewarded)
                OnClosed();
        });
    _platform.failedToShow.Add(this,
        [this](AdvertKind kind, const std::string&)
        {
            if (kind != AdvertKind::Rewarded)
                return;
            _isShowRewarded = false;
            OnRewardedVideoRewardInterrupted.Raise();
        });
    _platform.failedToLoad.Add(this,
        [this](AdvertKind kind, int, const std::string&)
        {
            if (kind == AdvertKind::Rewarded)
                OnRewardedLoadFailed.Raise();
        });
    _platform.Start();
}

void AdMediationManager::ShowRewarded(AdPlacement, ::RewardedState rewardedType)
{
    const Application* application = Application::Current();
    if (application != nullptr && !application->IsFocused())
        return;
    if (!_initialized || !_internetStatus.HasInternet() || !_platform.IsReady(AdvertKind::Rewarded))
        return;
    RewardedState = rewardedType;
    _isShowRewarded = true;
    _platform.Show(AdvertKind::Rewarded);
}

void AdMediationManager::OnClosed()
{
    _isShowRewarded = false;
    if (!std::exchange(_isRewardReceived, false))
        OnRewardedVideoRewardInterrupted.Raise();
}
