#pragma once

#include "engine/scene/SceneReader.h"

class NpcLevelSpawner;
class Rigidbody;

// A thing that is heard when it hits something: the faster, the louder.
class NoiseGenerator : public Component
{
public:
    void OnFixedStep() override;
    void OnContact(const Contact& contact) override;

private:
    float _quiet = 1, _medium = 3.5f, _strong = 7; // metres per second: from there on it is heard, clear, loud
    float _velocity = 0; // before this step's touches
    Ref<Rigidbody> _rBody;
    OptionalService<NpcLevelSpawner> _npcLevelSpawner{this};
    BOOST_DESCRIBE_CLASS(NoiseGenerator, (), (), (), (_quiet, _medium, _strong))
};
