#pragma once

#include <string>
#include <vector>

struct SellSimilarSkinsPopupData
{
    std::vector<std::string> SkinNames; // ids, of house skins too
    int RewardApples = 0; // he has them already
};
