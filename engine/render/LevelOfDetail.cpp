#include "engine/render/LevelOfDetail.h"

#include "engine/render/Camera.h"
#include "engine/scene/SceneObject.h"

REGISTER_COMPONENT(LevelOfDetail)

static float bias = 1;

float LevelOfDetail::GetBias() { return bias; }
void LevelOfDetail::SetBias(float newBias) { bias = newBias; }

void LevelOfDetail::OnLate()
{
    const Camera* camera = Camera::Main();
    if (camera == nullptr || levels.empty())
        return;
    const float distance = Distance(camera->GetTransform().GetPosition(), GetTransform().GetPosition());
    int shown = 0;
    // A little reluctantly, or it would flicker on the border.
    while (shown < int(levels.size())
        && distance > levels[std::size_t(shown)].distance * bias * (shown == _shown ? 1.05f : 1.0f))
        ++shown;
    if (std::exchange(_shown, shown) == shown)
        return;
    for (int i = 0; i < int(levels.size()); ++i)
        for (const Ref<Renderer>& renderer : levels[std::size_t(i)].renderers)
            if (renderer && i != shown)
                renderer->SetEnabled(false);
    if (shown < int(levels.size()))
        for (const Ref<Renderer>& renderer : levels[std::size_t(shown)].renderers)
            if (renderer)
                renderer->SetEnabled(true);
}
