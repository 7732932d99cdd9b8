#pragma once

#include "engine/animation/Animator.h"

struct IAudioSystem;

// The greenhouse's launch mechanism, with the chest that opens once the player has the alien tablet.
class LaunchMechanismController : public Component
{
public:
    void UnlockChest();
    bool IsChestLocked() const { return _isChestLocked; }

private:
    Ref<Animator> _mainAnimator;
    bool _isChestLocked = true;
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(LaunchMechanismController, (), (), (), (_mainAnimator))
};
