/*
 * Runs a cinematic through the phases Idle, Playing, Ending and Over, driven by events of the
 * cover and the timeline. Play takes the hold on player and prompts and starts Begin, which leads
 * to HandleCovered behind the cover; that swaps the level for the cinematic and starts the
 * timeline. When it stops or is skipped, a second cover leads to HandleCoveredAgain, which gives
 * the level back, and then to End. Late callbacks check _phase to see whether they still count,
 * while _isHeld and _isLevelAway record what is left to release. The tutorial variant adds a
 * second button and configured delays.
 */
#include "game/level/cinematics/BaseCinematic.h"

#include "engine/input/Input.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/ui/Controls.h"
#include "game/ai/policeman/PatrolStates.h"
#include "game/ai/policeman/Policeman.h"
#include "game/ai/ridazizu/CalmStates.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/core/helpers/FadeEffectData.h"
#include "game/core/pause/TimeManager.h"
#include "game/level/cinematics/RealTime.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/player/PlayerControllerNew.h"
#include "game/ui/framework/OpenWindowValidators.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/hud/HudHandler.h"
#include "game/ui/shell/Clipping.h"

REGISTER_COMPONENT(BaseCinematic)
REGISTER_COMPONENT(TutorialCinematic)

void BaseCinematic::Show(const Ref<Button>& button, bool isShown)
{
    if (button)
        button->GetObject().SetActive(isShown);
}

void BaseCinematic::OnEnable()
{
    if (!_director)
        Log::Error("Null reference in " + GetObject().name);
    if (_wrap)
        _wrap->SetActive(false);
    _hudHandler->SetHudActive(false);
    if (_skipButton)
        _skipButton->clicked.Add(this, &BaseCinematic::Skip);
    Show(_skipButton, false);
    if (screenBlocker)
        screenBlocker->SetActive(false);
}

void BaseCinematic::OnDisable()
{
    if (_skipButton)
        _skipButton->clicked.Remove(this, &BaseCinematic::Skip);
    // A closing scene gets nothing back, but OnDestroy still releases the hold and the sounds.
    if (GetScene().IsOpen() && (_phase == Phase::Playing || _phase == Phase::Ending))
        BreakOff();
}

// Switched off in the middle of it: the level is back at once.
void BaseCinematic::BreakOff()
{
    if (_clipping)
        _clipping->HalfFade.Remove(this, &BaseCinematic::HandleCovered);
    // During Ending, _isLevelAway tells whether the second cover has reached its middle. If it is
    // false, HandleCoveredAgain has already run, and another run would raise Ending twice.
    if (_phase == Phase::Playing || _isLevelAway) // else it is back already
        HandleCoveredAgain();
    End();
}

void BaseCinematic::OnDestroy()
{
    Hold(false);
    ReleaseSounds();
}

void BaseCinematic::Play(CinematicSource source)
{
    _source = source;
    GetObject().SetActive(true);
    if (_wrap)
        _wrap->SetActive(false);
    Hold(true);
    Begin();
}

Task<> BaseCinematic::Begin()
{
    _phase = Phase::Playing;
    if (!_director)
    {
        // Without a timeline the end still comes a frame later, so Play has returned before Ending
        // and CinematicEnd are raised.
        co_await NextFrame();
        HandleCoveredAgain();
        End();
        co_return;
    }
    _director->stopped.Add(this, &BaseCinematic::HandleStopped);
    // A timeline on the game clock would stand still at scale 0, so the start waits until time
    // runs. With _pauseGame there is no wait, because PlayInRealTime moves the timeline to the
    // real clock.
    if (_director->clock == AnimationClock::Game && !_pauseGame)
        co_await Until([] { return FrameLoop::Current().GetClock().scale > 0; });
    // The object may have been switched off during the wait. BreakOff has then set the phase to
    // Over, and a cover started now would belong to a finished cinematic.
    if (_phase != Phase::Playing)
        co_return;
    if (_pauseGame)
    {
        _timeManager->PauseGame(this);
        PlayInRealTime(GetObject(), *_director);
    }
    if (!_clipping)
        co_return HandleCovered();
    // Subscribed before the cover starts, so that a HalfFade raised at once still reaches
    // HandleCovered.
    _clipping->HalfFade.Add(this, &BaseCinematic::HandleCovered);
    if (_source == CinematicSource::QuestIntro)
        _clipping->EnableInstantly();
    else
        _clipping->Clip(TypeClipping::Clipping);
}

// Prompts wait, nobody hunts the player: from its start to its end.
void BaseCinematic::Hold(bool isHeld)
{
    // A repeated call with the same value does nothing, so End and OnDestroy can both release
    // without resuming or unblocking twice.
    if (std::exchange(_isHeld, isHeld) == isHeld)
        return;
    _playerStateHolder->HoldInSafety(this, isHeld);
    if (isHeld)
        return _prompts->Block(this);
    if (_pauseGame)
        _timeManager->ResumeGame(this);
    _prompts->Unblock(this);
}

