/*
 * Fetches a citizen from the view pool and follows him through being returned, greeted and frozen.
 * He arrives through a coroutine that stores him in a street, so the tests step the game before
 * they use him. They check that each episode ends where it began, with one name, his old direction
 * and no ice.
 */
#include "game/levels/zovu/Npc.h"

#include "engine/render/MeshRenderer.h"
#include "game/ai/BillboardTextView.h"
#include "game/ui/framework/ViewPool.h"
#include "tests/game/level/Placing.h"

namespace
{
    struct Street : Object
    {
        Ref<Npc> npc;
    };
    // The callers drop the task and read the street instead, which therefore has to outlive the
    // loading.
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
        // The scene has names of its own, so the citizen's is counted on top of these.
        const auto others = countNames();
        Street street;
        Meet(pool, street);
        EXPECT_EQ(countNames(), others + 1);
        // He goes back to the pool frozen on purpose: when he is fetched again he must be idle and
        // not carry the old state along.
        street.npc->MakeFrozen();
        pool.Push(*street.npc);
        EXPECT_EQ(countNames(), others);
        Meet(pool, street);
        EXPECT_EQ(countNames(), others + 1);
        EXPECT_TRUE(street.npc->IsIdle());
    }

    TEST(Npc, TurnsToWhomHeGreetsAndBack)
    {
        Journey game("MechanicsScene");
        Street street;
        Meet(game.GetScene().GetContainer().Resolve<ViewPool>(), street);
        game.Step(5);
        const Vector3 player = game.Find("player").GetPosition();
        Transform& citizen = street.npc->GetTransform();
        // He stands 1.5 units beyond the player and looks away from him along z. His forward z
        // thus goes from 1 to about -1 for the greeting and back again.
        citizen.SetPose(player + Vector3{0, 0, 1.5f}, Quaternion());
        street.npc->Interact();
        game.Until(
            "he sees the player", [&] { return citizen.GetForward().z < -0.95f; }, 60);
        game.Until("he is about his business again", [&] { return street.npc->IsIdle(); });
        EXPECT_GT(citizen.GetForward().z, 0.95f);
    }

    TEST(Npc, IsAllIceForAWhileAndThenAngry)
    {
        Journey game("MechanicsScene");
        Street street;
        Meet(game.GetScene().GetContainer().Resolve<ViewPool>(), street);
        game.Step(5);
        const auto countIce = [&]
        {
            const auto parts = street.npc->GetObject().FindAllInChildren<MeshRenderer>();
            // A part counts as ice by the effect of its first material's shader, so this sees
            // whether the materials were exchanged and given back.
            return std::count_if(parts.begin(), parts.end(),
                [](MeshRenderer* each)
                { return each->GetSharedMaterials()[0]->GetShader().effect == Shader::Effect::Frozen; });
        };
        street.npc->HandleBulletHit(BulletAttribute::Freeze);
        EXPECT_GT(countIce(), 10);
        game.Until("he thaws", [&] { return !street.npc->IsFrozen(); });
        EXPECT_EQ(countIce(), 0);
        EXPECT_NE(street.npc->PlaySoundByTrigger(), nullptr) << "he complains";
    }
}
