/*
 * Empties the five record holders, then removes the quest properties that aren't listed in
 * GlobalQuestProperties. The constructor only stores references, so nothing is cleared before
 * Reset is called.
 */
#include "game/quests/engine/QuestProgressReset.h"

#include "game/core/constants/Const.h"

QuestProgressReset::QuestProgressReset(QuestHintHolder& questHintHolder, QuestTaskStatusHolder& questTaskStatusHolder,
    QuestProgressHolder& questProgressHolder, QuestStatusHolder& questStatusHolder,
    ConditionHubHolder& conditionHubHolder, QuestPropertyDataHolder& questPropertyDataHolder)
    : _questHintHolder(questHintHolder)
    , _questTaskStatusHolder(questTaskStatusHolder)
    , _questProgressHolder(questProgressHolder)
    , _questStatusHolder(questStatusHolder)
    , _conditionHubHolder(conditionHubHolder)
    , _questPropertyDataHolder(questPropertyDataHolder)
{
}

void QuestProgressReset::Reset()
{
    _questHintHolder.Clear();
    _questTaskStatusHolder.Clear();
    _questProgressHolder.Clear();
    _questStatusHolder.Clear();
    _conditionHubHolder.Clear();
    const auto& kept = Const::GlobalQuestProperties;
    // Loops over a copy of the list, because RemoveProperty erases from the list itself and would
    // invalidate the iterators of the loop. Each removal also saves and raises OnUpdate.
    for (const auto& property : std::vector(_questPropertyDataHolder.Data().properties))
        if (std::find(kept.begin(), kept.end(), property.name) == kept.end())
            _questPropertyDataHolder.RemoveProperty(property.name);
}
