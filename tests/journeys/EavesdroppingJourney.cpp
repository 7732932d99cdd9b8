#include "engine/base/Random.h"
#include "game/core/flow/SceneController.h"
#include "game/data/records/PlayerDataHolder.h"
#include "game/minigames/eavesdropping/MinigameEavesdroppingFacade.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "tests/journeys/MinigamePlayer.h"

namespace
{
    struct EavesdroppingJourney : testing::Test
    {
        EavesdroppingJourney()
        {
            facade.EndGameEvent.Add(&listener, [this](EndGameReason reason) { outcomes.push_back(reason); });
            game.Step(60);
        }
        Object listener;
        std::vector<EndGameReason> outcomes; // a game that still runs ends with the program
        PlayerJourney game{"ZuzeRuze"};
        MinigameEavesdroppingFacade& facade = game.Get<MinigameEavesdroppingFacade>();
    };

    TEST_F(EavesdroppingJourney, WhoeverHearsNothingStartsAgainAtTheCrane)
    {
        double firstTalk = 0;
        const Clock& clock = game.game.GetLoop().GetClock();
        facade.MemberIconUpdated.Add(&listener,
            [&](const std::shared_ptr<Sprite>& icon)
            {
                if (icon != nullptr && firstTalk == 0)
                    firstTalk = clock.time;
            });
        facade.StartGame();
        game.Until("they whisper", [&] { return facade.IsInProgress(); });
        const double start = clock.time;
        game.Until(
            "one of them talks", [&] { return firstTalk > 0; }, 600);
        EXPECT_GE(firstTalk - start, 4) << "he reads what to do";
        game.Step(30);
        game.TakePicture("Listen1");
        game.Until(
            "it is lost", [&] { return facade.IsEnding(); }, 1200);
        game.Step(20);
        game.TakePicture("Listen2");
        auto& player = game.game.GetContainer().Resolve<PlayerDataHolder>();
        EXPECT_EQ(player.Data().rememberedSpawnPoint, PlayerSpawnPointType::Crane);
        auto& scenes = game.game.GetContainer().Resolve<SceneController>();
        game.Until("the level starts again", [&] { return scenes.ActiveLevelName() == "ZuzeRuze"; });
        EXPECT_THAT(outcomes, testing::ElementsAre(EndGameReason::Lose));
    }

    TEST_F(EavesdroppingJourney, WhoeverPausesWhileItLoadsCanGoOn)
    {
        auto& windows = game.Get<IWindowHandler>();
        windows.OpenWindow(WindowType::SettingsPopup);
        game.Step(5);
        facade.StartGame();
        game.Until("they whisper", [&] { return facade.IsInProgress(); });
        game.Step(30);
        game.Key("Escape");
        game.Step(30);
        EXPECT_FALSE(windows.IsOpen(WindowType::SettingsPopup));
        EXPECT_FALSE(windows.IsOpen(WindowType::ExitAppPopup));
        game.Key("Escape");
        game.WaitFor("Next time you start this part over.");
    }

    TEST(EavesdroppingTries, APersonWinsNowAndThen)
    {
        int wins = 0;
        for (int i = 0; i < 2; ++i)
        {
            PlayerJourney again("ZuzeRuze", std::uint64_t(i + 2)); // a loss ends the level
            again.Step(60);
            again.Get<MinigameEavesdroppingFacade>().StartGame();
            wins += MinigamePlayer::Listen(again, false);
            if (i == 0)
                again.TakePicture("Listen3");
        }
        EXPECT_GE(wins, 1);
    }
}
