#include "game/ai/ridazizu/Ridazizu.h"
#include "game/data/records/ApplesHolder.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/PlayerRaycaster.h"
#include "tests/journeys/PlayerJourney.h"

namespace
{
    struct FirstEvening : PlayerJourney
    {
        FirstEvening()
            : PlayerJourney("StartScene")
        {
        }
        Ridazizu* him = nullptr;

        bool Is(StateAiType kind) const { return him->CurrentState().StateType() == kind; }
        bool IsCaught() { return Get<PlayerStateHolder>().HasState(PlayerState::IsCaught); }
        Vector3 HisFace() const { return him->GetTransform().GetPosition() + Vector3{0, 1.5f, 0}; }
        void ThrowTheBox(const Vector3& target)
        {
            SceneObject& box = Find("hunt/box");
            WalkTo(box.GetPosition(), 1.3f);
            LookAt(box.GetPosition() + Vector3{0, 0.15f, 0});
            Until("the box is aimed at", [&] { return Get<PlayerRaycaster>().FoundTarget == &box; });
            Press("Action");
            Until("it is held", [&] { return Get<PlayerInteractSystem>().ItemInHands() == &box; });
            Step(40);
            LookAt(target);
            Hold("Throw", 60);
        }
    };

    TEST(TestScene, TheFirstEvening)
    {
        FirstEvening evening;
        Log::TakeProblems(); // the start misses the net
        evening.game.GetContainer().Resolve<IApplesHolder>().AddGoldenApples(1000, nullptr);
        evening.him = evening.Get<NpcLevelSpawner>().Ridazizu();
        Ridazizu& him = *evening.him;
        EXPECT_FALSE(him.GetObject().IsActive()) << "he sleeps";

        evening.Get<PlayerControllerNew>().SetPositionAndRotation({0, 0, 11.5f}, {}); // before his gate
        evening.WalkTo({0, 0, 14.5f});
        evening.Until("he is awake", [&] { return him.GetObject().IsActive() && him.IsInitialized(); });
        him.SetPositionAndRotation({-10.5f, 0, 18}, {}); // in his house
        him.SetPatrolPoints({*him.GetCurrentPatrolPoint()});
        evening.Until("he has forgotten the steps", [&] { return !evening.Is(StateAiType::WalkToDestination); });
        evening.ThrowTheBox({-6, 1, 16});
        evening.Until("he goes where the box fell", [&] { return evening.Is(StateAiType::WalkToDestination); });
        evening.WalkTo({4.6f, 0, 17.5f});
        evening.LookAt({-3, 1, 18});
        evening.TakePicture("EveningNoise");

        evening.Until(
            "he sees the player", [&] { return evening.Is(StateAiType::ChasePlayer); }, 1200);
        evening.LookAt(evening.HisFace());
        evening.TakePicture("EveningChase");
        evening.WalkTo({4.6f, 0, 14});
        evening.Until("he loses him at the refuge", [&] { return evening.Is(StateAiType::IdleWaiting); });
        EXPECT_FALSE(evening.IsCaught());
        evening.LookAt(evening.HisFace());
        evening.TakePicture("EveningRefuge");

        evening.WalkTo({4.6f, 0, 17.5f});
        evening.Until(
            "he finds him again and catches him", [&] { return evening.IsCaught(); }, 1200);
        evening.Step(10);
        evening.TakePicture("EveningCaught");
        evening.WaitFor("Caught!");
        evening.Step(60);
        evening.TakePicture("EveningPopup");
        EXPECT_LT(Angle(evening.HisFace() - evening.Eyes().GetPosition(), evening.Eyes().GetForward()), 5)
            << "face to face";

        evening.Press("Apples");
        evening.WaitUntilGone("Caught!");
        EXPECT_FALSE(evening.IsCaught());
        EXPECT_TRUE(evening.Is(StateAiType::Stunned));
        evening.LookAt(evening.HisFace());
        evening.TakePicture("EveningStunned");
        EXPECT_TRUE(evening.Is(StateAiType::Stunned));

        evening.WalkTo({4.6f, 0, 14}); // into the refuge, while he can't follow
        evening.Until(
            "he has come round and goes", [&] { return evening.Is(StateAiType::Patrolling); }, 1500);
        EXPECT_FALSE(evening.IsCaught());
        evening.Get<PlayerControllerNew>().SetPositionAndRotation({4.6f, 0, 17.5f}, {});
        him.SetPositionAndRotation(evening.GetPosition() - Vector3{3, 0, 0}, Quaternion::Euler({0, 90, 0}));
        evening.Until(
            "he catches him again", [&] { return evening.IsCaught(); }, 1500);
        evening.WaitFor("Caught!");
        evening.WaitUntilGone("Caught!", 600); // the time runs out
        evening.Step(100);
        evening.TakePicture("EveningFade");
        evening.WaitFor("Tap to continue", 1500);
        evening.Press("Tap to continue");
        evening.WaitFor("Throw", 600);
        EXPECT_EQ(evening.GetScene().GetName(), "TestScene");
        EXPECT_FALSE(evening.IsCaught());
        EXPECT_EQ(Log::TakeProblems(), std::vector<std::string>());
    }
}
