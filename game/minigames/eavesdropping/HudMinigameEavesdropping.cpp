/*
 * Shows how the eavesdropping game stands and passes the pause button on. The controller listens
 * to the data provider and the facade, and writes what they signal into the view. In the other
 * direction, the view turns a click into an event that the controller answers by opening the
 * settings.
 */
#include "game/minigames/eavesdropping/HudMinigameEavesdropping.h"

#include "engine/texts/Localisation.h"
#include "engine/ui/Text.h"
#include "game/ui/framework/WindowType.h"

using namespace HudMinigameEavesdroppingEvents;

REGISTER_COMPONENT(HudMinigameEavesdroppingView)

Task<> HudMinigameEavesdroppingView::Initialize()
{
    co_await ScenarioView::Initialize();
    _progressBar->SetRange(0, 100);
    _pauseButton->clicked.Add(this, [this] { Event1(BtnType::Pause); });
}

void HudMinigameEavesdroppingView::SetHealthLabel(const std::string& text) { _healthLabel->SetText(text); }

void HudMinigameEavesdroppingView::ShowEndPanel(const std::string& text)
{
    _endPanel->SetActive(true);
    _endPanelText->SetText(text);
}

HudMinigameEavesdropping::HudMinigameEavesdropping(HudMinigameEavesdroppingView& view, ::IWindowHandler& windowHandler,
    MinigameEavesdroppingFacade& facade, MinigameEavesdroppingDataProvider& dataProvider)
    : Extends(view, windowHandler)
    , _facade(facade)
    , _dataProvider(dataProvider)
{
}

void HudMinigameEavesdropping::Open(const std::any&)
{
    Opening.Listen(
        _dataProvider.PlayerHpChanged, [this](int health) { ConcreteView.SetHealthLabel(std::to_string(health)); });
    Opening.Listen(_dataProvider.ProgressChanged, [this](float progress) { ConcreteView.SetProgress(progress); });
    Opening.Listen(
        _facade.MemberIconUpdated, [this](const std::shared_ptr<Sprite>& icon) { ConcreteView.SetMemberIcon(icon); });
    Opening.Listen(_facade.EndGameShown, this, &HudMinigameEavesdropping::OnEndGameShown);
    // The window starts from a clean state, whatever an earlier game left in the view.
    ConcreteView.HideEndPanel();
    ConcreteView.SetProgress(0);
    // No icon means the question icon.
    ConcreteView.SetMemberIcon(nullptr);
    // Read directly, because the facade runs the provider's Init before opening this window, so
    // the signal for the starting health has already passed.
    ConcreteView.SetHealthLabel(std::to_string(_dataProvider.PlayerHp()));
}

void HudMinigameEavesdropping::OnEndGameShown(EndGameReason reason)
{
    // Close ends the game without a panel. Of the other reasons, Win gets the winning text and the
    // rest the losing one.
    if (reason != EndGameReason::Close)
        ConcreteView.ShowEndPanel(
            Localisation::Get(reason == EndGameReason::Win ? "MINIGAME_WIN" : "MINIGAME_LEVER_LOSE"));
}

void HudMinigameEavesdropping::OnEvent(EventTag<IBtnClick>, BtnType button)
{
    if (button == BtnType::Pause)
        WindowHandler.OpenWindow(WindowType::SettingsPopup);
}
