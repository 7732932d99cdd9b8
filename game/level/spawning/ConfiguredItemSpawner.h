#pragma once

#include "engine/scene/SceneReader.h"
#include "game/core/events/ResetGameProgressEvent.h"
#include "game/core/flow/ProcessController.h"
#include "game/data/DataHolder.h"
#include "game/data/configuration/CommonConfig.h"

enum class ItemType;

class BackpackItem;
class ItemsReferencesMediator;
struct IInventoryProvider;
namespace GameScripts::Configs
{
    struct IConfigHolder;
}

struct ConfiguredItemSpawnerData // where the items of a group may lie
{
    std::string name;
    std::vector<Ref<Transform>> spawnPoints;
};
BOOST_DESCRIBE_STRUCT(ConfiguredItemSpawnerData, (), (name, spawnPoints))

// What the player has found of each group already.
struct ConfiguredItemSpawnerSavedData
{
    std::vector<ConfiguredSpawnConfig> collectedItems;
    bool operator==(const ConfiguredItemSpawnerSavedData&) const = default;
};
BOOST_DESCRIBE_STRUCT(ConfiguredItemSpawnerSavedData, (), (collectedItems))

class ConfiguredItemSpawnerDataHolder
    : public Extends<DataHolder<ConfiguredItemSpawnerSavedData>, IResetGameProgressEvent>
{
public:
    using Extends::Extends;
    int Collected(const std::string& group, ItemType type);
    void SaveCollectedItem(ItemType type, const std::string& group);
    void OnEvent(EventTag<IResetGameProgressEvent>) override { Clear(); }
};

// Scatters the extra items that remote configuration names over a level: a group's items at points of the group, by
// chance, one at each. What has reached the inventory doesn't come back.
class ConfiguredItemSpawner : public Implements<IProcess>
{
public:
    ConfiguredItemSpawner(std::vector<ConfiguredItemSpawnerData>& configuredSpawnData,
        GameScripts::Configs::IConfigHolder& configHolder, IInventoryProvider& inventoryProvider,
        ItemsReferencesMediator& itemsReferencesMediator, ConfiguredItemSpawnerDataHolder& dataHolder,
        ProcessController& processController);

    int ProcessPriority() const override { return 0; }
    Task<> PreProcess() override;
    Task<> Process() override;

private:
    struct Placed
    {
        std::string uid, group;
        ItemType type;
    };
    Task<> Spawn(std::string group, std::vector<ConfiguredSpawnItem> items, std::vector<Ref<Transform>> spawnPoints);
    Task<> CreateItem(ItemType type, Ref<Transform> parent, std::string group);
    void OnPickUp(BackpackItem& object);

    std::vector<ConfiguredItemSpawnerData>& _configuredSpawnData;
    GameScripts::Configs::IConfigHolder& _configHolder;
    IInventoryProvider& _inventoryProvider;
    ItemsReferencesMediator& _itemsReferencesMediator;
    ConfiguredItemSpawnerDataHolder& _dataHolder;
    std::vector<Placed> _placed;
};
