#pragma once

#include "game/minigames/guns/GunGame.h"

// The gun on Rovere's roof, and the cats that it is for.
struct MinigameRobocatData
{
    float projectileFlyDuration = 1; // seconds
    Curve projectileTweenAnimationCurve;
    Ref<SceneObject> meleeAttackTarget; // where those go that strike
    Vector2 cameraLimitsHorizontal, cameraLimitsVertical; // degrees
};
BOOST_DESCRIBE_STRUCT(MinigameRobocatData, (),
    (projectileFlyDuration, projectileTweenAnimationCurve, meleeAttackTarget, cameraLimitsHorizontal,
        cameraLimitsVertical))

class MinigameRobocatFacade : public Extends<GunGame>
{
public:
    MinigameRobocatFacade(GunGameServices& services, MinigameRobocatData& data);

private:
    GunRules MakeRules() override;
    std::vector<EnemyWave> MakeWaves() override;
    Task<Ref<GunTurretView>> SpawnGun() override { return SpawnGunOf(SpawnType::MinigameRobocatGun); }
    void SetWorldAside(bool isAside) override;

    MinigameRobocatData& _data;
};

struct MinigameRobocatInstaller : Object
{
    explicit MinigameRobocatInstaller(MinigameRobocatData& data)
        : data(data)
    {
    }
    void Install(Container& container);
    MinigameRobocatData& data;
};
