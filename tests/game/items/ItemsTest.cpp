/*
 * Plays short scenes at the target range with traps, guns, ducks and the inventory, and checks the
 * hits, counts and saved data that come of them. Range starts the journey and waits until player
 * and inventory are ready. From there the usual path is Give, which puts an item into the
 * inventory, then Hold, which brings its object into the hands, or Lay, which drops it at a place.
 * An item can carry several ids as a stack, while a BackpackItem is the object in the scene that
 * stands for one of them. Each test starts a Range of its own, and tests that loop within one
 * clear away what would disturb the next round.
 */
#include "engine/physics/Rigidbody.h"
#include "game/core/flow/GameProgressCtrl.h"
#include "game/devtools/TestTarget.h"
#include "game/inventory/ItemContainer.h"
#include "game/inventory/ItemKinds.h"
#include "game/inventory/ItemType.h"
#include "game/inventory/SpritesHolder.h"
#include "game/items/BatteryRechargedTrap.h"
#include "game/items/Bullet.h"
#include "game/items/Duck.h"
#include "game/items/Gun.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/items/KingToyDuckSpawnHolder.h"
#include "game/items/SingleUseTrap.h"
#include "game/level/interaction/InteractableFlow.h"
#include "game/player/InputSystem.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/hands/WorldItem.h"
#include "game/ui/framework/ViewPool.h"
#include "tests/journeys/PlayerJourney.h"

namespace
{
    // At the target range, with whatever the test gives the player.
    struct Range : PlayerJourney
    {
        // These members are set in the order of their declaration, after the base has started the
        // journey and before the body of the constructor waits for the inventory. Moving them into
        // an earlier place than the base isn't possible, as Get and Find need the running game.
        PlayerInteractSystem& hands = Get<PlayerInteractSystem>();
        ItemsReferencesMediator& mediator = Get<ItemsReferencesMediator>();
        IInventoryProvider& inventory = Get<IInventoryProvider>();
        PlayerStateHolder& state = Get<PlayerStateHolder>();
        const Vector3 place = Find("range").GetPosition();

        explicit Range(const std::filesystem::path& saves = {})
            : PlayerJourney("TestScene", 1, saves)
        {
            Until("the player can act", [&] { return state.HasState(PlayerState::IsInitialized); });
            Until("the inventory is there", [&] { return inventory.IsInit(); });
            Find("player").SetPosition(place + Vector3{0, 0, 2});
            Step(10);
        }
        // The created item brings one id, and the loop adds count - 1 more: three pumpkins get two
        // "Given" ids. What comes back is the item that the inventory finds for the type, which
        // needn't be the one just created.
        Item& Give(ItemType type, int count = 1)
        {
            Item& item = inventory.CreateItem(type);
            for (int i = 1; i < count; ++i)
                item.AddUid({"Given" + std::to_string(++_given)});
            inventory.PlaceInInventory(item, true);
            return *mediator.GetItemByTypeFromInventory(type);
        }
        template <class T = BackpackItem>
        T& Hold(Item& item)
        {
            // The order matters: a swap needs free hands, the object appears only some time later,
            // and the last wait lets the taking end before a test fires or throws. HasUid accepts
            // any id of a stack. The cast throws if the object isn't a T.
            Until("the hands are free", [&] { return !Get<PlayerControllerNew>().IsInteractionBusy(); });
            hands.SwapToItem(item, false);
            Until("it is held", [&] { return Held() != nullptr && item.HasUid(Held()->Uid); });
            Until("it is at hand", [&] { return !state.HasState(PlayerState::IsTakingItemFromInventory); });
            return dynamic_cast<T&>(*Held());
        }
        BackpackItem* Held()
        {
            return hands.ItemInHands() == nullptr ? nullptr : hands.ItemInHands()->Find<BackpackItem>();
        }
        void PutAway()
        {
            hands.HideItemInHands();
            Step(2);
        }
        // A thing of the inventory lies there, free.
        template <class T>
        T& Lay(Item& item, const Vector3& at)
        {
            // The id is read while the item still has it. Lay counts on the last id of a stack
            // being the one that DropItem lets go, and finds the object by it.
            const std::string uid = item.UId().back();
            mediator.DropItem(item, false);
            BackpackItem* object = FindObject(uid);
            if (object == nullptr)
                Fail("it doesn't lie there", Here::current());
            object->GetTransform().SetPosition(at);
            // The wait lets the thing settle at its new place, and a trap laid beside a target can
            // go off within it.
            Step(25);
            return dynamic_cast<T&>(*object);
        }
        BackpackItem* FindObject(const std::string& uid)
        {
            for (BackpackItem* each : GetScene().FindAll<BackpackItem>())
                if (each->Uid == uid)
                    return each;
            return nullptr;
        }
        TestTarget& Target(int number) { return *Find("range/target" + std::to_string(number)).Find<TestTarget>(); }
        // Counts the things and not the stacks: one item with three ids counts as 3.
        int Count(ItemType type) { return inventory.GetInventoryItemsCount(type); }
        // For a second press in the same moment the tests call the gun's own Fire, which skips
        // this wait.
        void Fire(Gun& gun)
        {
            Step(40); // the last shot is long enough ago
            gun.Fire();
        }

