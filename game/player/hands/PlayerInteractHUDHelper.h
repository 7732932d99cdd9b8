#pragma once

#include "engine/base/Math.h"

class PlayerInteractSystem;

// Puts the right faces on the HUD's two context buttons and lights up what the player looks at.
namespace PlayerInteractHUDHelper
{
    void UpdateHud(PlayerInteractSystem& hands);
    void HighlightTargetObject(PlayerInteractSystem& hands, const Color& color);
}
