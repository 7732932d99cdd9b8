#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/ObjectLayers.h"

// How far the camera draws one layer; 0: as far as it sees.
struct LayerDistance
{
    LayerMask layer; // of several, the highest counts
    float distance = 0;
};
BOOST_DESCRIBE_STRUCT(LayerDistance, (), (layer, distance))

// Gives the camera on the same object a drawing distance per layer: small things vanish first.
class CameraLayerCullingDistance : public Component
{
public:
    void OnWake() override;

private:
    std::vector<LayerDistance> layerDist;
    BOOST_DESCRIBE_CLASS(CameraLayerCullingDistance, (), (), (), (layerDist))
};
