#pragma once

#include "engine/scene/Component.h"
#include "game/level/spawning/NpcLevelSpawner.h"

class PlayerEffectsHelper;
class PlayerRaycaster;

// Keeps the level's policeman hidden until the player steps on the tagged floor.
class GameHackedZone : public Component, public INpcLevelSpawnEvent
{
public:
    void Inject();
    void OnStart() override;
    void OnEvent(EventTag<INpcLevelSpawnEvent>) override;

    static constexpr int PolicemanSpawnDelay = 3; // seconds

private:
    void OnHit();
    Routine CallPoliceman();

    Service<::EventAggregator> _eventAggregator{this};
    Service<NpcLevelSpawner> _npcLevelSpawner{this};
    Service<PlayerRaycaster> _playerRaycaster{this};
    Service<PlayerEffectsHelper> _playerEffectsHelper{this};
};
