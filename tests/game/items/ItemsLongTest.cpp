#include "game/core/flow/GameProgressCtrl.h"
#include "game/items/BackpackItem.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/player/InputSystem.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/hands/WorldItem.h"
#include "tests/game/data/SaveFolder.h"
#include "tests/journeys/PlayerJourney.h"

#include <random>

namespace
{
    using Saved = std::map<std::string, std::string>; // what the inventory holds, by the ids of the things

    // At the range, with somebody who does anything at any moment.
    struct Player : PlayerJourney
    {
        ItemsReferencesMediator* mediator = nullptr;
        PlayerInteractSystem* hands = nullptr;
        std::mt19937& random;
        std::string last;

        Player(const Files::Path& saves, std::mt19937& random)
            : PlayerJourney("TestScene", 1, saves)
            , random(random)
        {
            Enter();
        }
        void Enter()
        {
            mediator = &Get<ItemsReferencesMediator>();
            hands = &Get<PlayerInteractSystem>();
            Until("the inventory is there", [&] { return Get<IInventoryProvider>().IsInit(); });
            Find("player").SetPosition(Find("range").GetPosition() + Vector3{0, 0.02f, 2});
            Step(10);
        }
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
        std::vector<BackpackItem*> OfTheTable()
        {
            std::vector<BackpackItem*> all = GetScene().FindAll<BackpackItem>();
            std::erase_if(all, [](const BackpackItem* each) { return !each->Uid.starts_with("Range"); });
            return all;
        }

        void Act()
        {
            auto& input = Get<InputSystem>();
            Item* item = PickItem();
            std::vector<BackpackItem*> things = OfTheTable();
            std::shuffle(things.begin(), things.end(), random);
            const auto is = [this](const char* action) { return last = action, true; };
            switch (Pick(12))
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
                default:
                    if (is("fire"))
                        Pick(2) == 0 ? input.OnFireInvoke() : input.OnReloadTrapInvoke();
            }
        }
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
            for (const Item* item : Get<ItemsHolder>().GetItems(&InventoryExtension::IsInInventory))
                for (const std::string& uid : item->UId())
                    all[uid] = std::to_string(int(item->Type())) + item->ToContainer().addData;
            return all;
        }
        // Each thing is in one place, once he has come to rest.
        std::string Check()
        {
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
                if (inventory.contains(each->Uid) != (each == Held()))
                    return each->Uid + (each == Held() ? " is held, but not his" : " lies there and is his, too");
            }
            for (const char* name : {"Gun", "Blaster", "Shocker", "AppleGun", "FlowerGun", "EggGun", "ChakraGun",
                     "DragonGun", "IceTrap", "ElectroTrap", "SoundTrap"})
                if (const std::string uid = std::string("Range") + name; !inventory.contains(uid) && objects[uid] == 0)
                    return uid + " is gone";
            return "";
        }
    };

    // The files stay as they are at this moment.
    std::unique_ptr<Player> Kill(std::unique_ptr<Player> player, const Files::Path& saves)
    {
        std::mt19937& random = player->random;
        const Files::Path copy = saves.string() + "-killed";
        std::filesystem::copy(saves, copy, std::filesystem::copy_options::recursive);
        player.reset();
        std::filesystem::remove_all(saves);
        std::filesystem::rename(copy, saves);
        return std::make_unique<Player>(saves, random);
    }

    // ITEMS_MOVES=2500 makes it long.
    TEST(ItemsLong, NothingIsLostOrDoubledWhereverTheGameEnds)
    {
        const char* given = std::getenv("ITEMS_MOVES");
        const int moves = given == nullptr ? 80 : std::atoi(given);
        std::mt19937 random(7);
        const SaveFolder saves;
        auto player = std::make_unique<Player>(saves.path, random);
        for (int i = 1; i <= moves; ++i)
        {
            SCOPED_TRACE("move " + std::to_string(i));
            player->Act();
            player->Step(player->Pick(3) == 0 ? player->Pick(90) : player->Pick(4));
            if (i % 70 == 35)
            {
                player->Act();
                player->Die();
            }
            if (i % 70 == 0)
            {
                player->Act();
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
