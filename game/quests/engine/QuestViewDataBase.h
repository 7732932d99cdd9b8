#pragma once

#include "game/quests/engine/NpcInfoDataList.h"
#include "game/quests/engine/QuestHintHolder.h"

// One hint of a task.
struct HintData
{
    std::string body; // a term
    HintAttribute hintAttribute{};
    HintDifficulty availableOnDifficulty = HintDifficulty::None;
};
BOOST_DESCRIBE_STRUCT(HintData, (), (body, hintAttribute, availableOnDifficulty))

// A task as the journal lists it.
struct TaskData
{
    TaskId id = TaskId::Default;
    std::string title;
    std::vector<HintData> hints;
};

struct TaskViewInfo
{
    TaskId id = TaskId::Default;
    std::string titleKey;
    std::vector<HintData> hints; // in the order in which they open
};
BOOST_DESCRIBE_STRUCT(TaskViewInfo, (), (id, titleKey, hints))

struct QuestInfo
{
    int id = 0;
    NpcType npcType = NpcType::None; // who gives it
    std::string titleKey, descriptionKey;
    int availableOnLevel = 0; // the level's index
    std::vector<std::string> playedIn; // its scenes; none: all with that index
    std::string placeKey; // where it goes on, for whoever is elsewhere
    std::vector<TaskViewInfo> taskViewInfo;
    HintData defaultHint; // of tasks without hints of their own

    const TaskViewInfo* FindTask(TaskId taskId) const;
    std::vector<HintData> GetHints(TaskId taskId) const; // its own, else the default one
};
BOOST_DESCRIBE_STRUCT(QuestInfo, (),
    (id, npcType, titleKey, descriptionKey, availableOnLevel, playedIn, placeKey, taskViewInfo, defaultHint))

// What the player reads of the quests, and the order of all tasks: that of the file,
// content/resources/Zanthor2QuestViewDataBase.json. `./test Content` names quests there that no chain starts.
class QuestViewDataBase
{
public:
    static const QuestViewDataBase& Instance(); // loaded when first asked for
    static void Forget(); // the content has changed

    QuestInfo Get(int questId) const; // an empty one for an id that isn't there
    bool Contains(int questId) const { return _indexCache.contains(questId); }
    const std::vector<QuestInfo>& GetAll() const { return questViewInfo; }
    int GetInternalTaskIndex(TaskId taskId) const; // 0 for Default and for unknown tasks

    std::vector<QuestInfo> questViewInfo;
    void BuildIndex();

private:
    std::map<int, std::size_t> _indexCache;
    std::map<TaskId, int> _taskIndexCache;
    BOOST_DESCRIBE_CLASS(QuestViewDataBase, (), (questViewInfo), (), ())
};

namespace TaskIdHelper
{
    bool GreaterThan(TaskId thisId, TaskId otherId); // comes later
}
