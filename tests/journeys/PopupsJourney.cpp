/*
 * Opens the game's popups on a running game and handles them as a player would, then checks what
 * they leave behind: the HUD, the pause, the apples, the player's state. A test reaches the window
 * handler through the container, opens a window with its data, waits for words on the screen, and
 * presses a button or a key. Callbacks in that data add to local counters, so a test can tell how
 * often a window called back. The answers of the advert and cloud services are set through their
 * Current() objects, and have to be set before the press or the check that asks for them.
 */
#include "engine/platform/AdvertPlatform.h"
#include "engine/platform/CloudPlatform.h"
#include "engine/ui/Controls.h"
#include "game/core/pause/TimeManager.h"
#include "game/data/records/ApplesHolder.h"
#include "game/data/records/SessionDataHolder.h"
#include "game/player/AlienTabletController.h"
#include "game/player/PlayerStateHolder.h"
#include "game/quests/engine/QuestTaskStatusHolder.h"
#include "game/quests/journal/QuestRewardPopup.h"
#include "game/services/InternetCheckerController.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/hud/HudHandler.h"
#include "game/ui/level/RebornOpenData.h"
#include "game/ui/level/SaveGamePopupOpenData.h"
#include "tests/ChangedContent.h"
#include "tests/ContentFolder.h"
#include "tests/journeys/LevelJourney.h"

namespace
{
    TEST(Popups, EscapeOnAPagePutsTheTabletAway)
    {
        PlayerJourney journey("MechanicsScene");
        // Counts the calls of the callback. The wait below asks for exactly 1, so a callback that
        // came twice before a check would leave it waiting until its 600 frames are over.
        int ends = 0;
        const auto raising = journey.Get<AlienTabletController>().ShowTablet("ITEM_APPLE_INFO", [&] { ++ends; });
        journey.WaitFor("Flies well. Whoever is hit by it looks the other way.", 600);
        journey.Step(30);
        journey.TakePicture("Newspaper");
        EXPECT_FALSE(journey.Get<HudHandler>().IsHudActive());
        journey.Key("Escape");
        journey.Until(
            "the tablet is down", [&] { return ends == 1; }, 600);
        EXPECT_TRUE(journey.Get<HudHandler>().IsHudActive());
        EXPECT_FALSE(journey.game.GetContainer().Resolve<TimeManager>().IsPause());
    }

    TEST(Popups, ItsKeyAndACatchPutTheTabletAway)
    {
        LevelJourney journey("Level3");
        journey.LeaveInPeace();
        auto& windows = journey.Get<IWindowHandler>();
        // The window and the object are watched apart: IsOpen says whether he reads, the object's
        // IsActive whether the tablet is still up. After the catch the window is found closed
        // first, and the object is then waited for.
        const SceneObject& tablet = journey.Get<AlienTabletData>().AlienTabletGO->GetObject();
        // Used twice, so the second reading also shows that the tablet can be raised again after
        // its key has put it away.
        const auto read = [&]
        {
            journey.Get<AlienTabletController>().ShowCharge();
            journey.Until(
                "he reads", [&] { return windows.IsOpen(WindowType::AlienTablet); }, 600);
            journey.Step(30);
        };
        read();
        journey.Key("T");
        journey.Until("the tablet is down", [&] { return !tablet.IsActive(); });
        journey.Step(60);
        read();
        // Given before the window opens, so that the revival can be paid for by the press on
        // "Apples".
        journey.game.GetContainer().Resolve<IApplesHolder>().AddGoldenApples(1000, nullptr);
        // The popup comes up while he is still reading: it has to close the tablet's window by
        // itself, as nothing here presses a key for that.
        windows.OpenWindow(WindowType::PopupReborn, RebornOpenData());
        journey.WaitFor("Caught!");
        EXPECT_FALSE(windows.IsOpen(WindowType::AlienTablet));
        journey.Press("Apples");
        journey.WaitUntilGone("Caught!");
        journey.Until("the tablet is down", [&] { return !tablet.IsActive(); });
        journey.Step(60);
        journey.TakePicture("TabletDown");
        EXPECT_TRUE(journey.Get<HudHandler>().IsHudActive());
    }

