/*
 * Runs a minimal minigame through the facade and checks that the level is afterwards as it was
 * before. Its switches make it fail while preparing or at its first step, and its counters and
 * list of ends show what the facade called and reported. A snapshot of cameras, player states,
 * HUD, hunter and music is compared before and after each way of ending. The other tests look at
 * the hunter during and after a game and at leaving the level.
 */
#include "game/minigames/MinigameFacade.h"

#include "engine/render/Camera.h"
#include "game/core/audio/ThemeManager.h"
#include "game/core/flow/SceneController.h"
#include "game/player/PlayerStateHolder.h"
#include "game/ui/hud/HudHandler.h"
#include "tests/game/ai/Hunt.h"

namespace
{
    // Whoever presses first …
    struct Contest : Extends<MinigameFacade>
    {
        explicit Contest(MinigameHelper& helper)
            : Extends(FacadeMinigame::Lever, helper)
        {
            // Keeps each reported end in order, so that a doubled or missing one shows.
            EndGameEvent.Add(this, [this](EndGameReason reason) { ends.push_back(reason); });
        }
        Task<bool> Prepare() override
        {
            ++prepared;
            // Taken away before the first wait, so a game that is closed or fails while loading
            // already has something to give back.
            Helper.DisablePlayer();
            Helper.HideInterface();
            Helper.PlayTheme("event:/VevoDozoVavar/MiniGameEarsdropping/EarsdroppingTheme");
            co_await Frames(5);
            co_return !isBroken;
        }
        void Begin() override
        {
            // Stands for a game that prepared well and then fails at once.
            if (breaksOff)
                throw std::runtime_error("its machine is gone");
        }
        void Clear() override { ++cleared; }

        bool isBroken = false, breaksOff = false;
        int prepared = 0, cleared = 0;
        std::vector<EndGameReason> ends;
    };

    struct MinigameFacadeTest : testing::Test
    {
        // What the player notices of his level.
        std::vector<std::string> Level()
        {
            std::vector<std::string> all;
            for (const Camera* each : Camera::All())
                all.push_back("camera " + each->GetObject().name);
            for (const PlayerState each : {PlayerState::IsCaught, PlayerState::IsControlDisabled})
                if (hunt.Get<PlayerStateHolder>().HasState(each))
                    all.push_back("state " + Records::EnumToText(each));
            // Without HUD or hunter an empty text remains, so a change still shows in the
            // comparison.
            all.push_back(hunt.Get<HudHandler>().IsHudActive() ? "HUD" : "");
            all.push_back(hunt.ridazizu->GetObject().IsActive() ? "hunter" : "");
            all.push_back(hunt.Get<IAudioSystem>().CurrentThemeClip());
            return all;
        }
        bool Start()
        {
            const Task<bool> start = contest.StartGame();
            // Preparing waits 5 frames, so 8 steps are enough to get through it.
            hunt.Step(8);
            // The outcome is read only once the task is done; a start that still hangs counts as
            // failed.
            return start.IsDone() && start.GetOutcome()->value.value();
        }
        Hunt hunt;
        Contest contest{hunt.Get<MinigameHelper>()};
    };

    TEST_F(MinigameFacadeTest, GivesBackWhatItFoundHoweverItEnds)
    {
        // Gives the level a theme of its own, or there would be no music to bring back.
        hunt.Get<ThemeManager>().PlayTheme("event:/Themes/PursuitTheme");
        hunt.player->UnStopPlayer();
        const auto before = Level();
        ASSERT_TRUE(Start());
        EXPECT_NE(Level(), before);
        // A second start while it runs succeeds without preparing again, so the counter stays at
        // 1.
        ASSERT_TRUE(Start()) << "it runs already";
        EXPECT_EQ(contest.prepared, 1);
        EXPECT_TRUE(hunt.Get<MinigameHelper>().IsUnsaved());
        contest.EndGame(EndGameReason::Win);
        EXPECT_FALSE(hunt.Get<MinigameHelper>().IsUnsaved()) << "whoever quits now has won";
        // The result is settled by the first call: this loss comes too late and the list further
        // down still has the win.
        contest.EndGame(EndGameReason::Lose);
        hunt.Seconds(1.9);
        // An ending takes about two seconds: nothing is reported after 1.9, and after 2.1 the
        // level is back.
        EXPECT_TRUE(contest.ends.empty());
        hunt.Seconds(0.2);
        EXPECT_EQ(Level(), before);

        ASSERT_TRUE(Start());
        contest.EndGame(EndGameReason::Lose);
        hunt.Seconds(0.5);
        // Closing during the ending cuts the wait short but doesn't change the result. The loss is
        // reported, and the level is back without another step.
        contest.EndGame(EndGameReason::Close);
        EXPECT_THAT(contest.ends, testing::ElementsAre(EndGameReason::Win, EndGameReason::Lose));
        EXPECT_EQ(Level(), before);

        contest.isBroken = true;
        EXPECT_FALSE(Start());
        EXPECT_EQ(Level(), before);
        contest.isBroken = false;
        contest.StartGame();
        // Two steps in, Prepare is still waiting for its 5 frames.
        hunt.Step(2);
        contest.EndGame(EndGameReason::Close);
        hunt.Seconds(3);
        EXPECT_EQ(Level(), before) << "closed while it was loading";
        // Neither the game that couldn't start nor the one closed while loading reports an end.
        EXPECT_EQ(contest.ends.size(), 2u);
        contest.breaksOff = true;
        Start();
        hunt.Seconds(0.2);
        EXPECT_EQ(Level(), before) << "it broke off at its first step";
        EXPECT_EQ(contest.ends.back(), EndGameReason::Close);
        // Each Prepare needs its Clear, also after a failed, closed or broken start.
        EXPECT_EQ(contest.cleared, contest.prepared);
        Log::TakeProblems();
    }

