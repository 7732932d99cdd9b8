#pragma once

#include "engine/animation/Tween.h"
#include "engine/physics/Rigidbody.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/ParticleSystem.h"
#include "game/levels/space/ship/PlayerSpaceshipHolder.h"
#include "game/ui/framework/View.h"

class ViewPool;

// The shield around the ship, with a pulsing rim.
class ShipShieldSphereView : public View
{
public:
    void OnPop() override;
    void OnPush() override;

private:
    Ref<MeshRenderer> sphere;
    Tween _pulse;
    BOOST_DESCRIBE_CLASS(ShipShieldSphereView, (View), (), (), (sphere))
};

// The ship's object in the scene. It stands where the ship is drawn: between two fixed steps.
class PlayerSpaceShipView : public View
{
public:
    SceneObject& TargetMovement() const { return *targetMovement; }
    SceneObject& Model() const { return *model; }
    Rigidbody& PhysicsBody() const { return *body; }
    ParticleSystem& ElectricStunParticles() const { return *electricStunParticles; }
    ParticleSystem& FlowingParticle() const { return *flowingParticle; }

    // Fades towards what is below 1 with this speed, per second; from 1 on it is there at once.
    void SetTransparentBody(float alpha, float speed);
    Task<> ShowInvulnerabilitySphere(bool isShown);

    void OnFrame() override;
    void CheckAuthored(const JsonIn& in) const override; // what it can hit has to break or give way
    void OnContact(const Contact& contact) override { CollisionEvent.Raise(contact); }
    void OnTriggerEnter(Collider& other) override { TriggerEvent.Raise(other); }
    Signal<const Contact&> CollisionEvent;
    Signal<Collider&> TriggerEvent;

private:
    void SetOpacity(float opacity);

    Ref<SceneObject> targetMovement; // marks what the ship steers for; fighters take their bearings from it
    Ref<SceneObject> model; // leans; the object itself doesn't, or it wouldn't be drawn between two steps any more
    Ref<MeshRenderer> hull;
    Ref<Rigidbody> body;
    Ref<ParticleSystem> flowingParticle, electricStunParticles;
    Ref<ShipShieldSphereView> _sphere;
    float _opacity = 1, _opacityGoal = 1, _fadeSpeed = 0;
    Service<ViewPool> _viewPool{this};
    BOOST_DESCRIBE_CLASS(PlayerSpaceShipView, (View), (), (),
        (targetMovement, model, hull, body, flowingParticle, electricStunParticles))
};

// Lets the ship's object follow the holder, and tells the holder what it meets.
class PlayerSpaceShipViewController : public Implements<ITickable>
{
public:
    PlayerSpaceShipViewController(PlayerSpaceShipView& view, PlayerSpaceshipHolder& playerSpaceshipHolder,
        PlayerSpaceShipFacade& facade, GameScripts::Configs::IConfigHolder& configHolder);
    void Tick() override;

private:
    void FollowPosition(const Vector3& position);
    void OnChangeState(StatePlayerShip state);
    Task<> ShowStun();

    PlayerSpaceShipView& _view;
    PlayerSpaceshipHolder& _holder;
    GameScripts::Configs::IConfigHolder& _configHolder;
    Quaternion _rotationBefore, _rotation; // as the last two steps left it
    bool _isRunning = false;
};
