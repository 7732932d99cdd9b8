/*
 * Declares an interface for cinematics that are known by an id and report completion, its menu
 * implementation, and a button that starts one. The implementation reads IsPlaying from its
 * object's active state, which Play switches on and End switches off.
 */
#pragma once

#include "engine/animation/Timeline.h"

class Button;
class Clipping;
class HudHandler;
class TimeManager;
enum class WindowType;
struct IAudioSystem;
struct IWindowHandler;

struct ICinematic
{
    virtual ~ICinematic() = default;
    virtual const std::string& Id() const = 0;
    virtual bool IsEnabled() const = 0;
    virtual void Play() = 0;
    virtual bool IsPlaying() const = 0;
    Signal<> OnCinematicComplete;
};

// Plays a timeline in the menu, whose windows make way and come back.
class MenuCinematic : public Component, public ICinematic
{
public:
    const std::string& Id() const override { return id; }
    // Tells whether the component still exists, not whether its object is active; an inactive one
    // can be played, since Play activates it.
    bool IsEnabled() const override { return !IsGone(); }
    void Play() override;
    bool IsPlaying() const override { return GetObject().IsActive(); }

    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;

private:
    void HandleCovered();
    void HandleStopped(Timeline&);
    void Skip();
    void HandleCoveredAgain();
    void ShowStage(bool isShown);
    void End();
    void ReleaseSounds();
    void ReleaseTime();

    Ref<Timeline> director;
    Ref<Clipping> clipping;
    Ref<SceneObject> wrap;
    std::vector<Ref<SceneObject>> hiddenMeanwhile; // who plays in it himself
    Ref<Button> skipButton;
    bool holdAudioTheme = false, pauseGame = false, showSkipButton = true;
    // The first list is configured; the second holds those that Play really closed, until End
    // reopens them.
    std::vector<WindowType> closeWindowsOnStart, _closedWindows;
    std::string id;
    // _isHeld lasts from Play to End, _isSilent from the middle of the first cover to the middle
    // of the second, and _isEnding from the timeline's stop to the next Play.
    bool _isHeld = false, _isSilent = false, _isEnding = false;
    Service<IAudioSystem> _audioSystem{this};
    Service<IWindowHandler> _windowHandler{this};
    Service<HudHandler> _hudHandler{this};
    Service<TimeManager> _timeManager{this};
    BOOST_DESCRIBE_CLASS(MenuCinematic, (), (), (),
        (director, clipping, wrap, hiddenMeanwhile, skipButton, holdAudioTheme, pauseGame, showSkipButton,
            closeWindowsOnStart, id))
};

// Plays one of them when its button is pressed, which is away meanwhile.
class CinematicButton : public Component
{
public:
    void OnStart() override;

private:
    void Press();
    Ref<Button> _button;
    Ref<MenuCinematic> _cinematic;
    BOOST_DESCRIBE_CLASS(CinematicButton, (), (), (), (_button, _cinematic))
};
