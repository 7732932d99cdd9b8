#include "engine/input/Input.h"
#include "engine/platform/CloudPlatform.h"
#include "engine/platform/Desktop.h"
#include "engine/platform/Files.h"
#include "engine/platform/NotificationPlatform.h"
#include "engine/render/Screen.h"
#include "engine/ui/Controls.h"
#include "engine/ui/ElementFinder.h"
#include "engine/ui/Text.h"
#include "game/data/records/ApplesHolder.h"
#include "game/devtools/cheats/CheatData.h"
#include "game/devtools/overlays/FrameTimingDisplay.h"
#include "game/inventory/InventoryProvider.h"
#include "game/inventory/ItemType.h"
#include "game/menu/dailybonus/DailyBonus.h"
#include "game/menu/wheel/WheelOfFortuneModel.h"
#include "game/minigames/eavesdropping/MinigameEavesdroppingFacade.h"
#include "game/player/PlayerControllerNew.h"
#include "game/shop/offers/OffersDataHolder.h"
#include "game/skins/SkinsController.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "tests/ChangedContent.h"
#include "tests/game/data/SaveFolder.h"
#include "tests/journeys/Journey.h"

namespace
{
    struct ToolsJourney : Journey
    {
        explicit ToolsJourney(
            const std::string& scene, const std::filesystem::path& saves = {}, bool isWithTools = true)
            : Journey(scene, 1, saves, isWithTools)
        {
        }
        template <class T>
        T& Get()
        {
            return GetScene().GetContainer().template Resolve<T>();
        }
        void OpenTab(const std::string& tab, Place place = Here::current())
        {
            if (!Sees("LoadScene"))
                Press("Tools", place);
            Press(tab, place);
            Step(3);
        }
        void ClosePanel(Place place = Here::current())
        {
            Press("Close", place);
            Step(3);
        }
        void Write(const std::string& field, const std::string& text, Place place = Here::current())
        {
            Press(field, place);
            for (int i = 0; i < 12; ++i)
                Key("Backspace");
            Type(text);
        }
        void Choose(const std::string& box, const std::string& option, Place place = Here::current())
        {
            Press(box, place);
            Press(option, place);
        }
        int Count(ItemType type) { return Get<IInventoryProvider>().GetInventoryItemsCount(type); }
        bool HasErrorPopup() { return Get<IWindowHandler>().IsOpenOrOpening(WindowType::ErrorPopup); }
    };

    struct MenuWithTools : ToolsJourney
    {
        explicit MenuWithTools(const std::filesystem::path& saves = {})
            : ToolsJourney("StartScene", saves)
        {
            WaitFor("Tools", 900);
            WaitFor("Play", 900);
            Step(60);
            Log::TakeProblems(); // the start misses the net
        }
    };

    TEST(DeveloperTools, PutThingsAndApplesWhereTheyAreWanted)
    {
        MenuWithTools menu;
        menu.OpenTab("Items");
        menu.TakePicture("ToolsItems");
        menu.Write("ApplesBox", "777");
        menu.Press("Set the balance");
        EXPECT_EQ(menu.Get<IApplesHolder>().GetGoldenApplesCount(), 777);
        menu.Choose("ItemsBox", "Battery");
        menu.Write("CountBox", "3");
        menu.Press("Put it there");
        EXPECT_EQ(menu.Count(ItemType::Battery), 3);
        EXPECT_TRUE(menu.Get<IInventoryProvider>().ContainsInInventory(ItemType::Battery, InventoryType::Backpack));
        menu.Choose("InventoryBox", "Pantry");
        menu.Write("CountBox", "2000000000"); // there is always room
        menu.Step(40);
        menu.Press("Put it there");
        EXPECT_EQ(menu.Count(ItemType::Battery), 1003);
        EXPECT_THAT(Log::TakeProblems(), testing::IsEmpty());

        menu.Press("ItemsBox"); // it opens at the Battery
        menu.Scroll("Nippers", 5);
        menu.Step(3);
        menu.Press("None");
        menu.Write("CountBox", "many");
        menu.Step(40);
        menu.Press("Put it there");
        menu.Write("ApplesBox", "");
        menu.Press("Set the balance");
        menu.OpenTab("Quests");
        menu.Write("QuestBox", "4th");
        menu.Press("Complete it");
        menu.OpenTab("MiniGames");
        menu.Press("Eavesdropping"); // not in the menu
        menu.Step(60);
        EXPECT_FALSE(menu.HasErrorPopup());
        EXPECT_THAT(Log::TakeProblems(),
            testing::ElementsAre("Wrong input data!", "Apples was not added, not valid input data!",
                "Quest was not completed, not valid input data!", "Unknown type Eavesdropping"));
    }

