#pragma once

#include "game/player/PlayerStateHolder.h"

// Keeps the player's input off for as long as anybody holds it. The last one who lets go gives it back, unless it was
// off before or he was caught or stopped meanwhile.
class PlayerControlHold : public Object
{
public:
    explicit PlayerControlHold(PlayerStateHolder& playerStateHolder)
        : _playerStateHolder(playerStateHolder)
    {
    }
    [[nodiscard]] std::shared_ptr<void> Take(); // held until the last copy dies

private:
    PlayerStateHolder& _playerStateHolder;
    std::weak_ptr<void> _held;
};
