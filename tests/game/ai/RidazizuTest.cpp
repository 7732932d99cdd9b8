#include "engine/physics/Rigidbody.h"
#include "game/ui/level/RebornOpenData.h"
#include "tests/game/ai/Hunt.h"

namespace
{
    const Vector3 farAway{0, 3.1f, 300}; // out of sight and hearing

    // He stands in the open yard and looks at the house; the player is far away.
    struct RidazizuTest : testing::Test
    {
        RidazizuTest()
        {
            hunt.player->GetObject().Find<Rigidbody>()->SetKinematic(true);
            hunt.PlacePlayer(farAway);
            Put({2, 0, -7}, {0, 0, -7});
        }
        void Put(const Vector3& at, const Vector3& lookingAt)
        {
            him.SetPositionAndRotation(at, Quaternion::LookRotation(lookingAt - at));
            him.SetState<RidazizuIdleWaitingState>(EnemyState::Idle, true);
        }
        bool Becomes(StateAiType kind, double seconds = 10)
        {
            return hunt.Until([&] { return hunt.Kind() == kind; }, seconds);
        }
        Hunt hunt;
        Ridazizu& him = *hunt.ridazizu;
    };

    TEST_F(RidazizuTest, HearsByTheWayAndTheLoudness)
    {
        struct Case
        {
            NoiseSource source;
            Vector3 at;
            bool isHeard;
        };
        const float detect = him.DistToDetect();
        for (const Case& each :
            {Case{NoiseSource::Crouch, {3, 0, -7}, false}, {NoiseSource::Footstep, {6, 0, -7}, true},
                {NoiseSource::Footstep, {8, 0, -7}, false}, {NoiseSource::Landing, {8, 0, -7}, true},
                // Behind the walls: near as the crow flies, but the way is longer.
                {NoiseSource::Landing, {-11, 0, 2.6f}, false}, {NoiseSource::StrongThrow, {-11, 0, 2.6f}, true}})
        {
            Put({2, 0, -7}, {0, 0, -7});
            him.StartWalkToNoise(each.at, each.source);
            EXPECT_EQ(hunt.Kind() == StateAiType::WalkToDestination, each.isHeard)
                << int(each.source) << " over " << him.CalcPathLength(each.at) << " of " << detect;
            EXPECT_EQ(him.GetNoiseLocation() == each.at, each.source != NoiseSource::Crouch);
        }
    }

    TEST_F(RidazizuTest, SeesChasesCatchesAndIsStunnedByTheRevival)
    {
        hunt.PlacePlayer({-4, 0, 0});
        Put({4, 0, 0}, {8, 0, 0});
        hunt.Seconds(0.5);
        EXPECT_EQ(hunt.Kind(), StateAiType::IdleWaiting) << "not behind his back";
        Put({4, 0, 0}, {0, 0, 0});
        ASSERT_TRUE(Becomes(StateAiType::ChasePlayer, 0.1));
        ASSERT_TRUE(Becomes(StateAiType::CatchPlayer));
        EXPECT_TRUE(hunt.Get<PlayerStateHolder>().HasState(PlayerState::IsCaught));
        const auto popup = [&]
        { return !hunt.windows.opened.empty() && hunt.windows.opened.back().first == WindowType::PopupReborn; };
        ASSERT_TRUE(hunt.Until(popup));
        him.Patrol();
        EXPECT_EQ(hunt.Kind(), StateAiType::CatchPlayer) << "nothing but a stun ends it";
        const auto data = std::any_cast<RebornOpenData>(hunt.windows.opened.back().second);
        EXPECT_TRUE(data.Source->IsRebornAvailable());
        data.OnTimeOutCanceledAdditional();
        EXPECT_EQ(hunt.Kind(), StateAiType::Stunned);
        EXPECT_FALSE(data.Source->IsRebornAvailable());
        hunt.player->UnCatch();
        hunt.PlacePlayer(farAway);
        EXPECT_TRUE(Becomes(StateAiType::IdleWaiting, him.StunnedTime() + 1));
        const Vector3 before = him.GetTransform().GetPosition();
        hunt.Seconds(9);
        EXPECT_GT(Distance(him.GetTransform().GetPosition(), before), 1) << "he walks again";
    }