void BaseCinematic::ReleaseSounds()
{
    if (!std::exchange(_isLevelAway, false))
        return;
    _audioSystem->SetPauseMusic(false);
    _audioSystem->MuteSounds(false, this);
}

void BaseCinematic::CollectPortals()
{
    if (!_crossSceneObjectsHolder)
        return;
    // Climbs from each hidden object through its parents to the nearest portal and stops there. A
    // portal shared by several objects is stored once, with the state it had before HandleCovered
    // opens it. An unknown name yields null and skips the climb.
    for (const auto& each : objectsToHide)
        for (SceneObject* at = _crossSceneObjectsHolder->Get<SceneObject>(each.ObjectName); at != nullptr;
             at = at->GetParent())
            if (auto* portal = at->Find<OcclusionPortal>())
            {
                const auto isKnown = [&](const auto& known) { return known.first == portal; };
                if (std::none_of(_occlusionPortalStates.begin(), _occlusionPortalStates.end(), isKnown))
                    _occlusionPortalStates.emplace_back(portal, portal->isOpen);
                break;
            }
}

// Only ever back to what it was before the cinematic.
void BaseCinematic::ShowHideObject(SceneObject* object, bool isShown)
{
    if (object == nullptr)
        return;
    // emplace keeps the first recorded state and ignores later ones. An object that was inactive
    // before being hidden is stored as false, so the later call with true doesn't match and leaves
    // it inactive. One that was active is stored as true and comes back.
    const auto [before, isNew] = _objectActiveStates.emplace(object, object->IsActiveSelf());
    if (isNew || before->second == isShown)
        object->SetActive(isShown);
}

void BaseCinematic::SwapObjects(bool isCinematic)
{
    if (!_crossSceneObjectsHolder)
        return;
    for (const auto& each : objectsToShow)
        ShowHideObject(_crossSceneObjectsHolder->Get<SceneObject>(each.ObjectName), isCinematic);
    for (const auto& each : objectsToHide)
        ShowHideObject(_crossSceneObjectsHolder->Get<SceneObject>(each.ObjectName), !isCinematic);
}

void BaseCinematic::ShowHunters(bool isShown)
{
    if (!_npcLevelSpawner)
        return;
    if (auto* policeman = _npcLevelSpawner->Policeman())
        ShowHideObject(&policeman->GetObject(), isShown);
    auto* hunter = _npcLevelSpawner->Ridazizu();
    if (hunter == nullptr)
        return;
    // The state changes while the hunter is still active, before the object is switched off below.
    if (!isShown && hunter->GetObject().IsActive())
        hunter->SetState<RidazizuIdleWaitingState>(EnemyState::Idle);
    ShowHideObject(&hunter->GetObject(), isShown);
}

void BaseCinematic::HandleCovered()
{
    if (_clipping)
        _clipping->HalfFade.Remove(this, &BaseCinematic::HandleCovered);
    // Must come before the loop that opens the portals, or the stored states would all read open
    // and GiveBackLevel could not close them again.
    CollectPortals();
    ShowHunters(false);
    if (_playerController)
        ShowHideObject(&_playerController->GetObject(), false);
    SwapObjects(true);
    for (const auto& [portal, wasOpen] : _occlusionPortalStates)
        portal->isOpen = true;
    // From here on there is something to give back; GiveBackLevel and ReleaseSounds depend on this
    // flag.
    _isLevelAway = true;
    _audioSystem->SetPauseMusic(!_holdAudioTheme);
    _audioSystem->MuteSounds(true, this);
    _windowHandler->CloseWindow(WindowType::ScreenBlocker);
    if (_wrap)
        _wrap->SetActive(true);
    _director->Play();
    if (_skipButton)
        EnableSkipButton();
    _windowHandler->OpenWindow(WindowType::FadeEffectView, FadeEffectData::CinematicBorders());
}

Task<> BaseCinematic::ShowLater(Ref<Button> button, float seconds)
{
    co_await Seconds(std::max(0.f, seconds));
    // The cinematic may have begun to end during the delay, and then the button must stay hidden.
    if (_phase == Phase::Playing)
        Show(button, true);
}

void BaseCinematic::HandleStopped(Timeline&)
{
    if (_phase != Phase::Playing)
        return;
    // A QuestFinal that plays to its end skips the second cover: the level stays away, Ending
    // isn't raised, and the sounds stay muted until OnDestroy. If it is skipped, the phase is no
    // longer Playing when the timeline stops, so it takes the ordinary way back.
    if (_source != CinematicSource::QuestFinal)
        return CoverAgain();
    _phase = Phase::Ending;
    if (screenBlocker)
        screenBlocker->SetActive(true);
    if (_clipping)
        _clipping->EnableInstantly();
    End();
}

