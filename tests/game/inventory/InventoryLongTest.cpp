/*
 * A random player makes thousands of moves in the real inventory and keeps a simple model of what
 * should exist, keyed by uid. Each move changes the game and, where things appear or vanish, the
 * model too. After each move Check compares both and writes the places it found back into the
 * model, which later moves rely on. A restart puts the model back to what the last ended frame had
 * saved, and the next Check then holds the game to the saved places.
 */
#include "game/inventory/ItemKinds.h"
#include "tests/game/inventory/Inventory.h"

#include <gtest/gtest.h>

#include <random>

namespace
{
    // What one thing is, wherever it lies.
    struct Thing
    {
        // These are kept per uid and not per stack, because stacks merge and split while each
        // single thing must stay the same.
        ItemType type = ItemType::None;
        std::string data;
        bool isBought = false;
        std::string place; // empty: it lies in the level
        bool operator==(const Thing&) const = default;
    };
    using Things = std::map<std::string, Thing>;

    // Plays with the inventory at random and knows what must be there.
    struct Player
    {
        // The folder is declared first so that it exists before the inventory starts and outlives
        // it. Both are optional, which lets Restart end one run and begin another in the same
        // folder.
        std::optional<SaveFolder> folder{std::in_place};
        std::optional<Inventory> inventory{std::in_place};
        Things things, saved; // saved: when the last frame ended
        // The uid of the thing in the hands; empty means that the hands are empty.
        std::string held;
        int runs = 1, last = 0;
        std::mt19937 random;

        explicit Player(unsigned seed)
            : random(seed)
        {
        }
        // Gives 0 to count - 1. The count must be above zero, as it is the divisor.
        int Pick(int count) { return int(random() % unsigned(count)); }
        template <class List>
        auto& PickOf(List& list)
        {
            // The list must not be empty, since Pick would then divide by zero. The reference
            // points into the caller's list.
            return list[std::size_t(Pick(int(list.size())))];
        }
        Item* PickItem(bool isInInventory)
        {
            // Splits all items into those in the inventory and those lying loose, and gives null
            // when the chosen side has none.
            std::vector<Item*> all = inventory->items.GetItems(
                [=](const Item& each) { return InventoryExtension::IsInInventory(each) == isInInventory; });
            return all.empty() ? nullptr : PickOf(all);
        }
        InventoryType PickArea()
        {
            static const std::vector<InventoryType> areas = InventoryMapper::AllInventoryTypes;
            return PickOf(areas);
        }
        ItemType PickKind()
        {
            static const std::vector<ItemType> kinds{ItemType::Apple, ItemType::Battery, ItemType::IceTrap,
                ItemType::SoundTrap, ItemType::Gun, ItemType::Saw, ItemType::Cheese, ItemType::Crystal, ItemType::Gift,
                ItemType::SkinBox, ItemType::GoldKey, ItemType::Wrench};
            return PickOf(kinds);
        }