    TEST(DeveloperTools, TheMenuFollowsItsClocksAndItsWheel)
    {
        MenuWithTools menu;
        auto& gifts = menu.Get<DailyBonusProvider>();
        gifts.TryClaimReward();
        EXPECT_FALSE(gifts.IsAvailableNextReward());
        menu.OpenTab("DailyBonus");
        menu.Press("+ 1 day");
        EXPECT_FALSE(gifts.IsAvailableNextReward()) << "its own clock is off";
        menu.Press("Debug");
        menu.Press("+ 1 day");
        menu.Step(3);
        menu.TakePicture("ToolsDailyBonus");
        EXPECT_TRUE(gifts.IsAvailableNextReward());

        auto& clock = menu.game.GetContainer().Resolve<TimeHelper>();
        const std::int64_t before = clock.NowSeconds();
        menu.OpenTab("TimeManager");
        menu.Write("OffsetBox", "7200000");
        menu.Press("Apply");
        menu.TakePicture("ToolsTimeManager");
        EXPECT_NEAR(double(clock.NowSeconds() - before), 7200, 5);

        auto& wheel = menu.Get<WheelOfFortuneModel>();
        const auto& sectors = wheel.FortuneSectors();
        int apples = 7;
        while (apples > 0 && !sectors[std::size_t(apples)]->BundleData().isApples)
            --apples;
        menu.OpenTab("Wheel");
        menu.Press("SectorBox");
        menu.Step(3);
        menu.TakePicture("ToolsWheel");
        menu.Key("Escape"); // shuts the list alone
        ElementFinder::Find("SectorBox")->GetObject().Find<Dropdown>()->SetValue(apples);
        menu.Press("Apply");
        menu.ClosePanel();
        menu.Press("Wheel of fortune");
        menu.WaitFor("Spin");
        menu.Step(40);
        menu.Press("Spin");
        menu.Until("it has drawn", [&] { return !wheel.WinSectors().empty(); });
        EXPECT_EQ(wheel.WinSectors().front(), apples);
        EXPECT_THAT(Log::TakeProblems(), testing::IsEmpty());
    }

    TEST(DeveloperTools, TheBonusClockGoesOnFromWhereItWas)
    {
        const SaveFolder saves;
        int before = 0;
        {
            MenuWithTools menu(saves.path);
            menu.OpenTab("DailyBonus");
            menu.Press("Debug");
            for (int i = 0; i < 3; ++i)
                menu.Press("+ 1 day");
            menu.Step(120);
            before = menu.Get<CustomTimeRetriever>().GetTime();
        }
        MenuWithTools menu(saves.path);
        EXPECT_NEAR(menu.Get<CustomTimeRetriever>().GetTime(), before, 60);
    }

