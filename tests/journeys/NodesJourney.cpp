/*
 * Runs the nodes of quest graphs in the test level and compares what leaves them with what is
 * expected, told as words in a shared story. NodesJourney prepares the level, a fake mini-game and
 * a view; Run puts one node into a graph whose outputs tell their names, and Enter sends a flow
 * into it. The first two tests go through the tables of examples, one by one and then all together
 * in random order. The other two write graphs of several nodes with NodeFaults::Play and fire
 * single ports. Story hands out only what was told since it was last asked.
 */
#include "engine/graph/Graph.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/scene/Template.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/constants/Const.h"
#include "game/data/records/GlobalDataHolder.h"
#include "game/inventory/ItemType.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/level/IViewWorker.h"
#include "game/level/MinigamesMediator.h"
#include "game/level/doors/DoorBase.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/minigames/IMinigameFacade.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/TriggerRelays.h"
#include "game/quests/engine/QuestHelper.h"
#include "game/quests/engine/TaskId.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/framework/WindowType.h"
#include "tests/Story.h"
#include "tests/game/quests/NodeExamples.h"
#include "tests/journeys/PlayerJourney.h"

#include <random>

namespace
{
    // Does nothing when told to work; it is there so that a node looking for an IViewWorker on the
    // test's things finds one.
    struct TestWorker : Component, IViewWorker
    {
        void StartWork() override {}
        void StopWork() override {}
    };
    REGISTER_COMPONENT(TestWorker)
    struct TestStay : Component, ITriggerStay
    {
    };
    REGISTER_COMPONENT(TestStay)

    // Refuses, or runs until the test ends it.
    struct TestGame : Implements<IMinigameFacade>
    {
        FacadeMinigame Type() const override { return FacadeMinigame::Lever; }
        // Nothing in here ever ends a game: a test raises EndGameEvent itself. While isWilling is
        // false the start answers false, which a node has to treat as a refusal.
        Task<bool> StartGame() override { co_return isWilling; }
        bool isWilling = false;
    };

    // The test level, with nodes in graphs of their own. What leaves a node is told in the story.
    struct NodesJourney : PlayerJourney
    {
        explicit NodesJourney(std::uint64_t seed = 1)
            : PlayerJourney("TestScene", seed)
        {
            Step(60);
            // He is active, so nodes can work with him, but takes no notice of the player. A catch
            // would start the level again and the graphs would be lost.
            GetRidazizu().SetIgnorePlayer(true);
            GetRidazizu().SetActiveAi(true);
            // Bound before a graph exists, so nodes that ask for a mini-game facade get the fake
            // one.
            GetScene().GetContainer().Bind<IMinigameFacade>().Instance(minigame);
            Template template_;
            JsonReading reading;
            Records::ReadText(nodeThings, reading, [&](const JsonIn& in) { template_.Read(in); });
            things = &template_.Instantiate(GetScene());
            things->Add<TestStay>();
            things->Add<TestWorker>();
            NewView();
            // What the level told and logged while starting is thrown away, so the first
            // comparison begins with nothing.
            story.clear();
            Log::TakeProblems();
        }
        // The story and the log outlive the journey; what is left in them would show up in the
        // next test.
        ~NodesJourney() override
        {
            story.clear();
            Log::TakeProblems();
        }
        Ridazizu& GetRidazizu() { return *Get<NpcLevelSpawner>().Ridazizu(); }
        void NewView()
        {
            const auto popping = Get<ViewPool>().Pop("Pumpkin", {-3, 1, 12}, {}, {}, {});
            // Popping may take several frames, and its outcome can be read only when it is done.
            Until("the view is there", [&] { return popping.IsDone(); });
            view = *popping.GetOutcome()->value;
        }

