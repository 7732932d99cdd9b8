/*
 * Plays a test scene and drives the hands through taking, holding, swapping, hiding, dropping and
 * throwing, then reads back the held object, its physics and the inventory. Two sorts of thing
 * occur: plain WorldItems, which live in the scene alone, and BackpackItems, which also belong to
 * an inventory item. Input comes through InputSystem, through keys or by direct calls on the
 * hands, and PlayerStateHolder tells when the next step may begin. Taking and throwing are spread
 * over frames, so step counts and the order of calls decide what a test really covers.
 */
#include "engine/physics/Rigidbody.h"
#include "engine/render/Camera.h"
#include "game/inventory/ItemType.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/items/SkinBox.h"
#include "game/level/props/BrokenGlass.h"
#include "game/player/InputSystem.h"
#include "game/player/ItemDataSaverHolder.h"
#include "game/player/PlayerAction.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/hands/PlayerInteractItem.h"
#include "game/player/hands/PlayerThrowHelper.h"
#include "game/player/hands/WorldItem.h"
#include "game/ui/hud/HudHandler.h"
#include "tests/game/level/Placing.h"

namespace
{
    // Loads the scene in the base, then binds its references, then waits for player and inventory.
    // A test that makes a Hands inside a loop therefore starts each round in a fresh scene.
    struct Hands : Journey
    {
        Container& container = GetScene().GetContainer();
        PlayerStateHolder& state = container.Resolve<PlayerStateHolder>();
        PlayerInteractSystem& hands = container.Resolve<PlayerInteractSystem>();
        ItemsReferencesMediator& mediator = container.Resolve<ItemsReferencesMediator>();
        ItemsHolder& items = container.Resolve<ItemsHolder>();
        InputSystem& input = container.Resolve<InputSystem>();

        Hands()
            : Journey("TestScene")
        {
            Until("the player can act", [&] { return state.HasState(PlayerState::IsInitialized); });
            Until(
                "the inventory is there", [&] { return container.Resolve<IInventoryProvider>().IsInit(); }, 1000);
            Step(10);
        }
        WorldItem& Thing(const std::string& id) { return *Find("hands/" + id).Find<WorldItem>(); }
        // Passes over objects that are already in the inventory, so calling it again after a take
        // gives another one. An empty uid accepts any object of the type. It relies on Fail not
        // returning, as there would be no reference to give back.
        BackpackItem& Loose(ItemType type, const std::string& uid = {}) // lying about
        {
            for (BackpackItem* each : GetScene().FindAll<BackpackItem>())
                if (each->GetItemType() == type && (uid.empty() || each->Uid == uid)
                    && !mediator.IsConcreteItemInInventory(*each))
                    return *each;
            Fail("nothing of that kind lies about", Here::current());
        }
        // Null for empty hands. Tests of plain things ask ItemInHands instead, because those carry
        // no BackpackItem.
        BackpackItem* Held()
        {
            return hands.ItemInHands() == nullptr ? nullptr : hands.ItemInHands()->Find<BackpackItem>();
        }
        // Only starts the taking. Callers step on or wait before they expect the thing in the
        // hands.
        void Take(WorldItem& thing)
        {
            Until("the hands can take", [&] { return state.HasState(PlayerState::CanTakeItem); });
            thing.Interact();
        }
        // Presses, holds for the given frames and releases. The thing has not left the hand when
        // this returns; UntilThrown or a wait of the test's own has to follow.
        void Throw(int frames)
        {
            input.OnThrowStartInvoke();
            Step(frames);
            input.OnThrowEndInvoke();
        }
        void UntilThrown()
        {
            Until("the throw is over", [&] { return !state.HasState(PlayerState::IsDroppingItem); });
        }
    };

    TEST(PlayerInteractSystem, ThePlainThingIsHeldAndThrownTheFartherTheLongerThePress)
    {
        Hands game;
        float reached = 0;
        // Each throw must land more than 0.5 farther than the one before, so 2, 20 and 60 frames
        // have to give three clearly different forces. The distance is measured from the hand, not
        // from where the vase was picked up.
        for (const int frames : {2, 20, 60})
        {
            SceneObject& vase = game.Find("hands/vase");
            game.Take(game.Thing("vase"));
            game.Step(40);
            ASSERT_EQ(game.hands.ItemInHands(), &vase);
            EXPECT_TRUE(vase.Find<Rigidbody>()->IsKinematic());
            const Vector3 from = vase.GetPosition();
            game.Throw(frames);
            game.UntilThrown();
            EXPECT_EQ(game.hands.ItemInHands(), nullptr);
            game.Step(120);
            const float distance = Distance(vase.GetPosition(), from);
            EXPECT_GT(distance, reached + 0.5f) << frames << " frames";
            reached = distance;
        }
    }

