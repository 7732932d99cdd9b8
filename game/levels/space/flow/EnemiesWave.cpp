/*
 * Keeps enemy fighters coming until a wave is used up. A new wave number makes the handler set up
 * EnemiesWave and call Fill, which spawns while there is room; each fighter removed calls Fill
 * again. EnemiesWave counts the fighters added, on their way and active, and raises OnWaveEnded
 * when none remain in any of these. The story handler reads its waves from the config, the random
 * one draws them by a difficulty that rises with the number.
 */
#include "game/levels/space/flow/EnemiesWave.h"

#include "engine/animation/Ease.h"
#include "engine/base/Random.h"
#include "engine/scene/Assets.h"
#include "engine/scene/ContentCheck.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/levels/space/enemies/SpaceFighterSpawner.h"
#include "game/levels/space/ship/PlayerSpaceShipView.h"

namespace
{
    // Reports wave entries whose fighter type has no settings, at their place in the JSON, instead
    // of leaving that to a spawn in the middle of the flight.
    void CheckWaves(const JsonIn& in)
    {
        Level4Config config;
        Records::Read(in, config);
        EnemySpaceFightersConfig fighters;
        Records::FromText(Assets::LoadText("RemoteConfigs/EnemySpaceFightersConfig"), fighters);
        for (std::size_t wave = 0; wave < config.enemyWavesSpawnInfo.size(); ++wave)
            for (const SpaceFighterTypes type : config.enemyWavesSpawnInfo[wave].waveEnemiesTypes)
                if (std::none_of(fighters.spaceFighterSettingsArray.begin(), fighters.spaceFighterSettingsArray.end(),
                        [type](const SpaceFighterSettings& each) { return each.type == type; }))
                    in.Member("enemyWavesSpawnInfo")
                        ->At(wave)
                        .Report("has a " + Records::EnumToText(type)
                            + ", which EnemySpaceFightersConfig has no settings for");
    }
    // The constant is there for its initializer, which registers the check at program start.
    const bool isChecked = ContentCheck::Add("resources/RemoteConfigs/Level4Config.json", &CheckWaves);
}

void EnemiesWave::InitWave(EnemiesWaveConfig config)
{
    // The count of those on their way isn't reset: a spawn still running lowers it itself when it
    // arrives or fails.
    _config = std::move(config);
    _addedEnemiesCount = 0;
    _activeSpaceFighters.clear();
}

bool EnemiesWave::IsAvailableToAddEnemy() const
{
    // Fighters on their way take up room too. Several Fills can wait at once, and without this
    // they would together exceed the limit: at most 3, with 2 active and 1 coming, there is no
    // room.
    return CurrentEnemiesCount() + _comingCount < _config.maxEnemiesSimultaneously && WaveEnemiesRemain() > 0;
}

void EnemiesWave::ReserveSpaceFighter()
{
    ++_addedEnemiesCount;
    ++_comingCount;
}

void EnemiesWave::AddSpaceFighter(SpaceFighterView& fighter)
{
    // Settles what ReserveSpaceFighter counted, as LoseSpaceFighter does for one that didn't come.
    --_comingCount;
    _activeSpaceFighters.emplace_back(fighter);
}

void EnemiesWave::LoseSpaceFighter()
{
    --_comingCount;
    EndIfOver();
}

void EnemiesWave::RemoveSpaceFighter(SpaceFighterView& fighter)
{
    // Erased before the signal, so the Fill it sets off finds the free place. The end is checked
    // last, when a replacement is already reserved.
    std::erase(_activeSpaceFighters, Ref(fighter));
    OnEnemyRemoved.Raise(fighter);
    EndIfOver();
}

void EnemiesWave::EndIfOver()
{
    // Once the last fighter is reserved nothing remains to add, yet it may still be coming or
    // fighting, so all three must be empty.
    if (WaveEnemiesRemain() == 0 && _comingCount == 0 && _activeSpaceFighters.empty())
        OnWaveEnded.Raise(_waveNumber);
}

BaseEnemiesWaveHandler::BaseEnemiesWaveHandler(SpaceFighterSpawner& spawner, PlayerSpaceShipView& view,
    EnemiesWave& enemiesWaveHolder, GameScripts::Configs::IConfigHolder& configHolder)
    : _configHolder(configHolder)
    , _spawner(spawner)
    , _view(view)
    , _enemiesWaveHolder(enemiesWaveHolder)
{
    _enemiesWaveHolder.OnWaveNumberChanged.Add(this, &BaseEnemiesWaveHandler::StartEnemiesWave);
    _enemiesWaveHolder.OnEnemyRemoved.Add(this, [this](SpaceFighterView&) { Fill(); });
}

void BaseEnemiesWaveHandler::StartEnemiesWave(int waveNumber)
{
    _enemiesWaveHolder.InitWave(GetEnemiesWaveConfig(waveNumber));
    Fill();
}

Task<> BaseEnemiesWaveHandler::Fill()
{
    while (_enemiesWaveHolder.IsAvailableToAddEnemy())
    {
        // C++ allows no co_await inside a catch block, so the failure is remembered and dealt with
        // after it.
        bool hasCome = false;
        try
        {
            co_await SpawnEnemy();
            hasCome = true;
        }
        catch (const std::exception&)
        {
            Log::Exception(std::current_exception());
        }
        if (!hasCome) // the wave goes on without it; at once, all waves would end in one frame if none can come
        {
            co_await Seconds(1);
            // Until here the lost fighter still holds its place, so the wave can't end during the
            // wait.
            _enemiesWaveHolder.LoseSpaceFighter();
        }
    }
}