    TEST(DeveloperTools, SkinsLogsDisplaysAndTheWayIntoALevel)
    {
        MenuWithTools menu;
        auto& skins = menu.Get<SkinsController>();
        const std::string skin = skins.GetAllSkinsList(true)[1]->Id();
        menu.OpenTab("Skins");
        menu.Choose("SkinBox", skin);
        menu.Press("He wears it");
        menu.TakePicture("ToolsSkins");
        EXPECT_EQ(skins.GetSelectedSkin()->Id(), skin);

        menu.OpenTab("FPS");
        menu.Press("Logging");
        EXPECT_FALSE(menu.Get<FPSDisplay>().Logging) << "the display is off";
        menu.Press("Fps");
        menu.Press("Logging");
        menu.Press("Timing");
        menu.Step(60);
        menu.TakePicture("ToolsFps");
        menu.Press("Fps"); // ends the logging first

        Log::Warning("a Ref<Transform> is empty");
        menu.OpenTab("Logs");
        menu.TakePicture("ToolsLogs");
        menu.Press("Messages"); // off
        menu.Press("Copy");
        EXPECT_EQ(Clipboard::GetText(), "a Ref<Transform> is empty\n------------------------------\n");
        menu.Press("Messages");
        menu.Press("Copy");
        EXPECT_THAT(Clipboard::GetText(), testing::HasSubstr("\nMin: "));
        menu.Press("Clear");
        menu.Press("Copy");
        EXPECT_EQ(Clipboard::GetText(), "");

        for (int i = 0; i < 200; ++i)
            Log::Warning(
                "number " + std::to_string(i) + " of many that are longer than a line: " + std::string(60, 'x'));
        menu.OpenTab("Logs");
        const auto shown = [] { return ElementFinder::Find("Label")->GetObject().Find<Text>()->GetPlainText(); };
        EXPECT_THAT(shown(), testing::StartsWith("number 0 of"));
        menu.Scroll("Label", -300);
        menu.Step(60);
        menu.TakePicture("ToolsLogsEnd");
        EXPECT_THAT(shown(), testing::HasSubstr("number 199 of"));
        EXPECT_LT(shown().size(), 4000u) << "only what is in sight";

        menu.OpenTab("Settings");
        menu.Choose("CornerBox", "Bottom right");
        menu.Drag("Fill", Vector2{30, 0});
        menu.TakePicture("ToolsSettings");
        menu.OpenTab("LoadScene");
        Log::TakeProblems();
        menu.Press("TestScene");
        menu.Until(
            "the level is there", [&] { return menu.GetScene().GetName() == "TestScene"; }, 900);
        menu.WaitFor("Tap to continue", 900);
        menu.Press("Tap to continue");
        menu.WaitFor("Tools");
        menu.Step(30);
        EXPECT_TRUE(menu.Get<FrameTimingDisplay>().IsEnabled()) << "it belongs to the run";
        menu.OpenTab("FPS");
        menu.TakePicture("ToolsFpsInLevel");
        EXPECT_THAT(Log::TakeProblems(), testing::IsEmpty());
    }

    TEST(DeveloperTools, InALevelThePanelTakesKeysOnlyWhileItIsOpen)
    {
        ToolsJourney level("Level1");
        level.WaitFor("Tools", 900);
        level.Step(60);
        Log::TakeProblems();
        const Transform& player = level.Get<PlayerControllerNew>().GetTransform();
        Vector3 before = player.GetPosition();
        level.Key("W", 20);
        EXPECT_GT(Distance(before, player.GetPosition()), 0.3f);
        Screen::SetSize(1024, 768);
        level.Step(2);
        level.TakePicture("ToolsLevelClosed");
        EXPECT_TRUE(Input::IsCursorLocked()) << "the button alone takes nothing";
        level.Key("Tab");
        level.OpenTab("Quests");
        level.TakePicture("ToolsLevel");
        Screen::SetSize(1280, 720);
        level.Step(30);
        before = player.GetPosition();
        level.Write("QuestBox", "4");
        level.Key("Return");
        level.Key("W", 20);
        EXPECT_LT(Distance(before, player.GetPosition()), 0.05f);
        EXPECT_FALSE(Input::IsCursorLocked());
        const int batteries = level.Count(ItemType::Battery);
        level.Press("Complete it");
        level.Key("Escape");
        level.Step(60);
        EXPECT_FALSE(level.Sees("Complete it")) << "it was for the panel, not for the reward behind it";
        level.TakePicture("ToolsReward");
        level.Press("Take");
        level.Step(30);
        EXPECT_EQ(level.Count(ItemType::Battery), batteries + 1);
        EXPECT_TRUE(Input::IsCursorLocked());
        level.Key("Escape");
        level.Step(30);
        EXPECT_TRUE(level.Get<IWindowHandler>().IsOpen(WindowType::ExitAppPopup));
        EXPECT_TRUE(level.Get<IWindowHandler>().IsOpen(WindowType::CheatPanel));
        EXPECT_THAT(Log::TakeProblems(), testing::IsEmpty());
    }