    private:
        int _given = 0;
    };

    // Whatever ends the level while it lies about: one that begins anew, quitting, or the power.
    TEST(Items, WhatWasBoughtComesBackFromTheLevel)
    {
        namespace fs = std::filesystem;
        const fs::path saves = "build/journeys/BoughtThings";
        // What an earlier run left behind would be loaded as bought things, and the copy below
        // needs a fresh place as well.
        fs::remove_all(saves);
        const auto count = [](Range& range)
        {
            return std::array{range.Count(ItemType::Shocker), range.Count(ItemType::IceTrap),
                range.Count(ItemType::FirecrackerTrap), range.Count(ItemType::Blaster), range.Count(ItemType::Gun)};
        };
        // In the order of count: the shocker and the ice trap come back. The firecracker trap was
        // bought, too, but has lain beside a target; the blaster was only given, and the gun was
        // removed from the inventory.
        constexpr std::array none{0, 0, 0, 0, 0}, kept{1, 1, 0, 0, 0};
        {
            // The braces end this Range before its folder is read again, so "run" holds what is
            // left after restart and quitting.
            Range range(saves / "run");
            const auto buy = [&](ItemType type) -> Item&
            {
                // Payout is what makes a thing count as bought here; Give creates the item
                // directly, and the blaster that comes from it isn't given back.
                range.inventory.Payout(type, 1);
                return *range.mediator.GetItemByTypeFromInventory(type);
            };
            range.Lay<Gun>(buy(ItemType::Shocker), range.place);
            range.Lay<Trap>(buy(ItemType::IceTrap), range.Target(2).GetTransform().GetPosition() + Vector3{0.9f, 0, 0});
            range.Lay<Trap>(
                buy(ItemType::FirecrackerTrap), range.Target(2).GetTransform().GetPosition() + Vector3{-0.9f, 0, 0});
            range.Lay<Gun>(range.Give(ItemType::Blaster), range.place); // found, not bought
            buy(ItemType::Gun);
            range.mediator.RemoveFromInventory(ItemType::Gun); // somebody has taken it
            range.Step(2);
            EXPECT_EQ(count(range), none);
            // Copied before the restart, while the things still lie about, so this folder stands
            // for a game that ended without warning.
            fs::copy(saves / "run", saves / "killed", fs::copy_options::recursive);
            range.game.GetContainer().Resolve<GameProgressCtrl>().RestartCurrentLevel();
            EXPECT_EQ(count(range), kept);
        }
        for (const char* run : {"run", "killed"})
        {
            Range range(saves / run);
            EXPECT_EQ(count(range), kept) << run;
            // The ice trap has gone off at the target, and coming back doesn't charge it again.
            EXPECT_EQ(range.mediator.GetItemByTypeFromInventory(ItemType::IceTrap)->ToContainer().addData,
                R"({"isDischarged":true})");
        }
    }

