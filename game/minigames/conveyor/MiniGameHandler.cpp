/*
 * Connects the belt to the rules of the game: spawned items raise the spawn count, packed ones add
 * score, broken ones are reported to the controller, and a player who leaves during a run loses. A
 * win starts an asynchronous reward, which is placed in the level with an outline and an arrow.
 * The last reward is remembered until it is picked up, so that both hints can be taken off again.
 * All signal subscriptions are made in the constructor.
 */
#include "game/minigames/conveyor/MiniGameHandler.h"

#include "engine/physics/Collider.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/inventory/ItemType.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/level/zones/ColliderHandler.h"
#include "game/player/effects/HelpArrowMediator.h"
#include "game/ui/shell/OutlineToggler.h"

namespace MiniGameConveyor
{
    MiniGameHandler::MiniGameHandler(Controller& coreController, Publisher& publisher,
        MiniGameController& miniGameController, MiniGameDataHolder& dataHolder, IInventoryProvider& inventoryProvider,
        ItemsReferencesMediator& itemsReferencesMediator, MiniGameConveyorDataView& dataView,
        HelpArrowMediator& helpArrowMediator)
        : _coreController(coreController)
        , _miniGameController(miniGameController)
        , _dataHolder(dataHolder)
        , _inventoryProvider(inventoryProvider)
        , _itemsReferencesMediator(itemsReferencesMediator)
        , _dataView(dataView)
        , _helpArrowMediator(helpArrowMediator)
    {
        publisher.CreateConveyorItem.Add(this, &MiniGameHandler::OnCreateConveyorItem);
        _miniGameController.WinMiniGame.Add(this, &MiniGameHandler::OnWin);
        // Goes straight to the core controller, so the belt is disposed when the data view reports
        // Disable, even in the middle of a run.
        _dataView.Disable.Add(&_coreController, &Controller::Dispose);
        _itemsReferencesMediator.OnPickUpItem.Add(this, &MiniGameHandler::OnPickUpItem);
        for (const Ref<ColliderHandler>& exit : _dataView.playerExitTriggerHandler)
            exit->TriggerEnterEvent.Add(this, &MiniGameHandler::OnExit);
    }

    void MiniGameHandler::OnCreateConveyorItem(IConveyorItem&)
    {
        _dataHolder.SetSpawnedItems(_dataHolder.SpawnedItems() + 1);
    }

    void MiniGameHandler::OnEvent(EventTag<IReadyPackItem>, IConveyorItem& item)
    {
        _miniGameController.AddScore();
        _coreController.DestroyItem(item);
    }

    void MiniGameHandler::OnEvent(EventTag<IBottleBroken>, IConveyorItem& item)
    {
        _coreController.DestroyItem(item);
        _miniGameController.BreakBottle();
    }

    void MiniGameHandler::OnExit(Collider& collider)
    {
        // The triggers also fire for other objects and between runs; only the player in a started
        // game loses by them.
        if (_miniGameController.IsStarted() && EntityExtensions::IsPlayer(collider.GetObject()))
            _miniGameController.SetLose();
    }

    // OnWin does not wait for this task, so the game goes on while the item's scene object is
    // being found. If none is found, nothing is placed and the previous reward keeps its arrow.
    Task<> MiniGameHandler::GiveReward()
    {
        Item& item = _inventoryProvider.CreateItem(ItemType::CrabWaterBox);
        const Ref<BackpackItem> reward = co_await _itemsReferencesMediator.FindReferenceAsync(item);
        if (!reward)
            co_return;
        _itemsReferencesMediator.AddToScene(*reward);
        BackpackItemExtentions::InsertIntoParent(*reward, *_dataView.backPackItemSpawnPoint, false);
        if (auto* outline = reward->GetObject().Find<OutlineToggler>())
            outline->OutlineOn();
        // A reward from an earlier win may still lie there. Its arrow must go before the reference
        // is replaced, since afterwards nothing here knows it.
        if (_reward)
            _helpArrowMediator.HideArrowHint(_reward->GetTransform());
        _reward = reward;
        _helpArrowMediator.ShowArrowHint(reward->GetTransform(), arrowPriority);
    }

    void MiniGameHandler::OnPickUpItem(BackpackItem& item)
    {
        // The signal reports pickups of other items too; only the current reward has hints to
        // remove.
        if (_reward != &item)
            return;
        _helpArrowMediator.HideArrowHint(item.GetTransform());
        if (auto* outline = item.GetObject().Find<OutlineToggler>())
            outline->OutlineOff();
        _reward = nullptr;
    }
}
