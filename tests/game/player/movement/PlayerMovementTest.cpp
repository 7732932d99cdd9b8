/*
 * Plays the player's movement through scripted input and checks what comes out. Walker stands him
 * in the garden, and the tests then hold keys, set axes or move a touch, step a number of frames
 * and read back his position, state, friction, view or the noises he made. The noise event and the
 * input are static and shared between the tests, so what a test presses or sets has to be let go
 * before the next one begins. The frame counts are times: 60 frames make a second.
 */
#include "engine/input/Input.h"
#include "engine/ui/Joystick.h"
#include "game/core/pause/TimeManager.h"
#include "game/player/PlayerControllerNew.h"
#include "tests/journeys/PlayerJourney.h"

namespace
{
    struct Walker : PlayerJourney
    {
        PlayerControllerNew& player = *Journey::Find("player").Find<PlayerControllerNew>();
        PlayerStateHolder& state = Get<PlayerStateHolder>();
        std::vector<NoiseSource> noises;

        Walker()
        {
            PlayerControllerNew::OnMakingNoise().Add(
                &player, [this](const Vector3&, NoiseSource source) { noises.push_back(source); });
            Journey::Find("player").SetPosition({-8, 0, 7}); // in the garden, behind the house
            // Half a second lets him come to rest, and the noises of that are thrown away so that
            // a test begins with an empty list.
            Step(30);
            noises.clear();
        }
        // The listener holds a pointer to this object, so it may not outlive it. The assignment
        // empties the whole event, with the listeners of others too.
        ~Walker() { PlayerControllerNew::OnMakingNoise() = {}; }
        void Walk(const std::string& key, int frames)
        {
            Input::Key(key, true);
            Step(frames);
            Input::Key(key, false);
        }
        // Folds the angle into -180 to 180, so that a view of 285 degrees reads as -75.
        float Pitch() { return std::remainder(Eyes().GetEulerAngles().x, 360.0f); }
        float Friction() { return player.playerMovementSettings.collider->GetFriction(); }
    };

    TEST(PlayerMovement, StepsAreHeardByTheWayThatIsReallyCovered)
    {
        Walker game;
        const float start = game.GetPosition().z;
        game.Walk("S", 6);
        EXPECT_LT(game.GetPosition().z, start - 0.4f) << "he goes at once";
        const float stopped = game.GetPosition().z;
        game.Step(2);
        EXPECT_NEAR(game.GetPosition().z, stopped, 0.15f) << "and stands at once";
        game.Walk("S", 30); // to the wall
        game.noises.clear();
        // For 1.5 seconds the key is held while the wall keeps him in place: noises counted by
        // time instead of by way would show up here.
        game.Walk("S", 90);
        EXPECT_THAT(game.noises, testing::IsEmpty()) << "pushing a wall makes no steps";
        game.Walk("D", 60);
        EXPECT_GE(game.noises.size(), 2u);
        EXPECT_THAT(game.noises, testing::Each(NoiseSource::Footstep));
        game.noises.clear();
        game.Key("C");
        const float before = game.GetPosition().x;
        game.Walk("A", 60);
        EXPECT_NEAR(before - game.GetPosition().x, game.Get<PlayerMovementSettings>().speed / 2, 0.4f)
            << "at half the speed";
        EXPECT_THAT(game.noises, testing::Not(testing::IsEmpty()));
        EXPECT_THAT(game.noises, testing::Each(NoiseSource::Crouch));
    }

    TEST(PlayerMovement, TwoKeysAreNoFasterThanOneAndALightTouchMovesHim)
    {
        Walker game;
        const auto measure = [&](std::initializer_list<const char*> keys)
        {
            game.Journey::Find("player").SetPosition({-8, 0, 7});
            game.Step(30);
            for (const char* key : keys)
                Input::Key(key, true);
            game.Step(10);
            const Vector3 before = game.GetPosition();
            game.Step(30);
            const float way = Distance(game.GetPosition(), before);
            for (const char* key : keys)
                Input::Key(key, false);
            game.Step(5);
            return way * 2; // a second has 60 frames
        };
        const float speed = game.Get<PlayerMovementSettings>().speed;
        EXPECT_NEAR(measure({"D"}), speed, 0.1f);
        // Two full axes added up without a limit would give about 1.41 times the speed.
        EXPECT_NEAR(measure({"D", "W"}), speed, 0.1f);
        Input::SetAxis("Horizontal", 0.05f); // as a finger near the stick's middle does
        EXPECT_NEAR(measure({}), speed * 0.05f, 0.05f);
        Input::SetAxis("Horizontal", 0);
    }

