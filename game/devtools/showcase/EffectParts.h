#pragma once

#include "engine/render/ParticleSystem.h"
#include "engine/scene/Template.h"

namespace Showcase
{
    // What an effect sounds like: an event of content/audio.
    class EffectSound : public Component
    {
    public:
        void Play() const; // once, from where it is now

    private:
        std::string _event;
        BOOST_DESCRIBE_CLASS(EffectSound, (), (), (), (_event))
    };

    ParticleSystem* ParticlesOf(const SceneObject& effect); // its own, or its first child's; null: none
    float DurationOf(const SceneObject& effect);
    // A copy that is gone after its particles' time.
    SceneObject& LeaveCopy(
        const Template& effect, const Vector3& position, const Quaternion& rotation, Transform* parent = nullptr);
}
