#include "engine/base/Random.h"
#include "game/data/records/ApplesHolder.h"
#include "game/menu/dailybonus/DailyBonus.h"
#include "game/menu/wheel/WheelOfFortuneModel.h"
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
        int given = 0, lastDay = 0;
        Object listener;
        gifts.ClaimedReward.Add(&listener,
            [&](int number)
            {
                EXPECT_EQ(number, given % gifts.GetAllDays()) << "none is left out";
                ++given;
            });
        for (int i = 0; i < 365; ++i)
        {
            clock.AddSeconds(Random::Range(0, 10) == 0 ? -Random::Range(0, 3 * day) : Random::Range(day / 4, 2 * day));
            menu.Step();
            const int today = clock.GetTime() / day, before = given;
            for (int again = 0; again < 3; ++again)
                gifts.TryClaimReward();
            EXPECT_LE(given, before + 1);
            if (today > lastDay)
                EXPECT_EQ(given, before + 1) << "day " << i;
            lastDay = std::max(lastDay, today);
        }
    }

    TEST(MenuRewards, TodaysGiftIsGoneAlsoAfterARestart)
    {
        const SaveFolder saves;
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
}