    TEST(Traps, WorkOnceAChargeAndRememberItThroughPoolAndHands)
    {
        const struct
        {
            ItemType type;
            StunType stun;
        } kinds[]{{ItemType::IceTrap, StunType::Freeze}, {ItemType::ElectroTrap, StunType::Shocked}};
        Range range;
        for (const auto& [type, stun] : kinds)
        {
            TestTarget& target = range.Target(2);
            // Both kinds use the same target within one Range, so hits are compared with the
            // number before the round.
            const int before = target.Hits();
            auto& trap = range.Lay<BatteryRechargedTrap>(
                range.Give(type), target.GetTransform().GetPosition() + Vector3{0.9f, 0, 0});
            EXPECT_EQ(target.Hits(), before + 1);
            EXPECT_EQ(target.LastStun(), stun);
            EXPECT_FALSE(trap.IsTrapReady());
            range.mediator.AddToInventory(trap, false);

            Item& spent = *range.mediator.GetItemByTypeFromInventory(type);
            // The second trap has to stay an item of its own. The charge is kept per item, so on
            // one stack a spent and a fresh trap couldn't differ.
            Item& fresh = range.inventory.CreateItem(type);
            ASSERT_TRUE(range.inventory.PlaceInInventory(fresh, true));
            EXPECT_NE(&spent, range.mediator.GetItemByTypeFromInventory(type, {InventoryType::Chest}))
                << "never stacked";
            SpecialButtonStates face{};
            Color color;
            // The charged trap offers nothing on the special button, while the spent one offers to
            // reload. The face must follow the item that is held now and not what the object was
            // before.
            range.Hold<BatteryRechargedTrap>(fresh).GetSpecialButtonParameters(nullptr, face, color);
            EXPECT_EQ(face, SpecialButtonStates::Inactive) << "the same object, another trap";
            range.PutAway();
            auto& held = range.Hold<BatteryRechargedTrap>(spent);
            held.GetSpecialButtonParameters(nullptr, face, color);
            EXPECT_EQ(face, SpecialButtonStates::ReloadTrap);
            held.Recharge();
            EXPECT_EQ(spent.ToContainer().addData, R"({"isDischarged":true})") << "without a battery";
            // Two calls with two batteries leave one: the first charges the trap, and the second
            // finds it charged and takes nothing.
            range.Give(ItemType::Battery, 2);
            held.Recharge();
            held.Recharge();
            EXPECT_EQ(range.Count(ItemType::Battery), 1);
            EXPECT_EQ(spent.ToContainer().addData, R"({"isDischarged":false})");
            range.PutAway();
            // The battery left over would charge the next kind where the test wants to see it fail
            // without one.
            range.inventory.RemoveItemsByInventoryType(ItemType::Battery, InventoryType::Belt);
            Log::TakeProblems();
        }
    }

    TEST(Traps, AnEggThatHasGoneOffIsGoneWhoeverHasPickedItUp)
    {
        for (const bool isHeld : {true, false})
        {
            Range range;
            // It is laid far from the target first, because the steps within Lay could already set
            // it off. Only then is it moved next to the target, and the test sees the moment of
            // the hit.
            auto& egg = range.Lay<EggTrap>(range.Give(ItemType::EggTrap), range.place + Vector3{0, 0, -6});
            egg.GetTransform().SetPosition(range.Target(2).GetTransform().GetPosition() + Vector3{0.9f, 0, 0});
            range.Until("it goes off", [&] { return range.Target(2).Hits() == 1; });
            // He takes the egg up between the hit and its disappearance. It must vanish from the
            // inventory and, in the first round, from his hands as well.
            EXPECT_TRUE(range.mediator.AddToInventory(egg, isHeld));
            if (isHeld)
                egg.GetWorldItem()->PlaceItemLogic();
            range.Step(90);
            EXPECT_EQ(range.Count(ItemType::EggTrap), 0);
            EXPECT_EQ(range.hands.ItemInHands(), nullptr);
        }
    }

    TEST(Traps, AnEggLiesBeforeItTrembles)
    {
        Range range;
        for (const bool isThrown : {false, true})
        {
            SCOPED_TRACE(isThrown);
            Item& item = range.Give(ItemType::EggTrap);
            const std::string uid = item.UId().back();
            BackpackItem* egg = nullptr;
            if (isThrown)
                range.Hold(item);
            range.mediator.DropItem(item, false); // he stands in its trigger
            // When the egg was never held, the hands are empty already and this ends at once.
            range.Until("it has left his hands", [&] { return range.Held() == nullptr; });
            range.Until(
                "it lies",
                [&]
                {
                    // The object is looked for anew at each try, since it may not be there yet. It
                    // has 45 tries to come within 0.05 of the ground.
                    egg = range.FindObject(uid);
                    return egg != nullptr && egg->GetTransform().GetPosition().y < range.place.y + 0.05f;
                },
                45);
            // That it can still be taken shows that it hasn't gone off, although he stands beside
            // it.
            EXPECT_TRUE(range.mediator.AddToInventory(*egg, false));
            range.inventory.RemoveItemsByInventoryType(ItemType::EggTrap, InventoryType::Belt);
        }
    }

