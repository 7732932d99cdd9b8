#pragma once

#include "engine/base/Signal.h"
#include "engine/frame/Frame.h"
#include "game/levels/space/SpaceConfigs.h"

class PlayerSpaceShipView;
class SpaceFighterSpawner;
class SpaceFighterView;
class View;
namespace GameScripts::Configs
{
    struct IConfigHolder;
}

// The wave of fighters that attacks at the moment. To set its number starts it; it is over when all its fighters have
// come and gone.
class EnemiesWave : public Object
{
public:
    void InitWave(EnemiesWaveConfig config);
    // One fighter comes: it counts before it is there, so that those who are fetched together don't become too many.
    bool IsAvailableToAddEnemy() const;
    void ReserveSpaceFighter();
    void AddSpaceFighter(SpaceFighterView& fighter); // it has come
    void LoseSpaceFighter(); // it couldn't
    void RemoveSpaceFighter(SpaceFighterView& fighter);

    int WaveEnemiesRemain() const { return WaveEnemiesCount() - _addedEnemiesCount; } // still to come
    int AddedEnemiesCount() const { return _addedEnemiesCount; }
    int CurrentEnemiesCount() const { return int(_activeSpaceFighters.size()); }
    int WaveEnemiesCount() const { return int(_config.waveEnemiesTypes.size()); }
    SpaceFighterTypes NextEnemyType() const { return _config.waveEnemiesTypes.at(std::size_t(_addedEnemiesCount)); }

    int CurrentWaveNumber() const { return _waveNumber; } // 0: none has come yet
    void SetCurrentWaveNumber(int number) { OnWaveNumberChanged.Raise(_waveNumber = number); }
    void StartNextWave() { SetCurrentWaveNumber(_waveNumber + 1); }

    std::vector<Ref<View>> WaveSpawnPoints; // they take turns

    Signal<int> OnWaveEnded, OnWaveNumberChanged;
    Signal<SpaceFighterView&> OnEnemyRemoved;

private:
    void EndIfOver();

    std::vector<Ref<SpaceFighterView>> _activeSpaceFighters;
    EnemiesWaveConfig _config;
    int _addedEnemiesCount = 0, _comingCount = 0, _waveNumber = 0;
};

// Brings the fighters of each wave, never more at once than it allows.
class BaseEnemiesWaveHandler : public Object
{
public:
    BaseEnemiesWaveHandler(SpaceFighterSpawner& spawner, PlayerSpaceShipView& view, EnemiesWave& enemiesWaveHolder,
        GameScripts::Configs::IConfigHolder& configHolder);

    virtual SpaceFighterSettings GetEnemySettings(SpaceFighterTypes type, int waveNumber) const = 0;
    virtual EnemiesWaveConfig GetEnemiesWaveConfig(int waveNumber) const = 0;

protected:
    GameScripts::Configs::IConfigHolder& _configHolder;

private:
    void StartEnemiesWave(int waveNumber);
    Task<> Fill();
    Task<> SpawnEnemy();

    SpaceFighterSpawner& _spawner;
    PlayerSpaceShipView& _view;
    EnemiesWave& _enemiesWaveHolder;
};

// The story's waves, as they are configured.
class StoryEnemiesWaveHandler : public BaseEnemiesWaveHandler
{
public:
    using BaseEnemiesWaveHandler::BaseEnemiesWaveHandler;
    SpaceFighterSettings GetEnemySettings(SpaceFighterTypes type, int waveNumber) const override;
    EnemiesWaveConfig GetEnemiesWaveConfig(int waveNumber) const override;
};

// The arcade's: drawn by lot, harder from wave to wave.
class RandomEnemiesWaveHandler : public BaseEnemiesWaveHandler
{
public:
    using BaseEnemiesWaveHandler::BaseEnemiesWaveHandler;
    SpaceFighterSettings GetEnemySettings(SpaceFighterTypes type, int waveNumber) const override;
    EnemiesWaveConfig GetEnemiesWaveConfig(int waveNumber) const override;
};
