/*
 * Raises the home door's interaction when the input system signals it, and shows the door's
 * special button only while the tutorial is active.
 */
#include "game/level/interaction/HomeDoor.h"

#include "engine/scene/RegisterComponent.h"
#include "game/data/records/GlobalDataHolder.h"
#include "game/player/InputSystem.h"

REGISTER_COMPONENT(HomeDoor)

void HomeDoor::Inject(InputSystem& inputSystem) { inputSystem.OnHomeDoor.Add(this, &HomeDoor::Interact); }

void HomeDoor::UpdateHud()
{
    if (_globalDataHolder->Data().isTutorialActive)
        _inputSystem->SetSpecialButtonState(SpecialButtonStates::InteractHomeDoor);
}
