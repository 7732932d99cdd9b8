#pragma once

#include "engine/container/Container.h"
#include "game/quests/engine/QuestTaskStatusHolder.h"
#include "game/quests/engine/QuestViewDataBase.h"

struct IQuestHintStateMediator
{
    virtual ~IQuestHintStateMediator() = default;
    virtual bool IsNextHintAvailable() = 0;
    virtual std::string PurchaseNextHint() = 0; // opens it, and gives its term; ask whether there is one first
    virtual std::vector<std::string> GetHintParameters() = 0; // for the placeholders of the newest open hint

    Signal<IQuestHintStateMediator&> OnHintStateChanged;
};

// Knows the task the player is at, the last active one that was written, and opens its hints.
class QuestHintStateMediator : public Implements<IQuestHintStateMediator, IDisposable, IQuestDataObserver<QuestHints>,
                                   IQuestDataObserver<QuestTaskStatuses>>
{
public:
    QuestHintStateMediator(QuestHintHolder& questHintHolder, QuestTaskStatusHolder& questTaskStatusHolder);
    void Inject(); // here the observers hear of what there is
    void Dispose() override;

    bool IsNextHintAvailable() override;
    std::string PurchaseNextHint() override;
    std::vector<std::string> GetHintParameters() override;
    void Update(int questId, const QuestHints& hints) override;
    void Update(int questId, const QuestTaskStatuses& tasks) override;

private:
    int OpenHints();
    QuestHintHolder& _questHintHolder;
    QuestTaskStatusHolder& _questTaskStatusHolder;
    QuestInfo _currentQuest;
    TaskId _currentTaskId = TaskId::Default;
};
