#pragma once

#include "engine/render/CameraRig.h"
#include "engine/scene/SceneReader.h"
#include "game/levels/space/ship/PlayerSpaceshipHolder.h"

class PlayerSpaceShipView;
class SpaceShipAim;

// The camera behind the ship, as an installer names it.
struct PlayerSpaceShipCameraRef
{
    Ref<SceneObject> cameraTransform;
    Ref<VirtualCamera> virtualCamera; // moves it
    const Vector3& CameraPosition() const { return cameraTransform->GetPosition(); }
};
BOOST_DESCRIBE_STRUCT(PlayerSpaceShipCameraRef, (), (cameraTransform, virtualCamera))

// Keeps the aim in sight: a hull that hides it turns clear.
class PlayerSpaceShipCamera : public Object
{
public:
    PlayerSpaceShipCamera(GameScripts::Configs::IConfigHolder& configHolder, PlayerSpaceShipView& view,
        SpaceShipAim& aim, PlayerSpaceShipCameraRef& cameraRef, PlayerSpaceShipFacade& facade);

private:
    Task<> Watch();

    GameScripts::Configs::IConfigHolder& _configHolder;
    PlayerSpaceShipView& _view;
    SpaceShipAim& _aim;
    PlayerSpaceShipCameraRef& _cameraRef;
};

// Shakes the camera when the ship is hit or stunned.
class PlayerSpaceShipCameraViewController : public Object
{
public:
    PlayerSpaceShipCameraViewController(PlayerSpaceShipCameraRef& cameraRef,
        PlayerSpaceshipHolder& playerSpaceshipHolder, GameScripts::Configs::IConfigHolder& configHolder);
    Task<> ShakeCamera(std::int64_t milliseconds); // 0: a second. The last shake ends it.

private:
    void OnChangeState(StatePlayerShip state);

    PlayerSpaceShipCameraRef& _cameraRef;
    GameScripts::Configs::IConfigHolder& _configHolder;
    int _shakes = 0;
};
