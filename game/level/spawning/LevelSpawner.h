#pragma once

#include "game/core/flow/ProcessController.h"

enum class ItemType;

class BackpackItem;
class DifficultyDataHolder;
class GlobalDataHolder;
class ItemsReferencesMediator;
class SpawnProvider;
struct IInventoryProvider;

// Fills a level at its start: with what it always holds, and with what belongs to the difficulty mode. The tutorial
// brings its own things.
class LevelSpawner : public Implements<IProcess>
{
public:
    LevelSpawner(SpawnProvider& spawnProvider, DifficultyDataHolder& difficultyDataHolder,
        ProcessController& processController, GlobalDataHolder& globalDataHolder, IInventoryProvider& inventoryProvider,
        ItemsReferencesMediator& itemsReferencesMediator);

    int ProcessPriority() const override { return 0; }
    Task<> PreProcess() override;
    Task<> Process() override;
    bool IsInit() const { return _isInit; } // the level is filled

    // What a machine was given in an earlier visit is laid out again. It claims it, or has it removed.
    Task<Ref<BackpackItem>> Reclaim(ItemType type); // empty: it isn't there
    Task<> Remove(ItemType type);

private:
    SpawnProvider& _spawnProvider;
    DifficultyDataHolder& _difficultyDataHolder;
    GlobalDataHolder& _globalDataHolder;
    IInventoryProvider& _inventoryProvider;
    ItemsReferencesMediator& _itemsReferencesMediator;
    bool _isInit = false;
};
