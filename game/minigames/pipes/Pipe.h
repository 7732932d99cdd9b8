#pragma once

#include "engine/animation/Tween.h"
#include "game/minigames/pipes/PipesManager.h"

class Image;

// The piece in one cell of the grid. It turns clockwise, its openings at once, its picture in a moment.
class Pipe : public Object, public PipePiece
{
public:
    explicit Pipe(Image& pipeImage);
    void Init(const PipesManager::PipeData& data) { Take(data); }
    void RotateImmediate(); // by one or two quarters: scrambles a level
    void RotateAnimated();
    void SetConnectSprite();
    void SetNormalSprite();
    void SetEnabled(bool isEnabled); // without a picture it still conducts

    bool isSpriteLocked = false; // the three above do nothing
    Signal<bool> OnPipeConnecteChanged;

private:
    Quaternion GetClockWiseRotation() const;

    Image& _pipeImage;
    Vector3 _clickScale{1.5f, 1.5f, 1};
    float _rotateSpeed = 0.25f; // seconds
    Quaternion _destinationAngle;
    Tween _rotateAnimation;
};

// The way through a grid of pieces, row by row; a null one is an empty cell.
namespace GridUtil
{
    using Cells = std::vector<Pipe*>;

    // Each cell that was reached, with the one before it. Filling, it doesn't stop at the end: it lights up everything
    // that is joined to the start.
    std::map<int, int> FindPath(
        const Cells& cells, int fromIndex, int toIndex, int numberOfRows, int numberOfColumns, bool fillPath);
    std::vector<int> GetGridPath(const std::map<int, int>& path, int fromIndex, int toIndex); // empty: no way
    Pipe* GetGridPipe(const Cells& cells, int numberOfColumns, int row, int column);
    const PipesManager::PipeData* GetPipeByIdentifier(const std::string& identifier);
    std::shared_ptr<Sprite> GetPipeSprite(const std::string& identifier, const PipesManager* pipesManager);
}
