#include "game/devtools/TestTarget.h"
#include "game/inventory/ItemKinds.h"
#include "game/inventory/ItemsReferencesMediator.h"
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
        const Vector3 targetPlace = target.GetTransform().GetPosition();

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
        void WaitForHit(int before)
        {
            Until("the target is hit", [&] { return target.Hits() > before; });
        }
    };

    TEST(Range, EachGunShootsRunsDryAndIsChargedAgain)
    {
        Range range;
        for (const char* gun :
            {"Gun", "Blaster", "Shocker", "AppleGun", "FlowerGun", "EggGun", "ChakraGun", "DragonGun"})
        {
            SCOPED_TRACE(gun);
            BackpackItem& held = range.Thing("Range" + std::string(gun));
            auto& item = dynamic_cast<GunItem&>(*range.mediator.GetItem(held));
            const bool isForApples = held.GetItemType() == ItemType::AppleGun,
                       isSticky = held.GetItemType() == ItemType::Gun;
            item.SetAdditionalData({isSticky || isForApples ? 0 : 1});
            range.TakeFromTable(held.Uid);
            const ItemType ammunition = isForApples ? ItemType::Apple
                : isSticky                          ? ItemType::StickyBullet
                                                    : ItemType::Battery;
            range.LookAt(range.targetPlace + Vector3{0, 0.7f, 0});
            if (ammunition == ItemType::Battery)
            {
                const int before = range.target.Hits();
                range.Press("Action");
                range.WaitForHit(before);
                range.Step(60);
            }
            range.Press("Action");
            range.WaitFor(isForApples ? "You have no apples left"
                    : isSticky        ? "You have no bullets left"
                                      : "You have no batteries");
            range.Get<IInventoryProvider>().Payout(ammunition, 1);
            range.Step(130);
            range.Press("Action"); // charges it, or shoots at once
            range.Until("it is used up", [&] { return range.Count(ammunition) == 0; });
            if (!isSticky)
            {
                range.Step(200);
                const int before = range.target.Hits();
                range.LookAt(range.targetPlace + Vector3{0, 0.7f, 0});
                range.Press("Action");
                if (!isForApples) // an apple is no bullet
                    range.WaitForHit(before);
            }
            range.PutAway();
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
            const Ref<BackpackItem> object(thing);
            const ItemType type = thing.GetItemType();
            const bool isCharged
                = type == ItemType::IceTrap || type == ItemType::ElectroTrap || type == ItemType::SoundTrap;
            range.Stand({0, 0.02f, 5.6f});
            range.LookAt(range.targetPlace - Vector3{0, 0, 0.7f});
            const int before = range.target.Hits();
            range.Hold("Throw", 20);
            if (type == ItemType::SoundTrap)
                range.Step(120);
            else
                range.WaitForHit(before);
            range.Step(90);
            if (!isCharged)
            {
                EXPECT_FALSE(object && object->GetObject().IsActive()) << "it is gone";
                continue;
            }
            range.Step(300); // until it has done its work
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