void BaseCinematic::Skip()
{
    if (_phase == Phase::Playing && Input::GetTouchCount() <= 1)
        CoverAgain(); // it plays on beneath the cover
}

void BaseCinematic::CoverAgain()
{
    _phase = Phase::Ending;
    if (!_clipping)
    {
        HandleCoveredAgain();
        return End();
    }
    // The level returns at the middle of the fade, while the screen is covered, and End follows
    // when the fade finishes. Both handlers remove themselves when they run, so BreakOff can call
    // them directly and leave no subscription behind.
    _clipping->HalfFade.Add(this, &BaseCinematic::HandleCoveredAgain);
    _clipping->FinishFade.Add(this, &BaseCinematic::End);
    _clipping->Clip(TypeClipping::Clipping);
}

void BaseCinematic::HandleCoveredAgain()
{
    if (_clipping)
        _clipping->HalfFade.Remove(this, &BaseCinematic::HandleCoveredAgain);
    // Set before Stop, so that a stopped event it raises finds the phase past Playing and
    // HandleStopped doesn't start another cover.
    _phase = Phase::Ending;
    if (_director)
        _director->Stop();
    if (_wrap)
        _wrap->SetActive(false);
    // False when HandleCovered never ran, for example without a timeline or when switched off
    // before the cover closed. The HUD, which OnEnable hid, is still handled below.
    if (_isLevelAway)
        GiveBackLevel();
    _hudHandler->SetHudActive(!StayPlayerDisabledAfterEnd);
    Ending.Raise();
    _windowHandler->CloseWindow(WindowType::FadeEffectView);
}

void BaseCinematic::GiveBackLevel()
{
    // With StayPlayerDisabledAfterEnd this asks for false, so a player who was active before stays
    // hidden.
    if (_playerController)
        ShowHideObject(&_playerController->GetObject(), !StayPlayerDisabledAfterEnd);
    SwapObjects(false);
    // The exchange empties the list while the loop works on the old one. A portal destroyed in the
    // meantime is skipped.
    for (const auto& [portal, wasOpen] : std::exchange(_occlusionPortalStates, {}))
        if (portal)
            portal->isOpen = wasOpen;
    ShowHunters(true);
    ReleaseSounds();
}

void BaseCinematic::End()
{
    // Whoever comes first finishes the cinematic; a second call finds Over and returns, so
    // CinematicEnd isn't raised twice.
    if (std::exchange(_phase, Phase::Over) == Phase::Over)
        return;
    if (_clipping)
        _clipping->FinishFade.Remove(this, &BaseCinematic::End);
    // Hunters that are still hidden, as after a QuestFinal played to its end, fail the IsActive
    // checks and keep their state.
    if (_npcLevelSpawner)
    {
        auto* policeman = _npcLevelSpawner->Policeman();
        if (policeman != nullptr && policeman->GetObject().IsActive())
            policeman->SetState<PolicemanPatrollingState>(EnemyState::Patrol);
        auto* hunter = _npcLevelSpawner->Ridazizu();
        if (hunter != nullptr && hunter->GetObject().IsActive())
            hunter->SetState<RidazizuPatrollingState>(EnemyState::Patrol);
    }
    Hold(false);
    CinematicEnd.Raise();
}

void TutorialCinematic::OnEnable()
{
    BaseCinematic::OnEnable();
    if (skipTutorial)
        skipTutorial->clicked.Add(this, &TutorialCinematic::SkipTutorial);
    Show(skipTutorial, false);
}

void TutorialCinematic::OnDisable()
{
    BaseCinematic::OnDisable();
    if (skipTutorial)
        skipTutorial->clicked.Remove(this, &TutorialCinematic::SkipTutorial);
}

void TutorialCinematic::EnableSkipButton()
{
    // The two buttons are independent: each has its own switch and delay, and with both switches
    // off neither appears.
    if (_setting.showCinematicSkip)
        ShowLater(_skipButton, float(_setting.delayShowCinematicSkip));
    if (_setting.showTutorSkip)
        ShowLater(skipTutorial, float(_setting.delayShowTutorSkip));
}

void TutorialCinematic::SkipTutorial()
{
    if (Input::GetTouchCount() > 1)
        return;
    // Unmutes without clearing _isLevelAway, so ReleaseSounds still runs later and also lifts the
    // music pause. The timeline isn't stopped here.
    _audioSystem->MuteSounds(false, this);
    TutorialEnd.Raise();
}
