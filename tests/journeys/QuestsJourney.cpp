/*
 * Plays the first quests of TestScene over several runs of the game, then tries the help arrow and
 * the condition nodes of the graphs on their own. In the long test each block is one run: its
 * journey ends with the block, and the next one has only the saves folder to go on from. The arrow
 * is led by hints with priorities through its mediator, or given a target directly. The last test
 * builds a graph from JSON text and reads from Story() what its nodes have told since the last
 * reading.
 */
#include "engine/graph/Graph.h"
#include "engine/input/Input.h"
#include "game/data/records/ApplesHolder.h"
#include "game/inventory/ItemType.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/items/QuestObject.h"
#include "game/level/props/BrokenGlass.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/PlayerRaycaster.h"
#include "game/player/effects/HelpArrow.h"
#include "game/player/effects/HelpArrowMediator.h"
#include "game/quests/engine/ConditionHubHolder.h"
#include "game/quests/engine/QuestHintHolder.h"
#include "game/quests/engine/QuestStatusHolder.h"
#include "game/quests/engine/QuestTaskStatusHolder.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "tests/Story.h"
#include "tests/journeys/PlayerJourney.h"

namespace
{
    constexpr int appleQuest = 9001, stageQuest = 9002;

    // Scene and seed are the same for each run, so what differs between two runs comes from the
    // saves.
    struct QuestsJourney : PlayerJourney
    {
        explicit QuestsJourney(const std::filesystem::path& saves)
            : PlayerJourney("TestScene", 1, saves)
        {
        }
        // A quest the holder doesn't know yet counts as None, so this may be asked before the
        // quest has begun. GetTask has no such check.
        QuestStatus GetStatus(int quest)
        {
            auto& statuses = Get<QuestStatusHolder>();
            return statuses.Contains(quest) ? statuses.GetData(quest) : QuestStatus::None;
        }
        TaskStatus GetTask(int quest, TaskId task) { return Get<QuestTaskStatusHolder>().GetData(quest, task); }
        int GetApples() { return Get<IApplesHolder>().GetGoldenApplesCount(); }
        Transform* GetArrowTarget() { return Get<PlayerControllerNew>().HelpArrow()->GetTarget(); }
        // Take works from where the player stands, so he is first put within reach of the apple.
        // If the apple is moved in the scene, this place has to move with it.
        void TakeApple()
        {
            Find("player").SetPosition({-13.4f, 0, -10.2f});
            Take(Get<ItemsReferencesMediator>().FindReferenceInScene(ItemType::Apple)->GetObject());
        }
    };

    TEST(Quests, AnAppleThenTheStageAndTheGameMayEndAtEachStep)
    {
        // The process number keeps test runs side by side out of each other's saves. The folder is
        // emptied first, since an old one would start the first run in the middle of the story.
        const std::filesystem::path saves
            = std::filesystem::temp_directory_path() / ("quests" + std::to_string(getpid()));
        std::filesystem::remove_all(saves);
        // Stands outside the blocks, as the number from the first run is compared with those of
        // the later ones.
        int apples = 0;
        {
            QuestsJourney journey(saves);
            journey.WaitFor("Take an apple along");
            journey.TakePicture("QuestsApple");
            EXPECT_EQ(journey.GetStatus(appleQuest), QuestStatus::Accepted);
            EXPECT_EQ(journey.GetTask(appleQuest, TaskId::TestScene_Quest1_Task1), TaskStatus::Active);
            // The first quest shows no arrow. It appears with the second, which leads to the
            // stage.
            EXPECT_EQ(journey.GetArrowTarget(), nullptr);
            apples = journey.GetApples();
            journey.Step(3);
        }
        {
            QuestsJourney journey(saves);
            journey.WaitFor("Take an apple along");
            journey.TakeApple();
            journey.WaitFor("Follow the arrow to the stage");
            EXPECT_EQ(journey.GetStatus(appleQuest), QuestStatus::Completed);
            EXPECT_TRUE(journey.Get<ConditionHubHolder>().GetData(appleQuest, "hasApple"));
            EXPECT_EQ(journey.GetArrowTarget(), &journey.Find("stage"));
            journey.Step(3);
        }
        {
            QuestsJourney journey(saves);
            journey.WaitFor("Follow the arrow to the stage");
            // The apple was taken in the run before, so it can only have come from the saves.
            EXPECT_TRUE(journey.Get<ItemsHolder>().CanTakeFromInventory(ItemType::Apple));
            EXPECT_EQ(journey.GetTask(stageQuest, TaskId::TestScene_Quest2_Task1), TaskStatus::Active);
            journey.Find("player").SetPosition({8, 0, -9});
            journey.LookAt(journey.Find("stage").GetPosition() + Vector3{0, 0.6f, 0});
            journey.TakePicture("QuestsArrow");
            // Coming within 1.3 of the stage is enough, instead of the usual 0.3. Getting there
            // ends the quest, and its reward window opens without a press.
            journey.WalkTo(journey.Find("stage").GetPosition(), 1.3f);
            journey.WaitFor("Take it");
            journey.Step(30);
            journey.TakePicture("QuestsReward");
            EXPECT_EQ(journey.GetArrowTarget(), &journey.Find("shed/door")) << "the next quest has begun";
            EXPECT_EQ(journey.GetApples(), apples) << "paid when the window closes";
            journey.Step(3);
        }
        // The first round shows that the 25 apples were saved, the second that they aren't paid
        // again: that would make apples + 50.
        for (int run = 0; run < 2; ++run) // leaving the game closed the window, which paid
        {
            QuestsJourney journey(saves);
            journey.Step(60);
            EXPECT_EQ(journey.GetApples(), apples + 25);
            EXPECT_EQ(journey.GetStatus(stageQuest), QuestStatus::Completed);
            EXPECT_FALSE(journey.game.GetContainer().Resolve<IWindowHandler>().IsOpen(WindowType::QuestRewardWindow));
        }
        std::filesystem::remove_all(saves);
    }

