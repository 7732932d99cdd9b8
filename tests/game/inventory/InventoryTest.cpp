#include "game/inventory/InventoryHandler.h"
#include "game/inventory/ItemKinds.h"
#include "tests/game/data/SavedGame.h"

#include <gmock/gmock.h>

namespace
{
    struct Inventory : SaveRun
    {
        ItemsHolder& items;
        IInventoryProvider& provider;
        IMap& map;
        Inventory()
            : SaveRun(InstallSavedGame)
            , items(container.Resolve<ItemsHolder>())
            , provider(container.Resolve<IInventoryProvider>())
            , map(container.Resolve<IMap>())
        {
            for (int i = 0; i < 1000 && !provider.IsInit(); ++i)
                Step();
        }
        Item& Put(ItemType type, int slot, InventoryType area = InventoryType::Belt, int count = 1)
        {
            Item& item = provider.CreateItem(type);
            for (int i = 1; i < count; ++i)
                item.AddUid({std::to_string(++_uid)});
            map.Insert(item, {slot, int(area)});
            return item;
        }
        std::string Belt() const
        {
            std::string belt;
            for (int i = 0; i < 5; ++i)
            {
                const Item* item = items.GetItem(Coord{i, int(InventoryType::Belt)});
                belt += item == nullptr ? "-" : std::string(boost::describe::enum_to_string(item->Type(), "?"));
                belt += " ";
            }
            return belt;
        }

    private:
        int _uid = 0;
    };

    TEST(Inventory, StacksFillUpAndTheRestGoesOn)
    {
        SaveFolder folder;
        Inventory inventory;
        Item& stack = inventory.Put(ItemType::Battery, 2, InventoryType::Belt, 9);
        Item& more = inventory.Put(ItemType::Battery, 0, InventoryType::Chest, 3);
        inventory.map.TryRemoveFromMap(more);
        ASSERT_TRUE(inventory.provider.PlaceInInventory(more, true));
        EXPECT_EQ(stack.Count(), 10);
        EXPECT_EQ(more.Count(), 2);
        EXPECT_EQ(inventory.Belt(), "Battery - Battery - - ");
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
        EXPECT_EQ(inventory.Belt(), "Lighter Saw Shovel Crystal - ");
        shovel.AddAttribute(ItemAttribute::InHands);
        EXPECT_FALSE(inventory.map.MoveTo(inventory.provider.CreateItem(ItemType::Cheese), shovel.Coord()));
        EXPECT_FALSE(shovel.HasAttribute(ItemAttribute::BeltShift));
        inventory.provider.MoveTo(lighter, {3, int(InventoryType::Belt)});
        EXPECT_EQ(inventory.Belt(), "Crystal Saw Shovel Lighter - ") << "two of the inventory swap";
    }

    TEST(Inventory, WhatThisVersionDoesntKnowStaysInTheFile)
    {
        SaveFolder folder;
        constexpr auto unknown = ItemType(9999);
        const auto change = [](const std::function<void(InventoryDto&)>& edit)
        {
            FrameLoop loop;
            Container container;
            DataSystemInstaller().Install(container);
            auto& files = container.Resolve<ILocalDataProvider>();
            auto data = files.Load<InventoryDto>(PathType::Persistent);
            edit(data);
            files.Save(data, PathType::Persistent);
        };
        Inventory().Put(ItemType::Saw, 0);
        change(
            [&](InventoryDto& data) {
                data.items.push_back({unknown, {1, int(InventoryType::Belt)}, ItemAttribute::None, {}, {"uid"}});
            });
        Inventory().Put(ItemType::Apple, 2);
        change([&](InventoryDto& data) { EXPECT_EQ(data.items.size(), 3u) << "with a new one written since"; });
        Log::TakeProblems();
    }

    TEST(Inventory, IsThereAgainAfterTheGameWasQuit)
    {
        SaveFolder folder;
        std::vector<std::string> uids;
        {
            Inventory inventory;
            inventory.provider.Payout(ItemType::Apple, 3);
            uids = inventory.items.GetItem(ItemType::Apple)->UId();
            dynamic_cast<GunItem&>(inventory.Put(ItemType::Gun, 4)).SetAdditionalData({2});
            inventory.provider.CreateItem(ItemType::Saw); // lies in a level
            inventory.Step(2);
        }
        Inventory inventory;
        EXPECT_EQ(inventory.Belt(), "Apple - - - Gun ");
        EXPECT_EQ(inventory.items.GetItem(ItemType::Apple)->UId(), uids);
        EXPECT_TRUE(inventory.items.GetItem(ItemType::Apple)->HasAttribute(ItemAttribute::Bought));
        EXPECT_EQ(inventory.items.GetItem(ItemType::Gun)->ToContainer().addData, "{\"shotsLeft\":2}");
        EXPECT_EQ(inventory.items.GetItem(ItemType::Saw), nullptr);
    }

    TEST(Inventory, WhatFindsNoRoomGoesToTheChestAndNothingIsLost)
    {
        SaveFolder folder;
        Inventory inventory;
        int full = 0;
        inventory.provider.PayoutInventoryFullEvent.Add(&inventory.items, [&] { ++full; });
        inventory.provider.Payout(ItemType::Crystal, 27); // 5 on the belt, 10 in the backpack, 10 in the chest
        EXPECT_EQ(full, 12);
        EXPECT_EQ(inventory.provider.GetInventoryItemsCount(ItemType::Crystal), 27);
        EXPECT_TRUE(inventory.provider.HasSpace(InventoryType::Chest));
        EXPECT_FALSE(inventory.provider.MoveInventoryItems(InventoryType::Chest, InventoryType::Belt));
        EXPECT_EQ(inventory.provider.GetInventoryItemsCount(ItemType::Crystal), 27);
        inventory.provider.RemoveInventoryItems(ItemAttribute::None, false);
        EXPECT_EQ(inventory.provider.GetItemsCount(), 27) << "what was bought stays";
        inventory.provider.RemoveInventoryItems(ItemAttribute::None, true);
        EXPECT_EQ(inventory.provider.GetItemsCount(), 0);
    }
}
