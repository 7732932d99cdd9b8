/*
 * Keeps the ship's health and tells listeners when it changes or runs out. Damage comes through
 * the facade, which subtracts it from the current health and hands the rest to the holder. The
 * starting health is set once the configuration is there.
 */
#include "game/levels/space/ship/PlayerSpaceshipHolder.h"

#include "engine/scene/Assets.h"
#include "game/data/configuration/ConfigHolder.h"

REGISTER_COMPONENT(PlayerSpaceshipSettings)

Task<> PlayerSpaceshipHolder::TakeHealth()
{
    co_await Until([this] { return _configHolder.IsInit(); });
    SetCurrentHealth(_configHolder.PlayerSpaceShipConfig().health);
}

void PlayerSpaceshipHolder::SetCurrentHealth(int health)
{
    if (health < 0)
        return;
    // Listeners hear the new value before the end is announced: going from 1 to 0 raises
    // ChangeHealthEvent with 0, then OverHealthEvent.
    ChangeHealthEvent.Raise(_currentHealth = health);
    if (_currentHealth == 0)
        OverHealthEvent.Raise();
}

void PlayerSpaceShipFacade::SetDamage(int value)
{
    if (_isDanger && _holder.CurrentState() != StatePlayerShip::Invulnerability)
        _holder.SetCurrentHealth(_holder.CurrentHealth() - value);
}

void PlayerSpaceshipSettings::CheckAuthored(const JsonIn& in) const
{
    PlayerSpaceShipConfig config;
    Records::FromText(Assets::LoadText("RemoteConfigs/PlayerSpaceShip"), config);
    if (config.forwardSpeed != forwardSpeed)
        in.Report("has the forwardSpeed " + Records::ToText(forwardSpeed) + ", the configuration "
            + Records::ToText(config.forwardSpeed));
}
