/*
 * The inventory is tested through its public parts: stacking, the shifting belt, the factory,
 * overflow into the chest, saved records and the ghost's separate record. Most tests put items
 * into known slots, make one move and compare the whole area as text. Tests about saving end one
 * Inventory before they start the next on the same SaveFolder, and ChangeSaved edits the record
 * between the two. The folder must therefore be declared before the inventories and outlive them.
 */
#include "tests/game/inventory/Inventory.h"
#include "engine/render/Sprite.h"
#include "engine/texts/Localisation.h"
#include "game/inventory/ItemKinds.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

namespace
{
    // Changes the saved record between two runs.
    void ChangeSaved(const std::function<void(InventoryDto&)>& edit)
    {
        // A small container with just the data system opens the normal record without starting a
        // game. No Inventory should be alive meanwhile, as it would hold a record of its own.
        FrameLoop loop;
        Container container;
        DataSystemInstaller().Install(container);
        container.Bind<RegistryHolder>().To<RegistryHolder>();
        const auto record = std::make_unique<InventoryRecord>(
            container.Resolve<ILocalDataProvider>(), container.Resolve<RegistryHolder>(), DifficultyMode::Normal);
        // Inject comes before the edit, so that the saved data is there to be changed, and Dispose
        // closes the record before the next run reads it.
        record->Inject();
        edit(record->Data());
        record->Dispose();
    }

    TEST(Inventory, StacksFillUpAndTheRestGoesOn)
    {
        SaveFolder folder;
        Inventory inventory;
        Item& stack = inventory.Put(ItemType::Battery, 2, InventoryType::Belt, 9);
        Item& more = inventory.Put(ItemType::Battery, 0, InventoryType::Chest, 3);
        // Off the map again, the three are a loose stack that has still to find its place.
        inventory.map.TryRemoveFromMap(more);
        more.AddAttribute(ItemAttribute::Bought);
        more.AddAttribute(ItemAttribute::InHands);
        ASSERT_TRUE(inventory.provider.PlaceInInventory(more, true));
        // One of the three fills the 9 up to 10, and the other two take the first free slot.
        EXPECT_EQ(inventory.Belt(), "Battery2 - Battery10 - -");
        // The attribute goes along with the single battery that joined, though the rest of its
        // stack lies elsewhere.
        EXPECT_TRUE(stack.HasAttribute(ItemAttribute::Bought));
        EXPECT_FALSE(stack.HasAttribute(ItemAttribute::InHands)) << "what is held is the last of the old stack";
        ASSERT_TRUE(inventory.provider.PlaceInInventory(inventory.provider.CreateItem(ItemType::Battery), false));
        // The first stack with room gets it, so 2 becomes 3 and no new slot is used.
        EXPECT_EQ(inventory.Belt(), "Battery3 - Battery10 - -");
        Item& whole = inventory.Put(ItemType::Battery, 0, InventoryType::Backpack);
        whole.AddAttribute(ItemAttribute::InHands);
        // Taken away first, so that the attribute checked below can only have come from the
        // battery that is moved.
        more.RemoveAttribute(ItemAttribute::InHands);
        ASSERT_TRUE(inventory.provider.MoveTo(whole, more.Coord()));
        EXPECT_TRUE(more.HasAttribute(ItemAttribute::InHands));
    }

    TEST(Inventory, WhatIsChargedDifferentlyLiesApart)
    {
        SaveFolder folder;
        Inventory inventory;
        const auto put = [&](int slot, bool isDischarged)
        {
            auto& trap = dynamic_cast<TrapItem&>(inventory.Put(ItemType::IceTrap, slot, InventoryType::Chest));
            trap.SetAdditionalData({isDischarged});
            // This frees the chest slot for the next trap and makes this one loose, so that
            // placing it has to search for a stack.
            inventory.map.TryRemoveFromMap(trap);
            inventory.provider.PlaceInInventory(trap, true);
        };
        for (const bool isDischarged : {false, true, true, false})
            put(0, isDischarged);
        // The first trap lies in slot 0. The two discharged ones join neither it nor each other
        // and take slots 1 and 2, and the last one, still charged, goes to slot 0 again.
        EXPECT_EQ(inventory.Belt(), "IceTrap2 IceTrap IceTrap - -");
    }

