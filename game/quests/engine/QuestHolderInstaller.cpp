#include "game/quests/engine/QuestHolderInstaller.h"

#include "game/quests/engine/ConditionHubHolder.h"

void QuestHolderInstaller::Install(Container& container)
{
    container.Bind<QuestsDataHolder<ConditionHubStatus>, ConditionHubHolder>().To<ConditionHubHolder>();
}
