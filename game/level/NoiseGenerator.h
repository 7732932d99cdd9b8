#pragma once

#include "engine/scene/Component.h"

class NpcLevelSpawner;
class PlayerControllerNew;
class Rigidbody;

// A thing that is heard when it strikes something, the louder the faster it flies.
class NoiseGenerator : public Component
{
public:
    void Inject(NpcLevelSpawner* npcLevelSpawner, PlayerControllerNew& playerController);
    void OnWake() override;
    void OnContact(const Contact& contact) override;

private:
    NpcLevelSpawner* _npcLevelSpawner = nullptr;
    Ref<PlayerControllerNew> _playerController;
    Ref<Rigidbody> _rBody;
};
