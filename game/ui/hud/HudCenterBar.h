/*
 * Declares the pointer in the middle of the screen as a controller and its view. The controller
 * keeps references to input, settings, HUD state and the player's objects, and its small handlers
 * each pass one value on to the view. From there, force, interactability and circle visibility go
 * to TargetCircleData, while overall visibility and opacity act on the view's own object and
 * canvas group.
 */
#pragma once

#include "engine/ui/Graphic.h"
#include "game/ui/framework/Controller.h"

class HudCenterBar;
class HudHandler;
class InputSystem;
class PlayerAction;
class PlayerRaycaster;
class PlayerStateHolder;
class SettingsHolder;

// What the middle of the screen shows.
struct TargetCircleData
{
    Ref<Image> _forceCircle;
    Ref<SceneObject> targetCircle, activeTarget, passiveTarget;

    void SetTargetInteractable(bool isInteractable) const;
    // The force is clamped before it becomes a fill amount, so 1.4 shows a full circle and -0.2 an
    // empty one.
    void SetForceCircle(float force) const { _forceCircle->SetFillAmount(Clamp01(force)); }
    void TargetCircleSetActive(bool isActive) const;
    void SetToDefault() const;
};
BOOST_DESCRIBE_STRUCT(TargetCircleData, (), (_forceCircle, targetCircle, activeTarget, passiveTarget))

class HudCenterBarView : public ViewUi<HudCenterBar>
{
public:
    Task<> Initialize() override;
    // A const reference is enough for the controller: the setters are const because they change
    // the objects referred to, not the references.
    const TargetCircleData& TargetCircle() const { return _targetCircleData; }
    // Switches the whole object of the view, whereas SetUiPointerAlpha touches only the canvas
    // group, so hiding the pointer doesn't overwrite its opacity.
    void SetUiPointerActive(bool isActive) { GetObject().SetActive(isActive); }
    void SetUiPointerAlpha(float alpha) { _pointerCanvasGroup->SetAlpha(alpha); }

private:
    TargetCircleData _targetCircleData;
    Ref<CanvasGroup> _pointerCanvasGroup;
    BOOST_DESCRIBE_CLASS(HudCenterBarView, (ScenarioView), (), (), (_targetCircleData, _pointerCanvasGroup))
};

// The pointer: whether the player aims at something, and how hard he is about to throw.
class HudCenterBar : public Extends<Controller<HudCenterBarView>>
{
public:
    HudCenterBar(HudCenterBarView& view, IWindowHandler& windowHandler, InputSystem& inputSystem,
        SettingsHolder& settingsHolder, HudHandler& hudHandler, PlayerRaycaster& playerRaycaster,
        PlayerAction& playerAction, PlayerStateHolder& playerStateHolder);
    void Open(const std::any&) override;

private:
    void Subscribe();
    bool IsThrowAvailable() const;
    void ThrowStart();
    void ThrowStop();
    void ThrowHold(float force) { ConcreteView.TargetCircle().SetForceCircle(force); }
    void SetInteractable();
    void SetNonInteractable() { ConcreteView.TargetCircle().SetTargetInteractable(false); }
    void ActivateTargetCircle() { ConcreteView.TargetCircle().TargetCircleSetActive(true); }
    void DeactivateTargetCircle() { ConcreteView.TargetCircle().TargetCircleSetActive(false); }
    void OnPointerOpacityChanged(float opacity) { ConcreteView.SetUiPointerAlpha(opacity); }
    void OnHudActiveSet(bool isActive) { ConcreteView.SetUiPointerActive(isActive); }

    InputSystem& _inputSystem;
    SettingsHolder& _settingsHolder;
    HudHandler& _hudHandler;
    PlayerRaycaster& _playerRaycaster;
    PlayerAction& _playerAction;
    PlayerStateHolder& _playerStateHolder;
};
