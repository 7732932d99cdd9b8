#include "game/services/ads/RewardedAdvert.h"

RewardedAdvert::RewardedAdvert(IAdvertisementHandler& advertisementHandler)
    : _advertisementHandler(advertisementHandler)
{
    _advertisementHandler.OnRewardedVideoRewardReceived.Add(this, [this] { Answer(true); });
    _advertisementHandler.OnRewardedVideoRewardInterrupted.Add(this, [this] { Answer(false); });
}

Task<bool> RewardedAdvert::Watch(AdPlacement placement, RewardedState feature)
{
    if (_isWatching)
        co_return false;
    _isPaid = false;
    _silence = {};
    _feature = feature;
    _isWatching = true;
    _advertisementHandler.ShowRewarded(placement, feature);
    if (_advertisementHandler.IsShowRewarded())
        for (int second = 0; second < secondsOfSilence && !_silence.IsCancelled(); ++second)
            co_await RealSeconds(1).Unless(_silence);
    _isWatching = false;
    co_return _isPaid;
}

void RewardedAdvert::Answer(bool isPaid)
{
    if (!_isWatching || _silence.IsCancelled() || _advertisementHandler.RewardedState != _feature)
        return;
    _isPaid = isPaid;
    _advertisementHandler.RewardedState = RewardedState::Undefined;
    _silence.Cancel();
}
