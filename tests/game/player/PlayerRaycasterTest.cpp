/*
 * Puts boxes before the player's eyes and compares the signals of a PlayerRaycaster, in order,
 * with a short expected text. Eye wires each signal to a word told to the Story, and Show empties
 * the Story, places a thing, steps frames and returns the words told since. The test is one long
 * sequence: things stay where they were shown until they are hidden, so each new one is placed
 * nearer than the last to cover it.
 */
#include "game/player/PlayerRaycaster.h"
#include "engine/physics/Collider.h"
#include "game/core/async/AsyncProcessor.h"
#include "game/level/doors/DoorVertical.h"
#include "tests/Story.h"
#include "tests/journeys/PlayerJourney.h"

namespace
{
    struct Eye : PlayerJourney
    {
        bool hasChanged = false; // what the HUD shows of the target
        PlayerRaycaster raycaster{LayerMask{ObjectLayers::all}, Get<AsyncProcessor>()};

        Eye()
        {
            // The first callback decides what may be a target, here anything but a Door tag or the
            // name Wall. The second lets the test claim that the display has changed.
            raycaster.Start([](SceneObject* target) { return target->tag != "Door" && target->name != "Wall"; },
                [this](SceneObject*) { return hasChanged; });
            // The name is captured by value, since the string made from the literal is gone once
            // tell returns, while the signal keeps the callback.
            const auto tell
                = [this](Signal<>& signal, const std::string& name) { signal.Add(&raycaster, [name] { Tell(name); }); };
            tell(raycaster.OnTarget, "target");
            tell(raycaster.OffTarget, "off");
            tell(raycaster.OnMyHomeDoor, "home");
            tell(raycaster.Enabled, "enabled");
            tell(raycaster.Disabled, "disabled");
            tell(raycaster.HackedGameZoneHit, "hacked");
            raycaster.SetEnabled(true);
            // Drops the word told by enabling, so that tests begin with an empty story.
            Story();
        }
        SceneObject& Make(const std::string& name, const std::string& tag = "")
        {
            SceneObject& thing = GetScene().Add(name);
            thing.tag = tag;
            thing.Add<BoxCollider>();
            thing.SetLocalScale({0.3f, 0.3f, 0.3f});
            // Parked high above, out of his sight, until Show brings it down.
            thing.SetPosition({0, 50, 0});
            return thing;
        }
        // What he is told while the thing lies before his eyes.
        std::string Show(SceneObject& thing, float distance = 1, int frames = 25)
        {
            Story();
            thing.SetPosition(Eyes().GetPosition() + Eyes().GetForward() * distance);
            Step(frames);
            return Story();
        }
        void Hide(SceneObject& thing) { thing.SetPosition({0, 50, 0}); }
    };
    TEST(PlayerRaycaster, TellsOnlyWhatChanges)
    {
        Eye eye;
        SceneObject &apple = eye.Make("Apple"), &pear = eye.Make("Pear"), &home = eye.Make("Home", "HomeDoor"),
                    &door = eye.Make("Door", "Door"), &gate = eye.Make("Gate", "Door"), &wall = eye.Make("Wall");
        gate.Add<DoorVertical>();

        EXPECT_EQ(eye.Show(apple, 2.8f), "") << "out of reach";
        EXPECT_EQ(eye.Show(apple, 1.5f, 60), "target");
        eye.hasChanged = true;
        EXPECT_EQ(eye.Show(apple, 1.5f, 60), "off target") << "it shows something else now";
        EXPECT_EQ(eye.Show(pear), "off target");
        EXPECT_EQ(eye.Show(door, 0.6f), "") << "a door that he can't use leaves him his target";
        EXPECT_EQ(eye.raycaster.FoundTarget, &pear);
        EXPECT_EQ(eye.Show(gate, 0.4f), "") << "a gate becomes the target in silence";
        EXPECT_EQ(eye.raycaster.FoundTarget, &gate);
        // Both lie as near as the home door at 0.6 or nearer and would cover it.
        eye.Hide(gate), eye.Hide(door);
        EXPECT_EQ(eye.Show(home, 0.6f), "off home");
        EXPECT_EQ(eye.Show(wall, 0.4f), "off");
        eye.Hide(wall), eye.Hide(home);
        // With wall and home gone the pear at 1 is in view again. These frames let it be found, so
        // that there is a target to lose; the next line drops what that told.
        eye.Step(20);
        Story();
        eye.raycaster.SetEnabled(false);
        // The second call must add nothing: one off and one disabled in all.
        eye.raycaster.SetEnabled(false);
        EXPECT_EQ(Story(), "off disabled");
    }
}
