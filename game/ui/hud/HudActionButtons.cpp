/*
 * Runs the HUD buttons: those with a face for each state, the throw button and the one for jumping
 * and sitting. SetState chooses the icon and whether the button is dimmed; a click raises the
 * signal of the current state, then the general one. The throw button asks the same state when it
 * is pressed, and either begins at once or waits frame by frame. The jump button has no such state
 * and compares the gesture with the player's posture.
 */
#include "game/ui/hud/HudActionButtons.h"

#include "engine/animation/Tween.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/ui/Canvas.h"
#include "game/player/PlayerStateHolder.h"

REGISTER_COMPONENT(SpecialActionButtonController)
REGISTER_COMPONENT(ThrowButtonController)
REGISTER_COMPONENT(SitJumpButtonController)

template <class T>
void HudActionButtons<T>::OnWake()
{
    // Keys and icons belong together by index. A mismatch is only logged, since SetState checks
    // the index before it takes an icon.
    if (_keys.size() != _values.size())
        Log::Error("Keys " + std::to_string(_keys.size()) + " not equal values " + std::to_string(_values.size())
            + ". Index out of range exception!");
    if (!_button)
        _button = GetObject().template Find<Button>();
    if (_button)
        _button->clicked.Add(this, &HudActionButtons::OnButtonClick);
    SetState(T());
}

template <class T>
void HudActionButtons<T>::SetState(T state)
{
    _currentState = state;
    const auto key = std::find(_keys.begin(), _keys.end(), state);
    // An unknown state gives the number of keys as its index: with 3 keys and 3 icons that is 3, 3
    // < 3 fails, and no icon is shown.
    const std::size_t index = std::size_t(key - _keys.begin());
    const std::shared_ptr<Sprite> icon = index < _values.size() ? _values[index] : nullptr;
    if (_buttonIconImage)
    {
        _buttonIconImage->SetSprite(icon);
        _buttonIconImage->SetEnabled(icon != nullptr);
    }
    OnStateSet.Raise();
    if (isInactiveAllowed)
        SetActive(int(state) != 0);
}

template <class T>
void HudActionButtons<T>::SetActive(bool isActive)
{
    if (_button)
        _button->SetInteractable(isActive);
    if (_disablingContent)
        _disablingContent->SetAlpha(isActive ? 1 : disabledAlpha);
}

template <class T>
void HudActionButtons<T>::OnButtonClick()
{
    // Uses find and not [], so that a click in a state without listeners adds no entry to the map.
    if (const auto click = _clicks.find(_currentState); click != _clicks.end())
        click->second.Raise();
    OnButtonPress.Raise();
}

// The template's bodies are in this file, so a button for another enumeration needs its own line
// here to link.
template class HudActionButtons<SpecialButtonStates>;
template class HudActionButtons<ThrowButtonStates>;

void ThrowButtonController::OnPointerDown(const PointerEvent&)
{
    if (IsCurrentStateEqual(ThrowButtonStates::Throw))
        return Press();
    // Has to be set before the routine starts, because its loop ends as soon as the flag is false.
    _isWaiting = true;
    StartRoutine(PressWhenReady());
}

Routine ThrowButtonController::PressWhenReady()
{
    bool isOnItsWay = false; // what he takes from elsewhere meanwhile stays in his hands
    while (_isWaiting && !IsCurrentStateEqual(ThrowButtonStates::Throw))
    {
        // Remembered across frames: the state may be over again by the time the face turns to
        // Throw.
        isOnItsWay = isOnItsWay || _playerState->HasState(PlayerState::IsTakingItemFromInventory);
        co_await NextFrame();
    }
    // The loop ends when the finger is lifted, which clears the flag, or when the face turns to
    // Throw. Only the second leads to Press, and only if an item was seen on its way.
    if (std::exchange(_isWaiting, false) && isOnItsWay)
        Press();
}

void ThrowButtonController::Press()
{
    _isPressed = true;
    Pressed.Raise();
}

void ThrowButtonController::OnPointerUp(const PointerEvent& event)
{
    _isWaiting = false;
    // Only a press that was told gets Released or Cancelled; a tap that never became one may open
    // the info instead.
    if (std::exchange(_isPressed, false))
        event.isCancelled ? Cancelled.Raise() : Released.Raise();
    else if (!event.isCancelled && IsCurrentStateEqual(ThrowButtonStates::ViewInfo))
        OnViewInfo.Raise();
}

void SitJumpButtonController::OnEnable() { Pointers::Current().told.Add(this, &SitJumpButtonController::FollowKeys); }

void SitJumpButtonController::OnDisable()
{
    Pointers::Current().told.Remove(this, &SitJumpButtonController::FollowKeys);
}

void SitJumpButtonController::FollowKeys()
{
    if (Input::IsButtonPressed("Crouch") && Pointers::Current().IsReachable(GetObject()))
        ToggleSit();
}

void SitJumpButtonController::OnPointerUp(const PointerEvent& event)
{
    if (event.isCancelled)
        return;
    const Vector2 way = event.position - event.pressPosition;
    // The length grows with the canvas: at a scale factor of 2, a way shorter than 80 is still a
    // tap and jumps.
    if (way.Length() < _swipeLength * GetObject().FindInParents<Canvas>()->GetScaleFactor())
        return OnJumpPressed.Raise();
    // The other way, or sideways, means nothing.
    if (std::abs(way.y) < std::abs(way.x) || (way.y > 0) != _playerState->HasState(PlayerState::IsSitting))
        return;
    // Left are the way up while sitting and the way down otherwise: (10, 60) at scale 1 makes a
    // sitting player stand up.
    ToggleSit();
}

void SitJumpButtonController::ToggleSit()
{
    if (_sitHolder && _sitHolder->IsActiveSelf())
        ShowSitAnimation(false);
    OnSitPressed.Raise();
}

void SitJumpButtonController::ShowSitAnimation(bool isOn)
{
    if (_sitHolder)
        _sitHolder->SetActive(isOn);
    if (_jumpIconsHolder)
        _jumpIconsHolder->SetActive(!isOn);
    // Ends an earlier pulse before a new one starts, and also when the animation is switched off.
    Tween::Kill(*this);
    // Measured once, before the first pulse: one that is cut short can leave an icon enlarged, and
    // measuring again would make it grow from call to call.
    if (_sitStartScales.empty())
        for (const auto& label : _sitLabel)
            _sitStartScales.push_back(label->GetTransform().GetLocalScale());
    if (!isOn)
        return;
    Sequence pulse(*this);
    for (std::size_t i = 0; i < _sitLabel.size(); ++i)
    {
        // The callbacks run after this loop is over, so they capture copies of the label and its
        // scale.
        const Ref<Image> label = _sitLabel[i];
        const Vector3 scale = _sitStartScales[i];
        const auto fade = [label](float to)
        {
            return Tween::To(
                *label, [label] { return label->GetColor().a; }, [label](float alpha) { label->SetAlpha(alpha); }, to,
                0.2f);
        };
        pulse.Append(Tween::Scale(label->GetTransform(), scale + Vector3{0.3f, 0.3f, 0}, 0.2f));
        pulse.Join(fade(1));
        // The way back runs outside the sequence, so the next label grows while this one shrinks.
        pulse.AppendCallback(
            [label, scale, fade]
            {
                fade(0.5f);
                Tween::Scale(label->GetTransform(), scale, 0.2f);
            });
    }
    // With two labels a round takes 2 × 0.2 + 1 = 1.4.
    pulse.AppendInterval(1).SetLoops(-1);
}
