/*
 * Hides the player in a closet with the hunter far away and then near, and checks when the closet
 * falls. Closets built later in the same scene show whether the fall is remembered.
 */
#include "game/levels/earth/basement/CoatCloset.h"

#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "game/player/PlayerStateHolder.h"
#include "game/player/RebornHandler.h"
#include "tests/game/ai/Hunt.h"

namespace
{
    // In the open of the hunting ground.
    CoatCloset& Build(Hunt& hunt)
    {
        SceneObject& closet = Assets::Load<Template>("CoatCloset")->Instantiate(hunt.GetScene());
        closet.SetPosition({3, 0, -7});
        hunt.Step(5);
        // Earlier closets stay in the scene, so the last one found is taken.
        return *hunt.GetScene().FindAll<CoatCloset>(true).back();
    }
    void HideIn(Hunt& hunt, const Vector3& place)
    {
        hunt.PlacePlayer(place);
        // The closet has to notice him before he hides, hence the steps in between.
        hunt.Step(10);
        EXPECT_TRUE(hunt.Get<PlayerStateHolder>().HasState(PlayerState::IsPlayerInSafeZone));
        hunt.HidePlayer();
        hunt.Step(10);
    }

    TEST(CoatCloset, HidesOnceAndRemembersItUntilThePlayerIsCaught)
    {
        Hunt hunt;
        CoatCloset& closet = Build(hunt);
        hunt.Put({-40, 0, -7}, {0, 0, -7});
        HideIn(hunt, {3, 0, -7});
        EXPECT_FALSE(closet.IsFallen()) << "nobody was looking for him";
        // Now the hunter is 5 units from the closet instead of 43, and hiding brings it down.
        hunt.Put({-2, 0, -7}, {-9, 0, -7});
        HideIn(hunt, {3, 0, -7});
        EXPECT_TRUE(closet.IsFallen());
        EXPECT_FALSE(hunt.Get<PlayerStateHolder>().HasState(PlayerState::IsPlayerInSafeZone));

        EXPECT_TRUE(Build(hunt).IsFallen()) << "in the same level, entered again";
        hunt.Get<RebornHandler>().OnPlayerLoose.Raise();
        EXPECT_FALSE(Build(hunt).IsFallen());
    }
}
