#include "engine/platform/Files.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/inventory/InventoryProvider.h"
#include "game/inventory/ItemsHolder.h"
#include "game/level/doors/DoorBase.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/quests/engine/QuestStatusHolder.h"
#include "game/quests/engine/QuestTaskStatusHolder.h"
#include "game/ui/framework/IWindowHandler.h"
#include "tests/ContentFolder.h"
#include "tests/journeys/PlayerJourney.h"

namespace
{
    // The quest's end leads into a level of the story; here the test level stands in for it.
    struct ShedContent : ContentFolder
    {
        ShedContent()
        {
            TakeGame();
            std::string level = Files::Read(path / "scenes/TestScene.json").text;
            const std::string music = "\"TestMusic\": {\"theme\": \"event:/Themes/VevoDozoVavarTheme\"}";
            level.replace(level.find(music), music.size(), "\"TriggerEnter\": {}"); // that level's banks have others
            Write("scenes/Level2.json", level);
        }
    };

    TEST(Quests, TheLightsLeadToTheShedAndOnToTheNextLevel)
    {
        const ShedContent content;
        PlayerJourney journey;
        auto& statuses = journey.Get<QuestStatusHolder>();
        statuses.SetData(9001, QuestStatus::Completed);
        statuses.SetData(9002, QuestStatus::Completed);
        journey.Get<QuestTaskStatusHolder>().SetData(9001, {{{TaskId::TestScene_Quest1_Task1, TaskStatus::Complete}}});
        journey.Find("quests").SetActive(false);
        journey.Find("quests").SetActive(true); // the chain runs from its start
        journey.WaitFor("Take it");
        journey.Press("Take it");
        journey.WaitUntilGone("Take it");
        Item& apple = journey.Get<IInventoryProvider>().CreateItem(ItemType::Apple);
        EXPECT_TRUE(journey.Get<IInventoryProvider>().PlaceInInventory(apple, InventoryType::Belt));

        journey.WaitFor("Go from light to light");
        for (const char* light : {"shed/first", "shed/second", "shed/third"})
        {
            SceneObject& place = journey.Find(light);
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
        EXPECT_LT(Distance(journey.GetPosition(), journey.Find("course/portal").GetPosition()), 1);
        journey.TakePicture("ShedNextLevel");
    }
}
