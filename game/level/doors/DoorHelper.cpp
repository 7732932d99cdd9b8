#include "game/level/doors/DoorHelper.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(DoorHelper)

void DoorHelper::UpdateHud()
{
    if (_door)
        _door->UpdateHud();
    else
        _inputSystem->SetSpecialButtonState(SpecialButtonStates::Interact);
}
