#pragma once

#include "game/data/difficulty/DifficultySettings.h"
#include "game/minigames/MinigameTask.h"
#include "game/minigames/lever/MinigameLeverFacade.h"

class DifficultyDataHolder;

// Base of whoever follows the lever game from its start to its end. The numbers are those of the game's start: a scene
// may begin before they have been read.
class MinigameLeverHandler : public Object
{
protected:
    MinigameLeverHandler(MinigameLeverDataHolder& dataHolder, DifficultyDataHolder& difficultyDataHolder);
    virtual void OnStarting() {}
    virtual void OnInProgress() {}
    virtual void OnEnding(EndGameReason) {}
    virtual void OnEnded(EndGameReason) {}

    MinigameLeverDataHolder& DataHolder;
    LeverMinigameConfig Config;

private:
    void OnGameStateChange(MinigameLever::GameStateDto state);
    DifficultyDataHolder& _difficultyDataHolder;
};

// The clock of the game.
class MinigameLeverTimeHandler : public MinigameLeverHandler
{
public:
    static constexpr double StartDelay = 1.5; // seconds, from when the view stands
    MinigameLeverTimeHandler(
        MinigameLeverDataHolder& dataHolder, DifficultyDataHolder& difficultyDataHolder, MinigameLeverFacade& facade);
    void Start() { _clock.Run(CountDown()); }

private:
    Task<> CountDown();
    void OnEnding(EndGameReason) override { _clock.Stop(); }
    void OnEnded(EndGameReason) override { _clock.Stop(); }
    MinigameLeverFacade& _facade;
    MinigameTask _clock;
};

// Taps lift the progress, time lowers it.
class MinigameLeverProgressHandler : public MinigameLeverHandler
{
public:
    MinigameLeverProgressHandler(
        MinigameLeverDataHolder& dataHolder, DifficultyDataHolder& difficultyDataHolder, MinigameLeverFacade& facade);

private:
    void OnInProgress() override { _sinking.Run(Sink()); }
    void OnEnding(EndGameReason) override { _sinking.Stop(); }
    void OnButtonPressed();
    Task<> Sink();
    MinigameLeverFacade& _facade;
    MinigameTask _sinking;
};

// The lever is live for a while, again and again.
class MinigameLeverSafetyHandler : public MinigameLeverHandler
{
public:
    MinigameLeverSafetyHandler(MinigameLeverDataHolder& dataHolder, DifficultyDataHolder& difficultyDataHolder)
        : MinigameLeverHandler(dataHolder, difficultyDataHolder)
    {
    }

private:
    void OnInProgress() override;
    void OnEnding(EndGameReason) override { _changing.Stop(); }
    Task<> Change();
    MinigameTask _changing;
};

// Whoever taps then can't tap for a while.
class MinigameLeverPlayerShockHandler : public MinigameLeverHandler
{
public:
    MinigameLeverPlayerShockHandler(
        MinigameLeverDataHolder& dataHolder, DifficultyDataHolder& difficultyDataHolder, MinigameLeverFacade& facade);

private:
    void OnEnding(EndGameReason) override { _shock.Stop(); }
    void OnButtonPressed();
    Task<> Shock();
    MinigameTask _shock;
};
