/*
 * Plays the effects showcase scene through simulated keys, mouse turns and wheel steps, then
 * checks the state of the hero and his camera. A shared fixture loads the scene and holds
 * references to both; the tests drive input through it, let frames pass with Step or Until, and
 * read public fields such as casting, canUlt and currDistance. Input takes effect only once frames
 * have run, so a step or a wait stands between an action and its check. Pictures are taken along
 * the way for looking at by eye.
 */
#include "engine/animation/Animator.h"
#include "engine/input/Input.h"
#include "engine/physics/CharacterController.h"
#include "engine/ui/Graphic.h"
#include "game/devtools/showcase/CameraController.h"
#include "game/devtools/showcase/CameraShaker.h"
#include "game/devtools/showcase/MovementInput.h"
#include "game/devtools/showcase/TargetProjectile.h"
#include "tests/journeys/Journey.h"

using namespace Showcase;

namespace
{
    // The order of construction matters: the Journey base is built first, then hero and eye look
    // themselves up with Find, and only then does the constructor's body run its 30 frames. Both
    // members are references, so they hold only as long as the scene of this journey does.
    struct ShowcaseJourney : Journey
    {
        ShowcaseJourney()
            : Journey("EffectsShowcase")
        {
            Step(30); // he has come to the ground
        }
        bool IsCasting() const { return hero.casting; }
        // The slot counts from 0, so the key "1" belongs to slot 0. Find is dereferenced
        // unchecked, so the effect needs a ParticleSystem.
        bool IsPlaying(int slot) const { return hero.Effects[std::size_t(slot)]->Find<ParticleSystem>()->IsEmitting(); }
        void Wheel(float steps)
        {
            // The wheel alone changes nothing yet; the two frames after it let the camera take the
            // new distance up.
            Input::Wheel(steps);
            Step(2);
        }
        MovementInput& hero = Find<MovementInput>();
        CameraController& eye = Find<CameraController>();
    };

    TEST(Showcase, TheCameraCirclesWithinItsLimitsAndBeforeWalls)
    {
        ShowcaseJourney showcase;
        CameraController& eye = showcase.eye;
        EXPECT_TRUE(Input::IsCursorLocked());
        // 4000 is far more than the range between the limits, so the angle has to end exactly on
        // one of them and can be compared without tolerance.
        showcase.Turn({0, 4000});
        EXPECT_EQ(eye.y, eye.yMinLimit);
        showcase.Turn({0, -4000});
        EXPECT_EQ(eye.y, eye.yMaxLimit);
        // With both angles at 0 the camera stands level and straight behind him, which makes its z
        // predictable below.
        eye.y = eye.x = 0;
        showcase.Wheel(-55); // beyond the wall behind him
        EXPECT_NEAR(eye.currDistance, 16, 0.01f);
        showcase.Step(2);
        ASSERT_TRUE(eye.hit);
        // The chosen distance and the real place are two things: currDistance stays at 16, while
        // the wall keeps the camera at z -11.75.
        EXPECT_NEAR(eye.GetTransform().GetPosition().z, -11.75f, 0.05f);
        showcase.Wheel(1000);
        showcase.Step(2);
        EXPECT_EQ(eye.currDistance, 2);
    }

    TEST(Showcase, HeWalksWhereTheCameraLooksAndStopsAtWalls)
    {
        ShowcaseJourney showcase;
        const Transform& hero = showcase.hero.GetTransform();
        EXPECT_NEAR(hero.GetPosition().y, 0, 0.05f);
        EXPECT_TRUE(showcase.hero.isGrounded);
        // The position is copied before the key goes down, because hero refers to the living
        // transform and would otherwise be compared with itself.
        const auto walk = [&](const std::string& key, int frames)
        {
            const Vector3 before = hero.GetPosition();
            showcase.Key(key, frames);
            return hero.GetPosition() - before;
        };
        EXPECT_NEAR(walk("W", 60).z, 9, 0.3f);
        EXPECT_NEAR(walk("S", 60).z, -6, 0.3f) << "slower backwards";
        // At 6 units in 60 frames, 180 frames would take him 18 units back. The room is shorter,
        // so where he ends is decided by the wall and not by the time.
        walk("S", 180);
        EXPECT_NEAR(hero.GetPosition().z, -11.45f, 0.1f) << "before the wall";
        EXPECT_GT(walk("D", 30).x, 3);
    }

