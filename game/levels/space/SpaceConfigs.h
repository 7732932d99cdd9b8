#pragma once

#include "engine/base/Math.h"

#include <boost/describe/enum.hpp>

#include <string>
#include <tuple>
#include <vector>

// Remote configuration of the space levels. Numbers that would stop a flight for good are bounded as they are read.

// Of any weapon out there.
struct ShootingSettings
{
    float fireRate = 1; // seconds between two shots
    float speedLaser = 20; // metres per second
    float lifeTimeLaser = 5; // seconds; of the player's ship: its range in metres
    std::string hexColorMissile; // "#ff8000"; anything else leaves the laser as it is authored
    bool operator==(const ShootingSettings&) const = default;
};
BOOST_DESCRIBE_STRUCT(ShootingSettings, (), (fireRate, speedLaser, lifeTimeLaser, hexColorMissile))

struct PlayerSpaceShipConfig
{
    bool correctParseMarker = false;
    float invulnerabilityDuration = 0; // seconds after a revival
    float startPosX = 0, startPosY = 0, startPosZ = 0;
    int health = 0; // at the start; so many cells has the health bar
    int rebornHealthAds = 0, rebornHealthApple = 0; // after a revival, by what it was paid with
    float forwardSpeed = 0; // metres per second
    float speedTargetMovement = 0; // steering, metres per second
    float scaleRotate = 0, speedRotate = 0; // how far it leans, in degrees, and how fast it follows, per second
    float intersectionAlpha = 0, speedIntersectionAlpha = 0; // of a hull that hides the aim; its change per second
    int intersectionRaycastRate = 0; // milliseconds between two looks at that
    float hitDistance = 0; // how far they reach
    int aimUpdateRate = 0; // milliseconds between two looks for a target
    float aimRayDistance = 0;
    ShootingSettings shootingSettings;

    void Bound();
    bool operator==(const PlayerSpaceShipConfig& other) const // changes of the rest alone are no news
    {
        const auto counted = [](const PlayerSpaceShipConfig& c)
        {
            return std::tie(c.correctParseMarker, c.health, c.forwardSpeed, c.intersectionAlpha,
                c.speedIntersectionAlpha, c.intersectionRaycastRate, c.hitDistance, c.aimUpdateRate, c.aimRayDistance,
                c.shootingSettings);
        };
        return counted(*this) == counted(other);
    }
};
BOOST_DESCRIBE_STRUCT(PlayerSpaceShipConfig, (),
    (correctParseMarker, invulnerabilityDuration, startPosX, startPosY, startPosZ, health, rebornHealthAds,
        rebornHealthApple, forwardSpeed, speedTargetMovement, scaleRotate, speedRotate, intersectionAlpha,
        speedIntersectionAlpha, intersectionRaycastRate, hitDistance, aimUpdateRate, aimRayDistance, shootingSettings))

