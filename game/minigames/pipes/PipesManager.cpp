/*
 * Keeps the catalogue of pieces behind one shared instance, and copies an entry into a piece,
 * which then turns its own openings and leaves the catalogue as it is.
 */
#include "game/minigames/pipes/PipesManager.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(PipesManager)

Ref<PipesManager> PipesManager::instance;

void PipesManager::OnWake()
{
    // The first to wake stays; a later one takes its whole object with it.
    if (instance && instance != this)
        GetObject().Destroy();
    else
        instance = *this;
}

const PipesManager::PipeData* PipesManager::Find(const std::string& identifier) const
{
    const auto found
        = std::find_if(pipes.begin(), pipes.end(), [&](const PipeData& each) { return each.identifier == identifier; });
    // Points into the list, so it holds only while the list is unchanged. Of equal identifiers the
    // first wins.
    return found == pipes.end() ? nullptr : &*found;
}

void PipePiece::Take(const PipesManager::PipeData& data)
{
    leftPath = data.leftPath;
    topPath = data.topPath;
    rightPath = data.rightPath;
    bottomPath = data.bottomPath;
    normalSprite = data.sprite;
    connectSprite = data.connectSprite;
}

void PipePiece::RotatePaths()
{
    // A quarter clockwise: open to the left and top becomes open to the top and right. Left is
    // overwritten first, so it is kept aside.
    const Path left = leftPath;
    leftPath = bottomPath;
    bottomPath = rightPath;
    rightPath = topPath;
    topPath = left;
}
