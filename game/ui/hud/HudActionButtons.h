#pragma once

#include "engine/ui/Controls.h"
#include "game/player/InputSystem.h"

class PlayerStateHolder;

// A button with a face and an action for each state of an enumeration. The state 0 means that there is nothing to do:
// it is dimmed then.
template <class T>
class HudActionButtons : public Component
{
public:
    void OnWake() override;
    void SetState(T state);
    bool IsCurrentStateEqual(T state) const { return _currentState == state; }
    Signal<>& OnClick(T state) { return _clicks[state]; }
    Signal<> OnStateSet, OnButtonPress;

protected:
    void SetActive(bool isActive);
    void OnButtonClick();

    std::vector<T> _keys; // which state shows which icon
    std::vector<std::shared_ptr<Sprite>> _values;
    Ref<Button> _button;
    Ref<Icon> _buttonIconImage;
    Ref<CanvasGroup> _disablingContent;
    float disabledAlpha = 0.5f;
    bool isInactiveAllowed = true;

private:
    T _currentState{};
    std::map<T, Signal<>> _clicks;
    BOOST_DESCRIBE_CLASS(HudActionButtons, (), (),
        (_keys, _values, _button, _buttonIconImage, _disablingContent, disabledAlpha, isInactiveAllowed), ())
};

class SpecialActionButtonController : public HudActionButtons<SpecialButtonStates>
{
    BOOST_DESCRIBE_CLASS(SpecialActionButtonController, (HudActionButtons<SpecialButtonStates>), (), (), ())
};

// Throws as long as it is pressed. Pressed before the thing has come out of the inventory, it begins once that is at
// hand.
class ThrowButtonController : public HudActionButtons<ThrowButtonStates>, public IPointerDown, public IPointerUp
{
public:
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    Signal<> Pressed, Released, Cancelled, OnViewInfo;

private:
    Routine PressWhenReady();
    void Press();

    bool _isPressed = false; // a press that was told is also ended, whatever the face shows by then
    bool _isWaiting = false;
    Service<PlayerStateHolder> _playerState{this};
    BOOST_DESCRIBE_CLASS(ThrowButtonController, (HudActionButtons<ThrowButtonStates>), (), (), ())
};

// A tap jumps, a swipe down crouches, a swipe up stands up. The key for crouching does both.
class SitJumpButtonController : public Component, public IPointerUp
{
public:
    void OnPointerUp(const PointerEvent& event) override;
    void OnEnable() override;
    void OnDisable() override;
    void ShowSitAnimation(bool isOn); // asks the player to crouch
    Signal<> OnJumpPressed, OnSitPressed;

private:
    void FollowKeys();
    void ToggleSit();

    Ref<SceneObject> _sitHolder, _jumpIconsHolder;
    std::vector<Ref<Image>> _sitLabel;
    std::vector<Vector3> _sitStartScales;
    float _swipeLength = 40; // on a screen 1080 high
    Service<PlayerStateHolder> _playerState{this};
    BOOST_DESCRIBE_CLASS(SitJumpButtonController, (), (), (), (_sitHolder, _jumpIconsHolder, _sitLabel, _swipeLength))
};
