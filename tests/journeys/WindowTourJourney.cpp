/*
 * Plays the same tour through a level's windows twice, once by pressing buttons and once mostly by
 * keys, and expects both to leave the player with the same belongings. Tour::Do is where the two
 * ways part; drags and some presses are common to both. Open and Leave act, then wait on the
 * window handler, so that the next action meets a settled screen. Sum turns what is left into one
 * line of text for the test to compare.
 */
#include "game/data/records/ApplesHolder.h"
#include "game/inventory/InventoryDependencyHolder.h"
#include "game/inventory/InventoryMapper.h"
#include "game/level/locks/ICodeLock.h"
#include "game/quests/engine/QuestHintHolder.h"
#include "game/quests/engine/QuestTaskStatusHolder.h"
#include "game/quests/journal/DetectiveWindow.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/level/RebornOpenData.h"
#include "game/ui/level/SaveGamePopupOpenData.h"
#include "tests/journeys/PlayerJourney.h"

namespace
{
    // EnteredCode hands out a reference, so whoever holds the lock can change the digits. Nothing
    // is compared until EnterCode, which wants the same digits in the same order and number: 4, 0,
    // 7 opens it, 4, 0 does not. Each EnterCode sets isOpen anew.
    struct Keypad : Object, ICodeLock
    {
        std::vector<int>& EnteredCode() override { return entered; }
        std::vector<int> Code() const override { return code; }
        void Clear() override { entered.clear(); }
        void EnterCode() override { isOpen = entered == code; }
        void DisplayText(const std::string&) override {}
        std::vector<int> entered, code{4, 0, 7};
        bool isOpen = false;
    };

    // Uses the windows of a level, with fingers or with mouse and keys, and tells what has come of it.
    struct Tour : PlayerJourney
    {
        explicit Tour(bool isWithKeys)
            : isWithKeys(isWithKeys)
        {
            Until("the first task is there", [&] { return Get<QuestTaskStatusHolder>().Contains(9001); });
            // Adds only the difference, so both runs start from 300 whatever the level begins
            // with: 120 at hand means 180 more.
            Apples().AddGoldenApples(300 - Apples().GetGoldenApplesCount(), nullptr);
        }
        IApplesHolder& Apples() { return game.GetContainer().Resolve<IApplesHolder>(); }
        void Do(const char* button, const char* key) { isWithKeys ? Key(key) : Press(button); }
        void Open(WindowType type, std::any data = {})
        {
            Get<IWindowHandler>().OpenWindow(type, std::move(data));
            Until("it is open", [&] { return Get<IWindowHandler>().IsOpen(type); });
            Step(5);
        }
        void Leave(WindowType type)
        {
            Do("Close", "Escape");
            Until("it is closed", [&] { return !Get<IWindowHandler>().IsOpen(type); });
            Step(20);
        }

        std::string Run()
        {
            Do("Journal", "J");
            WaitFor("Ridazizu");
            Find<DetectiveWindowView>().SelectNpc(NpcType::Rovere);
            Press("Show quests");
            Step(60); // the page has turned
            Press("Hint for apples");
            WaitUntilGone("Hint for apples");
            Leave(WindowType::DetectiveWindow);

            Get<InventoryDependencyHolder>().InventoryProvider.Payout(ItemType::Apple, 3);
            Get<InventoryDependencyHolder>().InventoryProvider.Payout(ItemType::Gun, 1);
            Do("Backpack", "B");
            WaitFor("Backpack 1");
            Drag("Slot 1", "Backpack 3");
            Press("Backpack 3");
            Press("To the belt");
            WaitUntilGone("To the belt");
            Drag("Slot 2", "Backpack 2");
            Leave(WindowType::BackpackView);

            Open(WindowType::ChestView, false);
            Drag("Chest 1", "Slot 4");
            Leave(WindowType::ChestView);

            // The window gets a Ref to this local, so it has to be closed before Run returns and
            // the keypad is gone.
            Keypad keypad;
            Open(WindowType::PopupCodeLock, Ref<ICodeLock>(keypad));
            for (const char* digit : {"4", "0", "7"})
                Do(digit, digit);
            Do("Enter", "Return");
            EXPECT_TRUE(keypad.isOpen);
            Leave(WindowType::PopupCodeLock);

            Open(WindowType::SaveGamePopup, SaveGamePopupOpenData{AdsType::Rewarded, 300, 300, 300, {}});
            Press("Save");
            WaitFor("Saved");
            WaitUntilGone("Saved");

            Open(WindowType::PopupReborn, RebornOpenData());
            Press("Apples");
            WaitUntilGone("Caught!");
            Do("Slot 1", "1"); // into his hands
            Step(90);
            return Sum();
        }
        // Walks belt, backpack and chest in this order and skips slots for which GetItem gives
        // null. A slot is written as inventory, x, count and item type, so a change in any of
        // these makes the texts differ. A hint state is written even when its count is 0.
        std::string Sum()
        {
            std::string sum = std::to_string(Apples().GetGoldenApplesCount()) + " apples";
            auto& inventory = Get<InventoryDependencyHolder>();
            for (const InventoryType type : {InventoryType::Belt, InventoryType::Backpack, InventoryType::Chest})
                for (const Coord& coord : inventory.InventoryMapper.GetInventorySlots(type))
                    if (const Item* item = inventory.ItemsHolder.GetItem(coord))
                        sum += "; " + Records::EnumToText(type) + " " + std::to_string(coord.x) + ": "
                            + std::to_string(item->Count()) + " " + Records::EnumToText(item->Type());
            for (const auto& quest : game.GetContainer().Resolve<QuestHintHolder>().Data().containers)
                for (const HintState& state : quest.data.hintStates)
                    sum += "; " + std::to_string(state.boughtCount) + " hints";
            return sum;
        }

        bool isWithKeys;
    };

    TEST(WindowTour, EndsTheSameWithFingersAndWithKeys)
    {
        // Each Tour is a temporary that ends with its statement, so the first game is over before
        // the second starts.
        const std::string byFingers = Tour(false).Run();
        EXPECT_EQ(byFingers, Tour(true).Run());
        // Equality alone would also hold if both runs went wrong alike, so the amount is checked
        // by itself.
        EXPECT_TRUE(byFingers.starts_with("175 apples")) << byFingers; // 300 - 50 + 50 - 125
    }
}
