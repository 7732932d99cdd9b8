/*
 * Drives the advert facade against a scripted advert service and checks what is shown, counted,
 * reported and awaited. A test sets how the service answers, or raises the service's signals
 * itself, and then lets time pass, since answers come with the frames. Tests on AdvertFacade begin
 * with the adverts initialised and an empty story; those on Adverts start earlier, because they
 * ask for consent, buy premium before the adverts are initialised, or need no advert at all.
 */
#include "game/services/analytics/AdvertEvents.h"
#include "tests/game/services/ads/Adverts.h"

namespace
{
    // Everything the facade reports, as a line each.
    struct Reports : Object,
                     IEventFactory,
                     IAdsAe::IAnalyticsHandler,
                     IAdDesignAe::IAnalyticsHandler,
                     IEventSourceAdImpressionAe::IAnalyticsHandler
    {
        // Types are told apart by their address, which works because typeId is one object for each
        // event type. The same handler pointer serves the three types of this struct, and the cast
        // says through which of its bases it is given.
        std::vector<IAnalyticsHandlerBase*> Create(const TypeId& type) override
        {
            if (&type == &typeId<IAdsAe> || &type == &typeId<IAdDesignAe>
                || &type == &typeId<IEventSourceAdImpressionAe>)
                return {static_cast<IAdsAe::IAnalyticsHandler*>(this)};
            return {};
        }
        void Handle(std::string, GAAdAction action, GAAdType type, std::string, AdPlacement placement) override
        {
            // Makes lines such as "Show/Interstitial/new_scene". The two strings are left out of
            // the line.
            Tell(Records::EnumToText(action) + "/" + Records::EnumToText(type) + "/" + Records::EnumToText(placement));
        }
        // The count follows the name without a space: the second advert of whatever kind is
        // "Any2".
        void Handle(SubEventId event, std::string count) override { Tell(Records::EnumToText(event) + count); }
        void Handle(std::string, std::string, float, std::string format, std::string) override { Tell(format); }
    };

    struct AdvertFacade : Adverts
    {
        AdvertFacade()
        {
            manager.InitializeAds();
            Pass(1);
            // Throws away what the start has told, so that a test reads its own story alone.
            Story();
        }
        // Asks for one advert and tells whether it appeared. Whatever was asked for, the banner is
        // hidden at the end, so that one call leaves none to the next.
        bool Shows(AdvertKind kind)
        {
            bool isShown = false;
            const auto number = platform.shown.Add(&internet, [&](AdvertKind shown) { isShown |= shown == kind; });
            if (kind == AdvertKind::Interstitial)
                manager.ShowInterstitial(AdPlacement::main_menu);
            else if (kind == AdvertKind::Rewarded)
                manager.ShowRewarded(AdPlacement::main_menu, RewardedState::Save);
            else
                manager.ShowBanner(AdPlacement::main_menu, AdPosition::Center);
            Pass(2);
            // A banner also counts when the manager says that it is up. This must be asked before
            // HideBanner.
            isShown |= kind == AdvertKind::Banner && manager.IsShowBanner();
            manager.HideBanner();
            // The listener holds references to locals of this call, so it must go before they do.
            platform.shown.Remove(&internet, number);
            return isShown;
        }
        std::string Shown()
        {
            // C++ leaves open which of the three is tried first, but the letters stand in the
            // order R, I, B all the same.
            return std::string(Shows(AdvertKind::Rewarded) ? "R" : "") + (Shows(AdvertKind::Interstitial) ? "I" : "")
                + (Shows(AdvertKind::Banner) ? "B" : "");
        }
    };

    TEST_F(AdvertFacade, EachGateRefusesWhatItIsFor)
    {
        // These are the values that the configuration hands out. A change to them needs Arrive()
        // to be noticed, while the session, the premium and the internet below work without it.
        AdsConfig& config = configuration.adverts;
        EXPECT_EQ(Shown(), "RIB");
        config.showBanner = false;
        configuration.Arrive();
        EXPECT_EQ(Shown(), "RI");
        config.showBanner = true;
        config.adsBehaviour = AdsBehaviour::IosRequirement;
        configuration.Arrive();
        EXPECT_EQ(Shown(), "R") << "no level has been played yet";
        Get<SessionDataHolder>().Data().isGameplayLoaded = true;
        EXPECT_EQ(Shown(), "RIB");
        // The list stops the interstitial and the banner but not the rewarded advert, which the
        // player asks for himself.
        config.blackListPlacements = {"main_menu"};
        configuration.Arrive();
        EXPECT_EQ(Shown(), "R");
        // Names must match whole and in their case: "Main_menu" differs by a capital and "main" is
        // only the beginning, so neither stops main_menu.
        config.blackListPlacements = {"Main_menu", "main"};
        configuration.Arrive();
        EXPECT_EQ(Shown(), "RIB");
        Get<PremiumHolder>().SetNoAds(true);
        EXPECT_EQ(Shown(), "R");
        internet.isOnline = false;
        EXPECT_EQ(Shown(), "");
        // A refused request must not leave the facade believing that an advert is on, which would
        // keep the next one out.
        EXPECT_FALSE(manager.IsShowInterstitial() || manager.IsShowRewarded());
    }

