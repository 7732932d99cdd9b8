/*
 * Plays the chain of the quests 9001 to 9003 in the test level. One test walks the last quest as a
 * player would, from light to light to the shed and on into the next level. The other copies the
 * save folder at several moments of a run, starts a new game from each copy, finishes the chain
 * there and checks that the reward was paid once. Both need ShedContent, which supplies the next
 * level.
 */
#include "engine/platform/Files.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/data/records/ApplesHolder.h"
#include "game/inventory/InventoryProvider.h"
#include "game/inventory/ItemType.h"
#include "game/inventory/ItemsHolder.h"
#include "game/level/doors/DoorBase.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/player/PlayerAction.h"
#include "game/player/RebornHandler.h"
#include "game/quests/engine/QuestStatusHolder.h"
#include "game/quests/engine/QuestTaskStatusHolder.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "tests/ContentFolder.h"
#include "tests/journeys/PlayerJourney.h"

namespace
{
    // The quest's end leads into a level of the story; here the test level stands in for it.
    struct ShedContent : ContentFolder
    {
        ShedContent()
        {
            // Comes first, because the scene is then read from below path. The music entry has to
            // stand in that scene exactly as written here: if find fails, replace throws
            // std::out_of_range and the test ends at once instead of running with the wrong music.
            TakeGame();
            std::string level = Files::Read(path / "scenes/TestScene.json").text;
            const std::string music = "\"TestMusic\": {\"theme\": \"event:/Themes/VevoDozoVavarTheme\"}";
            level.replace(level.find(music), music.size(), "\"TriggerEnter\": {}"); // that level's banks have others
            Write("scenes/Level2.json", level);
        }
    };

    TEST(Quests, TheLightsLeadToTheShedAndOnToTheNextLevel)
    {
        // Declared before the journey, so that it is destroyed after it: Level2 is loaded from
        // here in the middle of the game.
        const ShedContent content;
        PlayerJourney journey;
        auto& statuses = journey.Get<QuestStatusHolder>();
        // The first two quests are set as done, with the task of 9001, so that the chain has only
        // 9003 left to play.
        statuses.SetData(9001, QuestStatus::Completed);
        statuses.SetData(9002, QuestStatus::Completed);
        journey.Get<QuestTaskStatusHolder>().SetData(9001, {{{TaskId::TestScene_Quest1_Task1, TaskStatus::Complete}}});
        journey.Find("quests").SetActive(false);
        journey.Find("quests").SetActive(true); // the chain runs from its start
        journey.WaitFor("Take it");
        journey.Press("Take it");
        journey.WaitUntilGone("Take it");
        // He needs the apple before he reaches the shed: it is what must lie in the socket later
        // and be gone from his inventory.
        Item& apple = journey.Get<IInventoryProvider>().CreateItem(ItemType::Apple);
        EXPECT_TRUE(journey.Get<IInventoryProvider>().PlaceInInventory(apple, InventoryType::Belt));

        journey.WaitFor("Go from light to light");
        for (const char* light : {"shed/first", "shed/second", "shed/third"})
        {
            SceneObject& place = journey.Find(light);
            // Each light has to burn when its turn comes and go out when he reaches it. ASSERT
            // ends the test here, as walking to a dark place would only wait for something that
            // has already happened.
            ASSERT_TRUE(place.IsActiveSelf()) << light;
            if (std::string(light) == "shed/third")
            {
                journey.LookAt(journey.Find("shed/padlock").GetPosition());
                journey.TakePicture("ShedMarker");
            }
            journey.WalkTo(place.GetPosition(), 0.8f);
            journey.Until("the light goes out", [&] { return !place.IsActiveSelf(); });
        }
        auto* door = journey.Find("shed/door").Find<DoorBase>();
        journey.Until("the shed opens", [&] { return door->IsOpened(); });
        SceneObject& socket = journey.Find("shed/socket");
        journey.Until("the apple lies in its socket", [&] { return socket.GetChildCount() == 1; });
        EXPECT_FALSE(journey.Get<ItemsHolder>().IsInInventory(ItemType::Apple));
        journey.WaitFor("The shed is open. Did somebody hear that?");
        journey.TakePicture("ShedOpen");
        Ridazizu& ridazizu = *journey.Get<NpcLevelSpawner>().Ridazizu();
        journey.Until("he comes to see", [&] { return ridazizu.State() == EnemyState::MoveToPosition; });
        auto& windows = journey.game.GetContainer().Resolve<IWindowHandler>();
        journey.Until(
            "the screen fades", [&] { return windows.IsOpen(WindowType::ScreenBlocker); }, 600);
        // The direction from his eyes to the neighbour, with the height taken out, so that a
        // difference in height alone does not widen the angle.
        Vector3 way = ridazizu.GetTransform().GetPosition() - journey.Eyes().GetPosition();
        way.y = 0; // he has come close meanwhile
        EXPECT_LT(Angle(journey.Eyes().GetForward(), way), 25) << "he looks at him";
        journey.TakePicture("ShedLook");
        journey.Step(90);
        journey.TakePicture("ShedFade");
        journey.Until(
            "the next level is there", [&] { return journey.GetScene().GetName() == "Level2"; }, 1200);
        journey.WaitFor("Tap to continue", 1500);
        journey.Press("Tap to continue");
        journey.WaitFor("Throw", 600);
        // Level2 is a copy of the test level, so the same path finds the portal there, and he must
        // have arrived within 1 of it.
        EXPECT_LT(Distance(journey.GetPosition(), journey.Find("course/portal").GetPosition()), 1);
        journey.TakePicture("ShedNextLevel");
    }

