/*
 * Stores per quest how many hints of each task are open and what fills their placeholders, and
 * turns difficulty modes into flags. The setters work on a copy of the quest's entry, replace or
 * append one element by its key, and hand the whole back through SetData.
 */
#include "game/quests/engine/QuestHintHolder.h"

HintDifficulty QuestAttributeUtils::DifficultyModeToHint(DifficultyMode value)
{
    switch (value)
    {
        case DifficultyMode::Ghost:
            return HintDifficulty::Ghost;
        case DifficultyMode::Normal:
            return HintDifficulty::Normal;
        case DifficultyMode::Hard:
            return HintDifficulty::Hard;
        case DifficultyMode::Insane:
            return HintDifficulty::Insane;
    }
    return HintDifficulty::None;
}

bool QuestAttributeUtils::ContainsDifficulty(HintDifficulty value, DifficultyMode difficulty)
{
    // The value may join several flags: Normal | Hard is 6, so Hard gives 6 & 4 == 4, true, and
    // Ghost gives 6 & 1 == 0, false.
    return Contains(value, DifficultyModeToHint(difficulty));
}

HintState QuestHints::GetStates(TaskId taskId) const
{
    for (const HintState& each : hintStates)
        if (each.taskId == taskId)
            return each;
    // Carries TaskId::Default, not the id that was asked for.
    return {};
}

HintParameters QuestHints::GetParameters(TaskId taskId, int hintId) const
{
    for (const HintParameters& each : hintParameters)
        if (each.taskId == taskId && each.hintId == hintId)
            return each;
    return {};
}

// Overwrites the first entry that isSame accepts, which keeps its position, so a key placed twice
// still has one entry.
template <class Entry, class IsSame>
static void Place(std::vector<Entry>& entries, const Entry& entry, IsSame isSame)
{
    const auto found = std::find_if(entries.begin(), entries.end(), isSame);
    if (found != entries.end())
        *found = entry;
    else
        entries.push_back(entry);
}

void QuestHintHolder::SetState(int questId, const HintState& hintState)
{
    QuestHints hints = Contains(questId) ? GetData(questId) : QuestHints();
    Place(hints.hintStates, hintState, [&](const HintState& each) { return each.taskId == hintState.taskId; });
    SetData(questId, std::move(hints));
}

void QuestHintHolder::SetParameters(int questId, const HintParameters& hintParameters)
{
    QuestHints hints = Contains(questId) ? GetData(questId) : QuestHints();
    Place(hints.hintParameters, hintParameters,
        [&](const HintParameters& each)
        { return each.taskId == hintParameters.taskId && each.hintId == hintParameters.hintId; });
    SetData(questId, std::move(hints));
}

void QuestHintHolder::Remove(int questId, const HintState& hintState)
{
    if (!Contains(questId) || GetData(questId).hintStates.empty())
        return;
    QuestHints hints = GetData(questId);
    // Compares the count as well as the task: {task, 1} doesn't remove a stored {task, 2}.
    std::erase(hints.hintStates, hintState);
    SetData(questId, std::move(hints));
}
