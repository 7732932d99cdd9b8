#pragma once

#include "engine/container/Container.h"
#include "engine/frame/Frame.h"
#include "engine/scene/RegisterComponent.h"

class Collider;
struct Contact;
namespace GameScripts::Configs
{
    struct IConfigHolder;
}

enum class StatePlayerShip
{
    None = 0,
    ElectricStun = 1,
    Invulnerability = 2
};

// The player's ship: where it is, how it stands with it, and what happens to it. Everything else about the ship works
// on this.
class PlayerSpaceshipHolder : public Implements<IInitializable>
{
public:
    explicit PlayerSpaceshipHolder(GameScripts::Configs::IConfigHolder& configHolder)
        : _configHolder(configHolder)
    {
    }
    void Initialize() override { TakeHealth(); }

    int CurrentHealth() const { return _currentHealth; }
    void SetCurrentHealth(int health); // below 0: nothing happens
    const Vector3& Position() const { return _position; } // as the last fixed step left it
    void SetPosition(const Vector3& position) { ShipPositionEvent.Raise(_position = position); }
    StatePlayerShip CurrentState() const { return _currentState; }
    void SetState(StatePlayerShip state) { ChangeStateEvent.Raise(_currentState = state); }

    Vector3 TargetPosition; // what it steers for
    Quaternion Rotation; // how it leans
    bool IsControlByPlayer = true;

    Signal<> OverHealthEvent; // the last of it is gone
    Signal<int> ChangeHealthEvent;
    Signal<const Contact&> OnCollisionEvent;
    Signal<Collider&> OnTriggerEvent;
    Signal<const Vector3&> ShipPositionEvent;
    Signal<StatePlayerShip> ChangeStateEvent;

private:
    Task<> TakeHealth();

    GameScripts::Configs::IConfigHolder& _configHolder;
    Vector3 _position;
    int _currentHealth = 0;
    StatePlayerShip _currentState = StatePlayerShip::None;
};

// What levels and enemies do with the ship.
class PlayerSpaceShipFacade : public Object
{
public:
    explicit PlayerSpaceShipFacade(PlayerSpaceshipHolder& playerSpaceshipHolder)
        : _holder(playerSpaceshipHolder)
    {
    }
    void StartGame() { OnStartGame.Raise(); }
    void SetDamage(int value);
    void EndDanger() { _isDanger = false; } // the level is won: nothing hurts it any more
    void OnTrigger(Collider& other) { _holder.OnTriggerEvent.Raise(other); }
    void OnCollision(const Contact& contact) { _holder.OnCollisionEvent.Raise(contact); }

    Signal<> OnStartGame; // it flies and shoots from now on

private:
    PlayerSpaceshipHolder& _holder;
    bool _isDanger = true;
};

// On the ship's object: its speed as the fighters reckon with it.
class PlayerSpaceshipSettings : public Component
{
public:
    float forwardSpeed = 0; // metres per second, the configured one
    void CheckAuthored(const JsonIn& in) const override;
    BOOST_DESCRIBE_CLASS(PlayerSpaceshipSettings, (), (forwardSpeed), (), ())
};
