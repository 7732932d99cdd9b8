#pragma once

#include "engine/scene/RegisterComponent.h"

// Trembling of a virtual camera on the same object.
class CameraNoise : public Component
{
public:
    float amplitudeGain = 1, frequencyGain = 1; // what a shake turns up

    Vector3 positionAmplitude{0.02f, 0.02f, 0}, rotationAmplitude{0.3f, 0.3f, 0.15f}; // metres, degrees
    float frequency = 0.5f; // per second

    Vector3 At(double time, const Vector3& amplitude, float seed) const;
    void Advance(float step) { _time += double(step * frequency * frequencyGain); }
    double GetTime() const { return _time; }

private:
    double _time = 0;
    BOOST_DESCRIBE_CLASS(
        CameraNoise, (), (amplitudeGain, frequencyGain, positionAmplitude, rotationAmplitude, frequency), (), ())
};

// Says where the picture could be taken from: it follows one thing and looks at another, softly.
class VirtualCamera : public Component
{
public:
    static constexpr int callOrder = 900;

    int priority = 10; // the highest running one is shown
    Ref<SceneObject> follow, lookAt; // null: it stays, or keeps its rotation
    Vector3 offset{0, 2, -5}; // from the followed thing
    bool turnsWithTarget = true; // the offset is in the followed thing's space
    Vector3 damping{0.3f, 0.3f, 0.3f}; // seconds until it has nearly caught up: sideways, up, ahead
    float lookDamping = 0.2f;
    Vector3 lookOffset; // from the thing it looks at
    float fieldOfView = 60;

    CameraNoise* GetNoise() const; // may be null
    void Jump(); // to its place at once

    static const std::vector<VirtualCamera*>& All(); // running ones
    void OnEnable() override;
    void OnDisable() override;

private:
    friend class CameraRig;
    void Advance(float step);
    Vector3 _place; // without the noise
    Quaternion _rotation;
    bool _isPlaced = false;

    BOOST_DESCRIBE_CLASS(VirtualCamera, (),
        (priority, follow, lookAt, offset, turnsWithTarget, damping, lookDamping, lookOffset, fieldOfView), (), ())
};

// Moves the camera on its object to where the foremost virtual camera is, blending when that changes.
class CameraRig : public Component
{
public:
    static constexpr int callOrder = 1000; // after everything that moves

    float blendTime = 0.8f; // seconds
    bool ignoresTimeScale = false;

    VirtualCamera* GetActive() const { return _active.Get(); }
    void OnLate() override;

private:
    Ref<VirtualCamera> _active;
    Vector3 _fromPosition;
    Quaternion _fromRotation;
    float _fromView = 60, _blended = 1; // 0 to 1

    BOOST_DESCRIBE_CLASS(CameraRig, (), (blendTime, ignoresTimeScale), (), ())
};
