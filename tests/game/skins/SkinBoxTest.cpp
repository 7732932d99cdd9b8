/*
 * Opens skin boxes in a full run of the game and checks how rare the skins are, that waiting boxes
 * outlast a restart and that a duplicate is paid for once. The tests read and change the saved
 * skins directly through Data.
 */
#include "engine/base/Random.h"
#include "game/skins/SkinboxOpenController.h"
#include "game/skins/SkinsController.h"
#include "game/skins/SkinsDataHolder.h"
#include "tests/game/shop/StoreRun.h"

#include <gtest/gtest.h>

#include <map>

namespace
{
    struct SkinBoxes : testing::Test
    {
        SaveFolder folder;
        // Optional, so that a test can end the run and start another on the same folder, which has
        // to outlive both.
        std::optional<StoreRun> run{std::in_place};
        SkinsData& Data() { return run->Get<SkinsDataHolder>().Data(); }
    };

    // The guarantees lift the rarer ones above their plain weights (65 : 27 : 8), and no streak lasts too long.
    TEST_F(SkinBoxes, DrawByWeightWithGuarantees)
    {
        constexpr int draws = 1500;
        auto& boxes = run->Get<SkinboxOpenController>();
        std::map<SkinRarity, int> counts;
        int sinceRare = 0, longest = 0;
        for (int i = 0; i < draws; ++i)
        {
            const std::shared_ptr<Skin> skin = boxes.OpenSkinbox();
            ASSERT_NE(skin, nullptr);
            Data().drawnSkins.clear(); // nobody wants to see them all
            ++counts[skin->Rarity()];
            // Counts the uncommon skins in a row: uncommon, uncommon, rare, uncommon gives 1, 2,
            // 0, 1, and the longest streak is 2.
            sinceRare = skin->Rarity() == SkinRarity::UNCOMMON ? sinceRare + 1 : 0;
            longest = std::max(longest, sinceRare);
        }
        const auto share = [&](SkinRarity rarity) { return float(counts[rarity]) / draws; };
        RecordProperty("shares",
            std::to_string(share(SkinRarity::UNCOMMON)) + " " + std::to_string(share(SkinRarity::RARE)) + " "
                + std::to_string(share(SkinRarity::EPIC)));
        // Between 0.53 and 0.67; the other two have just a lower limit, a little under their plain
        // shares of 0.27 and 0.08.
        EXPECT_NEAR(share(SkinRarity::UNCOMMON), 0.6f, 0.07f);
        EXPECT_GT(share(SkinRarity::RARE), 0.25f);
        EXPECT_GT(share(SkinRarity::EPIC), 0.06f);
        // After four uncommon skins in a row the fifth box has to hold a rarer one.
        EXPECT_LE(longest, 4);
    }

    TEST_F(SkinBoxes, NoDrawnSkinIsLost)
    {
        run->Get<SkinsController>().SetOpeningSkinBoxes(3);
        // How many of the three are drawn already doesn't matter, just that drawn and unopened
        // ones add up to three, before the restart and after it.
        const std::size_t waiting = Data().drawnSkins.size() + std::size_t(Data().skinboxesNeedToOpen);
        EXPECT_EQ(waiting, 3u);
        run->Step(3);
        run.reset();
        run.emplace();
        EXPECT_EQ(Data().drawnSkins.size() + std::size_t(Data().skinboxesNeedToOpen), 3u);
        Log::TakeProblems();
    }

    TEST_F(SkinBoxes, ADuplicateIsSoldOnce)
    {
        auto& skins = run->Get<SkinsController>();
        // He must own the skin first, so that the next one counts as a duplicate.
        skins.UnlockSkin("SKIN_NEIGHBOUR_POSTMAN", "test");
        skins.AddDuplicate("SKIN_NEIGHBOUR_POSTMAN");
        const std::shared_ptr<Skin> skin = skins.GetSkin("SKIN_NEIGHBOUR_POSTMAN");
        const int apples = run->Apples();
        EXPECT_FALSE(skins.CheckIsNewSkinFromBox(*skin));
        skins.SellSkin(*skin);
        // The duplicate is gone by now, so the second sale pays nothing.
        skins.SellSkin(*skin);
        EXPECT_EQ(run->Apples(), apples + skin->SellPrice());
        EXPECT_TRUE(Data().drawnSkins.empty());
        Log::TakeProblems();
    }
}
