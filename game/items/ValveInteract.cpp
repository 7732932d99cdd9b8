#include "game/items/ValveInteract.h"

#include "game/inventory/ItemType.h"
#include "game/level/doors/DoorVertical.h"
#include "game/player/InputSystem.h"
#include "game/player/PlayerAction.h"
#include "game/player/hands/WorldItem.h"

REGISTER_COMPONENT(ValveInteract)

bool ValveInteract::Opened() const
{
    if (!currentPanel || _waterValveRefs == nullptr)
        return false;
    return currentPanel == _waterValveRefs->waterPanel
        ? !currentPanel->opened
        : currentPanel == _waterValveRefs->doorPanel && currentPanel->opened;
}

void ValveInteract::SetPanel(DoorVertical& panel)
{
    currentPanel = panel;
    GetWorldItem()->IsTakeAllowed = false; // a finger on it would take it past the panel
}

void ValveInteract::RemovePanel()
{
    currentPanel = nullptr;
    GetWorldItem()->IsTakeAllowed = true;
}

void ValveInteract::Interact()
{
    if (!Installed())
    {
        GetWorldItem()->IgnoreChildInteraction = true;
        GetWorldItem()->Interact();
    }
    else if (Opened())
        currentPanel->UninstallValve();
    OnInteracted.Raise();
}

void ValveInteract::UpdateHud()
{
    if (Installed() && !Opened())
        return _input->SetSpecialButtonState(SpecialButtonStates::UseFaucet);
    _input->SetSpecialButtonState(SpecialButtonStates::TakeItem);
    _playerAction->PushPullHint.Raise();
}
