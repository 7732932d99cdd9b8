#pragma once

#include "engine/render/Renderer.h"
#include "engine/scene/RegisterComponent.h"

// Shows one of several sets of renderers, by the distance to the main camera.
class LevelOfDetail : public Component
{
public:
    struct Level
    {
        float distance = 10; // shown up to there, in metres
        std::vector<Ref<Renderer>> renderers;
    };
    std::vector<Level> levels; // the finest first; nothing beyond the last

    // Above 1, fine levels are shown farther away: the quality setting.
    static float GetBias();
    static void SetBias(float bias);

    void OnEnable() override { _shown = -1; }
    void OnLate() override;

private:
    int _shown = -1;
    BOOST_DESCRIBE_CLASS(LevelOfDetail, (), (levels), (), ())
};
BOOST_DESCRIBE_STRUCT(LevelOfDetail::Level, (), (distance, renderers))
