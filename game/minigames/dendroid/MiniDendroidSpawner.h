#pragma once

#include "engine/animation/Curve.h"
#include "game/level/spawning/SpawnProvider.h"
#include "game/minigames/patrols/PatrollingUnit.h"

class CollisionProvider;

// Where the player is safe from the running dendroids, and where those go meanwhile.
struct MiniDendroidSafeZoneData
{
    Ref<CollisionProvider> trigger;
    std::vector<Ref<SceneObject>> patrolPoints;
};
BOOST_DESCRIBE_STRUCT(MiniDendroidSafeZoneData, (), (trigger, patrolPoints))

// The dendroids of Razad's garden, and the way there.
struct MiniDendroidData
{
    std::vector<MiniDendroidSafeZoneData> safeZones;
    float maxRotationSpeed = 0; // of what they throw, degrees per second
    float flyDuration = 1; // seconds
    Curve tweenAnimationCurve;
};
BOOST_DESCRIBE_STRUCT(MiniDendroidData, (), (safeZones, maxRotationSpeed, flyDuration, tweenAnimationCurve))

// Runs after the player on his way to the crab gun, and waits at the last safe zone while he is in any. Nothing harms
// it.
class MiniDendroidRunnerView : public MinigamePatrollingUnitView, public IBulletDamageable
{
public:
    void Init(MiniDendroidData& data);
    void HandleBulletHit(BulletAttribute attributes) override;

private:
    const PatrollingMinigameUnitsConfig& ConfigOf(const DifficultySettings& settings) const override
    {
        return settings.patrollingDendroidSettings;
    }
    BOOST_DESCRIBE_CLASS(MiniDendroidRunnerView, (MinigamePatrollingUnitView), (), (), ())
};

// Brings the running dendroids into the level.
class MiniDendroidSpawner : public Object
{
public:
    MiniDendroidSpawner(SpawnProvider& spawnProvider, MiniDendroidData* data)
        : _spawnProvider(spawnProvider)
        , _data(data)
    {
    }
    Task<> SpawnCheckpoint();

private:
    SpawnProvider& _spawnProvider;
    MiniDendroidData* _data;
};
