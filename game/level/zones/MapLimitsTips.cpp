/*
 * Opens a popup with the map limit text when the player comes in. The constructor gives Occupants
 * the player filter, so OnEntered needn't ask who came, only whether a popup is already there.
 */
#include "game/level/zones/MapLimitsTips.h"

#include "engine/scene/RegisterComponent.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(MapLimitsTips)

MapLimitsTips::MapLimitsTips()
    : _visitors(this, &EntityExtensions::IsPlayer)
{
    _visitors.Entered.Add(this, &MapLimitsTips::OnEntered);
}

void MapLimitsTips::OnEntered(SceneObject&)
{
    if (!_windowHandler->IsOpenOrOpening(WindowType::PopupText))
        _windowHandler->OpenWindow(WindowType::PopupText, LocalizationTerms::MAP_LIMIT());
}
