#include "game/levels/analytics/QuestHandlers.h"

#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/services/analytics/AnalyticHelpers.h"
#include "game/services/analytics/SendAnalytics.h"

QuestArcTaskHandler::QuestArcTaskHandler(
    QuestTaskStatusHolder& questTaskStatusHolder, DifficultyDataHolder& difficultyDataHolder)
    : _difficultyValue(AnalyticsDifficultyHelper::ToAnalyticsData(difficultyDataHolder.GetCurrentDifficultyMode()))
    , _questTaskStatusHolder(questTaskStatusHolder)
{
}

void QuestArcTaskHandler::Update(int, const QuestTaskStatuses& tasks)
{
    for (const auto& each : tasks.data)
        if (each.status == TaskStatus::Active)
            OnActive(each.id);
        else if (each.status == TaskStatus::Complete)
            OnComplete(each.id);
}

void QuestArcTaskStartProgressAnalyticHandler::Handle(std::string difficulty, std::string taskId)
{
    SendAnalytics("QuestArcProgress",
        {{"Status", GAProgressionStatus::Start}, {"QuestId", "QuestArcTaskStart"}, {"Difficulty", difficulty},
            {"TaskId", taskId}});
}

void QuestArcTaskStartProgressAnalyticHandler::OnActive(TaskId task)
{
    if (_reportedTasks.insert(task).second)
        Handle(_difficultyValue, Records::EnumToText(task));
}

void QuestArcTaskCompleteProgressAnalyticHandler::Handle(
    std::string difficulty, std::string taskId, std::int64_t elapsedTime)
{
    SendAnalytics("QuestArcProgress",
        {{"Status", GAProgressionStatus::Complete}, {"QuestId", "QuestArcTaskComplete"}, {"Difficulty", difficulty},
            {"TaskId", taskId}, {"Duration", AnalyticTime::WholeSeconds(elapsedTime)}});
}

void QuestArcTaskCompleteProgressAnalyticHandler::OnActive(TaskId task)
{
    _questTasksStartTime.try_emplace(task, AnalyticTime::Now());
}

void QuestArcTaskCompleteProgressAnalyticHandler::OnComplete(TaskId task)
{
    if (const auto started = _questTasksStartTime.extract(task))
        Handle(_difficultyValue, Records::EnumToText(task), AnalyticTime::Now() - started.mapped());
}

void QuestArcTaskFailProgressAnalyticHandler::Handle(std::string difficulty, std::string taskId)
{
    SendAnalytics("QuestArcProgress",
        {{"Status", GAProgressionStatus::Fail}, {"QuestId", "QuestArcTaskFail"}, {"Difficulty", difficulty},
            {"TaskId", taskId}});
}

void QuestArcTaskFailProgressAnalyticHandler::Dispose()
{
    Extends::Dispose();
    for (const TaskId each : _startedTasks)
        Handle(_difficultyValue, Records::EnumToText(each));
}

QuestArcCompleteDesignAnalyticHandler::QuestArcCompleteDesignAnalyticHandler(QuestStatusHolder& questStatusHolder)
    : _questStatusHolder(questStatusHolder)
{
    questStatusHolder.Attach(*this);
}

void QuestArcCompleteDesignAnalyticHandler::Handle(std::string questId, std::int64_t elapsedTime)
{
    SendAnalytics("QuestArcProgress",
        {{"QuestId", questId}, {"Duration", std::to_string(AnalyticTime::WholeSeconds(elapsedTime))}});
}

void QuestArcCompleteDesignAnalyticHandler::Update(int questId, const QuestStatus& status)
{
    if (status == QuestStatus::Accepted)
        _questArcsStartTime[questId] = AnalyticTime::Now();
    else if (status == QuestStatus::Completed)
        if (const auto accepted = _questArcsStartTime.extract(questId))
            Handle(std::to_string(questId), AnalyticTime::Now() - accepted.mapped());
}
