/*
 * Lays a level out as a grid of cells, scrambles its pieces and checks after each tap whether
 * every path is joined. BuildTheGrid shows the cells, then FillCells gives them their pieces; the
 * cells, the pieces and the level's own list share one index, row by row. A tap turns the openings
 * first and raises the cell's OnClick after that, so CheckLevelComplete sees the new state. It
 * repaints the pieces, searches from each source and raises OnComplete when nothing is left
 * unjoined.
 */
#include "game/minigames/pipes/MiniGamePipesGrid.h"

#include "engine/base/Random.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/ui/Controls.h"
#include "game/core/audio/AudioEventSystem.h"

REGISTER_COMPONENT(MinigamePipesCellView)

void MinigamePipesCellView::OnWake()
{
    View::OnWake();
    _button->clicked.Add(this, &MinigamePipesCellView::OnButtonClick);
}

void MinigamePipesCellView::OnPop()
{
    View::OnPop();
    _backgroundImage->SetEnabled(true);
    _pipeImage->SetEnabled(true);
    // Both calls also unlock the cell, so the lock has to come after them.
    SetSourceImage(false);
    SetDestinationImage(false);
    SetLockedRotation(true); // until it is known what lies here
    _pipe = nullptr;
}

void MinigamePipesCellView::SetLockedRotation(bool isLocked)
{
    _isLockedRotation = isLocked;
    _button->SetInteractable(!isLocked);
}

void MinigamePipesCellView::InitPipe(const PipesManager::PipeData& data)
{
    _pipe = std::make_unique<::Pipe>(*_pipeImage);
    _pipe->Init(data);
    // The piece raises this at each repaint, so a destination shows whether it is joined without
    // the grid telling it.
    _pipe->OnPipeConnecteChanged.Add(this, &MinigamePipesCellView::SetDestinationFull);
    SetLockedRotation(false);
}

void MinigamePipesCellView::InitEmpty()
{
    // There is no piece here and OnButtonClick doesn't check for one: the lock keeps taps away
    // from it.
    SetLockedRotation(true);
    _backgroundImage->SetEnabled(false);
    _pipeImage->SetEnabled(false);
}

void MinigamePipesCellView::OnButtonClick()
{
    _audioSystem->PlaySound("event:/UI/Button");
    _pipe->RotateAnimated();
    OnClick.Raise();
}

void MinigamePipesCellView::SetSourceImage(bool isActive)
{
    SetLockedRotation(isActive);
    _sourceImage->GetObject().SetActive(isActive);
}

void MinigamePipesCellView::SetDestinationImage(bool isActive)
{
    SetLockedRotation(isActive);
    _destinationImage->GetObject().SetActive(isActive);
    SetDestinationFull(false);
}

void MinigamePipesCellView::SetDestinationFull(bool isFull)
{
    // Not inverted, a joined cell (true == false) puts the hiders away and an unjoined one (false
    // == false) shows them; inverted, it is the other way round.
    for (const auto& hider : {_destinationImageLevelHider, _destinationImageLedHider})
        hider->GetObject().SetActive(isFull == _invertDestinationStatus);
}

void MinigamePipesCellView::LockSprite(bool isLocked)
{
    // The joined look goes on before the lock, for a locked piece ignores SetConnectSprite.
    if (isLocked)
        _pipe->SetConnectSprite();
    _pipe->isSpriteLocked = isLocked;
}

MiniGamePipesGrid::MiniGamePipesGrid(
    ScenarioView& window, GridLayout& gridRoot, LevelsManager& levelsManager, std::string cellViewName)
    : _cells(window)
    , _gridRoot(gridRoot)
    , _levelsManager(levelsManager)
    , _numberOfRows(levelsManager.numberOfRows)
    , _numberOfColumns(levelsManager.numberOfCols)
    , _cellViewName(std::move(cellViewName))
{
}

Task<bool> MiniGamePipesGrid::BuildTheGrid()
{
    _completed = false;
    const int last = int(_levelsManager.levels.size()) - 1;
    // Range leaves out its upper end: of three levels, last is 2 and the index 0 or 1. A single
    // level gives index 0, and with none at() throws.
    _currentLevel = &_levelsManager.levels.at(last > 0 ? std::size_t(Random::Range(0, last)) : 0);
    const Vector2 room = RectTransform::Of(_gridRoot.GetObject())->GetSize();
    // Square cells that fit both ways: 600 by 720 for 6 columns and 8 rows gives min(100, 90), so
    // 90.
    const float side = std::min(room.x / float(_numberOfColumns), room.y / float(_numberOfRows));
    _gridRoot.cellSize = {side, side};
    _gridRoot.columns = _numberOfColumns;
    const auto leave = [](MinigamePipesCellView&, const Level::Cell&) {}; // until all are there
    const Level* level = _currentLevel;
    co_await _cells.Show(_gridRoot.GetTransform(), _cellViewName, level->cells, leave);
    _gridCells = _cells.Cards();
    // Much can change during the wait. With another level chosen or cards missing, the indexes
    // wouldn't match, so no cell is filled.
    if (_currentLevel != level || _gridCells.size() != level->cells.size())
        co_return false;
    FillCells();
    CheckLevelComplete();
    co_return true;
}

void MiniGamePipesGrid::FillCells()
{
    _pipes.clear();
    for (std::size_t i = 0; i < _gridCells.size(); ++i)
    {
        MinigamePipesCellView& cell = *_gridCells[i];
        const auto* kind = GridUtil::GetPipeByIdentifier(_currentLevel->cells[i].pipeIdentifier);
        if (kind == nullptr)
            cell.InitEmpty();
        else
        {
            cell.InitPipe(*kind);
            kind->sprite == nullptr ? cell.Pipe()->SetEnabled(false) : cell.Pipe()->SetNormalSprite();
        }
        cell.OnClick.Add(this, &MiniGamePipesGrid::CheckLevelComplete);
        // Empty cells add their null too; without it all later pieces would move to a wrong index.
        _pipes.push_back(cell.Pipe());
    }
    // Has to follow InitPipe, which unlocks the cell: marking an end locks it again. An index
    // outside the grid, even a negative one, makes at() throw.
    for (const Level::Path& each : _currentLevel->paths)
    {
        _gridCells.at(std::size_t(each.sourceIndex))->SetSourceImage(true);
        _gridCells.at(std::size_t(each.destinationIndex))->SetDestinationImage(true);
    }
    // Comes last because the locks decide who is turned: the ends keep their authored direction,
    // and empty cells, which have no piece, are passed over.
    for (MinigamePipesCellView* each : _gridCells)
        if (!each->IsLockedRotation())
            each->Pipe()->RotateImmediate();
}

void MiniGamePipesGrid::CheckLevelComplete()
{
    _completed = !_currentLevel->paths.empty();
    if (!_completed)
        Log::Error("You need to define at least one path in level");
    // All pieces go back to normal before the first search, so what the last turn cut off goes
    // dark and no path wipes out the light of another.
    for (Pipe* each : _pipes)
        if (each != nullptr)
            each->SetNormalSprite();
    // Goes on after a path that isn't joined, so that the pieces reached from the other sources
    // light up as well.
    for (const Level::Path& each : _currentLevel->paths)
    {
        const auto path = GridUtil::FindPath(
            _pipes, each.sourceIndex, each.destinationIndex, _numberOfRows, _numberOfColumns, true);
        _completed = !GridUtil::GetGridPath(path, each.sourceIndex, each.destinationIndex).empty() && _completed;
    }
    if (!_completed)
        return;
    for (MinigamePipesCellView* each : _gridCells)
        each->SetLockedRotation(true);
    OnComplete.Raise();
}