    TEST(Popups, AnAdvertIsCountedInAndTheLastBannerStays)
    {
        PlayerJourney journey;
        auto& windows = journey.Get<IWindowHandler>();
        int adverts = 0;
        // The callback is made a std::function<void()> by name, because a bare lambda would be
        // passed with a type of its own.
        windows.OpenWindow(WindowType::PreAdTimer, std::function<void()>([&] { ++adverts; }));
        journey.WaitFor("An advert starts in 3");
        journey.Step(5);
        journey.TakePicture("PreAdTimer");
        journey.WaitFor("An advert starts in 1");
        // The count still shows 1 here, so the callback must not have come yet. It is due only
        // when the count has run out.
        EXPECT_EQ(adverts, 0);
        journey.Until("the advert starts", [&] { return adverts == 1; });
        // Checked with no frame in between: when the callback has been called, the window has to
        // be closed already.
        EXPECT_FALSE(windows.IsOpen(WindowType::PreAdTimer));

        windows.OpenWindow(WindowType::FinishGame);
        journey.WaitFor("To be continued in episode 2");
        journey.Step(5);
        journey.TakePicture("FinishGame");
        journey.Key("Escape");
        // Gives a closing window 30 frames to go, so that the check below doesn't pass merely
        // because it came too early.
        journey.Step(30);
        EXPECT_TRUE(windows.IsOpen(WindowType::FinishGame));
    }

    TEST(Popups, TheReminderGivesAHintForAnAdvert)
    {
        PlayerJourney journey;
        auto& windows = journey.Get<IWindowHandler>();
        auto& time = journey.game.GetContainer().Resolve<TimeManager>();
        auto& session = journey.game.GetContainer().Resolve<SessionDataHolder>().Data();
        // Cleared first, so that the true at the end can only come from this run, where "Don't ask
        // again" is pressed.
        session.questReminderPopupDisabled = false;
        // The task of quest 9001 has to be there before the hint window is opened, and it takes
        // the game some frames to begin it.
        journey.Until("there is a task", [&] { return journey.Get<QuestTaskStatusHolder>().Contains(9001); });
        windows.OpenWindow(WindowType::QuestHintPopup);
        journey.WaitFor("Need a hint?");
        journey.Step(30);
        journey.TakePicture("QuestHint");
        // The first advert is refused. The popup has to outlive that, for "Hint" is pressed a
        // second time without opening the window again.
        AdvertPlatform::Current().showing = ServiceAnswer::Refusal;
        journey.Press("Hint");
        journey.WaitFor("Try again later");
        AdvertPlatform::Current().showing = ServiceAnswer::Success;
        journey.Press("Hint");
        journey.WaitFor("Flies well. Whoever is hit by it looks the other way.");
        EXPECT_TRUE(time.IsPause());
        journey.Press("Don't ask again");
        journey.Press("Got it");
        journey.WaitUntilGone("Got it");
        // The hint held the time still until now. It may run again only when the window is gone,
        // hence the wait before this check.
        EXPECT_FALSE(time.IsPause());
        EXPECT_TRUE(session.questReminderPopupDisabled);
    }

    TEST(Popups, PicturesCloseAtAPress)
    {
        PlayerJourney journey;
        auto& windows = journey.Get<IWindowHandler>();
        auto& time = journey.game.GetContainer().Resolve<TimeManager>();
        windows.OpenWindow(WindowType::SchemaPortalActivation);
        journey.WaitFor("Put the key and the card into the portal's desk, then press the button");
        EXPECT_TRUE(time.IsPause());
        journey.Step(5);
        journey.TakePicture("SchemaPortal");
        journey.Press("Close");
        journey.WaitUntilGone("Put the key and the card into the portal's desk, then press the button");
        EXPECT_FALSE(time.IsPause());
        // This one is left by a tap outside its panel, while the first was left by its button.
        windows.OpenWindow(WindowType::QuestArcCompleteDummyWindow);
        journey.WaitFor("Well done!");
        journey.Step(5);
        journey.TakePicture("QuestArcComplete");
        journey.Tap({20, 400}); // beside the panel
        journey.WaitUntilGone("Well done!");
    }

    TEST(Popups, TheTabletShowsTheShipsCharge)
    {
        LevelJourney journey("Level3");
        auto& windows = journey.Get<IWindowHandler>();
        auto& hud = journey.Get<HudHandler>();
        EXPECT_FALSE(journey.Sees("T")) << "nobody has found it yet";
        // Tells the HUD that the tablet is his. Only from here on are its button and its key used.
        hud.AlienTabletActiveSet(true);
        journey.Press("Tablet");
        journey.Until("the tablet is up", [&] { return windows.IsOpen(WindowType::AlienTablet); });
        journey.Step(10);
        journey.TakePicture("AlienTablet");
        EXPECT_FALSE(hud.IsHudActive());
        journey.Press("Close");
        // The HUD is hidden while the tablet is up, so its return is taken as the sign that the
        // tablet has been put away.
        journey.Until("the tablet is down", [&] { return hud.IsHudActive(); });
        journey.Step(60);
        journey.Key("T");
        journey.Until("the tablet is up", [&] { return windows.IsOpen(WindowType::AlienTablet); });
        // A second way out: this button also puts the tablet away, with no press on "Close".
        journey.Press("Find cells");
        journey.Until("the tablet is down", [&] { return hud.IsHudActive(); });
    }

