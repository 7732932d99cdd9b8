#pragma once

#include "engine/audio/Audio.h"
#include "engine/scene/SceneReader.h"

struct IAudioSystem;

// Turns at a constant speed, also while the game is paused.
class AutoRotate : public Component
{
public:
    void OnFrame() override;

private:
    float _speed = 0; // degrees per second, about its own up
    BOOST_DESCRIBE_CLASS(AutoRotate, (), (), (), (_speed))
};

// Turns by some degrees, rests, and turns on.
class LinearRotation : public Component
{
public:
    void OnStart() override;

private:
    void Turn();
    void Rest();

    float _rotationSpeed = 1; // degrees per second
    Vector3 _rotationAxis{0, 360, 0}; // degrees of one turn about its own axes
    float _pause = 3; // seconds
    AudioEventReference _sound;
    std::string _soundPath;
    bool _isSoundPlaying = false;
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(LinearRotation, (), (), (), (_rotationSpeed, _rotationAxis, _pause, _sound))
};

// Swings from one side to the other.
class Pendulum : public Component
{
public:
    void OnWake() override;

private:
    void Swing();

    Vector3 _maximumAngle{60, 0, 0}; // one end, as local angles
    float _swingSpeed = 50; // degrees per second
    float _initialDelay = 0; // seconds
    AudioEventReference _sound;
    std::string _soundPath;
    int direction = 1; // or -1
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(Pendulum, (), (), (), (_maximumAngle, _swingSpeed, _initialDelay, _sound))
};
