#pragma once

#include "engine/ui/Controls.h"
#include "game/services/ads/IAdvertisementHandler.h"

class NoInternetDisabler;
class NoInternetDisablerFactory;
class RewardedAdvert;

// On a button with a text: an offer for an advert. It pales while an advert runs, offline, and while its place rests
// after one, which it counts down.
class AdvertButton : public Component
{
public:
    AdvertButton();
    ~AdvertButton() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnFrame() override;

private:

    AdPlacement placement = AdPlacement::undefined;
    std::string term; // what it says when it can be pressed
    Ref<Button> _button;
    std::optional<std::pair<int, bool>> _shown; // seconds to wait, and whether another advert runs
    std::unique_ptr<NoInternetDisabler> _noInternetDisabler;
    Service<RewardedAdvert> _rewardedAdvert{this};
    Service<IAdvertisementHandler> _advertisementHandler{this};
    Service<NoInternetDisablerFactory> _noInternetDisablerFactory{this};
    BOOST_DESCRIBE_CLASS(AdvertButton, (), (), (), (placement, term))
};