    TEST(PlayerMovement, AJumpEndsACrouchAndBlocksTheNextForASecond)
    {
        Walker game;
        game.Key("C");
        game.Step(20);
        game.Key("Space");
        EXPECT_FALSE(game.state.HasState(PlayerState::IsSitting));
        float highest = 0;
        game.Until("he has landed",
            [&]
            {
                highest = std::max(highest, game.GetPosition().y);
                // He is still grounded right after the key, so the height has to be passed first,
                // or the wait would end before the jump.
                return game.state.HasState(PlayerState::IsGrounded) && highest > 0.5f;
            });
        EXPECT_NEAR(highest, game.player.playerMovementSettings.maxJumpHeight, 0.25f);
        EXPECT_THAT(game.noises, testing::Contains(NoiseSource::Landing));
        game.Step(70);
        game.Key("Space");
        game.Step(5);
        EXPECT_TRUE(game.state.HasState(PlayerState::IsJumping));
        game.Until("he has landed again", [&] { return !game.state.HasState(PlayerState::IsJumping); });
        game.Key("Space");
        game.Step(2);
        EXPECT_FALSE(game.state.HasState(PlayerState::IsJumping)) << "too early";
    }

    TEST(PlayerMovement, WhoComesOffAStepLandsUnheard)
    {
        Walker game;
        // The noises aren't cleared between the two rounds, so the silent height has to come
        // first: the count is 0 after 0.25 and 1 after 0.8.
        for (const auto& [height, isHeard] : {std::pair(0.25f, false), std::pair(0.8f, true)})
        {
            game.Journey::Find("player").SetPosition({-8, height, 7});
            game.Step(60);
            EXPECT_EQ(std::ranges::count(game.noises, NoiseSource::Landing), isHeard ? 1 : 0) << height;
        }
    }

    TEST(PlayerMovement, FrictionReturnsAfterACancelledJump)
    {
        Walker game;
        const float friction = game.Friction();
        game.Key("Space");
        game.Step(5);
        EXPECT_EQ(game.Friction(), 0);
        // Catching him in mid-air breaks the jump off with the friction still at 0; two seconds
        // later it has to be what it was before.
        game.player.Catch();
        game.player.UnCatch();
        game.Step(120);
        EXPECT_EQ(game.Friction(), friction);
    }

    TEST(PlayerMovement, TheLookStopsShortOfUprightAndStaysFinite)
    {
        Walker game;
        for (const float way : {2000.0f, -2000.0f})
        {
            game.Look({0, way});
            EXPECT_NEAR(game.Pitch(), way > 0 ? -75 : 75, 0.1f);
        }
        // A pitch of 180 has a half angle of 90 degrees and one of 540 a half angle of 270, where
        // the tangent has no finite value. Either limit will do as the result, hence the absolute
        // value.
        for (const float half : {180.0f, -180.0f, 540.0f}) // no tangent there
        {
            game.player.View().SetRotation(Quaternion::Euler({half, 0, 0}));
            game.Step();
            EXPECT_NEAR(std::abs(game.Pitch()), 75, 0.1f);
        }
    }

    TEST(PlayerMovement, TheStickLetsGoWhenTheGamePauses)
    {
        Walker game;
        auto& stick = game.Find<Joystick>();
        Vector3 corners[4];
        RectTransform::Of(stick.GetObject())->GetWorldCorners(corners);
        const Vector3 center = (corners[0] + corners[2]) * 0.5f;
        const Vector2 middle{center.x, center.y};
        Input::PointerDown(1, middle);
        game.Step();
        Input::PointerMove(1, middle + Vector2{0, 60});
        game.Step(2);
        EXPECT_GT(Input::GetAxis("Vertical"), 0.3f);
        game.game.GetContainer().Resolve<TimeManager>().PauseGame(&stick);
        // The finger is still down and moves on, which must not bring the axis back.
        Input::PointerMove(1, middle + Vector2{0, 70});
        game.Step(2);
        EXPECT_EQ(Input::GetAxis("Vertical"), 0) << "the finger has to press again";
        game.game.GetContainer().Resolve<TimeManager>().ResumeGame(&stick);
        Input::PointerUp(1, middle);
        game.Step();
    }
}
