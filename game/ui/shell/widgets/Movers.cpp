/*
 * Small components that work independently of each other, on their own object or on what authors
 * assign to them. Some move, turn or feed a shader anew each frame; the others act once, on waking
 * or starting, to set an object's end or to mark meshes as static.
 */
#include "game/ui/shell/widgets/Movers.h"

#include "engine/render/MeshRenderer.h"
#include "engine/render/ParticleSystem.h"
#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(ObjectRotator)
REGISTER_COMPONENT(ObjectSineMover)
REGISTER_COMPONENT(RotationImageUI)
REGISTER_COMPONENT(DestroyInTime)
REGISTER_COMPONENT(AutoDestroyPS)
REGISTER_COMPONENT(StaticBatchingApplier)
REGISTER_COMPONENT(MaterialExternalTime)
REGISTER_COMPONENT(ProjectorPositionToShader)

void ObjectRotator::OnFrame() { GetTransform().Rotate(rotationSpeed * float(FrameLoop::Current().GetClock().step)); }

void ObjectSineMover::OnStart()
{
    _startLocalPos = GetTransform().GetLocalPosition();
    _startLocalRotEuler = GetTransform().GetLocalEulerAngles();
}

void ObjectSineMover::OnFrame()
{
    const float time = float(FrameLoop::Current().GetClock().time) + timeOffsetter;
    GetTransform().SetLocalPosition(_startLocalPos + moveScale * std::sin(time * speed));
    // Both swings share the time offset, but the turning is sineOffseter seconds ahead of the
    // moving when that is positive. With the default offset of 1 the object does not begin at its
    // starting place.
    GetTransform().SetLocalEulerAngles(_startLocalRotEuler + rotScale * std::sin((time + sineOffseter) * speed));
}

void RotationImageUI::OnFrame()
{
    GetTransform().Rotate({0, 0, rotationSpeed * float(FrameLoop::Current().GetClock().realStep)});
}

void DestroyInTime::OnWake() { GetObject().Destroy(timeToDestoy); }

void AutoDestroyPS::OnWake()
{
    const auto* particles = GetObject().Find<ParticleSystem>();
    // A particle born at the very end may still live its longest: a duration of 2 and lifetimes up
    // to 3 seconds make 5.
    GetObject().Destroy(particles->duration + particles->lifetime.to);
}

void StaticBatchingApplier::OnStart()
{
    for (MeshRenderer* each : GetObject().FindAllInChildren<MeshRenderer>(true))
        each->isStatic = true;
}

void MaterialExternalTime::OnFrame()
{
    static const int timeId = Material::PropertyId("_ETime");
    for (std::size_t i = 0; i < materialsWithExternalTimer.size(); ++i)
        if (Material* material = materialsWithExternalTimer[i].get())
        {
            float& time = _finalTimer[i];
            // The three lists go together by index. A material without a speed makes at() throw;
            // an empty material is skipped and its timer stands still.
            time += float(FrameLoop::Current().GetClock().step) * externalSpeedModifier.at(i);
            material->SetFloat(timeId, time);
            // Wrapped only after the material got it, so that it may see a little over 1.
            // Subtracting keeps the rest: 1.05 goes on from 0.05.
            if (time >= 1)
                time -= 1;
        }
}

void ProjectorPositionToShader::OnFrame()
{
    const Vector3& place = GetTransform().GetPosition();
    // The world position travels as a colour, with x, y and z in red, green and blue.
    _projector->GetMaterial()->SetColor("_projectorPosition", {place.x, place.y, place.z, 0});
}
