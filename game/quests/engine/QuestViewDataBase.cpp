#include "game/quests/engine/QuestViewDataBase.h"

#include "engine/base/Distinct.h"
#include "engine/scene/ContentCheck.h"

static constexpr const char* path = "resources/Zanthor2QuestViewDataBase.json";

static std::filesystem::path root; // whose quests are loaded

#define NUMBER(name, value) value,
static_assert(AreDistinct({TASK_IDS(NUMBER)}), "two tasks have one number");
#undef NUMBER

void QuestViewDataBase::Forget() { root.clear(); }

const QuestViewDataBase& QuestViewDataBase::Instance()
{
    static QuestViewDataBase instance;
    if (root != Assets::GetRoot())
    {
        root = Assets::GetRoot();
        instance = {};
        Assets::ReadRecord(path, instance);
        instance.BuildIndex();
    }
    return instance;
}

void QuestViewDataBase::BuildIndex()
{
    _indexCache.clear();
    _taskIndexCache = {{TaskId::Default, 0}};
    int running = 1;
    for (std::size_t i = 0; i < questViewInfo.size(); ++i)
    {
        _indexCache.emplace(questViewInfo[i].id, i);
        for (const TaskViewInfo& task : questViewInfo[i].taskViewInfo)
            _taskIndexCache.emplace(task.id, running++);
    }
}

QuestInfo QuestViewDataBase::Get(int questId) const
{
    const auto found = _indexCache.find(questId);
    return found == _indexCache.end() ? QuestInfo() : questViewInfo[found->second];
}

int QuestViewDataBase::GetInternalTaskIndex(TaskId taskId) const
{
    const auto found = _taskIndexCache.find(taskId);
    return found == _taskIndexCache.end() ? 0 : found->second;
}

const TaskViewInfo* QuestInfo::FindTask(TaskId taskId) const
{
    const auto found = std::find_if(
        taskViewInfo.begin(), taskViewInfo.end(), [&](const TaskViewInfo& each) { return each.id == taskId; });
    return found == taskViewInfo.end() ? nullptr : &*found;
}

std::vector<HintData> QuestInfo::GetHints(TaskId taskId) const
{
    const TaskViewInfo* task = FindTask(taskId);
    return task == nullptr || task->hints.empty() ? std::vector{defaultHint} : task->hints;
}

bool TaskIdHelper::GreaterThan(TaskId thisId, TaskId otherId)
{
    const QuestViewDataBase& quests = QuestViewDataBase::Instance();
    return quests.GetInternalTaskIndex(thisId) > quests.GetInternalTaskIndex(otherId);
}
