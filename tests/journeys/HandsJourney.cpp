/*
 * Checks what becomes of things that are thrown, carried or stowed when the player is caught, the
 * level starts again or the game is left. The tests act through the player's own controls where
 * they can and then compare positions and inventory. Positions needed after a restart are kept as
 * values, and the objects are looked up again by id. Leaving the game is played with two journeys,
 * one after the other, on the same save folder.
 */
#include "engine/physics/Rigidbody.h"
#include "game/core/flow/GameProgressCtrl.h"
#include "game/data/records/ApplesHolder.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/level/props/BrokenGlass.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/PlayerRaycaster.h"
#include "game/player/hands/WorldItem.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/level/RebornOpenData.h"
#include "tests/game/data/SaveFolder.h"
#include "tests/journeys/PlayerJourney.h"

namespace
{
    struct HandsJourney : PlayerJourney
    {
        // Opens the popup directly, so no pursuer is needed. On return the player is in the caught
        // state, and the caller decides whether to pay or to let the time run out.
        void Catch()
        {
            game.GetContainer().Resolve<IWindowHandler>().OpenWindow(WindowType::PopupReborn, RebornOpenData());
            WaitFor("Caught!");
            EXPECT_TRUE(Get<PlayerStateHolder>().HasState(PlayerState::IsCaught));
        }
    };

    TEST(Hands, ABoxFliesThroughTheWindowAndLiesThereAfterTheCapture)
    {
        HandsJourney journey;
        journey.Take(journey.Find("hands/box"));
        journey.TakePicture("HandsBox");
        BrokenGlass& pane = *journey.Find("hands/pane").Find<BrokenGlass>();
        journey.LookAt(pane.GetTransform().GetPosition());
        // Throw is held for a second, not tapped, and the loop of the next wait lets the box fly
        // until it reaches the pane.
        journey.Hold("Throw", 60);
        journey.Until("the pane breaks", [&] { return pane.isBroken; });
        journey.TakePicture("HandsWindow");
        SceneObject& box = journey.Find("hands/box");
        EXPECT_GT(box.Find<Rigidbody>()->GetVelocity().z, 3) << "the glass doesn't stop it";
        journey.Step(200);
        // Kept as a value, because the level starts again below and the box is then looked up
        // anew.
        const Vector3 landed = box.GetPosition();
        EXPECT_GT(landed.z, pane.GetTransform().GetPosition().z + 1);

        auto& apples = journey.game.GetContainer().Resolve<IApplesHolder>();
        // Enough for the price, whatever it is; the test only demands that the count has dropped
        // afterwards.
        apples.AddGoldenApples(1000, nullptr);
        const int before = apples.GetGoldenApplesCount();
        journey.Catch();
        journey.Step(60);
        journey.TakePicture("HandsCaught");
        journey.Press("Apples");
        journey.WaitUntilGone("Caught!");
        EXPECT_FALSE(journey.Get<PlayerStateHolder>().HasState(PlayerState::IsCaught));
        EXPECT_LT(apples.GetGoldenApplesCount(), before);

        // The second capture isn't paid for, so the level starts again. The box has to lie where
        // it landed, but the pane must be whole: places of things survive the capture, damage to
        // the level doesn't.
        journey.Catch();
        journey.WaitUntilGone("Caught!", 600); // the time runs out
        journey.WaitFor("Tap to continue", 1500);
        journey.Press("Tap to continue");
        journey.WaitFor("Throw", 600);
        EXPECT_LT(Distance(journey.Find("hands/box").GetPosition(), landed), 0.1f);
        EXPECT_FALSE(journey.Find("hands/pane").Find<BrokenGlass>()->isBroken);
    }

