#include "game/levels/earth/DoorVertical.h"

#include "engine/scene/RegisterComponent.h"
#include "game/items/ValveInteract.h"
#include "game/player/hands/PlayerInteractSystem.h"

REGISTER_COMPONENT(DoorVertical)

void DoorVertical::UninstallValve()
{
    if (!valveInstaled)
        return;
    valveInstaled = false;
    if (auto* valve = instaledValve->FindInChildren<ValveInteract>())
        valve->RemovePanel();
    if (auto* usable = instaledValve->FindInChildren<IInteractable>())
        usable->Interact();
    _playerInteractSystem->HideInventoryItem(nullptr);
}
