#pragma once

#include "game/ai/StateFamilies.h"
#include "game/ai/policeman/PolicemanZone.h"
#include "game/player/PlayerControllerNew.h"

class GameProgressCtrl;
class MultiTriggerZone;
class Policeman;

// Runs after the player until he is safe in the yard or in the van.
class PolicemanChasePlayerState
    : public Extends<ChasePlayerState<PolicemanChasePlayerState, Policeman, PlayerControllerNew>,
          PolicemanZone::IZoneEnterEvent>,
      public IPublisher<IEnemyChaseEvent>
{
public:
    static constexpr float StoppingDistance = 0.6f;

    PolicemanChasePlayerState(Ref<PlayerControllerNew> player, ::BaseAI& baseAI, Named<MultiTriggerZone, "Yard"> yard,
        ::EventAggregator& eventAggregator);
    Routine Start() override;
    void Dispose(bool force) override;
    void OnEvent(EventTag<PolicemanZone::IZoneEnterEvent>, PolicemanZone::ZoneType zone) override;

private:
    bool IsPlayerSafe() const;

    Ref<MultiTriggerZone> _yard; // may be absent
};

// Catches the player and turns his view. Then the screen fades, and the level starts again.
class PolicemanCatchPlayerState : public CatchPlayerState<PolicemanCatchPlayerState, Policeman>,
                                  public IPublisher<IEnemyCaughtEvent>
{
public:
    PolicemanCatchPlayerState(::BaseAI& baseAI, PlayerStateHolder& playerStateHolder,
        GameProgressCtrl& gameProgressCtrl, IWindowHandler& windowHandler, ::EventAggregator& eventAggregator);
    Routine Start() override;
    void Dispose(bool force) override;

private:
    bool _isStateActive = false; // the player is caught and the screen doesn't fade yet
    Confrontation _confrontation;
    PlayerStateHolder& _playerStateHolder;
    GameProgressCtrl& _gameProgressCtrl;
    IWindowHandler& _windowHandler;
};

// Waits for the player to come out of the van.
class PolicemanVanAmbushState : public Extends<StateOf<PolicemanVanAmbushState, Policeman, Ref<PlayerControllerNew>>,
                                    PolicemanZone::IZoneExitEvent>
{
public:
    PolicemanVanAmbushState(Ref<PlayerControllerNew> player, ::BaseAI& baseAI, ::EventAggregator& eventAggregator);
    StateAiType StateType() const override { return StateAiType::PolicemanVanAmbush; }
    Routine Start() override;
    void Dispose(bool force) override;
    void OnEvent(EventTag<PolicemanZone::IZoneExitEvent>, PolicemanZone::ZoneType zone) override;

private:
    Ref<::EventAggregator> _eventAggregator;
    bool _hasPlayerLeft = false;
};
