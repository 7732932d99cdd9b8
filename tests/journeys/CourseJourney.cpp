/*
 * Leads the player over a small course: a jump onto a crate, then a beam that he passes only when
 * crouching. W is held through Input wherever something else has to happen while he walks.
 */
#include "engine/input/Input.h"
#include "game/player/PlayerControllerNew.h"
#include "tests/journeys/PlayerJourney.h"

namespace
{
    TEST(Course, HeJumpsOntoTheCrateAndCrouchesUnderTheBeam)
    {
        PlayerJourney journey;
        auto& state = journey.Get<PlayerStateHolder>();
        const Vector3 crate = journey.Find("course/crate").GetPosition(),
                      beam = journey.Find("course/beam").GetPosition();
        journey.WalkTo(crate - Vector3{1.3f, 0, 0}, 0.2f);
        journey.LookAt(beam + Vector3{0, 1.3f, 0});
        Input::Key("W", true);
        journey.Key("Space");
        // W is released shortly before the crate's middle, so that he comes to rest on top of it.
        journey.Until("he is above the crate", [&] { return journey.GetPosition().x > crate.x - 0.3f; });
        Input::Key("W", false);
        journey.Step(60);
        EXPECT_NEAR(journey.GetPosition().y, crate.y + 0.35f, 0.05f);
        journey.TakePicture("CourseCrate");

        const auto walk = [&](int frames)
        {
            Input::Key("W", true);
            journey.Step(frames);
            Input::Key("W", false);
        };
        walk(30);
        journey.Step(30);
        walk(60);
        EXPECT_LT(journey.GetPosition().x, beam.x) << "upright he doesn't pass";
        journey.Key("C");
        journey.Step(20);
        journey.TakePicture("CourseBeam");
        // The same 60 frames of walking as in the upright attempt; only the crouching makes the
        // difference.
        walk(60);
        EXPECT_GT(journey.GetPosition().x, beam.x + 0.5f);
        // The second press stands him up again, with his eyes back at 1.5.
        journey.Key("C");
        journey.Step(30);
        EXPECT_FALSE(state.HasState(PlayerState::IsSitting));
        EXPECT_NEAR(journey.Eyes().GetPosition().y, 1.5f, 0.02f);
    }
}