        // The node's outputs lead to nodes that tell their names.
        static std::shared_ptr<GraphAsset> Write(const std::string& name, const std::string& settings)
        {
            // Used twice: first for the bare node, to learn from a sample graph which outputs it
            // has, then with an end node and a flow for each of them.
            const auto read = [&](const std::string& nodes, const std::string& flows)
            {
                auto asset = std::make_shared<GraphAsset>();
                asset->name = name;
                JsonReading reading;
                asset->document = JsonDocument::Parse("{\"nodes\": {\"it\": {\"" + name + "\": {" + settings + "}}"
                        + nodes + "}, \"flows\": [" + flows + "]}",
                    reading);
                EXPECT_EQ(reading.problems, std::vector<std::string>());
                return asset;
            };
            JsonReading reading; // the level's objects are unknown here
            const Graph sample(*read("", ""), reading);
            std::string nodes, flows;
            int count = 0;
            // For outputs Win and Lose this adds the nodes end1 and end2, which tell "Win" and
            // "Lose", and the flows "it.Win > end1" and "it.Lose > end2". Ports that are no flow
            // outputs are passed over.
            for (const GraphPort* port : sample.FindNode("it")->GetPorts())
                if (dynamic_cast<const FlowOut*>(port) != nullptr)
                {
                    const std::string end = "end" + std::to_string(++count);
                    // An output whose id is only blanks is told as "_", as a blank could not be
                    // seen in the story. The flow keeps the id as it is: for " " it reads "it.  >
                    // end1".
                    const bool isNamed = port->id.find_first_not_of(' ') != std::string::npos;
                    nodes += ", \"" + end + "\": {\"StoryNode\": {\"text\": \"" + (isNamed ? port->id : "_") + "\"}}";
                    flows += (count == 1 ? "\"it." : ", \"it.") + port->id + " > " + end + "\"";
                }
            return read(nodes, flows);
        }
        GraphRunner& Run(const std::string& name, const std::string& settings)
        {
            auto& runner = GetScene().Add(name).Add<GraphRunner>();
            // Set before the graph, so that a node which reads them as soon as it starts finds
            // them filled.
            runner.variables.Set("things", Ref<SceneObject>(*things));
            runner.variables.Set("minigame", Ref<IMinigameDataProvider>(minigameData));
            runner.variables.Set("view", view);
            runner.SetGraph(Write(name, settings));
            Step();
            return runner;
        }
        // Empty if the runner has no graph or the node has no way in, so callers that draw one
        // must check first. They fetch the list anew for each use and don't keep it over a
        // Restart.
        static std::vector<const FlowIn*> GetIns(const GraphRunner& runner)
        {
            std::vector<const FlowIn*> ins;
            if (const Graph* graph = runner.GetGraph())
                for (const GraphPort* port : graph->FindNode("it")->GetPorts())
                    if (const auto* in = dynamic_cast<const FlowIn*>(port))
                        ins.push_back(in);
            return ins;
        }
        static void Enter(const FlowIn& in)
        {
            Flow flow;
            // The quest and its task travel with the flow for nodes that ask it for them; each
            // entry carries the same two.
            flow.Set(QuestSystem::Const::QuestId, 9001);
            flow.Set(Const::FlowParamQuestTaskId, TaskId::TestScene_Quest1_Task1);
            Log::Guard([&] { in.Guard([&] { in.handler(flow); }); });
        }

        // Members of this class are gone before its base is. A graph that would still watch the
        // mini-game then has to be destroyed earlier by the test.
        TestGame minigame;
        MinigameData minigameData;
        SceneObject* things = nullptr;
        // Empty once the view's object has been destroyed, so test it before use and call NewView
        // for another.
        Ref<View> view;
    };

    // Gives each example a graph of its own and enters all its inputs in turn, then does the same
    // for nodes that give a value instead of a flow. One journey serves them all, so each round
    // has to clear away what it made.
    TEST(Nodes, EachOneRunsAsItIsWritten)
    {
        NodesJourney journey;
        for (const NodeExample& example : nodeExamples)
        {
            SCOPED_TRACE(example.node);
            // The example before may have destroyed the view, and Run copies it into the graph's
            // variables.
            if (!journey.view)
                journey.NewView();
            GraphRunner& runner = journey.Run(example.node, example.settings);
            for (const FlowIn* in : journey.GetIns(runner))
                NodesJourney::Enter(*in);
            std::string told = Story();
            // Steps until as much has been told as is expected, or 1200 frames are over. For "A
            // B", three characters, an "A" alone goes on waiting and the "B" ends it. The words
            // themselves are compared only afterwards.
            for (int frames = 0; frames < 1200 && told.size() < std::string(example.story).size(); ++frames)
            {
                journey.Step();
                // Pieces from different frames are joined with a blank, just as Story joins words
                // within one, so the result doesn't depend on the frame in which a word came.
                if (const std::string more = Story(); !more.empty())
                    told += (told.empty() ? "" : " ") + more;
            }
            EXPECT_EQ(told, example.story);
            // The graph goes first, so that it can't tell anything into the next example's story.
            // A screen blocker the example left open would stand in the way of the next one.
            runner.GetObject().Destroy();
            journey.game.GetContainer().Resolve<IWindowHandler>().CloseWindow(WindowType::ScreenBlocker);
            journey.Step(2);
        }
        for (const ValueExample& example : valueExamples)
        {
            SCOPED_TRACE(example.node);
            GraphRunner& runner = journey.Run(example.node, example.settings);
            const ValueOutBase* answer = nullptr;
            // If a port of another kind has the same id, the cast gives null and the search goes
            // on to the next one.
            for (const GraphPort* port : runner.GetGraph()->FindNode("it")->GetPorts())
                if (port->id == example.port && answer == nullptr)
                    answer = dynamic_cast<const ValueOutBase*>(port);
            ASSERT_NE(answer, nullptr);
            const std::string text = answer->Read().ToText();
            // A "?" asks only that the value can be read; its text is not compared.
            if (std::string(example.answer) != "?")
                EXPECT_EQ(text, example.answer);
            runner.GetObject().Destroy();
        }
    }

