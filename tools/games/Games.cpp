// games TRIES GAME MODE PLAYER: how often somebody wins a game of skill, as a row of the table of tools/games.sh.
#include "engine/base/Random.h"
#include "engine/physics/Collider.h"
#include "engine/ui/ElementFinder.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/level/MinigamesMediator.h"
#include "game/minigames/bugs/MinigameBugs.h"
#include "game/minigames/cameras/CamerasMiniGameFacade.h"
#include "game/minigames/conveyor/MiniGameConveyorFacade.h"
#include "game/minigames/dendroid/MiniDendroidGame.h"
#include "game/minigames/finditem/MinigameFindItemViews.h"
#include "game/minigames/pipes/MiniGamePipesGrid.h"
#include "game/minigames/robocat/MinigameRobocat.h"
#include "game/player/PlayerControllerNew.h"
#include "game/ui/framework/WindowType.h"
#include "tests/journeys/GunPlayer.h"
#include "tests/journeys/LevelJourney.h"
#include "tests/journeys/MinigamePlayer.h"

#include <fmt/format.h>

namespace
{
    constexpr GunPlayer::Skill person{18, 2};

    struct Try
    {
        LevelJourney& game;
        bool isOver = false, isWon = false;
    };

    enum class Player
    {
        Person, // sees late, aims a little off, and errs
        Blind // knows what to press, and looks at nothing
    };
    BOOST_DESCRIBE_ENUM(Player, Person, Blind)

    struct Game
    {
        std::string name, level;
        std::function<void(Try&)> person, blind;
    };

    void Repeat(Try& now, const std::function<void()>& step)
    {
        while (!now.isOver)
            step();
    }

    void SweepAndPress(Try& now, const std::string& key)
    {
        Repeat(now,
            [&]
            {
                now.game.Key(Random::Range(0, 2) == 0 ? "A" : "D", Random::Range(10, 60));
                now.game.Key(key, 30);
            });
    }

    void PullLeversInTurn(Try& now)
    {
        const Transform& hall = now.game.Find("line");
        Repeat(now,
            [&]
            {
                for (const auto& [lever, stand] :
                    std::initializer_list<std::pair<const char*, Vector3>>{{"firstLever", {-3.9f, 0, 1.9f}},
                        {"secondLever", {-3.9f, 0, -1.9f}}, {"packLever", {0.6f, 0, -2}}})
                {
                    now.game.WalkTo(hall.TransformPoint(stand), 0.6f);
                    now.game.LookAt(now.game.Find(lever).FindInChildren<Collider>()->GetBounds().Center());
                    now.game.Step(5);
                    now.game.Key("E", 2);
                    now.game.Step(40);
                }
            });
    }

    void SnatchTheNextBestThing(Try& now)
    {
        const auto things = now.game.GetScene().FindAll<MinigameFindItemView>();
        now.game.Key("C", 3);
        now.game.Use(things[std::size_t(Random::Range(0, int(things.size())))]->GetObject());
        now.game.Step(40);
        now.game.GoTo({1.5f, 6, 12.5f});
    }

    void TurnAnyWires(Try& now)
    {
        const auto cells = now.game.GetScene().FindAll<MinigamePipesCellView>();
        Repeat(now,
            [&]
            {
                const auto& cell = cells[std::size_t(Random::Range(0, int(cells.size())))];
                now.game.Tap(ElementFinder::GetVisiblePart(*RectTransform::Of(cell->GetObject()))->GetCenter());
                now.game.Step(27);
            });
    }

    template <class Facade>
    void ShootAll(Try& now)
    {
        GunPlayer::Shoot(now.game, now.game.Get<Facade>(), person);
    }

