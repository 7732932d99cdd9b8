/*
 * Lets a developer run the daily bonus on a clock that can be pushed forward. Inject restores the
 * clock from the saved data, the buttons add seconds to it, and OnDestroy writes it back for the
 * next time. The saved `enable` flag governs all three: while it is off, the clock is neither
 * restored, moved nor saved here.
 */
#include "game/devtools/cheats/CheatDailyBonusTabView.h"

#include "game/devtools/cheats/CheatData.h"
#include "game/menu/dailybonus/DailyBonus.h"

REGISTER_COMPONENT(CheatDailyBonusTabView)

void CheatDailyBonusTabView::Inject(CheatsSaveDataHolder& saveDataHolder, CustomTimeRetriever& customTimeRetriever,
    DailyBonusProvider& dailyBonusProvider)
{
    _saveDataHolder = &saveDataHolder;
    _customTimeRetriever = &customTimeRetriever;
    _dailyBonusProvider = &dailyBonusProvider;
    const CheatDataDailyBonus& saved = saveDataHolder.Data().debugDailyBonus;
    if (saved.enable)
        customTimeRetriever.InitDebug(saved.startTime, saved.lastUpdateTime);
}

void CheatDailyBonusTabView::OnWake()
{
    TabView::OnWake();
    // The saved state is shown before the listener is added, so opening the page doesn't run
    // OnEnableDebugDailyBonus, which could reset the bonus.
    debugDailyBonus->SetOn(_saveDataHolder->Data().debugDailyBonus.enable, false);
    debugDailyBonus->changed.Add(this, &CheatDailyBonusTabView::OnEnableDebugDailyBonus);
    add1Day->clicked.Add(this, [this] { AddSeconds(86400); });
    add6Hours->clicked.Add(this, [this] { AddSeconds(21600); });
    add1Hour->clicked.Add(this, [this] { AddSeconds(3600); });
    addCustomSecondsButton->clicked.Add(this, &CheatDailyBonusTabView::AddCustomSeconds);
}

void CheatDailyBonusTabView::AddSeconds(int seconds)
{
    if (_saveDataHolder->Data().debugDailyBonus.enable)
        _customTimeRetriever->AddSeconds(seconds);
}

void CheatDailyBonusTabView::AddCustomSeconds()
{
    int seconds = 0;
    if (!_saveDataHolder->Data().debugDailyBonus.enable)
        return;
    if (!TryParse(addCustomSeconds->GetText(), seconds))
        return Log::Error("Seconds was not added, not valid input data!");
    AddSeconds(seconds);
}

void CheatDailyBonusTabView::OnEnableDebugDailyBonus(bool isOn)
{
    // Switching the debug clock off also resets the bonus, since its progress may rest on days
    // that were only added by hand.
    if (!isOn)
        _dailyBonusProvider->ResetDailyBonus();
    _saveDataHolder->Data().debugDailyBonus.enable = isOn;
}

void CheatDailyBonusTabView::OnFrame()
{
    const std::time_t time = _customTimeRetriever->GetTime();
    std::tm date = {};
    // The date is shown in UTC, not in the device's time zone: 86400 gives 1970-01-02 00:00:00.
    // That is 19 characters, well within the buffer.
    gmtime_r(&time, &date);
    char text[32] = {};
    std::strftime(text, sizeof(text), "%Y-%m-%d %H:%M:%S", &date);
    currentDate->SetText(text);
}

void CheatDailyBonusTabView::OnDestroy()
{
    // The holder is null if the page goes away without having been injected.
    if (_saveDataHolder == nullptr || !_saveDataHolder->Data().debugDailyBonus.enable)
        return;
    CheatDataDailyBonus& saved = _saveDataHolder->Data().debugDailyBonus;
    saved.startTime = _customTimeRetriever->GetTime(); // what has passed since its start counts, too
    saved.lastUpdateTime = _customTimeRetriever->LastUpdateTime();
}
