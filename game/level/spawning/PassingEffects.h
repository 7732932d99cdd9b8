#pragma once

#include "engine/render/ParticleSystem.h"
#include "game/ui/framework/View.h"

struct IAudioSystem;

// An effect that goes back to its pool as soon as its particles are gone: whoever takes it out forgets it.
class ViewParticle : public View
{
public:
    void OnPop() override;
    void OnPush() override;

protected:
    Ref<ParticleSystem> _particleSystem; // none: that of its object

private:
    Task<> PushLater();
    std::optional<Task<>> _pushing;
    BOOST_DESCRIBE_CLASS(ViewParticle, (View), (), (_particleSystem), ())
};

// The splash of an apple that has hit something.
class AppleCrash : public ViewParticle
{
public:
    void OnPop() override;

private:
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(AppleCrash, (ViewParticle), (), (), ())
};
