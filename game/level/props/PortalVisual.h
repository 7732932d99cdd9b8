/*
 * Declares the component for a portal's look and sound. StartPortal and StopPortal are its public
 * calls, and Appear and Disappear are coroutines, so a start and a stop can overlap in time. The
 * _changes count is what they share to tell the newest change from older ones.
 */
#pragma once

#include "engine/scene/SceneReader.h"
#include "game/core/audio/AudioEventSystem.h"

class Animator;
class ParticleSystem;
class Renderer;

// What one sees and hears of a portal: it stands there, appears or disappears.
class PortalVisual : public Component
{
public:
    void StartPortal();
    void StopPortal();

    void OnWake() override;
    void OnEnable() override;

private:
    Task<> Appear();
    Task<> Disappear();
    void Show(const char* state);
    void SetFakeLight();
    void SetShadows(bool isShown);
    void Play(const AudioEventReference& sound, ClipHolderPointer& clip);
    void StopSounds();

    bool appearOnStart = true, appearOnEnable = false;
    Ref<Transform> _lightPoint; // lights the bricks
    Ref<Renderer> _bricks;
    Ref<Animator> anim;
    std::vector<Ref<SceneObject>> _portalCircleShadow;
    Ref<ParticleSystem> _apperaEffect, _disapperaEffect, _environmentEffect;
    float _appearEffectDelay = 0, _disappearEffectDelay = 0; // seconds
    AudioEventReference _appearEvent, _backgroundEvent; // unset: silent
    ClipHolderPointer _appearSound, _backgroundSound;
    int _changes = 0; // a later one ends those before
    Service<IAudioSystem> _audioSystem{this};
    // The animator, the two clip holders, _changes and the audio service are not listed here, so
    // whatever reads fields through the description does not see them.
    BOOST_DESCRIBE_CLASS(PortalVisual, (), (StartPortal, StopPortal), (),
        (appearOnStart, appearOnEnable, _lightPoint, _bricks, _portalCircleShadow, _apperaEffect, _disapperaEffect,
            _environmentEffect, _appearEffectDelay, _disappearEffectDelay, _appearEvent, _backgroundEvent))
};
