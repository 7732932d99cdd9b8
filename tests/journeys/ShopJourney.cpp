/*
 * Drives the shop, its adverts, gift codes and offers through their windows, and compares the
 * balance, the inventory and which windows are open. Most tests use ShopVisit, a visit to the test
 * level with apples to spend; those about offers in the menu or while loading start the game there
 * instead. The GiftOf tests copy the save folder at each write while a gift is taken, then open
 * every copy with StoreRun to see that the gift and its mark were saved together.
 */
#include "engine/platform/AdvertPlatform.h"
#include "engine/ui/ElementFinder.h"
#include "engine/ui/Text.h"
#include "game/core/flow/GameProgressCtrl.h"
#include "game/data/records/ApplesHolder.h"
#include "game/data/records/GlobalDataHolder.h"
#include "game/inventory/InventoryProvider.h"
#include "game/inventory/ItemType.h"
#include "game/shop/IStoreProvider.h"
#include "game/shop/Promocodes.h"
#include "game/shop/Shop.h"
#include "game/shop/ShopViewedAds.h"
#include "game/shop/offers/OffersDataHolder.h"
#include "game/skins/SkinsController.h"
#include "game/skins/city/CitySkinConfig.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "tests/game/shop/StoreRun.h"
#include "tests/journeys/LevelJourney.h"

#include <set>

namespace
{
    // A journey in the test level with 2000 golden apples added to whatever the saves hold. Tests
    // should therefore compare with an earlier Apples() and not with 2000.
    struct ShopVisit : Journey
    {
        explicit ShopVisit(const std::filesystem::path& saves = {})
            : Journey("TestScene", 1, saves)
        {
            Step(30);
            Earn(2000);
        }
        template <class T>
        T& Get()
        {
            return GetScene().GetContainer().Resolve<T>();
        }
        void Earn(int apples)
        {
            Get<IApplesHolder>().AddGoldenApples(apples, Analytics::ItemType::Play, Analytics::ItemId::Cheat);
        }
        void Pay(int apples)
        {
            Get<IApplesHolder>().ReduceGoldenApples(apples, Analytics::ItemType::Play, Analytics::ItemId::Cheat);
        }
        int Apples() { return Get<IApplesHolder>().GetGoldenApplesCount(); }
        void PressTwice(const std::string& element, int pause = 0, Place place = Here::current())
        {
            // Looked up once, so both taps hit the same point even if the first has already
            // changed what lies there. This is how a double click can fall on something that
            // nobody chose.
            const Vector2 middle = FindPlace(element, place);
            Tap(middle);
            Step(pause);
            Tap(middle);
        }
        bool ShopCounts(int apples) // the HUD below it has a balance, too
        {
            // Searches only below the shop's own view and compares the whole text, so 100 is not
            // found in "1000".
            const auto texts = Find<ShopView>().GetObject().FindAllInChildren<Text>();
            return std::any_of(texts.begin(), texts.end(),
                [text = std::to_string(apples)](const Text* each) { return each->GetPlainText() == text; });
        }
        void Open(WindowType type, std::any data = {})
        {
            Get<IWindowHandler>().OpenWindow(type, std::move(data));
            // Opening may take some frames. The 60 after it let the window come to rest before a
            // test presses or photographs anything.
            Until("the window is open", [&] { return Get<IWindowHandler>().IsOpen(type); });
            Step(60);
        }
    };

