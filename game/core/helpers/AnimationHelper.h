#pragma once

#include "engine/animation/Animator.h"
#include "engine/animation/ClipPlayer.h"

namespace AnimationHelper
{
    inline bool AnimationIsPlayed(Animator& animator, const std::string& animationName)
    {
        return animator.GetState(0).IsName(animationName);
    }
    // Waits until the second layer plays that state, then for the delay. Whoever starts it ends it.
    inline Routine CheckAnimationCompleted(
        Animator& animator, std::string animationName, float delay, std::function<void()> onComplete)
    {
        while (!animator.GetState(1).IsName(animationName))
            co_await NextFrame();
        co_await Seconds(delay);
        if (onComplete)
            onComplete();
    }
    // Its clips' poses after one second at once; no event of theirs is sent.
    inline void JumpToEnd(ClipPlayer& player)
    {
        player.Play();
        for (auto& [name, played] : player.GetClips())
        {
            played.speed = 0;
            played.time = 1;
        }
    }
}
