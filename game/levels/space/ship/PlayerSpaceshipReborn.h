#pragma once

#include "game/levels/space/ship/PlayerSpaceshipHolder.h"

class SpaceShipCollision;
enum class RebornType;
struct IWindowHandler;

// A shield for a while, from when it is put up anew.
class SpaceShipInvulnerability : public Object
{
public:
    SpaceShipInvulnerability(
        PlayerSpaceshipHolder& playerSpaceshipHolder, GameScripts::Configs::IConfigHolder& configHolder)
        : _holder(playerSpaceshipHolder)
        , _configHolder(configHolder)
    {
    }
    Task<> PutUp();

private:
    PlayerSpaceshipHolder& _holder;
    GameScripts::Configs::IConfigHolder& _configHolder;
    int _shields = 0;
};

// In the story a ship without health can be paid for, and flies on.
class PlayerSpaceshipReborn : public Object
{
public:
    PlayerSpaceshipReborn(PlayerSpaceshipHolder& playerSpaceshipHolder, IWindowHandler& windowHandler,
        GameScripts::Configs::IConfigHolder& configHolder, SpaceShipInvulnerability& invulnerability,
        SpaceShipCollision& collision);

private:
    void OnOverHealth();
    void OnReborn(RebornType type);

    PlayerSpaceshipHolder& _holder;
    IWindowHandler& _windowHandler;
    GameScripts::Configs::IConfigHolder& _configHolder;
    SpaceShipInvulnerability& _invulnerability;
    SpaceShipCollision& _collision;
};
