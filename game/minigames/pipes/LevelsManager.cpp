/*
 * Reads pipe levels that are drawn as rows of characters, and checks that each one can be played.
 * FindMistake turns the drawing into a Plan, where a piece is a set of open sides, and searches it
 * for a way along each path: first as drawn, then with the pieces turned. CheckAuthored reports
 * what it finds at the level's place in the JSON. The functions at the end add and remove levels
 * in the same list.
 */
#include "game/minigames/pipes/LevelsManager.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/scene/Template.h"
#include "game/minigames/pipes/PipesManager.h"

#include <set>

REGISTER_COMPONENT(LevelsManager)

bool Records::Custom<std::vector<Level::Cell>>::Read(const JsonIn& in, std::vector<Level::Cell>& cells)
{
    // Rows are strung together without their bounds, so a cell's index fits its place in the
    // drawing only if each row has as many characters as there are columns.
    std::vector<std::string> rows;
    if (!Records::Read(in, rows))
        return false;
    cells.clear();
    for (const std::string& row : rows)
        for (const char letter : row)
        {
            // In UTF-8 these bytes have 10 as their top bits. For "é", C3 A9, the C3 begins a
            // cell, and A9 & C0 gives 80, so it joins that cell.
            const bool isFollowing = (letter & 0xC0) == 0x80; // of a character of several bytes
            if (!isFollowing)
                cells.emplace_back();
            // A following byte at the very start has no cell to join and is dropped.
            if (!cells.empty())
                cells.back().pipeIdentifier += letter;
        }
    for (Level::Cell& each : cells)
        if (each.pipeIdentifier == " ")
            each.pipeIdentifier = PipesManager::PipeData::defaultIdentifier;
    return true;
}

namespace
{
    // The values are bit numbers, and their order carries meaning: one further is a quarter turn
    // clockwise, two further is the opposite side.
    enum Side // clockwise
    {
        Left,
        Top,
        Right,
        Bottom
    };
    using Openings = unsigned; // a bit for each side

    Openings Turned(Openings openings, int quarters)
    {
        // Rotates four bits. Left and Top, 0011, become Top and Right, 0110; Bottom, 1000, is
        // pushed out at the upper end and comes back as Left, 0001.
        for (; quarters > 0; --quarters)
            openings = (openings << 1 | openings >> 3) & 15;
        return openings;
    }

    // A level on paper: where the pieces could lead when each is turned by one of so many quarters.
    struct Plan
    {
        int columns, rows;
        std::vector<Openings> pieces;
        std::vector<bool> isLocked;

        std::vector<Openings> Turns(int cell, const std::vector<int>& quarters) const
        {
            const auto index = std::size_t(cell);
            // A locked piece lies only as drawn, whatever quarters are asked for.
            if (isLocked[index])
                return {pieces[index]};
            std::vector<Openings> all;
            for (const int each : quarters)
                all.push_back(Turned(pieces[index], each));
            return all;
        }
        int Next(int cell, int side) const // -1: outside
        {
            // Works on x and y, so that a step doesn't wrap into the next row: with 4 columns,
            // Right of cell 3 is x = 4 and gives -1, not cell 4.
            const int x = cell % columns + (side == Right) - (side == Left);
            const int y = cell / columns + (side == Bottom) - (side == Top);
            return x < 0 || y < 0 || x >= columns || y >= rows ? -1 : y * columns + x;
        }
        // Counts a piece that would have to lie in two ways at once, too: rather too often true than too seldom.
        bool CanJoin(int from, int to, const std::vector<int>& quarters) const
        {
            // The side belongs to it because the ways out of a piece depend on where it was
            // entered. Each pair is taken up once, which also ends the search where pipes run in a
            // circle.
            std::set<std::pair<int, int>> known; // a cell and the side it is entered by
            // The start has no entry, marked by -1, and may be left by any open side. A path from
            // a cell to itself is joined at once.
            std::vector<std::pair<int, int>> open{{from, -1}};
            while (!open.empty())
            {
                const auto [cell, entry] = open.back();
                open.pop_back();
                if (cell == to)
                    return true;
                for (const Openings each : Turns(cell, quarters))
                    for (int side = 0; side < 4; ++side)
                    {
                        const int next = Next(cell, side), back = (side + 2) % 4;
                        // Entry and exit must be open in the same turn of the piece. Leaving by
                        // Right, 2, means entering the next cell by Left, (2 + 2) % 4 = 0.
                        if ((each >> side & 1) == 0 || (entry >= 0 && (each >> entry & 1) == 0) || next < 0)
                            continue;
                        const std::vector<Openings> there = Turns(next, quarters);
                        const auto isOpen = [back](Openings turned) { return (turned >> back & 1) != 0; };
                        if (std::any_of(there.begin(), there.end(), isOpen) && known.emplace(next, back).second)
                            open.emplace_back(next, back);
                    }
            }
            return false;
        }
    };
}