    TEST(DeveloperTools, ThePanelMakesRoomForAMiniGame)
    {
        ToolsJourney city("ZuzeRuze");
        city.WaitFor("Tools", 900);
        city.Step(60);
        Log::TakeProblems();
        auto& game = city.Get<MinigameEavesdroppingFacade>();
        const auto isOpen = [&] { return city.Get<IWindowHandler>().IsOpen(WindowType::CheatPanel); };
        city.OpenTab("MiniGames");
        city.Press("Eavesdropping");
        city.Until("it is played", [&] { return game.IsInProgress(); });
        EXPECT_FALSE(isOpen());
        game.EndGame(EndGameReason::Win);
        city.Until("the panel is back", isOpen);
        city.Step(30);
        EXPECT_FALSE(city.Sees("LoadScene")) << "only its button";
        city.OpenTab("Skins");
        EXPECT_THAT(Log::TakeProblems(), testing::IsEmpty());
    }

    TEST(DeveloperTools, DisplaysKeepToTheScreenInEachCorner)
    {
        ToolsJourney level("TestScene");
        level.Step(30);
        auto& frames = level.Get<FPSDisplay>();
        auto& timing = level.Get<FrameTimingDisplay>();
        const Rect screen{-1, -1, 1026, 770};
        for (const Records::EnumName& corner : Records::EnumNames<FPSDisplay::Corner>())
            for (Component* display : {static_cast<Component*>(&frames), static_cast<Component*>(&timing)})
            {
                frames.SetEnabled(display == &frames);
                timing.SetEnabled(display == &timing);
                level.Step(15);
                Screen::SetSize(1024, 768);
                frames.SetCornerPosition(FPSDisplay::Corner(corner.value));
                timing.SetCornerPosition(FPSDisplay::Corner(corner.value));
                level.Step(2);
                level.TakePicture("Display" + std::string(display == &frames ? "Frames" : "Timing") + corner.name);
                const auto* text = display->GetObject().FindInChildren<Text>();
                const Vector3 at
                    = text->GetTransform().TransformPoint({text->GetWordsArea().x, text->GetWordsArea().y, 0});
                const Vector2 size = text->GetWordsArea().GetSize() * text->GetTransform().GetScale().x;
                EXPECT_TRUE(screen.Contains({at.x, at.y}) && screen.Contains({at.x + size.x, at.y + size.y}))
                    << corner.name << " " << at.x << " " << at.y << " " << size.x << " " << size.y;
                Screen::SetSize(1280, 720);
            }
    }

    TEST(DeveloperTools, InTheFlightToo)
    {
        for (const std::string scene : {"Level4", "SpaceShooterArcade"})
        {
            ToolsJourney flight(scene);
            flight.WaitFor("Tools", 900);
            flight.Step(120);
            Log::TakeProblems();
            flight.OpenTab("Items");
            flight.Write("ApplesBox", "55");
            flight.Press("Set the balance");
            EXPECT_EQ(flight.Get<IApplesHolder>().GetGoldenApplesCount(), 55);
            flight.TakePicture("Tools" + scene);
            flight.ClosePanel();
            EXPECT_THAT(Log::TakeProblems(), testing::IsEmpty());
        }
    }

