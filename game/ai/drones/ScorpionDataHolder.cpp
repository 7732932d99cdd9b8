#include "game/ai/drones/ScorpionDataHolder.h"

#include "engine/scene/ContentCheck.h"
#include "game/core/constants/Const.h"
#include "game/core/flow/SceneController.h"
#include "game/data/configuration/ConfigHolderBase.h"
#include "game/data/difficulty/DifficultyDataHolder.h"

#define KEY(mode) ContentCheck::AddRecord<ScorpionLevelConfig>("resources/RemoteConfigs/ScorpionConfig" mode ".json")
[[maybe_unused]] static const bool areChecked[] = {KEY("Normal"), KEY("Hard"), KEY("Insane")};
#undef KEY

namespace
{
    constexpr float shortestFireRate = 0.1f, highest = 1000;

    // Remote values are anybody's: a drone must neither run backwards nor flood the level with bullets.
    ScorpionConfig Bound(ScorpionConfig config)
    {
        boost::mp11::mp_for_each<Records::Members<ScorpionConfig>>(
            [&](auto member)
            {
                float& value = config.*member.pointer;
                value = value > 0 ? std::min(value, highest) : 0;
            });
        if (!config.IsEmpty())
            config.fireRate = std::max(config.fireRate, shortestFireRate);
        return config;
    }
}

ScorpionDataHolder::ScorpionDataHolder(DifficultyDataHolder& difficultyDataHolder,
    ZelkGroup::Configs::IConfigHolder& configHolder, SceneController& sceneController)
    : _configHolder(configHolder)
    , _sceneController(sceneController)
{
    SetCurrentSettings(difficultyDataHolder.GetCurrentDifficultyMode());
}

void ScorpionDataHolder::SetCurrentSettings(DifficultyMode mode)
{
    const char* key = mode == DifficultyMode::Hard ? "ScorpionConfigHard"
        : mode == DifficultyMode::Insane           ? "ScorpionConfigInsane"
                                                   : "ScorpionConfigNormal";
    if (ScorpionLevelConfig config; _configHolder.Get(config, key))
        _settings = Bound(GetConfigByLevel(_sceneController.ActiveLevelName(), config));
}

ScorpionConfig ScorpionDataHolder::GetConfigByLevel(const std::string& level, const ScorpionLevelConfig& config) const
{
    if (level == Scenes::RoviZav && !config.RoviZav.IsEmpty())
        return config.RoviZav;
    const bool isKnown = level.empty() // the game has started right here
        || level == Scenes::ZuzeRuze || level == Scenes::Level3; // the space port has no settings of its own
    if (!isKnown)
        Log::Error("[ERROR] Unknown level for scorpions config: " + level + ". Returns ZuzeRuze config");
    return config.ZuzeRuze;
}
