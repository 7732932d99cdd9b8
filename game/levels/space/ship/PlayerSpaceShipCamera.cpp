/*
 * Serves the ship's camera in two ways: it clears the hull when that covers the aim, and it shakes
 * the picture. Watch begins with OnStartGame and then loops, casting a ray at a configured
 * interval and handing the result to the view. The shake raises the noise of the virtual camera
 * for a while, either on a stun reported by the holder or on a direct call.
 */
#include "game/levels/space/ship/PlayerSpaceShipCamera.h"

#include "engine/physics/Physics.h"
#include "game/core/constants/Layers.h"
#include "game/core/time/TimeHelper.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/levels/space/ship/PlayerSpaceShipView.h"
#include "game/levels/space/ship/SpaceShipAim.h"

PlayerSpaceShipCamera::PlayerSpaceShipCamera(GameScripts::Configs::IConfigHolder& configHolder,
    PlayerSpaceShipView& view, SpaceShipAim& aim, PlayerSpaceShipCameraRef& cameraRef, PlayerSpaceShipFacade& facade)
    : _configHolder(configHolder)
    , _view(view)
    , _aim(aim)
    , _cameraRef(cameraRef)
{
    facade.OnStartGame.Add(this, [this] { Watch(); });
}

Task<> PlayerSpaceShipCamera::Watch()
{
    while (true)
    {
        const PlayerSpaceShipConfig config = _configHolder.PlayerSpaceShipConfig();
        const Vector3 eye = _cameraRef.CameraPosition();
        // Only the player's layer counts, so other things in front of the aim don't clear the
        // hull.
        const bool isHidden = bool(Physics::Raycast(
            eye, (_aim.RootPosition() - eye).Normalized(), config.hitDistance, Layers::ToMask({Layers::Player()})));
        // This only sets the goal. The view does the fading in its own frames, between two rays.
        _view.SetTransparentBody(isHidden ? config.intersectionAlpha : 1, config.speedIntersectionAlpha);
        co_await Seconds(TimeHelper::MilliToSeconds(config.intersectionRaycastRate));
    }
}

PlayerSpaceShipCameraViewController::PlayerSpaceShipCameraViewController(PlayerSpaceShipCameraRef& cameraRef,
    PlayerSpaceshipHolder& playerSpaceshipHolder, GameScripts::Configs::IConfigHolder& configHolder)
    : _cameraRef(cameraRef)
    , _configHolder(configHolder)
{
    playerSpaceshipHolder.ChangeStateEvent.Add(this, &PlayerSpaceShipCameraViewController::OnChangeState);
}

void PlayerSpaceShipCameraViewController::OnChangeState(StatePlayerShip state)
{
    if (state == StatePlayerShip::ElectricStun)
        ShakeCamera(TimeHelper::SecondsToMilli(_configHolder.Level4Config().spaceTrapConfig.stunTime));
}

Task<> PlayerSpaceShipCameraViewController::ShakeCamera(std::int64_t milliseconds)
{
    constexpr float calm = 1, shaking = 10;
    const Ref<CameraNoise> noise = _cameraRef.virtualCamera->GetNoise();
    if (!noise)
        co_return;
    // Each shake takes a number, and only the newest may calm the camera. If shake 1 lasts a
    // second and shake 2 starts halfway, shake 1 wakes to find _shakes at 2 and leaves the gain
    // up.
    const int shake = ++_shakes;
    noise->frequencyGain = shaking;
    co_await Seconds(milliseconds == 0 ? 1 : TimeHelper::MilliToSeconds(milliseconds));
    if (shake == _shakes && noise)
        noise->frequencyGain = calm;
}