    TEST(Showcase, ShotsCurveAndStillHit)
    {
        ShowcaseJourney showcase;
        showcase.Until("the aim has found the target", [&] { return showcase.hero.activeTarger; });
        showcase.TakePicture("ShowcaseAim");
        // Set down without a release, the button stays held through the coming frames until it is
        // set to false below.
        Input::Key(Input::mouseButton, true);
        showcase.Step(60);
        const auto shots = showcase.GetScene().FindAll<TargetProjectile>();
        // 60 frames are one second, which at a shot each 0.1 seconds gives 10; the tolerance of 1
        // covers the frame on which the first one falls. The count works only while the shots are
        // still on their way.
        EXPECT_NEAR(double(shots.size()), 10, 1) << "one each 0.1 seconds, and none has arrived";
        float widest = 0;
        // Takes the largest distance to either side, as single shots may bend left, right or
        // hardly at all at this moment.
        for (const TargetProjectile* each : shots)
            widest = std::max(widest, std::abs(each->GetTransform().GetPosition().x));
        EXPECT_GT(widest, 0.4f);
        showcase.TakePicture("ShowcaseShots");
        Input::Key(Input::mouseButton, false);
        // With the button up no new shots come, so after three seconds an empty list means that
        // those in flight have ended and were removed.
        showcase.Step(180);
        EXPECT_TRUE(showcase.GetScene().FindAll<TargetProjectile>().empty());
        showcase.Key("Mouse Right");
        showcase.Step(10);
        showcase.TakePicture("ShowcaseStrike");
    }

    TEST(Showcase, CastsAreAimedHeldAndBrokenOff)
    {
        ShowcaseJourney showcase;
        MovementInput& hero = showcase.hero;
        showcase.eye.y = 25; // he looks at the ground
        showcase.Step(3);
        showcase.Key("3");
        showcase.Step(3);
        // While a place is being chosen the marker on the ground stands in for the aim, so one is
        // on and the other off.
        EXPECT_TRUE(hero.TargetMarker->IsActive());
        EXPECT_FALSE(hero.aim->IsEnabled());
        // The right button before the left one gives the choice up: the marker goes and no cast
        // has begun.
        showcase.Key("Mouse Right");
        showcase.Step(2);
        EXPECT_FALSE(hero.TargetMarker->IsActive());
        EXPECT_FALSE(hero.casting);

        showcase.Key("3");
        showcase.Step(3);
        // Copied before the click, since the marker is free to move or vanish afterwards. Key "3"
        // is slot 2, so EffectsCast[2] has to burn at exactly this place.
        const Vector3 place = hero.TargetMarker->GetPosition();
        showcase.Key("Mouse Left");
        showcase.Step(240);
        EXPECT_TRUE(hero.casting) << "until it is broken off";
        EXPECT_EQ(hero.EffectsCast[2]->GetPosition(), place);
        showcase.TakePicture("Showcase3");
        showcase.Key("Mouse Right");
        showcase.Step(90);
        EXPECT_FALSE(hero.casting);
        EXPECT_TRUE(hero.canMove);
        // Once broken off, the effect hangs on the hero again instead of staying behind at the
        // place of the cast.
        EXPECT_EQ(hero.EffectsCast[2]->GetParent(), &hero.GetObject());
    }

