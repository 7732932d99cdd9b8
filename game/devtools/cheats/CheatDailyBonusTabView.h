/*
 * Declares the page that shows and advances the bonus clock. It owns neither the clock nor the
 * saved data, but works on both through pointers it is given.
 */
#pragma once

#include "engine/ui/TextField.h"
#include "game/devtools/cheats/TabView.h"

class CheatsSaveDataHolder;
class CustomTimeRetriever;
class DailyBonusProvider;

// Puts the clock of the daily bonus forward.
class CheatDailyBonusTabView : public TabView
{
public:
    // Must come before OnWake and OnFrame, which use the pointers without checking them.
    void Inject(CheatsSaveDataHolder& saveDataHolder, CustomTimeRetriever& customTimeRetriever,
        DailyBonusProvider& dailyBonusProvider);
    void OnWake() override;
    void OnFrame() override;
    // Still writes to the holder and reads the clock, so both must outlive the page.
    void OnDestroy() override;

private:
    void AddSeconds(int seconds);
    void AddCustomSeconds();
    void OnEnableDebugDailyBonus(bool isOn);

    Ref<Toggle> debugDailyBonus;
    Ref<Text> currentDate;
    Ref<Button> add1Day, add6Hours, add1Hour;
    Ref<TextField> addCustomSeconds;
    Ref<Button> addCustomSecondsButton;
    CheatsSaveDataHolder* _saveDataHolder = nullptr;
    CustomTimeRetriever* _customTimeRetriever = nullptr;
    DailyBonusProvider* _dailyBonusProvider = nullptr;
    BOOST_DESCRIBE_CLASS(CheatDailyBonusTabView, (TabView), (), (),
        (debugDailyBonus, currentDate, add1Day, add6Hours, add1Hour, addCustomSeconds, addCustomSecondsButton))
};
