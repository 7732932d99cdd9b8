/*
 * Plays a whole evening with mouse and keys: takes and throws a box to lure Ridazizu, is chased,
 * shakes him off, tries the pause menu, leaves the level and comes back. Each step starts from
 * where the last one ended, so their order can't be changed. Ridazizu's state is read to learn
 * what he has noticed, and at the end nothing may have been logged since the start.
 */
#include "engine/input/Input.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/PlayerRaycaster.h"
#include "tests/journeys/PlayerJourney.h"

namespace
{
    // Everything with mouse and keyboard: the mouse presses what it points at, until it looks round.
    struct MouseJourney : PlayerJourney
    {
        MouseJourney()
            : PlayerJourney("StartScene")
        {
            isWithMouse = true;
        }
        // A locked cursor can't point at a button, so this fails at once with the name of the
        // element before anything is pressed.
        void Click(const std::string& element, Place place = Here::current())
        {
            if (Input::IsCursorLocked())
                Fail("there is no cursor to click " + element, place);
            Press(element, place);
        }
        // Aims a little above the thing's position and clicks only when the raycaster has found
        // this very thing; an earlier click could take something else or nothing. It returns once
        // the thing is in his hands, so a throw can follow.
        void Take(SceneObject& thing)
        {
            LookAt(thing.GetPosition() + Vector3{0, 0.15f, 0});
            Until("it is aimed at", [&] { return Get<PlayerRaycaster>().FoundTarget == &thing; });
            Key("Mouse Left");
            Until("it is held", [&] { return Get<PlayerInteractSystem>().ItemInHands() == &thing; });
        }
    };

    TEST(MouseJourney, AnEveningWithMouseAndKeysAlone)
    {
        MouseJourney evening;
        Log::TakeProblems(); // the start misses the net
        Ridazizu& him = *evening.Get<NpcLevelSpawner>().Ridazizu();
        evening.Get<PlayerControllerNew>().SetPositionAndRotation({0, 0, 11.5f}, {}); // before his gate
        evening.WalkTo({0, 0, 14.5f});
        evening.Until("he is awake", [&] { return him.GetObject().IsActive() && him.IsInitialized(); });
        him.SetPositionAndRotation({-10.5f, 0, 18}, {}); // in his house
        // He keeps only his present patrol point, so no round leads him on to another one before
        // the box is thrown.
        him.SetPatrolPoints({*him.GetCurrentPatrolPoint()});
        // He may still be walking to the steps he heard. That is the same state by which the test
        // later knows that he has heard the box, so he must have left it first.
        evening.Until("he has forgotten the steps",
            [&] { return him.CurrentState().StateType() != StateAiType::WalkToDestination; });

        SceneObject& box = evening.Find("hunt/box");
        evening.WalkTo(box.GetPosition(), 1.3f);
        evening.Take(box);
        evening.Step(5);
        evening.TakePicture("MouseTake");
        evening.Step(40);
        evening.LookAt({-6, 1, 16});
        evening.TakePicture("MouseHeld");
        // The button is held for 60 steps and then let go, which throws the box towards the point
        // he looks at.
        Input::Key("Mouse Right", true);
        evening.Step(60);
        Input::Key("Mouse Right", false);
        evening.Step(12);
        evening.TakePicture("MouseThrow");
        evening.Until("he goes where the box fell",
            [&] { return him.CurrentState().StateType() == StateAiType::WalkToDestination; });

        evening.WalkTo({4.6f, 0, 17.5f});
        evening.LookAt({-3, 1, 18});
        evening.Until(
            "he sees the player", [&] { return him.CurrentState().StateType() == StateAiType::ChasePlayer; }, 1200);
        evening.WalkTo({4.6f, 0, 14}); // round the corner of the den
        evening.Until(
            "he has lost him", [&] { return him.CurrentState().StateType() == StateAiType::IdleWaiting; }, 900);
        // That the chase is over doesn't yet tell how it ended; being caught has to be ruled out
        // separately.
        EXPECT_FALSE(evening.Get<PlayerStateHolder>().HasState(PlayerState::IsCaught));

        evening.Key("P");
        evening.WaitFor("Leave level");
        // Taken while the menu is open. W and Space must then leave him within 0.05 of this place.
        const Vector3 place = evening.GetPosition();
        evening.Key("W", 30);
        evening.Key("Space");
        evening.TakePicture("MousePause");
        evening.Key("Escape");
        evening.WaitUntilGone("Leave level");
        EXPECT_LT(Distance(evening.GetPosition(), place), 0.05f) << "keys count only where a finger could press";
        // Needed before the click: Click fails as long as the cursor is locked.
        evening.Key("Tab");
        evening.Click("Settings");
        evening.WaitFor("Leave level");
        evening.Click("Leave level");
        evening.WaitFor("Tap to continue", 900);
        evening.Key("E");
        evening.WaitUntilGone("Tap to continue");
        evening.WaitFor("Daily gift");
        evening.Key("Escape");
        evening.WaitUntilGone("Day 1");
        evening.Click("Play");
        evening.WaitFor("Continue");
        evening.Click("Continue");
        evening.WaitFor("Where to?");
        evening.Click("Play");
        evening.WaitFor("Tap to continue", 900);
        evening.Key("Escape"); // asks nothing that would then stand in the level
        evening.Key("W");
        evening.WaitUntilGone("Tap to continue");
        EXPECT_FALSE(evening.Sees("Quit Zanthor?"));
        EXPECT_EQ(Log::TakeProblems(), std::vector<std::string>());
    }
}