struct AsteroidViewConfig
{
    int health = 1;
    float chanceToSpawn = 1; // of each one in a section of asteroids
    bool operator==(const AsteroidViewConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(AsteroidViewConfig, (), (health, chanceToSpawn))
struct SpaceCrystalViewConfig
{
    int health = 1, reward = 0;
    bool operator==(const SpaceCrystalViewConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(SpaceCrystalViewConfig, (), (health, reward))
struct SpaceTrapViewConfig
{
    int health = 1;
    float stunTime = 0; // seconds
    bool operator==(const SpaceTrapViewConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(SpaceTrapViewConfig, (), (health, stunTime))

struct SpaceTurretConfig
{
    float guardAngle = 0, guardDistance = 0; // the cone that a turret guards: half its angle, its length
    float towerRotationSpeed = 0, gunRotationSpeed = 0; // degrees per second
    Vector3 guardDirection; // in the world, the same for all of them
    float targetLockTime = 0, shootChargeTime = 0, shootRecoilTime = 0; // seconds
    ShootingSettings shootingSettings;
    int maxHealth = 1;
    bool operator==(const SpaceTurretConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(SpaceTurretConfig, (),
    (guardAngle, guardDistance, towerRotationSpeed, gunRotationSpeed, guardDirection, targetLockTime, shootChargeTime,
        shootRecoilTime, shootingSettings, maxHealth))

// Also the names of the fighters' templates.
enum class SpaceFighterTypes
{
    SpaceFighterType1 = 0,
    SpaceFighterType2 = 1,
    SpaceFighterTypeBoss = 2
};
BOOST_DESCRIBE_ENUM(SpaceFighterTypes, SpaceFighterType1, SpaceFighterType2, SpaceFighterTypeBoss)

struct EnemiesWaveConfig
{
    int maxEnemiesSimultaneously = 1;
    std::vector<SpaceFighterTypes> waveEnemiesTypes; // in the order of their coming
    bool operator==(const EnemiesWaveConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(EnemiesWaveConfig, (), (maxEnemiesSimultaneously, waveEnemiesTypes))

struct Level4Config
{
    bool correctParseMarker = false;
    AsteroidViewConfig asteroidConfig;
    SpaceCrystalViewConfig crystalConfig;
    SpaceTrapViewConfig spaceTrapConfig;
    SpaceTurretConfig spaceTurretConfig;
    std::vector<EnemiesWaveConfig> enemyWavesSpawnInfo; // the story's waves

    void Bound();
    bool operator==(const Level4Config&) const = default;
};
BOOST_DESCRIBE_STRUCT(Level4Config, (),
    (correctParseMarker, asteroidConfig, crystalConfig, spaceTrapConfig, spaceTurretConfig, enemyWavesSpawnInfo))

struct SpaceFighterSettings
{
    SpaceFighterTypes type = SpaceFighterTypes::SpaceFighterType1;
    float timeToReady = 0; // seconds until it has come near
    float movingCycleTime = 1; // seconds of one round of its sway
    float distanceFromPlayer = 0; // metres ahead of the ship
    float maxYOffset = 0, maxXOffset = 0; // metres to each side
    float yMovingFrequency = 0, xMovingFrequency = 0; // per round
    float frequencyOffset = 0; // of the sideways sway, in half turns
    int maxSightingShotsCount = 0, minSightingShotsCount = 0; // the upper one is excluded
    ShootingSettings shootingSettings;
    int maxHealth = 1;
    bool operator==(const SpaceFighterSettings&) const = default;
};
BOOST_DESCRIBE_STRUCT(SpaceFighterSettings, (),
    (type, timeToReady, movingCycleTime, distanceFromPlayer, maxYOffset, maxXOffset, yMovingFrequency, xMovingFrequency,
        frequencyOffset, maxSightingShotsCount, minSightingShotsCount, shootingSettings, maxHealth))

struct EnemySpaceFightersConfig
{
    bool correctParseMarker = false;
    std::vector<SpaceFighterSettings> spaceFighterSettingsArray;

    const SpaceFighterSettings& GetSpaceFighterSettingsByType(
        SpaceFighterTypes type) const; // throws when there is none
    void Bound();
    bool operator==(const EnemySpaceFightersConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(EnemySpaceFightersConfig, (), (correctParseMarker, spaceFighterSettingsArray))

// The endless flight. Its waves grow harder until `maxDifficultyWave`; "min" and "max" are the values at both ends.
struct SpaceShooterArcadeConfig
{
    bool correctParseMarker = false;
    int maxDifficultyWave = 0;
    int maxEnemyHealth = 0, minEnemyHealth = 0;
    float minFireRate = 0, maxFireRate = 0; // seconds between two shots
    int minSightingShotsRange = 0, maxSigningShotsRange = 0, signingShotsRandomRange = 0;
    int minEnemiesCount = 0, maxEnemiesCount = 0, enemiesCountRandomRange = 0; // at the same time
    int minEnemiesReinforcement = 0, maxEnemiesReinforcement = 0, enemiesReinforcementRandomRange = 0;
    int bonusWavePeriod = 0; // waves; 0: none ever
    Vector2 bonusWaveObjectSlotsOnAxis;
    float objectsDeviationRadius = 0;
    std::vector<int> objectsSpawnRollRanges; // from where on a roll gives a trap, an asteroid, a coin, nothing again
    float bonusWaveLength = 0, bonusWaveSpawnDistance = 0, bonusWaveSpawnObjectsStep = 0; // metres
    AsteroidViewConfig asteroidConfig;
    SpaceTrapViewConfig spaceTrapConfig;
    int scoreStartValue = 0, scoreMultiplierPerWave = 0; // of a coin

    void Bound();
    bool operator==(const SpaceShooterArcadeConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(SpaceShooterArcadeConfig, (),
    (correctParseMarker, maxDifficultyWave, maxEnemyHealth, minEnemyHealth, minFireRate, maxFireRate,
        minSightingShotsRange, maxSigningShotsRange, signingShotsRandomRange, minEnemiesCount, maxEnemiesCount,
        enemiesCountRandomRange, minEnemiesReinforcement, maxEnemiesReinforcement, enemiesReinforcementRandomRange,
        bonusWavePeriod, bonusWaveObjectSlotsOnAxis, objectsDeviationRadius, objectsSpawnRollRanges, bonusWaveLength,
        bonusWaveSpawnDistance, bonusWaveSpawnObjectsStep, asteroidConfig, spaceTrapConfig, scoreStartValue,
        scoreMultiplierPerWave))
