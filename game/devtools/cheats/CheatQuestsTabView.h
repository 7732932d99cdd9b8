/*
 * Declares a page with one field and one button; the number is read at the click and not while it
 * is being typed.
 */
#pragma once

#include "engine/ui/TextField.h"
#include "game/devtools/cheats/TabView.h"

class QuestStatusHolder;

// Completes a quest by its number (content/resources/Zanthor2QuestViewDataBase.json).
class CheatQuestsTabView : public TabView
{
public:
    void OnWake() override;

private:
    void OnCompleteClick();

    Ref<TextField> inputQuestId;
    Ref<Button> buttonComplete;
    Service<QuestStatusHolder> _questStatusHolder{this};
    BOOST_DESCRIBE_CLASS(CheatQuestsTabView, (TabView), (), (), (inputQuestId, buttonComplete))
};
