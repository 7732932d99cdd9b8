#include "engine/platform/AdvertPlatform.h"
#include "engine/platform/CloudPlatform.h"
#include "engine/render/Screen.h"
#include "engine/texts/Localisation.h"
#include "game/core/flow/SceneController.h"
#include "game/core/pause/TimeManager.h"
#include "game/data/records/ApplesHolder.h"
#include "game/data/records/GlobalDataHolder.h"
#include "game/inventory/ItemType.h"
#include "game/levels/earth/spaceport/EnergyCells.h"
#include "game/levels/space/ui/RebornOpenDataLevel4.h"
#include "game/menu/GiftSpinnerController.h"
#include "game/menu/tv/QuillonTvDataHolder.h"
#include "game/menu/wheel/WheelOfFortuneModel.h"
#include "game/quests/engine/QuestTaskStatusHolder.h"
#include "game/quests/journal/DetectiveWindow.h"
#include "game/services/AdsConfig.h"
#include "game/services/ads/AdMediationManager.h"
#include "game/services/ads/AdvertPicture.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/hud/HudHandler.h"
#include "game/ui/level/RebornOpenData.h"
#include "game/ui/level/SaveGamePopupOpenData.h"
#include "tests/ChangedContent.h"
#include "tests/ContentFolder.h"
#include "tests/game/levels/space/PilotJourney.h"
#include "tests/journeys/LevelJourney.h"
#include "tests/journeys/MainRoad.h"

namespace
{
    // What the advert service and remote configuration are told, until the test ends.
    struct Told
    {
        explicit Told(bool hasAllKinds)
        {
            AdsConfig config;
            config.correctParseMarker = config.analyticsEnabled = true;
            config.showInterstitial = config.showBanner = hasAllKinds;
            config.showAppOpenAd = config.showAppReturnAd = config.appReturnAdsEnabled = hasAllKinds;
            config.enableSelectAdMode = hasAllKinds;
            config.selectAdModeProductId = "free_of_adverts";
            config.disableAdsPopupPeriod = hasAllKinds ? 1 : 0;
            config.appOpenShowTimeout = 2;
            config.preAdDelay = 1;
            config.level3Ads.afterEnergyCellsCount = 2;
            CloudPlatform::Current().remoteValues["AdsConfig"] = Records::ToText(config);
        }
        ~Told()
        {
            CloudPlatform::Current().remoteValues.clear();
            adverts.showing = adverts.loading = ServiceAnswer::Success;
        }
        AdvertPlatform& adverts = AdvertPlatform::Current();
    };

    template <class T>
    T& Get(Journey& journey)
    {
        return journey.GetScene().GetContainer().Resolve<T>();
    }

    // A place that offers something for an advert.
    struct Offer
    {
        std::string name, button;
        std::function<void()> open; // again, when it has closed
        std::function<int()> given; // so much of it
        int gain = 1;
        int patience = 90; // frames until he asks again
    };

    // Refused, failed, closed early, without an answer: nothing is given, and he can ask again. Then it is paid, once.
    void TryEachAnswer(Journey& journey, const Offer& offer)
    {
        SCOPED_TRACE(offer.name);
        AdvertPlatform& platform = AdvertPlatform::Current();
        auto& manager = journey.game.GetContainer().Resolve<AdMediationManager>();
        manager.secondsOfSilence = 2;
        struct Answer
        {
            ServiceAnswer loading, showing;
        };
        const Answer answers[] = {{ServiceAnswer::Failure, ServiceAnswer::Success},
            {ServiceAnswer::Success, ServiceAnswer::Failure}, {ServiceAnswer::Success, ServiceAnswer::Refusal},
            {ServiceAnswer::Success, ServiceAnswer::Never}, {ServiceAnswer::Success, ServiceAnswer::Success}};
        for (const Answer& answer : answers)
        {
            platform.loading = answer.loading;
            platform.showing = answer.showing;
            offer.open();
            const int before = offer.given();
            journey.Press(offer.button);
            journey.Until("the advert is over", [&] { return !manager.IsShowRewarded(); });
            const bool isPaid = answer.loading == ServiceAnswer::Success && answer.showing == ServiceAnswer::Success;
            if (isPaid)
                journey.Until(offer.name + " is given", [&] { return offer.given() != before; });
            journey.Step(offer.patience);
            EXPECT_EQ(offer.given() - before, isPaid ? offer.gain : 0)
                << int(answer.loading) << " " << int(answer.showing);
        }
    }

