#include "tests/journeys/MinigamePlayer.h"

#include "engine/ui/ElementFinder.h"
#include "engine/ui/Graphic.h"
#include "game/minigames/pipes/MiniGamePipesGrid.h"

#include <queue>

namespace
{
    using PipeData = PipesManager::PipeData;

    struct Puzzle
    {
        std::vector<MinigamePipesCellView*> cells;
        const Level* level = nullptr;
        int columns = 0;

        explicit Puzzle(PlayerJourney& game)
        {
            for (const LevelsManager* each : game.GetScene().FindAll<LevelsManager>())
            {
                columns = each->numberOfCols;
                cells = each->GetObject().FindAllInChildren<MinigamePipesCellView>();
                for (const Level& candidate : each->levels)
                    if (candidate.cells.size() == cells.size() && Shows(candidate))
                        level = &candidate;
            }
        }
        const PipeData* Kind(const Level& shown, int index) const
        {
            return GridUtil::GetPipeByIdentifier(shown.cells[std::size_t(index)].pipeIdentifier);
        }
        SceneObject& Picture(int index) const { return *cells[std::size_t(index)]->GetObject().FindChild("Pipe"); }
        bool Shows(const Level& candidate) const
        {
            for (int i = 0; i < int(cells.size()); ++i)
            {
                const PipeData* kind = Kind(candidate, i);
                const auto sprite = Picture(i).Find<Image>()->GetSprite();
                if (kind != nullptr && sprite != kind->sprite && sprite != kind->connectSprite)
                    return false;
            }
            return true;
        }
        std::vector<int> FindWay(const Level::Path& path) const // as the level is drawn
        {
            std::map<int, int> before;
            std::queue<int> open;
            open.push(path.sourceIndex);
            while (!open.empty())
            {
                const int at = open.front();
                open.pop();
                const PipeData* kind = Kind(*level, at);
                const auto follow = [&](int next, PipeData::Path PipeData::*out, PipeData::Path PipeData::*back)
                {
                    if (!(kind->*out).enabled || next < 0 || next >= int(cells.size()))
                        return;
                    const PipeData* there = Kind(*level, next);
                    if (there != nullptr && (there->*back).enabled && before.emplace(next, at).second)
                        open.push(next);
                };
                if (at % columns > 0)
                    follow(at - 1, &PipeData::leftPath, &PipeData::rightPath);
                if (at % columns < columns - 1)
                    follow(at + 1, &PipeData::rightPath, &PipeData::leftPath);
                follow(at - columns, &PipeData::topPath, &PipeData::bottomPath);
                follow(at + columns, &PipeData::bottomPath, &PipeData::topPath);
            }
            std::vector<int> way;
            for (int at = path.destinationIndex; at != path.sourceIndex; at = before.at(at))
                way.push_back(at);
            return way;
        }
        int TurnsLeft(int index) const
        {
            const Pipe& piece = *cells[std::size_t(index)]->Pipe();
            const PipeData& kind = *Kind(*level, index);
            std::array now{
                piece.leftPath.enabled, piece.topPath.enabled, piece.rightPath.enabled, piece.bottomPath.enabled};
            const std::array wanted{
                kind.leftPath.enabled, kind.topPath.enabled, kind.rightPath.enabled, kind.bottomPath.enabled};
            int turns = 0;
            for (; now != wanted; ++turns)
                std::rotate(now.begin(), now.end() - 1, now.end());
            return turns;
        }
    };
}

int MinigamePlayer::JoinWires(PlayerJourney& game, double secondsPerTurn)
{
    game.WaitFor("Lead the current to every lamp");
    game.Step(30);
    const Puzzle puzzle(game);
    if (puzzle.level == nullptr)
        game.Fail("finds no puzzle", std::source_location::current());
    int turns = 0;
    for (const Level::Path& path : puzzle.level->paths)
        for (const int index : puzzle.FindWay(path))
            for (int left = puzzle.TurnsLeft(index); left > 0; --left, ++turns)
            {
                game.Tap(
                    ElementFinder::GetVisiblePart(*RectTransform::Of(puzzle.cells[std::size_t(index)]->GetObject()))
                        ->GetCenter());
                game.Step(int(secondsPerTurn * 60) - 3);
            }
    return turns;
}