    const Game games[] = {
        {"Lever", "RoviZav", [](Try& now) { MinigamePlayer::PumpLever(now.game, false); },
            [](Try& now)
            {
                Repeat(now,
                    [&]
                    {
                        now.game.Key("Space", 2);
                        now.game.Step(10);
                    });
            }},
        {"Crane", "ZuzeRuze", [](Try& now) { MinigamePlayer::SteerCrane(now.game, false); },
            [](Try& now)
            {
                Repeat(now,
                    [&]
                    {
                        if (now.game.Sees("Got it"))
                            now.game.Press("Got it");
                        if (now.game.Sees("Leave the crane"))
                            now.game.Press("Leave the crane");
                        now.game.Key("Space", Random::Range(10, 40));
                        now.game.Key("E", 2);
                        now.game.Step(Random::Range(10, 40));
                    });
            }},
        {"Eavesdropping", "ZuzeRuze", [](Try& now) { MinigamePlayer::Listen(now.game, false); },
            [](Try& now) { SweepAndPress(now, "E"); }},
        {"FindItem", "ZuzeRuze", [](Try& now) { MinigamePlayer::Search(now.game, false); }, SnatchTheNextBestThing},
        {"Conveyor", "ZuzeRuze", [](Try& now) { GunPlayer::PackBottles(now.game, false); }, PullLeversInTurn},
        {"Dendroid", "Level1", ShootAll<MiniDendroidFacade>, [](Try& now) { SweepAndPress(now, "E"); }},
        {"Robocat", "Level1", ShootAll<MinigameRobocatFacade>, [](Try& now) { SweepAndPress(now, "E"); }},
        {"Bugs", "Level1", ShootAll<MinigameBugsFacade>, [](Try& now) { SweepAndPress(now, "E"); }},
        {"PoliceCameras", "Level1", [](Try& now) { GunPlayer::SearchCameras(now.game, person); },
            [](Try& now)
            {
                Repeat(now,
                    [&]
                    {
                        now.game.Key(Random::Range(0, 2) == 0 ? "A" : "D", 60);
                        if (Random::Range(0, 4) == 0)
                            now.game.Key("2", 2);
                    });
            }},
        {"Wires", "TestScene", [](Try& now) { MinigamePlayer::JoinWires(now.game); }, TurnAnyWires},
    };

    void Start(Try& now, const std::string& name, MinigameData& wires, Object& listener)
    {
        LevelJourney& game = now.game;
        const auto end = [&now](bool isWon) { now.isOver = true, now.isWon = isWon; };
        if (name == "Wires")
        {
            wires.OnComplete.Add(&listener, [end] { end(true); });
            wires.OnFailed.Add(&listener, [end] { end(false); });
            return game.Get<MinigamesMediator>().StartMiniGame(WindowType::MiniGameWiresCameras, wires);
        }
        Container& project = game.game.GetContainer();
        project.Resolve<CamerasMiniGameTutorialHolder>().Data().passedStages = {TutorialStage::First,
            TutorialStage::Second, TutorialStage::Third, TutorialStage::Fourth, TutorialStage::Fifth};
        if (name == "Conveyor")
        {
            game.Get<MiniGameConveyor::MiniGameDataHolder>().SetCompleteTutorial();
            game.GoTo(game.Find("bottleStart").GetPosition());
        }
        if (name == "FindItem")
            game.Get<PlayerControllerNew>().SetPositionAndRotation({1.5f, 6.1f, 12.5f}, {});
        game.Step(10);
        for (IMinigameFacade* each : game.GetScene().GetContainer().ResolveAll<IMinigameFacade>())
            if (Records::EnumToText(each->Type()) == name)
            {
                each->EndGameEvent.Add(&listener, [end](EndGameReason reason) { end(reason == EndGameReason::Win); });
                each->StartGame();
                game.Step(60);
            }
    }

    bool Play(const Game& played, DifficultyMode mode, Player player, unsigned seed)
    {
        LevelJourney game(played.level, seed);
        game.game.GetContainer().Resolve<DifficultyDataHolder>().SetDifficultyLevel(mode);
        if (played.level == "ZuzeRuze" || played.level == "Level1")
            game.LeaveInPeace();
        game.Step(60);
        game.isWithMouse = true;
        Try now{game};
        MinigameData wires;
        Object listener;
        Start(now, played.name, wires, listener);
        try
        {
            (player == Player::Person ? played.person : played.blind)(now);
        }
        catch (const ScriptFailure&) // it was decided while he was still at something, or he can't go on
        {
        }
        for (int frame = 0; frame < 60 * 60 && !now.isOver; ++frame) // whoever gives up loses
            game.Step();
        return now.isWon;
    }
}

int main(int count, char** arguments)
{
    DifficultyMode mode{};
    Player player{};
    const auto* played = count != 5 ? std::end(games) : std::ranges::find(games, arguments[2], &Game::name);
    if (played == std::end(games) || !Records::EnumFromText(arguments[3], mode)
        || !Records::EnumFromText(arguments[4], player))
        return fmt::print(stderr, "games TRIES GAME MODE PLAYER\n"), 2;
    testing::InitGoogleTest();
    const int tries = std::atoi(arguments[1]);
    int wins = 0;
    for (int i = 1; i <= tries; ++i)
        wins += Play(*played, mode, player, unsigned(i));
    fmt::print("{:<14} {:<7} {:<7} {:4} of {}\n", arguments[2], arguments[3], arguments[4], wins, tries);
}
