/*
 * Runs quest graph conditions one at a time and checks what each reports at its start and after a
 * change in the object it watches. A test puts objects under names into the fixture's scene, Watch
 * builds and starts a small graph around one condition, and the graph's two story nodes write "+"
 * or "-" into a story. Story() returns what was told since the last reading, so expected texts
 * hold only new changes, in order. The small structs at the top stand in for level objects and let
 * a test raise their signals directly. Objects and bindings must be in place before Watch starts
 * the graph.
 */
#include "engine/physics/Collider.h"
#include "engine/physics/Rigidbody.h"
#include "game/level/MinigamesMediator.h"
#include "game/levels/LevelConditions.h"
#include "game/player/PlayerStateHolder.h"
#include "game/quests/conditions/GameConditions.h"
#include "game/quests/engine/ConditionNode.h"
#include "game/ui/framework/IWindowHandler.h"
#include "tests/game/quests/QuestRun.h"

#include "engine/scene/RegisterComponent.h"
#include "game/ui/framework/WindowType.h"

namespace
{
    // A door that opens without animation or locks. The flag is set before OnMoved is raised, so a
    // listener that reads the door's state inside the signal already finds it open.
    struct SwitchDoor : DoorBase
    {
        void SetLocked() override {}
        void DoInteract() override {}
        void Close() override {}
        void Open() override
        {
            _isOpened = true;
            OnMoved.Raise();
        }
    };
    // Satisfies the mediator's constructor without showing anything. Both event accessors share
    // one signal, which is enough because this struct never raises it.
    struct NoWindows : Implements<IWindowHandler>
    {
        bool IsOpen(WindowType) const override { return false; }
        bool IsOpenOrOpening(WindowType) const override { return false; }
        void OpenWindow(WindowType, std::any) override {}
        Task<> OpenWindowAsync(WindowType, std::any) override { co_return; }
        Task<bool> OpenWindowAndWait(WindowType, std::any) override { co_return false; }
        void CloseWindow(WindowType) override {}
        IWindowController* GetTopWindow() const override { return nullptr; }
        Signal<WindowType>& OpenWindowEvent() override { return event; }
        Signal<WindowType>& CloseWindowEvent() override { return event; }
        Signal<WindowType> event;
    };
    struct SwitchLock : LockBase
    {
        void UpdateHud() override {}
    };
    struct SwitchPortal : PortalPanelController
    {
        void Activate() { _isPortalActivated = true, OnPortalActivated.Raise(); }
    };
    // Keeps no state of its own: the signal alone has to turn the condition true.
    struct SwitchKeyPanel : AlienKeyButtonActivationPanel
    {
        void Activate() { OnAlienKeyActivated.Raise(); }
    };
    // Each call flips the state, so two calls in a row take the condition from false to true and
    // back, which the table expects as "+ -".
    struct SwitchTurret : TurrelBtn
    {
        void Activate() { _isActive = !_isActive, OnInteracted.Raise(); }
    };
    // The count only grows. Three ducks must give "+ -": the condition holds at one of the first
    // two and has stopped holding by the end, so a surplus duck makes it false again.
    struct SwitchWashstand : WashstandHandler
    {
        void Place() { ++_currentDucksCount, OnDuckPlaced.Raise(); }
    };
    struct SwitchBox : Component, IQuestActivatingObject
    {
        bool isOn = false;
        bool IsActivated() const override { return isOn; }
    };
    // Starts empty at 0 and is filled to 1, the number given to the base constructor. The charge
    // changes before the signal, so a handler that reads it sees the full value.
    struct SwitchStation : ShipChargingStationDataHolder
    {
        SwitchStation()
            : ShipChargingStationDataHolder(1)
        {
        }
        int charge = 0;
        int CurrentChargeValue() const override { return charge; }
        void Fill() { charge = 1, OnChargeFilledSuccessfully.Raise(); }
    };