    // All nodes at once, entered in any order: again while they wait, with their targets gone, with their graphs
    // stopped.
    TEST(Nodes, NoneStallsDoublesOrLocksWhateverHappens)
    {
        // Seeds the level as well as the generator below, so the draws made here are the same in
        // each run.
        const std::uint64_t seed = 7;
        NodesJourney journey(seed);
        struct Running
        {
            const NodeExample* example;
            GraphRunner* runner;
        };
        std::vector<Running> all;
        // Unlike in the first test all graphs live at once, so they share the player, Ridazizu,
        // the things and the view and can get in each other's way.
        for (const NodeExample& example : nodeExamples)
            all.push_back({&example, &journey.Run(example.node, example.settings)});
        std::mt19937 random(seed);
        // The count must not be 0, as it divides; hence the check for inputs below.
        const auto draw = [&](std::size_t count) { return std::size_t(random() % count); };
        for (int round = 0; round < 600; ++round)
        {
            Running& chosen = all[draw(all.size())];
            const auto ins = journey.GetIns(*chosen.runner);
            if (!ins.empty())
                NodesJourney::Enter(*ins[draw(ins.size())]);
            // One draw in twelve restarts the graph, one destroys the view and one brings a new
            // view. The other nine let 0 to 3 frames pass, so several flows may enter within the
            // same frame.
            switch (draw(12))
            {
                case 0:
                    chosen.runner->Restart();
                    break;
                case 1:
                    if (journey.view)
                        journey.view->GetObject().Destroy();
                    break;
                case 2:
                    journey.NewView();
                    // Each graph holds its own copy of the variable, so a new view has to be put
                    // into every one.
                    for (Running& each : all)
                        each.runner->variables.Set("view", journey.view);
                    break;
                default:
                    journey.Step(int(draw(4)));
            }
        }
        journey.GetRidazizu().SetIgnorePlayer(true); // a caught player's level starts again, without these graphs
        // Gives everything that still waits time to finish. Whatever was told up to then is
        // dropped, because only the entries that follow are judged.
        journey.Step(60 * 12);
        story.clear();
        // Whoever has waited is done: each node still answers each flow once.
        for (Running& each : all)
            if (!each.example->isLasting)
            {
                SCOPED_TRACE(each.example->node);
                // Set again for each node, as the one before may have changed it.
                journey.GetRidazizu().SetIgnorePlayer(true);
                for (const FlowIn* in : journey.GetIns(*each.runner))
                    NodesJourney::Enter(*in);
                std::string told = Story();
                for (int frames = 0; frames < 600 && told.size() < std::string(each.example->story).size(); ++frames)
                {
                    journey.Step();
                    if (const std::string more = Story(); !more.empty())
                        told += (told.empty() ? "" : " ") + more;
                }
                EXPECT_EQ(told, each.example->story);
            }
        // Once the graphs are gone and 60 steps have passed, nothing is left that could rightly
        // hold the player, so his control must be free again.
        for (Running& each : all)
            each.runner->GetObject().Destroy();
        journey.Step(60);
        EXPECT_FALSE(journey.Get<PlayerStateHolder>().HasState(PlayerState::IsControlDisabled));
        std::map<std::string, int> uids;
        // Each uid starts at 0, so its first sighting makes 1 and a second one makes 2, which
        // fails. An item can have several uids, and each is counted by itself.
        for (const auto& item : journey.Get<ItemsHolder>().Items())
            for (const std::string& uid : item->UId())
                EXPECT_EQ(++uids[uid], 1) << "an item has doubled";
        std::map<std::string, int> objects;
        // The same count for what lies in the scene. Objects without a Uid are left out, as they
        // would all be counted as one.
        for (const BackpackItem* object : journey.GetScene().FindAll<BackpackItem>())
            if (!object->Uid.empty())
                EXPECT_EQ(++objects[object->Uid], 1) << object->GetObject().name << " lies there twice";
    }

