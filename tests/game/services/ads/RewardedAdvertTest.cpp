/*
 * Asks for rewarded adverts on behalf of a window and checks when a request is paid, refused or
 * left waiting. A request is a task that ends with true if the advert has paid; the tests script
 * the service's answers, let time pass and read the outcome. A payment that finds nobody waiting
 * is kept for a later request.
 */
#include "game/services/ads/RewardedAdvert.h"
#include "tests/game/services/ads/Adverts.h"

namespace
{
    struct RewardedAdverts : Adverts
    {
        RewardedAdverts() { manager.InitializeAds(); }
        Task<bool> Watch(AdPlacement placement = AdPlacement::save_game)
        {
            return advert.Watch(*window, placement, RewardedState::Save);
        }
        // Only a finished task has an outcome to take; one that still runs counts as unpaid.
        static bool IsPaid(const Task<bool>& task) { return task.IsDone() && task.GetOutcome()->Take(); }

        RewardedAdvert advert{manager, configuration};
        // Held by pointer so that a test can destroy the window that asked while its advert is on.
        std::unique_ptr<Object> window = std::make_unique<Object>();
    };

    TEST_F(RewardedAdverts, AnswerOnceWhetherTheyHavePaid)
    {
        internet.isOnline = false;
        EXPECT_TRUE(Watch().IsDone()) << "refused without internet";
        internet.isOnline = true;

        // Success must come last: it starts the rest of the place, during which further requests
        // would be refused.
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
        // As long as adsWatchCountDownSec, so the rest is over; the advert just started for
        // detective_hint ends meanwhile too.
        Pass(100);
        EXPECT_FALSE(Watch().IsDone());
    }

    TEST_F(RewardedAdverts, MayFollowEachOtherWhereNothingIsToBeGained)
    {
        // These places have no rest: the second request comes 3 seconds after the first, far
        // within the 100, and is paid.
        for (const AdPlacement each : {AdPlacement::player_reborn, AdPlacement::find_energy_cells,
                 AdPlacement::RandomReward, AdPlacement::ghost_mode})
            for (int i = 0; i < 2; ++i)
            {
                const auto watched = Watch(each);
                Pass(3);
                EXPECT_TRUE(IsPaid(watched)) << Records::EnumToText(each) << " " << i;
            }
    }

    TEST_F(RewardedAdverts, ThatPayTooLateArePaidWithTheNextRequest)
    {
        platform.showing = ServiceAnswer::Never;
        const auto silent = Watch();
        // The limit lies between the two waits: the request still runs after 59 seconds and has
        // ended unpaid after 74.
        Pass(59);
        EXPECT_FALSE(silent.IsDone());
        Pass(15);
        EXPECT_TRUE(silent.IsDone() && !IsPaid(silent));
        EXPECT_FALSE(manager.IsShowRewarded());
        // The service reports the payment after the request has been given up, so it goes to the
        // next one, which needs no frame to be paid.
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
}
