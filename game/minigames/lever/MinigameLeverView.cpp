/*
 * Gives the lever game its body: the spawned view and its animations, the lever in the world that
 * makes way for it, the window and the sounds. The handlers take their cues from the states passed
 * on by MinigameLeverHandler. Spawn and Open are different: the facade awaits them while it
 * prepares, and a false from either makes the preparation fail. Progress reaches the animations as
 * a position in the clip, not as playback.
 */
#include "game/minigames/lever/MinigameLeverView.h"

#include "game/core/audio/AudioEventSystem.h"
#include "game/core/scene/CrossSceneObjectsHolder.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/level/spawning/SpawnProvider.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/shell/OutlineToggler.h"

#include <numeric>

REGISTER_COMPONENT(MinigameLeverView)

void MinigameLeverView::ResetShakeAnimation()
{
    // A trigger still pending from before would otherwise start or stop the shake in the new game.
    _cameraAnimator->ResetTrigger("startShake");
    _cameraAnimator->ResetTrigger("stopShake");
}

MinigameLeverViewHandler::MinigameLeverViewHandler(
    MinigameLeverDataHolder& dataHolder, DifficultyDataHolder& difficultyDataHolder, SpawnProvider& spawnProvider)
    : MinigameLeverHandler(dataHolder, difficultyDataHolder)
    , _spawnProvider(spawnProvider)
{
}

Task<bool> MinigameLeverViewHandler::Spawn()
{
    for (const Ref<View>& each : co_await _spawnProvider.SpawnAsync({SpawnType::MinigameLever}))
        if (auto* view = dynamic_cast<MinigameLeverView*>(each.Get()))
            _view = *view;
    if (!_view)
        co_return false;
    _view->CharacterAnimation().Play(MinigameLeverView::AnimationStart);
    _view->ResetShakeAnimation();
    // The character's clip is left out until InProgress, since its start animation has just been
    // set off.
    Prepare(_view->LeverAnimation());
    co_return true;
}

void MinigameLeverViewHandler::Prepare(ClipPlayer& player)
{
    player.Stop();
    player.Play();
    PlayedClip* clip = player.GetClip(player.GetDefaultClip());
    // At speed 0 the clip doesn't advance by itself, so its position is left to OnProgressChanged.
    clip->speed = 0;
    clip->SetNormalizedTime(0);
    _states.push_back(clip);
}

void MinigameLeverViewHandler::OnInProgress()
{
    Prepare(_view->CharacterAnimation());
    // Zeroes make the average start from rest and not from the last game's progress.
    _history = {};
    DataHolder.OnProgressChanged.Add(this, &MinigameLeverViewHandler::OnProgressChanged);
    DataHolder.OnPlayerShockedChanged.Add(this, &MinigameLeverViewHandler::OnPlayerShockedChanged);
}

void MinigameLeverViewHandler::OnEnding(EndGameReason reason)
{
    // Must come before the end animation: a later write of progress would push the character's
    // clip about while that plays.
    DataHolder.OnProgressChanged.Remove(this, &MinigameLeverViewHandler::OnProgressChanged);
    DataHolder.OnPlayerShockedChanged.Remove(this, &MinigameLeverViewHandler::OnPlayerShockedChanged);
    if (reason != EndGameReason::Close && _view)
        _view->CharacterAnimation().Play(MinigameLeverView::AnimationEnd);
}

void MinigameLeverViewHandler::OnEnded(EndGameReason)
{
    // The clip pointers come from the view's players, so they go before the view is despawned.
    _states.clear();
    _view = nullptr;
    _spawnProvider.Despawn({SpawnType::MinigameLever});
}

void MinigameLeverViewHandler::OnProgressChanged(float progress)
{
    // A ring of the latest values smooths the jumps: after zeroes a single 0.4 moves the clips to
    // 0.4 / SmoothPointCount, and further writes of 0.4 bring them closer to it.
    _next = (_next + 1) % _history.size();
    _history[_next] = progress;
    const float smooth = std::accumulate(_history.begin(), _history.end(), 0.f) / float(SmoothPointCount);
    if (_view)
        for (PlayedClip* each : _states)
            each->SetNormalizedTime(smooth);
}

void MinigameLeverViewHandler::OnPlayerShockedChanged(bool isShocked)
{
    if (_view)
        isShocked ? _view->StartShakeAnimation() : _view->StopShakeAnimation();
}

MinigameLeverWorldHandler::MinigameLeverWorldHandler(MinigameLeverDataHolder& dataHolder,
    DifficultyDataHolder& difficultyDataHolder, CrossSceneObjectsHolder& crossSceneObjectsHolder)
    : MinigameLeverHandler(dataHolder, difficultyDataHolder)
    , _crossSceneObjectsHolder(crossSceneObjectsHolder)
{
}