    TEST(Shop, SellsFromEveryPage)
    {
        ShopVisit journey;
        journey.Open(WindowType::Shop);
        journey.TakePicture("ShopMain");
        for (const std::string page : {"Golden apples", "Tools", "Backpack", "Skins"})
        {
            journey.Press(page);
            journey.Step(40);
            // Names the picture after the first word: "Golden apples" gives "ShopGolden". For
            // "Tools" find returns npos, and substr then takes the whole name.
            journey.TakePicture("Shop" + page.substr(0, page.find(' ')));
        }
        const int apples = journey.Apples();
        journey.Press("Tools");
        journey.Step(10);
        journey.Press("45 "); // one of two traps
        journey.Step(60);
        journey.TakePicture("ShopBought");
        EXPECT_EQ(journey.Apples(), apples - 45);
        const auto& inventory = journey.Get<IInventoryProvider>();
        // Both traps cost 45 and either may have been pressed, so their counts are added: exactly
        // one thing must have arrived for the price.
        EXPECT_EQ(inventory.GetInventoryItemsCount(ItemType::ElectroTrap)
                + inventory.GetInventoryItemsCount(ItemType::FirecrackerTrap),
            1);
        journey.Key("Escape");
        journey.Until("the shop is closed", [&] { return !journey.Get<IWindowHandler>().IsOpen(WindowType::Shop); });
        journey.Open(WindowType::Shop);
        journey.Press("Skins");
        journey.Step(40);
        journey.Press("SkinBoxInfoButton(Clone)"); // it is in its place again
        journey.WaitFor("In the boxes");
    }

    TEST(Shop, TellsWhoseInventoryIsFullWhereHisThingWent)
    {
        ShopVisit journey;
        auto& inventory = journey.Get<IInventoryProvider>();
        Object filler;
        bool isFull = false;
        inventory.PayoutInventoryFullEvent.Add(&filler, [&] { isFull = true; });
        // Fills the inventory one trap at a time until the event reports that there is no room, so
        // the test need not know how much fits. The gun bought afterwards can then only go into
        // the chest.
        while (!isFull)
            inventory.Payout(ItemType::IceTrap, 1);
        journey.Open(WindowType::Shop);
        journey.Press("Tools");
        journey.Step(40);
        journey.Press("180 "); // a gun
        journey.WaitFor("Your inventory is full. The rest is in the chest");
        journey.TakePicture("ShopChest");
        journey.Press("Got it");
        EXPECT_TRUE(inventory.ContainsInInventory(ItemType::AppleGun, InventoryType::Chest));
    }

    TEST(Shop, ADoubleClickBuysOnlyWhatWasChosen)
    {
        ShopVisit journey;
        journey.Open(WindowType::Shop);
        // Leaves him exactly 100: enough for two packs of batteries at 30, but not for the
        // backpack at 200.
        journey.Pay(journey.Apples() - 100);
        for (int i = 0; i < 2; ++i)
            journey.Drag("Night kit", Vector2{-500, 0});
        // Both of these lead to another page, so the second tap may land on a tile that has just
        // come under the finger. The balance must stay at 100, and no purchase may have begun.
        for (const std::string chosen : {"See more", "Tools"})
        {
            journey.PressTwice(chosen);
            journey.Step(40);
            EXPECT_EQ(journey.Apples(), 100) << chosen;
            EXPECT_FALSE(journey.Get<IStoreProvider>().IsBuying()) << chosen;
        }
        int apples = 100;
        // A pause of 0 taps twice in the same frame, 40 leaves time between the taps. Either pair
        // may buy only once.
        for (const int pause : {0, 40}) // frames
        {
            journey.PressTwice("30 ", pause); // batteries
            journey.Step(70);
            // The expected value is lowered inside the check, which evaluates it once: 70 after
            // the first round, 40 after the second.
            EXPECT_EQ(journey.Apples(), apples -= 30) << pause;
        }
        journey.Press("Backpack");
        // With 40 left the first tap is refused. The second then falls where the message has come
        // up and must not start anything there.
        journey.PressTwice("200 ");
        EXPECT_TRUE(journey.Sees("You don't have enough golden apples"));
        journey.TakePicture("ShopRefusal");
        journey.Step(40);
        EXPECT_EQ(journey.Apples(), apples);
        EXPECT_FALSE(journey.Get<IStoreProvider>().IsBuying()) << "an advert lay there";
        journey.Press("Backpack");
        EXPECT_FALSE(journey.Sees("You don't have enough golden apples"));
    }

