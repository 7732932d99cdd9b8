#include "game/services/ads/RewardedAdvert.h"
#include "game/data/configuration/ConfigHolderBase.h"
#include "game/services/ads/AdMediationManager.h"
#include "game/services/ads/AdsValidator.h"
#include "game/ui/shell/InternetCheckerController.h"

#include <gtest/gtest.h>

namespace
{
    struct Internet : IInternetStatus
    {
        bool HasInternet() const override { return isOnline; }
        bool isOnline = true;
    };

    struct Configuration : ZelkGroup::Configs::ConfigHolderBase
    {
        std::string GetJsonInternal(const std::string&) override
        {
            return R"({"correctParseMarker": true, "adsWatchCountDownSec": 100, "blackListPlacements": ["save_game"]})";
        }
    };

    struct Adverts : testing::Test
    {
        ~Adverts() override
        {
            manager.Vanish();
            platform.Vanish();
        }
        Task<bool> Watch(AdPlacement placement = AdPlacement::save_game)
        {
            return advert.Watch(*window, placement, RewardedState::Save);
        }
        void Pass(int seconds)
        {
            for (int i = 0; i < seconds * 5; ++i)
                loop.Step(0.2);
        }
        static bool IsPaid(const Task<bool>& task) { return task.IsDone() && task.GetOutcome()->Take(); }

        FrameLoop loop;
        AdvertPlatform platform;
        Internet internet;
        Configuration configuration;
        AdMediationManager manager{internet, {}, configuration, platform};
        RewardedAdvert advert{manager, configuration};
        std::unique_ptr<Object> window = std::make_unique<Object>();
    };

    TEST_F(Adverts, AnswerOnceWhetherTheyHavePaid)
    {
        EXPECT_TRUE(Watch().IsDone()) << "refused before the service has started";
        manager.InitializeAds();
        internet.isOnline = false;
        EXPECT_TRUE(Watch().IsDone()) << "refused without internet";
        internet.isOnline = true;

        for (const ServiceAnswer answer : {ServiceAnswer::Refusal, ServiceAnswer::Failure, ServiceAnswer::Success})
        {
            platform.showing = answer;
            const auto first = Watch();
            const auto second = Watch(AdPlacement::detective_hint);
            EXPECT_FALSE(first.IsDone());
            EXPECT_TRUE(second.IsDone() && !IsPaid(second)) << "one at a time, whoever asks";
            Pass(3);
            EXPECT_EQ(IsPaid(first), answer == ServiceAnswer::Success);
            EXPECT_FALSE(manager.IsShowRewarded());
        }
        EXPECT_TRUE(Watch().IsDone()) << "the place rests after it has paid";
        EXPECT_FALSE(Watch(AdPlacement::detective_hint).IsDone()) << "the others don't";
        Pass(100);
        EXPECT_FALSE(Watch().IsDone());
    }

    TEST_F(Adverts, ThatPayTooLateArePaidWithTheNextRequest)
    {
        manager.InitializeAds();
        platform.showing = ServiceAnswer::Never;
        const auto silent = Watch();
        Pass(59);
        EXPECT_FALSE(silent.IsDone());
        Pass(15);
        EXPECT_TRUE(silent.IsDone() && !IsPaid(silent));
        EXPECT_FALSE(manager.IsShowRewarded());
        platform.completed.Raise(AdvertKind::Rewarded);
        platform.closed.Raise(AdvertKind::Rewarded);
        EXPECT_TRUE(IsPaid(Watch()));
        EXPECT_FALSE(IsPaid(Watch())) << "once";

        platform.showing = ServiceAnswer::Success;
        Watch(AdPlacement::detective_hint);
        window = std::make_unique<Object>(); // the scene has changed meanwhile
        Pass(3);
        EXPECT_TRUE(IsPaid(Watch(AdPlacement::detective_hint)));
    }

    TEST_F(Adverts, BetweenScenesStartOnlyWhereTheyMay)
    {
        manager.InitializeAds();
        EXPECT_TRUE(manager.ShowInterstitialAsync(AdPlacement::save_game).IsDone()) << "on the black list";
        const auto shown = manager.ShowInterstitialAsync(AdPlacement::undefined);
        EXPECT_TRUE(Watch().IsDone()) << "one at a time";
        Pass(3);
        EXPECT_TRUE(IsPaid(shown));
    }
}
