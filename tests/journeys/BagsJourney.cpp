/*
 * Plays through belt, backpack and chest with keys, drags and button presses, then checks both the
 * items holder and the cells on screen. Each test builds its own BagsJourney, which starts with
 * three apples paid out; several tests count on them lying in belt slot 1. Open bags pause the
 * game, so after closing one the tests wait until time runs again.
 */
#include "game/core/pause/TimeManager.h"
#include "game/inventory/InventoryDependencyHolder.h"
#include "game/inventory/InventoryMapper.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/inventory/BeltController.h"
#include "game/ui/inventory/InventoryViewCell.h"
#include "tests/ContentFolder.h"
#include "tests/journeys/PlayerJourney.h"

namespace
{
    struct BagsJourney : PlayerJourney
    {
        // The default initializer of inventory runs after the base class is built and before this
        // body, so the reference is already bound here.
        BagsJourney() { inventory.InventoryProvider.Payout(ItemType::Apple, 3); }
        // Slots are counted from 1 like the labels on screen, coordinates from 0, and the
        // inventory type picks the row. Backpack slot 20 is therefore column 19 of the backpack's
        // row. A null result means that nothing lies there.
        Item* At(InventoryType type, int slot)
        {
            return inventory.ItemsHolder.GetItem(Coord{slot - 1, InventoryExtension::ToInventoryRow(type)});
        }
        bool IsPaused() { return game.GetContainer().Resolve<TimeManager>().IsPause(); }
        // Compares pointers, so a different item of the same type counts as a mismatch, while an
        // empty cell agrees with an empty place. A failed comparison names the cell and the loop
        // goes on to the others.
        void ExpectCellsAgree()
        {
            for (InventoryViewCell* cell : GetScene().FindAll<InventoryViewCell>())
                EXPECT_EQ(cell->CurrentItem(), inventory.ItemsHolder.GetItem(cell->Coord())) << cell->GetObject().name;
        }

        InventoryDependencyHolder& inventory = Get<InventoryDependencyHolder>();
    };

    TEST(Bags, ThingsGoFromTheBeltIntoTheBackpackAndBack)
    {
        BagsJourney journey;
        journey.Key("B");
        journey.WaitFor("Backpack 1");
        EXPECT_TRUE(journey.IsPaused());
        journey.Drag("Slot 1", "Backpack 3");
        // Stops the test if the drag failed, since the steps below move this very item on.
        ASSERT_NE(journey.At(InventoryType::Backpack, 3), nullptr);
        EXPECT_EQ(journey.At(InventoryType::Belt, 1), nullptr);
        journey.ExpectCellsAgree();

        // The backpack begins without slot 11; the added pack brings slots up to 20, and the next
        // drag goes to the last of them.
        EXPECT_FALSE(journey.Sees("Backpack 11"));
        journey.inventory.InventoryHandler.AddSlot(BackpackSlotProductId::inventoryslots_10);
        journey.WaitFor("Backpack 20");
        journey.Drag("Backpack 3", "Backpack 20");
        EXPECT_NE(journey.At(InventoryType::Backpack, 20), nullptr);
        journey.TakePicture("Backpack");

        journey.Press("Backpack 20");
        journey.WaitFor("To the belt");
        journey.TakePicture("ItemDescription");
        journey.Press("To the belt");
        journey.WaitUntilGone("To the belt");
        // Belt slot 1 was emptied by the first drag, and the button in the description puts the
        // item back there.
        EXPECT_NE(journey.At(InventoryType::Belt, 1), nullptr);
        journey.ExpectCellsAgree();
        journey.Key("B");
        journey.Until("time runs", [&] { return !journey.IsPaused(); });
        journey.Step(30);
        journey.TakePicture("BeltAfterwards");
        Transform& slots = *journey.GetScene().FindAll<BeltView>().at(0)->SlotPlace(InventoryType::Belt);
        EXPECT_FLOAT_EQ(slots.GetLocalScale().x, 1) << "the backpack leaves the belt as it was";
        journey.Key("B");
        journey.WaitFor("Backpack 1");
        // The first time B closed the backpack, this time Escape does; time has to run again after
        // both.
        journey.Key("Escape");
        journey.Until("time runs", [&] { return !journey.IsPaused(); });
    }