    TEST(PlayerInteractSystem, WhatIsLetGoAtAWallStaysOnThisSide)
    {
        for (const bool isThrown : {true, false})
            for (const char* id : {"box", "bottle"})
            {
                Hands game;
                SceneObject& thing = game.Find(std::string("hands/") + id);
                const float wall = game.Find("hands/pane").GetPosition().z;
                game.Take(game.Thing(id));
                game.Find("player").SetPosition({-10.2f, 0, wall - 0.42f});
                game.Step(40);
                // Makes sure that the case is a real one: he stands 0.42 before the wall, and the
                // held thing must reach to within 0.1 of it or beyond. Otherwise the checks after
                // the release would pass without proving anything.
                EXPECT_GT(thing.GetPosition().z, wall - 0.1f) << "it reaches in";
                isThrown ? game.Throw(60) : game.hands.ThrowItemNoAnim();
                game.Step(90);
                EXPECT_LT(thing.GetPosition().z, wall) << id << (isThrown ? " thrown" : " dropped");
                EXPECT_LT(thing.GetPosition().y, 0.5f) << "it lies on the ground";
            }
    }

    TEST(WorldItem, WhatFallsOffTheLevelComesBack)
    {
        Hands game;
        SceneObject& vase = game.Find("hands/vase");
        vase.SetPosition({0, -20, 0});
        game.Until(
            "it is back", [&] { return vase.GetPosition().y > -1; }, 600);
        game.Step(120);
        EXPECT_LT(Distance(vase.GetPosition(), game.Find("player").GetPosition()), 3);
        EXPECT_GT(vase.GetPosition().y, -0.1f);
    }

    TEST(WorldItem, WhatHeThrewOutOfReachComesBack)
    {
        Hands game;
        const auto build = [&](const Vector3& at, const Vector3& size)
        {
            SceneObject& block = AddTemplate(game, "Slab", at);
            block.SetLocalScale(size);
        };
        const Vector3 roof{-5, 3.5f, -9}, table{-9, 0.8f, -9}, cage{-5, 0, -10.5f};
        build(roof, {2, 0.2f, 2});
        build(table, {1, 0.1f, 1});
        // Two pairs of walls and a lid close the cage. If Slab is a unit cube about its centre,
        // the walls reach from 0 to 0.6 and the lid from 0.6 to 0.8, with 1.2 of room between the
        // walls.
        for (const float side : {-1.0f, 1.0f})
        {
            build(cage + Vector3{side * 0.7f, 0.3f, 0}, {0.2f, 0.6f, 1.6f});
            build(cage + Vector3{0, 0.3f, side * 0.7f}, {1.6f, 0.6f, 0.2f});
        }
        build(cage + Vector3{0, 0.7f, 0}, {1.6f, 0.2f, 1.6f});
        SceneObject& vase = game.Find("hands/vase");
        // Moves the vase there and reports whether it is still within 1 of the place after 400
        // frames.
        const auto staysAt = [&](const Vector3& place)
        {
            vase.SetPosition(place);
            game.Step(400);
            return Distance(vase.GetPosition(), place) < 1;
        };
        const Vector3 above{0, 0.3f, 0};
        // Has to come before the throw below: the same roof sends the vase back once he has thrown
        // it, but a thing he never threw may lie there.
        EXPECT_TRUE(staysAt(roof + above)) << "the level's own";
        vase.SetPosition(game.Find("player").GetPosition() + Vector3{0, 0.1f, 1});
        game.Take(game.Thing("vase"));
        game.Step(40);
        game.Throw(2);
        game.UntilThrown();
        EXPECT_TRUE(staysAt(table + above));
        EXPECT_TRUE(staysAt({5, 0.1f, -2})) << "in the house";
        const Vector3 inCage = cage + Vector3{0, 0.1f, 0};
        for (const Vector3& lost : {roof + above, inCage})
        {
            vase.SetPosition(lost);
            game.Until(
                "it is back", [&] { return Distance(vase.GetPosition(), lost) > 1; }, 400);
            float fastest = 0;
            // The speed is read before the step, so the first reading belongs to the very frame in
            // which the vase was found to be back. A return at speed would count as a flight.
            for (int i = 0; i < 60; ++i, game.Step())
                fastest = std::max(fastest, game.Thing("vase").FlyingVelocity().Length());
            EXPECT_LT(fastest, 1) << "heard by nobody";
            EXPECT_LT(Distance(vase.GetPosition(), game.Find("player").GetPosition()), 3);
        }

        // From the inventory, where a trap doesn't lie in wait for him. It stays where others may step on it.
        Item& trap = game.container.Resolve<IInventoryProvider>().CreateItem(ItemType::ElectroTrap);
        // One item can stand for several objects and keeps a uid for each. The last one is noted
        // here to find this very trap again after the drop, among others of its type.
        const std::string uid = trap.UId().back();
        game.container.Resolve<IInventoryProvider>().PlaceInInventory(trap, true);
        game.mediator.DropItem(trap, false);
        game.Step(30);
        BackpackItem& object = game.Loose(ItemType::ElectroTrap, uid);
        // The cage comes first, where the trap must stay out of the inventory. On the roof it must
        // return to the inventory, and after that there would be nothing left lying about to move.
        for (const Vector3& place : {inCage, roof + above})
        {
            object.GetObject().SetPosition(place);
            game.Step(400);
            EXPECT_EQ(game.mediator.IsConcreteItemInInventory(object), place != inCage);
        }
    }

