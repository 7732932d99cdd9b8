#pragma once

#include "game/core/events/ResetGameProgressEvent.h"
#include "game/data/DataHolder.h"
#include "game/data/records/PlayerSpawnPointType.h"

// Where the player stands in the story.
struct PlayerData
{
    std::optional<std::string> lastLevelName;
    std::optional<std::string> lastLevel1;
    std::optional<std::string> lastEarthLevel; // what has no card of its own on the map
    std::optional<std::string> currentDifficulty;
    std::optional<std::string> previousDifficulty;
    PlayerSpawnPointType rememberedSpawnPoint = PlayerSpawnPointType::Default;
    int availableLevelsCount = 0;
    bool changeLevel = false;
    bool operator==(const PlayerData&) const = default;
};
BOOST_DESCRIBE_STRUCT(PlayerData, (),
    (lastLevelName, lastLevel1, lastEarthLevel, currentDifficulty, previousDifficulty, rememberedSpawnPoint,
        availableLevelsCount, changeLevel))

class PlayerDataHolder : public Extends<DataHolder<PlayerData>, IResetGameProgressEvent>
{
public:
    using Extends::Extends;
    void OnEvent(EventTag<IResetGameProgressEvent>) override { Clear(); }

protected:
    PlayerData CreateDefault() const override
    {
        PlayerData data;
        data.lastLevelName = "Level1";
        return data;
    }
};
