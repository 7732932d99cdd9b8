#pragma once

#include "engine/animation/Animator.h"
#include "engine/animation/ClipPlayer.h"
#include "game/minigames/lever/MinigameLeverRules.h"
#include "game/ui/framework/View.h"

class CrossSceneObjectsHolder;
class OutlineToggler;
class SpawnProvider;
struct IAudioSystem;
struct IClipHolder;
struct IWindowHandler;

// The lever as the player sees it while he pumps, with his arm and a camera.
class MinigameLeverView : public View
{
public:
    static constexpr const char *AnimationStart = "Start", *AnimationEnd = "End";

    ClipPlayer& CharacterAnimation() const { return *_characterAnimation; }
    ClipPlayer& LeverAnimation() const { return *_leverAnimation; }
    void StartShakeAnimation() { _cameraAnimator->SetTrigger("startShake"); }
    void StopShakeAnimation() { _cameraAnimator->SetTrigger("stopShake"); }
    void ResetShakeAnimation();

private:
    Ref<ClipPlayer> _characterAnimation, _leverAnimation;
    Ref<Animator> _cameraAnimator;
    BOOST_DESCRIBE_CLASS(MinigameLeverView, (View), (), (), (_characterAnimation, _leverAnimation, _cameraAnimator))
};

// Brings that view, and moves lever and arm as far as the progress goes.
class MinigameLeverViewHandler : public MinigameLeverHandler
{
public:
    static constexpr int SmoothPointCount = 20;
    MinigameLeverViewHandler(
        MinigameLeverDataHolder& dataHolder, DifficultyDataHolder& difficultyDataHolder, SpawnProvider& spawnProvider);
    Task<bool> Spawn(); // false: the level has no place for it

private:
    void OnInProgress() override;
    void OnEnding(EndGameReason reason) override;
    void OnEnded(EndGameReason reason) override;
    void Prepare(ClipPlayer& player);
    void OnProgressChanged(float progress);
    void OnPlayerShockedChanged(bool isShocked);

    SpawnProvider& _spawnProvider;
    Ref<MinigameLeverView> _view;
    std::vector<PlayedClip*> _states; // what the progress moves
    std::array<float, SmoothPointCount> _history{};
    std::size_t _next = 0;
};

// Puts the level's own lever out of the picture, and its outline out.
class MinigameLeverWorldHandler : public MinigameLeverHandler
{
public:
    MinigameLeverWorldHandler(MinigameLeverDataHolder& dataHolder, DifficultyDataHolder& difficultyDataHolder,
        CrossSceneObjectsHolder& crossSceneObjectsHolder);

private:
    void OnStarting() override;
    void OnEnded(EndGameReason reason) override;
    CrossSceneObjectsHolder& _crossSceneObjectsHolder;
    Ref<SceneObject> _lever;
    Ref<OutlineToggler> _outline; // one that was on
};

class MinigameLeverUIHandler : public MinigameLeverHandler
{
public:
    MinigameLeverUIHandler(
        MinigameLeverDataHolder& dataHolder, DifficultyDataHolder& difficultyDataHolder, IWindowHandler& windowHandler);
    Task<bool> Open(); // false: the game can't be played

private:
    void OnEnded(EndGameReason reason) override;
    IWindowHandler& _windowHandler;
};

// Sounds, and the lamps that count down to the danger.
class LeverMinigameSoundHandler : public MinigameLeverHandler
{
public:
    static constexpr int LampsCount = 6;
    LeverMinigameSoundHandler(MinigameLeverDataHolder& dataHolder, DifficultyDataHolder& difficultyDataHolder,
        MinigameLeverFacade& facade, IAudioSystem& audioSystem);

private:
    void OnInProgress() override;
    void OnEnding(EndGameReason reason) override;
    void OnButtonPressed();
    void OnLeverSafetyChanged(bool isSafe);
    void OnPlayerShockedChanged(bool isShocked);
    Task<> GreenLamps();

    IAudioSystem& _audioSystem;
    std::shared_ptr<IClipHolder> _clock;
    MinigameTask _lamps;
};
