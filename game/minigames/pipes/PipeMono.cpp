/*
 * Turns a piece that stands outside the grid, without a tween. The rotation methods change the
 * openings at once and set targetRotation; OnFrame then moves the picture towards it a part at a
 * time, and lets the scale shrink back after a click.
 */
#include "game/minigames/pipes/PipeMono.h"

#include "engine/base/Random.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/ui/Graphic.h"

REGISTER_COMPONENT(PipeMono)

Image& PipeMono::Picture() const { return *GetObject().Find<Image>(); }

void PipeMono::OnStart() { initialScale = GetTransform().GetLocalScale(); }

void PipeMono::Init(const PipesManager::PipeData& data)
{
    GetTransform().SetLocalRotation({});
    targetRotation = {};
    Take(data);
}

Quaternion PipeMono::GetClockWiseRotation() const
{
    return Quaternion::Euler({0, 0, GetTransform().GetLocalEulerAngles().z - 90});
}

void PipeMono::ImmediateRotation()
{
    for (int turns = Random::Range(1, 3); turns > 0; --turns)
    {
        RotatePaths();
        targetRotation = GetClockWiseRotation();
        GetTransform().SetLocalRotation(targetRotation);
    }
}

void PipeMono::DelayedRotation()
{
    GetTransform().SetLocalScale(clickScale);
    RotatePaths();
    // The last turn is finished at once, since the next target is read off the picture; from
    // halfway it would end between two quarters.
    GetTransform().SetLocalRotation(targetRotation);
    targetRotation = GetClockWiseRotation();
}

void PipeMono::OnFrame()
{
    Transform& self = GetTransform();
    // At speed 10, a frame of 0.02 seconds covers a fifth of what is left. The limit of 1 keeps a
    // long frame from overshooting.
    const float part = std::min(float(FrameLoop::Current().GetClock().step) * lerpSpeed, 1.0f);
    const Vector3 scale = self.GetLocalScale();
    if (scale.Length() != initialScale.Length())
        self.SetLocalScale({scale.x + (1 - scale.x) * part, scale.y + (1 - scale.y) * part, scale.z});
    if (Angle(self.GetLocalRotation(), targetRotation) > 0.01f)
        self.SetLocalRotation(Lerp(self.GetLocalRotation(), targetRotation, part));
}

void PipeMono::SetSprite(const std::shared_ptr<Sprite>& sprite)
{
    if (!isSpriteLocked)
        Picture().SetSprite(sprite);
}

void PipeMono::SetEnabled(bool isEnabled)
{
    if (!isSpriteLocked)
        Picture().SetEnabled(isEnabled);
}
