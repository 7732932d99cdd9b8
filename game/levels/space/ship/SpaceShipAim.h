#pragma once

#include "game/levels/space/ship/PlayerSpaceshipHolder.h"
#include "game/ui/framework/View.h"

class SpriteRenderer;
class ViewPool;
struct PlayerSpaceShipCameraRef;

// Where the ship's lasers go: a point that hangs before the camera.
class SpaceShipAim : public Object
{
public:
    static constexpr float ZMinDistanceRay = 2; // what is nearer doesn't count
    static constexpr Vector3 OriginOffset{0, -0.05f, 6}; // from the camera

    SpaceShipAim(GameScripts::Configs::IConfigHolder& configHolder, PlayerSpaceshipHolder& playerSpaceshipHolder,
        PlayerSpaceShipCameraRef& cameraRef, PlayerSpaceShipFacade& facade);
    Vector3 RootPosition() const;
    bool IsOverlayAimOnTarget() const { return _isOverlayAimOnTarget; }

private:
    Task<> Watch();
    bool IsOnTarget(float distance) const;

    GameScripts::Configs::IConfigHolder& _configHolder;
    PlayerSpaceshipHolder& _holder;
    PlayerSpaceShipCameraRef& _cameraRef;
    bool _isOverlayAimOnTarget = false;
};

// Its mark.
class PlayerSpaceShipAimView : public View
{
public:
    static constexpr int callOrder = 1100; // after the camera has moved
    void Follow(SpaceShipAim& aim) { _aim = aim; }
    void OnLate() override;

private:
    Ref<SpaceShipAim> _aim;
    Ref<SpriteRenderer> sprite;
    Color defaultColor, onEnemyColor;
    BOOST_DESCRIBE_CLASS(PlayerSpaceShipAimView, (View), (), (), (sprite, defaultColor, onEnemyColor))
};

// Brings the mark when the flight begins.
class SpaceShipAimViewController : public Object
{
public:
    SpaceShipAimViewController(SpaceShipAim& aim, PlayerSpaceShipFacade& facade, ViewPool& viewPool);

private:
    Task<> Show();

    SpaceShipAim& _aim;
    ViewPool& _viewPool;
    bool _isShown = false;
};
