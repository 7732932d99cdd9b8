#pragma once

#include <cstddef>
#include <vector>

class SceneObject;

namespace Utilities
{
    // From one range to another; neither is a limit.
    constexpr float Remap(
        float inputValue, float rangeInputMin, float rangeInputMax, float rangeOutputMin, float rangeOutputMax)
    {
        return (inputValue - rangeInputMin) / (rangeInputMax - rangeInputMin) * (rangeOutputMax - rangeOutputMin)
            + rangeOutputMin;
    }
    constexpr float ScaleValue(float a0, float a1, float b0, float b1, float a) { return Remap(a, a0, a1, b0, b1); }

    // Draws an index; one of weight 0 never. Throws when nothing can be drawn.
    std::size_t WeightedRandom(const std::vector<int>& weights);

    // Whole trees of objects at once.
    void ChangeLayersRecursively(SceneObject& object, int layer);
    void SetColliders(SceneObject* object, bool areOn); // none: nothing
}

namespace LayerMaskUtils
{
    constexpr bool IsInLayer(int layer, unsigned mask) { return (mask >> (layer & 31) & 1) != 0; }
    constexpr int GetLayerNumber(unsigned mask) // the highest one; 31 for an empty mask
    {
        int layer = 31;
        while (mask != 0 && (mask >> layer) == 0)
            --layer;
        return layer;
    }
}