    TEST(Bags, SlotsBoughtOutOfOrderHoldWhatIsPutThere)
    {
        BagsJourney journey;
        // This pack is added without the smaller one, yet slot 40 must appear and hold an item.
        // When the smaller pack follows, the item must still lie in slot 40, because the next drag
        // takes it from there to slot 11.
        journey.inventory.InventoryHandler.AddSlot(BackpackSlotProductId::inventoryslots_30);
        journey.Key("B");
        journey.WaitFor("Backpack 40");
        journey.Drag("Slot 1", "Backpack 40");
        EXPECT_NE(journey.At(InventoryType::Backpack, 40), nullptr);
        journey.ExpectCellsAgree();
        journey.inventory.InventoryHandler.AddSlot(BackpackSlotProductId::inventoryslots_10);
        journey.WaitFor("Backpack 11");
        journey.Drag("Backpack 40", "Backpack 11");
        EXPECT_NE(journey.At(InventoryType::Backpack, 11), nullptr);
        journey.ExpectCellsAgree();
    }

    TEST(Bags, AnItemThatFindsNoRoomStaysWhereItIs)
    {
        BagsJourney journey;
        IInventoryProvider& provider = journey.inventory.InventoryProvider;
        // Each round has to use up room, as the loop ends only when HasSpace turns false.
        while (provider.HasSpace(InventoryType::Backpack))
            provider.PlaceInInventory(provider.CreateItem(ItemType::Gun), InventoryType::Backpack);
        // Remembered before the attempt, so that the last check proves the same object is still in
        // the slot and not merely some item.
        Item* apples = journey.At(InventoryType::Belt, 1);
        journey.Press("Backpack");
        journey.WaitFor("Backpack 10");
        journey.Press("Slot 1");
        journey.Press("To the backpack");
        journey.WaitFor("Your inventory is full");
        journey.Step(5);
        journey.TakePicture("InventoryFull");
        EXPECT_TRUE(journey.Sees("To the backpack"));
        EXPECT_EQ(journey.At(InventoryType::Belt, 1), apples);
    }

    TEST(Bags, AThingWhoseIconIsMissingIsThereAllTheSame)
    {
        // Declared and filled before the journey, so the game starts with the empty sprite list,
        // and the folder outlives the game that uses it.
        ContentFolder content;
        content.TakeGame();
        content.Write("settings/itemsprites/ItemSprites.json", R"({"itemSprites": []})");
        BagsJourney journey;
        journey.WaitFor("3"); // how many apples
        journey.ExpectCellsAgree();
    }

    TEST(Bags, TheChestGivesButTakesNothing)
    {
        BagsJourney journey;
        journey.Get<IWindowHandler>().OpenWindow(WindowType::ChestView, false);
        journey.WaitFor("Drag things out of the chest onto your belt");
        EXPECT_TRUE(journey.IsPaused());
        Item* gift = journey.At(InventoryType::Chest, 1);
        ASSERT_NE(gift, nullptr);
        journey.Step(5);
        journey.TakePicture("ChestHint");
        // The chest must refuse the apples: they are still in belt slot 1 after the drag. The drag
        // in the other direction then has to empty the chest's slot.
        journey.Drag("Slot 1", "Chest 2");
        EXPECT_NE(journey.At(InventoryType::Belt, 1), nullptr);
        journey.Drag("Chest 1", "Slot 3");
        EXPECT_EQ(journey.At(InventoryType::Chest, 1), nullptr);
        journey.WaitUntilGone("Drag things out of the chest onto your belt");
        journey.ExpectCellsAgree();

        for (int i = 0; i < 10; ++i) // the chest grows with what lies in it
            journey.inventory.InventoryProvider.PlaceInInventory(
                journey.inventory.InventoryProvider.CreateItem(ItemType::Gun), InventoryType::Chest);
        journey.Step(5);
        journey.ExpectCellsAgree();
        for (int i = 0; i < 6; ++i)
            journey.Press("Chest down");
        EXPECT_TRUE(journey.Sees("Chest 11")) << "the last row stays in sight";
        journey.TakePicture("Chest");
        journey.Press("Close");
        journey.Until("time runs", [&] { return !journey.IsPaused(); });
    }
}