    TEST(Inventory, ANewThingPushesTheBeltAlongButNeverWhatIsHeld)
    {
        SaveFolder folder;
        Inventory inventory;
        inventory.Put(ItemType::Saw, 0);
        Item& shovel = inventory.Put(ItemType::Shovel, 1);
        inventory.Put(ItemType::Crystal, 3);
        Item& lighter = inventory.provider.CreateItem(ItemType::Lighter);
        EXPECT_TRUE(inventory.map.MoveTo(lighter, {0, int(InventoryType::Belt)}));
        // The shift ends at the first gap: Saw and Shovel each move up by one into the empty slot
        // 2, and Crystal stays in 3.
        EXPECT_EQ(inventory.Belt(), "Lighter Saw Shovel Crystal -");
        shovel.AddAttribute(ItemAttribute::InHands);
        EXPECT_FALSE(inventory.map.MoveTo(inventory.provider.CreateItem(ItemType::Cheese), shovel.Coord()));
        // The refused shift must take its marks back, or the belt would seem to be moving still.
        EXPECT_FALSE(shovel.HasAttribute(ItemAttribute::BeltShift));
        inventory.provider.MoveTo(lighter, {3, int(InventoryType::Belt)});
        EXPECT_EQ(inventory.Belt(), "Crystal Saw Shovel Lighter -") << "two of the inventory swap";
        // Something held blocks the shift, so the hands are emptied before the next push along the
        // whole belt.
        shovel.RemoveAttribute(ItemAttribute::InHands);
        inventory.Put(ItemType::Gun, 4);
        inventory.Put(ItemType::Wrench, 0, InventoryType::Backpack);
        EXPECT_TRUE(inventory.provider.PlaceInInventory(inventory.provider.CreateItem(ItemType::Cheese), true));
        // With no gap left each item moves up by one, and the Gun from the last slot falls into
        // the first free slot of the backpack, behind the Wrench.
        EXPECT_EQ(inventory.Belt(), "Cheese Crystal Saw Shovel Lighter");
        EXPECT_EQ(inventory.Show(InventoryType::Backpack), "Wrench Gun - - - - - - - -");
    }

    TEST(Inventory, EveryKindIsMadeAsItsSettingsSay)
    {
        SaveFolder folder;
        Inventory inventory;
        const ItemsConfig config = inventory.container.Resolve<GameScripts::Configs::IConfigHolder>().ItemsConfig();
        // Goes through the enumerators themselves, so a newly added kind is tested without a
        // change here.
        boost::mp11::mp_for_each<boost::describe::describe_enumerators<ItemType>>(
            [&](auto each)
            {
                if (each.value == ItemType::None)
                    return;
                const ItemConf conf = config.GetConfByItemType(each.value);
                EXPECT_EQ(conf.type, each.value) << each.name << " has no settings";
                const Item& item = inventory.factory.Create(each.value);
                EXPECT_EQ(item.Type(), each.value);
                // The factory makes an item without any uid; whoever asked for it has to give it
                // one.
                EXPECT_EQ(item.Count(), 0);
                EXPECT_EQ(conf.IsCollectable(), item.Triggers.size() == 3) << each.name << ": its chain and its stacks";
                for (const std::string& term : {conf.name, conf.description})
                    EXPECT_NE(Localisation::Get(term), term) << each.name << " lacks the text " << term;
                EXPECT_TRUE(Assets::Has<Sprite>(each.name)) << each.name << " has no icon";
            });

        const auto shots = [&](Item& item) { return dynamic_cast<GunItem&>(item).AdditionalData().shotsLeft; };
        EXPECT_EQ(shots(inventory.factory.Create(ItemType::Gun)), 5);
        EXPECT_EQ(shots(inventory.factory.Create(ItemType::Gun, "{\"shotsLeft\":2}")), 2);
        // Given data replaces the settings completely: a missing field becomes 0 and not the usual
        // 5.
        EXPECT_EQ(shots(inventory.factory.Create(ItemType::Gun, "{}")), 0);
        // Counted after the good ones, to see that a failed creation leaves no half-made item in
        // the holder.
        const std::size_t before = inventory.items.Items().size();
        EXPECT_THROW(inventory.factory.Create(ItemType::None), std::out_of_range);
        EXPECT_THROW(inventory.factory.Create(ItemType::Apple, "{}"), std::invalid_argument);
        EXPECT_THROW(inventory.factory.Create(ItemType::Gun, "{"), std::invalid_argument);
        EXPECT_EQ(inventory.items.Items().size(), before);
    }

