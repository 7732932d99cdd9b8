#include "game/levels/earth/spaceport/ChestInventoryController.h"

#include "engine/texts/Localisation.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/inventory/InventoryMapper.h"
#include "game/inventory/InventoryProvider.h"
#include "game/inventory/Item.h"
#include "game/inventory/ItemType.h"
#include "game/inventory/ItemsHolder.h"
#include "game/inventory/Map.h"
#include "game/player/InputSystem.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(ChestInventoryView)

void ChestInventoryView::Interact()
{
    _capAnimator->SetEnabled(true);
    OnInteracted.Raise();
}

void ChestInventoryView::OnAniamtionOpenFinished()
{
    OnChestOpened.Raise();
    _capAnimator->SetEnabled(false);
}

void ChestInventoryView::OnAnimationClosedFinished()
{
    OnChestClosed.Raise();
    _capAnimator->SetEnabled(false);
}

void ChestInventoryView::PlayOpenSound() { _audioSystem->PlaySound("event:/Level3/HubChestOpen"); }
void ChestInventoryView::PlayCloseSound() { _audioSystem->PlaySound("event:/Level3/HubChestClose"); }

ChestInventoryController::ChestInventoryController(ChestInventoryControllerData& data, InputSystem& inputSystem,
    IWindowHandler& windowHandler, ItemsHolder& itemsHolder, IInventoryProvider& inventoryProvider, IMap& map,
    InventoryMapper& inventoryMapper, IAudioSystem& audioSystem)
    : _chestInventoryView(data.ChestInventoryView)
    , _chestViewAnimator(data.ChestViewAnimator)
    , _inputSystem(inputSystem)
    , _windowHandler(windowHandler)
    , _itemsHolder(itemsHolder)
    , _inventoryProvider(inventoryProvider)
    , _map(map)
    , _inventoryMapper(inventoryMapper)
    , _audioSystem(audioSystem)
{
    _chestInventoryView->OnInteracted.Add(this, &ChestInventoryController::HandleInteract);
    _chestInventoryView->OnUpdatedHud.Add(this, &ChestInventoryController::UpdateHud);
    _chestInventoryView->OnChestOpened.Add(this, &ChestInventoryController::ShowChestInventoryUi);
    _chestInventoryView->OnChestClosed.Add(this, [this] { _isOpened = false; });
}

// What finds no room any more stays on the belt or goes into the backpack: off the grid it would be lost.
Task<> ChestInventoryController::GatherBelongings()
{
    co_await Until([this] { return _inventoryProvider.IsInit(); });
    if (_itemsHolder.IsInInventory(ItemType::ElectronicCard))
        co_return;
    std::vector<Item*> before = _itemsHolder.GetItems(
        [this](const Item& item) { return _inventoryMapper.IsInventorySlotCoord(item.Coord(), InventoryType::Chest); });
    std::stable_sort(before.begin(), before.end(), [](Item* a, Item* b) { return a->Coord().x < b->Coord().x; });
    for (Item* each : before)
        _map.TryRemoveFromMap(*each);
    _inventoryProvider.PlaceInInventory(_inventoryProvider.CreateItem(ItemType::ElectronicCard), InventoryType::Chest);
    _inventoryProvider.MoveInventoryItems(InventoryType::Belt, InventoryType::Chest);
    _inventoryProvider.MoveInventoryItems(InventoryType::Backpack, InventoryType::Chest);
    for (Item* each : before)
        if (!_inventoryProvider.PlaceInInventory(*each, InventoryType::Chest))
            _inventoryProvider.PlaceInInventory(*each, true);
}

void ChestInventoryController::HandleInteract()
{
    if (!_isLocked)
        return _chestViewAnimator->SetBool("IsOpen", !_isOpened);
    _audioSystem.PlaySound3DAtTransform(
        "event:/Level2/BasementDoor/BasementDoorLocked", _chestInventoryView->GetTransform());
    _windowHandler.OpenWindow(WindowType::PopupText, Localisation::Get("PORT_CHEST_LOCKED"));
}

void ChestInventoryController::UpdateHud()
{
    _inputSystem.SetSpecialButtonState(_isLocked ? SpecialButtonStates::Locked : SpecialButtonStates::Interact);
}

void ChestInventoryController::ShowChestInventoryUi()
{
    _windowHandler.OpenWindow(WindowType::ChestView, true);
    _windowHandler.CloseWindowEvent().Add(this, &ChestInventoryController::CloseChest);
    _isOpened = true;
}

void ChestInventoryController::CloseChest(WindowType type)
{
    if (type != WindowType::ChestView || !_isOpened)
        return;
    _windowHandler.CloseWindowEvent().Remove(this, &ChestInventoryController::CloseChest);
    _chestInventoryView->Interact();
}
