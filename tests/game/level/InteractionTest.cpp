/*
 * Uses levers, doors, drawers, locks and other props as a player or a graph would, and checks how
 * they answer. A test authors its object from JSON in a running stage, interacts with it, lets
 * time pass and reads its state. Tests of graph nodes go through three helpers: Play builds and
 * starts a graph on an object, Enter sends a flow into a node, and PortOf finds a port to read or
 * enter. Nodes report by telling words to a shared story; reading it with Story() also empties it,
 * so a check sees just what was told since the one before.
 */
#include "engine/animation/Animator.h"
#include "engine/graph/Graph.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/RegisterComponent.h"
#include "game/data/records/GlobalDataHolder.h"
#include "game/inventory/ItemType.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/level/doors/DoorBase.h"
#include "game/level/furniture/SecretQuest.h"
#include "game/level/interaction/AnimationPropToggler.h"
#include "game/level/interaction/Drawers.h"
#include "game/level/interaction/HomeDoor.h"
#include "game/level/interaction/InteractableFlow.h"
#include "game/level/interaction/WindowGrate.h"
#include "game/level/locks/LockKey.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "tests/Story.h"
#include "tests/game/level/Placing.h"

namespace
{
    struct FlowNameNode : GraphNode // tells which flow has come
    {
        // Enter looks the port up by the id "In" and puts "name" on the flow that Run reads. A
        // node placed before this one must therefore pass on the flow it was given, or the name is
        // lost.
        FlowIn In{this, "In", &FlowNameNode::Run};
        void Run(Flow flow) { Tell(flow.Get<std::string>("name")); }
    };
    // Graph documents refer to nodes by type name, so the node must be registered before
    // MotionNodes can use it in JSON.
    REGISTER_NODE(FlowNameNode)

