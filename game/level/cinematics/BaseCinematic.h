#pragma once

#include "engine/animation/Timeline.h"
#include "engine/render/OcclusionPortal.h"
#include "game/core/scene/CrossSceneObjectsHolder.h"
#include "game/data/configuration/CommonConfig.h"

#include <unordered_map>

class Button;
class Clipping;
class HudHandler;
class NpcLevelSpawner;
class PlayerControllerNew;
class PlayerStateHolder;
class PromptMessageWindowValidator;
class TimeManager;
struct IAudioSystem;
struct IWindowHandler;

// Why a cinematic plays.
enum class CinematicSource
{
    Unknown = 0,
    QuestIntro = 1, // the screen is covered at once
    QuestFinal = 2, // it covers the level for good, unless it is skipped
    QuestFail = 3,
    QuestCustom = 4
};
BOOST_DESCRIBE_ENUM(CinematicSource, Unknown, QuestIntro, QuestFinal, QuestFail, QuestCustom)

// Plays a timeline in the middle of a level, on the root of its template: covers the screen, takes player, hunters, HUD
// and sounds away, and gives them back behind a second cover. What it still holds when its object goes, it releases.
// One that can't play is over at once, as is one that is switched off.
class BaseCinematic : public Component
{
public:
    void Play(CinematicSource source); // returns at once

    Signal<> Ending; // the level is back; never when a QuestFinal plays to its end
    Signal<> CinematicEnd; // it is over
    bool StayPlayerDisabledAfterEnd = false; // player and HUD stay away

    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;

protected:
    virtual void EnableSkipButton() { ShowLater(_skipButton, 1.5f); }
    Task<> ShowLater(Ref<Button> button, float seconds); // of game time
    static void Show(const Ref<Button>& button, bool isShown);

    Ref<Button> _skipButton;
    Service<IAudioSystem> _audioSystem{this};

private:
    enum class Phase
    {
        Idle,
        Playing,
        Ending,
        Over
    };
    Task<> Begin();
    void HandleCovered(); // on the way in
    void HandleStopped(Timeline&);
    void Skip();
    void CoverAgain();
    void HandleCoveredAgain();
    void GiveBackLevel();
    void End();
    void BreakOff();
    void Hold(bool isHeld);
    void ReleaseSounds();
    void CollectPortals();
    void SwapObjects(bool isCinematic);
    void ShowHideObject(SceneObject* object, bool isShown);
    void ShowHunters(bool isShown);

    Ref<Timeline> _director;
    Ref<Clipping> _clipping; // none: it begins and ends without a cover
    Ref<SceneObject> _wrap; // its own cameras and actors
    bool _holdAudioTheme = false, _pauseGame = false;
    Ref<SceneObject> screenBlocker;
    std::vector<CrossSceneObjectRef<SceneObject>> objectsToHide, objectsToShow;

    CinematicSource _source = CinematicSource::Unknown;
    Phase _phase = Phase::Idle;
    bool _isHeld = false, _isLevelAway = false;
    std::unordered_map<Ref<SceneObject>, bool> _objectActiveStates; // as they were when it first touched them
    std::vector<std::pair<Ref<OcclusionPortal>, bool>> _occlusionPortalStates;

    Service<HudHandler> _hudHandler{this};
    Service<IWindowHandler> _windowHandler{this};
    OptionalService<PlayerControllerNew> _playerController{this};
    OptionalService<CrossSceneObjectsHolder> _crossSceneObjectsHolder{this};
    Service<TimeManager> _timeManager{this};
    Service<PromptMessageWindowValidator> _prompts{this};
    OptionalService<NpcLevelSpawner> _npcLevelSpawner{this};
    Service<PlayerStateHolder> _playerStateHolder{this};
    BOOST_DESCRIBE_CLASS(BaseCinematic, (), (StayPlayerDisabledAfterEnd), (_skipButton),
        (_director, _clipping, _wrap, _holdAudioTheme, _pauseGame, screenBlocker, objectsToHide, objectsToShow))
};

// One of the tutorial, with a button that skips all of it. Its buttons come as the configuration says.
class TutorialCinematic : public BaseCinematic
{
public:
    void Init(const TutorialCinematicSetting& setting) { _setting = setting; } // before it plays
    const TutorialCinematicSetting& Setting() const { return _setting; }

    Signal<> TutorialEnd; // the button was pressed; what follows is the listener's business

    void OnEnable() override;
    void OnDisable() override;

protected:
    void EnableSkipButton() override;

private:
    void SkipTutorial();
    TutorialCinematicSetting _setting;
    Ref<Button> skipTutorial;
    BOOST_DESCRIBE_CLASS(TutorialCinematic, (BaseCinematic), (), (), (skipTutorial))
};
