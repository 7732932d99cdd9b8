#pragma once

#include "game/devtools/showcase/EffectParts.h"

namespace Showcase
{
    // Flies in a curve of its own that still ends at the target.
    class TargetProjectile : public Component
    {
    public:
        void UpdateTarget(Ref<Transform> targetPosition, const Vector3& offset);
        void OnStart() override;
        void OnFrame() override;

    private:
        void Flash() const;
        void Hit();
        void ReleaseDetached();

        float speed = 15;
        std::shared_ptr<Template> hit, flash; // where it ends, and where it begins
        std::vector<Ref<SceneObject>> Detached; // stay behind and fade: trails
        Ref<Transform> target;
        Vector3 targetOffset;
        float randomUpAngle = 0, randomSideAngle = 0;
        float sideAngle = 25, upAngle = 20; // at most, degrees
        BOOST_DESCRIBE_CLASS(TargetProjectile, (), (), (), (speed, hit, flash, Detached, sideAngle, upAngle))
    };
}
