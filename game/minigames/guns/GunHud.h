/*
 * Puts the controls of a gun game on screen and links them to the game behind. The view holds the
 * widgets and raises the two button events; the controller receives them in its OnEvent overloads.
 * The other way, its private handlers take a change of health, a new target or a result. One
 * controller is built with a list of games and keeps apart the one that has opened it.
 */
#pragma once

#include "engine/animation/Tween.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/ui/framework/Controller.h"

class GunGame;
// Named ahead because the view takes its controller as a template argument while the controller is
// built on the view.
class GunHud;
class SettingsHolder;
enum class EndGameReason;

namespace GunHudEvents
{
    struct IShootBtnEvent : IEvent<IShootBtnEvent, bool> // held
    {
    };
    struct IPauseBtnEvent : IEvent<IPauseBtnEvent>
    {
    };
}

// The HUD of a manned gun: health, the vignette of a hit, a crosshair that tells enemies, fire and pause, the result.
class GunHudView : public ViewUi<GunHud, GunHudEvents::IShootBtnEvent, GunHudEvents::IPauseBtnEvent>
{
public:
    Task<> Initialize() override;
    void OnPush() override;
    void ResetVignette();
    void SetCrosshairModeEnemy(bool isEnemy);
    void SetHealth(int health);
    void ShowDamage(int current, int full);
    void ShowEndPanel(const std::string& text);
    void HideEndPanel() { endPanel->SetActive(false); }
    void SetOpacity(float alpha) { controlsGroup->SetAlpha(alpha); }

private:
    Ref<Button> pauseBtn, fireBtn;
    Ref<CanvasGroup> controlsGroup;
    Ref<SceneObject> endPanel;
    Ref<Text> healthText, endPanelText;
    Ref<Image> vignette, crosshair;
    Color vignetteColorHit, vignetteColorDead, crosshairColorNeutral, crosshairColorEnemy;
    float vignetteHitTweenTime = 0.15f, vignetteFadeTweenTime = 0.8f; // seconds
    // Kept out of the described members below, as it is the state of a running fade and not a
    // setting.
    Tween _vignetteTween;
    BOOST_DESCRIBE_CLASS(GunHudView, (ScenarioView), (), (),
        (pauseBtn, fireBtn, controlsGroup, endPanel, healthText, endPanelText, vignette, crosshair, vignetteColorHit,
            vignetteColorDead, crosshairColorNeutral, crosshairColorEnemy, vignetteHitTweenTime, vignetteFadeTweenTime))
};

class GunHud : public Extends<Controller<GunHudView>, GunHudEvents::IShootBtnEvent, GunHudEvents::IPauseBtnEvent>
{
public:
    GunHud(
        GunHudView& view, IWindowHandler& windowHandler, std::vector<GunGame*> games, SettingsHolder& settingsHolder);
    void Open(const std::any&) override;
    void OnEvent(EventTag<GunHudEvents::IShootBtnEvent>, bool isPressed) override;
    void OnEvent(EventTag<GunHudEvents::IPauseBtnEvent>) override;

private:
    void OnPlayerHealthChange(int health);
    void OnTargetChange(SceneObject* target);
    void OnResult(EndGameReason reason);

    // Plain pointers: the HUD doesn't own the games, so they must outlive it.
    std::vector<GunGame*> _games;
    GunGame* _game; // the one that has opened it
    SettingsHolder& _settingsHolder;
};