    TEST(Shop, ATileThatGoesLeavesNoGapAtTheEnd)
    {
        ShopVisit journey;
        journey.Open(WindowType::Shop);
        journey.Press("Skins");
        journey.Step(40);
        for (const std::string tile : {"Dragon", "Garden folk"})
            journey.Drag(tile, Vector2{-700, 0});
        journey.Step(60);
        const std::string last = "The street's looks";
        // The left edge of the last tile as it is seen. WaitFor comes first because the results of
        // Find and GetVisiblePart are used unchecked.
        const auto place = [&]
        {
            journey.WaitFor(last);
            return ElementFinder::GetVisiblePart(*ElementFinder::Find(last))->x;
        };
        const float before = place();
        journey.Press("300 "); // a house
        journey.Step(120);
        // The house's tile goes once it is bought. The row has to close up so that the last tile
        // stands where it stood, within 2, instead of leaving an empty space behind it.
        EXPECT_NEAR(place(), before, 2);
        journey.TakePicture("ShopEnd");
    }

    TEST(Shop, ApplesForWhatHeHadOfASetFlyIntoTheBalance)
    {
        ShopVisit journey;
        // He owns one piece of the set beforehand, so buying the whole set has something to pay
        // back.
        journey.Get<SkinsController>().UnlockSkin("SKIN_NEIGHBOUR_SCARECROW", "test");
        journey.Open(WindowType::Shop);
        journey.Press("Skins");
        journey.Step(40);
        // The set costs 560 and 20 come back for the piece he had: 2000 would become 1460. The
        // balance holds this sum at once, while the shop goes on showing 1440 until he presses
        // "Got it"; the checks below follow both numbers.
        const int after = journey.Apples() - 560 + 20;
        journey.Press("Garden folk");
        journey.Until("he reads what came back",
            [&] { return journey.Get<IWindowHandler>().IsOpen(WindowType::SellSimilarSkins); });
        journey.Step(150);
        journey.TakePicture("ShopSoldBack");
        EXPECT_EQ(journey.Apples(), after);
        EXPECT_TRUE(journey.ShopCounts(after - 20));
        EXPECT_TRUE(journey.Sees("Garden folk")) << "what is new rises from it when he has read";
        journey.Press("Got it");
        journey.Until("they are counted", [&] { return journey.ShopCounts(after); });
        journey.TakePicture("ShopSoldBackPaid");
        journey.WaitUntilGone("Garden folk");
    }

    TEST(Shop, AnAdvertPaysOnceInAWhile)
    {
        ShopVisit journey;
        AdvertPlatform& adverts = AdvertPlatform::Current();
        auto& store = journey.Get<IStoreProvider>();
        auto& viewed = journey.Get<ShopViewedAdsController>();
        const auto isAnswered = [&] { return !store.IsBuying(); };
        journey.Open(WindowType::Shop);
        const int apples = journey.Apples();
        // An advert that is closed early pays nothing and starts no waiting time, so the same
        // button works again straight away.
        adverts.showing = ServiceAnswer::Refusal;
        journey.Press("Free");
        journey.Until("he has closed it early", isAnswered, 900);
        EXPECT_EQ(journey.Apples(), apples);
        EXPECT_EQ(viewed.GetTimeLeft("shop_apples_ad"), 0) << "he may try again";
        adverts.showing = ServiceAnswer::Success;
        journey.Step(30);
        journey.Press("Free");
        // Called while the advert for the apples is still running. It must be dropped and not
        // queued: no battery arrives, and the battery advert's own waiting time stays at 0.
        store.BuyProduct("shop_battery_ad"); // a second press meanwhile buys nothing
        journey.Until("it is paid", isAnswered, 900);
        EXPECT_EQ(journey.Apples(), apples + 40);
        EXPECT_EQ(journey.Get<IInventoryProvider>().GetInventoryItemsCount(ItemType::Battery), 0);
        EXPECT_GT(viewed.GetTimeLeft("shop_apples_ad"), 0);
        EXPECT_EQ(viewed.GetTimeLeft("shop_battery_ad"), 0) << "each product waits by itself";
        // The apples are still in their waiting time, so this purchase has to end at once without
        // another payment: the balance stays at 40 more than before.
        store.BuyProduct("shop_apples_ad");
        EXPECT_TRUE(isAnswered());
        journey.Step(60);
        journey.TakePicture("ShopAdvert");
        EXPECT_EQ(journey.Apples(), apples + 40);
    }

