/*
 * Flies the ship in the fixed step. Input moves a target point, the holder's position trails it,
 * and what is left between the two sets the lean. TakePlace puts both points in place once the
 * config is there; FixedTick rests until OnStartGame.
 */
#include "game/levels/space/ship/PlayerSpaceShipMovement.h"

#include "game/core/audio/AudioEventSystem.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/player/InputSystem.h"

void PlayerSpaceShipInput::CheckInput()
{
    HorizontalAxis = _inputSystem.JoystickX();
    VerticalAxis = _inputSystem.JoystickY();
}

PlayerSpaceShipMovement::PlayerSpaceShipMovement(PlayerSpaceShipInput& input, IAudioSystem& audioSystem,
    PlayerSpaceshipHolder& playerSpaceshipHolder, GameScripts::Configs::IConfigHolder& configHolder,
    PlayerSpaceShipFacade& facade)
    : _input(input)
    , _audioSystem(audioSystem)
    , _holder(playerSpaceshipHolder)
    , _configHolder(configHolder)
{
    facade.OnStartGame.Add(this, [this] { _isRunning = true; });
}

Task<> PlayerSpaceShipMovement::TakePlace()
{
    co_await Until([this] { return _configHolder.IsInit(); });
    const PlayerSpaceShipConfig config = _configHolder.PlayerSpaceShipConfig();
    _holder.TargetPosition = {config.startPosX, config.startPosY, config.startPosZ};
    // Starts 5 behind its target, so there is already a gap to close.
    _holder.SetPosition(_holder.TargetPosition + Vector3{0, 0, -5});
    _audioSystem.PlaySound("event:/Level4/PlayerShip");
}

void PlayerSpaceShipMovement::FixedTick()
{
    if (!_isRunning)
        return;
    const auto step = float(FrameLoop::Current().GetClock().fixedStep);
    const PlayerSpaceShipConfig config = _configHolder.PlayerSpaceShipConfig();
    // Without the player's control the axes aren't read, but whatever they hold still steers.
    if (_holder.IsControlByPlayer)
        _input.CheckInput();
    const float steering = step * config.speedTargetMovement, rise = _input.VerticalAxis * steering;
    const auto& [low, size] = MovementBounds;
    Vector3& target = _holder.TargetPosition;
    // The bounds are a corner and a size, so x runs from -2 to 2 and y from 0 to 2.4. A target at
    // 1.95 pushed by 0.1 stops at 2.
    target.x = std::clamp(target.x + _input.HorizontalAxis * steering, low.x, low.x + size.x);
    target.y = std::clamp(target.y + rise, low.y, low.y + size.y);
    target.z += config.forwardSpeed * step;
    // Closes a share of the gap: 4 percent with a step of 0.02. As the target keeps moving on, the
    // ship settles about 0.48 seconds of flight behind it, or 4.8 at a forward speed of 10.
    _holder.SetPosition(Lerp(_holder.Position(), target, 2 * step));

    const Vector3 way = (target - _holder.Position()).Normalized();
    // A diagonal way adds to the pitch. With way x 0.6 and y 0.5, a rising target and a scale of
    // 30, both is -0.3, the pitch 30 * (-0.3 - 0.5) = -24 and the roll -2 * 30 * 0.6 = -36.
    const float both = std::abs(way.x * way.y) * (rise > 0 ? -1.f : 1.f);
    const Quaternion lean = Quaternion::Euler(config.scaleRotate * (both - way.y), 0, -2 * config.scaleRotate * way.x);
    _holder.Rotation = Lerp(_holder.Rotation, lean, step * config.speedRotate);
}
