/*
 * Tests single props of a level, from triggers and water to a stove and a plant, each in a fresh
 * stage. A test finds its prop by path or writes it with Author, works it through its methods or
 * events, lets steps or seconds pass, and reads the outcome from renderers, labels, animators,
 * records or the inventory. The trigger test instead notes events with Tell and compares them, in
 * order, with what Story returns.
 */
#include "engine/animation/Animator.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/ui/Text.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/data/records/GlobalDataHolder.h"
#include "game/inventory/InventoryProvider.h"
#include "game/inventory/ItemType.h"
#include "game/inventory/ItemsHolder.h"
#include "game/items/BatteryRechargedGun.h"
#include "game/items/CarryableItems.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/items/SkinBox.h"
#include "game/level/props/BrokenGlass.h"
#include "game/level/props/CustomLODGroup.h"
#include "game/level/props/SaveTerminal.h"
#include "game/level/props/Script.h"
#include "game/level/props/SolarSystem.h"
#include "game/level/props/Stove.h"
#include "game/level/props/UsableDevices.h"
#include "game/level/props/WaterFlowRendererController.h"
#include "game/menu/GiftSpinnerController.h"
#include "tests/Story.h"
#include "tests/game/level/Placing.h"

namespace
{
    // A sphere trigger whose target the test chooses. The hook tells a word of its own, so the
    // story also shows that it runs after the listeners of TriggerEntered: "in hook", not "hook
    // in".
    struct Walk : WorldObjects::SphereTriggerBehaviour
    {
        Transform* Target() const override { return target.Get(); }
        void TargetOnTriggerEntered() override { Tell("hook"); }
        Ref<Transform> target;
    };

    TEST(TriggerBehaviour, TellsEachCrossingOnceAndItsStateWhenSwitchedOn)
    {
        Stage stage("MechanicsScene", 1);
        SceneObject& guest = stage.GetScene().Add("guest");
        SceneObject& place = stage.GetScene().Add("place");
        // Switched off during the setup, so that target, radius and listeners are all in place
        // before the trigger first judges where the guest is.
        place.SetActive(false);
        auto& walk = place.Add<Walk>();
        walk.target = guest;
        walk.SetRadius(2);
        walk.TriggerEntered.Add(&walk, [] { Tell("in"); });
        walk.TriggerExit.Add(&walk, [] { Tell("out"); });
        story.clear();
        guest.SetPosition({2, 0, 0}); // on the surface
        place.SetActive(true);
        // Switching on reports the present state without waiting for a step. The guest is at
        // distance 2 with a radius of 2, and the border counts as outside. Story hands over what
        // was told since its last call, so each expectation below names only the new events.
        EXPECT_EQ(Story(), "out");
        guest.SetPosition({1.9f, 0, 0});
        // Five steps inside must give one entry, not five.
        stage.Step(5);
        EXPECT_EQ(Story(), "in hook");
        // 2.1 straight up is outside too: height counts in the distance.
        guest.SetPosition({0, 2.1f, 0});
        stage.Step(2);
        guest.SetPosition({});
        stage.Step(2);
        EXPECT_EQ(Story(), "out in hook");
        // Switching off with the guest inside reports an exit, so that no listener is left with an
        // entry that never ends.
        place.SetActive(false);
        EXPECT_EQ(Story(), "out");
        place.SetActive(true);
        EXPECT_EQ(Story(), "in hook");
        // The trigger outlives its target here, and a target destroyed inside counts as one that
        // has left.
        guest.Destroy();
        stage.Step(2);
        EXPECT_EQ(Story(), "out");
    }

    struct Requests : Component // from inside a physics step
    {
        void OnFixedStep() override
        {
            if (group != nullptr)
                group->SetDetailLevel(true);
        }
        // Not owned. Null stops the requests, which the test needs before it asks for the opposite
        // itself.
        CustomLODGroup* group = nullptr;
    };

