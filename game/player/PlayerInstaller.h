#pragma once

#include "engine/container/Container.h"

class PlayerControllerNew;

// The player's parts, for a level with a player and for scenes that have none.
class PlayerInstaller : public Object
{
public:
    explicit PlayerInstaller(PlayerControllerNew* playerController)
        : _playerController(playerController)
    {
    }
    void Install(Container& container);

private:
    PlayerControllerNew* _playerController;
};