        void Add(const Item& item, bool isBought)
        {
            // The place stays empty because a new item lies in the level; Check fills it in once
            // the item has moved.
            for (const std::string& uid : item.UId())
                things[uid] = {item.Type(), item.ToContainer().addData, isBought, {}};
        }
        void GetPaid()
        {
            // The payout itself decides where its pieces go, so the model learns of them through
            // the event. The newest uid is at the back of the stack, which matters when a piece
            // joins an older stack. Places are left for the next Check.
            const std::size_t id = inventory->provider.PayoutItemEvent.Add(&inventory->items,
                [this](Item& item) {
                    things[item.UId().back()] = {item.Type(), item.ToContainer().addData, true, {}};
                });
            inventory->provider.Payout(PickKind(), 1 + Pick(3));
            // The listener has to go again, or the next payout would be noted by two of them.
            inventory->provider.PayoutItemEvent.Remove(&inventory->items, id);
        }
        void Find()
        {
            Item& item = inventory->provider.CreateItem(PickKind());
            // Story is the attribute by which BeginNewGame later removes items.
            item.AddAttribute(ItemAttribute::Story);
            Add(item, false);
        }
        void Hold(Item* item)
        {
            // The old holder lets go before the new one takes over, so that two items are never in
            // the hands at once. It also works when both are the same item.
            if (Item* before = inventory->items.GetItemByAttribute(ItemAttribute::InHands))
                before->RemoveAttribute(ItemAttribute::InHands);
            held = item == nullptr ? "" : item->UId().back();
            if (item != nullptr)
                item->AddAttribute(ItemAttribute::InHands);
        }
        void Drop(Item& item)
        {
            // The type, data and uid are copied first, because the item may not outlast the loss
            // of its last uid.
            const ItemContainer stack = item.ToContainer();
            const std::string uid = stack.uid.back();
            if (uid == held)
                Hold(nullptr);
            // The uid leaves the old stack before the loose item gets it, so it is never in two
            // items at once. The model keeps its entry: only the place changes, and Check notes
            // that.
            item.RemoveUid({uid});
            // Kinds without data of their own refuse any data text, so the form with data is used
            // only when there is some.
            Item& loose = stack.addData.empty() ? inventory->factory.Create(stack.type)
                                                : inventory->factory.Create(stack.type, stack.addData);
            loose.AddUid({uid});
            // The attribute comes from the model and not from the stack, since a stack counts as
            // bought as soon as one bought thing has joined it.
            if (things[uid].isBought)
                loose.AddAttribute(ItemAttribute::Bought);
            loose.AddAttribute(ItemAttribute::Story);
        }
        void Spend(Item& item)
        {
            // A copy, because the uid is still needed for the removal after the model has
            // forgotten it.
            const std::string uid = item.UId().back();
            if (uid == held)
                Hold(nullptr);
            things.erase(uid);
            item.RemoveUid({uid});
        }
        void ChangeCharge(Item& item)
        {
            if (auto* gun = dynamic_cast<GunItem*>(&item))
                gun->SetAdditionalData({Pick(6)});
            // Only a single trap is switched, while a gun gets 0 to 5 shots whatever its count.
            if (auto* trap = dynamic_cast<TrapItem*>(&item); trap != nullptr && trap->Count() == 1)
                trap->SetAdditionalData({!trap->AdditionalData().isDischarged});
            // The data belongs to the whole stack, so each of its uids gets the new text. For
            // other kinds this writes back what was already there.
            for (const std::string& uid : item.UId())
                things[uid].data = item.ToContainer().addData;
        }
        void ChangeScene()
        {
            Hold(nullptr);
            inventory->container.Resolve<SceneController>().LoadSceneEvent.Raise();
            // Loose things end with their scene. An empty place can be trusted here because Check
            // has updated the places after the move before.
            std::erase_if(things, [](const auto& each) { return each.second.place.empty(); });
        }
        void BeginNewGame()
        {
            Hold(nullptr);
            inventory->provider.RemoveInventoryItems(ItemAttribute::Story, false);
            // Which of the things that weren't bought are gone is asked of the inventory and not
            // predicted. Bought ones stay in the model without asking, so a bought thing that was
            // wrongly removed is still reported by Check.
            std::erase_if(things,
                [&](const auto& each) {
                    return !each.second.isBought
                        && inventory->items.GetItemByUid(each.first, each.second.type) == nullptr;
                });
        }
        void EndFrame()
        {
            inventory->Step(2); // the registry names the new slot a frame later
            saved = things;
            // What lies in the level is not saved, so the next run will not have it.
            std::erase_if(saved, [](const auto& each) { return each.second.place.empty(); });
        }
        void Restart(bool isKilled)
        {
            // The folder is copied while the game still runs and put back after it has ended.
            // Anything written during the shutdown is lost with the old folder, just as if the
            // process had been killed. For a normal quit the frame is ended first, so the copy is
            // up to date.
            const Files::Path copy = folder->path.string() + "-killed";
            if (!isKilled)
                EndFrame();
            std::filesystem::copy(folder->path, copy, std::filesystem::copy_options::recursive);
            inventory.reset();
            std::filesystem::remove_all(folder->path);
            std::filesystem::rename(copy, folder->path);
            inventory.emplace();
            // The caller sees by this count that the next Check must compare places strictly.
            ++runs;
            // Being held is not saved, so each run begins with empty hands.
            held.clear();
            things = saved;
        }

