#include "game/minigames/patrols/MinigamePatrollingUnitSpawner.h"

namespace
{
    struct Release
    {
        int questId;
        bool isAtStart; // of the quest; or at its end
        SpawnType spawnType;
    };
    constexpr Release releases[]
        = {{10, true, SpawnType::MiniDendroidPatrol}, {11, false, SpawnType::MinigameRobocatPatrol}};
}

void MinigamePatrollingUnitSpawner::Update(int questId, const QuestStatus& status)
{
    for (const Release& each : releases)
    {
        const bool isDue = status == QuestStatus::Completed || (each.isAtStart && status == QuestStatus::Accepted);
        if (each.questId == questId && isDue && _spawned.insert(each.spawnType).second)
            _spawnProvider.SpawnAsync({each.spawnType}); // nothing where they don't come to this level
    }
}
