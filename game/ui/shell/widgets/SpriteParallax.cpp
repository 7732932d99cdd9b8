/*
 * Reads the pointer each frame, turns its place into a target angle and lets the main camera drift
 * towards it.
 */
#include "game/ui/shell/widgets/SpriteParallax.h"

#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(SpriteParallax)

void SpriteParallax::OnFrame()
{
    Camera* camera = Camera::Main();
    if (camera == nullptr)
        return;
    const Vector2 pointer = Input::GetPointerPosition();
    const auto fromMiddle = [](float place, int size) { return std::clamp(place / float(size) * 2 - 1, -1.0f, 1.0f); };
    // The axes cross over: up and down turns about x, sideways about y. At three quarters of the
    // width the sideways part is 0.5, which makes 0.75 degrees with the default of 1.5.
    const Vector2 target{-fromMiddle(pointer.y, Screen::GetHeight()) * multOffsetX,
        fromMiddle(pointer.x, Screen::GetWidth()) * multOffsetY};
    // Limited to 1, so that a long frame lands on the target and does not overshoot it.
    const float part = Clamp01(_speedOffset * float(FrameLoop::Current().GetClock().step));
    _currOffset += (target - _currOffset) * part;
    camera->GetTransform().SetLocalEulerAngles({_currOffset.x, _currOffset.y, 0});
}
