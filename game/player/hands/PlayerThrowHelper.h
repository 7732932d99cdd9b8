/*
 * Declares the handling of one press of the throw button, from StartPress to EndPress or
 * CancelPress, with a coroutine that builds up the force in between.
 */
#pragma once

#include "engine/container/Container.h"
#include "engine/frame/Frame.h"
#include "game/player/InputSystem.h"

class AnalyticProvider;
class ItemsReferencesMediator;
class PlayerAction;
class PlayerControllerNew;
class PlayerInteractSystem;
class PlayerStateHolder;

// Turns the press of the throw button into a throw: the longer, the stronger.
class PlayerThrowHelper : public Implements<IDisposable>
{
public:
    PlayerThrowHelper(PlayerStateHolder& playerStateHolder, PlayerInteractSystem& playerInteractSystem,
        ItemsReferencesMediator& itemsReferencesMediator, PlayerAction& playerAction,
        AnalyticProvider& analyticProvider, PlayerControllerNew& playerController);

    void StartPress(ThrowButtonStates state);
    void EndPress(ThrowButtonStates state);
    void CancelPress(); // nothing flies
    // Stops the build-up and reports a force of 0, but leaves IsThrowing as it is.
    void CancelEffects();
    void Dispose() override;

    // The greatest force is the product of the two, 1.2 with these defaults.
    float secondsToFull = 0.6f, forcePerSecond = 2;

private:
    Task<> Hold();

    PlayerStateHolder& _playerStateHolder;
    PlayerInteractSystem& _playerInteractSystem;
    ItemsReferencesMediator& _itemsReferencesMediator;
    PlayerAction& _playerAction;
    AnalyticProvider& _analyticProvider;
    PlayerControllerNew& _playerController;
    double _startThrowPresTime = 0; // game time
    float _throwForce = 0;
    // Already empty again once the force is full, even if the button is still down.
    std::optional<Cancellation> _cancellationTokenSource; // while the button is held
};
