#pragma once

#include "game/levels/earth/spaceport/Level3Holders.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/hud/HudHandler.h"
#include "game/ui/hud/HudLoader.h"

// The space port's HUD: what belongs to the alien tablet shows once the player has it.
class HudLoaderLevel3 : public Extends<HudLoaderBase>
{
public:
    HudLoaderLevel3(IWindowHandler& windowHandler, ProcessController& processController,
        Level3ProgressDataHolder& level3ProgressDataHolder, HudHandler& hudHandler)
        : Extends(windowHandler, processController)
    {
        hudHandler.AlienTabletActiveSet(level3ProgressDataHolder.IsTabletTaken());
    }
    std::vector<WindowType> Windows() const override
    {
        std::vector<WindowType> windows = HudLoaderBase::Windows();
        windows.push_back(WindowType::AlienTabletHud);
        return windows;
    }
};
