#pragma once

#include "engine/base/Implements.h"
#include "engine/platform/AdvertPlatform.h"
#include "game/services/ads/IAdvertisementHandler.h"

struct IInternetStatus;

// Shows rewarded adverts on the advert service.
class AdMediationManager : public Implements<IAdvertisementHandler>
{
public:
    AdMediationManager(IInternetStatus& internetStatus, AdvertPlatform& platform);

    void InitializeAds(); // before it every request is refused
    void ShowRewarded(AdPlacement placement, ::RewardedState rewardedType) override;
    bool IsShowRewarded() const override { return _isShowRewarded; }

private:
    void OnClosed();

    IInternetStatus& _internetStatus;
    AdvertPlatform& _platform;
    bool _initialized = false, _isShowRewarded = false, _isRewardReceived = false;
};
