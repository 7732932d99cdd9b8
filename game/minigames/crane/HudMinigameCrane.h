/*
 * Declares the two windows of the crane game, each as a view with a controller. A view knows just
 * its controls and raises typed events; the controller receives them in its OnEvent overloads and
 * holds references to the game's services. Data flows back through signals that the HUD controller
 * subscribes to in Open(). The tutorial pair works the same way, but acts on the shared game state
 * instead of the facade.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "game/core/pause/TimeManager.h"
#include "game/minigames/crane/MinigameCraneFacade.h"
#include "game/ui/framework/Controller.h"

class HudMinigameCrane;
class MinigameCranePlayerHealthHandler;
class MinigameCraneQuickTimeEventHandler;
class MinigameCraneTutorial;

namespace MinigameCrane
{
    struct IPauseClick : IEvent<IPauseClick>
    {
    };
    struct IWinClick : IEvent<IWinClick>
    {
    };
    // Carries true on press and false on release, so one event covers both edges of the button.
    struct IPushRelease : IEvent<IPushRelease, bool>
    {
    };
    struct IAcceptBtn : IEvent<IAcceptBtn>
    {
    };
}

// The position in this list decides which EventN call belongs to an event: IPushRelease is third,
// hence Event3 with a bool.
class HudMinigameCraneView
    : public ViewUi<HudMinigameCrane, MinigameCrane::IPauseClick, MinigameCrane::IWinClick, MinigameCrane::IPushRelease>
{
public:
    Task<> Initialize() override;
    void EnableQuickTimeEvent(bool isEnabled);
    void UpdateHP(int value);
    void ShowEndPanel(const std::string& text);
    void HideEndPanel() { _endPanel->SetActive(false); }

private:
    Ref<SceneObject> _quickTimeEvent;
    Ref<Button> _pushButton, _pauseButton, _quickTimeButton;
    Ref<SceneObject> _endPanel;
    Ref<Text> _endPanelText, _healthLabel;
    // Boost.Describe sees just what is listed here, so a new control has to be added to the list
    // as well as declared.
    BOOST_DESCRIBE_CLASS(HudMinigameCraneView, (ScenarioView), (), (),
        (_quickTimeEvent, _pushButton, _pauseButton, _quickTimeButton, _endPanel, _endPanelText, _healthLabel))
};

class HudMinigameCrane : public Extends<Controller<HudMinigameCraneView>, MinigameCrane::IPauseClick,
                             MinigameCrane::IWinClick, MinigameCrane::IPushRelease>
{
public:
    HudMinigameCrane(HudMinigameCraneView& view, IWindowHandler& windowHandler, MinigameCraneFacade& facade,
        MinigameCranePlayerHealthHandler& healthHandler, MinigameCraneQuickTimeEventHandler& quickTimeEventHandler);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<MinigameCrane::IPauseClick>) override;
    // The grab button decides the game at once: the handler does not check the distance again, it
    // relies on the button being enabled only by QTEStartEvent.
    void OnEvent(EventTag<MinigameCrane::IWinClick>) override { _facade.WinGame(); }
    void OnEvent(EventTag<MinigameCrane::IPushRelease>, bool isPressed) override
    {
        _facade.ReleasePushButton(isPressed);
    }

private:
    void OnResult(EndGameReason reason);

    MinigameCraneFacade& _facade;
    MinigameCranePlayerHealthHandler& _healthHandler;
    MinigameCraneQuickTimeEventHandler& _quickTimeEventHandler;
};

class MinigameCraneTutorialView : public ViewUi<MinigameCraneTutorial, MinigameCrane::IAcceptBtn>
{
public:
    Task<> Initialize() override;

private:
    Ref<Button> _acceptButton;
    BOOST_DESCRIBE_CLASS(MinigameCraneTutorialView, (ScenarioView), (), (), (_acceptButton))
};

// Explains the first game of a save, which waits until it is closed.
class MinigameCraneTutorial : public Extends<Controller<MinigameCraneTutorialView>, MinigameCrane::IAcceptBtn>
{
public:
    MinigameCraneTutorial(MinigameCraneTutorialView& view, IWindowHandler& windowHandler,
        MinigameCraneTutorialDataHolder& tutorialDataHolder, MinigameCraneDataHolder& dataHolder,
        TimeManager& timeManager);
    // While time is paused the clock step is 0, and the crane's tick returns without moving
    // anything.
    void Open(const std::any&) override { Opening.Pause(_timeManager); }
    void OnClose() override;
    // Only asks for the window to close. Marking the tutorial as complete and starting the game is
    // left to OnClose(), so other ways of closing have the same effect.
    void OnEvent(EventTag<MinigameCrane::IAcceptBtn>) override { WindowHandler.CloseWindow(Type()); }

private:
    MinigameCraneTutorialDataHolder& _tutorialDataHolder;
    MinigameCraneDataHolder& _dataHolder;
    TimeManager& _timeManager;
};
