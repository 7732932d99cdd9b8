#pragma once

#include "engine/scene/SceneReader.h"

// One pipe puzzle as it is solved. In files the cells are drawn, a text a row: each character names the piece there, a
// space none.
struct Level
{
    struct Cell
    {
        bool showCell = false; // authoring only
        std::string pipeIdentifier; // in the catalogue; an unknown one is an empty cell
        bool enableBackground = true;
    };
    struct Path // to be joined
    {
        bool showContents = true; // authoring only
        int sourceIndex = 0, destinationIndex = 0; // cells, row by row
        BOOST_DESCRIBE_CLASS(Path, (), (showContents, sourceIndex, destinationIndex), (), ())
    };
    std::vector<Cell> cells;
    std::vector<Path> paths{Path()};
    bool showGridOnCreate = false; // authoring only
    BOOST_DESCRIBE_CLASS(Level, (), (cells, paths, showGridOnCreate), (), ())
};
template <>
struct Records::Custom<std::vector<Level::Cell>>
{
    static bool Read(const JsonIn& in, std::vector<Level::Cell>& cells);
};

// The puzzles of one window, all of one size. The last one is never drawn, unless it is the only one.
class LevelsManager : public Component
{
public:
    void CheckAuthored(const JsonIn& in) const override;

    int numberOfCols = 6, numberOfRows = 8;
    std::vector<Level> levels;
    BOOST_DESCRIBE_CLASS(LevelsManager, (), (numberOfCols, numberOfRows, levels), (), ())

private:
    std::string FindMistake(const Level& level) const;
};

// For tools that make levels.
namespace LevelsManagerUtil
{
    Level* CreateNewLevel(LevelsManager* levelsManager);
    void RemoveLevels(LevelsManager* levelsManager);
    void RemoveLevel(int index, LevelsManager* levelsManager);
}