    // Everything is done before it is asked for, the player is caught, and the game is killed now and then: what is on
    // the disk at such a moment is all that the next run has.
    TEST(Quests, EndWhereverTheGameIsKilledAndWhateverWasDoneBefore)
    {
        const ShedContent content;
        // The process number keeps two test runs at the same time apart; the folder is emptied
        // first in case an earlier process had the same number.
        const auto folder = std::filesystem::temp_directory_path() / ("killed" + std::to_string(getpid()));
        std::filesystem::remove_all(folder);
        int moments = 0, apples = 0;
        // Copies the save folder while the game goes on, which leaves just what a kill at this
        // moment would leave. The copies are named 0, 1, 2 and so on, and moments ends as their
        // count. Here that is 4: one before the apple is given, then one after 1, 2 and 62 frames.
        const auto keepMoment = [&]
        {
            std::filesystem::copy(
                folder / "played", folder / std::to_string(moments++), std::filesystem::copy_options::recursive);
        };
        const auto isCompleted = [](PlayerJourney& journey, int quest)
        {
            auto& statuses = journey.Get<QuestStatusHolder>();
            return statuses.Contains(quest) && statuses.GetData(quest) == QuestStatus::Completed;
        };
        // The condition does the work as well: at each check it takes a reward that is on offer,
        // puts the player on a light that burns, and then asks whether all three quests are done.
        // So it can finish the chain from whatever point a save has reached.
        const auto finish = [&](PlayerJourney& journey)
        {
            journey.Until(
                "all quests are completed",
                [&]
                {
                    if (journey.Sees("Take it"))
                        journey.Press("Take it");
                    for (const char* place : {"shed/first", "shed/second", "shed/third"})
                        if (SceneObject& light = journey.Find(place); light.IsActiveSelf())
                            journey.Find("player").SetPosition(light.GetPosition());
                    return isCompleted(journey, 9001) && isCompleted(journey, 9002) && isCompleted(journey, 9003);
                },
                1500);
        };
        {
            // The block ends this game before the copies are played, so no two games run at once.
            PlayerJourney journey("TestScene", 1, folder / "played");
            apples = journey.Get<IApplesHolder>().GetGoldenApplesCount();
            // The door, the place on the stage and the apple are all dealt with before their
            // quests ask for them; the chain has to accept what is already done and not wait for
            // it to happen again.
            journey.Find("shed/door").Find<DoorBase>()->ForceUnlockAndOpen();
            journey.Find("player").SetPosition(journey.Find("stage").GetPosition() + Vector3{0, 0.3f, 0});
            journey.Step(30);
            keepMoment();
            Item& apple = journey.Get<IInventoryProvider>().CreateItem(ItemType::Apple);
            journey.Get<IInventoryProvider>().PlaceInInventory(apple, InventoryType::Belt);
            journey.Get<PlayerAction>().OnInventoryUpdate.Raise();
            for (const int frames : {1, 1, 60})
            {
                journey.Step(frames);
                keepMoment();
            }
            EXPECT_TRUE(isCompleted(journey, 9002)) << "he stood there already";
            journey.Get<RebornHandler>().Reload(); // caught for good, before he took his reward
            journey.WaitFor("Tap to continue", 1500);
            journey.Press("Tap to continue");
            journey.WaitFor("Throw", 600);
            finish(journey);
            // The count from before the first quest plus one reward of 25. The same sum is
            // expected after each copy below, whether the kill came before or after the payment.
            EXPECT_EQ(journey.Get<IApplesHolder>().GetGoldenApplesCount(), apples + 25) << "paid once";
        }
        for (int moment = 0; moment < moments; ++moment)
        {
            SCOPED_TRACE(moment);
            PlayerJourney journey("TestScene", 1, folder / std::to_string(moment));
            // A copy may hold the apple's quest as done or not, depending on its moment. Only what
            // is still open is done again, and the same goes for the place on the stage.
            if (!isCompleted(journey, 9001))
            {
                Item& apple = journey.Get<IInventoryProvider>().CreateItem(ItemType::Apple);
                journey.Get<IInventoryProvider>().PlaceInInventory(apple, InventoryType::Belt);
                journey.Get<PlayerAction>().OnInventoryUpdate.Raise();
            }
            if (!isCompleted(journey, 9002))
                journey.Find("player").SetPosition(journey.Find("stage").GetPosition() + Vector3{0, 0.3f, 0});
            journey.Step(10);
            finish(journey);
            EXPECT_EQ(journey.Get<IApplesHolder>().GetGoldenApplesCount(), apples + 25) << "paid once";
        }
        std::filesystem::remove_all(folder);
    }
}