    TEST(WorldItem, WhatHePutDownStaysThough)
    {
        Hands game;
        const Vector3 loft{-5, 3.5f, -9};
        AddTemplate(game, "Slab", loft).SetLocalScale({2, 0.2f, 2});
        SceneObject& player = game.Find("player");
        const Vector3 below = player.GetPosition();
        game.Take(game.Thing("vase"));
        game.Step(40);
        // The slab is where the roof was in the test above, but here he stands on it himself when
        // he lets go. The vase must then stay up there even after he is back below.
        player.SetPosition(loft + Vector3{0, 0.1f, -0.5f});
        game.Step(20);
        game.hands.ThrowItemNoAnim();
        game.Step(40);
        player.SetPosition(below);
        game.Step(400);
        EXPECT_GT(game.Find("hands/vase").GetPosition().y, 3);
    }

    TEST(PlayerInteractSystem, SwitchedOffDuringAThrowHeLetsGo)
    {
        Hands game;
        game.Take(game.Thing("vase"));
        game.Step(40);
        ASSERT_TRUE(game.hands.ThrowItem(1));
        // No frame is stepped after this, so the hands have to let go while the player is being
        // switched off. A vase still attached to him would become inactive with him.
        game.Find("player").SetActive(false);
        EXPECT_EQ(game.hands.ItemInHands(), nullptr);
        EXPECT_TRUE(game.Find("hands/vase").IsActive());
    }

    TEST(PlayerInteractSystem, ARefusedThrowLeavesTheThingInTheInventory)
    {
        // Declared before the game so that it outlives it: the callback below writes to it for as
        // long as the signal can be raised. The -1 tells a missing signal from a real 0.
        float force = -1;
        Hands game;
        game.Take(*game.Loose(ItemType::Pumpkin).GetWorldItem());
        game.Step(40);
        ASSERT_NE(game.Held(), nullptr);
        game.input.OnThrowStartInvoke();
        game.Step(10);
        // Set between press and release, so the throw has begun properly and is refused only at
        // its end.
        game.state.SetState(PlayerState::IsControlDisabled, true);
        game.container.Resolve<PlayerAction>().OnThrowHold.Add(&game.hands, [&](float value) { force = value; });
        game.input.OnThrowEndInvoke();
        game.Step(5);
        EXPECT_TRUE(game.mediator.IsConcreteItemInInventory(*game.Held()));
        EXPECT_EQ(force, 0) << "the circle empties with the release";
        EXPECT_FALSE(game.state.HasState(PlayerState::IsThrowing));
    }