    TEST_F(AdvertFacade, AnInterstitialThatNeverAppearsHoldsNobody)
    {
        platform.showing = ServiceAnswer::Never;
        const auto missing = manager.ShowInterstitialAsync(AdPlacement::new_scene);
        EXPECT_TRUE(manager.ShowInterstitialAsync(AdPlacement::new_scene).IsDone()) << "one at a time";
        // The limit for an advert that doesn't appear lies between these two waits: the task still
        // runs after 9 seconds and has ended with false after 12.
        Pass(9);
        EXPECT_FALSE(missing.IsDone());
        Pass(3);
        ASSERT_TRUE(missing.IsDone());
        EXPECT_FALSE(missing.GetOutcome()->Take());
        for (const ServiceAnswer answer : {ServiceAnswer::Failure, ServiceAnswer::Success})
        {
            platform.showing = answer;
            const auto next = manager.ShowInterstitialAsync(AdPlacement::new_scene);
            Pass(1);
            ASSERT_TRUE(next.IsDone());
            EXPECT_EQ(next.GetOutcome()->Take(), answer == ServiceAnswer::Success);
        }
        // Of the four requests, the silent one, the one turned away, the failed one and the shown
        // one, only the last counts.
        EXPECT_EQ(manager.InterstitialShowedCount(), 1);
    }

    TEST_F(AdvertFacade, WhatLoadsInTheBackgroundEndsNoRewardedAdvert)
    {
        // Traces two adverts: the first pays and gives the one reward, the second is refused and
        // gives the one interruption. The failed loading is raised while the first is on and must
        // not end it.
        int failures = 0, interruptions = 0, rewards = 0;
        manager.OnRewardedLoadFailed.Add(&internet, [&] { ++failures; });
        manager.OnRewardedInterstitialRewardInterrupted.Add(&internet, [&] { ++interruptions; });
        manager.OnRewardedInterstitialRewardReceived.Add(&internet, [&] { ++rewards; });
        manager.OnRewardedVideoRewardReceived.Add(&internet, [&] { ADD_FAILURE() << "of the other kind"; });
        manager.ShowRewardedInterstitial(AdPlacement::player_reborn, RewardedState::Reborn);
        manager.ShowRewarded(AdPlacement::save_game, RewardedState::Save); // must not take its reward
        platform.failedToLoad.Raise(AdvertKind::Rewarded, 3, "no advert");
        EXPECT_TRUE(manager.IsShowRewarded());
        Pass(1);
        // Still the state of the first request; the one turned away would have left Save here.
        EXPECT_EQ(manager.RewardedState, RewardedState::Reborn);
        platform.showing = ServiceAnswer::Refusal;
        manager.ShowRewardedInterstitial(AdPlacement::player_reborn, RewardedState::Reborn);
        Pass(1);
        EXPECT_EQ(failures, 1);
        EXPECT_EQ(rewards, 1);
        EXPECT_EQ(interruptions, 1);
    }

    TEST_F(AdvertFacade, GreetsThePlayerOnce)
    {
        std::string shown;
        platform.shown.Add(&internet, [&](AdvertKind kind) { shown += kind == AdvertKind::AppOpen ? "O" : "I"; });
        // Starts a greeting, waits and gives the letters of what was shown meanwhile, or "waits"
        // if the greeting hasn't ended by then.
        const auto greet = [&](bool instant, int seconds)
        {
            shown.clear();
            const auto greeting = manager.TryShowAppOpenAd(instant);
            Pass(seconds);
            return greeting.IsDone() ? shown : "waits";
        };
        configuration.adverts.showInterstitial = false;
        configuration.Arrive();
        EXPECT_EQ(greet(true, 1), "") << "nothing is loaded, and no interstitial may take its place";
        platform.loading = ServiceAnswer::Never;
        manager.LoadAppOpenAd();
        EXPECT_EQ(greet(true, 1), "waits");
        // With the second inside greet this makes 4, more than the appOpenShowTimeout of 3, so the
        // advert below loads after the limit.
        Pass(3);
        platform.loading = ServiceAnswer::Success;
        platform.loaded.Raise(AdvertKind::AppOpen); // late, and it has gone again
        EXPECT_EQ(greet(false, 1), "O");
        EXPECT_EQ(greet(false, 1), "");
    }

