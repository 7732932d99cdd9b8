#pragma once

#include "game/core/events/Publisher.h"

class GameProgressCtrl;
class HudHandler;
class PlayerControllerNew;
struct IAdvertisementHandler;
struct IWindowHandler;

// A caught player plays on.
struct IRebornPlayerEvent : IEvent<IRebornPlayerEvent>
{
};

// Ends the player's capture: he revives where he was caught, or the level starts again.
class RebornHandler : public Implements<IPublisher<IRebornPlayerEvent>>
{
public:
    RebornHandler(IWindowHandler& windowHandler, IAdvertisementHandler* advertisementHandler,
        GameProgressCtrl& gameProgressCtrl, PlayerControllerNew& playerController, HudHandler& hudHandler);

    void RebornStart(); // he has been caught
    void Reborn();
    void Reload();
    void ResetRewardedState();

    Signal<> OnPlayerLoose; // right before the level restarts

private:
    void RestartLevel();

    IWindowHandler& _windowHandler;
    IAdvertisementHandler* _advertisementHandler;
    GameProgressCtrl& _gameProgressCtrl;
    PlayerControllerNew& _playerController;
    HudHandler& _hudHandler;
};
