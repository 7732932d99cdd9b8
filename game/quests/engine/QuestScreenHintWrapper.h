#pragma once

#include "game/player/effects/ScreenHintsHandler.h"
#include "game/quests/engine/QuestTaskStatusHolder.h"

// The lines that tasks show on the HUD's panels; each goes with its task.
class QuestScreenHintWrapper : public Implements<IDisposable, IQuestDataObserver<QuestTaskStatuses>>
{
public:
    QuestScreenHintWrapper(QuestTaskStatusHolder& questTaskStatusHolder, ScreenHintsHandler& screenHintsHandler);
    void Inject();
    void Dispose() override;

    // On a panel that the HUD doesn't have yet it appears together with the panel.
    void ShowScreenHint(int questId, TaskId taskId, ScreenHintType type, const std::string& localizationKey);
    void RemoveScreenHint(ScreenHintType type);
    void Update(int questId, const QuestTaskStatuses& tasks) override;

private:
    struct HintListElement
    {
        int QuestId;
        ::TaskId TaskId;
        std::string LocalizationKey;
    };
    void Show(ScreenHintType type);
    void ShowAll();

    QuestTaskStatusHolder& _questTaskStatusHolder;
    ScreenHintsHandler& _screenHintsHandler;
    std::map<ScreenHintType, HintListElement> _hints;
};
