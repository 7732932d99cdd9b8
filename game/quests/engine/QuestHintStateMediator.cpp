/*
 * Follows the quest whose tasks were updated last, and tells its listeners when the hints or the
 * active task change. A task update chooses the quest and task and opens the default hints. The
 * number of open hints lives in the holder, so it is read there each time.
 */
#include "game/quests/engine/QuestHintStateMediator.h"

QuestHintStateMediator::QuestHintStateMediator(
    QuestHintHolder& questHintHolder, QuestTaskStatusHolder& questTaskStatusHolder)
    : _questHintHolder(questHintHolder)
    , _questTaskStatusHolder(questTaskStatusHolder)
{
}

void QuestHintStateMediator::Inject()
{
    _questHintHolder.Attach(*this);
    _questTaskStatusHolder.Attach(*this);
}

void QuestHintStateMediator::Dispose()
{
    _questHintHolder.Detach(*this);
    _questTaskStatusHolder.Detach(*this);
}

int QuestHintStateMediator::OpenHints()
{
    if (!_questHintHolder.Contains(_currentQuest.id))
        return 0;
    return _questHintHolder.GetData(_currentQuest.id).GetStates(_currentTaskId).boughtCount;
}

bool QuestHintStateMediator::IsNextHintAvailable()
{
    return _currentTaskId != TaskId::Default && OpenHints() < int(_currentQuest.GetHints(_currentTaskId).size());
}

// Returns the hint it opens, or the last one again when all are open. The count is read before it
// is raised: with 3 hints and 1 open, 2 is stored and hints[1] returned; with 3 open, min(3, 2)
// gives hints[2]. The task must have at least one hint.
std::string QuestHintStateMediator::PurchaseNextHint()
{
    const std::vector<HintData> hints = _currentQuest.GetHints(_currentTaskId);
    const int open = OpenHints();
    if (open < int(hints.size()))
        _questHintHolder.SetState(_currentQuest.id, {_currentTaskId, open + 1});
    return hints[std::size_t(std::min(open, int(hints.size()) - 1))].body;
}

std::vector<std::string> QuestHintStateMediator::GetHintParameters()
{
    if (!_questHintHolder.Contains(_currentQuest.id))
        return {};
    // The hint opened last has the index count - 1: with two open, hintId is 1.
    return _questHintHolder.GetData(_currentQuest.id).GetParameters(_currentTaskId, OpenHints() - 1).parameters;
}

void QuestHintStateMediator::Update(int questId, const QuestHints&)
{
    if (questId == _currentQuest.id)
        OnHintStateChanged.Raise(*this);
}

void QuestHintStateMediator::Update(int questId, const QuestTaskStatuses& tasks)
{
    _currentQuest = QuestViewDataBase::Instance().Get(questId);
    // Stays Default if no task is active; if several are, the last in the list wins.
    _currentTaskId = TaskId::Default;
    for (const QuestTaskStatuses::Status& task : tasks.data)
        if (task.status == TaskStatus::Active)
            _currentTaskId = task.id;

    const std::vector<HintData> hints = _currentQuest.GetHints(_currentTaskId);
    const auto openByDefault = int(std::count_if(hints.begin(), hints.end(),
        [](const HintData& hint)
        { return QuestAttributeUtils::Contains(hint.hintAttribute, HintAttribute::OpenByDefault); }));
    // Only ever raises the count: with 2 by default, 0 open becomes 2, and 3 open stays 3.
    // OpenHints reads the quest and task chosen above.
    if (_currentTaskId != TaskId::Default && openByDefault > OpenHints()) // what was paid for stays open
        _questHintHolder.SetState(questId, {_currentTaskId, openByDefault});
    OnHintStateChanged.Raise(*this);
}