    TEST(Popups, ARewardShowsTilesAndASkin)
    {
        PlayerJourney journey;
        auto& windows = journey.Get<IWindowHandler>();
        int given = 0;
        // One payout of each sort: 250 apples, two traps, one skin. The windows below are given
        // different mixtures of them.
        const ProductPayout apples{PayoutId::GoldenApple, "", 250, ""}, trap{PayoutId::BackPackItem, "IceTrap", 2, ""},
            skin{PayoutId::Skin, "SKIN_NEIGHBOUR_SAMURAI", 1, ""};
        // Counts active tiles only, since FindAll may also find tiles that are switched off, and
        // those show nothing.
        const auto countTiles = [&]
        {
            const auto tiles = journey.GetScene().FindAll<QuestRewardPopupItemView>();
            return std::count_if(tiles.begin(), tiles.end(), [](auto* each) { return each->GetObject().IsActive(); });
        };
        // Only the first list names its type, and the other two take theirs from it.
        for (const auto& payouts : {std::vector{apples, skin, trap}, {skin}, {apples, trap}})
        {
            windows.OpenWindow(WindowType::QuestRewardWindow, QuestRewardPopupData{payouts, [&] { ++given; }});
            journey.WaitFor("Take it");
            journey.Step(60);
            // The counter grows at the press below, so the pictures are named QuestReward0,
            // QuestReward1 and QuestReward2.
            journey.TakePicture("QuestReward" + std::to_string(given));
            // A skin gets no tile. Apples, skin and trap make 2 tiles, the skin alone makes 0,
            // apples and trap make 2 again. The size is 1 only for the skin alone.
            EXPECT_EQ(countTiles(), payouts.size() == 1 ? 0 : 2);
            journey.Press("Take it");
            journey.WaitUntilGone("Take it");
        }
        EXPECT_EQ(given, 3);
        journey.Get<IApplesHolder>().AddGoldenApples(40, nullptr);
        journey.Step(25);
        journey.TakePicture("ApplesFly");
        journey.WaitFor("40");
    }

    TEST(Popups, TheRevivalWaitsForItsAdvert)
    {
        PlayerJourney journey;
        auto& windows = journey.Get<IWindowHandler>();
        const auto isCaught = [&] { return journey.Get<PlayerStateHolder>().HasState(PlayerState::IsCaught); };
        AdvertPlatform& adverts = AdvertPlatform::Current();
        // The old value is kept and put back at the end, because the platform is reached through
        // Current() and doesn't belong to this journey.
        const int framesToAnswer = std::exchange(adverts.framesToAnswer, 900); // longer than the countdown
        windows.OpenWindow(WindowType::PopupReborn, RebornOpenData());
        journey.Press("Advert");
        // 800 of the 900 frames go by without an answer. The popup must still stand and the player
        // must still be caught, though the countdown is over.
        journey.Step(800);
        EXPECT_TRUE(windows.IsOpen(WindowType::PopupReborn));
        EXPECT_TRUE(isCaught());
        journey.WaitUntilGone("Caught!");
        EXPECT_FALSE(isCaught());
        // Asks for "opening" too, so that a blocker which has only begun to appear is noticed as
        // well.
        EXPECT_FALSE(windows.IsOpenOrOpening(WindowType::ScreenBlocker)) << "the level goes on";
        adverts.framesToAnswer = framesToAnswer;
    }

    TEST(Popups, AnAdvertNeedsTheInternet)
    {
        PlayerJourney journey;
        auto& checker = journey.game.GetContainer().Resolve<InternetCheckerController>();
        // The first button whose object is named "Advert" decides. With no such button the answer
        // is false as well, so the text is waited for before the check that the button can't be
        // pressed.
        const auto canPress = [&]
        {
            for (const Button* each : journey.GetScene().FindAll<Button>())
                if (each->GetObject().name == "Advert")
                    return each->IsInteractable();
            return false;
        };
        CloudPlatform::Current().isOnline = false;
        // The checker is started anew after each change of the platform, and its finding is then
        // waited for.
        checker.StartInternetChecking();
        journey.Until("the game is offline", [&] { return !checker.HasInternet(); });
        journey.Get<IWindowHandler>().OpenWindow(WindowType::PopupReborn, RebornOpenData());
        journey.WaitFor("Advert");
        journey.Step(10);
        journey.TakePicture("RebornOffline");
        EXPECT_FALSE(canPress());
        CloudPlatform::Current().isOnline = true;
        checker.StartInternetChecking();
        // The popup was never closed: the same button has to come alive while the window stands
        // open.
        journey.Until("adverts can be had", canPress);
    }