    class EachAdvert : public testing::TestWithParam<bool>
    {
    protected:
        Told told{GetParam()};
    };
    INSTANTIATE_TEST_SUITE_P(Kinds, EachAdvert, testing::Bool(),
        [](const auto& given) { return std::string(given.param ? "All" : "RewardedOnly"); });

    TEST_P(EachAdvert, InALevelPaysOnceWhenItWasWatched)
    {
        PlayerJourney journey;
        auto& windows = journey.Get<IWindowHandler>();
        auto& apples = journey.game.GetContainer().Resolve<IApplesHolder>();
        const auto opens = [&](WindowType type, std::any data = {})
        {
            return [&journey, &windows, type, data]
            {
                if (windows.IsOpenOrOpening(type))
                    return;
                windows.OpenWindow(type, data);
                journey.Until("it is open", [&] { return windows.IsOpen(type); });
                journey.Step(60);
            };
        };
        const auto balance = [&] { return apples.GetGoldenApplesCount(); };
        const auto close = [&](WindowType type)
        {
            windows.CloseWindow(type);
            journey.Until("time runs", [&] { return !journey.game.GetContainer().Resolve<TimeManager>().IsPause(); });
        };

        TryEachAnswer(journey,
            {"a save", "Save", opens(WindowType::SaveGamePopup, SaveGamePopupOpenData{AdsType::Rewarded, 0, 0, 5, {}}),
                balance, 50});
        TryEachAnswer(journey, {"apples", "Free", opens(WindowType::Shop), balance, 40});
        close(WindowType::Shop);
        auto& reel = journey.Get<GiftSpinnerController>();
        reel.UpdateFreeSpinTime(); // the free roll comes first
        int rolls = 0;
        TryEachAnswer(journey, {"a gift", "Advert", opens(WindowType::RandomGiftSpinner), [&] {
                                    return rolls + (reel.HasGift() ? 1 : 0);
                                }});
        journey.Step(600); // it rolls
        journey.Press("Take it");
        journey.Step(60);
        TryEachAnswer(journey,
            {"his life", "Advert", opens(WindowType::PopupReborn, RebornOpenData()),
                [&] { return windows.IsOpenOrOpening(WindowType::PopupReborn) ? 0 : 1; }, 1, 20});
        EXPECT_FALSE(windows.IsOpenOrOpening(WindowType::ScreenBlocker)) << "the level goes on";
    }

    TEST_P(EachAdvert, ForAHintPaysOnceWhenItWasWatched)
    {
        constexpr const char* hint = "Flies well. Whoever is hit by it looks the other way.";
        for (const bool isReminder : {true, false})
        {
            PlayerJourney journey;
            auto& windows = journey.Get<IWindowHandler>();
            journey.Until("there is a task", [&] { return journey.Get<QuestTaskStatusHolder>().Contains(9001); });
            const auto remind = [&]
            {
                if (!windows.IsOpenOrOpening(WindowType::QuestHintPopup))
                    windows.OpenWindow(WindowType::QuestHintPopup);
                journey.WaitFor("Need a hint?");
                journey.Step(30);
            };
            const auto read = [&]
            {
                if (windows.IsOpenOrOpening(WindowType::DetectiveWindow))
                    return;
                journey.Key("J");
                journey.Until("the journal is open", [&] { return windows.IsOpen(WindowType::DetectiveWindow); });
                journey.Find<DetectiveWindowView>().SelectNpc(NpcType::Rovere);
                journey.Press("Show quests");
                journey.WaitFor("Need a hint?");
                journey.Step(30);
            };
            const auto given = [&] { return journey.Sees(hint) ? 1 : 0; };
            if (isReminder)
                TryEachAnswer(journey, {"a hint", "Hint", remind, given});
            else
                TryEachAnswer(journey, {"a hint of the journal", "Hint for an advert", read, given});
        }
    }