    TEST(Hands, WhatHeCarriesWhenTheLevelStartsAgainLiesWhereHeStood)
    {
        HandsJourney journey;
        journey.Take(journey.Find("hands/box"));
        const float wall = journey.Find("hands/pane").GetPosition().z;
        journey.Find("player").SetPosition({-10.2f, 0, wall - 0.42f}); // the box reaches into the wall
        journey.Step(10);
        // Restarts while the box is still in his hands, so a place has to be found for it. Left
        // where it was held, it would be inside the wall.
        journey.game.GetContainer().Resolve<GameProgressCtrl>().RestartCurrentLevel();
        journey.WaitFor("Tap to continue", 1500);
        journey.Press("Tap to continue");
        journey.WaitFor("Throw", 600);
        const Vector3 box = journey.Find("hands/box").GetPosition();
        // Along the wall it stays at his own x; across it, it must end up on the near side, where
        // he can get at it.
        EXPECT_NEAR(box.x, -10.2f, 0.1f);
        EXPECT_LT(box.z, wall);
    }

    TEST(Hands, WhatHeCarriesWhenTheGameIsLeftLiesOnHisSideOfTheWall)
    {
        // Declared before both journeys, so that it outlives them and the second finds what the
        // first has saved.
        const SaveFolder saves;
        // Lives outside the block because the second journey's box is compared with the wall
        // measured in the first.
        float wall = 0;
        {
            Journey journey("TestScene", 1, saves.path);
            journey.WaitFor("Throw", 600);
            wall = journey.Find("hands/pane").GetPosition().z;
            journey.Find("hands/box").Find<WorldItem>()->Interact();
            journey.Step(60);
            journey.Find("player").SetPosition({-10.2f, 0, wall - 0.42f}); // the box reaches into the wall
            journey.Step(10);
            // Makes sure that the box really reaches out towards the wall; otherwise the check
            // after the reload would prove nothing.
            EXPECT_GT(journey.Find("hands/box").GetPosition().z, wall - 0.3f);
        }
        // The first journey has ended with its block, so this one can only know the box's place
        // from the save folder.
        Journey journey("TestScene", 1, saves.path);
        journey.WaitFor("Throw", 600);
        const Vector3 box = journey.Find("hands/box").GetPosition();
        EXPECT_NEAR(box.x, -10.2f, 0.1f);
        EXPECT_LT(box.z, wall);
    }

    TEST(Hands, APumpkinGoesIntoTheInventoryAndComesOutAgain)
    {
        HandsJourney journey;
        BackpackItem& pumpkin = *journey.Get<ItemsReferencesMediator>().FindReferenceInScene(ItemType::Pumpkin);
        journey.Find("player").SetPosition({-13.6f, 0, -10.2f});
        journey.Take(pumpkin.GetObject());
        auto& hands = journey.Get<PlayerInteractSystem>();
        // With something in his hands, pressing an empty slot stows it there; pressing a filled
        // slot with empty hands takes the thing out. The test uses both directions.
        journey.Press("Slot 1");
        journey.Until("the hands are empty", [&] { return hands.ItemInHands() == nullptr; });
        journey.Step(30);
        journey.TakePicture("HandsBelt");
        journey.Drag("Slot 1", "Slot 3");
        journey.Press("Slot 3");
        journey.Until("it is held again", [&] { return hands.ItemInHands() != nullptr; });
        // The uid shows that it is the very pumpkin he picked up, not a new one of the same type.
        EXPECT_EQ(hands.ItemInHands()->Find<BackpackItem>()->Uid, "TestScenePumpkin");
        journey.Step(80);
        journey.Press("Slot 3");
        journey.Until("it is put away", [&] { return hands.ItemInHands() == nullptr; });
        journey.Step(20);
        journey.Drag("Slot 3", Vector2{0, 300}); // into the world
        // The reference in the scene is the sign that it has left the inventory for the world, so
        // it is awaited before the inventory is asked.
        journey.Until("it lies there",
            [&] { return journey.Get<ItemsReferencesMediator>().FindReferenceInScene(ItemType::Pumpkin) != nullptr; });
        EXPECT_FALSE(journey.Get<ItemsHolder>().IsInInventory(ItemType::Pumpkin));
    }
}
