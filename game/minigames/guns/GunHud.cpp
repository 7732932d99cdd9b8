/*
 * Shows a gun game on the screen and carries the buttons back to it. The view turns presses into
 * events, which GunHud answers by calling Shoot or opening the settings. In the other direction,
 * the game's signals change health, vignette, crosshair and end panel. One HUD can serve several
 * games and settles on one in Open.
 */
#include "game/minigames/guns/GunHud.h"

#include "engine/texts/Localisation.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/data/records/SettingsHolder.h"
#include "game/minigames/guns/GunGame.h"
#include "game/ui/framework/WindowType.h"

using namespace GunHudEvents;

REGISTER_COMPONENT(GunHudView)

Task<> GunHudView::Initialize()
{
    co_await ScenarioView::Initialize();
    // Press and release are both sent, since the volley keeps firing for as long as the button is
    // held.
    fireBtn->pressed.Add(this, [this] { Event1(true); });
    fireBtn->released.Add(this, [this] { Event1(false); });
    pauseBtn->clicked.Add(this, [this] { Event2(); });
}

void GunHudView::OnPush() { _vignetteTween.Kill(); }

void GunHudView::ResetVignette()
{
    // Resets only the look; a tween still running would paint over it, which is why OnPush kills
    // it.
    vignette->SetColor({0, 0, 0, 0});
    vignette->GetObject().SetActive(false);
}

void GunHudView::SetCrosshairModeEnemy(bool isEnemy)
{
    crosshair->SetColor(isEnemy ? crosshairColorEnemy : crosshairColorNeutral);
}

void GunHudView::SetHealth(int health) { healthText->SetText(std::to_string(health)); }

void GunHudView::ShowDamage(int current, int full)
{
    // A second hit during the flash starts anew from the present colour, instead of two tweens
    // pulling at it.
    _vignetteTween.Kill();
    vignette->GetObject().SetActive(true);
    // With 30 of 120 left this is 0.75, so the tint that remains has three quarters of the dead
    // colour. Health below zero counts as all lost, and the lower bound of 1 prevents a division
    // by zero.
    const float lost = 1 - Clamp01(float(current) / float(std::max(full, 1)));
    const Color& dead = vignetteColorDead;
    const auto fade = [this](const Color& to, float seconds)
    {
        return Tween::To(
            *vignette, [this] { return vignette->GetColor(); },
            [this](const Color& color) { vignette->SetColor(color); }, to, seconds);
    };
    Sequence sequence(*vignette);
    // First the flash, then a fade to the tint, which stays as a sign of lost health until the
    // next hit or reset.
    sequence.Append(fade(vignetteColorHit, vignetteHitTweenTime).SetEase(Ease::OutCubic))
        .Append(fade({dead.r * lost, dead.g * lost, dead.b * lost, dead.a * lost}, vignetteFadeTweenTime));
    _vignetteTween = sequence;
}

void GunHudView::ShowEndPanel(const std::string& text)
{
    endPanel->SetActive(true);
    endPanelText->SetText(text);
}

// The list must not be empty: its first game is taken until Open finds the fitting one.
GunHud::GunHud(
    GunHudView& view, ::IWindowHandler& windowHandler, std::vector<GunGame*> games, SettingsHolder& settingsHolder)
    : Extends(view, windowHandler)
    , _games(std::move(games))
    , _game(_games.front())
    , _settingsHolder(settingsHolder)
{
}

void GunHud::Open(const std::any&)
{
    // If several games name this window the last one wins; if none does, the previous choice
    // stays.
    for (GunGame* each : _games)
        if (each->Rules().hud == Type())
            _game = each;
    Opening.Listen(_game->OnPlayerHealthChange, this, &GunHud::OnPlayerHealthChange);
    Opening.Listen(_game->Ray().OnTargetChange, this, &GunHud::OnTargetChange);
    Opening.Listen(_settingsHolder.OnControlsOpacityChanged, [this](float alpha) { ConcreteView.SetOpacity(alpha); });
    Opening.Listen(_game->OnResult, this, &GunHud::OnResult);
    // Clears what an earlier game may have left on the view. The health is fetched here because
    // its signal comes only with a change.
    ConcreteView.HideEndPanel();
    ConcreteView.ResetVignette();
    ConcreteView.SetCrosshairModeEnemy(false);
    ConcreteView.SetHealth(_game->PlayerHealth());
}

void GunHud::OnPlayerHealthChange(int health)
{
    ConcreteView.ShowDamage(health, _game->Rules().playerHealth);
    // The game reports health below zero after a heavy last hit, but the number stops at 0.
    ConcreteView.SetHealth(std::max(health, 0));
}

void GunHud::OnTargetChange(SceneObject* target)
{
    // The ray also stops at things that are no enemies, so having a target is not enough to colour
    // the crosshair.
    ConcreteView.SetCrosshairModeEnemy(target != nullptr && EntityExtensions::IsEnemy(*target));
}

void GunHud::OnResult(EndGameReason reason)
{
    // Close is neither won nor lost, as when no wave could be brought, so no panel appears.
    if (reason != EndGameReason::Close)
        ConcreteView.ShowEndPanel(
            Localisation::Get(reason == EndGameReason::Win ? "MINIGAME_WIN" : "MINIGAME_LEVER_LOSE"));
}

void GunHud::OnEvent(EventTag<IShootBtnEvent>, bool isPressed) { _game->Shoot(isPressed); }
void GunHud::OnEvent(EventTag<IPauseBtnEvent>) { WindowHandler.OpenWindow(WindowType::SettingsPopup); }
