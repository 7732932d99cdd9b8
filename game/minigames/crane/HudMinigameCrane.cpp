/*
 * Connects the crane game's HUD and its tutorial window to the rules. Button presses leave a view
 * as numbered events, which its controller turns into calls on the facade or the window handler;
 * health, the chance to grab and the result come back as signals and are drawn by the view.
 * Closing the tutorial also moves a waiting game from Start to InProgress.
 */
#include "game/minigames/crane/HudMinigameCrane.h"

#include "engine/texts/Localisation.h"
#include "engine/ui/Text.h"
#include "game/minigames/crane/MinigameCraneRules.h"
#include "game/ui/framework/WindowType.h"

REGISTER_COMPONENT(HudMinigameCraneView)
REGISTER_COMPONENT(MinigameCraneTutorialView)

using GameState = MinigameCrane::GameStateDto::GameState;

// Event1, Event2 and Event3 raise the events in the order in which the header lists them: pause,
// win, push. A change of that order has to be followed here.
Task<> HudMinigameCraneView::Initialize()
{
    co_await ScenarioView::Initialize();
    _pushButton->pressed.Add(this,
        [this]
        {
            PlayButtonSound();
            Event3(true);
        });
    _pushButton->released.Add(this, [this] { Event3(false); });
    _pauseButton->clicked.Add(this, [this] { Event1(); });
    _quickTimeButton->pressed.Add(this,
        [this]
        {
            // Switched off before the win is reported, so the same chance is not taken twice; a
            // later QTEStartEvent switches it on again.
            EnableQuickTimeEvent(false);
            PlayButtonSound();
            Event2();
        });
}

void HudMinigameCraneView::EnableQuickTimeEvent(bool isEnabled)
{
    _quickTimeButton->SetInteractable(isEnabled);
    _quickTimeEvent->SetActive(isEnabled);
}

void HudMinigameCraneView::UpdateHP(int value) { _healthLabel->SetText(std::to_string(value)); }

void HudMinigameCraneView::ShowEndPanel(const std::string& text)
{
    _endPanel->SetActive(true);
    _endPanelText->SetText(text);
}

HudMinigameCrane::HudMinigameCrane(HudMinigameCraneView& view, ::IWindowHandler& windowHandler,
    MinigameCraneFacade& facade, MinigameCranePlayerHealthHandler& healthHandler,
    MinigameCraneQuickTimeEventHandler& quickTimeEventHandler)
    : Extends(view, windowHandler)
    , _facade(facade)
    , _healthHandler(healthHandler)
    , _quickTimeEventHandler(quickTimeEventHandler)
{
}

void HudMinigameCrane::Open(const std::any&)
{
    // Used by the signal and once directly at the end, because HpUpdatedEvent tells of later
    // changes and not of the present value.
    const auto showHealth = [this] { ConcreteView.UpdateHP(_healthHandler.PlayerHP()); };
    Opening.Listen(_healthHandler.HpUpdatedEvent, showHealth);
    Opening.Listen(_quickTimeEventHandler.QTEStartEvent, [this] { ConcreteView.EnableQuickTimeEvent(true); });
    Opening.Listen(_quickTimeEventHandler.QTEEndEvent, [this] { ConcreteView.EnableQuickTimeEvent(false); });
    Opening.Listen(_facade.ResultEvent, this, &HudMinigameCrane::OnResult);
    ConcreteView.HideEndPanel();
    ConcreteView.EnableQuickTimeEvent(false);
    showHealth();
}

void HudMinigameCrane::OnResult(EndGameReason reason)
{
    // The watcher stops with the result and sends no further QTEEndEvent, so the button would stay
    // as the last frame left it.
    ConcreteView.EnableQuickTimeEvent(false);
    // A closed game gets no panel. Win has its own text, and whatever other reason arrives shows
    // the losing one.
    if (reason != EndGameReason::Close)
        ConcreteView.ShowEndPanel(
            Localisation::Get(reason == EndGameReason::Win ? "MINIGAME_WIN" : "MINIGAME_LEVER_LOSE"));
}

void HudMinigameCrane::OnEvent(EventTag<MinigameCrane::IPauseClick>)
{
    WindowHandler.OpenWindow(WindowType::SettingsPopup);
}

Task<> MinigameCraneTutorialView::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(_acceptButton, [this] { Event1(); });
}

MinigameCraneTutorial::MinigameCraneTutorial(MinigameCraneTutorialView& view, ::IWindowHandler& windowHandler,
    MinigameCraneTutorialDataHolder& tutorialDataHolder, MinigameCraneDataHolder& dataHolder, TimeManager& timeManager)
    : Extends(view, windowHandler)
    , _tutorialDataHolder(tutorialDataHolder)
    , _dataHolder(dataHolder)
    , _timeManager(timeManager)
{
}

void MinigameCraneTutorial::OnClose()
{
    _tutorialDataHolder.Data().IsComplete = true;
    // A window that closes after the result finds Ended here and must not set the game back to
    // InProgress.
    if (_dataHolder.State().State == GameState::Start)
        _dataHolder.SetState(GameState::InProgress);
}
