/*
 * Offers a way on when the ship's health is gone and brings the ship back if it is paid for. The
 * holder's OverHealthEvent opens the popup, whose answer comes back through a callback with the
 * kind of payment. Then the ship gets new health, loses its stuns and stands under a shield for a
 * while.
 */
#include "game/levels/space/ship/PlayerSpaceshipReborn.h"

#include "game/data/configuration/ConfigHolder.h"
#include "game/levels/space/ship/SpaceShipCollision.h"
#include "game/levels/space/ui/RebornOpenDataLevel4.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

Task<> SpaceShipInvulnerability::PutUp()
{
    const int shield = ++_shields;
    _holder.SetState(StatePlayerShip::Invulnerability);
    co_await Seconds(_configHolder.PlayerSpaceShipConfig().invulnerabilityDuration);
    // Only the latest shield may end the state. With a duration of 3 s and shields put up at 0 s
    // and 1 s, the first wakes at 3 s, finds 1 against 2 and leaves it; the second clears it at 4
    // s.
    if (shield == _shields)
        _holder.SetState(StatePlayerShip::None);
}

PlayerSpaceshipReborn::PlayerSpaceshipReborn(PlayerSpaceshipHolder& playerSpaceshipHolder,
    IWindowHandler& windowHandler, GameScripts::Configs::IConfigHolder& configHolder,
    SpaceShipInvulnerability& invulnerability, SpaceShipCollision& collision)
    : _holder(playerSpaceshipHolder)
    , _windowHandler(windowHandler)
    , _configHolder(configHolder)
    , _invulnerability(invulnerability)
    , _collision(collision)
{
    _holder.OverHealthEvent.Add(this, &PlayerSpaceshipReborn::OnOverHealth);
}

void PlayerSpaceshipReborn::OnOverHealth()
{
    RebornOpenDataLevel4 openData;
    // The popup may answer after this object is gone, so the callback holds a Ref and checks it.
    openData.OnTimeOutCanceledAdditional = [self = Ref(this)](RebornType type)
    {
        if (self)
            self->OnReborn(type);
    };
    _windowHandler.OpenWindow(WindowType::PopupRebornLevel4, openData);
}

void PlayerSpaceshipReborn::OnReborn(RebornType type)
{
    const PlayerSpaceShipConfig config = _configHolder.PlayerSpaceShipConfig();
    _holder.SetCurrentHealth(type == RebornType::Ads ? config.rebornHealthAds : config.rebornHealthApple);
    // Has to come before PutUp: it sets the state to None, which would take the new shield away at
    // once.
    _collision.EndStuns();
    _invulnerability.PutUp();
}
