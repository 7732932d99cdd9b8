#pragma once

#include "game/data/DataHolder.h"

// Facts about the installation that survive a reset of progress.
struct GlobalData
{
    bool isFirstLaunch = false;
    bool privacyPolicyAccepted = false;
    int savesVersion = 0;
    int gameLaunchCount = 0;
    std::optional<std::string> lastPlayedDifficulty;
    std::optional<std::string> lastApplicationVersion;
    bool isTutorialActive = false;
    bool firstEntryRewardReceived = false;
    bool solarSystemSkinboxReceived = false;
    bool specialOfferFreeReceived = false;
    bool specialOfferPurchased = false;
    bool selectAdModeShowedAtLaunch = false;
    bool operator==(const GlobalData&) const = default;
};
BOOST_DESCRIBE_STRUCT(GlobalData, (),
    (isFirstLaunch, privacyPolicyAccepted, savesVersion, gameLaunchCount, lastPlayedDifficulty, lastApplicationVersion,
        isTutorialActive, firstEntryRewardReceived, solarSystemSkinboxReceived, specialOfferFreeReceived,
        specialOfferPurchased, selectAdModeShowedAtLaunch))

class GlobalDataHolder : public Extends<DataHolder<GlobalData>>
{
public:
    using Extends::Extends;
    static constexpr int CURRENT_SAVES_VERSION = 2;

protected:
    GlobalData CreateDefault() const override
    {
        GlobalData data;
        data.isFirstLaunch = true;
        data.savesVersion = CURRENT_SAVES_VERSION;
        return data;
    }
};
