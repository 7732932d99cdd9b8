#pragma once

#include "engine/base/Math.h"
#include "engine/scene/Component.h"

class Material;
class Renderer;

// Small things that authors put on objects, to make them move or go.

class ObjectRotator : public Component
{
public:
    void OnFrame() override;

private:
    Vector3 rotationSpeed; // degrees per second, about its own axes
    BOOST_DESCRIBE_CLASS(ObjectRotator, (), (), (), (rotationSpeed))
};

// Swings about the place where it started.
class ObjectSineMover : public Component
{
public:
    void OnStart() override;
    void OnFrame() override;

private:
    float speed = 1, timeOffsetter = 1, sineOffseter = 0; // the last one: how far turning lags behind
    Vector3 moveScale, rotScale; // metres, degrees
    Vector3 _startLocalPos, _startLocalRotEuler;
    BOOST_DESCRIBE_CLASS(ObjectSineMover, (), (), (), (speed, timeOffsetter, sineOffseter, moveScale, rotScale))
};

// A picture that turns, also while the game is paused.
class RotationImageUI : public Component
{
public:
    void OnFrame() override;

private:
    float rotationSpeed = 0; // degrees per second
    BOOST_DESCRIBE_CLASS(RotationImageUI, (), (), (), (rotationSpeed))
};

class DestroyInTime : public Component
{
public:
    void OnWake() override;

private:
    float timeToDestoy = 0; // seconds
    BOOST_DESCRIBE_CLASS(DestroyInTime, (), (), (), (timeToDestoy))
};

// Goes when its particles have.
class AutoDestroyPS : public Component
{
public:
    void OnWake() override;
};

// Everything below it is drawn together: it never moves.
class StaticBatchingApplier : public Component
{
public:
    void OnStart() override;
};

// Gives materials a clock of their own: "_ETime" runs from 0 to 1, again and again.
class MaterialExternalTime : public Component
{
public:
    void OnStart() override { _finalTimer.assign(materialsWithExternalTimer.size(), 0); }
    void OnFrame() override;

private:
    std::vector<std::shared_ptr<Material>> materialsWithExternalTimer;
    std::vector<float> externalSpeedModifier; // one for each
    std::vector<float> _finalTimer;
    BOOST_DESCRIBE_CLASS(MaterialExternalTime, (), (), (), (materialsWithExternalTimer, externalSpeedModifier))
};

// Tells the material of a projected picture where it comes from.
class ProjectorPositionToShader : public Component
{
public:
    void OnFrame() override;

private:
    Ref<Renderer> _projector;
    BOOST_DESCRIBE_CLASS(ProjectorPositionToShader, (), (), (), (_projector))
};