    TEST(Shop, ACodeBringsItsGiftOnce)
    {
        ShopVisit journey;
        const int apples = journey.Apples();
        journey.Open(WindowType::Shop);
        const auto enter = [&](const std::string& code)
        {
            journey.Open(WindowType::PromocodeEnter);
            journey.Press("Code");
            journey.Type(code);
            journey.Press("Take it");
            journey.Step(40);
        };
        // The same code in small letters, which must be refused: capitals count. Its window is
        // closed before the right code is entered.
        enter("acorn 1987");
        journey.WaitFor("That code doesn't work");
        journey.TakePicture("ShopCode");
        journey.Press("Close");
        journey.Step(20);
        enter("ACORN 1987");
        journey.WaitFor("A gift for you");
        journey.TakePicture("ShopGift");
        journey.Press("Take it");
        journey.Step(10);
        EXPECT_EQ(journey.Apples(), apples + 150);
        EXPECT_EQ(journey.Get<IInventoryProvider>().GetInventoryItemsCount(ItemType::Battery), 3);
        EXPECT_TRUE(journey.ShopCounts(apples + 150)) << "the codes are typed in the shop";
    }

    // What costs no apples leaves a mark, so that it comes once.
    struct Gift
    {
        std::string name;
        // What the gift adds. A save without the mark must show neither.
        int apples, batteries;
        // Plain function pointers, so the lambdas below can capture nothing and get the game as an
        // argument. The first takes the gift in the running game, the second looks for its mark in
        // a save that was opened again.
        void (*take)(ShopVisit&);
        bool (*isMarked)(StoreRun&);
    };
    const Gift gifts[] = {
        {"Advert", 40, 0,
            [](ShopVisit& journey)
            {
                journey.Open(WindowType::Shop);
                journey.Press("Free");
                journey.Until(
                    "it is paid", [&] { return !journey.Get<IStoreProvider>().IsBuying(); }, 900);
            },
            [](StoreRun& run) { return !run.Get<ShopViewedAdsHolder>().Data().Items.empty(); }},
        {"Offer", 0, 2,
            [](ShopVisit& journey)
            {
                journey.Open(WindowType::OfferEntrancePopup);
                journey.Press("Take these free");
            },
            [](StoreRun& run) { return run.Get<GlobalDataHolder>().Data().specialOfferFreeReceived; }},
        {"Code", 150, 3,
            [](ShopVisit& journey)
            {
                journey.Open(WindowType::PromocodeEnter);
                journey.Press("Code");
                journey.Type("ACORN 1987");
                // Two buttons bear this text: this one sends the code, the one pressed at the end
                // accepts the gift. The 40 frames between them let the gift window settle.
                journey.Press("Take it");
                journey.WaitFor("A gift for you");
                journey.Step(40);
                journey.Press("Take it");
            },
            [](StoreRun& run) { return !run.Get<DataHolder<PromocodesSaveData>>().Data().SaveData.empty(); }},
    };
    struct GiftOf : testing::TestWithParam<Gift>
    {
    };
    // GoogleTest makes the test names from these, so each Gift needs a name of its own made of
    // letters, digits or underscores.
    INSTANTIATE_TEST_SUITE_P(Shop, GiftOf, testing::ValuesIn(gifts),
        [](const testing::TestParamInfo<Gift>& test) { return test.param.name; });

