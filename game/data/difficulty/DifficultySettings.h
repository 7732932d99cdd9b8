#pragma once

#include "engine/base/Records.h"

// The tuning of one difficulty mode: what differs between playing Normal, Hard, Insane and Ghost. Times are seconds,
// angles degrees. The records of the features come first.

struct GroundDroneDefenderSettings
{
    float viewAngle = 0, distToCatch = 0, distToDetect = 0, walkSpeed = 0, runSpeed = 0, stunnedTime = 0,
          shockedTime = 0, frozenTime = 0, fireRate = 0, afterFreezeDelay = 0;
    bool operator==(const GroundDroneDefenderSettings&) const = default;
};
BOOST_DESCRIBE_STRUCT(GroundDroneDefenderSettings, (),
    (viewAngle, distToCatch, distToDetect, walkSpeed, runSpeed, stunnedTime, shockedTime, frozenTime, fireRate,
        afterFreezeDelay))

struct ShipChargingStationSettings
{
    int maxChargeValue = 0;
    bool operator==(const ShipChargingStationSettings&) const = default;
};
BOOST_DESCRIBE_STRUCT(ShipChargingStationSettings, (), (maxChargeValue))

struct FlyDroneSettings
{
    bool isIgnorePlayer = false;
    float timeBeforeAlarm = 0, viewAngle = 0, distanceToDetect = 0, flySpeed = 0, stunnedTime = 0, shockedTime = 0,
          frozenTime = 0;
    bool operator==(const FlyDroneSettings&) const = default;
};
BOOST_DESCRIBE_STRUCT(FlyDroneSettings, (),
    (isIgnorePlayer, timeBeforeAlarm, viewAngle, distanceToDetect, flySpeed, stunnedTime, shockedTime, frozenTime))

struct TurretSettings
{
    bool isIgnorePlayer = false;
    std::string id;
    float fireRate = 0, rotationBarrelSpeed = 0, viewAngle = 0, distanceToDetect = 0, stunnedTime = 0, shockedTime = 0,
          frozenTime = 0, afterFreezeDelay = 0;
    bool operator==(const TurretSettings&) const = default;
};
BOOST_DESCRIBE_STRUCT(TurretSettings, (),
    (isIgnorePlayer, id, fireRate, rotationBarrelSpeed, viewAngle, distanceToDetect, stunnedTime, shockedTime,
        frozenTime, afterFreezeDelay))

struct AlarmSettings
{
    int alarmDuration = 0;
    bool operator==(const AlarmSettings&) const = default;
};
BOOST_DESCRIBE_STRUCT(AlarmSettings, (), (alarmDuration))

struct AlienCatSettings
{
    float detectRange = 2, timer = 5, stunDuration = 5; // metres, seconds
    bool operator==(const AlienCatSettings&) const = default;
};
BOOST_DESCRIBE_STRUCT(AlienCatSettings, (), (detectRange, timer, stunDuration))

struct Level4Settings
{
    float playerHitPoints = 0, playerShotDelay = 0, playerShotDamage = 0, playerShipSpeed = 0,
          advertisingRepairAmount = 0, advertisingInvincibleTime = 0, turretsHitPoints = 0, turretsShotSpeed = 0,
          turretsShotDamage = 0, fightersHitPoints = 0, fightersShotSpeed = 0, fightersShotDamage = 0,
          fightersCountInWave = 0, asteroidCollisionDamage = 0;
    bool trapsCanBeDestroyed = false;
    float trapsHitPoints = 0, trapsStunningDuration = 0, crystalsHitPoints = 0, wallCollisionDamage = 0,
          bossHitPoints = 0;
    bool operator==(const Level4Settings&) const = default;
};
BOOST_DESCRIBE_STRUCT(Level4Settings, (),
    (playerHitPoints, playerShotDelay, playerShotDamage, playerShipSpeed, advertisingRepairAmount,
        advertisingInvincibleTime, turretsHitPoints, turretsShotSpeed, turretsShotDamage, fightersHitPoints,
        fightersShotSpeed, fightersShotDamage, fightersCountInWave, asteroidCollisionDamage, trapsCanBeDestroyed,
        trapsHitPoints, trapsStunningDuration, crystalsHitPoints, wallCollisionDamage, bossHitPoints))

struct PoliceVanSettings
{
    float vanAlertDistance = 0, vanDistanceToDetect = 0, minPolicemanIdleTime = 0, maxPolicemanIdleTime = 0,
          minigameTimeLimit = 0;
    bool operator==(const PoliceVanSettings&) const = default;
};
BOOST_DESCRIBE_STRUCT(PoliceVanSettings, (),
    (vanAlertDistance, vanDistanceToDetect, minPolicemanIdleTime, maxPolicemanIdleTime, minigameTimeLimit))

