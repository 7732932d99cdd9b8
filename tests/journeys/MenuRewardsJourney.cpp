/*
 * Tries what the menu gives away: daily gifts, wheel of fortune, reel and television, and then
 * whole first evenings of a player. MenuRewards starts the game and waits until the menu stands.
 * Some tests ask the services directly and move the clock, others press what is on the screen and
 * then compare the apples. FirstEvenings wraps the way between menu and level, so that one course
 * of play can be run with keys and with fingers.
 */
#include "engine/base/Random.h"
#include "game/core/flow/SceneController.h"
#include "game/data/records/ApplesHolder.h"
#include "game/menu/dailybonus/DailyBonus.h"
#include "game/menu/wheel/WheelOfFortuneModel.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "tests/game/data/SaveFolder.h"
#include "tests/journeys/MainRoad.h"

namespace
{
    struct MenuRewards : Journey
    {
        explicit MenuRewards(const Files::Path& saves = {})
            : Journey("StartScene", 1, saves)
        {
            WaitFor("Play", 900);
            Step(30);
        }
        template <class T>
        T& Get()
        {
            // Looks in the container of the scene, not in that of the game, from which the apples
            // are resolved below.
            return GetScene().GetContainer().template Resolve<T>();
        }
    };

    // The clock jumps about, also backwards; he asks for more than he gets.
    TEST(MenuRewards, AYearOfDailyGifts)
    {
        MenuRewards menu;
        auto& gifts = menu.Get<DailyBonusProvider>();
        auto& clock = menu.Get<CustomTimeRetriever>();
        constexpr int day = 24 * 3600;
        // given counts the gifts handed out; lastDay is the latest day the clock has shown so far.
        int given = 0, lastDay = 0;
        Object listener;
        gifts.ClaimedReward.Add(&listener,
            [&](int number)
            {
                // The gifts come in order and start over after the last. If the calendar had 7
                // days, the eighth gift, with given at 7, would have to be number 0.
                EXPECT_EQ(number, given % gifts.GetAllDays()) << "none is left out";
                ++given;
            });
        for (int i = 0; i < 365; ++i)
        {
            // About one jump in ten goes back, by up to three days; the others go on by a quarter
            // of a day up to two days.
            clock.AddSeconds(Random::Range(0, 10) == 0 ? -Random::Range(0, 3 * day) : Random::Range(day / 4, 2 * day));
            menu.Step();
            // Whole days by integer division: 90000 seconds are day 1, as are 86400.
            const int today = clock.GetTime() / day, before = given;
            // Asked three times, to see that one day never pays twice.
            for (int again = 0; again < 3; ++again)
                gifts.TryClaimReward();
            EXPECT_LE(given, before + 1);
            // Only a day later than those before must bring a gift. After a jump back none is
            // demanded, and the check above still allows no more than one.
            if (today > lastDay)
                EXPECT_EQ(given, before + 1) << "day " << i;
            // The maximum, so that a day which returns after a jump back is not taken for a new
            // one.
            lastDay = std::max(lastDay, today);
        }
    }

    TEST(MenuRewards, TheOpenCalendarFollowsTheDays)
    {
        MenuRewards menu;
        auto& gifts = menu.Get<DailyBonusProvider>();
        auto& clock = menu.Get<CustomTimeRetriever>();
        constexpr int day = 24 * 3600;
        // Presses the day and looks at the number of rewards earned, so a button that is there but
        // gives nothing is noticed. The steps before let the window catch up with the clock.
        const auto claim = [&](const std::string& name)
        {
            menu.Step(5);
            const int before = gifts.GetEarnedRewardsAmount();
            menu.Press(name);
            EXPECT_EQ(gifts.GetEarnedRewardsAmount(), before + 1) << name;
        };
        menu.Get<IWindowHandler>().OpenWindow(WindowType::DailyBonusPopup);
        menu.WaitFor("Day 1");
        menu.Step(40);
        claim("Day 1");
        // One second past midnight. The clock then goes back to four seconds before it and forward
        // again to one second past, and after this to and fro the second day must still be there
        // to claim.
        clock.AddSeconds(gifts.GetLeftSecondsToNextDay() + 1);
        menu.Step(5);
        clock.AddSeconds(-5); // set right, back across midnight
        menu.Step(5);
        clock.AddSeconds(5);
        claim("Day 2");
        clock.AddSeconds(day);
        menu.Step(5);
        // The third day was open and went by unclaimed, so the calendar has to begin again at the
        // first.
        clock.AddSeconds(day); // missed before his eyes
        claim("Day 1");
    }

