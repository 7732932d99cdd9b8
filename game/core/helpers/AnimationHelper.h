#pragma once

#include "engine/animation/ClipPlayer.h"

namespace AnimationHelper
{
    // Its clips' last poses at once; no event of theirs is sent.
    inline void JumpToEnd(ClipPlayer& player)
    {
        player.Play();
        for (auto& [name, played] : player.GetClips())
        {
            played.speed = 0;
            played.SetNormalizedTime(1);
        }
    }
}