    TEST(Inventory, WhatThisVersionDoesntKnowStaysInTheFile)
    {
        SaveFolder folder;
        constexpr auto unknown = ItemType(9999);
        // The temporary ends with this statement, so the Saw is already saved when the record is
        // edited.
        Inventory().Put(ItemType::Saw, 0);
        ChangeSaved(
            [&](InventoryDto& data) {
                data.items.push_back({unknown, {1, int(InventoryType::Belt)}, ItemAttribute::None, {}, {"uid"}});
            });
        {
            Inventory inventory;
            // The new item makes the record be written again, which is when an entry of unknown
            // kind could get lost.
            inventory.Put(ItemType::Apple, 2);
            inventory.Step();
        }
        // Used only to read: Saw, the unknown entry and Apple make three.
        ChangeSaved([&](InventoryDto& data) { EXPECT_EQ(data.items.size(), 3u) << "with a new one written since"; });
        Log::TakeProblems();
    }

    TEST(Inventory, ABrokenSaveLosesNothingAndStopsNothing)
    {
        SaveFolder folder;
        {
            Inventory inventory;
            inventory.Put(ItemType::Saw, 0);
            inventory.Step();
        }
        ChangeSaved(
            [](InventoryDto& data)
            {
                data.items.clear();
                const auto add = [&](ItemType type, int slot, InventoryType area, std::string addData = {})
                {
                    // Each entry claims to be held and has an empty uid before its real one. The
                    // number comes from the size before the entry is added, so they run from uid0
                    // to uid7.
                    data.items.push_back({type, {slot, int(area)}, ItemAttribute::InHands, std::move(addData),
                        {"", "uid" + std::to_string(data.items.size())}});
                };
                add(ItemType::Saw, 1, InventoryType::Belt);
                add(ItemType::Shovel, 1, InventoryType::Belt); // the same slot
                add(ItemType::Gun, 2, InventoryType::Belt, "{\"shotsLeft\":\"many\"}");
                add(ItemType::Apple, 3, InventoryType::Belt, "{}");
                add(ItemType::Cheese, 7, InventoryType::Belt); // the belt was longer once
                add(ItemType::Crystal, 12, InventoryType::Chest);
                add(ItemType::Lighter, 2000000000, InventoryType::Chest);
                add(ItemType::Wrench, 3, InventoryType(7));
            });
        // Empties the list of problems, so that those taken below come from loading alone.
        Log::TakeProblems();
        Inventory inventory;
        EXPECT_THAT(Log::TakeProblems(),
            testing::IsSupersetOf({testing::HasSubstr(".shotsLeft wants a whole number"),
                testing::HasSubstr("itemType 1 remembers nothing")}));
        // Bad data costs an item neither its slot nor its existence: Gun and Apple stay where they
        // were. Of the two in slot 1 the first one keeps it.
        EXPECT_EQ(inventory.Belt(), "- Saw Gun Apple -");
        // Those without a usable slot take the first free chest slots in the order of the record:
        // Shovel, Cheese, Lighter, Wrench. Slot 12 is still acceptable, so the chest grows to 13
        // slots for the Crystal, but not to two billion for the Lighter.
        EXPECT_EQ(inventory.Show(InventoryType::Chest), "Shovel Cheese Lighter Wrench - - - - - - - - Crystal");
        EXPECT_EQ(inventory.items.GetItemByAttribute(ItemAttribute::InHands), nullptr);
        // Eight entries with two uids each count as eight, so the empty uids were dropped.
        EXPECT_EQ(inventory.provider.GetItemsCount(), 8);
    }