    TEST_P(EachAdvert, InTheMenuPaysOnceWhenItWasWatched)
    {
        Journey journey("DuziZireVaro");
        journey.WaitFor("Play", 900);
        journey.Step(240); // he is greeted
        auto& wheel = Get<WheelOfFortuneModel>(journey);
        auto& television = Get<QuillonTvDataHolder>(journey);
        journey.Press("Wheel of fortune");
        journey.WaitFor("Spin");
        journey.Press("Spin");
        journey.WaitFor("You won!", 900);
        journey.Press("Take it");
        journey.Until(
            "the wheel rests", [&] { return wheel.WinSectors().empty(); }, 1800);
        int before = 0;
        TryEachAnswer(journey,
            {"time", "Sooner", [&] { before = wheel.SecondsLeft(); },
                [&] { return before - wheel.SecondsLeft() > 600 ? 1 : 0; }});
        Get<IWindowHandler>(journey).CloseWindow(WindowType::WheelOfFortune);
        journey.Step(30);
        journey.Press("Television");
        journey.Step(60);
        TryEachAnswer(journey,
            {"a gift of the television", "Watch", [&] { journey.Step(70); },
                [&] { return television.AmountWatchedVideos(); }});
    }

    TEST_P(EachAdvert, OfTheTabletFindsCellsOnlyWhenItWasWatched)
    {
        LevelJourney journey("Level3");
        auto& windows = journey.Get<IWindowHandler>();
        journey.Get<HudHandler>().AlienTabletActiveSet(true);
        const auto open = [&]
        {
            if (windows.IsOpen(WindowType::AlienTablet))
                return;
            journey.Press("Tablet");
            journey.Until("the tablet is up", [&] { return windows.IsOpen(WindowType::AlienTablet); });
            journey.Step(10);
        };
        TryEachAnswer(journey,
            {"the cells' light", "Find cells", open, [&] { return windows.IsOpen(WindowType::AlienTablet) ? 0 : 1; }});
    }

    TEST_P(EachAdvert, MendsTheShipOnlyWhenItWasWatched)
    {
        PilotJourney flight;
        auto& windows = flight.Get<IWindowHandler>();
        flight.holder.SetCurrentHealth(0);
        flight.WaitFor("Leave");
        TryEachAnswer(flight,
            {"the ship", "Advert", [] {}, [&] { return windows.IsOpen(WindowType::PopupRebornLevel4) ? 0 : 1; }, 1,
                20});
        EXPECT_GT(flight.holder.CurrentHealth(), 0);
        flight.holder.SetCurrentHealth(0); // soon again
        flight.WaitFor("Leave");
        flight.Press("Advert");
        flight.Until("it is mended", [&] { return flight.holder.CurrentHealth() > 0; });
    }

    // The variants show an advert by themselves when the time is up, and offer each only once: he is caught anew.
    void TryEachTime(Journey& journey, IWindowHandler& windows, WindowType type, const std::any& data)
    {
        const auto catchHim = [&, type, data]
        {
            if (windows.IsOpen(type))
                windows.CloseWindow(type);
            journey.Until("it is closed", [&] { return !windows.IsOpenOrOpening(type); });
            windows.OpenWindow(type, data);
            journey.Until("it is open", [&] { return windows.IsOpen(type); });
        };
        TryEachAnswer(journey,
            {ToString(type), "Advert", catchHim, [&windows, type] { return windows.IsOpenOrOpening(type) ? 0 : 1; }, 1,
                20});
    }

    TEST_P(EachAdvert, OfTheVariantsRevivesOnceWhenItWasWatched)
    {
        {
            ContentFolder content;
            content.TakeGame();
            const std::string list = "settings/windows/LevelWindows.json";
            content.Write(list, ChangedContent(list, R"("Name": "PopupReborn")", R"("Name": "PopupRebornV2")"));
            PlayerJourney journey;
            TryEachTime(journey, journey.Get<IWindowHandler>(), WindowType::PopupReborn, RebornOpenData());
        }
        PilotJourney flight;
        flight.holder.SetCurrentHealth(0);
        flight.WaitFor("Leave");
        flight.Get<IWindowHandler>().CloseWindow(WindowType::PopupRebornLevel4);
        TryEachTime(flight, flight.Get<IWindowHandler>(), WindowType::PopupRebornLevel4V2, RebornOpenDataLevel4());
    }

