/*
 * Settles a revival either with golden apples or with an advert. Both ways leave the reviving to
 * the caller: one calls `revive`, the other returns whether it was paid.
 */
#include "game/ui/level/RebornPayment.h"

#include "game/data/records/ApplesHolder.h"
#include "game/services/ads/RewardedAdvert.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

void RebornPayment::TakeApples(int price, const std::function<void()>& revive)
{
    // A balance equal to the price is enough: with a price of 5, 5 apples pay and 4 open the other
    // window.
    if (_applesHolder.GetGoldenApplesCount() < price)
        return _windowHandler.OpenWindow(WindowType::PopupNotEnoughApples);
    revive();
    _applesHolder.ReduceGoldenApples(price, Analytics::ItemType::Play, Analytics::ItemId::StopNeighbour);
}

Task<bool> RebornPayment::Watch(bool isInterstitial, std::function<bool()> isWanted)
{
    const auto watch = isInterstitial ? &RewardedAdvert::WatchInterstitial : &RewardedAdvert::Watch;
    if (!co_await (_rewardedAdvert.*watch)(*this, AdPlacement::player_reborn, RewardedState::Reborn))
        co_return false;
    // Asked after the advert, since the wish for a revival may have gone while it ran.
    if (isWanted())
        co_return true;
    _rewardedAdvert.Keep(AdPlacement::player_reborn);
    co_return false;
}
