/*
 * Declares the facade through which the HUD and the rule handlers reach the crane game. Calls come
 * in as WinGame(), LoseGame() and the push button; they go out as signals, so the facade need not
 * know its handlers. StartGameEvent and ResultEvent frame the time in which the handlers work. The
 * settings and the win point are filled by Prepare() and are meant to be read after it.
 */
#pragma once

#include "engine/scene/SceneObject.h"
#include "game/data/difficulty/DifficultySettings.h"
#include "game/minigames/MinigameFacade.h"
#include "game/minigames/crane/MinigameCraneDataHolder.h"

class Container;
class CrossSceneObjectsHolder;
class DifficultyDataHolder;
class MinigameCraneViewController;
struct IAudioSystem;
struct IClipHolder;
struct IWindowHandler;

// The player steers the magnet of a crane that turns by itself past all obstacles, and grabs the parcel.
class MinigameCraneFacade : public Extends<MinigameFacade>
{
public:
    MinigameCraneFacade(MinigameHelper& minigameHelper, MinigameCraneDataHolder& dataHolder,
        MinigameCraneViewController& viewController, IAudioSystem& audioSystem, IWindowHandler& windowHandler,
        CrossSceneObjectsHolder& crossSceneObjectsHolder, DifficultyDataHolder& difficultyDataHolder);
    void WinGame() { EndGame(EndGameReason::Win); }
    void LoseGame() { EndGame(EndGameReason::Lose); }
    // Passes on both edges of the button, press and release, without keeping the state; the tick
    // handler remembers it.
    void ReleasePushButton(bool isPressed) { PushButtonReleaseEvent.Raise(isPressed); }
    const MinigameCraneConfig& Config() const { return _config; } // of this game
    // Dereferences what Prepare() stored, so it must not be called before the win point was found.
    Transform& WinPoint() const { return *_winPoint; }

    Signal<> StartGameEvent; // everything stands
    Signal<EndGameReason> ResultEvent; // it is decided: nothing moves any more
    Signal<bool> PushButtonReleaseEvent; // true while it is held

protected:
    Task<bool> Prepare() override;
    void Begin() override { StartGameEvent.Raise(); }
    void ShowResult(EndGameReason reason) override;
    void Clear() override;

private:
    void OnGameStateChange(MinigameCrane::GameStateDto state);
    void StopWorkSound();

    MinigameCraneDataHolder& _dataHolder;
    MinigameCraneViewController& _viewController;
    IAudioSystem& _audioSystem;
    IWindowHandler& _windowHandler;
    CrossSceneObjectsHolder& _crossSceneObjectsHolder;
    DifficultyDataHolder& _difficultyDataHolder;
    MinigameCraneConfig _config;
    Ref<Transform> _winPoint;
    // Null while no working sound is playing.
    std::shared_ptr<IClipHolder> _craneWork;
};

struct MinigameCraneInstaller
{
    static void Install(Container& container);
};