Task<> BaseEnemiesWaveHandler::SpawnEnemy()
{
    EnemiesWave& wave = _enemiesWaveHolder;
    // Count and type are read before reserving, which raises the count. Reserving comes before the
    // rest, so that a failure further down leaves LoseSpaceFighter something to take back.
    const int index = wave.AddedEnemiesCount();
    const SpaceFighterTypes type = wave.NextEnemyType();
    wave.ReserveSpaceFighter();
    // The points take turns: with 3 of them, the fighter of index 4 gets point 1. With none, max
    // avoids a division by zero and at throws, which Fill catches.
    const Transform& point
        = wave.WaveSpawnPoints.at(std::size_t(index) % std::max<std::size_t>(1, wave.WaveSpawnPoints.size()))
              ->GetTransform();
    const Transform& ship = _view.TargetMovement();
    SpaceFighterSpawner::SpaceFighterSpawnData data;
    data.Settings = GetEnemySettings(type, wave.CurrentWaveNumber());
    data.FighterType = data.Settings.type;
    data.Position = point.GetPosition() + ship.GetPosition();
    data.Rotation = point.GetRotation() * ship.GetRotation();
    // Spreads the sway evenly: of 4 fighters the offsets are 0, 0.25, 0.5 and 0.75 of a round.
    data.MovementOffset = float(index) / float(wave.WaveEnemiesCount());
    SpaceFighterView* fighter = co_await _spawner.Spawn(data);
    wave.AddSpaceFighter(*fighter);
    // Add returns the id after the lambda has been made, so both share a place for it. The lambda
    // unsubscribes at the first Push, or a view used again would be removed once more for its
    // earlier flight.
    const auto subscription = std::make_shared<std::size_t>();
    *subscription = fighter->Push.Add(this,
        [this, fighter, subscription]
        {
            fighter->Push.Remove(this, *subscription);
            _enemiesWaveHolder.RemoveSpaceFighter(*fighter);
        });
}

SpaceFighterSettings StoryEnemiesWaveHandler::GetEnemySettings(SpaceFighterTypes type, int) const
{
    return _configHolder.EnemySpaceFightersConfig().GetSpaceFighterSettingsByType(type);
}

EnemiesWaveConfig StoryEnemiesWaveHandler::GetEnemiesWaveConfig(int waveNumber) const
{
    // Waves count from 1, so wave 1 reads entry 0; a number without an entry throws.
    return _configHolder.Level4Config().enemyWavesSpawnInfo.at(std::size_t(waveNumber - 1));
}

// 0 to 1.
static float DifficultyOf(int wave, const SpaceShooterArcadeConfig& config)
{
    // Rises slowly at first: with a maximum at wave 20, wave 10 gives about 0.29, and from wave 20
    // on it stays 1.
    return Evaluate(Ease::InSine, Clamp01(float(wave) / float(config.maxDifficultyWave)));
}

EnemiesWaveConfig RandomEnemiesWaveHandler::GetEnemiesWaveConfig(int waveNumber) const
{
    const SpaceShooterArcadeConfig config = _configHolder.SpaceShooterArcadeConfig();
    const float difficulty = DifficultyOf(waveNumber, config);
    const auto draw = [difficulty](int easiest, int hardest, int range)
    {
        // From 2 to 8 at difficulty 0.5, low is 2 + 3 = 5, and with a range of 2 the draw is
        // Range(5, 7).
        const int low = easiest + int(difficulty * float(hardest - easiest));
        return Random::Range(low, low + range);
    };
    EnemiesWaveConfig wave;
    wave.maxEnemiesSimultaneously
        = draw(config.minEnemiesCount, config.maxEnemiesCount, config.enemiesCountRandomRange);
    const int reinforcement
        = draw(config.minEnemiesReinforcement, config.maxEnemiesReinforcement, config.enemiesReinforcementRandomRange);
    // With 5 at once and 3 as reinforcement the list holds 8; the last 3 come as places fall free.
    for (int i = 0; i < wave.maxEnemiesSimultaneously + reinforcement; ++i)
        wave.waveEnemiesTypes.push_back(SpaceFighterTypes(Random::Range(0, 2))); // never the boss
    return wave;
}

SpaceFighterSettings RandomEnemiesWaveHandler::GetEnemySettings(SpaceFighterTypes type, int waveNumber) const
{
    const SpaceShooterArcadeConfig config = _configHolder.SpaceShooterArcadeConfig();
    const float difficulty = DifficultyOf(waveNumber, config);
    SpaceFighterSettings settings = _configHolder.EnemySpaceFightersConfig().GetSpaceFighterSettingsByType(type);
    // A share of the maximum with a floor, not a blend of both: with 2 and 10, difficulty 0.1
    // gives 1, raised to 2, and 0.5 gives 5.
    settings.maxHealth = std::max(
        config.minEnemyHealth, std::min(config.maxEnemyHealth, int(difficulty * float(config.maxEnemyHealth))));
    settings.shootingSettings.fireRate = Lerp(config.minFireRate, config.maxFireRate, difficulty);
    // Falls as difficulty rises: with a range of 1 to 5 it is 5 at 0, 3 at 0.5 and 1 at full
    // difficulty.
    settings.minSightingShotsCount = config.maxSigningShotsRange
        - int(difficulty * float(config.maxSigningShotsRange - config.minSightingShotsRange));
    settings.maxSightingShotsCount = settings.minSightingShotsCount + config.signingShotsRandomRange;
    return settings;
}