    TEST_F(AdvertFacade, AnInterstitialGreetsWhereNothingElseIsReady)
    {
        int shown = 0;
        platform.shown.Add(&internet, [&](AdvertKind kind) { shown += kind == AdvertKind::Interstitial ? 1 : 0; });
        // Two greetings, an instant one and a patient one, bring a single interstitial between
        // them.
        manager.TryShowAppOpenAd(true);
        Pass(1);
        manager.TryShowAppOpenAd(false);
        Pass(5);
        EXPECT_EQ(shown, 1);
        EXPECT_EQ(manager.InterstitialShowedCount(), 1);
    }

    TEST_F(AdvertFacade, ReportsWhatBecameOfEachAdvert)
    {
        Reports reports;
        Get<AnalyticProvider>().Add({&reports});
        manager.ShowInterstitial(AdPlacement::new_scene);
        Pass(1);
        // The counts come before the show itself. The Loaded at the end already names no
        // placement, unlike the lines before it.
        EXPECT_EQ(Story(),
            "Interstitial1 Any1 Show/Interstitial/new_scene INTERSTITIAL RewardReceived/Interstitial/new_scene "
            "Loaded/Interstitial/undefined");
        manager.ShowBanner(AdPlacement::exitPopup, AdPosition::Bottom);
        Pass(1);
        // Each kind has a count of its own, which starts at 1, while Any runs on through the
        // kinds: Any1, Any2, Any3.
        EXPECT_EQ(Story(), "Banner1 Any2 Loaded/Banner/exitPopup BANNER");
        manager.ShowRewarded(AdPlacement::save_game, RewardedState::Save);
        Pass(1);
        EXPECT_EQ(Story(),
            "Reward1 Any3 Show/RewardedVideo/save_game REWARDED_VIDEO RewardReceived/RewardedVideo/save_game "
            "Loaded/RewardedVideo/undefined");
        platform.clicked.Raise(AdvertKind::AppReturn);
        EXPECT_EQ(Story(), "Clicked/AppReturn/undefined");
        configuration.adverts.analyticsEnabled = false;
        configuration.Arrive();
        manager.ShowInterstitial(AdPlacement::new_scene);
        Pass(1);
        EXPECT_EQ(Story(), "");
        EXPECT_EQ(manager.InterstitialShowedCount(), 2) << "it counts, all the same";
    }

    TEST_F(Adverts, TellsTheServiceWhatThePlayerAnswered)
    {
        platform.isConsentRequired = true;
        // Success comes first, so that the refusal after it has a consent to take back.
        for (const ServiceAnswer answer : {ServiceAnswer::Success, ServiceAnswer::Refusal, ServiceAnswer::Failure})
        {
            platform.consent = answer;
            const auto asked = manager.TryShowConsentFlow();
            Pass(1);
            const bool hasAgreed = answer == ServiceAnswer::Success;
            EXPECT_EQ(asked.GetOutcome()->Take() == ConsentFlowShowStatus::Showed, hasAgreed);
            EXPECT_EQ(platform.HasUserConsent(), hasAgreed);
        }
        Log::TakeProblems();
    }

    TEST_F(Adverts, WhoHasBoughtHimselfFreeComesBackToTheGameAtOnce)
    {
        int shown = 0;
        platform.shown.Add(&internet, [&](AdvertKind) { ++shown; });
        // Returns to the game once and gives the number of adverts this brought, setting the
        // counter back to 0 for the next return.
        const auto comeBack = [&]
        {
            platform.ReturnToGame();
            Pass(1);
            return std::exchange(shown, 0);
        };
        PremiumHolder& premium = Get<PremiumHolder>();
        premium.BuyPremiumDay(1);
        manager.InitializeAds();
        EXPECT_EQ(comeBack(), 0);
        premium.BuyPremiumDay(0); // in place of the day that was left
        EXPECT_EQ(comeBack(), 1);
        // So many days lie beyond any date that can be kept; the premium must last and not wrap
        // round into the past.
        premium.BuyPremiumDay(std::numeric_limits<int>::max()); // dates have an end
        EXPECT_EQ(comeBack(), 0);
        // Takes the days away first, to show that SetNoAds is enough by itself.
        premium.BuyPremiumDay(0);
        premium.SetNoAds(true);
        EXPECT_EQ(comeBack(), 0);
    }

    TEST_F(Adverts, PremiumLastsToTheLastMoment)
    {
        run.loop.isScripted = true;
        PremiumHolder& premium = Get<PremiumHolder>();
        EXPECT_FALSE(premium.NoAds());
        premium.BuyPremiumDay(5);
        // Replaces the five days and isn't added to them, so the premium ends after 24 * 3600 =
        // 86400 seconds: it holds at 86399 and is over at 86400.
        premium.BuyPremiumDay(1);
        run.loop.SkipFrame(24 * 3600 - 1);
        EXPECT_TRUE(premium.NoAds());
        run.loop.SkipFrame(1);
        EXPECT_FALSE(premium.NoAds());
    }
}
