#pragma once

#include "engine/scene/Component.h"

class NpcLevelSpawner;

// The Ridazizu of the test level sleeps until the player comes into this volume.
class TestAmbush : public Component
{
public:
    void OnTriggerEnter(Collider& other) override;

private:
    Service<NpcLevelSpawner> _npcLevelSpawner{this};
    bool _isSprung = false;
};
