#pragma once

#include "game/ai/StateFamilies.h"
#include "game/player/PlayerControllerNew.h"

class Ridazizu;

// Runs after the player until he is too far away or where he mustn't go for him.
class RidazizuChasePlayerState : public ChasePlayerState<RidazizuChasePlayerState, Ridazizu, PlayerControllerNew>,
                                 public IPublisher<IEnemyChaseEvent>
{
public:
    RidazizuChasePlayerState(Ref<PlayerControllerNew> player, ::BaseAI& baseAI, ::EventAggregator& eventAggregator);
    Routine Start() override;

private:
    static void EndChase(Ridazizu& ridazizu);
};

// Catches the player, turns his view and opens the reborn popup. Then he stands there until he is stunned.
class RidazizuCatchPlayerState : public CatchPlayerState<RidazizuCatchPlayerState, Ridazizu>,
                                 public IPublisher<IEnemyCaughtEvent>
{
public:
    RidazizuCatchPlayerState(::BaseAI& baseAI, PlayerStateHolder& playerStateHolder, IWindowHandler& windowHandler,
        ::EventAggregator& eventAggregator);
    Routine Start() override;
    void Dispose(bool force) override;

private:
    void OpenRebornPopup(Ridazizu& ridazizu);

    bool _isStateActive = false; // the player is caught and the popup isn't open yet
    Confrontation _confrontation;
    PlayerStateHolder& _playerStateHolder;
    IWindowHandler& _windowHandler;
};
