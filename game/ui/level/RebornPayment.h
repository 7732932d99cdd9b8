#pragma once

#include "engine/frame/Frame.h"

class RewardedAdvert;
struct IApplesHolder;
struct IWindowHandler;

// How one pays for a revival, in each window that offers it: with apples, or by watching an advert.
class RebornPayment : public Object
{
public:
    RebornPayment(IWindowHandler& windowHandler, RewardedAdvert& rewardedAdvert, IApplesHolder& applesHolder)
        : _windowHandler(windowHandler)
        , _rewardedAdvert(rewardedAdvert)
        , _applesHolder(applesHolder)
    {
    }
    ~RebornPayment() override { Vanish(); } // while it still has what its tasks use
    void TakeApples(int price, const std::function<void()>& revive); // with too few another window opens
    // True: it has paid. What `isWanted` refuses by then pays for the next time.
    Task<bool> Watch(bool isInterstitial, std::function<bool()> isWanted);

private:
    IWindowHandler& _windowHandler;
    RewardedAdvert& _rewardedAdvert;
    IApplesHolder& _applesHolder;
};
