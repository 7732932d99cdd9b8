#pragma once

#include "engine/ui/Layout.h"
#include "game/minigames/pipes/LevelsManager.h"
#include "game/minigames/pipes/Pipe.h"
#include "game/ui/framework/CardList.h"

class Button;
struct IAudioSystem;

// What a puzzle tells of itself.
struct IMinigameStatusProvider
{
    virtual ~IMinigameStatusProvider() = default;
    Signal<> OnComplete, OnFailed, OnGameClosed;
};

// One cell of the grid. A tap turns its piece, unless the cell is locked: sources, destinations and empty ones are.
class MinigamePipesCellView : public View
{
public:
    bool IsLockedRotation() const { return _isLockedRotation; }
    void SetLockedRotation(bool isLocked);
    void InitPipe(const PipesManager::PipeData& data);
    void InitEmpty();
    void SetSourceImage(bool isActive);
    void SetDestinationImage(bool isActive);
    void SetDestinationFull(bool isFull);
    void LockSprite(bool isLocked); // keeps the joined look
    ::Pipe* Pipe() const { return _pipe.get(); } // null: an empty cell

    void OnWake() override;
    void OnPop() override; // as new
    ViewSignal<> OnClick{this}; // a piece has been turned

private:
    void OnButtonClick();

    Ref<Image> _backgroundImage, _pipeImage, _sourceImage, _destinationImage, _destinationImageLevelHider,
        _destinationImageLedHider;
    bool _invertDestinationStatus = false; // the two hiders show while it is joined
    Ref<Button> _button;
    std::unique_ptr<::Pipe> _pipe;
    bool _isLockedRotation = false;
    Service<IAudioSystem> _audioSystem{this};
    BOOST_DESCRIBE_CLASS(MinigamePipesCellView, (View), (), (),
        (_backgroundImage, _pipeImage, _sourceImage, _destinationImage, _destinationImageLevelHider,
            _destinationImageLedHider, _invertDestinationStatus, _button))
};

// A random level of a window's set, scrambled. It is complete when each source is joined to its destination.
class MiniGamePipesGrid : public Implements<IMinigameStatusProvider>
{
public:
    MiniGamePipesGrid(
        ScenarioView& window, GridLayout& gridRoot, LevelsManager& levelsManager, std::string cellViewName);
    ~MiniGamePipesGrid() override { Vanish(); } // while it still has what its tasks use
    // False: the window has closed meanwhile. Nothing can be tapped before it is done.
    Task<bool> BuildTheGrid();
    void CheckLevelComplete();
    bool IsCurrentComplete() const { return _completed; }

private:
    void FillCells();

    CardList<MinigamePipesCellView> _cells;
    GridLayout& _gridRoot;
    LevelsManager& _levelsManager;
    const Level* _currentLevel = nullptr;
    const int _numberOfRows, _numberOfColumns;
    std::vector<MinigamePipesCellView*> _gridCells;
    GridUtil::Cells _pipes;
    std::string _cellViewName;
    bool _completed = false;
};
