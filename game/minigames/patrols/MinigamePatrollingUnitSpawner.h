#pragma once

#include "game/level/spawning/SpawnProvider.h"
#include "game/quests/engine/QuestStatusHolder.h"

// Lets dendroids and robot cats loose in a level once the story has come that far: each kind once.
class MinigamePatrollingUnitSpawner : public Implements<IInitializable, IDisposable, IQuestDataObserver<QuestStatus>>
{
public:
    MinigamePatrollingUnitSpawner(QuestStatusHolder& questStatusHolder, SpawnProvider& spawnProvider)
        : _questStatusHolder(questStatusHolder)
        , _spawnProvider(spawnProvider)
    {
    }
    void Initialize() override { _questStatusHolder.Attach(*this); }
    void Dispose() override { _questStatusHolder.Detach(*this); }
    void Update(int questId, const QuestStatus& status) override;

private:
    QuestStatusHolder& _questStatusHolder;
    SpawnProvider& _spawnProvider;
    std::set<SpawnType> _spawned;
};
