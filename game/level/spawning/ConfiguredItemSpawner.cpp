/*
 * Lays configured groups of items at random points and remembers how many of each kind were picked
 * up, so that those aren't laid again. Process matches the groups of the configuration with the
 * level's places by name, and Spawn works out what is still due and has CreateItem put each item
 * at a point. CreateItem lists it in _placed, which lets OnPickUp credit the right group and type
 * in the data holder.
 */
#include "game/level/spawning/ConfiguredItemSpawner.h"

#include "engine/base/Random.h"
#include "game/core/constants/Const.h"
#include "game/data/FindOrAdd.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/items/ItemsReferencesMediator.h"

// Zero for a group or type that has no entry; asking doesn't create one.
int ConfiguredItemSpawnerDataHolder::Collected(const std::string& group, ItemType type)
{
    auto* saved = FindEntry(Data().collectedItems, &ConfiguredSpawnConfig::name, group);
    const auto* item = saved == nullptr ? nullptr : FindEntry(saved->items, &ConfiguredSpawnItem::type, int(type));
    return item == nullptr ? 0 : item->count;
}

void ConfiguredItemSpawnerDataHolder::SaveCollectedItem(ItemType type, const std::string& group)
{
    // Creates the entries for the group and the type at the first pick-up.
    ConfiguredSpawnConfig& saved = FindOrAdd(Data().collectedItems, &ConfiguredSpawnConfig::name, group);
    ++FindOrAdd(saved.items, &ConfiguredSpawnItem::type, int(type)).count;
}

ConfiguredItemSpawner::ConfiguredItemSpawner(std::vector<ConfiguredItemSpawnerData>& configuredSpawnData,
    GameScripts::Configs::IConfigHolder& configHolder, IInventoryProvider& inventoryProvider,
    ItemsReferencesMediator& itemsReferencesMediator, ConfiguredItemSpawnerDataHolder& dataHolder,
    ProcessController& processController)
    : _configuredSpawnData(configuredSpawnData)
    , _configHolder(configHolder)
    , _inventoryProvider(inventoryProvider)
    , _itemsReferencesMediator(itemsReferencesMediator)
    , _dataHolder(dataHolder)
{
    processController.AddProcess(*this);
    _itemsReferencesMediator.OnPickUpItem.Add(this, &ConfiguredItemSpawner::OnPickUp);
}

Task<> ConfiguredItemSpawner::PreProcess() { co_return; }

Task<> ConfiguredItemSpawner::Process()
{
    co_await Until([this] { return _inventoryProvider.IsInit(); });
    // A copy, so that the references in the loop stay valid while Spawn waits.
    const std::vector<ConfiguredSpawnConfig> groups = _configHolder.CommonConfig().configuredSpawns;
    // A group without places of the same name in this level is passed over.
    for (const ConfiguredSpawnConfig& group : groups)
        if (const auto* places = FindEntry(_configuredSpawnData, &ConfiguredItemSpawnerData::name, group.name))
            co_await Spawn(group.name, group.items, places->spawnPoints);
}

Task<> ConfiguredItemSpawner::Spawn(
    std::string group, std::vector<ConfiguredSpawnItem> items, std::vector<Ref<Transform>> spawnPoints)
{
    // Shuffles its own copy, so the level's list keeps its order. Walking it from the front then
    // gives random points without repeats.
    Random::Shuffle(spawnPoints);
    std::size_t next = 0;
    TimeBudget budget(GlobalConst::MaxDeltaTime);
    for (const ConfiguredSpawnItem& item : items)
        for (int left = item.count - _dataHolder.Collected(group, ItemType(item.type)); left > 0; --left)
        {
            // The points are shared by all kinds in the group, so when they run out the later
            // kinds are dropped too.
            if (next == spawnPoints.size())
                co_return;
            try
            {
                co_await CreateItem(ItemType(item.type), spawnPoints[next], group);
                // A throw skips this step, which leaves the point to the next kind.
                ++next;
            }
            catch (const std::exception& error)
            {
                Log::Error("an item of the kind " + std::to_string(item.type) + " in the configured group \"" + group
                    + "\" is left out: " + error.what());
                break; // the others of its kind as well
            }
            if (budget.IsSpent())
            {
                co_await NextFrame();
                budget = TimeBudget(GlobalConst::MaxDeltaTime);
            }
        }
}

Task<> ConfiguredItemSpawner::CreateItem(ItemType type, Ref<Transform> parent, std::string group)
{
    Item& item = _inventoryProvider.CreateItem(type);
    item.AddAttribute(ItemAttribute::Story);
    const Ref<BackpackItem> object = co_await _itemsReferencesMediator.FindReferenceAsync(item);
    // Either may be gone after the wait; the item then isn't listed in _placed.
    if (!object || !parent)
        co_return;
    object->additionalData.AddAttribute(BackpackItemViewAttribute::IsInLocker);
    object->GetTransform().SetParent(parent.Get(), false);
    // Clears the offset from the new parent, so that the item sits exactly on its point.
    object->GetTransform().SetLocalPosition({});
    object->GetTransform().SetLocalRotation({});
    _placed.push_back({object->Uid, group, type});
}

void ConfiguredItemSpawner::OnPickUp(BackpackItem& object)
{
    const auto placed
        = std::find_if(_placed.begin(), _placed.end(), [&](const Placed& each) { return each.uid == object.Uid; });
    // Items that were not laid by this spawner don't count.
    if (placed == _placed.end())
        return;
    _dataHolder.SaveCollectedItem(placed->type, placed->group);
    // Comes after the save, which still reads the entry. Without it, dropping the item and taking
    // it again would count twice.
    _placed.erase(placed);
}
