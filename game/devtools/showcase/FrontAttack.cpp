/*
 * PrepeareAttack either starts animators after a delay or sends the object on its way: it is taken
 * off its parent, put at the pivot and turned to the target, and StartMove then moves it forward
 * frame by frame. StartMove relies on startSpeed, stepPosition and randomTimer being set
 * beforehand. At the end the object goes back under the pivot.
 */
#include "game/devtools/showcase/FrontAttack.h"

#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "engine/scene/RegisterComponent.h"

namespace Showcase
{
    REGISTER_COMPONENT(FrontAttack)

    void FrontAttack::OnFrame()
    {
        // exchange clears the flag as it is read, so setting it starts the effect once.
        if (std::exchange(playMeshEffect, false))
            StartRoutine(MeshEffect());
    }

    Routine FrontAttack::MeshEffect()
    {
        if (playPS && ps)
            ps->Play();
        co_await Seconds(delay);
        for (const Ref<Animator>& each : anim)
            if (each)
                each->SetTrigger("Attack");
    }

    void FrontAttack::PrepeareAttack(const Vector3& targetPoint)
    {
        if (effectWithAnimation)
        {
            StartRoutine(MeshEffect());
            return;
        }
        if (playPS && ps)
            ps->Play();
        startSpeed = speed;
        Transform& transform = GetTransform();
        transform.SetParent(nullptr);
        transform.SetPosition(pivot->GetPosition());
        const Vector3 way = targetPoint - transform.GetPosition();
        // The height is dropped, so the part rolls level even to a higher or lower target.
        const Quaternion heading = Quaternion::LookRotation({way.x, 0, way.z});
        transform.SetRotation(playPS ? heading * Quaternion::Euler(startRotation) : heading);
        stepPosition = pivot->GetPosition();
        // Counts the seconds of the way; the scatter of the craters grows with it, and with
        // changeScale their size.
        randomTimer = 0;
        StartRoutine(StartMove());
    }

    void FrontAttack::LeaveCrater() const
    {
        // With an offset of 0.5, craters after 1 second scatter by up to 1 metre on either side.
        const auto scatter = [this] { return Random::Range(-positionOffset, positionOffset) * randomTimer * 2; };
        SceneObject& crater
            = LeaveCopy(*craterTemplate, GetTransform().GetPosition() + Vector3(scatter(), 0, scatter()), {});
        if (changeScale)
            crater.SetLocalScale(crater.GetLocalScale() + Vector3::one * (randomTimer * 2));
    }

    Routine FrontAttack::StartMove()
    {
        Transform& transform = GetTransform();
        while (randomTimer <= spawnDuration)
        {
            const float step = float(FrameLoop::Current().GetClock().step);
            randomTimer += step;
            // Taken once a frame: with 0.9 a speed of 15 falls to about 5.2 in 10 frames.
            startSpeed *= drug;
            transform.Translate(transform.GetForward() * (startSpeed * step));
            if (Distance(transform.GetPosition(), stepPosition) > spawnRate)
            {
                if (craterTemplate != nullptr)
                    LeaveCrater();
                // Moves on even without a template, so the next distance is measured from here.
                stepPosition = transform.GetPosition();
            }
            co_await NextFrame();
        }
        if (playPS && ps)
            ps->Stop(); // where it is a lasting one
        transform.SetParent(&*pivot);
        transform.SetPosition(pivot->GetPosition());
        transform.SetEulerAngles(startRotation);
    }
}