    TEST(Showcase, UltimatesAreFiredInTimeOrLapseAndComeHome)
    {
        ShowcaseJourney showcase;
        MovementInput& hero = showcase.hero;
        showcase.eye.y = 25;
        showcase.Step(3);
        // Chooses the place, confirms it and returns as soon as the ultimate is armed. Whether it
        // is then fired or left to lapse is up to the caller.
        const auto cast = [&](const std::string& key)
        {
            showcase.Key(key);
            showcase.Step(3);
            showcase.Key("Mouse Left");
            showcase.Until("the ultimate is armed", [&] { return hero.canUlt; });
        };
        cast("1");
        EXPECT_TRUE(hero.ultIcons[0]->IsActive());
        showcase.Until("it has lapsed", [&] { return !hero.canUlt; });
        EXPECT_FALSE(hero.ultIcons[0]->IsActive());
        EXPECT_EQ(hero.UltimateEffect[0]->GetParent(), &hero.GetObject());

        // The lapse of the ultimate and the end of the cast are separate states; the next cast
        // starts only after casting is false as well.
        showcase.Until("the cast is over", [&] { return !hero.casting; });
        cast("1");
        // The same key, pressed again while canUlt holds, fires the ultimate instead of starting a
        // new cast.
        showcase.Key("1");
        showcase.Step(5);
        EXPECT_EQ(hero.UltimateEffect[0]->GetParent(), nullptr) << "where he has cast";
        EXPECT_FALSE(hero.canUlt);
        showcase.TakePicture("ShowcaseUltimate1");
        showcase.Until("the cast is over", [&] { return !hero.casting; });
        cast("C"); // while the first one may still burn
        showcase.Key("C");
        showcase.Step(5);
        showcase.TakePicture("ShowcaseUltimateC");
        showcase.Step(360);
        // The slots of the two keys used: "1" is 0, and "C" is 6 in the order 1, 2, 3, 4, Z, X, C,
        // V.
        for (const int slot : {0, 6})
            EXPECT_EQ(hero.UltimateEffect[std::size_t(slot)]->GetParent(), &hero.GetObject()) << slot;
    }

    // Looked at one by one: ./test Showcase, then build/journeys.
    TEST(Showcase, EverySlotAtItsHeight)
    {
        ShowcaseJourney showcase;
        MovementInput& hero = showcase.hero;
        showcase.eye.y = 36;
        showcase.eye.currDistance = 5;
        showcase.Step(3);
        // The number is how many frames pass between the cast and its picture, a different one for
        // the slots as their effects unfold at their own pace.
        const std::pair<std::string, int> keys[]
            = {{"1", 100}, {"2", 30}, {"3", 100}, {"4", 80}, {"Z", 90}, {"X", 100}, {"C", 100}, {"V", 110}};
        for (const auto& [key, frames] : keys)
        {
            showcase.Key(key);
            showcase.Step(3);
            // "2" goes off without a place being confirmed, so no click follows it.
            if (key != "2")
                showcase.Key("Mouse Left");
            showcase.Step(frames);
            showcase.TakePicture("ShowcaseSlot" + key);
            // The cast on "3" lasts until it is broken off; without the right button the wait at
            // the end of the round would run out.
            if (key == "3")
                showcase.Key("Mouse Right");
            if (hero.canUlt)
            {
                showcase.Key(key);
                showcase.Step(key == "2" ? 20 : 12);
                showcase.TakePicture("ShowcaseSlot" + key + "Ultimate");
            }
            // Both flags have to be clear before the next key, or it would come while the hero is
            // still busy with the last one.
            showcase.Until(
                "it is over", [&] { return !hero.casting && !hero.fastSkillrefresh; }, 600);
            showcase.Step(120);
        }
        // Tolerates only problems that speak of the remote configuration. An empty list passes
        // too.
        EXPECT_THAT(Log::TakeProblems(), testing::Each(testing::HasSubstr("Remote configuration")));
    }

    TEST(Showcase, EscapeGivesTheMouseBackAndLeadsToTheMenu)
    {
        ShowcaseJourney showcase;
        showcase.Key("Escape");
        EXPECT_FALSE(Input::IsCursorLocked());
        showcase.Until(
            "the menu is there", [&] { return showcase.GetScene().GetName() == "DuziZireVaro"; }, 900);
        // The cursor is checked a second time in the menu, because the change of scene could have
        // locked it again.
        showcase.WaitFor("Play", 900);
        EXPECT_FALSE(Input::IsCursorLocked());
    }
}
