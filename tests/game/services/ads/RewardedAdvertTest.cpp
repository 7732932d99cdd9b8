#include "game/services/ads/RewardedAdvert.h"
#include "game/services/ads/AdMediationManager.h"
#include "game/ui/shell/InternetCheckerController.h"

#include <gtest/gtest.h>

namespace
{
    struct Internet : IInternetStatus
    {
        bool HasInternet() const override { return isOnline; }
        bool isOnline = true;
    };

    TEST(RewardedAdvert, AnswersOnceWhetherItHasPaid)
    {
        FrameLoop loop;
        AdvertPlatform platform;
        Internet internet;
        AdMediationManager manager(internet, platform);
        RewardedAdvert advert(manager);
        advert.secondsOfSilence = 3;
        const auto watch = [&] { return advert.Watch(AdPlacement::save_game, RewardedState::Save); };
        const auto isPaid = [](const Task<bool>& task) { return task.IsDone() && task.GetOutcome()->Take(); };

        EXPECT_TRUE(watch().IsDone()) << "refused before the service has started";
        manager.InitializeAds();
        internet.isOnline = false;
        EXPECT_TRUE(watch().IsDone()) << "refused without internet";
        internet.isOnline = true;

        for (const ServiceAnswer answer :
            {ServiceAnswer::Refusal, ServiceAnswer::Success, ServiceAnswer::Failure, ServiceAnswer::Success})
        {
            platform.showing = answer;
            const auto first = watch();
            const auto second = watch();
            EXPECT_FALSE(first.IsDone());
            EXPECT_TRUE(second.IsDone() && !isPaid(second)) << "one at a time";
            for (int i = 0; i < 10; ++i)
                loop.Step(0.02);
            EXPECT_TRUE(first.IsDone());
            EXPECT_EQ(isPaid(first), answer == ServiceAnswer::Success);
        }

        platform.showing = ServiceAnswer::Never;
        const auto silent = watch();
        for (int i = 0; i < 10; ++i)
            loop.Step(1);
        EXPECT_TRUE(silent.IsDone() && !isPaid(silent));
    }
}