    // For graphs of several nodes with flows of their own, where NodesJourney puts just one node
    // in the middle. A test builds one with Play, fires a port by its name and reads the story.
    struct NodeFaults : NodesJourney
    {
        // Nodes and flows as in a file; "A" to "D" are nodes that tell their names.
        GraphRunner& Play(std::string nodes, const std::string& flows)
        {
            // Added to each graph, whether its flows use them or not, so a test must not give
            // these names to nodes of its own. Each begins with a comma, so at least one other
            // node has to stand before them.
            for (const char* word : {"A", "B", "C", "D"})
                nodes += std::string(", \"") + word + "\": {\"StoryNode\": {\"text\": \"" + word + "\"}}";
            auto asset = std::make_shared<GraphAsset>();
            JsonReading reading;
            asset->document = JsonDocument::Parse("{\"nodes\": {" + nodes + "}, \"flows\": [" + flows + "]}", reading);
            // A slip in the written graph shows up here and not later as a word missing from the
            // story.
            EXPECT_EQ(reading.problems, std::vector<std::string>());
            auto& runner = GetScene().Add("Graph").Add<GraphRunner>();
            runner.SetGraph(asset);
            Step();
            return runner;
        }
        // The port's id must match exactly, even if it is only a blank. A port that isn't there
        // fails the test, so a misspelt name can't pass for a node that keeps silent.
        void Fire(GraphRunner& runner, const std::string& node, const std::string& port = "In")
        {
            for (const GraphPort* each : runner.GetGraph()->FindNode(node)->GetPorts())
                if (const auto* in = dynamic_cast<const FlowIn*>(each); in != nullptr && in->id == port)
                    return Enter(*in);
            FAIL() << node << " has no " << port;
        }
        bool IsLocked() { return Get<PlayerStateHolder>().HasState(PlayerState::IsControlDisabled); }
    };

    TEST(Nodes, EachFlowGoesOnOnceHoweverManyWait)
    {
        NodeFaults journey;
        auto& windows = journey.game.GetContainer().Resolve<IWindowHandler>();

        // This graph starts by itself. The door is unlocked by the very flow that "Start Locked"
        // has sent out, so the lock opens while that flow is still running, and the node must
        // notice it all the same.
        journey.Play(R"("lock": {"OnLockOpenedNode": {"Lock": "shed/padlock"}},
            "open": {"UnlockDoorNode": {"Target": "shed/door", "Open": true}})",
            R"("lock.Start Locked > A > open", "lock.Unlocked > B", "lock.StartUnlocked > C")");
        EXPECT_EQ(Story(), "A B") << "a lock that the flow itself opens";