    // Remote configuration and a notification that ask for the panel, until the test ends.
    struct Told
    {
        Told()
        {
            const std::string settings = std::to_string(int(WindowType::SettingsPopup));
            Replace("AbConfig", "\"windowTypeOverride\": [",
                "\"windowTypeOverride\": [{\"original\": " + settings + ", \"override\": 6000}, ");
            Replace("OffersConfig", "DoubleOfferPopup", "CheatPanel");
            Replace("ShopItemsConfig", "CitySkinShopMain", "CheatPanel");
            OpenBy(R"({"name": "OpenWindow", "arguments": ["CheatPanel"]})");
        }
        ~Told()
        {
            CloudPlatform::Current().remoteValues.clear();
            OpenBy("");
        }
        static void OpenBy(const std::string& command) // a tap on a note
        {
            NotificationPlatform& notes = NotificationPlatform::Current();
            notes.RegisterChannel({"any", "", ""});
            notes.Schedule(1, {.data = command, .channel = "any"});
            notes.Open(1);
        }
        static void Replace(const std::string& config, const std::string& from, const std::string& to)
        {
            CloudPlatform::Current().remoteValues[config]
                = ChangedContent("resources/RemoteConfigs/" + config + ".json", from, to);
        }
    };

    TEST(DeveloperTools, ArePictureAndClockOfTheirRunAlone)
    {
        const SaveFolder saves;
        const auto pictures = [&] { return Files::List(saves.path / "developer"); };
        {
            ToolsJourney before("TestScene", saves.path);
            before.Step(30);
            before.Key("F9");
            before.Step(10);
            before.game.GetContainer().Resolve<CheatsSaveDataHolder>().Data().offset = 1000 * 3600;
            before.game.GetContainer().Resolve<CheatsSaveDataHolder>().Save();
        }
        EXPECT_THAT(
            pictures(), testing::ElementsAre("_10_screenShot_1.png", "_7_screenShot_1.png", "_mob_screenShot_1.png"));
        {
            ToolsJourney again("TestScene", saves.path);
            again.Step(30);
            again.Key("F9");
            again.Step(10);
            EXPECT_EQ(pictures().size(), 6u) << "the number goes on";
        }
        // In a player's run it stays shut, whatever asks for it.
        Told told;
        ToolsJourney player("StartScene", saves.path, false);
        player.WaitFor("Play", 900);
        player.Step(60);
        auto& windows = player.Get<IWindowHandler>();
        EXPECT_THAT(Log::TakeProblems(),
            testing::IsSupersetOf(
                {"refused: CheatPanel in place of SettingsPopup", "Command OpenWindow: wrong argument(s)."}));
        player.Press("Settings");
        player.WaitFor("Music");
        player.Key("Escape");
        player.Key("F9");
        windows.OpenWindow(WindowType::CheatPanel);
        player.Get<OffersDataHolder>().ShowOfferEvent.Raise({"offer_traps"}, OfferPlaces::Notification);
        player.Step(60);
        EXPECT_THAT(
            Log::TakeProblems(), testing::ElementsAre("the offer offer_traps has no window that may be opened"));
        EXPECT_FALSE(player.Sees("Tools"));
        player.Press("Shop"); // which has a tab of that name
        player.Step(120);
        EXPECT_THAT(Log::TakeProblems(), testing::Contains(testing::HasSubstr("no redirect button opens CheatPanel")));
        EXPECT_EQ(pictures().size(), 6u);
        EXPECT_FALSE(windows.IsOpenOrOpening(WindowType::CheatPanel));
        EXPECT_NEAR(double(player.Get<TimeHelper>().NowMilliseconds() - TimeHelper::DeviceMilliseconds()), 0, 1000);
    }
}
