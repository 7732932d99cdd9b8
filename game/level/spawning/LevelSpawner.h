#pragma once

#include "game/core/flow/ProcessController.h"

class DifficultyDataHolder;
class GlobalDataHolder;
class SpawnProvider;
struct IInventoryProvider;

// Fills a level at its start: with what it always holds, and with what belongs to the difficulty mode. The tutorial
// brings its own things.
class LevelSpawner : public Implements<IProcess>
{
public:
    LevelSpawner(SpawnProvider& spawnProvider, DifficultyDataHolder& difficultyDataHolder,
        ProcessController& processController, GlobalDataHolder& globalDataHolder,
        IInventoryProvider& inventoryProvider);

    int ProcessPriority() const override { return 0; }
    Task<> PreProcess() override;
    Task<> Process() override;
    bool IsInit() const { return _isInit; } // the level is filled

private:
    SpawnProvider& _spawnProvider;
    DifficultyDataHolder& _difficultyDataHolder;
    GlobalDataHolder& _globalDataHolder;
    IInventoryProvider& _inventoryProvider;
    bool _isInit = false;
};