    TEST(PlayerInteractSystem, AThrowPressedTooEarlyBeginsOnceTheThingIsAtHand)
    {
        // A wait of 10 presses the key 10 frames after the swap began, while the pumpkin is still
        // on its way. Let go after 5 frames it must not fly; held for 120 the throw must begin by
        // itself. With -1 the key goes down one frame before the swap.
        const struct
        {
            int wait, held; // frames; below 0: pressed first
            bool isThrown;
        } presses[] = {{10, 5, false}, {10, 120, true}, {-1, 120, true}};
        for (const auto& [wait, held, isThrown] : presses)
        {
            SCOPED_TRACE(wait);
            Hands game;
            game.Take(*game.Loose(ItemType::Pumpkin).GetWorldItem());
            game.Step(40);
            BackpackItem& pumpkin = *game.Held();
            // Put away first, so that the swap has to bring it out again and there is a time in
            // which it isn't at hand yet.
            game.hands.HideItemInHands();
            game.Step(20);
            if (wait < 0)
            {
                Input::Key("F", true);
                game.Step(-wait);
            }
            game.hands.SwapToItem(*game.mediator.GetItem(pumpkin), false);
            game.Step(std::max(wait, 0));
            // For a wait of -1 the key is down already, and this only repeats it.
            Input::Key("F", true);
            game.Step(held);
            Input::Key("F", false);
            game.Step(90);
            EXPECT_EQ(game.Held() == nullptr, isThrown);
            EXPECT_EQ(game.items.FindInInventory(ItemType::Pumpkin) == nullptr, isThrown);
        }
    }

    TEST(PlayerInteractSystem, TheNextAppleComesByItselfUnlessTheHandsAreFull)
    {
        Hands game;
        for (int i = 0; i < 3; ++i)
        {
            game.Take(*game.Loose(ItemType::Apple).GetWorldItem());
            game.Step(5);
        }
        Item* apples = game.items.FindInInventory(ItemType::Apple);
        // Three apples share one item with a count, so the pointer stays useful while single
        // apples are thrown: the first throw must bring the count to 2.
        ASSERT_EQ(apples->Count(), 3);
        game.Throw(5);
        game.Until("the next one is there", [&] { return game.Held() != nullptr && apples->Count() == 2; });
        game.Until("it was taken", [&] { return !game.state.HasState(PlayerState::IsTakingItemFromInventory); });
        game.Throw(5);
        game.UntilThrown();
        // Taken right after the throw, when the next apple is due. The 150 frames give that apple
        // time to push the vase out, which it must not do.
        game.Take(game.Thing("vase"));
        game.Step(150);
        EXPECT_EQ(game.hands.ItemInHands(), &game.Find("hands/vase"));
        for (const BackpackItem* each : game.GetScene().FindAll<BackpackItem>())
            EXPECT_GT(Distance(each->GetTransform().GetPosition(), {}), 1) << "nothing is left at the world's origin";
    }

    TEST(PlayerInteractSystem, AnAbandonedThrowLeavesTheHandsFree)
    {
        Hands game;
        game.Take(game.Thing("vase"));
        game.Step(40);
        ASSERT_TRUE(game.hands.ThrowItem(1));
        game.hands.ThrowItemNoAnim(); // something else empties the hands before the clip opens them
        // Time for the throw clip to run out with nothing left to release. If its end depended on
        // a held thing, IsDroppingItem would stay set and block the next take.
        game.Step(60);
        EXPECT_TRUE(game.state.HasState(PlayerState::CanTakeOtherItem));
        EXPECT_FALSE(game.state.HasState(PlayerState::IsDroppingItem));
        game.Take(game.Thing("bottle"));
        game.Step(40);
        EXPECT_TRUE(game.hands.ThrowItem(1));
    }

    TEST(PlayerInteractSystem, APressThatThePlayerDidNotEndThrowsNothing)
    {
        Hands game;
        game.Take(game.Thing("vase"));
        game.Step(40);
        auto& hud = game.container.Resolve<HudHandler>();
        for (const bool isFocusLost : {false, true})
        {
            Input::Key("F", true);
            game.Step(20);
            EXPECT_TRUE(game.state.HasState(PlayerState::IsThrowing));
            // Neither way is a release by the player: the first drops all keys at once, the second
            // switches off the HUD while the key is still down.
            isFocusLost ? Input::ReleaseAll() : hud.SetHudActive(false);
            game.Step(40);
            EXPECT_EQ(game.hands.ItemInHands(), &game.Find("hands/vase"));
            EXPECT_FALSE(game.state.HasState(PlayerState::IsThrowing));
            // The true release comes late and must throw nothing either, even with the HUD back in
            // place.
            Input::Key("F", false);
            hud.SetHudActive(true);
            game.Step(40);
            EXPECT_EQ(game.hands.ItemInHands(), &game.Find("hands/vase"));
        }
        // An ordinary press at the end shows that the broken-off ones haven't left throwing
        // blocked.
        game.Key("F", 30);
        game.Until("it flies", [&] { return game.hands.ItemInHands() == nullptr; });
    }