void MinigameLeverWorldHandler::OnStarting()
{
    _lever = _crossSceneObjectsHolder.Get<SceneObject>("VudarovaDidezoRurerOzevod");
    if (_lever)
        _lever->SetActive(false);
    SceneObject* outlined = _crossSceneObjectsHolder.Get<SceneObject>("VeduviduRovuroDadad");
    auto* outline = outlined == nullptr ? nullptr : outlined->Find<OutlineToggler>();
    // An outline that is already off is forgotten, so that OnEnded doesn't light one that wasn't
    // lit before.
    _outline = outline != nullptr && outline->IsActive ? outline : nullptr;
    if (_outline)
        _outline->OutlineOff();
}

void MinigameLeverWorldHandler::OnEnded(EndGameReason reason)
{
    if (_lever)
        _lever->SetActive(true);
    // After a win the outline stays off; a loss or Close brings it back.
    if (_outline && reason != EndGameReason::Win)
        _outline->OutlineOn();
}

MinigameLeverUIHandler::MinigameLeverUIHandler(
    MinigameLeverDataHolder& dataHolder, DifficultyDataHolder& difficultyDataHolder, IWindowHandler& windowHandler)
    : MinigameLeverHandler(dataHolder, difficultyDataHolder)
    , _windowHandler(windowHandler)
{
}

Task<bool> MinigameLeverUIHandler::Open() { return _windowHandler.OpenWindowAndWait(WindowType::MinigameLeverUI); }

void MinigameLeverUIHandler::OnEnded(EndGameReason) { _windowHandler.CloseWindow(WindowType::MinigameLeverUI); }

LeverMinigameSoundHandler::LeverMinigameSoundHandler(MinigameLeverDataHolder& dataHolder,
    DifficultyDataHolder& difficultyDataHolder, MinigameLeverFacade& facade, IAudioSystem& audioSystem)
    : MinigameLeverHandler(dataHolder, difficultyDataHolder)
    , _audioSystem(audioSystem)
{
    facade.OnButtonPressed.Add(this, &LeverMinigameSoundHandler::OnButtonPressed);
    DataHolder.OnLeverSafetyChanged.Add(this, &LeverMinigameSoundHandler::OnLeverSafetyChanged);
    DataHolder.OnPlayerShockedChanged.Add(this, &LeverMinigameSoundHandler::OnPlayerShockedChanged);
}

void LeverMinigameSoundHandler::OnInProgress()
{
    _clock = _audioSystem.PlaySound("event:/VevoDozoVavar/MiniGameLever/LeverMinigameClock");
    _lamps.Run(GreenLamps());
}

void LeverMinigameSoundHandler::OnEnding(EndGameReason reason)
{
    // The handle is emptied as it is taken, so a second Ending finds nothing to stop.
    if (const auto clock = std::exchange(_clock, nullptr))
        clock->Stop();
    _lamps.Stop();
    if (reason != EndGameReason::Close)
        _audioSystem.PlaySound(reason == EndGameReason::Win ? "event:/VevoDozoVavar/MiniGameLever/LeverMinigameWin"
                                                            : "event:/VevoDozoVavar/MiniGameLever/LeverMinigameLose");
}

void LeverMinigameSoundHandler::OnButtonPressed()
{
    if (DataHolder.State().State == MinigameLever::GameStateDto::GameState::InProgress)
        _audioSystem.PlaySound("event:/UI/Button");
}

void LeverMinigameSoundHandler::OnLeverSafetyChanged(bool isSafe)
{
    // Each safe phase counts its lamps afresh from the first.
    if (isSafe)
        return _lamps.Run(GreenLamps());
    _lamps.Stop();
    // Lights the full row at once, wherever the green count had got to.
    DataHolder.OnLampsChanged.Raise(LampsCount);
    _audioSystem.PlaySound("event:/VevoDozoVavar/MiniGameLever/LeverMinigameRed");
}

void LeverMinigameSoundHandler::OnPlayerShockedChanged(bool isShocked)
{
    if (isShocked)
        _audioSystem.PlaySound("event:/VevoDozoVavar/MiniGameLever/LeverMinigameShock");
}

Task<> LeverMinigameSoundHandler::GreenLamps()
{
    for (int lamp = 1; lamp <= LampsCount; ++lamp)
    {
        DataHolder.OnLampsChanged.Raise(lamp);
        _audioSystem.PlaySound("event:/VevoDozoVavar/MiniGameLever/LeverMinigameGreen");
        // LampsCount - 1 waits lie between the first lamp and the last, so the last one lights
        // about when the delay runs out and the lever turns live. If LampsCount is 4, a delay of 6
        // lights them at 0, 2, 4 and 6 seconds. LampsCount has to be above 1 for the division.
        co_await Seconds(Config.dangerDelay / (LampsCount - 1));
    }
}
