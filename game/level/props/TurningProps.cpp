/*
 * Keeps props turning by chaining tweens: each one's completion starts the next. LinearRotation
 * alternates Turn and Rest, Pendulum calls Swing again from its own end, and AutoRotate simply
 * turns a little every frame.
 */
#include "game/level/props/TurningProps.h"

#include "engine/animation/Tween.h"
#include "engine/scene/RegisterComponent.h"

#include "game/level/props/PropSound.h"

REGISTER_COMPONENT(AutoRotate)
REGISTER_COMPONENT(LinearRotation)
REGISTER_COMPONENT(Pendulum)

void AutoRotate::OnFrame() { GetTransform().Rotate({0, _speed * float(FrameLoop::Current().GetClock().realStep), 0}); }

void LinearRotation::OnStart()
{
    _soundPath = AudioEventExtensions::GetPath(_sound);
    Turn();
}

void LinearRotation::Turn()
{
    // Without a pause the sound is never stopped, so it is started once and runs on across turns.
    if (!std::exchange(_isSoundPlaying, true))
        PropSound::Play(*_audioSystem, _soundPath, GetTransform());
    // The duration of 0 gives way to the speed: 360 degrees at 30 per second take 12 seconds.
    Tween::RotateBy(GetTransform(), _rotationAxis, 0)
        .SetSpeed(_rotationSpeed)
        .SetEase(Ease::Linear)
        .OnComplete([this] { Rest(); });
}

void LinearRotation::Rest()
{
    if (_pause > 0)
    {
        PropSound::Stop(*_audioSystem, _soundPath, GetTransform());
        _isSoundPlaying = false;
    }
    Tween::Delay(*this, _pause, [this] { Turn(); });
}

void Pendulum::OnWake()
{
    _soundPath = AudioEventExtensions::GetPath(_sound);
    Tween::Delay(*this, _initialDelay, [this] { Swing(); });
}

void Pendulum::Swing()
{
    PropSound::Play(*_audioSystem, _soundPath, GetTransform());
    // The first swing starts from the rest pose; later ones go from end to end, with the defaults
    // from 60 to -60 degrees.
    Tween::Rotate(GetTransform(), _maximumAngle * float(direction), 0, true)
        .SetSpeed(_swingSpeed)
        .SetEase(Ease::InOutSine)
        .SetClock(TweenClock::Fixed)
        .OnComplete(
            [this]
            {
                direction = -direction;
                PropSound::Stop(*_audioSystem, _soundPath, GetTransform());
                Swing();
            });
}
