/*
 * Marks the quest whose number was typed in as completed. Text that does not parse is logged as an
 * error and changes nothing.
 */
#include "game/devtools/cheats/CheatQuestsTabView.h"

#include "game/quests/engine/QuestStatusHolder.h"

REGISTER_COMPONENT(CheatQuestsTabView)

void CheatQuestsTabView::OnWake()
{
    TabView::OnWake();
    buttonComplete->clicked.Add(this, &CheatQuestsTabView::OnCompleteClick);
}

void CheatQuestsTabView::OnCompleteClick()
{
    int id = 0;
    if (!TryParse(inputQuestId->GetText(), id))
        return Log::Error("Quest was not completed, not valid input data!");
    _questStatusHolder->SetData(id, QuestStatus::Completed);
}
