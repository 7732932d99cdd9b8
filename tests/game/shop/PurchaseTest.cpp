/*
 * Buys goods in whole runs of the game and compares the apples with what was delivered. The
 * parameterised test forks a child that buys and is ended at a chosen write; the parent then
 * starts a new run on the same save folder and looks at what was kept. The other tests share a
 * fixture with one folder and one run, and go through refusals, sets of skins, delayed offers and
 * pieces that come with a house skin.
 */
#include "game/inventory/InventoryDataHolder.h"
#include "game/shop/offers/OffersDataHolder.h"
#include "game/skins/HouseSkins.h"
#include "game/skins/SkinsController.h"
#include "game/skins/SkinsDataHolder.h"
#include "game/skins/city/CitySkinProductHolder.h"
#include "tests/game/shop/StoreRun.h"

#include <gtest/gtest.h>

#include <sys/wait.h>

namespace
{
    struct Ware
    {
        // Also serves as the name of the test, so it must be unique and hold nothing but letters,
        // digits and underscores.
        std::string product;
        bool (*isThere)(StoreRun&);
    };
    const Ware wares[] = {
        {"shop_box",
            [](StoreRun& run)
            {
                const SkinsData& skins = run.Get<SkinsDataHolder>().Data();
                // A box counts as delivered whether its skin is drawn already or still waits to be
                // opened, so the answer doesn't depend on how far the opening got.
                return !skins.drawnSkins.empty() || skins.skinboxesNeedToOpen > 0;
            }},
        {"SKIN_NEIGHBOUR_SAMURAI",
            [](StoreRun& run) { return !run.Get<SkinsController>().IsSkinLocked("SKIN_NEIGHBOUR_SAMURAI"); }},
        {"skin_house_winter",
            [](StoreRun& run) { return run.Get<HouseSkinSavesHolder>().IsSkinBought("skin_house_winter"); }},
        {"city_skin_zida_building_winter",
            [](StoreRun& run) { return run.Get<CitySkinProductHolder>().IsBought("city_skin_zida_building_winter"); }},
        {"shop_ice",
            [](StoreRun& run) { return run.Get<IInventoryProvider>().GetInventoryItemsCount(ItemType::IceTrap) == 1; }},
        {"shop_slots_10",
            [](StoreRun& run)
            { return run.Get<InventoryDataHolder>().HasSlot(BackpackSlotProductId::inventoryslots_10); }},
    };

    struct Purchase : testing::TestWithParam<Ware>
    {
    };
    INSTANTIATE_TEST_SUITE_P(Of, Purchase, testing::ValuesIn(wares),
        [](const testing::TestParamInfo<Ware>& test) { return test.param.product; });

    // Killed at each write in turn: the price is gone and the goods are there, or neither.
    TEST_P(Purchase, IsWholeOrNotAtAll)
    {
        constexpr int killed = 9, money = 5000;
        const Ware& ware = GetParam();
        bool isOver = false;
        // No number of writes is fixed here: the loop ends with the first number that the purchase
        // doesn't reach, because then the child gets through.
        for (int write = 0; !isOver; ++write)
        {
            // A new folder each round, so that what one child left behind can't help or disturb
            // the next. The run below must end before the fork, so that the child finds the money
            // in the saves.
            const SaveFolder folder;
            {
                StoreRun run;
                run.Earn(money - run.Apples());
                run.Step(5);
            }
            const pid_t child = ::fork();
            if (child == 0)
            {
                StoreRun run;
                run.Step(5);
                // Set after the start and five frames, so those writes aren't counted. The lambda
                // owns its counter: with write = 2 two writes pass, and the third ends the process
                // before it is made.
                Files::refuseWrites = [left = write](const Files::Path&) mutable
                {
                    // _exit skips destructors and exit handlers, so nothing more gets saved on the
                    // way out. The child also leaves this way when it is through, or it would go
                    // on into the checks below.
                    if (left-- == 0)
                        ::_exit(killed);
                    return false;
                };
                run.Buy(ware.product);
                run.Step(5);
                ::_exit(0);
            }
            int state = 0;
            ::waitpid(child, &state, 0);
            // The state is 0 just for a normal exit with code 0, that is, when the purchase was
            // through before the chosen write came.
            isOver = state == 0;
            // A child that crashed has neither this state nor the code 9, so it isn't mistaken for
            // one that was killed on purpose.
            ASSERT_TRUE(isOver || WEXITSTATUS(state) == killed);
            StoreRun run;
            const int price = run.Get<IStoreProvider>().GetProduct(ware.product)->price;
            const bool isPaid = run.Apples() == money - price, isThere = ware.isThere(run);
            EXPECT_TRUE(isPaid || run.Apples() == money) << run.Apples();
            EXPECT_EQ(isPaid, isThere) << "killed at write " << write;
            // Without this a purchase that does nothing at all would pass as "neither" in each
            // round.
            EXPECT_TRUE(!isOver || (isPaid && isThere));
        }
        Log::TakeProblems();
    }

