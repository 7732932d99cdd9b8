/*
 * Plays a long random game with the inventory and checks that things are neither lost nor doubled,
 * whether the level begins anew or the game ends at some frame. A Player makes one random move per
 * Act, and the test loop lets a random number of frames pass after it. At fixed points of a cycle
 * of 70 moves the loop makes him die or replaces him through Kill, which goes on from the files as
 * they stood. Check then compares the items of the inventory with the objects in the scene. Chance
 * comes from one generator with a fixed seed, which the test owns and the players share by
 * reference.
 */
#include "engine/navigation/Navigation.h"
#include "game/core/flow/GameProgressCtrl.h"
#include "game/items/BackpackItem.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/player/InputSystem.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/hands/WorldItem.h"
#include "game/ui/hud/HudHandler.h"
#include "tests/game/data/SaveFolder.h"
#include "tests/journeys/PlayerJourney.h"

#include <random>

namespace
{
    using Saved = std::map<std::string, std::string>; // what the inventory holds, by the ids of the things

    // Somebody who does anything at any moment; in the test scene he stays at the range.
    struct Player : PlayerJourney
    {
        const std::string level;
        ItemsReferencesMediator* mediator = nullptr;
        PlayerInteractSystem* hands = nullptr;
        std::mt19937& random;
        std::string last;
        std::map<std::string, ItemType> lasting; // things that no use uses up, by their ids

        Player(const std::string& level, const Files::Path& saves, std::mt19937& random)
            : PlayerJourney(level, 1, saves)
            , level(level)
            , random(random)
        {
            Enter();
            // These kinds can be used up in play, so their absence proves nothing. Only the others
            // go into lasting, whose ids Check later wants to find either in the inventory or in
            // the scene.
            const std::set used{ItemType::Apple, ItemType::Battery, ItemType::StickyBullet, ItemType::EggTrap,
                ItemType::FirecrackerTrap, ItemType::FlowerTrap, ItemType::PaintBalloonTrap, ItemType::SkinBox};
            for (const BackpackItem* each : Things())
                if (!used.contains(each->GetItemType()))
                    lasting.emplace(each->Uid, each->GetItemType());
        }
        bool IsAtRange() const { return level == "TestScene"; }
        void Enter()
        {
            // Die calls Enter again after the level has begun anew, so these pointers are fetched
            // here and not kept from the time before.
            mediator = &Get<ItemsReferencesMediator>();
            hands = &Get<PlayerInteractSystem>();
            Until("the inventory is there", [&] { return Get<IInventoryProvider>().IsInit(); });
            Get<PlayerStateHolder>().HoldInSafety(mediator, true);
            if (IsAtRange())
                Find("player").SetPosition(Find("range").GetPosition() + Vector3{0, 0.02f, 2});
            Step(10);
        }
        // Gives 0 to count - 1. The count must be above zero, since the remainder by zero is
        // undefined; PickItem therefore asks for emptiness first.
        int Pick(int count) { return int(random() % unsigned(count)); }
        Item* PickItem()
        {
            const std::vector<Item*> all = Get<ItemsHolder>().GetItems(&InventoryExtension::IsInInventory);
            return all.empty() ? nullptr : all[std::size_t(Pick(int(all.size())))];
        }
        BackpackItem* Held()
        {
            return hands->ItemInHands() == nullptr ? nullptr : hands->ItemInHands()->Find<BackpackItem>();
        }
        std::vector<BackpackItem*> Things()
        {
            std::vector<BackpackItem*> all = GetScene().FindAll<BackpackItem>();
            // Objects without an id stand for no item yet. At the range only ids that begin with
            // "Range" count, so he leaves the other things of the test scene alone.
            std::erase_if(all,
                [this](const BackpackItem* each)
                { return each->Uid.empty() || (IsAtRange() && !each->Uid.starts_with("Range")); });
            return all;
        }
        void Drag() // within the belt, or out of it
        {
            if (!Get<HudHandler>().IsHudActive() || !Sees("Slot 1")
                || Get<PlayerStateHolder>().HasState(PlayerState::IsControlDisabled)) // stunned, he can't
                return;
            // Both slots are drawn from 1 to 5 independently, so a slot may also be dragged onto
            // itself. The other half of the drags ends away from the belt.
            const std::string from = "Slot " + std::to_string(1 + Pick(5));
            if (Pick(2) == 0)
                PlayerJourney::Drag(from, "Slot " + std::to_string(1 + Pick(5)));
            else
                PlayerJourney::Drag(from, Vector2{0, 300});
        }