// Gives the first mistake as the end of a sentence, or an empty string. The order matters: the
// search relies on the number of cells and on valid path ends.
std::string LevelsManager::FindMistake(const Level& level) const
{
    static const auto catalogue = Assets::Load<Template>("PipesManager");
    const auto* pipes = catalogue->Find<PipesManager>();
    const int count = numberOfCols * numberOfRows;
    if (int(level.cells.size()) != count)
        return "has " + std::to_string(level.cells.size()) + " cells instead of " + std::to_string(count);
    if (level.paths.empty())
        return "has no path";
    Plan plan{numberOfCols, numberOfRows, {}, std::vector<bool>(level.cells.size())};
    for (const Level::Cell& each : level.cells)
    {
        const auto* pipe = pipes->Find(each.pipeIdentifier);
        if (pipe == nullptr && each.pipeIdentifier != PipesManager::PipeData::defaultIdentifier)
            return "has an unknown piece \"" + each.pipeIdentifier + "\"";
        // A piece open to Left and Right becomes 1 | 4 = 5. An empty cell is 0, and no way leads
        // through it.
        plan.pieces.push_back(pipe == nullptr
                ? 0
                : unsigned(pipe->leftPath.enabled) << Left | unsigned(pipe->topPath.enabled) << Top
                    | unsigned(pipe->rightPath.enabled) << Right | unsigned(pipe->bottomPath.enabled) << Bottom);
    }
    for (const Level::Path& each : level.paths)
        for (const int end : {each.sourceIndex, each.destinationIndex})
        {
            if (end < 0 || end >= count || plan.pieces[std::size_t(end)] == 0)
                return "has a path that ends in cell " + std::to_string(end) + ", where nothing is";
            // The ends of all paths are locked before any search begins, so one path can't count
            // on turning another's end.
            plan.isLocked[std::size_t(end)] = true;
        }
    const auto canAllJoin = [&](const std::vector<int>& quarters)
    {
        return std::all_of(level.paths.begin(), level.paths.end(),
            [&](const Level::Path& each) { return plan.CanJoin(each.sourceIndex, each.destinationIndex, quarters); });
    };
    if (!canAllJoin({0}))
        return "isn't solved as it is drawn";
    // Each piece that isn't locked is tried one and two quarters on. A straight one, 5, becomes 10
    // or 5 again, so a way of straight pieces alone is reported. A corner, 3, becomes 6 or 12, and
    // neither still joins Left to Top.
    return canAllJoin({1, 2}) ? "may be solved before it begins: its way needs a piece that has to be turned" : "";
}

void LevelsManager::CheckAuthored(const JsonIn& in) const
{
    const auto list = in.Member("levels");
    if (!list || levels.empty())
        return in.Report("has no levels");
    // Bounded by both lists, as their lengths may differ.
    for (std::size_t i = 0; i < levels.size() && i < list->Count(); ++i)
        if (const std::string mistake = FindMistake(levels[i]); !mistake.empty())
            list->At(i).Report(mistake);
}

Level* LevelsManagerUtil::CreateNewLevel(LevelsManager* levelsManager)
{
    if (levelsManager == nullptr)
        return nullptr;
    // The pointer handed out is good only until the list of levels changes again.
    Level& level = levelsManager->levels.emplace_back();
    level.cells.resize(std::size_t(levelsManager->numberOfCols * levelsManager->numberOfRows));
    return &level;
}

void LevelsManagerUtil::RemoveLevels(LevelsManager* levelsManager)
{
    if (levelsManager != nullptr)
        levelsManager->levels.clear();
}

void LevelsManagerUtil::RemoveLevel(int index, LevelsManager* levelsManager)
{
    // An index out of range is ignored. Levels behind the removed one move down by one.
    if (levelsManager != nullptr && index >= 0 && index < int(levelsManager->levels.size()))
        levelsManager->levels.erase(levelsManager->levels.begin() + index);
}
