/*
 * A whole inventory is started on the current save folder and driven by hand, frame by frame. The
 * tests put items straight into slots with Put, let time pass with Step, and compare a whole area
 * with one line of text from Show.
 */
#pragma once

#include "game/inventory/InventoryHandler.h"
#include "game/inventory/InventoryMapper.h"
#include "game/inventory/ItemFactory.h"
#include "tests/game/data/SavedGame.h"

// One run of the game's inventory on the saves that there are.
struct Inventory : SaveRun
{
    // The base class is built first, so its container can already resolve these references.
    ItemsHolder& items = container.Resolve<ItemsHolder>();
    IInventoryProvider& provider = container.Resolve<IInventoryProvider>();
    InventoryHandler& handler = container.Resolve<InventoryHandler>();
    IItemFactory& factory = container.Resolve<IItemFactory>();
    IMap& map = container.Resolve<IMap>();

    Inventory()
        : SaveRun(InstallSavedGame)
    {
        // Loading takes frames; the limit of 1000 keeps a failed start from hanging the test.
        for (int i = 0; i < 1000 && !provider.IsInit(); ++i)
            Step();
    }
    void Step(int frames = 1)
    {
        for (int i = 0; i < frames; ++i)
        {
            SaveRun::Step();
            container.Tick();
        }
    }
    Item& Put(ItemType type, int slot, InventoryType area = InventoryType::Belt, int count = 1)
    {
        // The new item already has one uid, so a count of 9 adds eight more. The slot must be
        // free, because Insert throws on a taken one.
        Item& item = provider.CreateItem(type);
        for (int i = 1; i < count; ++i)
            item.AddUid({container.Resolve<IdFactory>().NewId()});
        map.Insert(item, {slot, int(area)});
        return item;
    }
    const std::vector<Coord>& Slots(InventoryType area)
    {
        return container.Resolve<InventoryMapper>().GetInventorySlots(area);
    }
    // "Apple - Gun2": what lies in the slots, with the size of its stack.
    std::string Show(InventoryType area)
    {
        std::string text;
        for (const Coord& slot : Slots(area))
        {
            const Item* item = items.GetItem(slot);
            text += text.empty() ? "" : " ";
            text += item == nullptr ? "-" : boost::describe::enum_to_string(item->Type(), "?");
            if (item != nullptr && item->Count() > 1)
                text += std::to_string(item->Count());
        }
        return text;
    }
    std::string Belt() { return Show(InventoryType::Belt); }
};
