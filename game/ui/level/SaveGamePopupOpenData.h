#pragma once

#include "game/level/props/SaveGameConfig.h"

#include <functional>

// What a save terminal tells its window.
struct SaveGamePopupOpenData
{
    ::AdsType AdsType = ::AdsType::Interstitial;
    float RewardedDelay = 0, InterstitialDelay = 0; // seconds until the save button is free
    float PlayTime = 0; // seconds since the last save
    std::function<void()> OnSave; // the button was pressed
};
