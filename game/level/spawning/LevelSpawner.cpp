#include "game/level/spawning/LevelSpawner.h"

#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/inventory/InventoryProvider.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/level/spawning/SpawnProvider.h"

LevelSpawner::LevelSpawner(SpawnProvider& spawnProvider, DifficultyDataHolder& difficultyDataHolder,
    ProcessController& processController, GlobalDataHolder& globalDataHolder, IInventoryProvider& inventoryProvider,
    ItemsReferencesMediator& itemsReferencesMediator)
    : _spawnProvider(spawnProvider)
    , _difficultyDataHolder(difficultyDataHolder)
    , _globalDataHolder(globalDataHolder)
    , _inventoryProvider(inventoryProvider)
    , _itemsReferencesMediator(itemsReferencesMediator)
{
    processController.AddProcess(*this);
}

Task<> LevelSpawner::PreProcess() { co_return; }

Task<> LevelSpawner::Process()
{
    // What the player carries doesn't lie in the level; a game that starts right here reads it first.
    co_await Until([this] { return _inventoryProvider.IsInit(); });
    const DifficultyMode mode = _difficultyDataHolder.GetCurrentDifficultyMode();
    if (!_globalDataHolder.Data().isTutorialActive && mode >= DifficultyMode::Ghost && mode <= DifficultyMode::Insane)
        co_await _spawnProvider.SpawnAsync({SpawnType::Main, SpawnType(int(mode) + 1)});
    _isInit = true;
}

Task<Ref<BackpackItem>> LevelSpawner::Reclaim(ItemType type)
{
    co_await Until([this] { return _isInit; });
    co_return Ref(_itemsReferencesMediator.FindReferenceInScene(type));
}

Task<> LevelSpawner::Remove(ItemType type)
{
    if (const Ref<BackpackItem> item = co_await Reclaim(type))
        _itemsReferencesMediator.Destroy(*item);
}
