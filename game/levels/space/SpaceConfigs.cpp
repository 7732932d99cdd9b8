/*
 * Brings remotely configured numbers into ranges the levels can play with. Each config's Bound
 * corrects its own fields in place and hands nested weapon settings to one shared helper. It has
 * to run before the values are used, since nothing here checks them again on reading. The fighter
 * lookup changes nothing and fails loudly when a type has no settings.
 */
#include "game/levels/space/SpaceConfigs.h"

#include <algorithm>
#include <stdexcept>

namespace
{
    // The limit's type is not deduced, so an int literal such as 1 also serves for a float field.
    template <class T>
    void AtLeast(T& value, std::type_identity_t<T> least)
    {
        if (!(value >= least)) // also what is no number
            value = least;
    }
    void Bound(ShootingSettings& settings)
    {
        // A pause of at least 0.05 seconds means at most 20 shots per second.
        AtLeast(settings.fireRate, 0.05f);
        AtLeast(settings.speedLaser, 1);
    }
}

void PlayerSpaceShipConfig::Bound()
{
    AtLeast(health, 0);
    AtLeast(rebornHealthAds, 1);
    AtLeast(rebornHealthApple, 1);
    AtLeast(forwardSpeed, 1);
    AtLeast(intersectionRaycastRate, 10);
    AtLeast(aimUpdateRate, 10);
    ::Bound(shootingSettings);
}

void Level4Config::Bound()
{
    ::Bound(spaceTurretConfig.shootingSettings);
    // Waves without enemies go first, so that a list made of nothing but such waves also gets the
    // fallback below: one wave with one fighter.
    std::erase_if(enemyWavesSpawnInfo, [](const EnemiesWaveConfig& wave) { return wave.waveEnemiesTypes.empty(); });
    if (enemyWavesSpawnInfo.empty()) // the last wave's end is the level's
        enemyWavesSpawnInfo = {{1, {SpaceFighterTypes::SpaceFighterType1}}};
    for (EnemiesWaveConfig& wave : enemyWavesSpawnInfo)
        AtLeast(wave.maxEnemiesSimultaneously, 1);
}

const SpaceFighterSettings& EnemySpaceFightersConfig::GetSpaceFighterSettingsByType(SpaceFighterTypes type) const
{
    // With duplicates the first entry wins. The reference points into the array, so it must not
    // outlive a change to it.
    for (const SpaceFighterSettings& each : spaceFighterSettingsArray)
        if (each.type == type)
            return each;
    throw std::out_of_range("no settings for fighters of type " + std::to_string(int(type)));
}

void EnemySpaceFightersConfig::Bound()
{
    for (SpaceFighterSettings& each : spaceFighterSettingsArray)
    {
        AtLeast(each.movingCycleTime, 0.1f);
        AtLeast(each.maxHealth, 1);
        ::Bound(each.shootingSettings);
    }
}

void SpaceShooterArcadeConfig::Bound()
{
    constexpr float longest = 1000, shortestStep = 2, mostSlots = 8;
    constexpr int mostEnemies = 50; // of each of these numbers: a wave comes all at once
    for (int* count : {&minEnemiesCount, &maxEnemiesCount, &enemiesCountRandomRange, &minEnemiesReinforcement,
             &maxEnemiesReinforcement, &enemiesReinforcementRandomRange})
        *count = std::min(*count, mostEnemies);
    AtLeast(maxDifficultyWave, 1);
    AtLeast(minEnemyHealth, 1);
    AtLeast(minFireRate, 0.05f);
    AtLeast(maxFireRate, 0.05f);
    AtLeast(minEnemiesCount, 1);
    // The lower end is settled before it serves as a limit here: min -3 and max 0 become 1 and 1.
    AtLeast(maxEnemiesCount, minEnemiesCount);
    AtLeast(minEnemiesReinforcement, 0);
    AtLeast(maxEnemiesReinforcement, minEnemiesReinforcement);
    AtLeast(bonusWavePeriod, 0);
    AtLeast(bonusWaveSpawnObjectsStep, shortestStep);
    // The lower limit comes first because it also replaces NaN, which std::min would let through.
    AtLeast(bonusWaveLength, 0);
    bonusWaveLength = std::min(bonusWaveLength, longest);
    for (float* slots : {&bonusWaveObjectSlotsOnAxis.x, &bonusWaveObjectSlotsOnAxis.y})
    {
        AtLeast(*slots, 1);
        *slots = std::min(*slots, mostSlots);
    }
    // Leaves exactly four bounds: {10, 30} becomes {10, 30, 30, 30}, an empty list four zeros, and
    // a longer one loses its tail.
    objectsSpawnRollRanges.resize(4, objectsSpawnRollRanges.empty() ? 0 : objectsSpawnRollRanges.back());
}
