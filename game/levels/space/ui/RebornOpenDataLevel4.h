#pragma once

#include <functional>

// What a revival was paid with.
enum class RebornType
{
    None = 0,
    Ads = 1,
    Apple = 2
};

// What the ship's reborn popups are opened with.
struct RebornOpenDataLevel4
{
    std::function<void()> OnOpenAdditional;
    std::function<void()> OnTimeOutReplaceBase; // instead of the level's restart; of `PopupRebornLevel4V2` only
    std::function<void(RebornType)> OnTimeOutCanceledAdditional; // the ship flies on
};
