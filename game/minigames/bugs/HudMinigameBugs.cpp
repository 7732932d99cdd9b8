/*
 * Ties the bug hunt's screen to its facade in both directions. Button events go from the view
 * through the controller to EndGame and Shoot; kills and the result come back through OnKill and
 * OnResult, while the time left is polled every frame. _isDecided ends that polling, and Open
 * resets it for the next game.
 */
#include "game/minigames/bugs/HudMinigameBugs.h"

#include "game/core/text/LocalizationTerms.h"
#include "game/data/records/SettingsHolder.h"
#include "game/minigames/bugs/MinigameBugs.h"

#include <fmt/format.h>

using namespace HudMinigameBugsEvents;

REGISTER_COMPONENT(HudMinigameBugsView)

Task<> HudMinigameBugsView::Initialize()
{
    co_await ScenarioView::Initialize();
    // Event1 and Event2 follow the order of the event types in the view's base: close, then shoot.
    OnClick(closeButton, [this] { Event1(); });
    fireButton->pressed.Add(this, [this] { Event2(true); });
    fireButton->released.Add(this, [this] { Event2(false); });
}

void HudMinigameBugsView::HideEndPanel()
{
    endPanel->SetActive(false);
    recGroup->SetActive(true);
}

void HudMinigameBugsView::ShowEndPanel(const std::string& text)
{
    endPanelText->SetText(text);
    endPanel->SetActive(true);
    recGroup->SetActive(false);
}

void HudMinigameBugsView::SetReadyToShoot(bool isReady)
{
    reticleFrame->SetColor(isReady ? reticleColorShock : reticleColorNormal);
    reticleIconShock->SetActive(isReady);
    reticleIconCross->SetActive(!isReady);
}

void HudMinigameBugsView::SetBugsDestroyed(int current, int max)
{
    bugsDestroyedText->SetText(fmt::format("{}/{}", current, max));
}

void HudMinigameBugsView::SetTimerValue(float seconds)
{
    // The fraction is cut off, not rounded: 75.9 seconds give 75 and show as 00:01:15.
    const int whole = int(seconds);
    timerText->SetText(fmt::format("{:02}:{:02}:{:02}", whole / 3600, whole / 60 % 60, whole % 60));
}

HudMinigameBugs::HudMinigameBugs(HudMinigameBugsView& view, ::IWindowHandler& windowHandler, MinigameBugsFacade& facade,
    SettingsHolder& settingsHolder)
    : Extends(view, windowHandler)
    , _facade(facade)
    , _settingsHolder(settingsHolder)
{
}

void HudMinigameBugs::Open(const std::any&)
{
    // Must be false before CountDown runs, or the result of the last game would end its loop at
    // once.
    _isDecided = false;
    Opening.Listen(_facade.OnKill, this, &HudMinigameBugs::OnKill);
    Opening.Listen(_facade.OnResult, this, &HudMinigameBugs::OnResult);
    Opening.Run(CountDown());
    ConcreteView.HideEndPanel();
    ConcreteView.SetReadyToShoot(false);
    // Called by hand to fill in the counter, which would otherwise keep its old text until the
    // first kill.
    OnKill();
    ConcreteView.SetUiControlAlpha(_settingsHolder.ControlsUIOpacityClamped());
}

Task<> HudMinigameBugs::CountDown()
{
    while (!_isDecided)
    {
        ConcreteView.SetTimerValue(_facade.TimeLeft());
        co_await NextFrame();
    }
}

void HudMinigameBugs::OnKill() { ConcreteView.SetBugsDestroyed(_facade.Kills(), _facade.TotalKills()); }

void HudMinigameBugs::OnResult(EndGameReason reason)
{
    // A closed game stops the clock too, but shows no panel.
    _isDecided = true;
    if (reason == EndGameReason::Win)
        ConcreteView.ShowEndPanel(LocalizationTerms::MINIGAME_WIN());
    else if (reason == EndGameReason::Lose)
        ConcreteView.ShowEndPanel(LocalizationTerms::MINIGAME_LEVER_LOSE());
}

void HudMinigameBugs::OnEvent(EventTag<ICloseClick>) { _facade.EndGame(EndGameReason::Close); }
void HudMinigameBugs::OnEvent(EventTag<IShootClick>, bool isPressed) { _facade.Shoot(isPressed); }
