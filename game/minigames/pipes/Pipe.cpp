/*
 * Turns single pieces and finds the ways through a grid of them. A piece's openings turn at once
 * while its picture follows, so a search right after a tap is already correct. FindPath spreads
 * out from the start and notes for each cell the one it was reached from; GetGridPath follows
 * these notes back from the end. When filling, the search also lights the pieces it reaches, and
 * their signal tells the cells.
 */
#include "game/minigames/pipes/Pipe.h"

#include "engine/base/Random.h"
#include "engine/ui/Graphic.h"

#include <queue>

Pipe::Pipe(Image& pipeImage)
    : _pipeImage(pipeImage)
{
    // The image may still be turned from an earlier piece, while new openings start unturned.
    _pipeImage.GetTransform().SetLocalRotation({});
}

// Clockwise is a falling z angle. It counts from where the picture stands now, so that has to be
// the end of the last turn.
Quaternion Pipe::GetClockWiseRotation() const
{
    return Quaternion::Euler({0, 0, _pipeImage.GetTransform().GetLocalEulerAngles().z - 90});
}

void Pipe::RotateImmediate()
{
    for (int turns = Random::Range(1, 3); turns > 0; --turns)
    {
        RotatePaths();
        _destinationAngle = GetClockWiseRotation();
        // Has to be set within the loop, as the next quarter is read off the picture.
        _pipeImage.GetTransform().SetLocalRotation(_destinationAngle);
    }
}

void Pipe::RotateAnimated()
{
    RotatePaths();
    Transform& image = _pipeImage.GetTransform();
    _rotateAnimation.Kill(); // it would go on beside the new one
    // Ends a turn that is still under way. Read at -40 degrees, the next end would be -130 instead
    // of -180, and the picture would no longer match the openings.
    image.SetLocalRotation(_destinationAngle);
    image.SetLocalScale(_clickScale);
    _destinationAngle = GetClockWiseRotation();
    Sequence turn(_pipeImage);
    turn.Append(Tween::Rotate(image, _destinationAngle.EulerAngles(), _rotateSpeed, true))
        .Join(Tween::Scale(image, Vector3::one, _rotateSpeed));
    turn.SetClock(TweenClock::Real); // the window pauses the game
    _rotateAnimation = turn;
}

void Pipe::SetConnectSprite()
{
    // A locked piece sends no signal either, so a destination keeps its state along with the
    // picture.
    if (isSpriteLocked)
        return;
    OnPipeConnecteChanged.Raise(true);
    _pipeImage.SetSprite(connectSprite);
}

void Pipe::SetNormalSprite()
{
    if (isSpriteLocked)
        return;
    OnPipeConnecteChanged.Raise(false);
    _pipeImage.SetSprite(normalSprite);
}

void Pipe::SetEnabled(bool isEnabled)
{
    if (!isSpriteLocked)
        _pipeImage.SetEnabled(isEnabled);
}

std::map<int, int> GridUtil::FindPath(
    const Cells& cells, int fromIndex, int toIndex, int numberOfRows, int numberOfColumns, bool fillPath)
{
    std::map<int, int> path;
    const int count = numberOfRows * numberOfColumns;
    if (fromIndex < 0 || toIndex < 0 || fromIndex >= count || toIndex >= count)
        return path;
    std::queue<int> queue;
    queue.push(fromIndex);
    while (!queue.empty())
    {
        const int index = queue.front(), row = index / numberOfColumns, column = index % numberOfColumns;
        queue.pop();
        const Pipe* pipe = GetGridPipe(cells, numberOfColumns, row, column);
        if (pipe == nullptr)
            continue;
        if (!fillPath && index == toIndex)
            break;
        // Two neighbours are joined only if both are open towards each other; back is the
        // neighbour's opening that faces this cell.
        const auto follow = [&](int nextRow, int nextColumn, Pipe::Path out, Pipe::Path Pipe::*back)
        {
            // The column is checked by itself: with 6 columns, going right from cell 5 would
            // otherwise give 6, the first cell of the next row.
            if (!out.enabled || nextRow < 0 || nextColumn < 0 || nextRow >= numberOfRows
                || nextColumn >= numberOfColumns)
                return;
            Pipe* next = GetGridPipe(cells, numberOfColumns, nextRow, nextColumn);
            if (next == nullptr || !(next->*back).enabled)
                return;
            // Done even for cells already reached. The start has no other way to light up: its
            // neighbour leads back to it, so a start joined to nothing stays dark.
            if (fillPath)
                next->SetConnectSprite();
            const int nextIndex = nextRow * numberOfColumns + nextColumn;
            // The first way to a cell is kept, which is a shortest one, and a cell already noted
            // isn't queued again, so rings of pipes come to an end.
            if (path.emplace(nextIndex, index).second)
                queue.push(nextIndex);
        };
        follow(row, column + 1, pipe->rightPath, &Pipe::leftPath);
        follow(row, column - 1, pipe->leftPath, &Pipe::rightPath);
        follow(row - 1, column, pipe->topPath, &Pipe::bottomPath);
        follow(row + 1, column, pipe->bottomPath, &Pipe::topPath);
    }
    return path;
}

std::vector<int> GridUtil::GetGridPath(const std::map<int, int>& path, int fromIndex, int toIndex)
{
    if (path.empty())
        return {};
    std::vector<int> way{toIndex};
    // The start is compared before it is looked up, because filling notes a cell before the start
    // too, and following that would go round in circles.
    while (way.back() != fromIndex)
    {
        const auto before = path.find(way.back());
        if (before == path.end())
            return {};
        way.push_back(before->second);
    }
    std::reverse(way.begin(), way.end());
    return way;
}

Pipe* GridUtil::GetGridPipe(const Cells& cells, int numberOfColumns, int row, int column)
{
    // Only the index as a whole is checked; keeping the column within its row is up to the caller.
    const int index = row * numberOfColumns + column;
    return index < 0 || index >= int(cells.size()) ? nullptr : cells[std::size_t(index)];
}

const PipesManager::PipeData* GridUtil::GetPipeByIdentifier(const std::string& identifier)
{
    return PipesManager::instance ? PipesManager::instance->Find(identifier) : nullptr;
}

std::shared_ptr<Sprite> GridUtil::GetPipeSprite(const std::string& identifier, const PipesManager* pipesManager)
{
    const auto* pipe = pipesManager == nullptr ? nullptr : pipesManager->Find(identifier);
    return pipe == nullptr ? nullptr : pipe->sprite;
}
