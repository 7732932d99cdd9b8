/*
 * Plays a menu timeline between two covers. Play closes the listed windows and starts the first
 * cover; HandleCovered sets the stage behind it. Both a skip and a natural end arrive at
 * HandleStopped, whose cover leads to HandleCoveredAgain and then End. The button component hides
 * itself, calls Play and returns on completion.
 */
#include "game/level/cinematics/MenuCinematic.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/ui/Controls.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/helpers/FadeEffectData.h"
#include "game/core/pause/TimeManager.h"
#include "game/level/cinematics/RealTime.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/hud/HudHandler.h"
#include "game/ui/shell/Clipping.h"

REGISTER_COMPONENT(MenuCinematic)
REGISTER_COMPONENT(CinematicButton)

void MenuCinematic::OnEnable()
{
    if (!wrap || !director)
        return Log::Error("Null reference in " + GetObject().name);
    wrap->SetActive(false);
    director->stopped.Add(this, &MenuCinematic::HandleStopped);
    if (!skipButton)
        return;
    skipButton->clicked.Add(this, &MenuCinematic::Skip);
    skipButton->GetObject().SetActive(showSkipButton);
}

void MenuCinematic::OnDisable()
{
    if (director)
        director->stopped.Remove(this, &MenuCinematic::HandleStopped);
    if (skipButton)
        skipButton->clicked.Remove(this, &MenuCinematic::Skip);
}

void MenuCinematic::Play()
{
    // _isHeld stays set until End, so a second Play during the run is refused.
    if (!director || _isHeld)
        return;
    _closedWindows.clear();
    // Records just the windows that were open. If two types are listed and one is open, End
    // reopens that one.
    for (const WindowType type : closeWindowsOnStart)
        if (_windowHandler->IsOpen(type))
        {
            _closedWindows.push_back(type);
            _windowHandler->CloseWindow(type);
        }
    // Activation comes first because OnEnable subscribes to the timeline and the skip button.
    GetObject().SetActive(true);
    wrap->SetActive(false);
    _isHeld = true;
    _isEnding = false;
    if (pauseGame)
    {
        _timeManager->PauseGame(this);
        PlayInRealTime(GetObject(), *director);
    }
    clipping->HalfFade.Add(this, &MenuCinematic::HandleCovered);
    clipping->Clip(TypeClipping::Clipping);
}

void MenuCinematic::HandleCovered()
{
    clipping->HalfFade.Remove(this, &MenuCinematic::HandleCovered);
    _hudHandler->SetHudActive(false);
    _isSilent = true;
    _audioSystem->SetPauseMusic(!holdAudioTheme);
    _audioSystem->MuteSounds(true, this);
    ShowStage(true);
    director->Play();
    _windowHandler->OpenWindow(WindowType::FadeEffectView, FadeEffectData::CinematicBorders());
}

void MenuCinematic::ShowStage(bool isShown)
{
    wrap->SetActive(isShown);
    for (const Ref<SceneObject>& each : hiddenMeanwhile)
        if (each)
            each->SetActive(!isShown);
}

// Relies on the stopped event to reach HandleStopped, so a skip gets the same second cover as a
// natural end.
void MenuCinematic::Skip() { director->Stop(); }

void MenuCinematic::HandleStopped(Timeline&)
{
    // A further stopped event must not start another cover; Play resets the flag.
    if (std::exchange(_isEnding, true))
        return;
    clipping->HalfFade.Add(this, &MenuCinematic::HandleCoveredAgain);
    clipping->FinishFade.Add(this, &MenuCinematic::End);
    clipping->Clip(TypeClipping::Clipping);
}

void MenuCinematic::HandleCoveredAgain()
{
    clipping->HalfFade.Remove(this, &MenuCinematic::HandleCoveredAgain);
    _hudHandler->SetHudActive(true);
    ShowStage(false);
    ReleaseSounds();
    _windowHandler->CloseWindow(WindowType::FadeEffectView);
}

void MenuCinematic::ReleaseSounds()
{
    if (!std::exchange(_isSilent, false))
        return;
    _audioSystem->SetPauseMusic(false);
    _audioSystem->MuteSounds(false, this);
}

void MenuCinematic::OnDestroy()
{
    ReleaseSounds();
    ReleaseTime();
}

void MenuCinematic::ReleaseTime()
{
    // The exchange comes first in the condition, so the flag is cleared even when the game wasn't
    // paused. Otherwise Play would refuse to run again.
    if (std::exchange(_isHeld, false) && pauseGame)
        _timeManager->ResumeGame(this);
}

void MenuCinematic::End()
{
    clipping->FinishFade.Remove(this, &MenuCinematic::End);
    for (const WindowType type : std::exchange(_closedWindows, {}))
        _windowHandler->OpenWindow(type);
    ReleaseTime();
    // Deactivation runs OnDisable, which drops the subscriptions, and makes IsPlaying false before
    // listeners hear of completion.
    GetObject().SetActive(false);
    OnCinematicComplete.Raise();
}

void CinematicButton::OnStart()
{
    _button->clicked.Add(this, &CinematicButton::Press);
    _cinematic->OnCinematicComplete.Add(this, [this] { _button->GetObject().SetActive(true); });
}

void CinematicButton::Press()
{
    _button->GetObject().SetActive(false);
    _cinematic->Play();
}