    TEST(PlayerInteractSystem, HidingDuringAThrowLosesNothing)
    {
        Hands game;
        for (int i = 0; i < 2; ++i)
        {
            game.Take(*game.Loose(ItemType::Apple).GetWorldItem());
            game.Step(40);
        }
        // Noted before the throw, because the hands are empty afterwards. It tells the thrown
        // apple from the other one, which belongs to the same type.
        const std::string uid = game.Held()->Uid;
        game.Throw(5);
        // Called with no frame between, so the thrown apple is still in the hand. It must end up
        // as an active object in the scene, with its item still to be found by uid.
        game.hands.HideItemInHands();
        EXPECT_EQ(game.hands.ItemInHands(), nullptr);
        game.Step(30);
        const Item* item = game.items.GetItemByUid(uid, ItemType::Apple);
        ASSERT_NE(item, nullptr);
        ASSERT_NE(game.mediator.FindReferenceOnScene(*item), nullptr);
        EXPECT_TRUE(game.mediator.FindReferenceOnScene(*item)->GetObject().IsActive());
    }

    TEST(PlayerInteractSystem, HidingAtOnceWhatIsBeingHiddenDropsNothing)
    {
        Hands game;
        // Fetched before the take, since Loose passes over what is in the inventory.
        BackpackItem& pumpkin = game.Loose(ItemType::Pumpkin);
        game.Take(*pumpkin.GetWorldItem());
        game.Step(40);
        game.hands.HideInventoryItem(nullptr);
        game.Step(2);
        // Comes two frames into the slower hiding begun above. Both paths then end the same hold,
        // and the pumpkin must not be let go into the scene by either.
        game.hands.HideItemInHands();
        game.Step(30);
        EXPECT_EQ(game.hands.ItemInHands(), nullptr);
        EXPECT_FALSE(pumpkin.GetObject().IsActive()) << "it is in the inventory only";
    }

    TEST(PlayerInteractSystem, APlainThingReplacesWhatIsHeld)
    {
        Hands game;
        game.Take(*game.Loose(ItemType::Pumpkin).GetWorldItem());
        game.Step(40);
        game.Take(game.Thing("vase"));
        game.Until("the vase is held", [&] { return game.hands.ItemInHands() == &game.Find("hands/vase"); });
        EXPECT_TRUE(game.items.IsInInventory(ItemType::Pumpkin));
        // An item gives way to a plain thing by going back to the inventory, so the mark for being
        // held must go too. A plain thing that gives way has no such place and is dropped, without
        // a parent.
        EXPECT_EQ(game.items.GetItemByAttribute(ItemAttribute::InHands), nullptr);
        game.Step(60);
        game.Take(game.Thing("bottle"));
        game.Until("the bottle is held", [&] { return game.hands.ItemInHands() == &game.Find("hands/bottle"); });
        EXPECT_EQ(game.Find("hands/vase").GetParent(), nullptr);
        // Skips the wait in Take and is checked without a step: the swap has to be complete when
        // the call returns, with the bottle let go and moved by physics again.
        game.Thing("vase").PlaceItemLogic(); // without asking
        EXPECT_EQ(game.hands.ItemInHands(), &game.Find("hands/vase"));
        EXPECT_FALSE(game.Find("hands/bottle").Find<Rigidbody>()->IsKinematic());
        EXPECT_EQ(game.Find("hands/bottle").GetParent(), nullptr);
    }

    TEST(PlayerInteractSystem, TheBeltTakesSwapsAndPutsAway)
    {
        Hands game;
        game.Take(*game.Loose(ItemType::Pumpkin).GetWorldItem());
        game.Take(*game.Loose(ItemType::Battery).GetWorldItem());
        game.Step(5);
        EXPECT_EQ(game.Held()->GetItemType(), ItemType::Pumpkin) << "the second one went into the inventory only";
        Item* battery = game.items.FindInInventory(ItemType::Battery);
        game.hands.SwapToItem(battery, true);
        game.Until("the battery is held",
            [&] { return game.Held() != nullptr && game.Held()->GetItemType() == ItemType::Battery; });
        EXPECT_EQ(game.items.GetItemByAttribute(ItemAttribute::InHands), battery);
        game.Step(100);
        // The same call as before now means the opposite, because the battery is already held. The
        // 100 frames before it let the first swap finish.
        game.hands.SwapToItem(battery, true);
        game.Until("the hands are empty", [&] { return game.hands.ItemInHands() == nullptr; });
        game.Take(game.Thing("vase"));
        game.Step(60);
        // The battery is in the inventory again and a plain thing is held, so this must both drop
        // the vase and bring out the battery.
        game.hands.SwapToItem(battery, true);
        game.Step(5);
        EXPECT_EQ(game.Held()->GetItemType(), ItemType::Battery);
        EXPECT_FALSE(game.Find("hands/vase").Find<Rigidbody>()->IsKinematic()) << "the plain thing was dropped";
    }

