/*
 * Clears the quest data when the reset event arrives: OnEvent hands on to Reset, which can be
 * called directly as well and works on the holders given to the constructor.
 */
#pragma once

#include "game/core/events/ResetGameProgressEvent.h"
#include "game/quests/engine/ConditionHubHolder.h"
#include "game/quests/engine/QuestHintHolder.h"
#include "game/quests/engine/QuestProgressHolder.h"
#include "game/quests/engine/QuestPropertyDataHolder.h"
#include "game/quests/engine/QuestStatusHolder.h"
#include "game/quests/engine/QuestTaskStatusHolder.h"

// Forgets all quests when the game begins anew, which is heard in the main menu only. Two properties stay.
class QuestProgressReset : public Implements<IResetGameProgressEvent>
{
public:
    QuestProgressReset(QuestHintHolder& questHintHolder, QuestTaskStatusHolder& questTaskStatusHolder,
        QuestProgressHolder& questProgressHolder, QuestStatusHolder& questStatusHolder,
        ConditionHubHolder& conditionHubHolder, QuestPropertyDataHolder& questPropertyDataHolder);
    void Reset();
    void OnEvent(EventTag<IResetGameProgressEvent>) override { Reset(); }

private:
    // The holders are kept by reference and not owned, so they all have to outlive this object.
    QuestHintHolder& _questHintHolder;
    QuestTaskStatusHolder& _questTaskStatusHolder;
    QuestProgressHolder& _questProgressHolder;
    QuestStatusHolder& _questStatusHolder;
    ConditionHubHolder& _conditionHubHolder;
    QuestPropertyDataHolder& _questPropertyDataHolder;
};
