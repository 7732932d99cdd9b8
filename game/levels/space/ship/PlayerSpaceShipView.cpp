/*
 * Shows the ship as the holder describes it. The controller turns each position into a velocity
 * for the body, blends the lean between fixed steps and passes touches from the view on to the
 * facade; changes of state switch the shield and the stun sparks. The view itself fades its hull
 * frame by frame and checks the authored scene for solid things in the way. Until OnStartGame only
 * the target marker follows the holder.
 */
#include "game/levels/space/ship/PlayerSpaceShipView.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/render/Material.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/levels/space/ship/PlayerSpaceShipMovement.h"
#include "game/ui/framework/ViewPool.h"

REGISTER_COMPONENT(PlayerSpaceShipView)
REGISTER_COMPONENT(ShipShieldSphereView)

void ShipShieldSphereView::OnPop()
{
    View::OnPop();
    // The pulse is made once in the sphere's life. OnPush merely pauses it, so a sphere that comes
    // back from the pool goes on with it.
    if (_pulse.IsActive())
        return _pulse.SetPaused(false);
    const std::shared_ptr<Material> rim = sphere->GetMaterial();
    // Maps the part from 0..1 to -1..1, so 0.25 gives -0.5. The yoyo below runs it back again,
    // which spares the rim a jump at each end.
    _pulse = Tween::Make(
        *this, 0.3f, [] {}, [rim](float part) { rim->SetFloat("_SinTimeX2", part * 2 - 1); });
    _pulse.SetLoops(-1, LoopType::Yoyo);
}

void ShipShieldSphereView::OnPush()
{
    _pulse.SetPaused(true);
    View::OnPush();
}

void PlayerSpaceShipView::SetTransparentBody(float alpha, float speed)
{
    _opacityGoal = alpha;
    _fadeSpeed = speed;
    // The goal is 1 by now as well, so OnFrame finds nothing left to fade.
    if (alpha >= 1)
        SetOpacity(1);
}

void PlayerSpaceShipView::OnFrame()
{
    // Fades downwards only. With a goal of 0.4, a speed of 2 and frames of 0.1 seconds, the
    // opacity goes 1, 0.8, 0.6, 0.4 and stays there.
    if (_opacity > _opacityGoal)
        SetOpacity(MoveTowards(_opacity, _opacityGoal, _fadeSpeed * float(FrameLoop::Current().GetClock().step)));
}

void PlayerSpaceShipView::SetOpacity(float opacity)
{
    if (opacity == _opacity)
        return;
    // Has to be worked out before _opacity is overwritten. The shader changes only when the hull
    // crosses 1, while the alpha is written at every change.
    const bool isClear = opacity < 1, wasClear = _opacity < 1;
    _opacity = opacity;
    for (const std::shared_ptr<Material>& each : hull->GetMaterials())
    {
        if (isClear != wasClear)
            each->SetShader(isClear ? "Transparent" : "Lit");
        Color color = each->GetColor();
        color.a = opacity;
        each->SetColor(color);
    }
}

Task<> PlayerSpaceShipView::ShowInvulnerabilitySphere(bool isShown)
{
    // The held sphere itself tells whether the shield is shown, so asking again for the same
    // changes nothing.
    if (isShown == bool(_sphere))
        co_return;
    if (!isShown)
    {
        // Lets go of the sphere before it is pushed, so that the next shield is popped afresh.
        std::exchange(_sphere, nullptr)->Push.Raise();
        co_return;
    }
    _sphere = co_await _viewPool->PopAsync<ShipShieldSphereView>("ShipShieldSphereView", &hull->GetTransform());
    _sphere->GetTransform().SetLocalPosition({});
    _sphere->GetTransform().SetLocalRotation({});
}