        GraphRunner& game = journey.Play(R"("play": {"StartFacadeMinigameNode": {"Type": "Lever"}})",
            R"("play.Win > A", "play.Lose > B", "play.Close > C")");
        // The fake game still refuses here. The refusal has to come out as Close, and only after
        // the call has returned.
        journey.Fire(game, "play");
        EXPECT_EQ(Story(), "") << "not within the call: the graph may try again at once";
        journey.Step(2);
        EXPECT_EQ(Story(), "C");
        journey.minigame.isWilling = true;
        journey.Fire(game, "play");
        journey.Step(2);
        // Raised twice on purpose: the node must have stopped listening after the first, or the
        // story would read "B B".
        journey.minigame.EndGameEvent.Raise(EndGameReason::Lose);
        journey.minigame.EndGameEvent.Raise(EndGameReason::Lose);
        EXPECT_EQ(Story(), "B") << "one outcome a game";
        GraphRunner& won = journey.Play(R"("hub": {"ConditionHubNode": {"conditionEntities": ["won"],
            "won": {"IsMingameCompletedConditionNode": {"minigame": "Lever"}}}})",
            R"("hub.True > A", "hub.False > B")");
        journey.Fire(won, "hub");
        // Closing a game is not winning it: "A" comes only with the Win, and "B" is told just
        // once.
        journey.minigame.EndGameEvent.Raise(EndGameReason::Close);
        journey.minigame.EndGameEvent.Raise(EndGameReason::Win);
        EXPECT_EQ(Story(), "B A");
        won.GetObject().Destroy(); // it watches a game of this test

        GraphRunner& lights
            = journey.Play(R"("lights": {"CheckpointListNode": {"Checkpoints": ["shed/first", "shed/second"]}})",
                R"("lights.On Checkpoint Reached > A > lights.Stop")");
        // The flow runs from the first light through A back into Stop, so the node is stopped
        // while it is still reporting that light.
        journey.Fire(lights, "lights");
        SceneObject &first = journey.Find("shed/first"), &second = journey.Find("shed/second");
        EXPECT_TRUE(first.IsActiveSelf());
        journey.Find("player").SetPosition(first.GetPosition());
        journey.Until("the first light is reached", [&] { return !first.IsActiveSelf(); });
        EXPECT_FALSE(second.IsActiveSelf()) << "stopped by what the first one fired";
        EXPECT_EQ(Story(), "A");

        GraphRunner& wait
            = journey.Play(R"("wait": {"WaitForWindowToCloseNode": {"WindowType": "PopupText"}})", R"("wait > A")");
        // The window has to be open before the flows enter, or there would be no closing for them
        // to wait for.
        windows.OpenWindow(WindowType::PopupText, std::string("Hello"));
        journey.Until("the text is there", [&] { return windows.IsOpen(WindowType::PopupText); });
        journey.Fire(wait, "wait");
        journey.Fire(wait, "wait");
        EXPECT_EQ(Story(), "");
        windows.CloseWindow(WindowType::PopupText);
        // Two flows have entered and one closing lets both go on, each exactly once.
        EXPECT_EQ(Story(), "A A");

        GraphRunner& cinematic
            = journey.Play(R"("play": {"PlayCinematicNode": {"Cinematic Template": "ShedCinematic"}})",
                R"("play.Ending > A", "play.Out > B")");
        // Both flows enter at once, but each 90 steps may tell only one "A B". If the two played
        // together, the first check would find four words; if the second were lost, the last check
        // would find none.
        journey.Fire(cinematic, "play");
        journey.Fire(cinematic, "play");
        journey.Step(90);
        EXPECT_EQ(Story(), "A B") << "the second flow waits its turn";
        journey.Step(90);
        EXPECT_EQ(Story(), "A B");

        // None of the three nodes can play this template. Each must still let its flow go on, in
        // the order in which they are fired.
        GraphRunner& broken = journey.Play(R"("one": {"PlayCinematicNode": {"Cinematic Template": "Slab"}},
            "two": {"PlayCinematicSequenceNode": {"Cinematic Template": ["Slab"]}},
            "three": {"PlayCutSceneNode": {"CutScene Template": "Slab"}})",
            R"("one.Out > A", "two.Out > B", "three > C")");
        for (const char* node : {"one", "two", "three"})
            journey.Fire(broken, node);
        journey.Step(2);
        EXPECT_EQ(Story(), "A B C") << "what can't play holds nobody up";
    }

    // Checks that whoever takes the player's control also gives it back, even if a graph stops
    // halfway, and that flows which need his hands wait until these are free. The parts share one
    // level, so each has to leave him as the next one needs him.
    TEST(Nodes, ThePlayerIsGivenBackAndHisHandsAreWaitedFor)
    {
        NodeFaults journey;
        auto& state = journey.Get<PlayerStateHolder>();
        GraphRunner& look = journey.Play(R"("one": {"PlayerLookAtNode": {"Target": "stage"}},
            "two": {"PlayerLookAtNode": {"Target": "hands/box"}})",
            R"("one > A", "two > B")");
        journey.Fire(look, "one");
        journey.Step(5);
        EXPECT_TRUE(journey.IsLocked());
        // The second look begins while the first still holds him. Both flows must go on, and the
        // lock must not outlast them.
        journey.Fire(look, "two");
        journey.Until("both have gone on", [&] { return story.size() == 2; });
        EXPECT_EQ(Story(), "A B");
        EXPECT_FALSE(journey.IsLocked());
        // Measured from his eyes, because that is where his look starts.
        const Vector3 way = journey.Find("hands/box").GetPosition() - journey.Eyes().GetPosition();
        journey.Step(30);
        EXPECT_LT(Angle(journey.Eyes().GetForward(), way), 2) << "the last look counts, and stays";

        journey.Fire(look, "one");
        journey.Step(5);
        // Stopped in the middle of a look, which therefore never comes to its own end; the lock
        // has to be taken back by the stopping itself.
        look.Restart();
        EXPECT_FALSE(journey.IsLocked()) << "the graph has stopped";
        journey.Fire(look, "one");
        journey.Step(5);
        // Two things hold him now, the look and the catch. Destroying the graph may take away only
        // the look's hold, and UnCatch must then leave none.
        journey.Get<PlayerControllerNew>().Catch();
        look.GetObject().Destroy();
        EXPECT_TRUE(journey.IsLocked()) << "he was caught meanwhile";
        journey.Get<PlayerControllerNew>().UnCatch();
        EXPECT_FALSE(journey.IsLocked());
        // Looks that were broken off may have told something that doesn't belong to the next part.
        story.clear();

        GraphRunner& door
            = journey.Play(R"("open": {"SetDoorOpenStateNode": {"Target": "shed/door", "Is Opened": true}},
            "close": {"SetDoorOpenStateNode": {"Target": "shed/door", "Is Opened": false}},
            "unlock": {"UnlockDoorNode": {"Target": "shed/door"}})",
                R"("unlock > open > A", "close > B")");
        journey.Fire(door, "unlock");
        // Fired while the door may still be opening. Both flows have to go on, and the later order
        // decides how the door stands in the end.
        journey.Fire(door, "close");
        journey.Step(150);
        EXPECT_EQ(Story(), "A B");
        EXPECT_FALSE(journey.Find("shed/door").Find<DoorBase>()->IsOpened()) << "told to open, then to close";

        GraphRunner& hands
            = journey.Play(R"("give": {"AddBackpackItem": {"inventoryType": "Belt", "itemType": "Apple", "amount": 1}},
            "hold": {"PlaceItemInHandsNode": {"Item Type": "Apple"}})",
                R"("give > hold > A")");
        // Set by hand in place of a real swipe. The flow must neither go on nor get lost
        // meanwhile: nothing is told for 20 steps, and "A" follows once the state is cleared.
        state.SetState(PlayerState::IsSwipingItem, true);
        journey.Fire(hands, "give", " ");
        journey.Step(20);
        EXPECT_EQ(Story(), "") << "his hands are busy";
        state.SetState(PlayerState::IsSwipingItem, false);
        journey.Until("he holds it", [&] { return !story.empty(); });
        // An ASSERT, as the next check reaches through this pointer.
        ASSERT_NE(journey.Get<PlayerInteractSystem>().ItemInHands(), nullptr);
        EXPECT_EQ(
            journey.Get<PlayerInteractSystem>().ItemInHands()->Find<BackpackItem>()->GetItemType(), ItemType::Apple);
        story.clear();

        GraphRunner& carry = journey.Play(R"("reach": {"CarryInteractAnimation": {"Type carry anim": "Magnet"}})",
            R"("reach.Out > A", "reach.MiddleAnimation > B")");
        journey.Fire(carry, "reach");
        journey.Step(3);
        EXPECT_EQ(Story(), "A");
        // The animation can't go on with the player inactive. MiddleAnimation has to fire
        // nevertheless, or whatever waits for it would wait forever.
        journey.Find("player").SetActive(false);
        journey.Step(3);
        EXPECT_EQ(Story(), "B") << "a cinematic has taken him away";
        journey.Find("player").SetActive(true);

        GraphRunner& end = journey.Play(R"("stop": {"StopPlayerNode": {}}, "finish": {"FinishTutorialNode": {}})",
            R"("stop > A > finish", "finish > B")");
        // Set to true first, so that the false at the end can only come from the graph.
        journey.Get<GlobalDataHolder>().Data().isTutorialActive = true;
        journey.Fire(end, "stop");
        EXPECT_EQ(Story(), "A B");
        // The flow has long gone on, yet he stays locked; a look, by contrast, lets him go when it
        // is done.
        EXPECT_TRUE(journey.IsLocked());
        EXPECT_FALSE(journey.Get<GlobalDataHolder>().Data().isTutorialActive);
    }
}
