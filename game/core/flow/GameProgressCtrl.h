#pragma once

#include "game/core/constants/Const.h"
#include "game/core/events/Publisher.h"
#include "game/core/events/ResetGameProgressEvent.h"
#include "game/core/flow/SceneController.h"
#include "game/data/SaveComponentDataHolder.h"
#include "game/data/difficulty/DifficultyStorageHolder.h"
#include "game/inventory/InventoryHandler.h"

// New game, continue, restart and Ghost; wipes the levels' progress when a new game starts or the difficulty changed,
// and tidies the inventory at every change of scene. A request that the scene controller would refuse does nothing.
class GameProgressCtrl : public Implements<IPublisher<IResetGameProgressEvent>, IDisposable>
{
public:
    GameProgressCtrl(IInventoryProvider& inventoryProvider, DifficultyDataHolder& difficultyDataHolder,
        InventoryHandler& inventoryHandler, SaveComponentDataHolder& saveComponentDataHolder,
        std::vector<ILevelProgress*> levelProgress, SceneController& sceneController,
        PlayerDataHolder& playerDataHolder, GlobalDataHolder& globalDataHolder, RegistryHolder& registryHolder);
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
    SaveComponentDataHolder& _saveComponentDataHolder;
    std::vector<ILevelProgress*> _levelProgress;
    SceneController& _sceneController;
    PlayerDataHolder& _playerDataHolder;
    GlobalDataHolder& _globalDataHolder;
    RegistryHolder& _registryHolder;
    bool _newGame = false;
};
