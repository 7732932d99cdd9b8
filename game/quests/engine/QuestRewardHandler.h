#pragma once

#include "engine/container/Container.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/inventory/InventoryProvider.h"
#include "game/quests/engine/QuestRewardStatusHolder.h"
#include "game/quests/engine/QuestStatusHolder.h"
#include "game/shop/PayoutProvider.h"
#include "game/ui/framework/IWindowHandler.h"

// Shows the reward of each completed quest that has one, one after another and never over a modal window, and pays it
// when its window closes: once, until the game begins anew. What a level leaves unpaid the next one shows.
class QuestRewardHandler : public Implements<IDisposable, IQuestDataObserver<QuestStatus>>
{
public:
    QuestRewardHandler(QuestRewardStatusHolder& questRewardStatusHolder, QuestStatusHolder& questStatusHolder,
        GameScripts::Configs::IConfigHolder& configHolder, IWindowHandler& windowHandler,
        IPayoutProvider& payoutProvider, IInventoryProvider& inventoryProvider);
    void Inject() { Begin(); }
    void Dispose() override;
    void Update(int questId, const QuestStatus& status) override;

private:
    Task<> Begin();
    void ShowNext();
    Task<> Open(QuestRewardData reward);
    void OnRewardClosed(int questId);
    void OnWindowClosed(WindowType);
    void OnInventoryFull() { _inventoryFull = true; }

    QuestRewardStatusHolder& _questRewardStatusHolder;
    QuestStatusHolder& _questStatusHolder;
    GameScripts::Configs::IConfigHolder& _configHolder;
    IWindowHandler& _windowHandler;
    IPayoutProvider& _payoutProvider;
    IInventoryProvider& _inventoryProvider;
    QuestsConfigs _questConfig;
    std::vector<QuestRewardData> _pendingRewards;
    bool _isWindowRequested = false, _inventoryFull = false;
};
