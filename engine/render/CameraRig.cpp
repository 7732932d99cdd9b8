/*
 * Moves a real camera by way of virtual ones. Once per frame CameraRig advances the running
 * virtual cameras, picks the one of highest priority and blends its own object's pose and field of
 * view towards it. A virtual camera keeps its smoothed pose apart from its transform, which gets
 * that pose plus the noise, so the trembling never feeds back into the following.
 */
#include "engine/render/CameraRig.h"

#include "engine/render/Camera.h"
#include "engine/scene/SceneObject.h"

REGISTER_COMPONENT(CameraNoise)
REGISTER_COMPONENT(VirtualCamera)
REGISTER_COMPONENT(CameraRig)

static std::vector<VirtualCamera*> running;

// How much of the way is left after a step, when a hundredth is left after the damping time.
static float Left(float damping, float step) { return damping <= 0 ? 0 : std::exp(-4.6f * step / damping); }

Vector3 CameraNoise::At(double time, const Vector3& amplitude, float seed) const
{
    const auto wave = [&](double shift)
    {
        // The weights 0.6 and 0.4 add up to 1, so the wave stays within the amplitude; the shift
        // keeps the axes from moving in step.
        const double t = time * 6.2831853 + shift;
        return float(std::sin(t) * 0.6 + std::sin(t * 2.17 + shift) * 0.4);
    };
    return Vector3{wave(seed), wave(seed + 1.7), wave(seed + 4.1)} * amplitude * amplitudeGain;
}

const std::vector<VirtualCamera*>& VirtualCamera::All() { return running; }

void VirtualCamera::OnEnable()
{
    _isPlaced = false;
    running.push_back(this);
}
void VirtualCamera::OnDisable() { std::erase(running, this); }

CameraNoise* VirtualCamera::GetNoise() const { return GetObject().Find<CameraNoise>(); }

void VirtualCamera::Jump()
{
    // Makes Advance count as the first step, which goes straight to the goal even with a step of
    // 0.
    _isPlaced = false;
    Advance(0);
}

void VirtualCamera::Advance(float step)
{
    const bool isFirst = !std::exchange(_isPlaced, true);
    if (isFirst)
    {
        // Read only on the first step; after that _place and _rotation lead, and the transform is
        // overwritten.
        _place = GetTransform().GetPosition();
        _rotation = GetTransform().GetRotation();
    }
    if (follow)
    {
        const Quaternion space = turnsWithTarget ? follow->GetRotation() : Quaternion();
        const Vector3 goal = follow->GetPosition() + space * offset;
        // The lag is taken into the target's space so that each damping acts along its own axis.
        // With damping 0.3 and a step of 0.1, about 0.22 of it is left, and after three such steps
        // a hundredth, as after one step of 0.3.
        const Vector3 late = space.Inverse() * (_place - goal);
        const Vector3 left{Left(damping.x, step), Left(damping.y, step), Left(damping.z, step)};
        _place = isFirst ? goal : goal + space * (late * left);
    }
    if (lookAt || (follow && turnsWithTarget))
    {
        Quaternion goal = _rotation;
        // Uses the place just updated, so the position has to come first. Too close to the target
        // there is no direction, and the old rotation stays the goal.
        if (!lookAt)
            goal = follow->GetRotation();
        else if (const Vector3 way = lookAt->TransformPoint(lookOffset) - _place; way.Length() > 1e-4f)
            goal = Quaternion::LookRotation(way);
        _rotation = isFirst ? goal : Slerp(goal, _rotation, Left(lookDamping, step));
    }
    Vector3 shift, turn;
    if (CameraNoise* noise = GetNoise(); noise != nullptr && noise->IsRunning())
    {
        noise->Advance(step);
        shift = _rotation * noise->At(noise->GetTime(), noise->positionAmplitude, 0);
        turn = noise->At(noise->GetTime(), noise->rotationAmplitude, 9);
    }
    GetTransform().SetPose(_place + shift, _rotation * Quaternion::Euler(turn));
}

void CameraRig::OnLate()
{
    const Clock& clock = FrameLoop::Current().GetClock();
    const auto step = float(ignoresTimeScale ? clock.realStep : clock.step);
    VirtualCamera* best = nullptr;
    for (VirtualCamera* each : running)
    {
        // Those not shown advance too, so they have already caught up when their turn comes.
        each->Advance(step);
        // At equal priority the one enabled earlier stays.
        if (best == nullptr || each->priority > best->priority)
            best = each;
    }
    if (best == nullptr)
        return;
    Transform& transform = GetTransform();
    Camera* camera = GetObject().Find<Camera>();
    if (_active != best)
    {
        _blended = _active.Identity() == nullptr || blendTime <= 0 ? 1 : 0; // the first one is simply there
        _active = best;
        // Starts from the pose now shown, so a change in the middle of a blend doesn't jump.
        _fromPosition = transform.GetPosition();
        _fromRotation = transform.GetRotation();
        _fromView = camera != nullptr ? camera->fieldOfView : best->fieldOfView;
    }
    if (_blended < 1)
        _blended = std::min(_blended + step / blendTime, 1.0f);
    // Eases in and out: a quarter of the time gives 0.16 of the way, half gives 0.5.
    const float soft = _blended * _blended * (3 - 2 * _blended);
    const Transform& goal = best->GetTransform();
    transform.SetPose(Lerp(_fromPosition, goal.GetPosition(), soft), Slerp(_fromRotation, goal.GetRotation(), soft));
    if (camera != nullptr)
        camera->fieldOfView = Lerp(_fromView, best->fieldOfView, soft);
}
