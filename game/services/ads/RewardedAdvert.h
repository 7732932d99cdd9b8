#pragma once

#include "engine/frame/Frame.h"
#include "game/services/ads/IAdvertisementHandler.h"

// Goods for an advert: asks for one and tells whether it has paid.
class RewardedAdvert : public Object
{
public:
    explicit RewardedAdvert(IAdvertisementHandler& advertisementHandler);

    // Answers once. Refused, broken off, failed or silent for too long: false; so is a second request meanwhile.
    // A window that closes drops its own waits: await this in something that outlives it, so that what was paid for
    // is given.
    Task<bool> Watch(AdPlacement placement, RewardedState feature);

    int secondsOfSilence = 60; // an advert that fills the screen stops the frames, and with them this count

private:
    void Answer(bool isPaid);

    IAdvertisementHandler& _advertisementHandler;
    RewardedState _feature = RewardedState::Undefined;
    Cancellation _silence;
    bool _isWatching = false, _isPaid = false;
};