    TEST(CustomLODGroup, ChangesNothingInsideAPhysicsStepAndKeepsTheLastWish)
    {
        Stage stage("MechanicsScene", 1);
        SceneObject& place = Author(stage, R"({"components": [{"CustomLODGroup": {"zeroLevelDetailObjects": ["fine"]}}],
            "children": [{"id": "fine", "name": "Fine", "components": [{"MeshRenderer": {"mesh": "Box"}}]}]})");
        auto& group = *place.Find<CustomLODGroup>();
        const Renderer& renderer = *place.FindChild("Fine")->Find<Renderer>();
        EXPECT_FALSE(renderer.IsEnabled()) << "the player is far away";
        auto& requests = place.Add<Requests>();
        requests.group = &group;
        // The wish is made during a physics step but may only be carried out after it, so the
        // renderer is looked at once some steps are over.
        stage.Step(3);
        EXPECT_TRUE(renderer.IsEnabled());
        requests.group = nullptr;
        // Outside a physics step the change is made at once; no step runs before the check.
        group.SetDetailLevel(false);
        EXPECT_FALSE(renderer.IsEnabled());
    }

    TEST(WaterFlow, StaysFrozenWhateverItsValveDoes)
    {
        Stage stage("MechanicsScene", 1);
        SceneObject& fall = stage.Find("hazards/waterfall");
        auto& water = *fall.Find<WaterFlowRendererController>();
        Renderer& jet = *fall.FindChild("Jet")->Find<Renderer>();
        SceneObject& splash = *fall.FindChild("Splash");
        const Renderer& ripple = *fall.FindChild("Ripple")->Find<Renderer>();
        // Doubles the way that _Timer goes in half a second. The timer runs downwards and wraps
        // round by 1: from 0.2 to 0.6 the difference is -0.4, adding 1 gives a way of 0.6, and the
        // speed is 1.2. This holds as long as less than one whole round passes in the half second.
        const auto speed = [&] // of the ripples
        {
            const float before = ripple.GetSharedMaterial()->GetFloat("_Timer");
            stage.Seconds(0.5);
            const float way = before - ripple.GetSharedMaterial()->GetFloat("_Timer");
            return 2 * (way < 0 ? way + 1 : way);
        };
        const auto freeze = [&] { return jet.GetSharedMaterial()->GetFloat("_Freeze"); };
        water.SetOffFlow();
        stage.Seconds(0.5);
        // Asked for half a second after the flow was turned off. Whatever the turning off still
        // had to do later must not hide the jet again.
        water.SetHighFlow();
        stage.Seconds(2);
        EXPECT_TRUE(jet.IsEnabled()) << "the old \"off\" is over";
        EXPECT_NEAR(speed(), 1.2f, 0.01f);
        water.FreezeAction();
        // Freezing is a state and not a count: after two calls a single UnFreezeAction below is
        // enough.
        water.FreezeAction();
        water.SetLowFlow();
        stage.Seconds(2);
        EXPECT_EQ(speed(), 0);
        EXPECT_EQ(freeze(), 1);
        EXPECT_FALSE(splash.IsActive());
        water.UnFreezeAction();
        water.SetLowFlow();
        stage.Seconds(2);
        EXPECT_NEAR(speed(), 0.6f, 0.01f) << "what was asked for meanwhile";
        EXPECT_EQ(freeze(), 0);
        EXPECT_TRUE(splash.IsActive());
        water.FreezeAction();
        // Asked for while frozen and not repeated after the thaw, so a hidden jet at the end
        // proves that the wish was kept.
        water.SetOffFlow();
        water.UnFreezeAction();
        stage.Seconds(2);
        EXPECT_FALSE(jet.IsEnabled());
    }

    TEST(SaveTerminal, CountsTheSecondsUntilItIsUsed)
    {
        Stage stage("MechanicsScene", 1);
        auto& terminal = *stage.Find("hazards/saves").Find<SaveTerminal>();
        // Cutting to whole seconds costs less than one, which the tolerance of 1 covers: 12.7
        // becomes 12, and five seconds later 17.7 is compared with 17.
        const int before = int(terminal.PlayTime());
        stage.Seconds(5);
        EXPECT_NEAR(terminal.PlayTime(), before + 5, 1);
        terminal.Interact();
        // Using the terminal ends the count, so three more seconds must leave exactly this value.
        const float counted = terminal.PlayTime();
        stage.Seconds(3);
        EXPECT_EQ(terminal.PlayTime(), counted);
        Log::TakeProblems(); // its window isn't there yet
    }

    TEST(GiftTerminal, ShowsWhenTheNextSpinIsFree)
    {
        Stage stage("MechanicsScene", 1);
        const Text& label = *stage.Find("hazards/gifts/label").Find<Text>();
        EXPECT_EQ(label.GetText(), "Spin now!");
        auto& reel = stage.Get<GiftSpinnerController>();
        // Seconds are cut, not rounded, and whole days fall away: 3725.9 is one hour, two minutes
        // and 5.9 seconds, and 86459 shows only the 59 beyond a day. Half a second still shows a
        // clock of zeros; the offer comes back at 0 itself.
        for (const auto& [seconds, text] :
            {std::pair{3725.9, "01:02:05"}, {86400 + 59.0, "00:00:59"}, {0.5, "00:00:00"}, {0.0, "Spin now!"}})
        {
            // Raising the controller's event by hand spares the test the waiting, as the label
            // follows the seconds that come with it.
            reel.FreeSpinTimerTick.Raise(seconds);
            EXPECT_EQ(label.GetText(), text);
        }
    }

    TEST(BrokenGlass, BreaksForWhatIsMadeToBreakIt)
    {
        Stage stage("MechanicsScene", 1);
        auto& pane = *stage.Find("hazards/southPane/pane").Find<BrokenGlass>();
        pane.HandleBulletHit(BulletAttribute::Freeze);
        EXPECT_FALSE(pane.isBroken);
        // Attributes are combined as flags. BreakWindows is enough to break the pane, whatever
        // else the bullet carries.
        pane.HandleBulletHit(BulletAttribute::BreakWindows | BulletAttribute::Shock);
        EXPECT_TRUE(pane.isBroken);
        stage.Seconds(0.1);
        // The line runs from z = -1 to z = 1 straight through the pane's place, so the broken pane
        // must have stopped blocking and not merely look broken.
        EXPECT_FALSE(Physics::IsBlocked({6, 1.5f, -1}, {6, 1.5f, 1}));
    }

    TEST(Stove, MeltsACapsuleInAPotOfOneUse)
    {
        Stage stage("MechanicsScene", 1);
        auto& stove = *stage.Find("hazards/stove").Find<Stove>();
        auto& first = *stage.Find("hazards/stove/knob1").Find<StoveHandle>();
        auto& second = *stage.Find("hazards/stove/knob2").Find<StoveHandle>();
        // Before StartWork a knob can be turned with neither pot nor capsule at hand; the second
        // use turns it back.
        stove.Interact(&second);
        EXPECT_TRUE(second.IsOpened()) << "furniture";
        stove.Interact(&second);
        auto& inventory = stage.game.GetContainer().Resolve<IInventoryProvider>();
        // One capsule more than a melting needs, so that the count at the end shows whether a
        // second one was taken.
        for (const ItemType each : {ItemType::Pot, ItemType::CryoCapsule, ItemType::CryoCapsule})
            inventory.Payout(each, 1);
        stove.StartWork();
        stove.Interact(&second);
        // Must neither start another melting nor cost the second capsule.
        stove.Interact(&second); // while they are on their way
        const InteractableFlow& body = *stage.Find("hazards/stove").Find<InteractableFlow>();
        ASSERT_TRUE(stage.Within(3, [&] { return body.State() == "StoveCooking"; }));
        // The second knob was used, yet it is the first that ends up open, and it can't be used
        // until the cooking is done.
        EXPECT_FALSE(first.InteractableFlow().IsEnabled());
        EXPECT_TRUE(first.IsOpened()) << "the burner below the pot";
        EXPECT_FALSE(second.IsOpened());
        ASSERT_TRUE(stage.Within(10, [&] { return body.State() == "StoveDone"; }));
        stage.Seconds(0.5);
        EXPECT_TRUE(first.InteractableFlow().IsEnabled());
        EXPECT_EQ(inventory.GetInventoryItemsCount(ItemType::CryoCapsule), 1);
        const Item* plant = stage.game.GetContainer().Resolve<ItemsHolder>().GetItem(ItemType::CryoPlant);
        // Stops the test if the melting made no plant, since the next line reads through the
        // pointer.
        ASSERT_NE(plant, nullptr);
        EXPECT_TRUE(plant->HasAttribute(ItemAttribute::Story));
    }

    TEST(SolarSystem, KeepsItsBoxForWhoHasNotOpenedIt)
    {
        Stage stage("MechanicsScene", 1);
        SceneObject& model = stage.Find("hazards/planets");
        auto& boxes = *model.Find<FreeSkinboxController>();
        const auto count = [&] { return stage.GetScene().FindAll<SkinBox>().size(); };
        auto& record = stage.game.GetContainer().Resolve<GlobalDataHolder>();
        // After the first use and after the second there is exactly one box, and using the model
        // isn't enough to mark it as received. The record changes when a box reports that it was
        // opened, which is raised by hand below.
        for (int i = 0; i < 2; ++i)
        {
            model.Find<SolarSystem>()->Interact();
            stage.Seconds(0.5);
            EXPECT_EQ(count(), 1u);
            EXPECT_FALSE(record.Data().solarSystemSkinboxReceived);
        }
        boxes.OnSkinBoxOpened.Raise();
        EXPECT_TRUE(record.Data().solarSystemSkinboxReceived);
    }

    TEST(VenusTrap, GivesItsGunForAButterfly)
    {
        Stage stage("MechanicsScene", 1);
        auto& mouth = *stage.Find("hazards/plant/plant").Find<Animator>();
        ASSERT_TRUE(stage.Within(1, [&] { return mouth.GetBool("OpenSmall"); }));
        auto& gun = stage.Find<EggGun>();
        // The plant holds its gun back by an attribute on the gun itself, so the test can ask for
        // it without knowing the plant's inner state.
        const auto isHeldBack
            = [&] { return gun.additionalData.HasAttribute(BackpackItemViewAttribute::UnavailableToTake); };
        SceneObject& butterfly = stage.Find<Butterfly>().GetObject();
        butterfly.SetPosition(stage.Find("hazards/plant").GetPosition() + Vector3{0, 1.5f, -0.8f});
        // The order of events is checked at two moments: after half a second the mouth is wide
        // open but the gun is still held back, and a second later the gun is free and the
        // butterfly is gone.
        stage.Seconds(0.5);
        EXPECT_TRUE(mouth.GetBool("OpenBig") && isHeldBack());
        stage.Seconds(1);
        EXPECT_FALSE(isHeldBack());
        EXPECT_FALSE(butterfly.IsActive());
        // The mouth stays wide open until the gun has been taken, and closes a little after that.
        ASSERT_TRUE(stage.Get<ItemsReferencesMediator>().AddToInventory(gun, false));
        stage.Seconds(0.1);
        EXPECT_FALSE(mouth.GetBool("OpenBig"));
    }

    TEST(Script, ShowsOneEffectAfterAnother)
    {
        Stage stage("MechanicsScene", 1);
        // The ids tie the script's fields to objects of the same text. Of the two effects only the
        // first starts active, in step with the count of 1/2.
        SceneObject& place
            = Author(stage, R"({"components": [{"Script": {"camera": "camera", "middle": "one", "sun": "sun",
                "effectsText": "count", "effectName": "name", "effects": ["one", "two"]}}],
            "children": [{"id": "camera", "name": "Camera", "position": [0, 0, -5]}, {"id": "sun"},
                {"id": "one", "name": "Smoke"}, {"id": "two", "name": "Fire", "active": false},
                {"name": "Count", "id": "count", "components": [{"RectTransform": {}}, {"Text": {}}]},
                {"name": "Title", "id": "name", "components": [{"RectTransform": {}}, {"Text": {}}]}]})");
        auto& script = *place.Find<Script>();
        // Joins the counter and the title into one text, so that a single comparison covers both.
        const auto shown = [&] {
            return place.FindChild("Count")->Find<Text>()->GetText()
                + place.FindChild("Title")->Find<Text>()->GetText();
        };
        stage.Step();
        EXPECT_EQ(shown(), "1/2Name: Smoke");
        // Going back from the first effect wraps round to the last, 2/2, and going on from there
        // wraps to 1/2.
        script.PreviousEffect();
        EXPECT_EQ(shown(), "2/2Name: Fire");
        EXPECT_TRUE(place.FindChild("Fire")->IsActive() && !place.FindChild("Smoke")->IsActive());
        script.NextEffect();
        EXPECT_EQ(shown(), "1/2Name: Smoke");
        Input::Key("D", true);
        stage.Seconds(1);
        Input::Key("D", false);
        const Vector3 camera = place.FindChild("Camera")->GetPosition();
        EXPECT_GT(camera.x, 0.5f);
        // The middle stands at the origin, so a camera that looks at it faces along its own
        // position negated. An angle near 0 means that it circled the middle instead of sliding
        // sideways.
        EXPECT_NEAR(Angle(place.FindChild("Camera")->GetForward(), -camera), 0, 2);
    }

    TEST(VignetteController, AsksForThePursuitThemeOnceAndGivesItBack)
    {
        Stage stage("MechanicsScene", 1);
        const auto& audio = stage.game.GetContainer().Resolve<IAudioSystem>();
        // A copy, because the theme changes before the two are compared.
        const std::string calm = audio.CurrentThemeClip();
        SceneObject& place = Author(stage, R"({"components": [{"VignetteController": {"isNeedChasingMusic": true}}]})");
        stage.Step(3);
        EXPECT_EQ(audio.CurrentThemeClip(), "event:/Themes/PursuitTheme");
        place.Destroy();
        // The theme comes back as the object is destroyed, with no step in between.
        EXPECT_EQ(audio.CurrentThemeClip(), calm);
    }
}
