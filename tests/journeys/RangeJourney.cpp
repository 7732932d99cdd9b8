/*
 * Plays through the target range of TestScene: guns and traps are taken from their tables, used
 * up, and charged again or spent. Range gives the tests their steps, from standing at a table to
 * waiting for a hit. Hits are told by the target's counter, which is read before the shot and then
 * watched until it grows. At the end both tests ask the log for problems and expect none.
 */
#include "game/devtools/TestTarget.h"
#include "game/inventory/ItemKinds.h"
#include "game/inventory/ItemType.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/player/PlayerControllerNew.h"
#include "tests/journeys/PlayerJourney.h"

namespace
{
    // Along the tables of the target range, with the player's own buttons.
    struct Range : PlayerJourney
    {
        const Vector3 place = Find("range").GetPosition();
        ItemsReferencesMediator& mediator = Get<ItemsReferencesMediator>();
        PlayerInteractSystem& hands = Get<PlayerInteractSystem>();
        const TestTarget& target = *Find("range/target2").Find<TestTarget>();
        // Members are initialised in the order they stand here, so this has to come after target.
        const Vector3 targetPlace = target.GetTransform().GetPosition();

        // Fail has to leave the function by itself, as there is no thing to return after it.
        BackpackItem& Thing(const std::string& uid)
        {
            for (BackpackItem* each : GetScene().FindAll<BackpackItem>())
                if (each->Uid == uid)
                    return *each;
            Fail("finds no " + uid, Here::current());
        }
        void Stand(const Vector3& at)
        {
            Find("player").SetPosition(place + at);
            Step(5);
        }
        // From its table, with the player's face to the targets.
        BackpackItem& TakeFromTable(const std::string& uid)
        {
            BackpackItem& thing = Thing(uid);
            // Measured from the range, because Stand adds its place again. A thing at x 2, z 3
            // puts the player at x 2, z 2.05, just before the table.
            const Vector3 at = thing.GetTransform().GetPosition() - place;
            Stand({at.x, 0.02f, at.z - 0.95f});
            Take(thing.GetObject());
            return thing;
        }
        void PutAway()
        {
            hands.HideItemInHands();
            Step(20);
        }
        int Count(ItemType type) { return Get<IInventoryProvider>().GetInventoryItemsCount(type); }
        void Shoot()
        {
            LookAt(targetPlace + Vector3{0, 0.7f, 0});
            // Read before the press: a hit that was already counted in it would be waited for in
            // vain.
            const int before = target.Hits();
            Press("Action");
            WaitForHit(before);
            Step(60);
        }
        void WaitForHit(int before)
        {
            Until("the target is hit", [&] { return target.Hits() > before; });
        }
    };

    TEST(Range, EachGunShootsRunsDryAndIsChargedAgain)
    {
        struct Kind
        {
            const char* gun;
            ItemType ammunition;
            const char* empty;
        };
        // These two throw their ammunition and start with none. The guns added below run on
        // batteries.
        std::vector<Kind> kinds = {{"Gun", ItemType::StickyBullet, "You have no bullets left"},
            {"AppleGun", ItemType::Apple, "You have no apples left"}};
        for (const char* gun : {"Blaster", "Shocker", "FlowerGun", "EggGun", "ChakraGun", "DragonGun"})
            kinds.push_back({gun, ItemType::Battery, "You have no batteries"});
        Range range;
        for (const auto& [gun, ammunition, empty] : kinds)
        {
            SCOPED_TRACE(gun);
            // A battery gun starts with one charge: it shoots, then asks for a battery, is charged
            // by the next press, and shoots again. The other two ask at once, and their next press
            // shoots what they were given.
            const bool hasBullets = ammunition == ItemType::Battery; // the others throw things
            BackpackItem& held = range.Thing("Range" + std::string(gun));
            // Done before he takes it up. The cast to a reference throws if the item is no gun.
            dynamic_cast<GunItem&>(*range.mediator.GetItem(held)).SetAdditionalData({hasBullets ? 1 : 0});
            range.TakeFromTable(held.Uid);
            if (hasBullets)
                range.Shoot();
            range.Press("Action");
            range.WaitFor(empty);
            range.Get<IInventoryProvider>().Payout(ammunition, 1);
            range.Step(130);
            range.Press("Action"); // charges it, or shoots at once
            range.Until("it is used up", [&] { return range.Count(ammunition) == 0; });
            range.Step(200);
            if (hasBullets)
                range.Shoot();
            range.PutAway();
            // The gun itself isn't used up: back in the inventory it counts as exactly one.
            EXPECT_EQ(range.Count(held.GetItemType()), 1);
        }
        EXPECT_EQ(Log::TakeProblems(), std::vector<std::string>());
    }

    TEST(Range, EachTrapGoesOffWhereItIsThrown)
    {
        Range range;
        for (const char* trap :
            {"IceTrap", "ElectroTrap", "SoundTrap", "FirecrackerTrap", "FlowerTrap", "EggTrap", "PaintBalloonTrap"})
        {
            SCOPED_TRACE(trap);
            BackpackItem& thing = range.TakeFromTable("Range" + std::string(trap));
            // The trap may be destroyed when it goes off. The Ref can be asked whether it is still
            // there, and the type is copied before the throw for the same reason.
            const Ref<BackpackItem> object(thing);
            const ItemType type = thing.GetItemType();
            const bool isCharged
                = type == ItemType::IceTrap || type == ItemType::ElectroTrap || type == ItemType::SoundTrap;
            range.Stand({0, 0.02f, 5.6f});
            range.LookAt(range.targetPlace - Vector3{0, 0, 0.7f});
            const int before = range.target.Hits();
            range.Hold("Throw", 20);
            // For this one no hit is waited for, only time.
            if (type == ItemType::SoundTrap)
                range.Step(120);
            else
                range.WaitForHit(before);
            range.Step(90);
            if (!isCharged)
            {
                // Both ways of being gone will do: destroyed, or still there but switched off.
                EXPECT_FALSE(object && object->GetObject().IsActive()) << "it is gone";
                continue;
            }
            range.Step(300); // until it has done its work
            // The trap lies wherever it fell, so the player is put one step before it, in the
            // range's own measure. Spent, it can be taken up again and asks for a battery.
            range.Stand(object->GetTransform().GetPosition() - range.place - Vector3{0, 0.1f, 1});
            range.Take(object->GetObject());
            range.Press("Action");
            range.WaitFor("You have no batteries");
            range.Get<IInventoryProvider>().Payout(ItemType::Battery, 1);
            range.Press("Action");
            range.Until("it is charged", [&] { return range.Count(ItemType::Battery) == 0; });
            range.PutAway();
        }
        EXPECT_EQ(Log::TakeProblems(), std::vector<std::string>());
    }
}
