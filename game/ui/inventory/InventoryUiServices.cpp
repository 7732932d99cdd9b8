/*
 * Carries out what the player does with an item in an inventory window: moving it to another cell,
 * dropping it, or reading about it. Moving and dropping check their conditions first and return
 * early when these fail; the work itself goes to the inventory provider, the items mediator or the
 * window handler. The object keeps only references, so those services must outlive it.
 */
#include "game/ui/inventory/InventoryUiServices.h"

#include "game/core/audio/AudioEventSystem.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/inventory/InventoryDependencyHolder.h"
#include "game/inventory/InventoryMapper.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/player/PlayerAction.h"
#include "game/player/PlayerControllerNew.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

InventoryUiServices::InventoryUiServices(::ViewPool& viewPool, ::SpritesHolder& spritesHolder,
    IAudioSystem& audioSystem, InventoryDependencyHolder& inventory, ItemsReferencesMediator& referencesMediator,
    PlayerControllerNew& playerController, PlayerStateHolder& playerStateHolder, PlayerAction& playerAction,
    IWindowHandler& windowHandler)
    : ViewPool(viewPool)
    , SpritesHolder(spritesHolder)
    , AudioSystem(audioSystem)
    , Inventory(inventory)
    , _referencesMediator(referencesMediator)
    , _playerController(playerController)
    , _playerStateHolder(playerStateHolder)
    , _playerAction(playerAction)
    , _windowHandler(windowHandler)
{
}

void InventoryUiServices::MoveItem(Item& item, const Coord& to)
{
    const InventoryMapper& mapper = Inventory.InventoryMapper;
    // Refused before MoveTo is tried, so an item aimed at a chest cell stays where it is, with
    // neither a sound nor a popup.
    if (mapper.IsInventorySlotCoord(to, InventoryType::Chest))
        return;
    if (!Inventory.InventoryProvider.MoveTo(item, to))
        return _windowHandler.OpenWindow(WindowType::PopupText, LocalizationTerms::INVENTORY_FULL());
    // A target in neither the backpack nor the belt gets no sound, but the update below is still
    // raised.
    if (mapper.IsInventorySlotCoord(to, InventoryType::Backpack))
        AudioSystem.PlaySound("event:/UI/InventoryUI/DragOfBackpack");
    else if (mapper.IsInventorySlotCoord(to, InventoryType::Belt))
        AudioSystem.PlaySound("event:/UI/InventoryUI/TakeBelt");
    _playerAction.OnInventoryUpdate.Raise();
}

void InventoryUiServices::DropItem(Item& item)
{
    const auto isBusy = [this](PlayerState state) { return _playerStateHolder.HasState(state); };
    if (_playerController.IsInteractionBusy() || isBusy(PlayerState::IsTakingItemFromInventory)
        || isBusy(PlayerState::IsCaught) || isBusy(PlayerState::IsDroppingItem))
        return;
    AudioSystem.PlaySound("event:/UI/InventoryUI/Throw");
    _referencesMediator.DropItem(item, false);
}

void InventoryUiServices::ShowDescription(Item& item)
{
    AudioSystem.PlaySound("event:/UI/Button");
    // The description window reads this back with any_cast<Item*>, which needs exactly that type:
    // a const Item* or a Ref<Item> would leave it without an item.
    _windowHandler.OpenWindow(WindowType::ItemDescriptionView, &item);
}