        void Act()
        {
            auto& input = Get<InputSystem>();
            Item* item = PickItem();
            std::vector<BackpackItem*> things = Things();
            // After the shuffle the front is a random thing to take and the back a random place to
            // go to. With a single thing both are the same.
            std::shuffle(things.begin(), things.end(), random);
            if (!IsAtRange() && !things.empty() && Pick(8) == 0) // somewhere else
                if (const auto near = Navigation::SamplePosition(things.back()->GetTransform().GetPosition(), 2))
                    Find("player").SetPosition(near.position + Vector3{0, 0.02f, 0});
            // The comma stores the name and yields true, so this call has to stand first in each
            // condition: last then names the move even if the rest of the condition forbids it.
            const auto is = [this](const char* action) { return last = action, true; };
            // The number of cases sets the weight of a move: taking has 3 of 14, swapping and
            // dragging 2 each, and 12 and 13 fall to the default, which fires or reloads.
            switch (Pick(14))
            {
                case 0:
                case 1:
                case 2:
                    if (is("take") && !things.empty())
                        things.front()->GetWorldItem()->Interact();
                    break;
                case 3:
                case 4:
                    if (is("swap") && item != nullptr && !Get<PlayerControllerNew>().IsInteractionBusy())
                        hands->SwapToItem(item, Pick(2) == 0);
                    break;
                case 5:
                    if (is("throw"))
                    {
                        input.OnThrowStartInvoke();
                        // The throw is held for 0 to 19 steps, so it may also end in the very
                        // moment it began.
                        Step(Pick(20));
                        input.OnThrowEndInvoke();
                    }
                    break;
                case 6:
                    if (is("drop") && item != nullptr)
                        mediator->DropItemAsync(*item, false);
                    break;
                case 7:
                    if (is("hide"))
                        Pick(2) == 0 ? hands->HideItemInHands() : hands->HideInventoryItem(nullptr);
                    break;
                case 8:
                    if (is("pool") && Held() != nullptr && mediator->IsConcreteItemInInventory(*Held()))
                        Held()->Push.Raise();
                    break;
                case 9:
                    if (is("pay"))
                        Get<IInventoryProvider>().Payout(Pick(2) == 0 ? ItemType::Battery : ItemType::StickyBullet, 1);
                    break;
                case 10:
                case 11:
                    if (is("drag"))
                        Drag();
                    break;
                default:
                    if (is("fire"))
                        Pick(2) == 0 ? input.OnFireInvoke() : input.OnReloadTrapInvoke();
            }
        }
        // The same Player lives on, so lasting keeps its ids across the restart. Enter has to come
        // last, because it looks things up in the level that Begin has started.
        void Die()
        {
            game.GetContainer().Resolve<GameProgressCtrl>().RestartCurrentLevel();
            WaitFor("Tap to continue", 1500);
            Press("Tap to continue");
            Begin();
            Enter();
        }

