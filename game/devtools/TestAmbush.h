#pragma once

#include "engine/scene/Component.h"

class NpcLevelSpawner;

// The Ridazizu of the test level sleeps until the player comes into this volume.
class TestAmbush : public Component
{
public:
    void Inject(NpcLevelSpawner& npcLevelSpawner) { _npcLevelSpawner = &npcLevelSpawner; }
    void OnTriggerEnter(Collider& other) override;

private:
    NpcLevelSpawner* _npcLevelSpawner = nullptr;
    bool _isSprung = false;
};
