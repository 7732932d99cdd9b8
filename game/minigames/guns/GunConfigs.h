#pragma once

#include <boost/describe/class.hpp>
#include <boost/describe/enum.hpp>

#include <optional>
#include <vector>

// What remote configuration tells of the games with guns and cameras. Times are seconds of game time.

struct MinigameBugsWaveData // one bug
{
    float interval = 0; // after the one before
    bool operator==(const MinigameBugsWaveData&) const = default;
};
BOOST_DESCRIBE_STRUCT(MinigameBugsWaveData, (), (interval))

struct MinigameBugsConfig
{
    std::vector<MinigameBugsWaveData> waveIntervals;
    int volleyCount = 0; // shots before the gun has to cool down
    float volleyInterval = 0, shootInterval = 0, timeLimit = 0;
    bool adBannerEnabled = false, adInterstitialWinEnabled = false, adInterstitialLoseEnabled = false;
    bool operator==(const MinigameBugsConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(MinigameBugsConfig, (),
    (waveIntervals, volleyCount, volleyInterval, shootInterval, timeLimit, adBannerEnabled, adInterstitialWinEnabled,
        adInterstitialLoseEnabled))

struct MinigameRobocatWaveData // one cat
{
    enum class Unit
    {
        CatRanged = 0,
        CatMelee = 1
    };
    float interval = 0, attackIntervalMin = 0, attackIntervalMax = 0;
    int health = 0, damage = 0;
    float hitProbability = 0;
    int unit = 0; // a Unit: an unknown one spoils only its own wave
    bool operator==(const MinigameRobocatWaveData&) const = default;
};
BOOST_DESCRIBE_STRUCT(
    MinigameRobocatWaveData, (), (interval, attackIntervalMin, attackIntervalMax, health, damage, hitProbability, unit))

struct MinigameRobocatConfig
{
    std::vector<MinigameRobocatWaveData> waveIntervals;
    int playerHealth = 0, volleyCount = 0;
    float volleyInterval = 0, shootInterval = 0;
    float rotationSpeed = 0, rotationSpeedTouch = 0; // degrees per second, by the stick and by the pad
    float enemyRunSpeed = 0;
    bool operator==(const MinigameRobocatConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(MinigameRobocatConfig, (),
    (waveIntervals, playerHealth, volleyCount, volleyInterval, shootInterval, rotationSpeed, rotationSpeedTouch,
        enemyRunSpeed))

struct MiniDendroidWaveData // one dendroid
{
    enum class Unit
    {
        Razad = 0,
        DendroidRed = 1,
        DendroidGreen = 2,
        DendroidBlue = 3,
        DendroidYellow = 4
    };
    float interval = 0, attackIntervalMin = 0, attackIntervalMax = 0;
    int health = 0;
    float hitProbability = 0;
    int unit = 0;
    bool operator==(const MiniDendroidWaveData&) const = default;
};
BOOST_DESCRIBE_STRUCT(
    MiniDendroidWaveData, (), (interval, attackIntervalMin, attackIntervalMax, health, hitProbability, unit))

struct MiniDendroidConfig
{
    std::vector<MiniDendroidWaveData> waveIntervals;
    int playerHealth = 0, volleyCount = 0;
    float volleyInterval = 0, shootInterval = 0;
    float rotationSpeed = 0, rotationSpeedTouch = 0;
    bool operator==(const MiniDendroidConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(MiniDendroidConfig, (),
    (waveIntervals, playerHealth, volleyCount, volleyInterval, shootInterval, rotationSpeed, rotationSpeedTouch))

struct CamerasMinigameConfig
{
    int glyphCount = 0; // in one game
    float ridazizuTeleportChance = 0; // that he follows into another room
    int replayPrice = 0; // golden apples
    float ridazizuStunDuration = 0;
    std::vector<float> ridazizuCameraHitWaitIntervals; // before his first blow, his second …
    float cameraHitStunDuration = 0;
    int glyphsPerReward = 0, glyphsPerRewardReplayIncrement = 0;
    int RewardMark(int rewardsCollected) const // glyphs
    {
        return glyphsPerReward + glyphsPerRewardReplayIncrement * rewardsCollected;
    }
    bool operator==(const CamerasMinigameConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(CamerasMinigameConfig, (),
    (glyphCount, ridazizuTeleportChance, replayPrice, ridazizuStunDuration, ridazizuCameraHitWaitIntervals,
        cameraHitStunDuration, glyphsPerReward, glyphsPerRewardReplayIncrement))
