#include "game/level/spawning/NpcLevelSpawner.h"

#include "game/ai/policeman/Policeman.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/constants/Const.h"
#include "game/data/records/GlobalDataHolder.h"
#include "game/ui/framework/ViewPool.h"

REGISTER_COMPONENT(LevelSpawnerInstaller)

NpcLevelSpawner::NpcLevelSpawner(NpcLevelSpawnData& npcSpawnData, ViewPool& viewPool,
    GlobalDataHolder& globalDataHolder, ProcessController& processController)
    : _npcSpawnData(npcSpawnData)
    , _viewPool(viewPool)
    , _globalDataHolder(globalDataHolder)
{
    processController.AddProcess(*this);
}

Task<> NpcLevelSpawner::PreProcess() { co_return; }

Task<> NpcLevelSpawner::Process()
{
    const std::vector<NpcSpawnData> list
        = _globalDataHolder.Data().isTutorialActive ? _npcSpawnData.tutorialNpcData : _npcSpawnData.normalNpcData;
    TimeBudget budget(GlobalConst::MaxDeltaTime);
    for (const NpcSpawnData& each : list)
    {
        try
        {
            co_await Spawn(each);
        }
        catch (const std::exception& error)
        {
            Log::Error("the character \"" + each.templateName + "\" stays away: " + error.what());
        }
        if (budget.IsSpent())
        {
            co_await NextFrame();
            budget = TimeBudget(GlobalConst::MaxDeltaTime);
        }
    }
    _isInit = true;
    Event1();
}

Task<> NpcLevelSpawner::Spawn(NpcSpawnData data)
{
    const Vector3 position = data.spawnPoint ? data.spawnPoint->GetPosition() : Vector3();
    const Quaternion rotation = data.spawnPoint ? data.spawnPoint->GetRotation() : Quaternion();
    BaseAI* npc = co_await _viewPool.PopAsync<BaseAI>(data.templateName, position, rotation);
    if (npc == nullptr)
        throw std::runtime_error(data.templateName + " is no character");
    npc->NavAgent().SetEnabled(false);
    if (!data.patrolPointSets.empty())
        npc->SetPatrolPoints(data.patrolPointSets.front().patrolPoints);
    npc->SetActiveAi(!data.deactivateOnSpawn);
    _npcDictionary[data.templateName] = npc;
    npc->NavAgent().SetEnabled(true);
}

BaseAI* NpcLevelSpawner::Find(const std::string& key) const
{
    const auto found = _npcDictionary.find(key);
    return found == _npcDictionary.end() ? nullptr : found->second.Get();
}

::Ridazizu* NpcLevelSpawner::Ridazizu() { return dynamic_cast<::Ridazizu*>(Find("Ridazizu")); }
::Policeman* NpcLevelSpawner::Policeman() { return dynamic_cast<::Policeman*>(Find("Policeman")); }

void LevelSpawnerInstaller::Install(Container& container)
{
    container.Bind<NpcLevelSpawnData>().Instance(npcSpawnData);
    container.Bind<IPublisher<>, NpcLevelSpawner>().To<NpcLevelSpawner>().Eager();
}