    // One hub a condition, in a graph that names its objects by variables.
    struct QuestConditions : testing::Test
    {
        // Tells "+" when the condition comes true and "-" when it turns or starts false.
        void Watch(const std::string& condition, std::size_t problems = 0) // that the checker finds in it
        {
            // The previous graph goes first, so an earlier condition can't tell anything into the
            // story of the next one.
            run.graph = nullptr;
            GraphAsset asset;
            JsonReading reading;
            reading.isStrict = true;
            asset.document
                = JsonDocument::Parse(R"({"nodes": {"start": {"GraphStartNode": {}}, "hub": {"ConditionHubNode": {
                "conditionEntities": ["it"], "it": {)"
                        + condition + R"(}}}, "yes": {"StoryNode": {"text": "+"}},
                "no": {"StoryNode": {"text": "-"}}}, "flows": ["start > hub", "hub.True > yes", "hub.False > no"]})",
                    reading);
            run.graph = std::make_unique<Graph>(asset, reading, &variables);
            // Problems met while reading are collected rather than thrown. The count must match
            // exactly, so an unexpected complaint fails the case even if the condition then
            // behaves well.
            EXPECT_EQ(reading.problems.size(), problems) << testing::PrintToString(reading.problems);
            // The graph works against the scene's container. A condition with no object in its
            // JSON, such as the charging station's, can find its holder only there.
            run.graph->Start(scene.GetContainer());
        }
        // Each frame lasts 0.02 seconds, so Step(5) moves the game on by a tenth of a second.
        void Step(int frames)
        {
            for (int i = 0; i < frames; ++i)
                run.loop.Step(0.02);
        }
        // Object and variable get the same name: after Place<SwitchDoor>("door") a condition can
        // write "$door". The component is returned so that the test can work it directly.
        template <class T>
        T& Place(const std::string& name)
        {
            SceneObject& object = scene.Add(name);
            variables.Set(name, Ref<SceneObject>(object));
            return object.Add<T>();
        }
        // Members are destroyed in reverse order, so the variables and the scene would go before
        // run, which holds the graph. Dropping the graph here keeps it from outliving what it
        // refers to.
        ~QuestConditions() override { run.graph = nullptr; }

        const SaveFolder folder;
        QuestRun run;
        Scene scene{&run.container};
        GraphVariables variables;
    };

    TEST_F(QuestConditions, OfTheLevel)
    {
        auto& station = scene.GetContainer();
        SwitchStation filled;
        station.Bind<ShipChargingStationDataHolder>().Instance(filled);
        auto& door = Place<SwitchDoor>("door");
        auto& portal = Place<SwitchPortal>("portal");
        auto& panel = Place<SwitchKeyPanel>("panel");
        auto& turret = Place<SwitchTurret>("turret");
        auto& washstand = Place<SwitchWashstand>("washstand");
        auto& gate = Place<DoorVertical>("gate");
        auto& lock = Place<SwitchLock>("lock");
        auto& flow = Place<InteractableFlow>("flow");
        auto& box = Place<SwitchBox>("box");
        // Each row gives a condition, its story at the start, a change and the story that follows.
        // The valve row runs the other way from the rest: it starts at "+", and setting opened
        // turns it to "-". The interaction row gives "+ - +" because, with isTrigger, the
        // condition falls back to false within the two frames between the interactions.
        const struct
        {
            const char *condition, *start;
            std::function<void()> change;
            const char* after;
        } cases[] = {
            {R"("IsDoorOpenedConditionNode": {"doorObject": "$door"})", "-",
                [&] { door.OnInteracted.Raise(), door.Open(); }, "+"},
            {R"("IsPortalActivatedConditionNode": {"portalPanelController": "$portal"})", "-",
                [&] { portal.Activate(); }, "+"},
            {R"("IsAlienKeyActivatedConditionNode": {"panel": "$panel"})", "-", [&] { panel.Activate(); }, "+"},
            {R"("IsTurretButtonActiveConditionNode": {"button": "$turret"})", "-",
                [&] { turret.Activate(), turret.Activate(); }, "+ -"},
            {R"("IsCorrectDuckPlacedConditionNode": {"target": "$washstand"})", "-",
                [&] { washstand.Place(), washstand.Place(), washstand.Place(); }, "+ -"},
            {R"("IsValveOpenConditionNode": {"valve": "$gate"})", "+",
                [&] { gate.opened = true, gate.OnChangeState.Raise(); }, "-"},
            {R"("IsLockOpenConditionNode": {"target": "$lock"})", "-", [&] { lock.Open(); }, "+"},
            {R"("IsInteractableFlowHasStateConditionNode": {"interactObject": "$flow", "conditionState": "Open"})", "-",
                [&] { flow.SetState("open"), flow.SetState("Open"), flow.SetState("Shut"); }, "+ -"},
            {R"("IsObjectActivatedConditionNode": {"target": "$box"})", "-",
                [&] { box.isOn = true, box.OnStateChange.Raise(); }, "+"},
            {R"("IsInteractedConditionNode": {"interactObject": "$door", "isTrigger": true})", "-",
                [&] { door.OnInteracted.Raise(), Step(2), door.OnInteracted.Raise(); }, "+ - +"},
            {R"("IsShipChargingStationChargedConditionNode": {})", "-", [&] { filled.Fill(); }, "+"},
        };
        for (const auto& each : cases)
        {
            Watch(each.condition);
            // Read before any frame has run: a condition has to report its starting value within
            // Start itself.
            EXPECT_EQ(Story(), each.start) << each.condition;
            each.change();
            EXPECT_EQ(Story(), each.after) << each.condition;
        }
        // Taking the problems here also separates the table from the check below, whose message
        // should be the first one found.
        EXPECT_EQ(Log::TakeProblems(), std::vector<std::string>());
        // The door exists but lacks the component this condition needs. That must count as one
        // reading problem and also reach the log, with the object's name in it.
        Watch(R"("IsObjectActivatedConditionNode": {"target": "$door"})", 1);
        const auto problems = Log::TakeProblems();
        ASSERT_FALSE(problems.empty());
        EXPECT_NE(
            problems[0].find("GameObject - door: does not have IQuestActivatingObject component!"), std::string::npos)
            << problems[0];
    }

    TEST_F(QuestConditions, OfTheGame)
    {
        PlayerStateHolder player;
        NoWindows windows;
        MinigamesMediator minigames(windows);
        scene.GetContainer().Bind<PlayerStateHolder>().Instance(player);
        scene.GetContainer().Bind<MinigamesMediator>().Instance(minigames);
        // Rows with an empty change check only the starting value. For the timer of 0.2 seconds,
        // eight frames make 0.16, still too early, and five more make 0.26. Telling "later" in
        // between proves that "+" didn't come during the first eight.
        const struct
        {
            const char *condition, *start;
            std::function<void()> change;
            const char* after;
        } cases[] = {
            {R"("IsPlayerHasStateConditionNode": {"state": ["IsSitting", "IsGrounded"]})", "-",
                [&] { player.SetState(PlayerState::IsSitting, true), player.SetState(PlayerState::IsGrounded, true); },
                "+"},
            {R"("HasMinigameCompleteConditionNode": {"windowType": "PopupText"})", "-",
                [&] {
                    // A different window type is completed first; the two signals together must
                    // still give a single "+".
                    minigames.OnMiniGameComplete.Raise(WindowType::RateUs),
                        minigames.OnMiniGameComplete.Raise(WindowType::PopupText);
                },
                "+"},
            {R"("IsMinigameEnableConditionNode": {"minigameType": "Bugs"})", "+", [] {}, ""},
            {R"("IsPreviousSceneConditionNode": {"sceneName": "Nowhere"})", "-", [] {}, ""},
            {R"("TimeConditionNode": {"time": 0})", "+", [] {}, ""},
            {R"("TimeConditionNode": {"time": 0.2})", "-", [&] { Step(8), Tell("later"), Step(5); }, "later +"},
        };
        for (const auto& each : cases)
        {
            Watch(each.condition);
            EXPECT_EQ(Story(), each.start) << each.condition;
            each.change();
            EXPECT_EQ(Story(), each.after) << each.condition;
        }
        EXPECT_EQ(Log::TakeProblems(), std::vector<std::string>());
    }

    TEST_F(QuestConditions, AThingCarriedOutOfAZoneIsNoLongerInside)
    {
        // The zone is centred on the origin and 2 wide, so it reaches 1 to each side, and a thing
        // at 5 is well outside.
        auto& volume = Place<BoxCollider>("zone");
        volume.SetTrigger(true);
        volume.SetSize({2, 2, 2});
        volume.GetObject().Add<CollisionProvider>();
        auto& body = Place<Rigidbody>("thing");
        SceneObject& thing = body.GetObject();
        auto& shape = thing.Add<BoxCollider>();
        shape.SetSize({0.2f, 0.2f, 0.2f});
        body.SetKinematic(true);
        thing.SetPosition({5, 0, 0});
        SceneObject& carrier = scene.Add("carrier");
        carrier.Add<SphereCollider>();
        carrier.Add<Rigidbody>().SetKinematic(true);
        scene.Open();
        Watch(R"("IsEntityInTriggerConditionNode": {"trigger": "$zone", "entity": "$thing"})");
        thing.SetPosition({0, 0, 0});
        carrier.SetPosition({0, 0, 0});
        Step(3);
        EXPECT_EQ(Story(), "- +");
        // With its shape off, the thing can't touch the zone any more, yet it hasn't moved. The
        // condition must stay true, so the story stays empty.
        shape.SetEnabled(false); // taken up
        thing.SetParent(&carrier);
        Step(3);
        EXPECT_EQ(Story(), "");
        // Only the carrier is moved; the thing follows as its child. Leaving must be noticed
        // although the thing's own collider is still off.
        carrier.SetPosition({5, 0, 0});
        Step(3);
        EXPECT_EQ(Story(), "-");
        scene.Close();
    }
}