    TEST(Popups, TelevisionAndWheelCloseWhenTheInternetHasLongBeenGone)
    {
        Journey menu("StartScene"); // which loads the menu's sounds
        menu.WaitFor("Play", 900);
        Container& services = menu.game.GetContainer();
        auto& windows = services.Resolve<IWindowHandler>();
        for (const WindowType type : {WindowType::QuillonTV, WindowType::WheelOfFortune})
        {
            windows.OpenWindow(type);
            // Without this wait the last check of the loop would also pass for a window that had
            // never opened.
            menu.Until("it is open", [&] { return windows.IsOpen(type); });
            // The event is raised by hand instead of waiting for a real time-out. No frame
            // follows, so the windows have to close within the call.
            services.Resolve<InternetCheckerController>().OnNoInternetTimeOutEvent.Raise();
            EXPECT_FALSE(windows.IsOpen(type));
        }
    }

    TEST(Popups, TheVariantShowsAnAdvertWhenTheTimeIsUp)
    {
        ContentFolder content;
        content.TakeGame();
        const std::string windowList = "settings/windows/LevelWindows.json";
        // Gives the entry PopupReborn the name PopupRebornV2, so that the same WindowType brings
        // up the variant. It has to be written before the journey starts the game.
        content.Write(
            windowList, ChangedContent(windowList, "\"Name\": \"PopupReborn\"", "\"Name\": \"PopupRebornV2\""));
        PlayerJourney journey;
        auto& windows = journey.Get<IWindowHandler>();
        const auto isCaught = [&] { return journey.Get<PlayerStateHolder>().HasState(PlayerState::IsCaught); };
        windows.OpenWindow(WindowType::PopupReborn, RebornOpenData());
        journey.WaitFor("An advert starts in 2");
        journey.TakePicture("RebornV2");
        EXPECT_TRUE(isCaught());
        // Nothing is pressed: the advert starts by itself when the count ends, and its success
        // frees the player.
        journey.WaitUntilGone("Caught!", 600);
        EXPECT_FALSE(isCaught());
        EXPECT_FALSE(windows.IsOpenOrOpening(WindowType::ScreenBlocker)) << "the level goes on";

        // The other outcome: without an advert there is no revival, and the blocker comes up for
        // the new start of the level.
        AdvertPlatform::Current().showing = ServiceAnswer::Refusal;
        windows.OpenWindow(WindowType::PopupReborn, RebornOpenData());
        journey.WaitFor("Caught!");
        journey.WaitUntilGone("Caught!", 600);
        // Set back only when the popup is gone, so that the refusal is still in force when the
        // count ends.
        AdvertPlatform::Current().showing = ServiceAnswer::Success;
        journey.Until("the level starts again", [&] { return windows.IsOpen(WindowType::ScreenBlocker); });
    }

    TEST(Popups, ATerminalPaysForAnAdvertThenItRests)
    {
        PlayerJourney journey;
        auto& windows = journey.Get<IWindowHandler>();
        auto& apples = journey.game.GetContainer().Resolve<IApplesHolder>();
        const int before = apples.GetGoldenApplesCount();
        int saves = 0;
        // 300 less 295 leaves 5 seconds of rest, so the window soon shows 00:04 and counts down to
        // where "Save" can be pressed.
        const SaveGamePopupOpenData offer{AdsType::Rewarded, 300, 300, 295, [&] { ++saves; }};
        windows.OpenWindow(WindowType::SaveGamePopup, offer);
        journey.WaitFor("00:04");
        journey.TakePicture("SaveGameRests");
        journey.WaitFor("00:01");
        journey.WaitUntilGone("00:01");

        AdvertPlatform::Current().showing = ServiceAnswer::Refusal;
        journey.Press("Save");
        journey.WaitFor("Try again later");
        // Unlike the hint popup, this one closes at a refusal as well, so it is opened again for
        // the second try.
        EXPECT_FALSE(windows.IsOpen(WindowType::SaveGamePopup));
        EXPECT_EQ(apples.GetGoldenApplesCount(), before);

        AdvertPlatform::Current().showing = ServiceAnswer::Success;
        windows.OpenWindow(WindowType::SaveGamePopup, offer);
        journey.Press("Save");
        journey.WaitFor("Saved");
        journey.TakePicture("SaveGame");
        EXPECT_EQ(apples.GetGoldenApplesCount(), before + 50);
        // Two presses on "Save" and two saves: the refusal cost the player the 50 apples, not the
        // save.
        EXPECT_EQ(saves, 2);
        journey.WaitUntilGone("Saved");
        EXPECT_FALSE(journey.game.GetContainer().Resolve<TimeManager>().IsPause());

        windows.OpenWindow(WindowType::SaveGamePopup, offer);
        // The paid advert began a new rest of 300 seconds, which is 05:00. Three seconds later it
        // reads 04:57, although the offer still says 295.
        journey.WaitFor("04:57");
        journey.Key("Escape");
        journey.Until("time runs", [&] { return !journey.game.GetContainer().Resolve<TimeManager>().IsPause(); });
    }
}
