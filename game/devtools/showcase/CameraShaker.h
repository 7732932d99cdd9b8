#pragma once

#include "engine/scene/SceneObject.h"

namespace Showcase
{
    // Shakes an object round the place where it rests in its parent.
    class CameraShaker : public Component
    {
    public:
        Routine Shake(float amp, float freq, float dur, float wait); // started by whoever wants it, on himself
        void OnStart() override { DrawOffsets(); }
        void OnFrame() override;
        void OnLate() override;

        Ref<Transform> cameraObject;
        float amplitude = 0, frequency = 0;
        float duration = 0, timeRemaining = 0; // seconds
        Vector3 noiseOffset, noise;

    private:
        void DrawOffsets();
        BOOST_DESCRIBE_CLASS(CameraShaker, (), (cameraObject), (), ())
    };
}
