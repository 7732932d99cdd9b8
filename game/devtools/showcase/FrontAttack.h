#pragma once

#include "game/devtools/showcase/EffectParts.h"

class Animator;

namespace Showcase
{
    // A part of an effect that rolls away from its pivot, leaves craters, and comes back.
    class FrontAttack : public Component
    {
    public:
        void PrepeareAttack(const Vector3& targetPoint);
        void OnFrame() override;

    private:
        Routine MeshEffect();
        Routine StartMove();
        void LeaveCrater() const;

        Ref<Transform> pivot;
        Vector3 startRotation; // degrees
        float speed = 15, drug = 1; // metres per second; how much of it stays with each frame
        std::shared_ptr<Template> craterTemplate;
        Ref<ParticleSystem> ps;
        bool playPS = false;
        float spawnRate = 1, spawnDuration = 1; // metres between craters; seconds of the way
        float positionOffset = 0; // how far craters scatter
        bool changeScale = false; // craters grow along the way
        float randomTimer = 0, startSpeed = 0;
        Vector3 stepPosition;
        bool effectWithAnimation = false;
        std::vector<Ref<Animator>> anim;
        float delay = 0;
        bool playMeshEffect = false;
        BOOST_DESCRIBE_CLASS(FrontAttack, (), (), (),
            (pivot, startRotation, speed, drug, craterTemplate, ps, playPS, spawnRate, spawnDuration, positionOffset,
                changeScale, effectWithAnimation, anim, delay, playMeshEffect))
    };
}
