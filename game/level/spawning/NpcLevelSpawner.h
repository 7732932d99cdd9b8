#pragma once

#include "game/ai/BaseAI.h"
#include "game/core/flow/ProcessController.h"

class GlobalDataHolder;
class Policeman;
class Ridazizu;
class ViewPool;

// All characters of the level are there.
struct INpcLevelSpawnEvent : IEvent<INpcLevelSpawnEvent>
{
};

struct NpcPatrolPointSet // one route
{
    std::vector<Ref<Transform>> patrolPoints;
};
BOOST_DESCRIBE_STRUCT(NpcPatrolPointSet, (), (patrolPoints))

struct NpcSpawnData
{
    std::string templateName; // its key in the view pool and in the spawner's registry
    std::vector<NpcPatrolPointSet> patrolPointSets; // it begins with the first
    Ref<Transform> spawnPoint;
    bool deactivateOnSpawn = false;
};
BOOST_DESCRIBE_STRUCT(NpcSpawnData, (), (templateName, patrolPointSets, spawnPoint, deactivateOnSpawn))

struct NpcLevelSpawnData
{
    std::vector<NpcSpawnData> normalNpcData, tutorialNpcData;
};
BOOST_DESCRIBE_STRUCT(NpcLevelSpawnData, (), (normalNpcData, tutorialNpcData))

// Brings the characters into a level and hands the hunters to everyone else.
class NpcLevelSpawner : public Implements<IProcess, IPublisher<INpcLevelSpawnEvent>>
{
public:
    NpcLevelSpawner(NpcLevelSpawnData& npcSpawnData, ViewPool& viewPool, GlobalDataHolder& globalDataHolder,
        ProcessController& processController);

    int ProcessPriority() const override { return 0; }
    Task<> PreProcess() override;
    Task<> Process() override;

    // Null before they are spawned, and in a level without one.
    ::Ridazizu* Ridazizu();
    ::Policeman* Policeman();
    BaseAI* Find(const std::string& templateName) const;
    bool IsInit() const { return _isInit; }

private:
    Task<> Spawn(NpcSpawnData data);

    NpcLevelSpawnData& _npcSpawnData;
    ViewPool& _viewPool;
    GlobalDataHolder& _globalDataHolder;
    std::map<std::string, Ref<BaseAI>> _npcDictionary;
    bool _isInit = false;
};

class LevelSpawnerInstaller : public Component, public IInstaller
{
public:
    void Install(Container& container) override;

private:
    NpcLevelSpawnData npcSpawnData;
    BOOST_DESCRIBE_CLASS(LevelSpawnerInstaller, (), (), (), (npcSpawnData))
};