        Saved Inventory()
        {
            Saved all;
            // A stack gives one entry for each of its ids. The value joins the number of the type
            // and the additional data, so two states are equal only if charges and shots agree as
            // well: a gun of type 4 would read 4{"shotsLeft":1}.
            for (const Item* item : Get<ItemsHolder>().GetItems(&InventoryExtension::IsInInventory))
                for (const std::string& uid : item->UId())
                    all[uid] = std::to_string(int(item->Type())) + item->ToContainer().addData;
            return all;
        }
        // Each thing is in one place, once he has come to rest.
        std::string Check()
        {
            // This moves the game on by 150 steps, so that throws and drops still under way can
            // finish; a thing in flight would otherwise look lost. An empty text means that
            // nothing is wrong.
            Step(150);
            std::map<std::string, int> ids, objects;
            for (const auto& item : Get<ItemsHolder>().Items())
                for (const std::string& uid : item->UId())
                    if (++ids[uid] > 1)
                        return uid + " stands for two things";
            const Saved inventory = Inventory();
            for (const BackpackItem* each : GetScene().FindAll<BackpackItem>())
            {
                if (!each->Uid.empty() && ++objects[each->Uid] > 1)
                    return each->Uid + " is seen twice";
                // An object whose id is in the inventory must be the one in his hands, and the one
                // in his hands must be in the inventory. The two sides differ exactly when one
                // holds without the other.
                if (inventory.contains(each->Uid) != (each == Held()))
                    return each->Uid + (each == Held() ? " is held, but not his" : " lies there and is his, too");
                // After the wait a thing should lie still; one that still falls faster than 5 has
                // dropped through the ground.
                if (each->Rigidbody() != nullptr && each->Rigidbody()->GetVelocity().y < -5)
                    return each->Uid + " falls for ever";
            }
            for (const auto& [uid, type] : lasting)
                if (!inventory.contains(uid) && objects[uid] == 0)
                    return uid + " is gone";
            return "";
        }
    };

    // The files stay as they are at this moment.
    std::unique_ptr<Player> Kill(std::unique_ptr<Player> player, const Files::Path& saves)
    {
        // The reference leads to the generator of the test, so it outlives the player. The level
        // and the lasting things belong to him and are copied before he is reset.
        std::mt19937& random = player->random;
        const std::string level = player->level;
        const auto lasting = player->lasting;
        const Files::Path copy = saves.string() + "-killed";
        // The copy is made while the game still runs. Whatever closing it writes goes to the old
        // folder, which is then removed, and the copy takes over its path.
        std::filesystem::copy(saves, copy, std::filesystem::copy_options::recursive);
        player.reset();
        std::filesystem::remove_all(saves);
        std::filesystem::rename(copy, saves);
        auto next = std::make_unique<Player>(level, saves, random);
        // The constructor has listed only what lies in the scene now. The earlier list also knows
        // the things that are in the inventory, so it replaces the new one.
        next->lasting = lasting;
        return next;
    }

    // ITEMS_MOVES=2500 makes it long, ITEMS_LEVEL=Level1 plays it there.
    TEST(ItemsLong, NothingIsLostOrDoubledWhereverTheGameEnds)
    {
        const char* given = std::getenv("ITEMS_MOVES");
        // The default of 80 moves reaches one death, at 35, and one kill, at 70; 2500 moves give
        // 36 deaths and 35 kills. Text that is no number becomes 0 and plays nothing.
        const int moves = given == nullptr ? 80 : std::atoi(given);
        const char* level = std::getenv("ITEMS_LEVEL");
        std::mt19937 random(7);
        const SaveFolder saves;
        auto player = std::make_unique<Player>(level == nullptr ? "TestScene" : level, saves.path, random);
        for (int i = 1; i <= moves; ++i)
        {
            SCOPED_TRACE("move " + std::to_string(i));
            player->Act();
            // One time in three he waits for up to 89 steps, else for 3 at most, so that moves
            // often run into each other.
            player->Step(player->Pick(3) == 0 ? player->Pick(90) : player->Pick(4));
            if (i % 70 == 35)
            {
                // No step lies between this move and the death, so the level can end while the
                // move is still going on.
                player->Act();
                player->Die();
            }
            if (i % 70 == 0)
            {
                player->Act();
                // Files may lag behind the game by a frame or so. What is loaded has to equal one
                // of these states as a whole, so a mixture of two moments fails.
                std::vector<Saved> states; // of the last frames
                for (int frame = 0; frame < 3; ++frame)
                {
                    states.push_back(player->Inventory());
                    player->Step();
                }
                player = Kill(std::move(player), saves.path);
                EXPECT_NE(std::find(states.begin(), states.end(), player->Inventory()), states.end());
            }
            if (i % 10 == 0 || i % 70 == 35)
                ASSERT_EQ(player->Check(), "") << "the last thing was a " << player->last;
        }
        EXPECT_EQ(Log::TakeProblems(), std::vector<std::string>());
    }
}