    TEST(PlayerInteractSystem, AThrowFliesToWhatOneLooksAtWhicheverWayOneRuns)
    {
        // With 0 alone, mixing up the player's own directions and the world's could go unseen;
        // turned by 130 it would send the throw astray.
        for (const float compass : {0.f, 130.f})
        {
            Hands game;
            Transform& player = game.Find("player");
            player.SetEulerAngles({0, compass, 0});
            game.Take(game.Thing("vase"));
            game.Step(40);
            SceneObject& thrown = *game.hands.ItemInHands();
            // The aim is read before the throw and he is then moved one to the side. The flight
            // must still lead from where the thing is let go to this old point, not run parallel
            // to it.
            const Vector3 aim = game.container.Resolve<PlayerInteractItem>().GetAim();
            ASSERT_TRUE(game.hands.ThrowItem(1));
            player.SetPosition(player.GetPosition() + player.GetRight()); // before the hand opens
            game.Until("it flies", [&] { return game.hands.ItemInHands() == nullptr; });
            // Read as soon as the hands are empty, before falling has bent the path much.
            const Vector3 flight = thrown.Find<Rigidbody>()->GetVelocity().Normalized();
            EXPECT_LT(Angle(flight, aim - thrown.GetPosition()), 2) << compass;
        }
    }

    TEST(WorldItem, SaversThatLivedThroughAResetWriteNothing)
    {
        Hands game;
        auto& poses = game.container.Resolve<ItemDataSaverHolder>();
        game.Find("hands/vase").Destroy();
        // Shows that destroying a thing does write its pose, without which the empty data after
        // the reset would prove nothing.
        EXPECT_TRUE(poses.Contains("TestSceneVase"));
        poses.Delete(DifficultyMode::Normal);
        // The box was there before the poses were deleted, so its saver belongs to the old data
        // and must not put a pose into the emptied holder.
        game.Find("hands/box").Destroy();
        EXPECT_TRUE(poses.GetData().empty());
    }

    TEST(WorldItem, ClickingObeysWhatMayBeTaken)
    {
        Hands game;
        WorldItem& bottle = game.Thing("bottle");
        bottle.GetObject().Add<SkinBox>();
        bottle.OnPointerClick({});
        EXPECT_EQ(game.hands.ItemInHands(), nullptr) << "skin boxes are opened, not carried";
        WorldItem& vase = game.Thing("vase");
        vase.IsTakeAllowed = false;
        vase.OnPointerClick({});
        int uses = 0;
        // Added after the click, so only Interact is counted. A thing that may not be taken still
        // tells that it was used; it just doesn't come into the hands.
        vase.OnInteracted.Add(&vase, [&] { ++uses; });
        vase.Interact();
        EXPECT_EQ(uses, 1);
        EXPECT_EQ(game.hands.ItemInHands(), nullptr);
    }

    TEST(PlayerInteractSystem, HandsLieOnWhatTheyHold)
    {
        Hands game;
        auto& figure = game.Find<Humanoid>();
        for (const char* id : {"box", "vase", "bottle"})
        {
            game.Take(game.Thing(id));
            game.Step(60);
            game.TakePicture(std::string("Hands-") + id);
            SceneObject& thing = *game.hands.ItemInHands();
            // The grip is a child of the thing, so the spot where the hand belongs moves along
            // with it.
            const Transform& grip = *thing.FindChild("RightGrip");
            EXPECT_LT(Distance(figure.GetBone(HumanBone::RightHand)->GetPosition(), grip.GetPosition()), 0.001f) << id;
            // The arm reaches that far by itself.
            const auto* arm = figure.GetBone(HumanBone::RightLowerArm);
            // The hand bone is within 0.001 of the grip, so this is in effect the length of the
            // forearm. A hand pulled to the grip without the arm following would give another
            // value.
            EXPECT_NEAR(Distance(arm->GetPosition(), grip.GetPosition()), 0.25f, 0.01f) << id;
            game.hands.ThrowItemNoAnim();
            thing.SetPosition({0, 0, -11});
            game.Step(5);
        }
    }
}
