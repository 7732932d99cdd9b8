/*
 * Plays an effect's sound, finds its particles and their length, and leaves copies that are
 * removed after a time. LeaveCopy builds on DurationOf, which builds on ParticlesOf.
 */
#include "game/devtools/showcase/EffectParts.h"

#include "engine/audio/Audio.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/scene/SceneManager.h"

namespace Showcase
{
    REGISTER_COMPONENT(EffectSound)

    void EffectSound::Play() const
    {
        const AudioInstancePointer sound = Audio::CreateInstance(Audio::FindEvent(_event));
        // Set before Start, so the sound begins at the right place.
        sound->SetPosition(GetTransform().GetPosition());
        sound->Start();
        sound->Release();
    }

    ParticleSystem* ParticlesOf(const SceneObject& effect) { return effect.FindInChildren<ParticleSystem>(true); }

    float DurationOf(const SceneObject& effect)
    {
        const ParticleSystem* particles = ParticlesOf(effect);
        // An effect without particles counts as 0 seconds long, and LeaveCopy then asks for its
        // removal with no delay.
        return particles == nullptr ? 0 : particles->duration;
    }

    SceneObject& LeaveCopy(
        const Template& effect, const Vector3& position, const Quaternion& rotation, Transform* parent)
    {
        SceneObject& copy = effect.Instantiate(*SceneManager::Current().GetActive(), nullptr,
            [&](SceneObject& made) { made.SetPose(position, rotation); });
        // The copy has its pose already when it gets its parent.
        if (parent != nullptr)
            copy.SetParent(parent);
        copy.Destroy(DurationOf(copy));
        return copy;
    }
}
