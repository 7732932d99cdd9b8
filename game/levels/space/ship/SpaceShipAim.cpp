/*
 * Places the aim before the camera and tells by its colour whether something to shoot at lies
 * ahead. From the start of the game a loop casts a ray at intervals and stores the answer in a
 * flag. The view, fetched once from the pool, reads that flag and the aim's position in its late
 * update.
 */
#include "game/levels/space/ship/SpaceShipAim.h"

#include "engine/physics/Physics.h"
#include "engine/render/SpriteRenderer.h"
#include "game/core/time/TimeHelper.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/levels/space/ship/PlayerSpaceShipCamera.h"
#include "game/ui/framework/ViewPool.h"

REGISTER_COMPONENT(PlayerSpaceShipAimView)

SpaceShipAim::SpaceShipAim(GameScripts::Configs::IConfigHolder& configHolder,
    PlayerSpaceshipHolder& playerSpaceshipHolder, PlayerSpaceShipCameraRef& cameraRef, PlayerSpaceShipFacade& facade)
    : _configHolder(configHolder)
    , _holder(playerSpaceshipHolder)
    , _cameraRef(cameraRef)
{
    facade.OnStartGame.Add(this, [this] { Watch(); });
}

Vector3 SpaceShipAim::RootPosition() const { return _cameraRef.CameraPosition() + OriginOffset; }

Task<> SpaceShipAim::Watch()
{
    while (true)
    {
        // Read anew in each round, so a changed configuration counts from the next one. The rate
        // is in milliseconds: 100 means a ray every 0.1 s, and between two rays the flag keeps its
        // last value.
        const PlayerSpaceShipConfig config = _configHolder.PlayerSpaceShipConfig();
        _isOverlayAimOnTarget = IsOnTarget(config.aimRayDistance);
        co_await Seconds(TimeHelper::MilliToSeconds(config.aimUpdateRate));
    }
}

bool SpaceShipAim::IsOnTarget(float distance) const
{
    static const unsigned targets = ObjectLayers::Mask({"EnemyLayer", "TrapLayer", "EnemyMissile"});
    // The ray starts at the ship's x and z but at the aim's height, so it runs level however high
    // the ship itself is.
    const Vector3 aim = RootPosition(), ship{_holder.Position().x, aim.y, _holder.Position().z};
    const RayHit hit = Physics::Raycast(ship, (aim - ship).Normalized(), distance, targets);
    // A first hit at 1.5 or at exactly 2 doesn't count, one at 2.5 does.
    return hit && hit.distance > ZMinDistanceRay;
}

void PlayerSpaceShipAimView::OnLate()
{
    // Nothing to follow until the controller has called Follow, or once the aim is gone.
    if (!_aim)
        return;
    GetTransform().SetPosition(_aim->RootPosition());
    sprite->color = _aim->IsOverlayAimOnTarget() ? onEnemyColor : defaultColor;
}

SpaceShipAimViewController::SpaceShipAimViewController(
    SpaceShipAim& aim, PlayerSpaceShipFacade& facade, ViewPool& viewPool)
    : _aim(aim)
    , _viewPool(viewPool)
{
    facade.OnStartGame.Add(this, [this] { Show(); });
}

Task<> SpaceShipAimViewController::Show()
{
    // Set before the wait for the pool, so a second start during the loading doesn't fetch a
    // second mark.
    if (std::exchange(_isShown, true))
        co_return;
    auto* view = co_await _viewPool.PopAsync<PlayerSpaceShipAimView>("PlayerSpaceShipAim");
    view->Follow(_aim);
}