    TEST(MenuRewards, TodaysGiftIsGoneAlsoAfterARestart)
    {
        const SaveFolder saves;
        // Each game is a temporary and ends with its statement, so the first is gone before the
        // second reads the same folder.
        EXPECT_TRUE(MenuRewards(saves.path).Get<DailyBonusProvider>().TryClaimReward());
        EXPECT_FALSE(MenuRewards(saves.path).Get<DailyBonusProvider>().IsAvailableNextReward());
    }

    TEST(MenuRewards, TheWheelPaysWhatItShows)
    {
        MenuRewards menu;
        auto& apples = menu.game.GetContainer().Resolve<IApplesHolder>();
        const int before = apples.GetGoldenApplesCount();
        menu.Press("Wheel of fortune");
        menu.WaitFor("Spin");
        menu.Step(40);
        menu.TakePicture("Wheel");
        menu.Press("Spin");
        menu.Step(120);
        menu.TakePicture("WheelTurns");
        menu.Step(240);
        menu.TakePicture("WheelWon");
        EXPECT_GE(apples.GetGoldenApplesCount(), before);
    }

    TEST(MenuRewards, EscapeShowsWhatTheWheelWouldHaveBrought)
    {
        MenuRewards menu;
        menu.Get<WheelOfFortuneModel>().CheatWinIndex = 1;
        menu.Press("Wheel of fortune");
        menu.Press("Spin");
        menu.Step(30);
        menu.Key("Escape");
        menu.WaitFor("Take it");
        // The first Escape closes the wheel but leads to the prize in a window of its own; the
        // second closes that one, and the menu is back.
        EXPECT_FALSE(menu.Sees("Other prizes")) << "the wheel is closed";
        menu.Key("Escape");
        menu.WaitUntilGone("Take it");
        menu.Step(30);
        EXPECT_TRUE(menu.Sees("Play"));
    }

    TEST(MenuRewards, TheReelOffersItsFreeRollFirst)
    {
        Journey level("TestScene");
        level.Step(30);
        level.GetScene().GetContainer().Resolve<IWindowHandler>().OpenWindow(WindowType::RandomGiftSpinner);
        level.WaitFor("Roll");
        level.Step(40);
        // The first roll is free, so nothing may speak of an advert yet. After the roll the same
        // word is waited for.
        EXPECT_FALSE(level.Sees("Advert"));
        level.TakePicture("Reel");
        level.Press("Roll");
        level.Step(120);
        level.TakePicture("ReelRolls");
        level.WaitFor("Advert");
        level.Step(140);
        level.TakePicture("ReelWon");
        level.Press("Take it");
        level.WaitUntilGone("Take it");
    }

    TEST(MenuRewards, Television)
    {
        MenuRewards menu;
        menu.Press("Television");
        menu.Step(60);
        menu.TakePicture("Television");
        menu.Press("Watch");
        menu.Step(120);
        menu.TakePicture("TelevisionWatched");
    }