    TEST(Quests, TheArrowPointsAtWhatMattersMost)
    {
        PlayerJourney journey;
        auto& arrows = journey.Get<HelpArrowMediator>();
        HelpArrow& arrow = *journey.Get<PlayerControllerNew>().HelpArrow();
        SceneObject &box = journey.Find("hands/box"), &vase = journey.Find("hands/vase"), &door = journey.Find("door1");
        // Box and vase share priority 1 and the door has 5, so the door wins. When it is hidden
        // the vase comes next, as it was shown after the box.
        arrows.ShowArrowHint(box, 1);
        arrows.ShowArrowHint(vase, 1);
        arrows.ShowArrowHint(door, 5);
        EXPECT_EQ(arrow.GetTarget(), &door);
        arrows.HideArrowHint(door);
        // Hiding a hint that is no longer there must not take away another one.
        arrows.HideArrowHint(door); // once too often
        EXPECT_EQ(arrow.GetTarget(), &vase) << "the latest of the same priority";
        // The object is destroyed before its hint is hidden: the mediator has to manage with a
        // target that is already gone, and fall back to the box.
        vase.Destroy();
        arrows.HideArrowHint(vase);
        EXPECT_EQ(arrow.GetTarget(), &box);
        arrows.HideArrowHint(box);
        EXPECT_EQ(arrow.GetTarget(), nullptr);
        EXPECT_FALSE(arrow.GetObject().IsActiveSelf());
    }

    TEST(Quests, TheArrowGoesWhileThePlayerIsCaught)
    {
        PlayerJourney journey;
        auto& player = journey.Get<PlayerControllerNew>();
        HelpArrow& arrow = *player.HelpArrow();
        arrow.SetTarget(&journey.Find("door1"));
        player.Catch();
        journey.Step(2);
        // The arrow is hidden by a scale of zero, and it keeps its target. So UnCatch brings it
        // back without anyone setting the target again.
        EXPECT_EQ(arrow.GetTransform().GetLocalScale(), Vector3::zero);
        player.UnCatch();
        journey.Step(2);
        EXPECT_GT(arrow.GetTransform().GetLocalScale().x, 0);
    }

    TEST(Quests, TheArrowIsNeverSeenEndOn)
    {
        PlayerJourney journey;
        SceneObject& goal = journey.GetScene().Add("Goal");
        HelpArrow& arrow = *journey.Get<PlayerControllerNew>().HelpArrow();
        arrow.SetTarget(&goal);
        const Transform& eyes = journey.Eyes();
        // Places as the eyes see them, x to the side and z ahead: far and near in front, to both
        // sides, behind, and almost under the feet.
        for (const Vector3 place :
            {Vector3{0, -1.5f, 20}, {0, 0, 4}, {6, -1, 6}, {-9, 0, 0}, {4, 0, -8}, {0, -1.5f, 0.7f}})
        {
            // Turned from the eyes' space into the world's, so the test doesn't depend on where
            // the player stands or looks.
            goal.SetPosition(eyes.TransformPoint(place));
            journey.Step(2);
            const Vector3 sight = (arrow.GetTransform().GetPosition() - eyes.GetPosition()).Normalized();
            const Vector3 shown = eyes.InverseTransformDirection(arrow.GetTransform().GetForward());
            // Both are unit vectors, so the product is the cosine of the angle between them. Below
            // 0.75 means that the arrow is at least about 41 degrees off the line of sight,
            // whichever end is nearer.
            EXPECT_LT(std::abs(Dot(arrow.GetTransform().GetForward(), sight)), 0.75f) << place.x << " " << place.z;
            // The signs have to agree: for the place at x = -9 the arrow may not point right. With
            // x = 0 the product is 0, and either side will do.
            EXPECT_GE(shown.x * place.x, 0) << "to the goal's side";
            // Holds for the places with z of 20, 4 and 6. Beside, behind and underfoot no upward
            // direction is asked for.
            if (place.z > 3)
                EXPECT_GT(shown.y, 0) << "ahead is up";
        }
    }

