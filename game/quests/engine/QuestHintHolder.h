#pragma once

#include "engine/graph/GraphValue.h"
#include "game/data/difficulty/DifficultySettings.h"
#include "game/quests/engine/QuestsDataHolder.h"
#include "game/quests/engine/TaskId.h"

enum class HintAttribute
{
    Apples = 1, // offered for golden apples
    Ads = 2, // offered for an advert
    Arrow = 4, // opening it shows the task's help arrow
    OpenByDefault = 16,
    DefaultHint = 32, // the journal doesn't list it once it is open
    DifficultyDependent = 64 // only in the modes that it names
};
BOOST_DESCRIBE_ENUM(HintAttribute, Apples, Ads, Arrow, OpenByDefault, DefaultHint, DifficultyDependent)
constexpr HintAttribute operator|(HintAttribute a, HintAttribute b) { return HintAttribute(int(a) | int(b)); }

enum class HintDifficulty
{
    None = 0,
    Ghost = 1,
    Normal = 2,
    Hard = 4,
    Insane = 8
};
BOOST_DESCRIBE_ENUM(HintDifficulty, None, Ghost, Normal, Hard, Insane)
constexpr HintDifficulty operator|(HintDifficulty a, HintDifficulty b) { return HintDifficulty(int(a) | int(b)); }

enum class TaskAttribute
{
    RemoveOnTrue = 1,
    RemoveOnFalse = 2
};
BOOST_DESCRIBE_ENUM(TaskAttribute, RemoveOnTrue, RemoveOnFalse)
constexpr TaskAttribute operator|(TaskAttribute a, TaskAttribute b) { return TaskAttribute(int(a) | int(b)); }

namespace QuestAttributeUtils
{
    template <class Flags>
        requires Records::isFlags<Flags>
    constexpr bool Contains(Flags first, Flags second) // every flag of the second
    {
        return (int(first) & int(second)) == int(second);
    }
    HintDifficulty DifficultyModeToHint(DifficultyMode value);
    bool ContainsDifficulty(HintDifficulty value, DifficultyMode difficulty);
}

// How many hints of a task are open: they open in their order.
struct HintState
{
    TaskId taskId = TaskId::Default;
    int boughtCount = 0;
    bool operator==(const HintState&) const = default;
};
BOOST_DESCRIBE_STRUCT(HintState, (), (taskId, boughtCount))

// What a quest's graph puts into the placeholders of a hint; hintId is the hint's index in its task.
struct HintParameters
{
    TaskId taskId = TaskId::Default;
    int hintId = 0;
    std::vector<std::string> parameters;
    bool operator==(const HintParameters&) const = default;
};
BOOST_DESCRIBE_STRUCT(HintParameters, (), (taskId, hintId, parameters))

struct QuestHints
{
    std::vector<HintState> hintStates;
    std::vector<HintParameters> hintParameters;
    bool operator==(const QuestHints&) const = default;

    HintState GetStates(TaskId taskId) const; // none open when it was never touched
    HintParameters GetParameters(TaskId taskId, int hintId) const;
};
BOOST_DESCRIBE_STRUCT(QuestHints, (), (hintStates, hintParameters))

// The open hints of all quests, for this run only.
class QuestHintHolder : public Extends<QuestsDataHolder<QuestHints>>
{
public:
    using Extends::Extends;

    void SetState(int questId, const HintState& hintState);
    void SetParameters(int questId, const HintParameters& hintParameters);
    void Remove(int questId, const HintState& hintState);

protected:
    bool BlockSave() const override { return true; }
};
