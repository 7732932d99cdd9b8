#pragma once

#include "game/levels/analytics/ProgressEvents.h"
#include "game/quests/engine/QuestStatusHolder.h"
#include "game/quests/engine/QuestTaskStatusHolder.h"

class DifficultyDataHolder;

// Follows the tasks of all quests while a level lasts.
class QuestArcTaskHandler : public Implements<IQuestDataObserver<QuestTaskStatuses>, IDisposable>
{
public:
    QuestArcTaskHandler(QuestTaskStatusHolder& questTaskStatusHolder, DifficultyDataHolder& difficultyDataHolder);
    void Inject() { _questTaskStatusHolder.Attach(*this); }
    void Update(int questId, const QuestTaskStatuses& tasks) override;
    void Dispose() override { _questTaskStatusHolder.Detach(*this); }

protected:
    virtual void OnActive(TaskId task) = 0;
    virtual void OnComplete(TaskId) {}
    const std::string _difficultyValue;

private:
    QuestTaskStatusHolder& _questTaskStatusHolder;
};

// Each task once.
class QuestArcTaskStartProgressAnalyticHandler
    : public Extends<QuestArcTaskHandler, IQuestArcTaskStartProgressAe::IAnalyticsHandler>
{
public:
    using Extends::Extends;
    void Handle(std::string difficulty, std::string taskId) override;

private:
    void OnActive(TaskId task) override;
    std::set<TaskId> _reportedTasks;
};

class QuestArcTaskCompleteProgressAnalyticHandler
    : public Extends<QuestArcTaskHandler, IQuestArcTaskCompleteProgressAe::IAnalyticsHandler>
{
public:
    using Extends::Extends;
    void Handle(std::string difficulty, std::string taskId, std::int64_t elapsedTime) override;

private:
    void OnActive(TaskId task) override;
    void OnComplete(TaskId task) override;
    std::map<TaskId, std::int64_t> _questTasksStartTime;
};

// What is left undone when the player leaves the level.
class QuestArcTaskFailProgressAnalyticHandler
    : public Extends<QuestArcTaskHandler, IQuestArcTaskFailProgressAe::IAnalyticsHandler>
{
public:
    using Extends::Extends;
    void Handle(std::string difficulty, std::string taskId) override;
    void Dispose() override;

private:
    void OnActive(TaskId task) override { _startedTasks.insert(task); }
    void OnComplete(TaskId task) override { _startedTasks.erase(task); }
    std::set<TaskId> _startedTasks;
};

// How long a quest took, from its acceptance or from the beginning of this visit.
class QuestArcCompleteDesignAnalyticHandler
    : public Implements<IQuestArcCompleteDesignAe::IAnalyticsHandler, IQuestDataObserver<QuestStatus>, IDisposable>
{
public:
    explicit QuestArcCompleteDesignAnalyticHandler(QuestStatusHolder& questStatusHolder);
    void Handle(std::string questId, std::int64_t elapsedTime) override;
    void Update(int questId, const QuestStatus& status) override;
    void Dispose() override { _questStatusHolder.Detach(*this); }

private:
    QuestStatusHolder& _questStatusHolder;
    std::map<int, std::int64_t> _questArcsStartTime;
};
