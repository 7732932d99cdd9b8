#include "game/minigames/robocat/MinigameRobocat.h"

#include "game/data/configuration/ConfigHolder.h"
#include "game/minigames/guns/GunEnemyView.h"
#include "game/ui/framework/WindowType.h"

MinigameRobocatFacade::MinigameRobocatFacade(GunGameServices& services, MinigameRobocatData& data)
    : Extends(FacadeMinigame::Robocat, services,
        {SpawnType::MinigameRobocatWavesRanged, SpawnType::MinigameRobocatWavesMelee})
    , _data(data)
{
}

GunRules MinigameRobocatFacade::MakeRules()
{
    const MinigameRobocatConfig config = Services.ConfigHolder.MiniGamesConfig().robocat;
    GunRules rules(config);
    rules.hud = WindowType::HudRobocatMinigame;
    rules.theme = "event:/MiniGames/Dendroids/MinigameDendroidsTheme";
    rules.bullet = "MinigameRobocatBullet";
    rules.trail = "MinigameRobocatBulletTrail";
    rules.shotSound = "event:/MiniGames/Robocat/RoboCatLaserShot";
    rules.limits = {_data.cameraLimitsHorizontal, _data.cameraLimitsVertical};
    rules.flyDuration = _data.projectileFlyDuration;
    rules.flyEase = _data.projectileTweenAnimationCurve;
    return rules;
}

std::vector<EnemyWave> MinigameRobocatFacade::MakeWaves()
{
    using Unit = MinigameRobocatWaveData::Unit;
    const MinigameRobocatConfig config = Services.ConfigHolder.MiniGamesConfig().robocat;
    std::vector<EnemyWave> waves;
    for (const MinigameRobocatWaveData& each : config.waveIntervals)
    {
        const EnemyTraits traits{each.attackIntervalMin, each.attackIntervalMax, each.health, each.damage,
            each.hitProbability, config.enemyRunSpeed, _data.meleeAttackTarget};
        waves.push_back({each.interval,
            [this, unit = Unit(each.unit), traits]
            {
                if (unit == Unit::CatRanged)
                    return SpawnEnemy(SpawnType::MinigameRobocatWavesRanged, "MinigameRobocatRanged", traits);
                if (unit == Unit::CatMelee)
                    return SpawnEnemy(SpawnType::MinigameRobocatWavesMelee, "MinigameRobocatMelee", traits);
                throw std::out_of_range("no kind of robot cat: " + std::to_string(int(unit)));
            }});
    }
    return waves;
}

void MinigameRobocatFacade::SetWorldAside(bool isAside)
{
    if (isAside)
        Helper.Hide("RovereRobocatRaised");
}

void MinigameRobocatInstaller::Install(Container& container)
{
    container.Bind<MinigameRobocatData>().Instance(data);
    container.Bind<MinigameRobocatFacade, GunGame, IMinigameFacade, ITickable>().To<MinigameRobocatFacade>();
}
