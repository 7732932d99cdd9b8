#pragma once

#include "engine/scene/SceneReader.h"

// An endless lift: its platforms rise or sink together, and who has passed the end comes back at the beginning.
class PlatformsScript : public Component
{
public:
    void OnStart() override;
    void OnFixedStep() override; // so that whoever stands on them stands still

private:
    void MovePlatforms(float seconds);

    float speed = 1; // metres per second
    bool moveDown = false, isRotate = false;
    Ref<Transform> ground, spawnpoint; // the heights of the end and the beginning
    Ref<Transform> parentPlatforms;
    float rotationSpeed = 0; // degrees per second
    std::vector<Ref<SceneObject>> platforms;
    BOOST_DESCRIBE_CLASS(PlatformsScript, (), (), (), (speed, moveDown, isRotate, ground, spawnpoint, parentPlatforms))
};