    TEST(Traps, ThePlayerHasAMomentToStepBack)
    {
        Range range;
        auto& trap = range.Lay<BatteryRechargedTrap>(range.Give(ItemType::IceTrap), range.place + Vector3{0, 0, 4});
        int caught = 0;
        trap.OnTrapTriggeredByPlayer.Add(&trap, [&] { ++caught; });
        SceneObject& player = range.Find("player");
        // He stands 0.8 from the trap for 30 steps and goes back before it acts. The 120 steps
        // after that show that no delayed catch follows him; only the longer stay at the end is
        // caught.
        player.SetPosition(range.place + Vector3{0.8f, 0, 4});
        range.Step(30);
        player.SetPosition(range.place);
        range.Step(120);
        EXPECT_EQ(caught, 0);
        player.SetPosition(range.place + Vector3{0.8f, 0, 4});
        range.Until(
            "he is caught", [&] { return caught == 1; }, 300);
    }

    TEST(Guns, ShootRunDryAndAreChargedAgain)
    {
        Range range;
        const TestTarget& target = range.Target(2);
        for (const ItemType type : {ItemType::Blaster, ItemType::Shocker, ItemType::EggGun, ItemType::FlowerGun,
                 ItemType::ChakraGun, ItemType::DragonGun})
        {
            const int before = target.Hits();
            Item& item = range.Give(type);
            // With a single shot the gun is empty after the first press, so each round goes
            // through firing, running dry and charging.
            dynamic_cast<GunItem&>(item).SetAdditionalData({1});
            Gun& gun = range.Hold<Gun>(item);
            range.LookAt(target.GetTransform().GetPosition() + Vector3{0, 0.6f, 0});
            range.Fire(gun);
            // This press comes in the same moment as the last one. The hits at the end of the
            // round, still before + 1, show that it fired nothing.
            gun.Fire();
            EXPECT_EQ(item.ToContainer().addData, R"({"shotsLeft":0})") << "two presses, one shot";
            range.Until("it hits", [&] { return target.Hits() == before + 1; });

            range.Fire(gun);
            EXPECT_EQ(item.ToContainer().addData, R"({"shotsLeft":0})") << "no battery";
            range.Give(ItemType::Battery);
            // With a battery at hand the same press charges the gun instead of shooting: the
            // battery is gone, and the target gets no further hit.
            range.Fire(gun);
            EXPECT_EQ(range.Count(ItemType::Battery), 0);
            // Reads the item anew at each call. The shots have to be noted as soon as the battery
            // is spent, or a game that ends during the charging would lose both.
            const auto saved = [&] { return dynamic_cast<GunItem&>(item).AdditionalData().shotsLeft; };
            EXPECT_GT(saved(), 0) << "the game may end while it charges";
            range.PutAway(); // in the midst of it
            EXPECT_GT(saved(), 0);
            EXPECT_EQ(target.Hits(), before + 1);
        }
    }

    TEST(Guns, TheAppleGunKeepsItsAppleWhenItIsPutAway)
    {
        Range range;
        Item& item = range.Give(ItemType::AppleGun);
        // The gun begins empty, so the first press loads one of the two apples, which leaves 1 in
        // the inventory, and the special button then offers to fire.
        dynamic_cast<GunItem&>(item).SetAdditionalData({0});
        range.Give(ItemType::Apple, 2);
        Gun* gun = &range.Hold<Gun>(item);
        range.Fire(*gun);
        SpecialButtonStates face{};
        Color color;
        range.Until("it is loaded",
            [&]
            {
                gun->GetSpecialButtonParameters(nullptr, face, color);
                return face == SpecialButtonStates::Fire;
            });
        range.Step(70);
        EXPECT_EQ(range.Count(ItemType::Apple), 1);
        range.PutAway();
        // The object is fetched again, because after putting the gun away another one may stand
        // for the same item.
        gun = &range.Hold<Gun>(item);
        range.LookAt(range.Target(2).GetTransform().GetPosition() + Vector3{0, 0.6f, 0});
        range.Fire(*gun);
        EXPECT_EQ(item.ToContainer().addData, R"({"shotsLeft":0})");
        range.Step(3);
        const BackpackItem* apple = nullptr;
        for (const BackpackItem* each : range.GetScene().FindAll<BackpackItem>())
            if (each->GetItemType() == ItemType::Apple && each->Rigidbody()->GetVelocity().z > 10)
                apple = each;
        ASSERT_NE(apple, nullptr) << "it flies";
        EXPECT_NE(range.mediator.GetItem(*apple), nullptr);
    }

