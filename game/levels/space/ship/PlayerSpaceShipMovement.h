#pragma once

#include "game/levels/space/ship/PlayerSpaceshipHolder.h"

class InputSystem;
struct IAudioSystem;

// What the player wants of the ship.
class PlayerSpaceShipInput : public Object
{
public:
    explicit PlayerSpaceShipInput(InputSystem& inputSystem)
        : _inputSystem(inputSystem)
    {
    }
    void CheckInput();
    void ResetAxis() { HorizontalAxis = VerticalAxis = 0; }

    float HorizontalAxis = 0, VerticalAxis = 0; // -1 to 1
    bool IsFireHold = false;

private:
    InputSystem& _inputSystem;
};

// The ship flies ahead by itself. The player moves a point before it, within bounds, and the ship follows softly.
class PlayerSpaceShipMovement : public Implements<IInitializable, IFixedTickable>
{
public:
    struct Bounds // across the flight
    {
        Vector2 min, size;
        Vector2 Center() const { return min + size * 0.5f; }
    };
    static constexpr Bounds MovementBounds{{-2, 0}, {4, 2.4f}};

    PlayerSpaceShipMovement(PlayerSpaceShipInput& input, IAudioSystem& audioSystem,
        PlayerSpaceshipHolder& playerSpaceshipHolder, GameScripts::Configs::IConfigHolder& configHolder,
        PlayerSpaceShipFacade& facade);
    void Initialize() override { TakePlace(); }
    void FixedTick() override;

private:
    Task<> TakePlace();

    PlayerSpaceShipInput& _input;
    IAudioSystem& _audioSystem;
    PlayerSpaceshipHolder& _holder;
    GameScripts::Configs::IConfigHolder& _configHolder;
    bool _isRunning = false;
};
