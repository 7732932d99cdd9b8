/*
 * Plays an endless scale tween on a button and puts the button's own scale back when the pulsing
 * ends.
 */
#include "game/ui/shell/widgets/PulsatingButton.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/ui/Controls.h"

REGISTER_COMPONENT(PulsatingButton)

void PulsatingButton::SetPulsating(bool state)
{
    // A second true would otherwise store a scale from the middle of a pulse as the button's own.
    if (std::exchange(_isPulsating, state) == state)
        return;
    Transform& button = _button->GetTransform();
    if (state)
    {
        _defaultScale = button.GetLocalScale();
        Tween::Scale(button, Vector3::one * _pulseScale, _pulseDuration / 2)
            .SetLoops(-1, LoopType::Yoyo)
            .SetEase(Ease::InOutQuad)
            .SetClock(TweenClock::Real);
        return;
    }
    Tween::Kill(button);
    button.SetLocalScale(_defaultScale);
}
