#include "game/level/spawning/PassingEffects.h"

#include "game/core/audio/AudioEventSystem.h"

REGISTER_COMPONENT(ViewParticle)
REGISTER_COMPONENT(AppleCrash)

void ViewParticle::OnPop()
{
    View::OnPop();
    if (!_particleSystem)
        _particleSystem = GetObject().Find<ParticleSystem>();
    _pushing = PushLater();
}

void ViewParticle::OnPush()
{
    if (_pushing.has_value())
        _pushing->Drop(); // or it would end the next use early
    View::OnPush();
}

Task<> ViewParticle::PushLater()
{
    co_await NextFrame();
    co_await Until([this] { return !_particleSystem || !_particleSystem->IsAlive(); });
    Push.Raise();
}

void AppleCrash::OnPop()
{
    _audioSystem->PlaySound3DAtTransform("event:/InventoryItems/AppleHit", GetTransform());
    ViewParticle::OnPop();
}
