/*
 * Places a sign beside its target and then, frame by frame, turns and sizes it for the player.
 * Show fills the view from the settings and lights the outline; Hide puts the outline out and
 * raises Push. The settings are kept in between so that Hide knows which outline to switch off.
 */
#include "game/level/markers/Hint.h"

#include "engine/ui/Graphic.h"
#include "engine/ui/Text.h"
#include "game/player/PlayerControllerNew.h"
#include "game/ui/shell/OutlineToggler.h"

REGISTER_COMPONENT(Hint)

static Vector3 DirectionOf(HintAxis axis)
{
    switch (axis)
    {
        case HintAxis::Top:
            return Vector3::up;
        case HintAxis::Down:
            return Vector3::up * -1;
        case HintAxis::Left:
            return Vector3::right * -1;
        case HintAxis::Right:
            return Vector3::right;
    }
    return {};
}

void Hint::Show(HintSettings hintSettings, PlayerControllerNew& playerController)
{
    _hintSettings = std::move(hintSettings);
    _player = playerController;
    _customIcon->GetObject().SetActive(_hintSettings->CutomSprite != nullptr);
    if (_hintSettings->CutomSprite != nullptr)
        _customIcon->SetSprite(_hintSettings->CutomSprite);
    if (_hintSettings->_outlineTogglerBacklight)
        _hintSettings->_outlineTogglerBacklight->OutlineOn();
    // Top puts the sign 1.7 above the target. This is done once, so a target that moves later
    // leaves its sign behind.
    GetTransform().SetPosition(
        _hintSettings->Target->GetPosition() + DirectionOf(_hintSettings->HintAxis) * DistanceFromTargetToSide);
    _attentionIcon->GetObject().SetActive(_hintSettings->HintType != HintType::InfoText);
    _infoText->GetObject().SetActive(_hintSettings->HintType != HintType::AttentionIcon);
    // An empty key leaves the text with the term it had.
    if (!_hintSettings->InfoTextLocalizationKey.empty())
        _infoText->SetTerm(_hintSettings->InfoTextLocalizationKey);
}

void Hint::Hide()
{
    if (_hintSettings.has_value() && _hintSettings->_outlineTogglerBacklight)
        _hintSettings->_outlineTogglerBacklight->OutlineOff();
    _hintSettings.reset();
    Push.Raise();
}

void Hint::OnFrame()
{
    if (!_player)
        return;
    Transform& sign = GetTransform();
    const Transform& player = _player->GetTransform();
    // The sign takes on the player's own rotation instead of aiming at him. At a speed of 60, a
    // step of 0.02 s turns it by 1.2 degrees at most.
    sign.SetRotation(RotateTowards(
        sign.GetRotation(), player.GetRotation(), float(_rotateSpeed * FrameLoop::Current().GetClock().step)));
    constexpr float usual = 7, smallest = 0.3f, largest = 6;
    // At a distance of 14 the size is 2. Nearer than 2.1 it stays at 0.3, and beyond 42 it stays
    // at 6.
    const float size = std::clamp(Distance(sign.GetPosition(), player.GetPosition()) / usual, smallest, largest);
    sign.SetLocalScale(Vector3::one * (_player->GetObject().IsActive() ? size : 0)); // none floats through a film
}
