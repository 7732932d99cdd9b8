#pragma once

#include "game/ai/IRebornPopupSource.h"
#include "game/minigames/MinigameEvents.h"
#include "game/minigames/MinigameTask.h"
#include "game/minigames/crane/CraneView.h"
#include "game/minigames/crane/MinigameCraneFacade.h"

enum class WindowType : int;

// Base of whoever takes part in the crane game from its start until it is decided.
class MinigameCraneHandler : public Object
{
protected:
    explicit MinigameCraneHandler(MinigameCraneFacade& facade);
    virtual void OnStartGame() {}
    virtual void OnResult(EndGameReason) {}
    MinigameCraneFacade& Facade;
};

// Each contact of the magnet with an obstacle.
class MinigameCraneObstacleHandler : public MinigameCraneHandler
{
public:
    MinigameCraneObstacleHandler(
        MinigameCraneFacade& facade, MinigameCraneViewController& viewController, IAudioSystem& audioSystem);
    Signal<> HitObstacleEvent;

private:
    void OnStartGame() override;
    void OnResult(EndGameReason reason) override;
    void OnCollision();
    MinigameCraneViewController& _viewController;
    IAudioSystem& _audioSystem;
};

class MinigameCranePlayerHealthHandler : public MinigameCraneHandler
{
public:
    MinigameCranePlayerHealthHandler(MinigameCraneFacade& facade, MinigameCraneObstacleHandler& obstacleHandler);
    int PlayerHP() const { return _playerHp; }
    void SetHP(int value); // a negative one is ignored
    Signal<> HpUpdatedEvent;

private:
    void OnStartGame() override { SetHP(Facade.Config().playerHealth); }
    void OnHit();
    int _playerHp = 0;
};

// After a hit or a revival.
class MinigameCraneShaftInvulnerableHandler : public MinigameCraneHandler
{
public:
    MinigameCraneShaftInvulnerableHandler(MinigameCraneFacade& facade, MinigameCraneViewController& viewController,
        MinigameCraneObstacleHandler& obstacleHandler);
    void StartInvulnerable();

private:
    MinigameCraneViewController& _viewController;
};

// Without hit points the player may revive once.
class MinigameCraneRebornHandler : public MinigameCraneHandler, public IRebornPopupSource
{
public:
    MinigameCraneRebornHandler(MinigameCraneFacade& facade, MinigameCranePlayerHealthHandler& healthHandler,
        MinigameCraneShaftInvulnerableHandler& invulnerableHandler, IWindowHandler& windowHandler);
    bool IsRebornAvailable() const override { return _isRebornStarted; } // the offer is open
    Signal<> StartRebornEvent, EndRebornEvent;

private:
    void OnStartGame() override;
    void OnResult(EndGameReason reason) override;
    void OnHpUpdated();
    void Revive();
    void OnWindowClosed(WindowType type);

    MinigameCranePlayerHealthHandler& _healthHandler;
    MinigameCraneShaftInvulnerableHandler& _invulnerableHandler;
    IWindowHandler& _windowHandler;
    bool _isRebornAvailable = false, _isRebornStarted = false;
};

// Turns the cabin, and moves the magnet up while the button is held, down otherwise; all that grows faster.
class MinigameCraneTickHandler : public MinigameCraneHandler
{
public:
    static constexpr float ShortestRise = 0.15f; // seconds, however short the touch
    MinigameCraneTickHandler(MinigameCraneFacade& facade, MinigameCraneDataHolder& dataHolder,
        MinigameCraneViewController& viewController, MinigameCraneObstacleHandler& obstacleHandler,
        MinigameCraneRebornHandler& rebornHandler, IAudioSystem& audioSystem);

private:
    void OnStartGame() override;
    void OnResult(EndGameReason reason) override;
    Task<> Move();
    void Tick(float seconds);
    void OnPushButton(bool isPressed);
    void OnHit();
    void PlayShaftSound(bool isRising);

    MinigameCraneDataHolder& _dataHolder;
    MinigameCraneViewController& _viewController;
    IAudioSystem& _audioSystem;
    float _rotationSpeed = 0, _timer = 0, _shaftIncrement = 0, _shaftDecrement = 0, _upTimeLeft = 0;
    bool _isPaused = false, _isPushButtonHeld = false;
    std::shared_ptr<IClipHolder> _upClip, _downClip;
    MinigameTask _moving;
};

// The parcel can be grabbed while the magnet is near it, in the second half of a turn.
class MinigameCraneQuickTimeEventHandler : public MinigameCraneHandler
{
public:
    MinigameCraneQuickTimeEventHandler(
        MinigameCraneFacade& facade, MinigameCraneViewController& viewController, IAudioSystem& audioSystem);
    Signal<> QTEStartEvent, QTEEndEvent; // one of them in each frame

private:
    void OnStartGame() override;
    void OnResult(EndGameReason) override { _watching.Stop(); }
    Task<> Watch();
    bool IsInZone() const;
    MinigameCraneViewController& _viewController;
    IAudioSystem& _audioSystem;
    MinigameTask _watching;
};

// The first game begins with an explanation.
class MinigameCraneTutorialHandler : public MinigameCraneHandler
{
public:
    MinigameCraneTutorialHandler(MinigameCraneFacade& facade, MinigameCraneDataHolder& dataHolder,
        IWindowHandler& windowHandler, MinigameCraneTutorialDataHolder& tutorialDataHolder);

private:
    void OnStartGame() override;
    MinigameCraneDataHolder& _dataHolder;
    IWindowHandler& _windowHandler;
    MinigameCraneTutorialDataHolder& _tutorialDataHolder;
};

class MinigameCraneAdsHandler : public MinigameCraneHandler
{
public:
    MinigameCraneAdsHandler(MinigameCraneFacade& facade, MinigameHelper& helper);

private:
    void OnStartGame() override;
    void OnEndGame(EndGameReason reason);
    MinigameHelper& _helper;
};

// How a game begins and ends, and with how much help.
class MinigameCraneProgressAnalyticsHandler
    : public Extends<MinigameCraneHandler, IMinigameCraneProgressAe::IAnalyticsHandler>
{
public:
    MinigameCraneProgressAnalyticsHandler(MinigameCraneFacade& facade, MinigameCraneRebornHandler& rebornHandler,
        MinigameCranePlayerHealthHandler& healthHandler);
    void Handle(GAProgressionStatus status, std::string eventName, int value) override;

private:
    void OnStartGame() override;
    void OnResult(EndGameReason reason) override;
    MinigameCranePlayerHealthHandler& _healthHandler;
    int _isRebornUsed = 0;
};

class MinigameCraneClosedDesignAnalyticsHandler
    : public Extends<MinigameCraneHandler, IMinigameCraneClosedDesignAe::IAnalyticsHandler>
{
public:
    explicit MinigameCraneClosedDesignAnalyticsHandler(MinigameCraneFacade& facade)
        : Extends(facade)
    {
    }
    void Handle() override;

private:
    void OnResult(EndGameReason reason) override;
};