    TEST(Quests, ConditionsHearTheRunningGame)
    {
        PlayerJourney journey;
        // The story is shared by the tests, so words left by an earlier one would spoil the first
        // comparison.
        story.clear();
        std::string nodes, flows;
        // Adds a hub with one condition and a teller for each outcome. For "Glass" the flows are
        // start > Glass, Glass.True > GlassYes and Glass.False > GlassNo, which tell "Glass" or
        // "noGlass". The nodes may begin with a comma because the start node stands before them,
        // while the first flow must not.
        const auto watch = [&](const std::string& name, const std::string& condition)
        {
            nodes += ", \"" + name + "\": {\"ConditionHubNode\": {\"conditionEntities\": [\"it\"], \"it\": {"
                + condition + "}}}, \"" + name + "Yes\": {\"StoryNode\": {\"text\": \"" + name + "\"}}, \"" + name
                + "No\": {\"StoryNode\": {\"text\": \"no" + name + "\"}}";
            flows += (flows.empty() ? "\"start > " : ", \"start > ") + name + "\", \"" + name + ".True > " + name
                + "Yes\", \"" + name + ".False > " + name + "No\"";
        };
        watch("Glass", R"("IsGlassBrokenConditionNode": {"target": "$pane"})");
        watch("Window", R"("IsWindowOpenConditionNode": {"windowType": "PopupText"})");
        watch("Pumpkin", R"("BackpackItemInSceneConditionNode": {"itemType": "Pumpkin"})");
        watch("Held", R"("HasQuestWorldItemInHandsConditionNode": {"type": "Box"})");
        watch("Walk", R"("InputAxisChangedConditionNode": {"axis": "Vertical"})");
        // This hub gets its condition over a value link instead of holding it. It has no False
        // branch, so it is silent at the start and tells only when the wait of 0.1 seconds is
        // over.
        nodes
            += R"(, "trigger": {"CustomTriggerConditionNode": {}}, "Trigger": {"ConditionHubNode": {"conditionEntities": ["it"]}},
            "TriggerYes": {"StoryNode": {"text": "Trigger"}}, "late": {"WaitNode": {"Seconds": 0.1}})";
        GraphAsset asset;
        JsonReading reading;
        reading.isStrict = true;
        asset.document
            = JsonDocument::Parse("{\"variables\": {\"pane\": null}, \"nodes\": {\"start\": {\"GraphStartNode\": {}}"
                    + nodes + "}, \"flows\": [" + flows
                    + R"(, "start > Trigger", "Trigger.True > TriggerYes", "start > late > trigger"],
            "values": ["trigger > Trigger.it"]})",
                reading);
        GraphVariables variables;
        // Fills the variable that the document leaves null, and to which "$pane" in the glass
        // condition refers. It has to be set before the graph starts.
        variables.Set("pane", Ref<SceneObject>(journey.Find("hands/pane")));
        Graph graph(asset, reading, &variables);
        // Looked at only now, because building the graph goes on with the same reading and may add
        // problems of its own.
        EXPECT_EQ(reading.problems, std::vector<std::string>());
        graph.Start(journey.GetScene().GetContainer());
        // Each hub tells its state at once on Start, in the order of the flows. A pumpkin already
        // lies in the scene, so that one begins with True.
        EXPECT_EQ(Story(), "noGlass noWindow Pumpkin noHeld noWalk");
        journey.Step(10);
        EXPECT_EQ(Story(), "Trigger");
        journey.Find("hands/pane").Find<BrokenGlass>()->Break();
        // No frame is stepped before this, so the graph has to hear the breaking within the call
        // itself.
        EXPECT_EQ(Story(), "Glass");
        journey.game.GetContainer().Resolve<IWindowHandler>().OpenWindow(WindowType::PopupText, std::string("Hello"));
        journey.Step(5);
        EXPECT_EQ(Story(), "Window");
        // The box only counts as a quest item with this component, so it is added before he takes
        // it.
        journey.Find("hands/box").Add<QuestObject>().QuestObjectType = QuestObjectType::Box;
        journey.Take(journey.Find("hands/box"));
        EXPECT_EQ(Story(), "Held");
        journey.Hold("Throw", 30);
        journey.Step(60);
        EXPECT_EQ(Story(), "noHeld");
        Input::Key("W", true);
        journey.Step(3);
        Input::Key("W", false);
        EXPECT_EQ(Story(), "Walk");
        graph.Stop();
    }
}
