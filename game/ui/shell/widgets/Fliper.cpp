/*
 * Turns an object about its z axis with each flip, and mirrors objects along x through their
 * scale. The turn plays as a tween on the real clock, while the mirror follows the left-handed
 * setting at once, on enabling and on each change.
 */
#include "game/ui/shell/widgets/Fliper.h"

#include "engine/animation/Tween.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/ui/Controls.h"
#include "game/data/records/SettingsHolder.h"

REGISTER_COMPONENT(Fliper)
REGISTER_COMPONENT(ButtonFliper)
REGISTER_COMPONENT(UIFliper)

// Each flip adds its own turn, so that those which overlap add up.
void Fliper::Flip()
{
    constexpr float seconds = 0.5f;
    _isFliped = !_isFliped;
    // Remembers the part already turned, so that a step adds only the difference: from 0.25 to 0.5
    // of -180 degrees it turns by -45.
    const auto turned = std::make_shared<float>(0);
    Tween::Make(
        *this, seconds, [] {},
        [this, turned, way = _flipAngleVector](float part)
        { GetTransform().Rotate(way * (part - std::exchange(*turned, part))); })
        .SetClock(TweenClock::Real);
}

void ButtonFliper::OnStart()
{
    if (flipByClick)
        GetObject().Find<Button>()->clicked.Add(this, &Fliper::Flip);
}

void UIFliper::OnEnable() { Flip(_settingsHolder->LeftHanded()); }

void UIFliper::OnStart() { _settingsHolder->OnLeftHandedChanged.Add(this, &UIFliper::Flip); }

void UIFliper::Flip(bool isFlipped)
{
    const Vector3& scale = GetTransform().GetLocalScale();
    // The sign is set, not toggled, so repeating a call changes nothing; an authored x scale other
    // than 1 is lost.
    GetTransform().SetLocalScale({isFlipped ? -1.0f : 1.0f, scale.y, scale.z});
}