    // Killed at each write in turn.
    TEST_P(GiftOf, IsThereWithItsMarkOrNotAtAll)
    {
        const Gift& gift = GetParam();
        const SaveFolder saves;
        std::vector<Files::Path> killed;
        // Copies the saves to a folder ending in "-killed0", "-killed1" and so on. They lie beside
        // the save folder and not in it, so that no copy contains the earlier ones.
        const auto keep = [&]
        {
            killed.push_back(saves.path.string() + "-killed" + std::to_string(killed.size()));
            std::filesystem::copy(saves.path, killed.back(), std::filesystem::copy_options::recursive);
        };
        int apples = 0;
        {
            ShopVisit journey(saves.path);
            // Every copy is compared with this balance, so the apples from the constructor have to
            // be on the disk before the first copy is made.
            journey.Step(70); // what he has is saved
            apples = journey.Apples();
            // Used as a hook at each write: the comma runs keep() and then answers false, so the
            // write goes ahead. A copy thus shows the disk as it was before that write. The lambda
            // refers to locals of this test, so it has to be removed before they go.
            Files::refuseWrites = [&](const Files::Path&) { return keep(), false; };
            gift.take(journey);
            journey.Step(5);
            Files::refuseWrites = nullptr;
            // The state after the last write, which the hook did not see.
            keep();
        }
        int taken = 0;
        for (const Files::Path& each : killed)
        {
            SaveFolder::Use(each);
            {
                // The run has its own block so that it has ended before its folder is deleted.
                StoreRun run;
                const bool isMarked = gift.isMarked(run);
                // Mark and gift must agree in each copy. For the code that means 150 apples and 3
                // batteries with the mark, or nothing more without it; either one alone would mean
                // a gift lost or one that can be taken twice.
                EXPECT_EQ(run.Apples(), apples + (isMarked ? gift.apples : 0)) << each;
                EXPECT_EQ(run.Get<IInventoryProvider>().GetInventoryItemsCount(ItemType::Battery),
                    isMarked ? gift.batteries : 0)
                    << each;
                taken += isMarked ? 1 : 0;
            }
            std::filesystem::remove_all(each);
        }
        // At least one copy must have the mark and at least one must not. Otherwise the kills all
        // fell on one side of the saving, and the checks above proved little.
        EXPECT_GT(taken, 0);
        EXPECT_LT(taken, int(killed.size()));
    }

    TEST(Shop, AnOfferComesWhenItsPlaceSaysSo)
    {
        ShopVisit journey;
        journey.Open(WindowType::BaseOfferPopup, OfferWindowOpenData{"offer_box", false, true});
        journey.TakePicture("OfferBox");
        const int apples = journey.Apples();
        journey.Press("Buy");
        journey.Until(
            "it is closed", [&] { return !journey.Get<IWindowHandler>().IsOpen(WindowType::BaseOfferPopup); });
        EXPECT_EQ(journey.Apples(), apples - 90);
        EXPECT_FALSE(journey.Get<OffersDataHolder>().IsAvailableOffer("offer_box")) << "not again today";
        journey.Step(120);
        journey.TakePicture("SkinBoxOpened");
    }