// Looks for boxes that reach into the ship's corridor: the movement bounds across, and everything
// from the ship's authored place onwards along z.
void PlayerSpaceShipView::CheckAuthored(const JsonIn& in) const
{
    const auto& [low, size] = PlayerSpaceShipMovement::MovementBounds;
    const Vector2 middle = PlayerSpaceShipMovement::MovementBounds.Center();
    for (const BoxCollider* each : GetScene().FindAll<BoxCollider>(true))
    {
        const Transform& at = each->GetTransform();
        const Vector3 center = at.TransformPoint(each->GetCenter()), half = each->GetSize() * at.GetScale() * 0.5f;
        // Two spans overlap when their centres are closer than the sum of their halves. The
        // corridor is centred at x 0 with a half of 2, so a box with a half of 0.5 is in the way
        // at x 2.4, but not at 2.5.
        const bool isInWay = std::abs(center.x - middle.x) < size.x / 2 + half.x
            && std::abs(center.y - middle.y) < size.y / 2 + half.y
            && center.z + half.z > GetTransform().GetPosition().z;
        // Triggers don't stop the ship, and boxes that belong to a view are left out too.
        if (isInWay && !each->IsTrigger() && each->GetObject().FindInParents<View>() == nullptr)
            in.Report("can fly into \"" + each->GetObject().name + "\", which is solid and never breaks");
    }
}

PlayerSpaceShipViewController::PlayerSpaceShipViewController(PlayerSpaceShipView& view,
    PlayerSpaceshipHolder& playerSpaceshipHolder, PlayerSpaceShipFacade& facade,
    GameScripts::Configs::IConfigHolder& configHolder)
    : _view(view)
    , _holder(playerSpaceshipHolder)
    , _configHolder(configHolder)
{
    // The facade is captured by reference, so it has to live as long as these subscriptions.
    _view.TriggerEvent.Add(this, [&facade](Collider& other) { facade.OnTrigger(other); });
    _view.CollisionEvent.Add(this, [&facade](const Contact& contact) { facade.OnCollision(contact); });
    _holder.ChangeStateEvent.Add(this, &PlayerSpaceShipViewController::OnChangeState);
    _holder.ShipPositionEvent.Add(this, &PlayerSpaceShipViewController::FollowPosition);
    facade.OnStartGame.Add(this, [this] { _isRunning = true; });
}

// In the fixed step: the body is there by the next one.
void PlayerSpaceShipViewController::FollowPosition(const Vector3& position)
{
    if (!_isRunning)
        return _view.TargetMovement().SetPosition(_holder.TargetPosition);
    const auto step = float(FrameLoop::Current().GetClock().fixedStep);
    // The speed that covers the remaining way in one step: 0.1 to go in 0.02 seconds makes 5. It
    // is measured from where the object stands, so a shortfall is made good and doesn't add up.
    _view.PhysicsBody().SetVelocity((position - _view.GetTransform().GetPosition()) / step);
    // Keeps the previous lean, as Tick needs two of them to blend.
    _rotationBefore = std::exchange(_rotation, _holder.Rotation);
}

// The target is as far from the drawn ship as from the holder's: the two would jump against each other.
void PlayerSpaceShipViewController::Tick()
{
    if (!_isRunning)
        return;
    // With the holder's ship at z 10, its target at 14 and the drawn ship at 9.8, the marker goes
    // to 13.8.
    _view.TargetMovement().SetPosition(
        _view.GetTransform().GetPosition() + _holder.TargetPosition - _holder.Position());
    _view.Model().SetLocalRotation(Lerp(_rotationBefore, _rotation, float(FrameLoop::Current().GetFixedPart())));
}

void PlayerSpaceShipViewController::OnChangeState(StatePlayerShip state)
{
    // Called for every state, so leaving Invulnerability for any other one also takes the shield
    // away.
    _view.ShowInvulnerabilitySphere(state == StatePlayerShip::Invulnerability);
    if (state == StatePlayerShip::ElectricStun)
        ShowStun();
    if (state == StatePlayerShip::None)
        _view.ElectricStunParticles().Stop();
}

Task<> PlayerSpaceShipViewController::ShowStun()
{
    ParticleSystem& sparks = _view.ElectricStunParticles();
    // The duration is changed only after the earlier sparks have stopped emitting. The particles
    // are held by reference during the wait, so the view has to outlive it.
    co_await Until([&sparks] { return !sparks.IsEmitting(); }); // an earlier stun
    sparks.duration = _configHolder.Level4Config().spaceTrapConfig.stunTime;
    sparks.Play();
}
