/*
 * Runs one timer coroutine that opens the hint popup when its target time has passed. A change
 * from a mediator makes that one the current quest and calls ResetTimer, which moves the target
 * and starts the routine, or drops it when no reminder is due.
 */
#include "game/quests/engine/QuestHintReminderFacade.h"

#include "game/services/ads/RewardedAdvert.h"
#include "game/ui/framework/WindowType.h"

QuestHintReminderFacade::QuestHintReminderFacade(::IWindowHandler& windowHandler,
    std::vector<IQuestHintStateMediator*> questHintMediators, SessionDataHolder& sessionDataHolder,
    GameScripts::Configs::IConfigHolder& configHolder, RewardedAdvert& rewardedAdvert)
    : _windowHandler(windowHandler)
    , _questHintMediators(std::move(questHintMediators))
    , _sessionDataHolder(sessionDataHolder)
    , _configHolder(configHolder)
    , _rewardedAdvert(rewardedAdvert)
{
    // Held as plain pointers, so the mediators must live until Dispose has unsubscribed from them.
    for (IQuestHintStateMediator* mediator : _questHintMediators)
        mediator->OnHintStateChanged.Add(this, &QuestHintReminderFacade::OnHintStateChanged);
}

void QuestHintReminderFacade::Dispose()
{
    for (IQuestHintStateMediator* mediator : _questHintMediators)
        mediator->OnHintStateChanged.Remove(this, &QuestHintReminderFacade::OnHintStateChanged);
}

void QuestHintReminderFacade::SetDisabled()
{
    // Set first, since ResetTimer reads it to decide whether the routine may go on.
    _sessionDataHolder.Data().questReminderPopupDisabled = true;
    ResetTimer();
}

void QuestHintReminderFacade::OnHintStateChanged(IQuestHintStateMediator& mediator)
{
    _currentQuest = &mediator;
    ResetTimer();
}

// Needs at least one interval, which the callers check. With delays 60 and 120, the reminder
// counts 0, 1 and 2 give 60, 120 and 120.
double QuestHintReminderFacade::GetDelay() const
{
    const std::vector<int> delays = _configHolder.QuestsConfigs().hintReminderPopupDelayIntervals;
    return delays[std::min(std::size_t(_currentDelayInterval), delays.size() - 1)];
}

double QuestHintReminderFacade::SecondsToWait() const
{
    return std::max(_timerTargetTime - FrameLoop::Current().GetClock().time,
        _rewardedAdvert.SecondsToWait(AdPlacement::detective_hint));
}

void QuestHintReminderFacade::ResetTimer()
{
    const QuestsConfigs configs = _configHolder.QuestsConfigs();
    if (!configs.hintReminderEnabled)
        return;
    if (!configs.hintReminderPopupDelayIntervals.empty() && !_sessionDataHolder.Data().questReminderPopupDisabled
        && _currentQuest != nullptr && _currentQuest->IsNextHintAvailable())
    {
        // A running routine isn't restarted: it reads the new target when it wakes.
        _timerTargetTime = FrameLoop::Current().GetClock().time + GetDelay();
        if (!_timerRoutine.has_value())
            _timerRoutine.emplace(RemindAgainAndAgain());
    }
    else if (_timerRoutine.has_value())
    {
        _timerRoutine->Drop();
        _timerRoutine.reset();
    }
}

Task<> QuestHintReminderFacade::RemindAgainAndAgain()
{
    for (;;)
    {
        // The target may move during the sleep: if it went from 60 to 90, waking at 60 leaves 30
        // more to wait.
        for (double rest; (rest = SecondsToWait()) > 0;)
            co_await Seconds(rest);
        _windowHandler.OpenWindow(WindowType::QuestHintPopup);
        ++_currentDelayInterval;
        if (_configHolder.QuestsConfigs().hintReminderPopupDelayIntervals.empty())
            co_return _timerRoutine.reset();
        // At least one second, or an interval of 0 could reopen the window without any pause.
        _timerTargetTime = FrameLoop::Current().GetClock().time + std::max(GetDelay(), 1.0);
    }
}