struct PatrollingMinigameUnitsConfig
{
    bool showReborn = false;
    float viewDistance = 0, viewAngle = 0, awarenessDistance = 0, stunnedTime = 0, walkSpeed = 0, runSpeed = 0;
    bool operator==(const PatrollingMinigameUnitsConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(PatrollingMinigameUnitsConfig, (),
    (showReborn, viewDistance, viewAngle, awarenessDistance, stunnedTime, walkSpeed, runSpeed))

struct LeverMinigameConfig
{
    float timeLimit = 0, incrementPerButton = 0, decrementPerSecond = 0, dangerDelay = 0, dangerDuration = 0,
          shockDuration = 0;
    bool operator==(const LeverMinigameConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(LeverMinigameConfig, (),
    (timeLimit, incrementPerButton, decrementPerSecond, dangerDelay, dangerDuration, shockDuration))

struct MinigameCraneConfig
{
    int playerHealth = 0, rotationSpeed = 0;
    float rotationIncrement = 0, buttonIncrement = 0, decrementPerSecond = 0, invulnerableTime = 0,
          distanceToStartQTE = 0, rotationSpeedDecrement = 0, shaftIncrement = 0, shaftDecrement = 0;
    int playerHpAfterReborn = 0;
    bool showBanner = false, showInterstitialWin = false, showInterstitialLose = false, isRebornAvailable = false;
    bool operator==(const MinigameCraneConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(MinigameCraneConfig, (),
    (playerHealth, rotationSpeed, rotationIncrement, buttonIncrement, decrementPerSecond, invulnerableTime,
        distanceToStartQTE, rotationSpeedDecrement, shaftIncrement, shaftDecrement, playerHpAfterReborn, showBanner,
        showInterstitialWin, showInterstitialLose, isRebornAvailable))

struct MiniGameConveyorConfig
{
    float spawnInterval = 0, speed = 0, waitCheckPoint = 0;
    int targetAmount = 0, amountSpawn = 0;
    float waitRotation = 0, turretDisableTime = 0, turretDistanceDetect = 0;
    bool operator==(const MiniGameConveyorConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(MiniGameConveyorConfig, (),
    (spawnInterval, speed, waitCheckPoint, targetAmount, amountSpawn, waitRotation, turretDisableTime,
        turretDistanceDetect))

struct MinigameWiresCamerasConfig
{
    float time = 0;
    bool operator==(const MinigameWiresCamerasConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(MinigameWiresCamerasConfig, (), (time))

struct RebornConfig
{
    float rebornTime = 0;
    int rebornPrice = 0;
    bool operator==(const RebornConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(RebornConfig, (), (rebornTime, rebornPrice))

struct TrapConfig
{
    int itemType = 0;
    float stunDuration = 0, detectionTime = 0;
    bool operator==(const TrapConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(TrapConfig, (), (itemType, stunDuration, detectionTime))

struct RidazizuSpawnConfig
{
    bool startTimerInSafeZone = false;
    float minTimeSpawn = 0, maxTimeSpawn = 0;
    bool operator==(const RidazizuSpawnConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(RidazizuSpawnConfig, (), (startTimerInSafeZone, minTimeSpawn, maxTimeSpawn))

enum class DifficultyMode
{
    Ghost = 0,
    Normal = 1,
    Hard = 2,
    Insane = 3
};
BOOST_DESCRIBE_ENUM(DifficultyMode, Ghost, Normal, Hard, Insane)

struct DifficultySettings
{
    bool correctParseMarker = false;
    DifficultyMode Mode{};
    bool isRidazizuIgnorsPlayer = false, isPolicemanIgnorsPlayer = false;
    int stunnedDuration = 0, shockedDuration = 0, freezeDuration = 0, waterFreezeDuration = 0,
        mechanismStunnedDuration = 0, mechanismShockedDuration = 0, mechanismFreezeDuration = 0;
    float speedMultiplicator = 0;
    int numberOfStarsForMissionCompleted = 0, hintsNumber = 0;
    float questDifficultyCoefficient = 0, hintsCoefficient = 0, enemyAgressivenessCoefficient = 0,
          trapsDangerCoefficient = 0, viewAngle = 0, distanceToDetect = 0;
    bool aggroPolicemanProtectZod = false, aggroPolicemanCityOut = false, aggroPolicemanPoliceStation = false;
    int aggroPolicemanCityOutRadius = 0;
    float cameraDetectPlayerTime = 0, delayToRebuildPath = 0;
    GroundDroneDefenderSettings groundDroneDefenderSettings;
    ShipChargingStationSettings shipChargingStationSettings;
    FlyDroneSettings flyDroneSettings;
    TurretSettings turretSettings;
    AlarmSettings alarmSettings;
    AlienCatSettings catSettings;
    Level4Settings level4Settings;
    PoliceVanSettings policeVanSettings;
    PatrollingMinigameUnitsConfig patrollingDendroidSettings;
    PatrollingMinigameUnitsConfig patrollingRobocatSettings;
    LeverMinigameConfig leverMinigameSettings;
    MinigameCraneConfig craneMinigameSettings;
    MiniGameConveyorConfig conveyorMinigameSettings;
    MinigameWiresCamerasConfig minigameWiresCameraSettings;
    RebornConfig rebornSettings;
    std::optional<std::vector<TrapConfig>> trapConfigs; // the first entry of a trap's item type wins
    RidazizuSpawnConfig ridazizuSpawnSettings;

    // All fields but the wires mini-game's.
    bool operator==(const DifficultySettings& other) const;
};
BOOST_DESCRIBE_STRUCT(DifficultySettings, (),
    (correctParseMarker, Mode, isRidazizuIgnorsPlayer, isPolicemanIgnorsPlayer, stunnedDuration, shockedDuration,
        freezeDuration, waterFreezeDuration, mechanismStunnedDuration, mechanismShockedDuration,
        mechanismFreezeDuration, speedMultiplicator, numberOfStarsForMissionCompleted, hintsNumber,
        questDifficultyCoefficient, hintsCoefficient, enemyAgressivenessCoefficient, trapsDangerCoefficient, viewAngle,
        distanceToDetect, aggroPolicemanProtectZod, aggroPolicemanCityOut, aggroPolicemanPoliceStation,
        aggroPolicemanCityOutRadius, cameraDetectPlayerTime, delayToRebuildPath, groundDroneDefenderSettings,
        shipChargingStationSettings, flyDroneSettings, turretSettings, alarmSettings, catSettings, level4Settings,
        policeVanSettings, patrollingDendroidSettings, patrollingRobocatSettings, leverMinigameSettings,
        craneMinigameSettings, conveyorMinigameSettings, minigameWiresCameraSettings, rebornSettings, trapConfigs,
        ridazizuSpawnSettings))
