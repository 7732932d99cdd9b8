#pragma once

#include "engine/base/Object.h"
#include "engine/base/Records.h"
#include "game/data/difficulty/DifficultySettings.h"

class DifficultyDataHolder;
class SceneController;
namespace ZelkGroup::Configs
{
    struct IConfigHolder;
}

// Tuning of the ground drones: metres, metres per second, degrees, seconds.
struct ScorpionConfig
{
    float viewAngle = 0, distToDetect = 0, walkSpeed = 0, runSpeed = 0, stunnedTime = 0, shockedTime = 0,
          frozenTime = 0, fireRate = 0,
          afterFreezeDelay = 0; // between two shots; of holding fire before a frozen player

    bool IsEmpty() const { return *this == ScorpionConfig(); }
    bool operator==(const ScorpionConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(ScorpionConfig, (),
    (viewAngle, distToDetect, walkSpeed, runSpeed, stunnedTime, shockedTime, frozenTime, fireRate, afterFreezeDelay))

struct ScorpionLevelConfig
{
    bool correctParseMarker = false;
    ScorpionConfig ZuzeRuze, RoviZav;
    bool operator==(const ScorpionLevelConfig&) const = default;
};
BOOST_DESCRIBE_STRUCT(ScorpionLevelConfig, (), (correctParseMarker, ZuzeRuze, RoviZav))

// Picks the tuning of the ground drones by difficulty and level. One per level.
class ScorpionDataHolder : public Object
{
public:
    ScorpionDataHolder(DifficultyDataHolder& difficultyDataHolder, ZelkGroup::Configs::IConfigHolder& configHolder,
        SceneController& sceneController);

    void SetCurrentSettings(DifficultyMode mode);
    ScorpionConfig GetConfigByLevel(const std::string& level, const ScorpionLevelConfig& config) const;
    const ScorpionConfig& GetCurrentScorpionSettings() const { return _settings; } // all zero without a configuration

private:
    ZelkGroup::Configs::IConfigHolder& _configHolder;
    SceneController& _sceneController;
    ScorpionConfig _settings;
};
