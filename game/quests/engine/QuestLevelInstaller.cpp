/*
 * Sets up the helpers that go with quests in a level, all of them bound as IDisposable too.
 */
#include "game/quests/engine/QuestLevelInstaller.h"

#include "game/core/constants/Const.h"
#include "game/quests/engine/QuestHelpArrowWrapper.h"
#include "game/quests/engine/QuestHelper.h"
#include "game/quests/engine/QuestHintReminderFacade.h"
#include "game/quests/engine/QuestRewardHandler.h"
#include "game/quests/engine/QuestScreenHintWrapper.h"

void QuestLevelInstaller::Install(Container& container)
{
    container.Bind<QuestHelpArrowWrapper, IDisposable>().To<QuestHelpArrowWrapper>();
    container.Bind<QuestScreenHintWrapper, IDisposable>().To<QuestScreenHintWrapper>();
    // No binding: the name of the flow parameter goes to QuestHelper by a static call, past the
    // container.
    QuestHelper::AddNewFlowParameter(Const::FlowParamQuestTaskId);
    // Bound under the interface, so this binding doesn't serve code that asks for the class
    // QuestHintStateMediator.
    container.Bind<IQuestHintStateMediator, IDisposable>().To<QuestHintStateMediator>();
    container.Bind<QuestHintReminderFacade, IDisposable>().To<QuestHintReminderFacade>();
    container.Bind<QuestRewardHandler, IDisposable>().To<QuestRewardHandler>().Eager();
}
