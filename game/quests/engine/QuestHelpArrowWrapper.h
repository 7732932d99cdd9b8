#pragma once

#include "engine/container/Container.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/player/effects/HelpArrowMediator.h"
#include "game/quests/engine/QuestTaskStatusHolder.h"
#include "game/quests/engine/QuestViewDataBase.h"

// The help arrow of each task: it shows while the task's arrow hint is open, and goes when the task is done or a later
// one has begun.
class QuestHelpArrowWrapper
    : public Implements<IDisposable, IQuestDataObserver<QuestHints>, IQuestDataObserver<QuestTaskStatuses>>
{
public:
    QuestHelpArrowWrapper(HelpArrowMediator& helpArrowMediator, QuestHintHolder& questHintHolder,
        QuestTaskStatusHolder& questTaskStatusHolder, DifficultyDataHolder& difficultyDataHolder);
    void Inject();
    void Dispose() override;

    void SetQuestArrowHint(int questId, TaskId taskId, Transform& target, int priority);
    void RemoveQuestArrowHint(int questId, TaskId taskId);
    void Update(int questId, const QuestHints& hints) override;
    void Update(int questId, const QuestTaskStatuses& tasks) override;

private:
    struct ArrowListElement
    {
        int QuestId;
        ::TaskId TaskId;
        Ref<Transform> Target;
        int Priority;
        bool CurrentlyActive = false; // the mediator has it
    };
    ArrowListElement* Find(int questId, TaskId taskId);
    void SetActive(ArrowListElement& element, bool isActive);
    bool IsArrowOpen(const ArrowListElement& element, const QuestHints& hints) const;

    HelpArrowMediator& _helpArrow;
    QuestHintHolder& _questHintHolder;
    QuestTaskStatusHolder& _questTaskStatusHolder;
    DifficultyMode _currentDifficulty;
    std::vector<ArrowListElement> _arrowList;
};