    // Owns the subscription in the test below.
    struct Listener : Object
    {
    };
    struct Store : testing::Test
    {
        // Declared before the run, so it is destroyed after it and the run can still save while it
        // closes.
        SaveFolder folder;
        StoreRun run;
    };

    TEST_F(Store, SellsNothingTwice)
    {
        // Tops up to exactly 600, whatever a new game starts with. The skin takes 500 and leaves
        // 100, the ice takes 35 and leaves 65.
        run.Earn(600 - run.Apples());
        int refused = 0;
        Listener listener;
        run.Get<IStoreProvider>().NotEnoughApples.Add(&listener, [&] { ++refused; });
        EXPECT_TRUE(run.Buy("SKIN_NEIGHBOUR_SAMURAI"));
        EXPECT_EQ(run.Apples(), 100);
        EXPECT_FALSE(run.Buy("SKIN_NEIGHBOUR_SAMURAI")) << "he has it";
        // Refusing what he already owns isn't a lack of apples, so the signal stays silent here.
        EXPECT_EQ(refused, 0);
        EXPECT_FALSE(run.Buy("shop_box")) << "it costs more than he has";
        EXPECT_EQ(refused, 1);
        EXPECT_FALSE(run.Buy("no such product"));
        EXPECT_EQ(run.Apples(), 100);
        EXPECT_TRUE(run.Buy("shop_ice"));
        EXPECT_EQ(run.Apples(), 65);
        Log::TakeProblems();
    }

    TEST_F(Store, SellsASetAsLongAsOneOfItsSkinsIsMissing)
    {
        run.Earn(2000 - run.Apples());
        auto& skins = run.Get<SkinsController>();
        skins.UnlockSkin("SKIN_NEIGHBOUR_SCARECROW", "test");
        EXPECT_TRUE(run.Buy("shop_garden_skins"));
        // The set costs 560, and the skin he already had is paid back at its selling price.
        EXPECT_EQ(run.Apples(), 2000 - 560 + skins.GetSkin("SKIN_NEIGHBOUR_SCARECROW")->SellPrice());
        EXPECT_FALSE(skins.IsSkinLocked("SKIN_NEIGHBOUR_BEEKEEPER"));
        EXPECT_FALSE(run.Buy("shop_garden_skins"));
        Log::TakeProblems();
    }

    TEST_F(Store, AnOfferBoughtWhileTheClockRanAheadComesBack)
    {
        // In milliseconds. A year of them, 31,536,000,000, doesn't fit into 32 bits.
        constexpr std::int64_t day = 24 * 3600 * 1000, year = 365 * day;
        auto& offers = run.Get<OffersDataHolder>();
        offers.DelayOffer("offer_box");
        // A reference into the holder's own data, so the lines below move the recorded time
        // itself.
        std::int64_t& bought = offers.Data().delayOffers.front().timeOfPurchased;
        bought += year;
        EXPECT_FALSE(offers.IsAvailableOffer("offer_box"));
        // 365 days on top keep the offer away, 364 bring it back: the limit lies between the two.
        bought -= day;
        EXPECT_TRUE(offers.IsAvailableOffer("offer_box"));
    }

    TEST_F(Store, AHouseSkinBringsTheNeighboursPieces)
    {
        auto& pieces = run.Get<CitySkinProductHolder>();
        // The two differ in the quarter alone, which shows that the house skin brings the pieces
        // of one neighbour and not of the other.
        const ElementData his{QuarterId::Ridazizu, CategoryId::Decor, BundleId::Winter};
        const ElementData hers{QuarterId::Zida, CategoryId::Decor, BundleId::Winter};
        EXPECT_FALSE(pieces.IsOwned(his));
        run.Get<HouseSkinSavesHolder>().UnlockSkin("skin_house_winter", "test");
        EXPECT_TRUE(pieces.IsOwned(his));
        EXPECT_FALSE(pieces.IsOwned(hers));
    }
}
