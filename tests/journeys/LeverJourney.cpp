#include "engine/base/Random.h"
#include "game/minigames/lever/MinigameLeverView.h"
#include "tests/journeys/MinigamePlayer.h"

namespace
{
    using State = MinigameLever::GameStateDto::GameState;

    struct LeverJourney : testing::Test
    {
        LeverJourney()
        {
            facade.EndGameEvent.Add(&listener, [this](EndGameReason reason) { outcome = reason; });
            game.Step(60);
        }
        Object listener;
        PlayerJourney game{"RoviZav"};
        MinigameLeverFacade& facade = game.Get<MinigameLeverFacade>();
        MinigameLeverDataHolder& lever = game.Get<MinigameLeverDataHolder>();
        EndGameReason outcome = EndGameReason::None;
    };

    TEST_F(LeverJourney, WhoeverTapsWhileItIsLiveIsShocked)
    {
        facade.StartGame();
        game.Step(60);
        game.TakePicture("Lever1");
        game.Until("it can be pumped", [&] { return lever.State().State == State::InProgress; });
        for (int i = 0; i < 6; ++i)
            game.Press("Pump");
        const float progress = lever.Progress();
        EXPECT_GT(progress, 0.1f);
        game.Until(
            "it is live", [&] { return !lever.IsLeverSafe(); }, 600);
        game.Step(5);
        game.TakePicture("Lever2");
        game.Key("Space");
        EXPECT_TRUE(lever.IsPlayerShocked());
        game.Until(
            "it is over", [&] { return !lever.IsPlayerShocked(); }, 600);
        EXPECT_LT(lever.Progress(), progress);
        game.Until(
            "the time is up", [&] { return lever.State().State == State::Ending; }, 4000);
        game.Step(20);
        game.TakePicture("Lever3");
        game.Key("X", 2);
        game.Step(2);
        EXPECT_EQ(outcome, EndGameReason::Lose) << "the result stands";
    }

    TEST_F(LeverJourney, APersonWinsNowAndThen)
    {
        int wins = 0;
        for (int i = 0; i < 2; ++i)
        {
            Random::SetSeed(std::uint64_t(i));
            facade.StartGame();
            wins += MinigamePlayer::PumpLever(game, false);
        }
        EXPECT_GE(wins, 1);
    }
}
