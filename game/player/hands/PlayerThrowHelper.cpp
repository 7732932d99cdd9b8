/*
 * Measures how long the throw button is down and passes the result to the hands. StartPress sets
 * IsThrowing and starts Hold, which raises the force frame by frame and reports it through
 * OnThrowHold; EndPress throws with the last force, CancelPress drops it. EndPress returns at once
 * unless IsThrowing is set, so the release after a refused StartPress has no effect.
 */
#include "game/player/hands/PlayerThrowHelper.h"

#include "game/items/BackpackItem.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/player/PlayerAction.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/PlayerStateHolder.h"
#include "game/player/hands/PlayerInteractSystem.h"
#include "game/services/analytics/DesignEvents.h"

PlayerThrowHelper::PlayerThrowHelper(PlayerStateHolder& playerStateHolder, PlayerInteractSystem& playerInteractSystem,
    ItemsReferencesMediator& itemsReferencesMediator, PlayerAction& playerAction, AnalyticProvider& analyticProvider,
    PlayerControllerNew& playerController)
    : _playerStateHolder(playerStateHolder)
    , _playerInteractSystem(playerInteractSystem)
    , _itemsReferencesMediator(itemsReferencesMediator)
    , _playerAction(playerAction)
    , _analyticProvider(analyticProvider)
    , _playerController(playerController)
{
}

static double GetTime() { return FrameLoop::Current().GetClock().time; }

void PlayerThrowHelper::StartPress(ThrowButtonStates state)
{
    if (_playerStateHolder.HasState(PlayerState::IsCaught) || _playerController.IsInteractionBusy())
        return;
    _playerStateHolder.SetState(PlayerState::IsThrowing, true);
    if (state != ThrowButtonStates::Throw)
        return;
    _startThrowPresTime = GetTime();
    Hold();
}

Task<> PlayerThrowHelper::Hold()
{
    CancelEffects();
    const Cancellation cancellation = _cancellationTokenSource.emplace();
    // With the defaults, 0.3 s give a force of 0.6, and from 0.6 s on it stays at 1.2: the cap
    // makes held equal to secondsToFull, which ends the loop.
    for (float held = 0; held < secondsToFull;)
    {
        held = std::min(float(GetTime() - _startThrowPresTime), secondsToFull);
        _throwForce = held * forcePerSecond;
        _playerAction.OnThrowHold.Raise(_throwForce);
        co_await NextFrame();
        if (cancellation.IsCancelled()) // whoever cancelled has tidied up
            co_return;
    }
    // The force keeps its full value until the press ends.
    _cancellationTokenSource.reset();
}

void PlayerThrowHelper::EndPress(ThrowButtonStates state)
{
    if (!_playerStateHolder.HasState(PlayerState::IsThrowing))
        return;
    // Copied first, as CancelEffects sets the force to zero.
    const float force = _throwForce;
    CancelEffects();
    // Kept from before the throw: the item is still needed below for the inventory and the
    // analytics, whatever the hands hold by then.
    const Ref<SceneObject> item = _playerInteractSystem.ItemInHands();
    if (state == ThrowButtonStates::Throw && _playerInteractSystem.ThrowItem(force))
    {
        if (auto* backpackItem = item->Find<BackpackItem>())
            _itemsReferencesMediator.RemoveFromInventory(*backpackItem, true);
        _analyticProvider.GetEvent<IPlayerThrowItemDesignAe>().Publish(SubEventId::GameWindow, item->name);
    }
    _playerStateHolder.SetState(PlayerState::IsThrowing, false);
}

void PlayerThrowHelper::CancelPress()
{
    CancelEffects();
    _playerStateHolder.SetState(PlayerState::IsThrowing, false);
}

void PlayerThrowHelper::CancelEffects()
{
    if (_cancellationTokenSource)
        _cancellationTokenSource->Cancel();
    _cancellationTokenSource.reset();
    _throwForce = 0;
    _playerAction.OnThrowHold.Raise(0);
}

void PlayerThrowHelper::Dispose()
{
    // Only stops Hold; unlike CancelEffects it raises no event.
    if (_cancellationTokenSource)
        _cancellationTokenSource->Cancel();
}
