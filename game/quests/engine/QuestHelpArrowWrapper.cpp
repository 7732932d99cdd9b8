/*
 * Keeps the arrow targets of quest tasks and decides from two holders which of them the mediator
 * shows. Hint updates switch arrows on or off through IsArrowOpen, and task updates remove the
 * entries of finished or overtaken tasks. Both end in SetActive, whose flag pairs each show with
 * one hide. Updates arrive between Inject and Dispose.
 */
#include "game/quests/engine/QuestHelpArrowWrapper.h"

QuestHelpArrowWrapper::QuestHelpArrowWrapper(HelpArrowMediator& helpArrowMediator, QuestHintHolder& questHintHolder,
    QuestTaskStatusHolder& questTaskStatusHolder, DifficultyDataHolder& difficultyDataHolder)
    : _helpArrow(helpArrowMediator)
    , _questHintHolder(questHintHolder)
    , _questTaskStatusHolder(questTaskStatusHolder)
    , _currentDifficulty(difficultyDataHolder.GetCurrentDifficultyMode())
{
}

void QuestHelpArrowWrapper::Inject()
{
    _questHintHolder.Attach(*this);
    _questTaskStatusHolder.Attach(*this);
}

void QuestHelpArrowWrapper::Dispose()
{
    _questHintHolder.Detach(*this);
    _questTaskStatusHolder.Detach(*this);
}

// The pointer leads into _arrowList, so it is good only until an element is added or erased.
QuestHelpArrowWrapper::ArrowListElement* QuestHelpArrowWrapper::Find(int questId, TaskId taskId)
{
    for (ArrowListElement& element : _arrowList)
        if (element.QuestId == questId && element.TaskId == taskId)
            return &element;
    return nullptr;
}

void QuestHelpArrowWrapper::SetActive(ArrowListElement& element, bool isActive)
{
    // Without a target the request counts as false, so nothing empty is dereferenced below and an
    // arrow that was on is hidden.
    isActive = isActive && element.Target;
    if (element.CurrentlyActive == isActive)
        return;
    element.CurrentlyActive = isActive;
    if (isActive)
        _helpArrow.ShowArrowHint(*element.Target, element.Priority);
    else
        _helpArrow.HideArrowHint(element.Target);
}

void QuestHelpArrowWrapper::SetQuestArrowHint(int questId, TaskId taskId, Transform& target, int priority)
{
    if (_questTaskStatusHolder.GetData(questId, taskId) == TaskStatus::Complete)
        return;
    if (ArrowListElement* element = Find(questId, taskId))
    {
        const bool isActive = element->CurrentlyActive;
        // Hidden while Target is still the one that was shown; replaced first, the hide would name
        // the new target and the old arrow would stay.
        SetActive(*element, false);
        element->Target = target;
        element->Priority = priority;
        return SetActive(*element, isActive);
    }
    _arrowList.push_back({questId, taskId, target, priority});
    // The hint may have been opened before its target was registered, so the new entry is checked
    // now instead of at the next update.
    if (_questHintHolder.Contains(questId))
        Update(questId, QuestHints(_questHintHolder.GetData(questId)));
}

void QuestHelpArrowWrapper::RemoveQuestArrowHint(int questId, TaskId taskId)
{
    if (ArrowListElement* element = Find(questId, taskId))
    {
        SetActive(*element, false);
        _arrowList.erase(_arrowList.begin() + (element - _arrowList.data()));
    }
}

// True once the open hints reach the first arrow hint that fits the difficulty; false if there is
// none. If that hint has index 1, a boughtCount of 1 gives 1 < 1, still closed, and 2 gives 1 < 2,
// open.
bool QuestHelpArrowWrapper::IsArrowOpen(const ArrowListElement& element, const QuestHints& hints) const
{
    using QuestAttributeUtils::Contains;
    const std::vector<HintData> all = QuestViewDataBase::Instance().Get(element.QuestId).GetHints(element.TaskId);
    const auto arrow = std::find_if(all.begin(), all.end(),
        [&](const HintData& hint)
        {
            return Contains(hint.hintAttribute, HintAttribute::Arrow)
                && (!Contains(hint.hintAttribute, HintAttribute::DifficultyDependent)
                    || QuestAttributeUtils::ContainsDifficulty(hint.availableOnDifficulty, _currentDifficulty));
        });
    return arrow != all.end() && arrow - all.begin() < hints.GetStates(element.TaskId).boughtCount;
}

void QuestHelpArrowWrapper::Update(int questId, const QuestHints& hints)
{
    for (ArrowListElement& element : _arrowList)
        if (element.QuestId == questId)
            SetActive(element, IsArrowOpen(element, hints));
}

void QuestHelpArrowWrapper::Update(int questId, const QuestTaskStatuses& tasks)
{
    // An active task also clears the earlier ones that never became Complete. Tasks without an
    // arrow are passed over by Find.
    for (const QuestTaskStatuses::Status& task : tasks.data)
        if (task.status == TaskStatus::Complete
            || std::any_of(tasks.data.begin(), tasks.data.end(),
                [&](const QuestTaskStatuses::Status& other)
                { return other.status == TaskStatus::Active && TaskIdHelper::GreaterThan(other.id, task.id); }))
            RemoveQuestArrowHint(questId, task.id);
}
