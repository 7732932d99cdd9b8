#pragma once

#include "game/level/spawning/SpawnProvider.h"
#include "game/ui/framework/View.h"

class EnemiesWave;
class Level4CinematicsController;
class PlayerSpaceShipFacade;
class PlayerSpaceShipView;
class QuestPropertyDataHolder;
class SpaceTurretSpawner;
namespace GameScripts::Configs
{
    struct IConfigHolder;
}

// A stretch of the flight, at whose beginning its trigger lies. What it holds comes when the ship enters the stretch
// before it, and goes when the ship enters the next one; that of the first one comes as the ship enters it. Layouts are
// brought in and taken out by type: a type serves one section only.
class SectionSpawner : public View, public ISpawnConfigHolder
{
public:
    const std::vector<SpawnData>& SpawnConfig() const override { return spawnConfig; }
    virtual Task<> Spawn();
    void DeSpawn();
    void OnTriggerEnter(Collider& other) override;

    Signal<SectionSpawner&> EnterPlayerEvent; // once

protected:
    virtual void OnEnterPlayer();
    virtual Task<Ref<View>> SpawnAction(SpawnItemData item);

    SpawnProvider::Views SpawnedViews;
    Service<GameScripts::Configs::IConfigHolder> ConfigHolder{this};

private:
    friend class SectionRoot;
    Task<Ref<View>> RandomSpawnAction(SpawnItemData item);
    void InitViews(const SpawnProvider::Views& views);

    std::vector<SpawnData> spawnConfig;
    SpawnType _spawnType = SpawnType::None;
    SpawnType _randomSpawnType
        = SpawnType::None; // each place gets one of its variants, see Level4ObstacleAdditionalData
    Service<SpawnProvider> _spawnProvider{this};
    Service<SpaceTurretSpawner> _spaceTurretSpawner{this};
    Service<ViewPool> _viewPool{this};
    BOOST_DESCRIBE_CLASS(SectionSpawner, (View), (), (), (spawnConfig, _spawnType, _randomSpawnType))
};

// Each of its things may be missing, and dust streams past the ship from here on.
class SectionAsteroidSpawner : public SectionSpawner
{
protected:
    void OnEnterPlayer() override;
    Task<Ref<View>> SpawnAction(SpawnItemData item) override;

private:
    Service<PlayerSpaceShipView> _view{this};
    BOOST_DESCRIBE_CLASS(SectionAsteroidSpawner, (SectionSpawner), (), (), ())
};

// The last one: its things are the places that fighters come from, wave after wave. After the last wave the level is
// won, and the city remembers the ship.
class SectionEnemySpawner : public SectionSpawner
{
public:
    Task<> Spawn() override;

protected:
    void OnEnterPlayer() override;

private:
    void OnEnemyWaveEnded(int waveNumber);
    Task<> EndLevel();

    Service<EnemiesWave> _enemiesWaveHolder{this};
    Service<Level4CinematicsController> _level4CinematicsController{this};
    Service<PlayerSpaceShipFacade> _playerSpaceShipFacade{this};
    Service<QuestPropertyDataHolder> _questPropertyDataHolder{this};
    BOOST_DESCRIBE_CLASS(SectionEnemySpawner, (SectionSpawner), (), (), ())
};

// Above all sections, in the order of the flight.
class SectionRoot : public Component
{
public:
    const std::vector<Ref<SectionSpawner>>& Sections(); // those that are active when it is asked first
    void OnWake() override;
    void CheckAuthored(const JsonIn& in) const override;

private:
    void OnEnterPlayerInSection(SectionSpawner& section);
    std::vector<Ref<SectionSpawner>> _sections;
};

// Binds the sections' layouts.
class SectionSpawnInstaller : public Component, public IInstaller
{
public:
    void Install(Container& container) override;

private:
    Ref<SectionRoot> _root;
    SpawnBudget _budget{0.002}; // the flight goes on meanwhile
    BOOST_DESCRIBE_CLASS(SectionSpawnInstaller, (), (), (), (_root))
};