    TEST(Highlight, WhatIsLockedForAMomentShinesOnForWhoeverLooksAtIt)
    {
        PlayerJourney journey;
        // Two states that differ in their button: "Up" sets none, while "Stuck" is Inactive and so
        // should take the shine away.
        SceneObject& lever
            = Author(journey, R"({"components": [{"BoxCollider": {}}, {"MeshRenderer": {}}, {"InteractableFlow": {
            "initialState": "Up", "availableStates": [{"name": "Up"}, {"name": "Stuck", "specialButtonState": "Inactive"}]}}]})");
        auto& renderer = *lever.Find<MeshRenderer>();
        auto& flow = *lever.Find<InteractableFlow>();
        // Shining is recognised by a material with the highlight shader among those of the
        // renderer; empty material slots are skipped.
        const auto isShining = [&]
        {
            return std::ranges::any_of(renderer.GetSharedMaterials(),
                [](const auto& each) { return each != nullptr && each->GetShader().name == "Unlit/FresnelShader"; });
        };
        // On the line of sight, 1.5 units before the eyes, so the player looks at the lever
        // without having to turn.
        const Vector3 ahead = journey.Eyes().GetPosition() + journey.Eyes().GetForward() * 1.5f;
        lever.SetPosition(ahead);
        journey.Step(30);
        EXPECT_TRUE(isShining());
        // No step between these calls and the checks: the shine must go and come back within
        // SetEnabled itself.
        flow.SetEnabled(false);
        EXPECT_FALSE(isShining());
        flow.SetEnabled(true);
        EXPECT_TRUE(isShining());
        flow.SetState("Stuck");
        journey.Step(30);
        EXPECT_FALSE(isShining()) << "it can't be used now";
        flow.SetState("Up");
        journey.Step(30);
        EXPECT_TRUE(isShining());

        // Disabled while looked at, then carried out of sight. Enabling must not bring the shine
        // back from what was true before.
        flow.SetEnabled(false);
        journey.Step(30);
        lever.SetPosition({0, 50, 0});
        flow.SetEnabled(true);
        EXPECT_FALSE(isShining()) << "nobody looks at it any more";
    }

    // Nodes in a graph that `agent` runs. "$flow" is the agent.
    GraphRunner& Play(Journey& journey, SceneObject& agent, const std::string& nodes, const std::string& flows)
    {
        // `nodes` and `flows` are bare JSON fragments, set between the braces and brackets of the
        // document below, so callers leave the outer ones out.
        auto asset = std::make_shared<GraphAsset>();
        JsonReading reading;
        reading.isStrict = true;
        asset->document = JsonDocument::Parse(
            R"({"variables": {"flow": null}, "nodes": {)" + nodes + R"(}, "flows": [)" + flows + "]}", reading);
        // Problems found in the strict reading show up here, which tells more than a later check
        // failing because of a mistyped setting.
        EXPECT_EQ(reading.problems, std::vector<std::string>());
        auto& runner = agent.Add<GraphRunner>();
        // Set before the graph is, so that a "$flow" target already stands for the agent when the
        // nodes start.
        runner.variables.Set("flow", Ref<SceneObject>(agent));
        runner.SetGraph(asset);
        // Cleared before the first steps and not after them, so that what nodes tell on starting,
        // such as "begun", is kept for the caller.
        story.clear();
        journey.Step(2);
        return runner;
    }
    // Matches by id and by port type together, so an input and an output of the same name are not
    // mixed up. A port that isn't found throws, with the node and id in the message; the node
    // itself must exist.
    template <class Port>
    const Port& PortOf(const GraphRunner& runner, const std::string& node, const std::string& id)
    {
        for (const GraphPort* each : runner.GetGraph()->FindNode(node)->GetPorts())
            if (const auto* port = dynamic_cast<const Port*>(each); port != nullptr && port->id == id)
                return *port;
        throw std::runtime_error(node + " has no " + id);
    }
    // Stands in for a connection leading into the node. The handler runs within the call, so
    // whatever a node does without delay is done on return. Nodes that don't read the name can go
    // without one.
    void Enter(const GraphRunner& runner, const std::string& node, const std::string& name = {})
    {
        Flow flow;
        flow.Set("name", name);
        const auto& in = PortOf<FlowIn>(runner, node, "In");
        in.Guard([&] { in.handler(flow); });
    }

    TEST(InteractableFlow, TellsGraphsItsUseItsStateAndFromWhichSide)
    {
        Stage stage("HuntingGround", 1);
        SceneObject& handle = Author(stage, R"({"position": [0, 20, 0], "components": [{"InteractableFlow": {
            "initialState": "Closed", "availableStates": [{"name": "Closed"}, {"name": "Locked", "specialButtonState": "Locked"}]}}]})");
        auto& flow = *handle.Find<InteractableFlow>();
        // The chain under test: a use tells "used" and enters "open", which sets the state
        // "Opened", and that change makes "changed" tell "told". "again" and "press" start it from
        // the graph's side.
        const GraphRunner& runner = Play(stage, handle,
            R"("use": {"InteractableFlowNode": {}}, "open": {"InteractableFlowSetStateNode": {"State": "Opened"}},
            "changed": {"InteractableFlowOnStateChange": {"Target": "$flow"}}, "again": {"InteractableFlowInitializeNode": {}},
            "press": {"InteractableFlowInteractNode": {}}, "state": {"InteractableFlowGetStateNode": {}},
            "begun": {"StoryNode": {"text": "begun"}}, "used": {"StoryNode": {"text": "used"}}, "told": {"StoryNode": {"text": "told"}})",
            R"("use.On Initialize > begun", "use.On Interact > used > open", "changed > told")");
        EXPECT_EQ(Story(), "begun") << "once, whoever of them started first";
        // The story was emptied by the last check, so this "begun" is a new one from "again";
        // "press" then brings "used" and, through the change of state, "told".
        Enter(runner, "again");
        Enter(runner, "press");
        EXPECT_EQ(Story(), "begun used told");
        // "Opened" is missing from availableStates, yet it can be set and read back; its button
        // then falls back to Inactive.
        EXPECT_EQ(PortOf<ValueOutBase>(runner, "state", "State").Read().ToText(), "Opened");
        EXPECT_EQ(flow.GetSpecialButtonStateByStateName("Opened"), SpecialButtonStates::Inactive) << "not in its table";

        // Read anew on each call, as the answer depends on where the player stands: the side of
        // positive z is forward.
        const auto isForward
            = [&] { return PortOf<ValueOutBase>(runner, "use", "Is Forward Interaction").Read().ToText(); };
        stage.PlacePlayer({0, 20, 1});
        EXPECT_EQ(isForward(), "True");
        stage.PlacePlayer({0, 20, -1});
        EXPECT_EQ(isForward(), "False");

        auto& state = stage.Get<PlayerStateHolder>();
        state.SetState(PlayerState::IsTakingItemFromInventory, true);
        state.SetState(PlayerState::IsHidingItem, true);
        // The use is put off, not dropped. Nothing is told while an item is being hidden; once
        // that flag falls, the same Interact goes through, although the other flag is still set.
        flow.Interact();
        stage.Step(3);
        EXPECT_EQ(Story(), "") << "the hands are busy";
        state.SetState(PlayerState::IsHidingItem, false);
        stage.Step(2);
        // The state was "Opened" already, so "told" shows that setting the same state again is
        // reported too.
        EXPECT_EQ(Story(), "used told");
        state.SetState(PlayerState::IsTakingItemFromInventory, false);
    }

    TEST(MotionNodes, GoOnWithTheFlowThatCame)
    {
        // Each row gives a node, its settings as the inside of a JSON object, and the local pose
        // expected in the end. The longest takes 0.3 s, delay included, so the wait of 0.5 s below
        // covers them.
        const struct
        {
            const char *node, *settings;
            Vector3 position, rotation;
        } kinds[] = {{"AnimateLocalPositionNode", R"("Position": [1, 2, 3], "Duration": 0.3)", {1, 2, 3}, {}},
            {"AnimateLocalRotationNode", R"("Rotation": [0, 270, 0], "Duration": 0.2, "Delay": 0.1)", {}, {0, 270, 0}},
            {"SetLocalPositionNode", R"("Position": [1, 2, 3], "Delay": 0.1)", {1, 2, 3}, {}},
            {"SetLocalRotationNode", R"("Rotation": [0, 90, 0], "Delay": 0.1)", {}, {0, 90, 0}}};
        Stage stage("HuntingGround", 1);
        for (const auto& [node, settings, position, rotation] : kinds)
        {
            SCOPED_TRACE(node);
            // A fresh object for each kind: two rows share the position 1, 2, 3, and a reused
            // object would already be there.
            SceneObject& moved = stage.GetScene().Add("moved");
            const GraphRunner& runner = Play(stage, moved,
                std::string("\"it\": {\"") + node + "\": {" + settings + "}}, \"then\": {\"FlowNameNode\": {}}",
                R"("it > then")");
            Enter(runner, "it", "one");
            stage.Step(2);
            // The second flow comes while the first is still on its way. Both must come out, in
            // order and under their own names, so a node can't keep just the latest flow.
            Enter(runner, "it", "two");
            EXPECT_EQ(Story(), "");
            stage.Seconds(0.5);
            EXPECT_EQ(Story(), "one two");
            EXPECT_LT(Distance(moved.GetLocalPosition(), position), 0.001f);
            // Compared as an angle between rotations, so that 270 degrees and -90 count as the
            // same.
            EXPECT_LT(Angle(moved.GetLocalRotation(), Quaternion::Euler(rotation)), 0.1f);
        }
        // A delay of 0.0004 s is treated as none: the flow goes on before Enter returns, with no
        // step in between.
        SceneObject& moved = stage.GetScene().Add("moved");
        const GraphRunner& runner = Play(stage, moved,
            R"("it": {"SetLocalPositionNode": {"Position": [1, 0, 0], "Delay": 0.0004}}, "then": {"FlowNameNode": {}})",
            R"("it > then")");
        Enter(runner, "it", "now");
        EXPECT_EQ(Story(), "now") << "within the call";
    }

    TEST(EnterCodeLockNode, OpensForTheRightDigitsAndLetsThePlayerTryAgain)
    {
        Stage stage("HuntingGround", 1);
        const GraphRunner& runner = Play(stage, stage.GetScene().Add("panel"),
            R"("code": {"EnterCodeLockNode": {"Code": "42"}}, "right": {"StoryNode": {"text": "right"}}, "wrong": {"StoryNode": {"text": "wrong"}})",
            R"("code.Unlocked > right", "code.Failed > wrong")");
        Enter(runner, "code");
        stage.WaitFor("CODE");
        stage.Press("4");
        stage.Press("Enter");
        stage.WaitFor("WRONG");
        // The node isn't entered again, so the panel must still be open after the failure. The 4
        // of the first try must be gone too, or the code would now read 442.
        for (const char* key : {"4", "2", "Enter"})
            stage.Press(key);
        EXPECT_EQ(Story(), "wrong right");
    }

    TEST(SetDoorLockedStateNode, LocksADoorInTheNameOfAQuest)
    {
        Stage stage("HuntingGround", 1);
        SceneObject& place = Author(stage, R"({"template": "Door", "position": [0, 20, 0]})");
        auto& door = *place.FindInChildren<DoorBase>();
        // The graph runs on the object of the door itself, so "$flow" is the door. No flows
        // connect the nodes; the test enters them by hand.
        const GraphRunner& runner = Play(stage, door.GetObject(),
            R"("lock": {"SetDoorLockedStateNode": {"Target": "$flow", "Is Locked": true, "Hide Locked Message": true, "Set Custom HUD Icon": true, "Custom HUD Icon": "UseKey"}},
            "free": {"SetDoorLockedStateNode": {"Target": "$flow", "Hide Locked Message": true}})",
            "");
        Enter(runner, "lock");
        door.Interact();
        stage.Seconds(1);
        EXPECT_FALSE(door.IsOpened());
        // The door stays shut without the popup that would otherwise name it locked, since the
        // node asked for the message to be hidden.
        EXPECT_FALSE(stage.Get<IWindowHandler>().IsOpenOrOpening(WindowType::PopupText));
        EXPECT_TRUE(door.HideLockedMessage && door.UseCustomSpecialButtonState);
        // "free" leaves out "Is Locked", which then counts as false. Unlocking clears both
        // overrides, even though "Hide Locked Message" is still set to true in this node.
        Enter(runner, "free");
        EXPECT_FALSE(door.HideLockedMessage || door.UseCustomSpecialButtonState);
        door.Interact();
        stage.Seconds(1);
        EXPECT_TRUE(door.IsOpened());
    }

    TEST(Drawers, SlideAndSwingUnlessALockHoldsThem)
    {
        Stage stage("HuntingGround", 1);
        // The padlock points at the drawer alone, by its path "cabinet/drawer", so the door of the
        // same cabinet swings freely.
        SceneObject& place
            = Author(stage, R"({"position": [0, 20, 0], "children": [{"id": "cabinet", "template": "Drawer"},
            {"id": "lock", "template": "Padlock", "components": [{"LockKey": {"lockTarget": "cabinet/drawer", "keyType": "None", "minOpenAngle": 0}}]}]})");
        auto& drawer = *place.FindInChildren<LocalMovementDrawer>();
        auto& door = *place.FindInChildren<LocalRotationDoor>();
        const float shut = drawer.GetTransform().GetLocalPosition().z;
        int used = 0;
        // The casts give both elements one type, without which the braced list could not be looped
        // over.
        for (Drawer* each : {static_cast<Drawer*>(&drawer), static_cast<Drawer*>(&door)})
            each->OnInteracted.Add(each, [&] { ++used; });
        door.Interact();
        stage.Seconds(0.2);
        // Used again after 0.2 s, the door turns back from where it is and ends at angle 0; both
        // uses count.
        door.Interact(); // halfway
        stage.Seconds(0.5);
        EXPECT_NEAR(door.GetTransform().GetLocalEulerAngles().y, 0, 0.1f);
        EXPECT_EQ(used, 2);

        drawer.Interact(); // its lock needs no key, but a moment
        // The first use goes to the lock, so the drawer does not report one yet.
        EXPECT_EQ(used, 2);
        stage.Seconds(0.3);
        EXPECT_EQ(drawer.GetTransform().GetLocalPosition().z, shut);
        // No second Interact is needed: once the lock has had its moment, the drawer slides out by
        // itself, towards negative z.
        stage.Seconds(1);
        EXPECT_LT(drawer.GetTransform().GetLocalPosition().z, shut - 0.3f);
        drawer.Interact();
        stage.Seconds(0.5);
        EXPECT_NEAR(drawer.GetTransform().GetLocalPosition().z, shut, 0.001f);
    }

    TEST(AnimationPropToggler, ShowsAPropUntilTheNextState)
    {
        Stage stage("HuntingGround", 1);
        SceneObject& figure = Author(stage,
            R"({"id": "figure", "position": [0, 20, 0], "components": [{"Animator": {"controller": "BasementEntrance"}},
            {"AnimationPropToggler": {"animator": "figure", "props": ["can", "hat"]}}],
            "children": [{"id": "can", "name": "Can"}, {"id": "hat", "name": "Hat"}]})");
        auto& props = *figure.Find<AnimationPropToggler>();
        // Joins the names of the props that are visible, so one comparison shows both what is
        // there and what is not.
        const auto shown = [&]
        {
            std::string all;
            for (const char* each : {"Can", "Hat"})
                all += figure.FindChild(each)->IsActive() ? each : "";
            return all;
        };
        stage.Step(2);
        EXPECT_EQ(shown(), "");
        figure.Find<Animator>()->Play("Opening");
        props.ToggleProp({1, "Can"}); // in the first frame of its clip
        // The number shows with 1 and hides with 0, so the hat is gone again and the can remains.
        // A name without a prop is passed over.
        props.ToggleProp({1, "Hat"});
        props.ToggleProp({0, "Hat"});
        props.ToggleProp({1, "Nothing"});
        stage.Step(5);
        EXPECT_EQ(shown(), "Can");
        // Nobody hides the can; leaving the state in which it was shown has to do that.
        figure.Find<Animator>()->Play("Closed");
        stage.Step(2);
        EXPECT_EQ(shown(), "");
        Log::TakeProblems(); // the clip looks for the entrance's wings
    }

    TEST(HomeDoor, HasItsOwnButtonInTheTutorial)
    {
        Stage stage("HuntingGround", 1);
        auto& door = *Author(stage, R"({"template": "HomeDoor", "position": [0, 20, 0]})").Find<HomeDoor>();
        auto& input = stage.Get<InputSystem>();
        std::vector<SpecialButtonStates> buttons;
        input.OnSpecialButtonStateChange.Add(&door, [&](SpecialButtonStates state) { buttons.push_back(state); });
        // UpdateHud reports a button once in the tutorial and not at all outside it. The list is
        // emptied first, so each round counts just its own call.
        for (const bool isTutorial : {true, false})
        {
            stage.Get<GlobalDataHolder>().Data().isTutorialActive = isTutorial;
            buttons.clear();
            door.UpdateHud();
            EXPECT_EQ(buttons.size(), isTutorial ? 1u : 0u);
        }
        int used = 0;
        door.OnInteracted.Add(&door, [&] { ++used; });
        // Raised on the input directly: the door listens to it, so the button works without the
        // player being placed at the door.
        input.OnHomeDoorInvoke();
        EXPECT_EQ(used, 1);
    }

    TEST(WindowGrate, LetsThroughWhatBreaksThePaneAndItsWoodGoesToo)
    {
        Stage stage("HuntingGround", 1);
        SceneObject& window = Author(stage, R"({"template": "HouseBarredWindow", "position": [0, 21, 0]})");
        auto& grate = *window.FindInChildren<WindowGrate>();
        const auto& pane = *window.FindInChildren<BrokenGlass>();
        // Counts the renderers under "Cross" at each call, so the same question can be asked
        // before and after the hit.
        const auto bars = [&] { return window.FindChild("Cross")->FindAllInChildren<Renderer>().size(); };
        stage.Step(2);
        const std::size_t before = bars();
        grate.HandleBulletHit(BulletAttribute::Freeze);
        EXPECT_FALSE(pane.isBroken);
        // The hit lands on the grate, not on the pane, which breaks because the grate hands it on.
        // Freeze, tried first, leaves the glass whole.
        grate.HandleBulletHit(BulletAttribute::BreakWindows);
        EXPECT_TRUE(pane.isBroken);
        EXPECT_GT(before, bars());
    }

    TEST(SecretQuest, IsOpenForGoodOnceItsPartIsFitted)
    {
        Stage stage("HuntingGround", 1);
        auto& inventory = stage.Get<IInventoryProvider>();
        // The return type is spelt out because a lambda would otherwise return the object by value
        // instead of a reference to it.
        const auto build = [&]() -> SceneObject&
        {
            SceneObject& room = Author(stage, R"({"template": "SecretBookcase", "position": [0, 20, 0]})");
            stage.Step(2);
            return room;
        };
        // The bookcase slides along x: 0 is closed, and below -1 it stands open.
        const auto place = [](const SceneObject& room) { return room.FindChild("Bookcase")->GetLocalPosition().x; };
        SceneObject& first = build();
        auto& quest = *first.Find<SecretQuest>();
        quest.Interact();
        stage.Seconds(4);
        EXPECT_EQ(place(first), 0) << "without its part";
        inventory.PlaceInInventory(inventory.CreateItem(ItemType::SecretRocket), true);
        quest.Interact();
        // A second use while the first is still under way must not disturb it: the part is fitted,
        // the inventory is empty and the bookcase opens.
        quest.Interact();
        stage.Seconds(4);
        EXPECT_TRUE(quest.isPartsConnected());
        EXPECT_EQ(inventory.GetInventoryItemsCount(ItemType::SecretRocket), 0);
        const float open = place(first);
        EXPECT_LT(open, -1);
        // The object goes but the stage stays, so the new bookcase can learn that the quest is
        // done only from what was kept outside the old one.
        first.Destroy();
        stage.Step(2);

        SceneObject& again = build();
        stage.Step(10);
        // Exactly the same place after a few steps, where the first opening was given 4 seconds:
        // the bookcase is put there, not slid.
        EXPECT_EQ(place(again), open);
        EXPECT_TRUE(again.Find<SecretQuest>()->isPartsConnected());
        EXPECT_NE(again.FindChild("Socket")->FindInChildren<BackpackItem>(), nullptr) << "its part is seen";
        // The part seen in the socket is the bookcase's own affair and must not turn up in the
        // inventory again.
        EXPECT_EQ(inventory.GetInventoryItemsCount(ItemType::SecretRocket), 0);
    }
}