    TEST_F(RidazizuTest, AStunDuringTheCatchFreesThePlayer)
    {
        hunt.PlacePlayer({0, 0, 0});
        Put({3, 0, 0}, {0, 0, 0});
        ASSERT_TRUE(Becomes(StateAiType::CatchPlayer));
        hunt.Step(3);
        him.SetParalyzed(StunType::Hit);
        EXPECT_EQ(hunt.Kind(), StateAiType::Stunned);
        EXPECT_FALSE(hunt.Get<PlayerStateHolder>().HasState(PlayerState::IsCaught));
    }

    TEST_F(RidazizuTest, AShorterEffectNeverReplacesALongerOne)
    {
        him.SetParalyzed(StunType::Freeze); // 12 seconds
        him.SetParalyzed(StunType::Shocked); // 8
        EXPECT_EQ(him.StunType, StunType::Freeze);
        EXPECT_FALSE(him.CanBeStunned(StunType::Hit, 0));
        EXPECT_TRUE(him.CanBeStunned(StunType::Hit, 12));
        EXPECT_TRUE(Becomes(StateAiType::IdleWaiting, 12.5));
        him.SetParalyzed(StunType::Shocked);
        EXPECT_EQ(him.StunType, StunType::Shocked);
        him.SetState<RidazizuIdleWaitingState>(EnemyState::Idle); // broken off
        EXPECT_TRUE(him.CanBeStunned(StunType::Hit, 1));
    }

    TEST_F(RidazizuTest, AStateThatChangesInItsFirstStepLeavesTheNewOneCurrent)
    {
        std::vector<StateAiType> told;
        him.OnStateChanged.Add(&him, [&told](BaseAI&, State& state) { told.push_back(state.StateType()); });
        him.SetIgnorePlayer(true);
        him.SetState<RidazizuChasePlayerState>(EnemyState::ChasePlayer, hunt.player);
        EXPECT_EQ(told, std::vector{StateAiType::IdleWaiting});
        EXPECT_EQ(him.State(), EnemyState::Idle);
        EXPECT_TRUE(Becomes(StateAiType::Patrolling)) << "its routine runs";
    }

    TEST_F(RidazizuTest, SwitchedOffInTheMidstOfAnythingHeComesBackWhole)
    {
        const auto chase = [&]
        {
            hunt.PlacePlayer({0, 0, 0});
            Put({3, 0, 0}, {0, 0, 0});
        };
        for (const StateAiType kind : {StateAiType::ChasePlayer, StateAiType::CatchPlayer, StateAiType::Paralyzed})
        {
            chase();
            if (kind == StateAiType::Paralyzed)
                him.SetParalyzed(StunType::Freeze);
            ASSERT_TRUE(Becomes(kind));
            hunt.Step(5);
            him.SetActiveAi(false);
            hunt.Step(5);
            EXPECT_FALSE(hunt.Get<PlayerStateHolder>().HasState(PlayerState::IsCaught));
            hunt.PlacePlayer(farAway);
            him.SetActiveAi(true);
            const Vector3 before = him.GetTransform().GetPosition();
            EXPECT_TRUE(Becomes(StateAiType::Patrolling));
            hunt.Seconds(4);
            EXPECT_GT(Distance(him.GetTransform().GetPosition(), before), 1) << int(kind);
        }
    }

    TEST_F(RidazizuTest, PatrolsOverOnePointOrCrowdedOnes)
    {
        SceneObject& point = hunt.scene->Add("point");
        SceneObject& near = hunt.scene->Add("near");
        for (const Vector3& at : {Vector3{5, 0, -7}, Vector3{9, -1, 6.5f}}) // on land and in the pool
        {
            point.SetPosition(at);
            near.SetPosition(at + Vector3{0.1f, 0, 0});
            for (const auto& route : {std::vector<Ref<Transform>>{point}, {point, near}})
            {
                him.SetPatrolPoints(route);
                him.Patrol();
                EXPECT_TRUE(hunt.Until([&] { return Distance(him.GetTransform().GetPosition(), at) < 0.8f; }, 20));
                hunt.Seconds(1);
            }
        }
        him.SetPatrolPoints({point});
        EXPECT_EQ(him.GetNextPatrolPoint(), point.GetPosition());
        him.SetPatrolPoints({point, near, hunt.player->GetObject()});
        EXPECT_EQ(him.GetNextPatrolPoint(), near.GetPosition());
        him.GetNextPatrolPoint();
        EXPECT_EQ(him.GetNextPatrolPoint(), near.GetPosition()) << "back again";
    }
}
