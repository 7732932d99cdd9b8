#pragma once

#include "game/minigames/conveyor/MiniGameController.h"

class BackpackItem;
class ColliderHandler;
class HelpArrowMediator;
class ItemsReferencesMediator;
struct IInventoryProvider;

namespace MiniGameConveyor
{
    // Turns what happens on the belt into score and losses, and hands out the prize.
    class MiniGameHandler : public Implements<IReadyPackItem, IBottleBroken>
    {
    public:
        MiniGameHandler(Controller& coreController, Publisher& publisher, MiniGameController& miniGameController,
            MiniGameDataHolder& dataHolder, IInventoryProvider& inventoryProvider,
            ItemsReferencesMediator& itemsReferencesMediator, MiniGameConveyorDataView& dataView,
            HelpArrowMediator& helpArrowMediator);
        void OnEvent(EventTag<IReadyPackItem>, IConveyorItem& item) override;
        void OnEvent(EventTag<IBottleBroken>, IConveyorItem& item) override;

    private:
        void OnCreateConveyorItem(IConveyorItem&);
        void OnExit(Collider& collider);
        void OnWin() { GiveReward(); }
        Task<> GiveReward(); // it lies loose in the level: who needs it later hands out another one
        void OnPickUpItem(BackpackItem& item);

        Controller& _coreController;
        MiniGameController& _miniGameController;
        MiniGameDataHolder& _dataHolder;
        IInventoryProvider& _inventoryProvider;
        ItemsReferencesMediator& _itemsReferencesMediator;
        MiniGameConveyorDataView& _dataView;
        HelpArrowMediator& _helpArrowMediator;
        Ref<BackpackItem> _reward; // while the arrow points at it
    };
}
