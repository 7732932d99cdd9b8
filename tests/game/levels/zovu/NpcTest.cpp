#include "game/levels/zovu/Npc.h"

#include "game/ai/BillboardTextView.h"
#include "game/ui/framework/ViewPool.h"
#include "tests/game/level/Placing.h"

namespace
{
    struct Street : Object
    {
        Ref<Npc> npc;
    };
    Task<> Meet(ViewPool& pool, Street& street) { street.npc = co_await pool.PopAsync<Npc>("Citizen"); }

    TEST(Npc, HasOneNameAgainWhenHeComesBack)
    {
        Journey game("MechanicsScene");
        auto& pool = game.GetScene().GetContainer().Resolve<ViewPool>();
        const auto countNames = [&]
        {
            game.Step(5);
            return game.GetScene().FindAll<BillboardTextView>().size();
        };
        const auto others = countNames();
        Street street;
        Meet(pool, street);
        EXPECT_EQ(countNames(), others + 1);
        street.npc->MakeFrozen();
        pool.Push(*street.npc);
        EXPECT_EQ(countNames(), others);
        Meet(pool, street);
        EXPECT_EQ(countNames(), others + 1);
        EXPECT_TRUE(street.npc->IsIdle());
    }
}