        void Move()
        {
            // All of these are drawn before the switch, even when the chosen case has no use for
            // them. Either item can be null.
            Item* item = PickItem(true);
            Item* loose = PickItem(false);
            const InventoryType area = PickArea();
            const Coord slot = PickOf(inventory->Slots(area));
            auto& provider = inventory->provider;
            switch (last = Pick(24))
            {
                case 0:
                    // The limit is looked at before the payout, so 149 things can still become
                    // 152. It keeps the model small enough to check after each move.
                    return things.size() < 150 ? GetPaid() : void();
                case 1:
                case 2:
                    return things.size() < 150 ? Find() : void();
                case 3:
                    return void(provider.MoveInventoryItems(area, PickArea()));
                case 4:
                    return void(provider.MoveInventoryItems(PickKind(), area, Pick(2) == 0));
                case 5:
                    // The rare events have a second draw: a scene change comes about once in 24 *
                    // 20 = 480 moves, a new game once in 960. In 3000 moves that is about six and
                    // three.
                    return Pick(20) == 0 ? ChangeScene() : void();
                case 6:
                    return Pick(40) == 0 ? BeginNewGame() : void();
                case 7:
                    return Pick(20) == 0 ? Restart(Pick(2) == 0) : void();
                case 8:
                case 9:
                    return EndFrame();
                case 10:
                case 11:
                case 12:
                    return loose == nullptr ? void() : void(provider.PlaceInInventory(*loose, Pick(2) == 0));
                case 13:
                    return loose == nullptr ? void() : void(provider.MoveTo(*loose, slot));
                default:
                    break;
            }
            if (item == nullptr)
                return;
            switch (last = 100 + Pick(8))
            {
                case 0:
                    return Drop(*item);
                case 1:
                    return Spend(*item);
                case 2:
                    return ChangeCharge(*item);
                case 3:
                    return Hold(item);
                case 4:
                    return void(provider.PlaceInInventory(*item, area));
                case 5:
                    return void(inventory->map.MoveTo(*item, slot));
                default:
                    return void(provider.MoveTo(*item, slot));
            }
        }

        // Every thing is in one place, what it was, and the grid says the same.
        std::string Check(bool isNew)
        {
            // Gives an empty text when all is well, otherwise the first difference. The first pass
            // goes from the game to the model, the last one from the model to the game; both are
            // needed to find what is too much and what is missing.
            std::size_t count = 0;
            for (const auto& item : inventory->items.Items())
            {
                const ItemContainer now = item->ToContainer();
                const bool isThere = InventoryExtension::IsInInventory(*item);
                if (isThere && inventory->map[now.coord].Resident() != item.get())
                    return "the grid doesn't know " + now.coord.ToText();
                // This mark may exist only during a move, so finding it afterwards means that a
                // shift was left half done.
                if (item->HasAttribute(ItemAttribute::BeltShift))
                    return "still being shifted";
                // Both directions count: the item with the held uid must have the attribute, and
                // no other item may have it.
                if (item->HasAttribute(ItemAttribute::InHands) != (!held.empty() && item->HasUid(held)))
                    return "held or not held";
                for (const std::string& uid : now.uid)
                {
                    const auto thing = things.find(uid);
                    if (thing == things.end())
                        return "one too many";
                    const std::string place = isThere ? now.coord.ToText() : "";
                    // After a restart the place must be the saved one. At other times the game
                    // decides where things go, and the model takes over what it finds.
                    if (isNew && thing->second.place != place)
                        return "was saved in " + thing->second.place + " and is in " + place;
                    thing->second.place = place;
                    if (thing->second.type != now.type || thing->second.data != now.addData)
                        return "it has changed: " + thing->second.data + " " + now.addData;
                    // Checked in one direction only, because a found thing that joins a bought
                    // stack shares its attribute.
                    if (thing->second.isBought && !item->HasAttribute(ItemAttribute::Bought))
                        return "no longer bought";
                    ++count;
                }
            }
            // The same question from the side of the grid: a slot and the holder must name the
            // same item, or both none.
            for (const InventoryType area : InventoryMapper::AllInventoryTypes)
                for (const Coord& slot : inventory->Slots(area))
                    if (Resident* resident = inventory->map[slot].Resident();
                        resident != inventory->items.GetItem(slot))
                        return "somebody else stands in " + slot.ToText();
            for (const auto& [uid, thing] : things)
                if (inventory->items.GetItemByUid(uid, thing.type) == nullptr)
                    return boost::describe::enum_to_string(thing.type, "") + (" is gone from " + thing.place);
            // By now each uid in the game is known and each known thing was found, so a different
            // sum means a double. Two things with one uid in two stacks give 3 against 2.
            return count == things.size() ? "" : "one is there twice";
        }
    };

    // INVENTORY_MOVES=100000 makes it long.
    TEST(InventoryLong, NothingIsEverLostDoubledOrChanged)
    {
        const char* given = std::getenv("INVENTORY_MOVES");
        const int moves = given == nullptr ? 3000 : std::atoi(given);
        Player player(7);
        for (int i = 0; i < moves; ++i)
        {
            // Taken before the move, so that a restart within it shows as a difference.
            const int runs = player.runs;
            player.Move();
            // The first difference ends the test, since later moves would build on a model that no
            // longer fits.
            ASSERT_EQ(player.Check(player.runs != runs), "") << "move " << i << ", a " << player.last;
        }
    }
}