    TEST(Inventory, IsThereAgainAfterTheGameWasQuit)
    {
        SaveFolder folder;
        std::vector<std::string> uids;
        {
            Inventory inventory;
            inventory.provider.Payout(ItemType::Apple, 3);
            // A copy, to be compared with the uids of the next run.
            uids = inventory.items.GetItem(ItemType::Apple)->UId();
            Item& gun = inventory.Put(ItemType::Gun, 4);
            dynamic_cast<GunItem&>(gun).SetAdditionalData({2});
            inventory.provider.CreateItem(ItemType::Saw); // lies in a level
            // Two frames are needed until a new slot is in the registry; the attributes set
            // afterwards have only the flush to save them.
            inventory.Step(2);
            gun.AddAttribute(ItemAttribute::Mission);
            gun.AddAttribute(ItemAttribute::InHands);
            inventory.container.Resolve<RegistryHolder>().Flush(); // quit in the same frame
        }
        Inventory inventory;
        // No Saw appears, because what lies in a level is not part of the save.
        EXPECT_EQ(inventory.Belt(), "Apple3 - - - Gun");
        EXPECT_EQ(inventory.items.GetItem(ItemType::Apple)->UId(), uids);
        EXPECT_TRUE(inventory.items.GetItem(ItemType::Apple)->HasAttribute(ItemAttribute::Bought));
        const Item* gun = inventory.items.GetItem(ItemType::Gun);
        EXPECT_EQ(gun->ToContainer().addData, "{\"shotsLeft\":2}");
        EXPECT_TRUE(gun->HasAttribute(ItemAttribute::Mission));
        // Both attributes were set in the same frame, but being held ends with the run.
        EXPECT_FALSE(gun->HasAttribute(ItemAttribute::InHands));
    }

    TEST(Inventory, WhatFindsNoRoomGoesToTheChestAndNothingIsLost)
    {
        SaveFolder folder;
        Inventory inventory;
        int full = 0;
        inventory.provider.PayoutInventoryFullEvent.Add(&inventory.items, [&] { ++full; });
        inventory.provider.Payout(ItemType::Crystal, 27); // 5 on the belt, 10 in the backpack, 10 in the chest
        // Crystals don't stack, so 27 need 27 slots. Belt and backpack take 15, and the event
        // comes once for each of the other 12.
        EXPECT_EQ(full, 12);
        EXPECT_EQ(inventory.provider.GetInventoryItemsCount(ItemType::Crystal), 27);
        // The chest grows as it fills, so there is still room after 12 items.
        EXPECT_TRUE(inventory.provider.HasSpace(InventoryType::Chest));
        inventory.provider.RemoveInventoryItems(ItemAttribute::None, false);
        EXPECT_EQ(inventory.provider.GetItemsCount(), 27) << "what was bought stays";
        inventory.provider.RemoveInventoryItems(ItemAttribute::None, true);
        EXPECT_EQ(inventory.provider.GetItemsCount(), 0);
    }

    TEST(Inventory, WhatTheBeltCantTakeStaysWhereItWas)
    {
        SaveFolder folder;
        Inventory inventory;
        for (int i = 0; i < 3; ++i)
            inventory.Put(ItemType::Crystal, i);
        for (int i = 0; i < 10; ++i)
            inventory.Put(ItemType::Crystal, i, InventoryType::Backpack);
        // The pantry also grows by a slot whenever its last one is filled. Asking for the size
        // each time puts the four into slots 0 to 3 and leaves a fifth one empty.
        for (const ItemType type : {ItemType::Saw, ItemType::Lighter, ItemType::Crystal, ItemType::Cheese})
            inventory.Put(type, int(inventory.Slots(InventoryType::Pantry).size()) - 1, InventoryType::Pantry);
        EXPECT_FALSE(inventory.provider.MoveInventoryItems(InventoryType::Pantry, InventoryType::Belt));
        // Saw and then Lighter are pushed in at the front and fill the belt. The third would push
        // a Crystal out, but the backpack is full, so the move is refused and the rest stays in
        // its old slots.
        EXPECT_EQ(inventory.Belt(), "Lighter Saw Crystal Crystal Crystal");
        EXPECT_EQ(inventory.Show(InventoryType::Pantry), "- - Crystal Cheese -");
    }

