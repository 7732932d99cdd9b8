/*
 * Declares the screen of the lever game: a view with buttons, lamps, timer and panels, and the
 * controller between it and the game. A press goes as an event from the view to the controller,
 * which hands it to the facade without judging it. What comes of it returns through the data
 * holder's signals and ends in the view's setters.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "game/data/difficulty/DifficultySettings.h"
#include "game/minigames/lever/MinigameLeverFacade.h"
#include "game/ui/framework/Controller.h"

class DifficultyDataHolder;
// The view names its controller as a template argument before that class can be defined.
class HudMinigameLever;

namespace MinigameLever
{
    struct IPressBtnClick : IEvent<IPressBtnClick>
    {
    };
    struct ICloseBtnClick : IEvent<ICloseBtnClick>
    {
    };
}

class HudMinigameLeverView
    : public ViewUi<HudMinigameLever, MinigameLever::IPressBtnClick, MinigameLever::ICloseBtnClick>
{
public:
    Task<> Initialize() override;
    void HideEndPanels();
    void ShowWinPanel() { _winPanel->SetActive(true); }
    void ShowLosePanel() { _losePanel->SetActive(true); }
    void SetOverlayActive(bool isActive) { _overlay->GetObject().SetActive(isActive); }
    void SetButtonActive(bool isActive) { _buttonPress->SetInteractable(isActive); }
    void SetLamps(int count);
    void SetTimerValue(float seconds); // minutes and seconds
    void StartTimer(float seconds);
    void StopTimer() { _isTimerRunning = false; }
    void OnFrame() override;

private:
    Ref<Button> _buttonPress, _buttonInvisible, _buttonClose;
    Ref<Text> _timerText;
    Ref<SceneObject> _winPanel, _losePanel;
    Ref<Image> _overlay;
    std::vector<Ref<SceneObject>> _lamps;
    // For display: the rules keep their own time and don't read it. It changes at run time, so it
    // is left out of the described members.
    float _remainingTime = 0;
    bool _isTimerRunning = false;
    BOOST_DESCRIBE_CLASS(HudMinigameLeverView, (ScenarioView), (), (),
        (_buttonPress, _buttonInvisible, _buttonClose, _timerText, _winPanel, _losePanel, _overlay, _lamps))
};

class HudMinigameLever
    : public Extends<Controller<HudMinigameLeverView>, MinigameLever::IPressBtnClick, MinigameLever::ICloseBtnClick>
{
public:
    HudMinigameLever(MinigameLeverFacade& facade, MinigameLeverDataHolder& dataHolder,
        DifficultyDataHolder& difficultyDataHolder, HudMinigameLeverView& view, IWindowHandler& windowHandler);
    void Open(const std::any& openData) override;
    // The facade raises a signal for this, which the progress, shock and sound handlers each hear.
    void OnEvent(EventTag<MinigameLever::IPressBtnClick>) override { _facade.PressButton(); }
    void OnEvent(EventTag<MinigameLever::ICloseBtnClick>) override { _facade.CloseGame(); }

private:
    void OnGameStateChanged(MinigameLever::GameStateDto state);

    MinigameLeverFacade& _facade;
    MinigameLeverDataHolder& _dataHolder;
    const LeverMinigameConfig _config;
};
