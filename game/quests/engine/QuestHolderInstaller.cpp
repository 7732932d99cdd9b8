/*
 * Binds the five holders of saved quest data, each under two types: its own class and the
 * QuestsDataHolder base of the record it keeps. Code that needs only the common calls can ask for
 * the base, the rest asks for the class.
 */
#include "game/quests/engine/QuestHolderInstaller.h"

#include "game/quests/engine/ConditionHubHolder.h"
#include "game/quests/engine/QuestHintHolder.h"
#include "game/quests/engine/QuestProgressHolder.h"
#include "game/quests/engine/QuestStatusHolder.h"
#include "game/quests/engine/QuestTaskStatusHolder.h"

void QuestHolderInstaller::Install(Container& container)
{
    container.Bind<QuestsDataHolder<QuestHints>, QuestHintHolder>().To<QuestHintHolder>();
    container.Bind<QuestsDataHolder<QuestStatus>, QuestStatusHolder>().To<QuestStatusHolder>();
    container.Bind<QuestsDataHolder<ConditionHubStatus>, ConditionHubHolder>().To<ConditionHubHolder>();
    container.Bind<QuestsDataHolder<ProgressData>, QuestProgressHolder>().To<QuestProgressHolder>();
    container.Bind<QuestsDataHolder<QuestTaskStatuses>, QuestTaskStatusHolder>().To<QuestTaskStatusHolder>();
}
