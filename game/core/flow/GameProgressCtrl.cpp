#include "game/core/flow/GameProgressCtrl.h"

#include "game/core/constants/Const.h"

GameProgressCtrl::GameProgressCtrl(IInventoryProvider& inventoryProvider, DifficultyDataHolder& difficultyDataHolder,
    InventoryHandler& inventoryHandler, SaveComponentDataHolder& saveComponentDataHolder,
    std::vector<ILevelProgress*> levelProgress, SceneController& sceneController, PlayerDataHolder& playerDataHolder,
    GlobalDataHolder& globalDataHolder, RegistryHolder& registryHolder)
    : _inventoryProvider(inventoryProvider)
    , _difficultyDataHolder(difficultyDataHolder)
    , _inventoryHandler(inventoryHandler)
    , _saveComponentDataHolder(saveComponentDataHolder)
    , _levelProgress(std::move(levelProgress))
    , _sceneController(sceneController)
    , _playerDataHolder(playerDataHolder)
    , _globalDataHolder(globalDataHolder)
    , _registryHolder(registryHolder)
{
    _sceneController.GameLoadingEvent.Add(this, &GameProgressCtrl::OnGameLoading);
    _sceneController.GameExitingEvent.Add(this, &GameProgressCtrl::OnGameExiting);
}

void GameProgressCtrl::Dispose()
{
    _sceneController.GameLoadingEvent.Remove(this, &GameProgressCtrl::OnGameLoading);
    _sceneController.GameExitingEvent.Remove(this, &GameProgressCtrl::OnGameExiting);
}

void GameProgressCtrl::StartNewGame(const std::string& levelName)
{
    if (!_sceneController.CanLoad())
        return;
    _newGame = true;
    _sceneController.LoadLoadingScene(levelName, Scenes::LoadingScene);
}

void GameProgressCtrl::ContinueLevel(const std::string& levelName)
{
    _newGame = false;
    _sceneController.LoadLoadingScene(levelName, Scenes::LoadingScene);
}

void GameProgressCtrl::ContinueLastLevel()
{
    const std::string last = _playerDataHolder.Data().lastLevelName.value_or("");
    ContinueLevel(_sceneController.HasScene(last) ? last : Scenes::ZuzeRuze);
}

void GameProgressCtrl::RestartCurrentLevel() { ContinueLevel(_sceneController.RunningLevelName()); }

void GameProgressCtrl::StartGhostMode()
{
    if (!_sceneController.CanLoad())
        return;
    // The resets below clear the player's record; the mode to return to must outlive them.
    const auto previous = DifficultyDataHolder::ModeBesideGhost(_playerDataHolder.Data());
    Event1();
    Files::Delete(Files::GetPersistentFolder() / "Level2_saveComponentGHOST.json");
    DeleteLevelSaves(DifficultyMode::Ghost);
    _newGame = true;
    _sceneController.LoadLoadingScene(Scenes::ZuzeRuze, Scenes::LoadingScene);
    _playerDataHolder.Data().previousDifficulty = previous;
}

void GameProgressCtrl::OnGameLoading()
{
    // Both records name the old mode after a true change: one alone may be an older slot that had to serve.
    const bool hasChanged = _difficultyDataHolder.HasPlayedDifficultyChanged()
        && DifficultyDataHolder::StoredMode(_playerDataHolder.Data())
            != _difficultyDataHolder.GetCurrentDifficultyMode();
    _difficultyDataHolder.SavePlayedDifficulty();
    if (hasChanged || _newGame)
    {
        Event1();
        ResetGameProgress();
    }
    const bool isNewGame = std::exchange(_newGame, false);
    const bool isGhost = _difficultyDataHolder.GetCurrentDifficultyMode() == DifficultyMode::Ghost;
    if (isGhost && isNewGame)
        _inventoryHandler.GhostModePrepare();
    const bool isGame = _sceneController.ActiveLevelName() != Scenes::MenuScene;
    _inventoryHandler.UseRecord(isGhost && isGame ? DifficultyMode::Ghost : DifficultyMode::Normal);
    if (!isGhost)
    {
        TidyInventory();
        if (isNewGame)
            _inventoryProvider.RemoveInventoryItems(ItemAttribute::Story, false);
    }
}

void GameProgressCtrl::OnGameExiting()
{
    if (_difficultyDataHolder.GetCurrentDifficultyMode() != DifficultyMode::Ghost)
        TidyInventory();
}

void GameProgressCtrl::TidyInventory()
{
    _inventoryProvider.RemoveInventoryItems(ItemAttribute::Mission, false);
    _inventoryProvider.RemoveInventoryItems(ItemAttribute::Obsolete, false);
    _inventoryProvider.MoveInventoryItems(InventoryType::Pantry, InventoryType::Belt);
}

void GameProgressCtrl::ResetGameProgress()
{
    _playerDataHolder.Data().currentDifficulty
        = DifficultyDataHolder::NameOf(_difficultyDataHolder.GetCurrentDifficultyMode());
    if (_sceneController.ActiveLevelName() != Scenes::MenuScene) // whoever quits while it loads comes back to it
        _playerDataHolder.Data().lastLevelName = _sceneController.ActiveLevelName();
    DeleteLevelSaves(DifficultyMode::Normal);
    _globalDataHolder.Data().savesVersion = GlobalDataHolder::CURRENT_SAVES_VERSION;
    _registryHolder.SaveChanges();
    _globalDataHolder.SaveAgain(); // should one file be damaged, the other one has no version 0 either
}

// Normal stands for the copy that all modes but Ghost share. The records that were reset come first: killed in between,
// the old level would be continued with nothing in it. Until all is over they carry no valid version, and the menu
// offers a new game only.
void GameProgressCtrl::DeleteLevelSaves(DifficultyMode mode)
{
    _globalDataHolder.Data().savesVersion = 0;
    _registryHolder.SaveChanges();
    _saveComponentDataHolder.Delete(Scenes::Level2, mode);
    for (ILevelProgress* each : _levelProgress)
        each->Delete(mode);
}