    TEST(Guns, StickyBulletsLieWhereTheyLandAndCanBeTakenAgain)
    {
        Range range;
        Gun& gun = range.Hold<Gun>(range.Give(ItemType::Gun));
        range.Give(ItemType::StickyBullet, 2);
        range.LookAt(range.place + Vector3{1, 1, 10});
        range.Fire(gun);
        // The second press in the same moment costs no bullet: of two, one is left.
        gun.Fire();
        EXPECT_EQ(range.Count(ItemType::StickyBullet), 1);
        range.Step(100);
        BackpackItem* flown = nullptr;
        // He stands 2 from the place along z, so a bullet beyond 3 lies ahead of him and is the
        // one that flew.
        for (BackpackItem* each : range.GetScene().FindAll<BackpackItem>())
            if (each->GetItemType() == ItemType::StickyBullet
                && each->GetTransform().GetPosition().z > range.place.z + 3)
                flown = each;
        ASSERT_NE(flown, nullptr);
        EXPECT_TRUE(range.mediator.AddToInventory(*flown, false));
        EXPECT_EQ(range.Count(ItemType::StickyBullet), 2);
    }

    TEST(ItemsReferencesMediator, WhatLeavesTheInventoryIsThereOnceAndNothingElse)
    {
        Range range;
        Item& pumpkins = range.Give(ItemType::Pumpkin, 3);
        // Counts only active pumpkins and leaves out the one that belongs to the scene, so what
        // remains came from the inventory.
        const auto visible = [&]
        {
            std::vector<std::string> uids;
            for (const BackpackItem* each : range.GetScene().FindAll<BackpackItem>())
                if (each->GetItemType() == ItemType::Pumpkin && each->GetObject().IsActive()
                    && each->Uid != "TestScenePumpkin")
                    uids.push_back(each->Uid);
            return uids;
        };
        range.mediator.DropItem(pumpkins, false);
        // Two drops without a step between them let only one pumpkin go: the count falls from 3 to
        // 2, and one object is seen.
        range.mediator.DropItem(pumpkins, false); // in the same moment
        EXPECT_EQ(visible().size(), 1u);
        EXPECT_EQ(range.Count(ItemType::Pumpkin), 2);
        range.Step(30);
        const auto removing = range.mediator.TryRemoveItemsFromInventory(ItemType::Pumpkin, 3);
        // The outcome is read without a step, so the removal has to be finished when the call
        // returns. Asking for 3 of 2 takes none.
        EXPECT_FALSE(removing.GetOutcome()->Take());
        EXPECT_EQ(range.Count(ItemType::Pumpkin), 2) << "all or none";
        // One of the two is now in his hands. Taking both has to empty the hands as well and must
        // not leave an object behind.
        range.Hold(pumpkins);
        EXPECT_TRUE(range.mediator.TryRemoveItemsFromInventory(ItemType::Pumpkin, 2).GetOutcome()->Take());
        EXPECT_EQ(range.Count(ItemType::Pumpkin), 0);
        EXPECT_EQ(range.hands.ItemInHands(), nullptr);
        EXPECT_EQ(visible().size(), 1u) << "nothing but the one that was dropped";
    }

    TEST(ItemsReferencesMediator, AQuestThatTakesOneDuringAThrowTakesNoSecond)
    {
        Range range;
        Item& pumpkins = range.Give(ItemType::Pumpkin, 3);
        const BackpackItem& thrown = range.Hold(pumpkins);
        auto& input = range.Get<InputSystem>();
        input.OnThrowStartInvoke();
        range.Step(5);
        input.OnThrowEndInvoke();
        EXPECT_EQ(range.Held(), &thrown) << "the hand is still closed";
        // The thrown pumpkin is already on its way out, so another one has to be taken. Of three,
        // one goes to the quest and one flies, which leaves 1.
        EXPECT_TRUE(range.mediator.TryRemoveItemsFromInventory(ItemType::Pumpkin, 1).GetOutcome()->Take());
        range.Step(60);
        EXPECT_EQ(range.Count(ItemType::Pumpkin), 1);
        EXPECT_TRUE(thrown.GetObject().IsActive());
        EXPECT_FALSE(range.mediator.IsConcreteItemInInventory(thrown));
    }

