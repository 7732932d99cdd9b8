#pragma once

#include "game/core/constants/Const.h"
#include "game/core/events/Publisher.h"
#include "game/core/events/ResetGameProgressEvent.h"
#include "game/core/flow/SceneController.h"
#include "game/data/SaveComponentDataHolder.h"
#include "game/inventory/InventoryHandler.h"
#include "game/items/KingToyDuckSpawnHolder.h"
#include "game/level/spawning/BatteriesSpawnHolder.h"
#include "game/levels/earth/spaceport/Level3Holders.h"
#include "game/player/ItemDataSaverHolder.h"
#include "game/quests/engine/QuestRewardStatusHolder.h"

// New game, continue, restart and Ghost; wipes the levels' progress when a new game starts or the difficulty changed,
// and tidies the inventory at every change of scene. A request that the scene controller would refuse does nothing.
class GameProgressCtrl : public Implements<IPublisher<IResetGameProgressEvent>, IDisposable>
{
public:
    GameProgressCtrl(IInventoryProvider& inventoryProvider, DifficultyDataHolder& difficultyDataHolder,
        InventoryHandler& inventoryHandler, BatteriesSpawnHolder& batteriesSpawnHolder,
        SaveComponentDataHolder& saveComponentDataHolder, EnergyCellDataHolder& energyCellDataHolder,
        Level3ProgressDataHolder& level3ProgressDataHolder, SceneController& sceneController,
        PlayerDataHolder& playerDataHolder, KingToyDuckSpawnHolder& kingToyDuckSpawnHolder,
        ItemDataSaverHolder& itemDataSaverHolder, GlobalDataHolder& globalDataHolder,
        QuestRewardStatusHolder& questRewardStatusHolder, RegistryHolder& registryHolder);
    void Dispose() override;

    void StartNewGame(const std::string& levelName = Scenes::ZuzeRuze);
    void ContinueLevel(const std::string& levelName);
    void ContinueLastLevel(); // from the beginning when there is none, or this version doesn't have it
    void RestartCurrentLevel();
    void StartGhostMode();

private:
    void OnGameLoading();
    void OnGameExiting();
    void ResetGameProgress();
    void DeleteLevelSaves(DifficultyMode mode);
    void TidyInventory();

    IInventoryProvider& _inventoryProvider;
    DifficultyDataHolder& _difficultyDataHolder;
    InventoryHandler& _inventoryHandler;
    BatteriesSpawnHolder& _batteriesSpawnHolder;
    SaveComponentDataHolder& _saveComponentDataHolder;
    EnergyCellDataHolder& _energyCellDataHolder;
    Level3ProgressDataHolder& _level3ProgressDataHolder;
    SceneController& _sceneController;
    PlayerDataHolder& _playerDataHolder;
    KingToyDuckSpawnHolder& _kingToyDuckSpawnHolder;
    ItemDataSaverHolder& _itemDataSaverHolder;
    GlobalDataHolder& _globalDataHolder;
    QuestRewardStatusHolder& _questRewardStatusHolder;
    RegistryHolder& _registryHolder;
    bool _newGame = false;
};
