/*
 * Takes two pictures of each of six things in the hands, one in the usual view and one from the
 * side, for a person to look at. The test itself only checks at the end that the log holds no
 * problems from the whole run.
 */
#include "engine/render/Camera.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/hands/WorldItem.h"
#include "tests/journeys/Journey.h"

namespace
{
    TEST(HandsShow, Pictures)
    {
        Journey journey("HandsShow");
        journey.Step(30);
        auto& hands = journey.GetScene().GetContainer().Resolve<PlayerInteractSystem>();
        for (const char* id : {"box", "vase", "pumpkin", "apple", "battery", "bottle"})
        {
            journey.Find(id).Find<WorldItem>()->PlaceItemLogic();
            auto& animation = journey.Find<PlayerControllerNew>().Animation();
            animation.ItemSetTrigger("Take");
            animation.ItemSetBool("Carry", true);
            animation.SetBool("Carry", true);
            journey.Step(90);
            journey.TakePicture(std::string("hands-") + id);
            SceneObject& eye = journey.GetScene().Add("side");
            eye.SetPosition({-1.1f, 1.7f, 1.0f});
            eye.LookAt({0, 1.3f, 0.25f});
            // The side camera gets its own depth so that its picture is the one shown. It is
            // destroyed after the picture, or the next thing's first view would come from the side
            // as well.
            eye.Add<Camera>().depth = 5;
            journey.Step(2);
            journey.TakePicture(std::string("side-") + id);
            eye.Destroy();
            hands.ThrowItemNoAnim();
            // Moved away so that it doesn't lie in the way of the next thing.
            journey.Find(id).SetPosition({0, 0, -3});
            journey.Step(20);
        }
        EXPECT_EQ(Log::TakeProblems(), std::vector<std::string>());
    }
}