    TEST_P(EachAdvert, ForARevivalCanRunWhileTheGameEnds)
    {
        told.adverts.showing = ServiceAnswer::Never;
        const auto watch = [](Journey& journey)
        {
            journey.Press("Advert");
            journey.Until(
                "it runs", [&] { return journey.game.GetContainer().Resolve<AdMediationManager>().IsShowRewarded(); });
        };
        {
            PlayerJourney journey;
            journey.Get<IWindowHandler>().OpenWindow(WindowType::PopupReborn, RebornOpenData());
            watch(journey);
        }
        PilotJourney flight;
        flight.holder.SetCurrentHealth(0);
        watch(flight);
    }

    TEST_P(EachAdvert, OfTheTabbedWindowMakesAGhostOnceWhenItWasWatched)
    {
        Journey journey("DrumScene");
        journey.Step(30);
        auto& windows = Get<IWindowHandler>(journey);
        const auto& scenes = Get<SceneController>(journey);
        windows.OpenWindow(WindowType::Difficulty);
        journey.Until("it is open", [&] { return windows.IsOpen(WindowType::Difficulty); });
        journey.Step(60);
        journey.Press("Ghost");
        TryEachAnswer(journey,
            {"a game as a ghost", "Play as a ghost", [&] { journey.Step(30); },
                [&, before = scenes.ActiveLevelName()] { return scenes.ActiveLevelName() == before ? 0 : 1; }, 1, 20});
    }

    // From the start through a level into the menu, with every kind of advert in the way: shown, failing, and silent.
    TEST(AllAdverts, LetThePlayerThrough)
    {
        const Told told(true);
        for (const ServiceAnswer answer : {ServiceAnswer::Success, ServiceAnswer::Failure, ServiceAnswer::Never})
        {
            SCOPED_TRACE(int(answer));
            told.adverts.showing = answer;
            Journey journey("StartScene");
            auto& facade = journey.game.GetContainer().Resolve<IAdvertisementHandler>();
            auto& global = journey.game.GetContainer().Resolve<GlobalDataHolder>();
            std::string shown;
            Object listener;
            told.adverts.shown.Add(
                &listener, [&](AdvertKind kind) { shown += kind == AdvertKind::AppOpen ? "O" : "I"; });
            const bool areShown = answer == ServiceAnswer::Success;
            const auto goOn = [&]
            {
                journey.Press("Tap to continue");
                journey.WaitUntilGone("Tap to continue", 700); // ten seconds for an advert that doesn't come
            };
            journey.WaitFor("No more adverts, for ever", 600);
            journey.Step(40);
            EXPECT_FALSE(global.Data().selectAdModeShowedAtLaunch);
            journey.Press("Close");
            journey.WaitFor("Play", 1200);
            EXPECT_TRUE(global.Data().selectAdModeShowedAtLaunch);
            EXPECT_EQ(shown, areShown ? "O" : "");

            LoadLevel(journey, "New game");
            EXPECT_TRUE(facade.IsShowBanner());
            goOn();
            journey.Until(
                "he is in the level", [&] { return !facade.IsShowInterstitial(); }, 900);
            EXPECT_FALSE(facade.IsShowBanner());
            EXPECT_EQ(facade.InterstitialShowedCount(), areShown ? 1 : 0);
            if (areShown)
            {
                journey.WaitFor("1 day without adverts");
                journey.Step(40);
                journey.TakePicture("DisableAds");
                journey.Press("Close");
                journey.WaitUntilGone("1 day without adverts");
            }
            journey.game.GetContainer().Resolve<SceneController>().LoadMainMenu();
            journey.WaitFor("Tap to continue", 900);
            goOn();
            journey.WaitFor("Play", 900);
            journey.Step(60);
            EXPECT_EQ(shown, areShown ? "OII" : "");
        }
    }