    // How many came by themselves to somebody who closes each.
    int CountOffers(const std::filesystem::path& saves, bool hasPlayed)
    {
        Journey menu("StartScene", 1, saves);
        auto& offers = menu.game.GetContainer().Resolve<OffersDataHolder>();
        // The offers are switched on, and with a frequency of 1 in every place, so that a count of
        // 0 comes from the rule under test and not from the settings.
        offers.IsTriggersEnabled = true;
        offers.WasShown = false;
        for (auto& [name, place] : offers.Config1.places)
            place.frequencyShow = 1;
        // Stands for an earlier game without playing one.
        if (hasPlayed)
            offers.EnterLevel("Level1");
        menu.WaitFor("Play", 900);
        const auto& windows = menu.GetScene().GetContainer().Resolve<IWindowHandler>();
        int count = 0;
        // Watches for 12 times 30 frames. Each window found is closed with Escape, which makes
        // room for a further one; a window still open 30 frames later would be counted again.
        for (int i = 0; i < 12; ++i)
        {
            menu.Step(30);
            for (const WindowType each :
                {WindowType::OfferEntrancePopup, WindowType::BaseOfferPopup, WindowType::DoubleOfferPopup})
                if (windows.IsOpen(each))
                {
                    ++count;
                    menu.Key("Escape");
                }
        }
        return count;
    }

    TEST(Shop, TheMenuGreetsWithOneOfferAndNoneBeforeTheFirstGame)
    {
        const SaveFolder saves;
        // Started twice on the same saves: a second start alone must not count as having played.
        EXPECT_EQ(CountOffers(saves.path, false), 0);
        EXPECT_EQ(CountOffers(saves.path, false), 0);
        EXPECT_EQ(CountOffers(saves.path, true), 1);
    }

    TEST(Shop, OffersGoOnWithEachLoadOfALevel)
    {
        LevelJourney game("RoviZav");
        game.CalmHunters();
        auto& offers = game.game.GetContainer().Resolve<OffersDataHolder>();
        offers.IsTriggersEnabled = true;
        // Only the place after loading may offer something, so an offer from the loading screen
        // cannot satisfy the test.
        offers.Config1.places.at("AfterLoadLevel").frequencyShow = 1;
        offers.Config1.places.at("LoadingScreen").frequencyShow = 0;
        for (int i = 0; i < 2; ++i)
        {
            game.StartAgain();
            const auto& windows = game.Get<IWindowHandler>();
            game.Until("an offer is there",
                [&]
                { return windows.IsOpen(WindowType::BaseOfferPopup) || windows.IsOpen(WindowType::DoubleOfferPopup); });
            // The offer is closed before the level starts again, so the next round has to bring a
            // new one.
            game.Key("Escape");
            game.Step(30);
        }
    }

    TEST(Shop, EscapeClosesWhatLiesAboveTheLoadingScreen)
    {
        LevelJourney game("RoviZav");
        auto& offers = game.game.GetContainer().Resolve<OffersDataHolder>();
        offers.IsTriggersEnabled = true;
        // The other way round from the test above: here only the loading screen may offer
        // something.
        offers.Config1.places.at("AfterLoadLevel").frequencyShow = 0;
        offers.Config1.places.at("LoadingScreen").frequencyShow = 1;
        game.game.GetContainer().Resolve<GameProgressCtrl>().RestartCurrentLevel();
        auto& windows = game.game.GetContainer().Resolve<IWindowHandler>();
        const auto isOffered = [&]
        { return windows.IsOpen(WindowType::BaseOfferPopup) || windows.IsOpen(WindowType::DoubleOfferPopup); };
        game.Until("an offer is there", isOffered, 900);
        game.Step(40);
        for (int i = 0; i < 2; ++i) // the second press has nothing to close
        {
            game.Key("Escape");
            game.Step(30);
            // The first press closes the offer. The second finds none, and it must neither close
            // the loading window nor ask whether he wants to leave the game.
            EXPECT_FALSE(isOffered() || windows.IsOpenOrOpening(WindowType::ExitAppPopup));
            EXPECT_TRUE(windows.IsOpen(WindowType::LoadingWindow));
        }
    }