    TEST_F(MinigameFacadeTest, NobodyCatchesThePlayerMeanwhile)
    {
        hunt.player->Catch();
        // Someone already caught can't begin a game.
        EXPECT_FALSE(Start());
        hunt.player->UnCatch();
        ASSERT_TRUE(Start());
        hunt.ridazizu->GetObject().SetActive(true); // somebody else wakes him
        hunt.Put({0, 0, 0}, {0, 0, 3});
        hunt.PlacePlayer({0, 0, 3});
        hunt.Seconds(2);
        EXPECT_EQ(hunt.ridazizu->Target(), nullptr);
        // Being caught, stunned or heard would each matter to the hunter or the player in the
        // level. During the game he mustn't go after the noise, and once it is closed neither
        // state may be left.
        hunt.player->Catch();
        hunt.player->Stun(StunType::Shocked, 3, true);
        hunt.player->SetNoise(NoiseSource::BreakGlass);
        hunt.Seconds(0.5);
        EXPECT_NE(hunt.Kind(), StateAiType::WalkToDestination);
        hunt.player->UnStopPlayer();
        contest.EndGame(EndGameReason::Close);
        hunt.Step(2);
        // Placed anew, as the end of the game may have put him elsewhere. Now the same sight that
        // meant nothing before must start a chase.
        hunt.Put({0, 0, 0}, {0, 0, 3});
        EXPECT_FALSE(hunt.Get<PlayerStateHolder>().HasState(PlayerState::IsCaught));
        EXPECT_FALSE(hunt.Get<PlayerStateHolder>().HasState(PlayerState::IsControlDisabled));
        EXPECT_TRUE(hunt.Becomes(StateAiType::ChasePlayer)) << "he sees him now";
    }

    TEST_F(MinigameFacadeTest, AHunterNearThePlayerComesBackElsewhere)
    {
        hunt.Put({0, 0, 0}, {0, 0, 3});
        hunt.PlacePlayer({0, 0, 3});
        ASSERT_TRUE(hunt.Becomes(StateAiType::ChasePlayer));
        ASSERT_TRUE(Start());
        contest.EndGame(EndGameReason::Close);
        hunt.Step(2);
        const auto isNearerThanHe = [&](const Ref<Transform>& point)
        {
            const Vector3 player = hunt.player->GetTransform().GetPosition();
            // Half a unit is allowed, since he may have taken some steps since he came back.
            return Distance(point->GetPosition(), player)
                < Distance(hunt.ridazizu->GetTransform().GetPosition(), player) + 0.5f;
        };
        // With no points at all the next check would hold by itself, and with a single one it
        // would say little.
        EXPECT_GT(hunt.ridazizu->AllPatrolPoints().size(), 1u);
        EXPECT_TRUE(std::ranges::all_of(hunt.ridazizu->AllPatrolPoints(), isNearerThanHe));
        EXPECT_NE(hunt.Kind(), StateAiType::ChasePlayer);
    }

    TEST_F(MinigameFacadeTest, WhoLeavesTheLevelHasLeftTheGameBefore)
    {
        ASSERT_TRUE(Start());
        auto& scenes = hunt.Get<SceneController>();
        scenes.LoadMainMenu();
        // Reported before any step: the game has to end while its level is still there.
        EXPECT_THAT(contest.ends, testing::ElementsAre(EndGameReason::Close));
        EXPECT_FALSE(Start());
        // The refused start adds no second end.
        EXPECT_EQ(contest.ends.size(), 1u);
    }
}
