/*
 * Sets the drawing distance of the camera's 32 layers once, on waking.
 */
#include "game/core/scene/CameraLayerCullingDistance.h"

#include "engine/render/Camera.h"
#include "engine/scene/RegisterComponent.h"

#include <bit>

REGISTER_COMPONENT(CameraLayerCullingDistance)

void CameraLayerCullingDistance::OnWake()
{
    auto* camera = GetObject().Find<Camera>();
    if (camera == nullptr)
        return Log::Error("CameraLayerCullingDistance finds no camera on " + GetObject().name);
    // Layers not listed below go back to the camera's own range.
    for (int layer = 0; layer < 32; ++layer)
        camera->SetCullDistance(layer, 0);
    for (const LayerDistance& each : layerDist)
        if (each.layer.bits != 0)
            camera->SetCullDistance(std::bit_width(each.layer.bits) - 1, each.distance);
}
