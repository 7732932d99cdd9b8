/*
 * Fills the belt with a cell for each of its slots and keeps the cells in step with the items.
 * Opening sets visibility and opacity; the first opening also starts Build, which waits for the
 * inventory, takes cells from the pool and then subscribes to item changes. After that, moved and
 * removed items redraw cells, while gestures on a cell go the other way, to the inventory, the
 * throw or the player's hands.
 */
#include "game/ui/hud/BeltController.h"

#include "game/core/audio/AudioEventSystem.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/data/records/SettingsHolder.h"
#include "game/inventory/InventoryDataHolder.h"
#include "game/inventory/InventoryMapper.h"
#include "game/inventory/ItemsReferencesMediator.h"
#include "game/player/PlayerControllerNew.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/hud/HudHandler.h"

REGISTER_COMPONENT(BeltView)

BeltController::BeltController(BeltView& view, ::IWindowHandler& windowHandler, ViewPool& viewPool,
    IAudioSystem& audioSystem, InventoryMapper& inventoryMapper, InventoryDataHolder& inventoryDataHolder,
    ItemsHolder& itemsHolder, ItemsReferencesMediator& referencesMediator, SettingsHolder& settingsHolder,
    HudHandler& hudHandler, IInventoryProvider& inventoryProvider, PlayerControllerNew& playerController,
    PlayerStateHolder& playerStateHolder, PlayerInteractSystem& playerInteractSystem)
    : Extends(view, windowHandler)
    , _viewPool(viewPool)
    , _audioSystem(audioSystem)
    , _inventoryMapper(inventoryMapper)
    , _inventoryDataHolder(inventoryDataHolder)
    , _itemsHolder(itemsHolder)
    , _referencesMediator(referencesMediator)
    , _settingsHolder(settingsHolder)
    , _hudHandler(hudHandler)
    , _inventoryProvider(inventoryProvider)
    , _playerController(playerController)
    , _playerStateHolder(playerStateHolder)
    , _playerInteractSystem(playerInteractSystem)
{
    // Subscribed here and not in Open, so that opening again doesn't add the handlers twice.
    _settingsHolder.OnControlsOpacityChanged.Add(this, &BeltController::HandleOpacityChanged);
    _hudHandler.OnHudActiveSet.Add(this, &BeltController::OnHudActiveSet);
}

void BeltController::Open(const std::any&)
{
    ConcreteView.SetUiControlActive(_hudHandler.IsHudActive());
    ConcreteView.SetUiControlAlpha(_settingsHolder.ControlsUIOpacity());
    // The flag is set before Build starts: a second opening while Build still waits doesn't make
    // the cells again.
    if (!std::exchange(_isBuilt, true))
        Build();
}

Task<> BeltController::Build()
{
    co_await Until([this] { return _inventoryProvider.IsInit(); });
    // The loop has its own list of slots, since it is suspended at each PopAsync and the mapper's
    // list could change meanwhile.
    for (const Coord& coord : std::vector(_inventoryMapper.GetInventorySlots(InventoryType::Belt)))
    {
        auto* cell = co_await _viewPool.PopAsync<InventoryViewCell>("InventoryViewCell", &ConcreteView.SlotPlace());
        cell->Name(); // remembered: the pool knows it by that
        // The name counts from 1: x = 0 gives "Slot 1". The same text serves as the key below.
        cell->GetObject().name = "Slot " + std::to_string(coord.x + 1);
        cell->SetKeys(cell->GetObject().name); // as content/axes.json calls them, too
        cell->GetTransform().SetLocalPosition({});
        cell->GetTransform().SetLocalScale(Vector3::one);
        cell->Init(coord, ConcreteView.GetCanvas());
        cell->OnItemMove.Add(this, &BeltController::MoveItem);
        cell->OnItemDropped.Add(this, &BeltController::DropItem);
        cell->OnItemClickEvent.Add(this, &BeltController::ItemClicked);
        // Has to come before ShowSlot, which finds the cell through _cells.
        _cells.emplace_back(cell);
        ShowSlot(coord);
    }
    _inventoryDataHolder.MoveEvent.Add(this, &BeltController::OnMoveEvent);
    _itemsHolder.OnRemoveItemEvent.Add(this, &BeltController::ResetCell);
}

void BeltController::ShowSlot(const Coord& coord)
{
    const auto cell
        = std::find_if(_cells.begin(), _cells.end(), [&](const auto& each) { return each && each->Coord() == coord; });
    // OnMoveEvent passes both ends of a move without asking whether they lie in the belt; a place
    // without a cell ends here.
    if (cell == _cells.end())
        return;
    Item* item = _itemsHolder.GetItem(coord);
    if (item == nullptr)
        return (*cell)->ResetCell();
    (*cell)->UpdateView(*item, Assets::Load<Sprite>(boost::describe::enum_to_string(item->Type(), "")));
}

void BeltController::OnMoveEvent(Item&, Coord from, Coord to)
{
    ShowSlot(from);
    ShowSlot(to);
}

void BeltController::ResetCell(Item& item)
{
    // The event brings the item and no place, so the cell is found by what it shows.
    for (const auto& cell : _cells)
        if (cell && cell->CurrentItem() == &item)
            cell->ResetCell();
}

void BeltController::MoveItem(Item& item, Coord to)
{
    // Nothing is redrawn here, that is left to MoveEvent. Whatever the reason for a refusal, the
    // player reads that the inventory is full.
    if (_inventoryProvider.MoveTo(item, to))
        _audioSystem.PlaySound("event:/UI/InventoryUI/TakeBelt");
    else
        WindowHandler.OpenWindow(WindowType::PopupText, LocalizationTerms::INVENTORY_FULL());
}

void BeltController::DropItem(Item& item)
{
    // A drop at the wrong moment is discarded, not kept for later.
    if (_playerController.IsInteractionBusy() || _playerStateHolder.HasState(PlayerState::IsTakingItemFromInventory)
        || _playerStateHolder.HasState(PlayerState::IsCaught))
        return;
    _audioSystem.PlaySound("event:/UI/InventoryUI/Throw");
    _referencesMediator.DropItem(item, false);
}

void BeltController::ItemClicked(Item& item)
{
    // Only a busy interaction holds a tap back; the two states that stop DropItem aren't asked
    // here.
    if (!_playerController.IsInteractionBusy())
        _playerInteractSystem.SwapToItem(item, true);
}
