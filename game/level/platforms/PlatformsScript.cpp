/*
 * Moves the parent of all platforms in fixed steps, which carries them together, and sets single
 * ones back to the spawnpoint's height. The list is taken from the parent's children once, at the
 * start.
 */
#include "game/level/platforms/PlatformsScript.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(PlatformsScript)

static constexpr float degreesPerMetre = 40;

void PlatformsScript::OnStart()
{
    rotationSpeed = degreesPerMetre * speed;
    for (std::size_t i = 0; i < parentPlatforms->GetChildCount(); ++i)
        platforms.emplace_back(parentPlatforms->GetChild(i));
}

void PlatformsScript::OnFixedStep()
{
    const auto step = float(FrameLoop::Current().GetClock().fixedStep);
    MovePlatforms(step);
    if (isRotate)
        GetTransform().Rotate({0, rotationSpeed * step, 0});
}

void PlatformsScript::MovePlatforms(float seconds)
{
    const float end = ground->GetPosition().y;
    for (const Ref<SceneObject>& each : platforms)
    {
        if (!each || !each->IsActiveSelf())
            continue;
        const Vector3 position = each->GetPosition();
        // Only the height changes, so a platform keeps its column. Sinking with the ground at 0,
        // one at -0.01 goes back up.
        if (moveDown ? position.y < end : position.y > end)
            each->SetPosition({position.x, spawnpoint->GetPosition().y, position.z});
    }
    parentPlatforms->Translate(Vector3::up * ((moveDown ? -speed : speed) * seconds));
}
