/*
 * Runs a portal's appearance and disappearance as timed sequences of effects, sounds, animation
 * and shadows. Either can be started while the other still waits, so each takes a new number from
 * _changes and, after its delay, goes on only if no later one has begun. Show is the visible
 * state, reached after the delay or directly on waking.
 */
#include "game/level/props/PortalVisual.h"

#include "engine/animation/Animator.h"
#include "engine/render/ParticleSystem.h"

REGISTER_COMPONENT(PortalVisual)

namespace
{
    void Play(const Ref<ParticleSystem>& effect)
    {
        if (effect)
            effect->Play();
    }
    void Stop(const Ref<ParticleSystem>& effect)
    {
        if (effect)
            effect->Stop();
    }
}

void PortalVisual::OnWake()
{
    anim = GetObject().Find<Animator>();
    SetFakeLight();
    SetShadows(false);
    Stop(_environmentEffect);
    // Skips the appear effect, its sound and the delay.
    if (appearOnStart)
        Show("SineMoving");
}

void PortalVisual::OnEnable()
{
    if (appearOnEnable)
        StartPortal();
}

void PortalVisual::StartPortal() { Appear(); }
void PortalVisual::StopPortal() { Disappear(); }

Task<> PortalVisual::Appear()
{
    const int change = ++_changes;
    // Must come before the new sounds, because Play overwrites the handles through which the old
    // ones can be stopped.
    StopSounds();
    SetFakeLight();
    SetShadows(false);
    ::Play(_apperaEffect);
    Play(_appearEvent, _appearSound);
    co_await Seconds(_appearEffectDelay);
    if (change == _changes)
        Show("Appear");
}

void PortalVisual::Show(const char* state)
{
    SetFakeLight();
    SetShadows(true);
    if (anim)
        anim->Play(state);
    ::Play(_environmentEffect);
    Play(_backgroundEvent, _backgroundSound);
}

Task<> PortalVisual::Disappear()
{
    const int change = ++_changes;
    if (anim)
        anim->SetTrigger("Disappear");
    ::Play(_disapperaEffect);
    Stop(_environmentEffect);
    co_await Seconds(_disappearEffectDelay);
    // If StopPortal took number 2 and StartPortal 3 during the delay, this ends here and leaves
    // the new portal its shadows and sounds.
    if (change != _changes)
        co_return;
    SetShadows(false);
    StopSounds();
}

void PortalVisual::SetFakeLight()
{
    if (!_bricks || !_lightPoint)
        return;
    const Vector3 light = _lightPoint->GetPosition();
    if (const std::shared_ptr<Material> material = _bricks->GetMaterial())
        material->SetColor("_FakeLightPos", {light.x, light.y, light.z, 0});
}

void PortalVisual::SetShadows(bool isShown)
{
    for (const Ref<SceneObject>& each : _portalCircleShadow)
        if (each)
            each->SetActive(isShown);
}

void PortalVisual::Play(const AudioEventReference& sound, ClipHolderPointer& clip)
{
    // With an empty path nothing plays and the old handle stays.
    if (const std::string path = AudioEventExtensions::GetPath(sound); !path.empty())
        clip = _audioSystem->PlaySound3DAtTransform(path, GetTransform());
}

void PortalVisual::StopSounds()
{
    for (const ClipHolderPointer& each : {_appearSound, _backgroundSound})
        if (each != nullptr)
            each->Stop();
}