    // The first evenings of a new player. With keys wherever there are some, else with fingers.
    class FirstEvenings : public Journey
    {
    public:
        explicit FirstEvenings(bool hasKeys)
            : Journey("StartScene")
            , _hasKeys(hasKeys)
        {
            game.GetContainer().Resolve<SceneController>().SetTrialLevel("");
            WaitFor("Play", 900);
            Step(60);
        }
        // Both ways have to lead to the same place, so key and button are named side by side at
        // each call.
        void Choose(const std::string& key, const std::string& button) { _hasKeys ? Key(key, 2) : Press(button); }
        void Enter(const std::string& level)
        {
            WaitFor("Tap to continue", 1800);
            Choose("Space", "Tap to continue");
            WaitUntilGone("Tap to continue");
            EXPECT_EQ(GetScene().GetName(), level);
            Step(60); // a film may begin
            // A level begins either with a film, which has "Skip", or with the player's controls,
            // of which "Throw" is the sign. After the film has been skipped the controls are
            // waited for again.
            Until(
                "the level is there", [this] { return Sees("Skip") || Sees("Throw"); }, 900);
            if (Sees("Skip"))
                Press("Skip");
            WaitFor("Throw", 900);
            Step(60);
        }
        void Leave()
        {
            Choose("P", "Settings");
            Press("Leave level");
            // The way back to the menu has a loading screen to tap away too.
            WaitFor("Tap to continue", 1800);
            Choose("Space", "Tap to continue");
            WaitFor("Play", 600);
            Step(60);
        }
        void Continue(const std::string& card)
        {
            Choose("Return", "Play");
            Press("Continue");
            Step(30);
            // Without a card the menu's own choice stands.
            if (!card.empty())
                Press(card);
            Choose("Return", "Go");
        }
        // The text has to be one that only this window shows, as its disappearance is the proof
        // that the window is closed.
        void CloseWindow(const std::string& text)
        {
            Choose("Escape", "Close");
            WaitUntilGone(text);
        }
        int Apples() { return game.GetContainer().Resolve<IApplesHolder>().GetGoldenApplesCount(); }

    private:
        bool _hasKeys;
    };

    void PlayFirstEvenings(bool hasKeys)
    {
        FirstEvenings player(hasKeys);
        // A reference, not a copy: it is read again at the end, when the tutorial must be over.
        const GlobalData& global = player.game.GetContainer().Resolve<GlobalDataHolder>().Data();
        player.Choose("Return", "Play");
        player.Press("New game");
        player.Enter("Level1");
        EXPECT_TRUE(global.isTutorialActive);
        player.Leave();

        const int apples = player.Apples();
        player.Press("Day 1");
        player.Step(90);
        EXPECT_EQ(player.Apples(), apples + 30);
        player.CloseWindow("Day 1");
        player.Press("Television");
        player.Press("Watch");
        player.WaitFor("Take it", 1200);
        // 30 from the gift and 20 from the television. They are counted before "Take it" is
        // pressed, so the payment must not wait for that button.
        EXPECT_EQ(player.Apples(), apples + 50);
        player.Press("Take it");
        player.WaitUntilGone("Take it");
        player.CloseWindow("Watch");
        player.Press("Wheel of fortune");
        player.Press("Spin");
        player.WaitFor("Take it", 600);
        player.Press("Take it");

        player.Step(600);
        player.CloseWindow("Other prizes");
        player.Continue("");
        player.Enter("Level1");
        player.Leave();
        // The first time the choice was left to the menu and led to Level1; now the card is
        // pressed and leads to another level.
        player.Continue("City");
        player.Enter("ZuzeRuze");
        player.Leave();
        player.Choose("Return", "Play");
        player.Press("New game");
        // There is progress to lose by now, so the menu asks first, which it did not on the first
        // evening. The new game also starts in ZuzeRuze and without the tutorial.
        player.Press("Start anew");
        player.Enter("ZuzeRuze");
        EXPECT_FALSE(global.isTutorialActive);
    }
    TEST(MenuRewards, FirstEveningsWithFingers) { PlayFirstEvenings(false); }
    TEST(MenuRewards, FirstEveningsWithKeys) { PlayFirstEvenings(true); }
}