    TEST(Shop, AnOfferThatCannotBeShownClosesItself)
    {
        ShopVisit journey;
        // An offer that names a template which does not exist. Its popup must have given up within
        // 60 frames, and it may not be stuck in opening either.
        journey.Get<OffersDataHolder>().Config1.offers.push_back({"offer_welcome", "", "NoSuchTemplate"});
        const auto& windows = journey.Get<IWindowHandler>();
        journey.Get<IWindowHandler>().OpenWindow(WindowType::BaseOfferPopup, OfferWindowOpenData{"offer_welcome"});
        journey.Step(60);
        EXPECT_FALSE(windows.IsOpenOrOpening(WindowType::BaseOfferPopup));
        // The bad template is expected to cause trouble, so what the log has gathered is taken out
        // here.
        Log::TakeProblems();
    }

    // One after another, without anybody asking for them.
    TEST(Shop, OffersComeByThemselves)
    {
        Journey menu("StartScene");
        menu.WaitFor("Play", 900);
        menu.Step(60);
        Container& container = menu.GetScene().GetContainer();
        auto& offers = container.Resolve<OffersDataHolder>();
        OfferPlaceConfig& place = offers.Config1.places.at("Notification");
        // Two offers are allowed and two are listed, so the single trigger below has to bring
        // both, one after the other.
        place.amountShow = 2;
        place.availableProducts = {{"offer_traps", 1}, {"offer_batteries", 1}};
        offers.TriggerOffer(OfferPlaces::Notification);
        const auto& windows = container.Resolve<IWindowHandler>();
        std::set<WindowType> seen;
        for (int i = 0; i < 2; ++i)
        {
            // A window counts only if its type has not been seen, so the first popup cannot pass
            // for the second. The two offers therefore have to use different types of window.
            const auto isNew = [&](WindowType type) { return !seen.contains(type) && windows.IsOpen(type); };
            menu.Until("an offer is there",
                [&] { return isNew(WindowType::DoubleOfferPopup) || isNew(WindowType::BaseOfferPopup); });
            seen.insert(
                isNew(WindowType::DoubleOfferPopup) ? WindowType::DoubleOfferPopup : WindowType::BaseOfferPopup);
            menu.Step(40);
            menu.TakePicture("Offer" + std::to_string(i));
            menu.Key("Escape");
            menu.Step(30);
        }
        // With both offers closed the menu must react to presses again.
        menu.Press("Play");
    }

    TEST(Shop, Pictures)
    {
        ShopVisit journey;
        for (const auto& [type, name] :
            std::vector<std::pair<WindowType, std::string>>{{WindowType::PopupNotEnoughApples, "NotEnoughApples"},
                {WindowType::OfferEntrancePopup, "SpecialOffer"}, {WindowType::SkinBoxesInfo, "SkinBoxesInfo"},
                {WindowType::CitySkinShopMain, "CityMain"}, {WindowType::CitySkinBundleShop, "CityBundles"},
                {WindowType::CitySkinQuarterEquip, "CityQuarter"}, {WindowType::CitySkinSelectElement, "CityElement"},
                {WindowType::AdsSaleInfo, "AdsSale"}})
        {
            journey.Open(type);
            // Open has waited 60 frames since the window appeared, so one that closes itself for
            // want of data is noticed here.
            EXPECT_TRUE(journey.Get<IWindowHandler>().IsOpen(type)) << name << " has closed itself";
            journey.TakePicture("Window" + name);
            journey.Get<IWindowHandler>().CloseWindow(type);
            journey.Step(20);
        }
        // The data travels in a std::any, which keeps the exact type: whoever reads it has to ask
        // for a pair of these two enums.
        journey.Open(WindowType::CitySkinSelectElement, std::pair(QuarterId::Zida, CategoryId::Decor));
        journey.WaitFor(" Free");
        journey.TakePicture("WindowCityFree");
        journey.Get<IWindowHandler>().CloseWindow(WindowType::CitySkinSelectElement);
        journey.Step(20);
        journey.Open(WindowType::DoubleOfferPopup, OfferWindowOpenData{"offer_traps"});
        journey.TakePicture("WindowDoubleOffer");
    }
}
