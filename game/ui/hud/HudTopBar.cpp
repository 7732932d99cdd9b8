/*
 * Shows the number of golden apples, animates additions and opens the shop on a press. The count
 * comes from IApplesHolder, either written directly on a change or counted up by UiCoinsUpdater
 * when apples are added. Visibility, opacity and difficulty are applied on opening, and the first
 * two are then followed by signal.
 */
#include "game/ui/hud/HudTopBar.h"

#include "engine/ui/Controls.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/data/records/ApplesHolder.h"
#include "game/data/records/SettingsHolder.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/hud/HudHandler.h"
#include "game/ui/shell/feedback/UiCoinsUpdater.h"

using namespace HudTopBarEvents;

REGISTER_COMPONENT(HudTopBarView)

Task<> HudTopBarView::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(_balanceBtn, [this] { Event1(BtnType::Balance); });
}

// The opacity never falls below 0.2, so a setting of 0 still leaves the balance faintly visible.
void HudTopBarView::SetUiControlAlphaWithMin(float alpha) { _uiAndMinAlpha->SetAlpha(std::clamp(alpha, 0.2f, 1.0f)); }

void HudTopBarView::SetInteractableBalanceButton(bool isInteractable)
{
    _balanceBtn->SetInteractable(isInteractable); // which dims its face
    // The text and images take over the button's disabled alpha, so that they dim together with
    // its face.
    const float alpha = isInteractable ? 1 : _balanceBtn->GetDisabledAlpha();
    _balanceText->SetAlpha(alpha);
    _additionalImage->SetAlpha(alpha);
    _balanceImage->SetAlpha(alpha);
}

HudTopBar::HudTopBar(HudTopBarView& view, ::IWindowHandler& windowHandler, IApplesHolder& applesHolder,
    SettingsHolder& settingsHolder, HudHandler& hudHandler, DifficultyDataHolder& difficulty,
    UiCoinsUpdater& uiCoinsUpdater)
    : Extends(view, windowHandler)
    , _applesHolder(applesHolder)
    , _settingsHolder(settingsHolder)
    , _hudHandler(hudHandler)
    , _difficulty(difficulty)
    , _uiCoinsUpdater(uiCoinsUpdater)
{
}

void HudTopBar::Open(const std::any&)
{
    ConcreteView.SetActive(_hudHandler.IsHudActive());
    OnOpacityChanged(_settingsHolder.ControlsUIOpacity());
    OnBalanceChange();
    // Set only on opening; no signal here follows a later change of difficulty.
    ConcreteView.SetInteractableBalanceButton(_difficulty.GetCurrentDifficultyMode() != DifficultyMode::Ghost);
    Opening.Listen(_applesHolder.OnApplesChange, this, &HudTopBar::OnBalanceChange);
    Opening.Listen(_applesHolder.OnApplesAdd, this, &HudTopBar::OnApplesAdd);
    Opening.Listen(_settingsHolder.OnControlsOpacityChanged, this, &HudTopBar::OnOpacityChanged);
    Opening.Listen(_hudHandler.OnHudActiveSet, this, &HudTopBar::OnHudActiveSet);
}

void HudTopBar::OnBalanceChange() { ConcreteView.SetBalanceText(std::to_string(_applesHolder.GetGoldenApplesCount())); }

void HudTopBar::OnApplesAdd(int amount)
{
    // Without a visible HUD there is no flight to show. The plain text update in OnBalanceChange
    // has no such condition.
    if (!_hudHandler.IsHudActive())
        return;
    const int balance = _applesHolder.GetGoldenApplesCount();
    _uiCoinsUpdater.SetCoinsSize({0.5f, 0.5f});
    // The holder's balance is taken to include the new apples already, so the count starts below
    // it: a balance of 50 after adding 5 runs from 45 to 50. Each step writes the shown number
    // into the text, and the balance image is passed as the transform for the flight.
    _uiCoinsUpdater.Start(
        balance - amount, balance, [this](int shown) { ConcreteView.SetBalanceText(std::to_string(shown)); },
        ConcreteView.BalanceImageTransform(), {}, nullptr, amount);
}

// The button type is ignored, as Balance is the only one.
void HudTopBar::OnEvent(EventTag<IBtnClick>, BtnType) { WindowHandler.OpenWindow(WindowType::Shop); }