    TEST(ItemsReferencesMediator, WhatIsDroppedStaysOnAThinFloor)
    {
        Range range;
        SceneObject& floor = range.GetScene().Add("Floor");
        // The floor is only 0.02 thick and hangs 0.3 above the range, so a fast or badly placed
        // thing could slip through it. It would then lie below the height that is compared at the
        // end.
        floor.Add<BoxCollider>().SetSize({3, 0.02f, 3});
        floor.SetPosition(range.place + Vector3{0, 0.3f, 3});
        for (const ItemType type : {ItemType::MedKey, ItemType::CardSilver, ItemType::GoldKey})
        {
            range.mediator.DropItem(range.Give(type), false);
            range.Step(60);
            const BackpackItem* dropped = range.mediator.FindReferenceInScene(type);
            ASSERT_NE(dropped, nullptr);
            EXPECT_GT(dropped->GetTransform().GetPosition().y, floor.GetPosition().y);
        }
    }

    TEST(Bullets, ReturnOnceAFlight)
    {
        Range range;
        auto& bullet = *range.Get<ViewPool>().PopAsync<Bullet>("BlasterBullet").GetOutcome()->Take();
        int returns = 0;
        bullet.Push.Add(&bullet, [&] { ++returns; });
        auto& barrel = *range.Target(1).GetObject().Find<Collider>();
        bullet.OnTriggerEnter(barrel);
        // Both contacts come without a step between them. Push must be raised once, or the same
        // bullet would go back to the pool twice.
        bullet.OnTriggerEnter(barrel);
        range.Step(5);
        EXPECT_EQ(returns, 1);
    }

    TEST(Ducks, TheKingStaysWhereHeWasSetDown)
    {
        Range range;
        auto& pool = range.Get<ViewPool>();
        // Takes a duck from the pool with its id in the additional data, written as text, and
        // gives it 3 steps to set itself up.
        const auto place = [&](const std::string& uid, const Vector3& at) -> KingDuck&
        {
            BackpackItemAdditionalData data{uid, true};
            auto* duck
                = pool.PopAsync<KingDuck>("KingToyDuck", at, {}, nullptr, Records::ToText(data)).GetOutcome()->Take();
            range.Step(3);
            return *duck;
        };
        const Vector3 washstand = range.place + Vector3{3, 1, 3};
        KingDuck& first = place("King", washstand);
        EXPECT_TRUE(first.GetWorldItem()->IsTakeAllowed);
        first.InteractableFlow()->SetState("IsComplete");
        EXPECT_FALSE(first.GetWorldItem()->IsTakeAllowed);
        // The id is known already, so the position passed here doesn't count: the duck appears on
        // the washstand in the state that the first one reached. An id that is new begins afresh
        // and can be taken.
        KingDuck& again = place("King", {});
        EXPECT_EQ(again.GetTransform().GetPosition(), washstand);
        EXPECT_EQ(again.InteractableFlow()->State(), "IsComplete");
        EXPECT_TRUE(place("Other", {}).GetWorldItem()->IsTakeAllowed);
    }

    // Each kind has its object, under its name, and its icon.
    TEST(Items, OfEveryKindCanBeHeldAndThrown)
    {
        Range range;
        auto& sprites = range.Get<SpritesHolder>();
        // Goes through the described values of the enum at compile time, so a new kind is tested
        // as soon as it is described. The name of the value is also the name of its object in the
        // pool.
        boost::mp11::mp_for_each<boost::describe::describe_enumerators<ItemType>>(
            [&](auto kind)
            {
                if (kind.value == ItemType::None)
                    return;
                SCOPED_TRACE(kind.name);
                auto* object = range.Get<ViewPool>().PopAsync<BackpackItem>(kind.name).GetOutcome()->Take();
                ASSERT_NE(object, nullptr);
                EXPECT_EQ(object->GetItemType(), kind.value);
                EXPECT_EQ(object->Name(), kind.name);
                EXPECT_NE(object->Rigidbody(), nullptr);
                EXPECT_NE(sprites.GetSpriteByItemType(kind.value).GetOutcome()->Take(), nullptr);
                // The object needs an id before an item can be created for it, and the item has to
                // exist before the hands take it. Destroy clears both away for the next kind.
                object->RandomUid();
                range.mediator.CreateItemWithUid(*object);
                range.hands.TakeFromInventoryWithoutAnim(*object);
                EXPECT_EQ(range.hands.ItemInHands(), &object->GetObject());
                range.hands.ThrowItemNoAnim();
                range.mediator.Destroy(*object);
            });
        EXPECT_EQ(Log::TakeProblems(), std::vector<std::string>());
    }
}
