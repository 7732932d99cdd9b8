/*
 * Steers a projectile along a curve to its target and leaves effects where it starts and ends.
 * UpdateTarget has to come before the first frame, since a frame without a target destroys the
 * object. Each frame aims anew from the current place, turned aside by two angles drawn once in
 * OnStart, until the rest of the way fits into one step. A hit and a lost target both release the
 * trails before the object goes.
 */
#include "game/devtools/showcase/TargetProjectile.h"

#include "engine/base/Random.h"
#include "engine/scene/RegisterComponent.h"

namespace Showcase
{
    REGISTER_COMPONENT(TargetProjectile)

    void TargetProjectile::UpdateTarget(Ref<Transform> targetPosition, const Vector3& offset)
    {
        target = std::move(targetPosition);
        targetOffset = offset;
    }

    void TargetProjectile::OnStart()
    {
        Flash();
        randomUpAngle = Random::Range(0.0f, upAngle);
        randomSideAngle = Random::Range(-sideAngle, sideAngle);
    }

    void TargetProjectile::Flash() const
    {
        if (flash != nullptr)
            LeaveCopy(*flash, GetTransform().GetPosition(), Quaternion::LookRotation(GetTransform().GetForward()));
    }

    void TargetProjectile::OnFrame()
    {
        if (!target)
        {
            ReleaseDetached();
            return GetObject().Destroy();
        }
        const Vector3 direct = target->GetPosition() + targetOffset - GetTransform().GetPosition();
        // Rotation keeps the length, so way.Length() is still the distance to the target. At speed
        // 15 and a frame of 0.02 s, the hit comes within 0.3 units.
        const Vector3 way = Quaternion::Euler(0, randomSideAngle, 0)
            * (Quaternion::AngleAxis(randomUpAngle, Cross(direct, Vector3::up)) * direct);
        const float step = float(FrameLoop::Current().GetClock().step) * speed;
        if (way.Length() <= step)
            return Hit();
        GetTransform().Translate(way.Normalized() * step);
        GetTransform().SetRotation(Quaternion::LookRotation(way));
    }

    void TargetProjectile::Hit()
    {
        if (hit != nullptr)
            LeaveCopy(*hit, target->GetPosition() + targetOffset, GetTransform().GetRotation());
        ReleaseDetached();
        GetObject().Destroy();
    }

    void TargetProjectile::ReleaseDetached()
    {
        for (const Ref<SceneObject>& each : Detached)
        {
            if (!each)
                continue;
            each->SetParent(nullptr);
            if (auto* particles = each->Find<ParticleSystem>())
                particles->Stop();
            each->Destroy(DurationOf(*each)); // nobody else would
        }
    }
}
