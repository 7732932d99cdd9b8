#pragma once

#include "game/data/configuration/ProductPayout.h"

// What `QuestRewardWindow` opens with.
struct QuestRewardPopupData
{
    std::vector<ProductPayout> Payouts;
    std::function<void()> Callback; // once, when the window closes
};
