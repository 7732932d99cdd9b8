/*
 * Plays the minigames many times over with human reaction and scatter, counts the wins and hands
 * them to MinigamePlayer to judge. It runs only when TRIES is set. The gun games and the bottles
 * get a new level with its own seed for each try, while the cameras stay in one level and have
 * their saved state cleared between tries. The gun games are also played by two poor players, who
 * should hardly win or not win at all.
 */
#include "engine/base/Random.h"
#include "game/core/flow/SceneController.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/minigames/bugs/MinigameBugs.h"
#include "game/minigames/cameras/CamerasMiniGameFacade.h"
#include "game/minigames/conveyor/MiniGameConveyorFacade.h"
#include "game/minigames/dendroid/MiniDendroidGame.h"
#include "game/minigames/robocat/MinigameRobocat.h"
#include "tests/journeys/GunPlayer.h"
#include "tests/journeys/LevelJourney.h"
#include "tests/journeys/MinigamePlayer.h"

// How often a person wins: he sees 0.3 s late and aims up to 2 degrees off. TRIES=30 ./test GunTries, with MOUSE=1 by
// mouse and keys, the bottles with MODE=Hard in another difficulty, too.
namespace
{
    // The last two mark the lower end: a game they can win asks too little of the person.
    enum class Player
    {
        Person,
        Fires, // and does nothing else
        DoesNothing
    };

    // Facade has to offer StartGame, IsInProgress and OnResult, and to be a GunGame that Shoot
    // accepts.
    template <class Facade>
    int CountWins(Player player, int tries)
    {
        int wins = 0;
        for (int i = 0; i < tries; ++i)
        {
            // The seed follows from the number of the try, so a run can be repeated, and the three
            // kinds of player meet the same seeds.
            LevelJourney game("Level1", std::uint64_t(i + 1)); // a loss ends the level
            game.LeaveInPeace();
            game.isWithMouse = std::getenv("MOUSE") != nullptr;
            auto& facade = game.Get<Facade>();
            Object listener;
            bool isWon = false;
            // Listens before the start. A game that ends without a result counts as lost.
            facade.OnResult.Add(&listener, [&](EndGameReason reason) { isWon = reason == EndGameReason::Win; });
            facade.StartGame();
            game.Until("it runs", [&] { return facade.IsInProgress(); });
            const Ref<Facade> running = facade;
            if (player == Player::Person)
                GunPlayer::Shoot(game, facade, {18, 2});
            // For the person this is over at once, since Shoot returns only when the game has
            // ended. For the other two it is the whole play.
            while (running && running->IsInProgress())
                player == Player::Fires ? game.Hold("Fire", 60) : game.Step(60);
            wins += isWon ? 1 : 0;
        }
        return wins;
    }

    template <class Facade>
    void ExpectFair()
    {
        if (std::getenv("TRIES") == nullptr)
            GTEST_SKIP() << "only on demand";
        const int tries = MinigamePlayer::Tries();
        MinigamePlayer::ExpectFair(CountWins<Facade>(Player::Person, tries), tries);
        // Holding the trigger may win one game in three by luck, but doing nothing must win
        // neither of its two.
        EXPECT_LE(CountWins<Facade>(Player::Fires, 3), 1);
        EXPECT_EQ(CountWins<Facade>(Player::DoesNothing, 2), 0);
    }

    TEST(GunTries, Bugs) { ExpectFair<MinigameBugsFacade>(); }
    TEST(GunTries, Robocats) { ExpectFair<MinigameRobocatFacade>(); }
    TEST(GunTries, Dendroids) { ExpectFair<MiniDendroidFacade>(); }

    TEST(GunTries, Bottles)
    {
        if (std::getenv("TRIES") == nullptr)
            GTEST_SKIP() << "only on demand";
        const int tries = MinigamePlayer::Tries();
        int wins = 0;
        double seconds = 0;
        for (int i = 0; i < tries; ++i)
        {
            LevelJourney game("ZuzeRuze", std::uint64_t(i + 1));
            game.LeaveInPeace();
            game.isWithMouse = std::getenv("MOUSE") != nullptr;
            // Set before the line starts, so that the round is played in that difficulty. The name
            // has to be one that ModeOf knows.
            if (const char* mode = std::getenv("MODE"))
                game.Get<DifficultyDataHolder>().SetDifficultyLevel(DifficultyDataHolder::ModeOf(mode).value());
            auto& data = game.Get<MiniGameConveyor::MiniGameDataHolder>();
            // Keeps the tutorial out of the round, which would spoil the time and the score.
            data.SetCompleteTutorial();
            auto& facade = game.Get<MiniGameConveyor::MiniGameConveyorFacade>();
            game.GoTo(game.Find("bottleStart").GetPosition());
            facade.StartGame();
            game.Until("it runs", [&] { return facade.IsInProgress(); });
            // Time on the game's clock, taken once the line runs, so the walk to it and the real
            // speed of the test don't count.
            const double start = game.game.GetLoop().GetClock().time;
            GunPlayer::PackBottles(game, false);
            seconds += game.game.GetLoop().GetClock().time - start;
            wins += data.Score() >= data.Config().targetAmount ? 1 : 0;
        }
        std::cout << int(seconds / tries) << " s each: ";
        MinigamePlayer::ExpectFair(wins, tries);
    }

    TEST(GunTries, Cameras)
    {
        if (std::getenv("TRIES") == nullptr)
            GTEST_SKIP() << "only on demand";
        const int tries = MinigamePlayer::Tries();
        int wins = 0;
        // One level serves all tries, so what a try leaves behind has to be cleared by hand in the
        // loop.
        LevelJourney game("Level1");
        game.LeaveInPeace();
        game.isWithMouse = std::getenv("MOUSE") != nullptr;
        // With all five stages passed, the first try is played like the later ones.
        game.game.GetContainer().Resolve<CamerasMiniGameTutorialHolder>().Data().passedStages = {TutorialStage::First,
            TutorialStage::Second, TutorialStage::Third, TutorialStage::Fourth, TutorialStage::Fifth};
        auto& facade = game.Get<CamerasMiniGameFacade>();
        for (int i = 0; i < tries; ++i)
        {
            // Comes before the reset and the start, so that what is drawn from there on depends on
            // the number of the try alone.
            Random::SetSeed(std::uint64_t(i));
            game.game.GetContainer().Resolve<CamerasMiniGameDataHolder>().Data() = {}; // a new set of signs
            game.game.GetContainer().Resolve<CamerasMinigamePersistentDataHolder>().Data().glyphsProgress = 0;
            facade.StartGame();
            game.Until("it runs", [&] { return facade.IsInProgress(); });
            GunPlayer::SearchCameras(game, {18, 2});
            // Read before the closing phase is waited for. A win means that no glyph is missing.
            wins += facade.Glyphs().Collected() == facade.Glyphs().Count() ? 1 : 0;
            game.Until(
                "it is over", [&] { return !facade.IsEnding(); }, 600);
            // Leaves time for a closing window to appear. If there is one it has to be dismissed,
            // or it would still stand there when the next try starts.
            game.Step(300);
            if (game.Sees("Continue"))
                game.Press("Continue");
            game.Step(30);
        }
        MinigamePlayer::ExpectFair(wins, tries);
    }
}