    TEST(Inventory, SlotCountsFromOutsideAreBounded)
    {
        const ContentFolder content;
        content.TakeGame();
        // The settings have to be written before the inventory starts, since it reads its slot
        // counts then.
        content.Write(
            "resources/RemoteConfigs/SlotsConfig.json", R"({"correctParseMarker": true, "inventorySlotConfigs":
            [{"inventoryType": 10, "count": 2000000000}, {"inventoryType": 20, "count": -3}, {"inventoryType": 99, "count": 5}]})");
        SaveFolder folder;
        Inventory inventory;
        // Two billion slots are cut to ten and minus three become none. The entry of unknown type
        // does no harm.
        EXPECT_EQ(inventory.Slots(InventoryType::Belt).size(), 10u);
        EXPECT_EQ(inventory.Slots(InventoryType::Backpack).size(), 0u);
        inventory.provider.Payout(ItemType::Crystal, 12);
        // Ten fit on the belt, and the other two go to the chest, as the backpack has no slots.
        EXPECT_EQ(inventory.provider.GetInventoryItemsCount(ItemType::Crystal), 12) << "there is always a chest";
    }

    TEST(Inventory, TheBackpackHasTheBlocksThatAreOwned)
    {
        SaveFolder folder;
        {
            Inventory inventory;
            inventory.handler.AddSlot(BackpackSlotProductId::inventoryslots_20);
            EXPECT_EQ(inventory.Slots(InventoryType::Backpack).size(), 20u);
            // Twenty slots end at 29 and not at 19: a bought block keeps its own coordinates, so x
            // is not an index into the list of slots.
            EXPECT_EQ(inventory.Slots(InventoryType::Backpack).back().x, 29);
            inventory.Put(ItemType::Saw, 25, InventoryType::Backpack);
            inventory.Step();
        }
        EXPECT_EQ(Inventory().items.GetItem(ItemType::Saw)->Coord().x, 25);
        ChangeSaved([](InventoryDto& data) { data.backpackSlotProductIds.clear(); });
        Inventory inventory;
        EXPECT_EQ(inventory.Slots(InventoryType::Backpack).size(), 10u);
        // Slot 25 went away with its block, and the Saw moves to the chest instead of being lost.
        EXPECT_EQ(inventory.Show(InventoryType::Chest).substr(0, 5), "Saw -");
    }

    TEST(Inventory, GhostHasThingsOfItsOwn)
    {
        SaveFolder folder;
        std::string shared;
        {
            Inventory inventory;
            inventory.provider.Payout(ItemType::Apple, 3);
            inventory.provider.Payout(ItemType::Saw, 1);
            shared = inventory.Belt();
            inventory.handler.GhostModePrepare();
            // Preparing works on the ghost's record alone; what is shown changes only with
            // UseRecord.
            EXPECT_EQ(inventory.Belt(), shared);
            inventory.handler.UseRecord(DifficultyMode::Ghost);
            EXPECT_EQ(inventory.Belt(), "- - - - -");
            inventory.provider.Payout(ItemType::Cheese, 1);
            inventory.Step();
        }
        Inventory inventory; // killed while the ghost played
        // A new run begins with the normal record, whichever was in use at the end.
        EXPECT_EQ(inventory.Belt(), shared);
        inventory.handler.UseRecord(DifficultyMode::Ghost);
        EXPECT_EQ(inventory.Belt(), "Cheese - - - -");
        inventory.handler.UseRecord(DifficultyMode::Normal);
        EXPECT_EQ(inventory.Belt(), shared);
        inventory.handler.GhostModePrepare();
        inventory.handler.UseRecord(DifficultyMode::Ghost);
        // Preparing again empties the ghost's record, so the Cheese of the last round is gone.
        EXPECT_EQ(inventory.Belt(), "- - - - -");
    }
}