    TEST(AllAdverts, AreCountedInAtTheShipsStation)
    {
        const Told told(true);
        LevelJourney journey("Level3");
        journey.LeaveInPeace();
        auto& facade = journey.game.GetContainer().Resolve<IAdvertisementHandler>();
        const auto charge = [&](std::initializer_list<const char*> cells)
        {
            for (const char* cell : cells)
                journey.Own(cell);
            journey.Use(journey.Find("station"));
            journey.Step(30);
        };
        charge({"PortCellBody"});
        facade.ShowInterstitial(AdPlacement::new_scene);
        journey.Until("it is over", [&] { return !facade.IsShowInterstitial(); });
        journey.WaitFor("1 day without adverts");
        journey.Press("Close");
        journey.WaitUntilGone("1 day without adverts");
        charge({"PortCellMouth"});
        journey.WaitFor("An advert starts in 1", 60);
        journey.Until("it is shown", [&] { return facade.InterstitialShowedCount() == 2; });
    }

    // Adverts with a picture, as in a window.
    struct Viewer : PlayerJourney
    {
        Viewer() { AdvertPlatform::Current().ShowOn(picture); }
        AdvertPicture& picture = game.GetContainer().Resolve<AdvertPicture>();
        long Frame() { return game.GetLoop().GetClock().frame; }
    };

    TEST(AdvertPicture, PaysAfterTenSecondsAndNothingWhenItIsClosedEarlier)
    {
        Viewer viewer;
        auto& apples = viewer.game.GetContainer().Resolve<IApplesHolder>();
        const auto watch = [&](int wait)
        {
            viewer.Step(60);
            viewer.Get<IWindowHandler>().OpenWindow(
                WindowType::SaveGamePopup, SaveGamePopupOpenData{AdsType::Rewarded, 0, 0, 5, {}});
            viewer.Press("Save");
            viewer.WaitFor("Close without reward");
            const long frame = viewer.Frame();
            viewer.Step(wait);
            EXPECT_EQ(viewer.Frame(), frame) << "the game stands still";
        };
        const int before = apples.GetGoldenApplesCount();
        watch(500);
        viewer.Press("Close without reward");
        viewer.WaitFor("Try again later");
        watch(60);
        viewer.Key("Escape", 5);
        viewer.WaitFor("Try again later");
        EXPECT_FALSE(viewer.Sees("Quit Zanthor?")) << "the key was meant for the advert";
        EXPECT_EQ(apples.GetGoldenApplesCount(), before);
        watch(590);
        viewer.WaitFor("Saved");
        EXPECT_EQ(apples.GetGoldenApplesCount(), before + 50);
    }

    // PICTURES=1 ./test AdvertPicture: small, large and dark things, in short, long and leftward words, on the smallest
    // and the largest screen.
    TEST(AdvertPicture, Pictures)
    {
        if (std::getenv("PICTURES") == nullptr)
            GTEST_SKIP();
        Viewer viewer;
        for (const auto& [width, height] : {std::pair(1024, 768), {3840, 2160}})
            for (const std::string language : {"English", "German", "Arabic"})
                for (const ItemType type : {ItemType::Battery, ItemType::FireworksBox, ItemType::Magnet})
                {
                    Screen::SetSize(width, height);
                    Localisation::SetLanguage(language);
                    viewer.picture.advertised = type;
                    viewer.picture.Open(AdvertKind::Rewarded);
                    viewer.picture.Advance(3.4);
                    AdvertPlatform::Current().SetBanner(type == ItemType::Magnet);
                    viewer.Step(2);
                    viewer.TakePicture("Advert" + std::to_string(height) + language + std::to_string(int(type)));
                    viewer.picture.Close();
                    viewer.Step(2);
                    if (type == ItemType::Magnet)
                        viewer.TakePicture("Banner" + std::to_string(height) + language);
                }
        Screen::SetSize(1280, 720);
        Localisation::SetLanguage("English");
    }
}
