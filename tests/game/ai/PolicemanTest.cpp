#include "game/ai/policeman/Policeman.h"
#include "game/ai/policeman/PolicemanStates.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/ai/ridazizu/RidazizuStates.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "tests/game/ai/Guards.h"

namespace
{
    const Vector3 street{-12, 0, -9}, van{-18.7f, 0, 2}, yard{0, 0, 4};

    // He stands in the forbidden street and looks north; the player is far away.
    struct PolicemanTest : testing::Test
    {
        PolicemanTest()
        {
            guards.Remove({"probe"});
            Put(street, street + Vector3::forward);
        }
        void Put(const Vector3& at, const Vector3& lookingAt)
        {
            him.SetPositionAndRotation(at, Quaternion::LookRotation(lookingAt - at));
            him.SetState<PolicemanIdleWaitingState>(EnemyState::Idle);
        }
        StateAiType Kind() const { return him.CurrentState().StateType(); }
        bool Becomes(StateAiType kind, double seconds = 5)
        {
            return guards.Within(seconds, [&] { return Kind() == kind; });
        }
        bool IsCaught() { return guards.Get<PlayerStateHolder>().HasState(PlayerState::IsCaught); }
        void CatchPlayer()
        {
            guards.PlacePlayer(street + Vector3{0, 0, 3});
            ASSERT_TRUE(Becomes(StateAiType::CatchPlayer));
        }
        Guards guards;
        Policeman& him = *guards.Get<NpcLevelSpawner>().Policeman();
    };

    TEST_F(PolicemanTest, ChasesOnlyWhomHeSeesInAForbiddenPlace)
    {
        guards.PlacePlayer(street - Vector3{0, 0, 4});
        guards.Seconds(0.5);
        EXPECT_EQ(Kind(), StateAiType::IdleWaiting) << "not behind his back";
        guards.HidePlayer();
        guards.Step(3);
        guards.PlacePlayer({-12, 0, -1});
        guards.Seconds(0.5);
        EXPECT_EQ(Kind(), StateAiType::IdleWaiting) << "one may walk there";
        guards.PlacePlayer(street + Vector3{0, 0, 3.5f});
        EXPECT_TRUE(Becomes(StateAiType::ChasePlayer, 0.2));
        guards.PlacePlayer(yard);
        EXPECT_TRUE(Becomes(StateAiType::IdleWaiting, 0.5)) << "safe in the yard";
        guards.Seconds(1);
        EXPECT_EQ(Kind(), StateAiType::IdleWaiting);
    }

    TEST_F(PolicemanTest, GoesForWhoComesToTheVanNearHimAndNeverLosesHim)
    {
        const Vector3 corner{-13, 0, -3}, atVan{-14, 0, 1};
        guards.PlacePlayer(atVan);
        guards.Seconds(0.5);
        EXPECT_EQ(Kind(), StateAiType::IdleWaiting) << "too far away";
        guards.HidePlayer();
        guards.Step(3);
        Put(corner, corner - Vector3::forward);
        guards.PlacePlayer(atVan);
        EXPECT_TRUE(Becomes(StateAiType::ChasePlayer, 0.2)) << "behind his back, too";
        guards.PlacePlayer({4, 0, -14});
        guards.Seconds(2);
        EXPECT_EQ(Kind(), StateAiType::ChasePlayer) << "beyond his sight";
    }

    TEST_F(PolicemanTest, LetsGoAtARefuge)
    {
        SceneObject& refuge = guards.GetScene().Add("refuge");
        refuge.tag = "StopChasing";
        refuge.SetPosition({-12, 1, -5});
        auto& zone = refuge.Add<BoxCollider>();
        zone.SetTrigger(true);
        zone.SetSize({6, 2, 1});
        guards.PlacePlayer({-12, 0, -1});
        him.Chase();
        EXPECT_TRUE(Becomes(StateAiType::IdleWaiting));
        guards.Seconds(1);
        EXPECT_NE(Kind(), StateAiType::ChasePlayer) << "his own alert doesn't set him off again";
    }

    TEST_F(PolicemanTest, LiesInWaitWhileThePlayerIsInTheVan)
    {
        Put({-14, 0, 2}, van);
        guards.PlacePlayer({-12, 0, 8});
        him.Chase();
        guards.Step(3);
        guards.PlacePlayer(van);
        EXPECT_TRUE(Becomes(StateAiType::PolicemanVanAmbush, 0.2));
        guards.Seconds(3);
        EXPECT_EQ(Kind(), StateAiType::PolicemanVanAmbush) << "his own alert doesn't pull him out";
        guards.PlacePlayer({-12, 0, 8});
        EXPECT_TRUE(Becomes(StateAiType::ChasePlayer, 0.2));
        guards.PlacePlayer(van);
        const auto show = [this](bool isShown)
        {
            guards.player->GetObject().SetActive(isShown);
            him.GetObject().SetActive(isShown);
            guards.Seconds(0.5);
        };
        show(false);
        show(true);
        EXPECT_NE(Kind(), StateAiType::ChasePlayer) << "a film was shown in between";
    }

    TEST_F(PolicemanTest, KnowsThatThePlayerHasLeftTheVanHoweverHeWasMoved)
    {
        guards.PlacePlayer(van);
        guards.Seconds(0.2);
        guards.player->UnStopPlayer();
        guards.Seconds(0.2);
        EXPECT_TRUE(him.IsIgnoringPlayer());
        guards.PlacePlayer({0, 0, -8}); // stopped and moved at once
        guards.Seconds(0.2);
        EXPECT_FALSE(him.IsIgnoringPlayer() || him.IsPlayerInVanDangerZone());
    }

    TEST_F(PolicemanTest, SwitchedOffInAChaseHeForgetsIt)
    {
        guards.PlacePlayer(street + Vector3{0, 0, 3.5f});
        ASSERT_TRUE(Becomes(StateAiType::ChasePlayer));
        him.SetActiveAi(false);
        guards.PlacePlayer(street + Vector3{0, 0, -5});
        Put(street, street + Vector3::forward);
        him.SetActiveAi(true);
        guards.Seconds(1);
        EXPECT_NE(Kind(), StateAiType::ChasePlayer) << "behind his back";
        guards.HidePlayer();
    }

    TEST_F(PolicemanTest, SwitchedOffHeKeepsTrackOfTheVan)
    {
        guards.PlacePlayer(van);
        guards.Seconds(0.2);
        ASSERT_TRUE(him.IsIgnoringPlayer());
        him.SetActiveAi(false);
        guards.PlacePlayer({0, 0, -8});
        guards.Seconds(0.2);
        him.SetActiveAi(true);
        EXPECT_FALSE(him.IsIgnoringPlayer() || him.IsPlayerInVanDangerZone());
    }

    TEST_F(PolicemanTest, ReportsAPlayerWhomNoWayLeadsToOnceAChase)
    {
        him.SetState<PolicemanChasePlayerState>(EnemyState::ChasePlayer, guards.player);
        him.SetDetectDistance(100);
        guards.Seconds(1);
        EXPECT_EQ(Kind(), StateAiType::ChasePlayer);
        EXPECT_EQ(Log::TakeProblems().size(), 1u);
    }

    TEST_F(PolicemanTest, AStunBeforeTheScreenFadesFreesThePlayer)
    {
        CatchPlayer();
        EXPECT_TRUE(IsCaught());
        guards.Seconds(0.2);
        him.SetParalyzed(StunType::Hit);
        EXPECT_EQ(Kind(), StateAiType::Stunned);
        EXPECT_FALSE(IsCaught());
        guards.HidePlayer();
        him.SetIgnorePlayer(true);
        EXPECT_TRUE(Becomes(StateAiType::IdleWaiting, him.StunnedTime() + 1));
        const Vector3 before = him.GetTransform().GetPosition();
        guards.Seconds(8);
        EXPECT_GT(Distance(him.GetTransform().GetPosition(), before), 1) << "back on his beat";
    }

    TEST_F(PolicemanTest, ThePlayerSlipsAwayWhenTheRidazizuIsStunned)
    {
        CatchPlayer();
        guards.Seconds(0.2);
        guards.Get<EventAggregator>().Publish<IRidazizuStunnedEvent>();
        EXPECT_FALSE(IsCaught());
        guards.HidePlayer();
        EXPECT_TRUE(Becomes(StateAiType::IdleWaiting, 0.1));
        guards.Seconds(3);
        EXPECT_FALSE(guards.game.GetContainer().Resolve<IWindowHandler>().IsOpen(WindowType::ScreenBlocker));
    }

    TEST_F(PolicemanTest, LeavesAloneWhomSomebodyElseHasCaught)
    {
        guards.player->Catch();
        guards.PlacePlayer(street + Vector3{0, 0, 3});
        him.SetState<PolicemanChasePlayerState>(EnemyState::ChasePlayer, guards.player);
        EXPECT_TRUE(Becomes(StateAiType::IdleWaiting));
        guards.Seconds(1);
        EXPECT_EQ(Kind(), StateAiType::IdleWaiting);
        EXPECT_TRUE(IsCaught());
        EXPECT_FALSE(guards.game.GetContainer().Resolve<IWindowHandler>().IsOpen(WindowType::ScreenBlocker));
    }

    TEST_F(PolicemanTest, WalksHisBeatOverOnePointOrCrowdedOnes)
    {
        SceneObject& point = guards.GetScene().Add("point");
        SceneObject& near = guards.GetScene().Add("near");
        point.SetPosition(street + Vector3{2, 0, 0});
        near.SetPosition(street + Vector3{2.1f, 0, 0});
        for (const auto& route : {std::vector<Ref<Transform>>{point}, {point, near}})
        {
            him.SetPatrolPoints(route);
            him.Patrol();
            guards.Seconds(3);
            EXPECT_LT(Distance(him.GetTransform().GetPosition(), point.GetPosition()), 0.4f);
        }
    }

    TEST_F(PolicemanTest, DoesSomethingSpecialWhereHisBeatSaysSo)
    {
        Transform& place = guards.Find("ground/lookout");
        him.SetState<PolicemanSpecialAnimationState>(EnemyState::Patrol, AnimState::Binoculars, place);
        const auto isThere = [&]
        {
            return Distance(him.GetTransform().GetPosition(), place.GetPosition()) < 0.1f
                && Angle(him.GetTransform().GetRotation(), place.GetRotation()) < 1;
        };
        EXPECT_TRUE(guards.Within(15, isThere));
        guards.Seconds(0.5);
        EXPECT_EQ(Kind(), StateAiType::SpecialAnimation);
        EXPECT_TRUE(Becomes(StateAiType::Patrolling, 10));
    }

    TEST_F(PolicemanTest, TakesNoStateOfAnotherCharacter)
    {
        EXPECT_THROW(him.SetState<RidazizuIdleWaitingState>(EnemyState::Idle), ContainerError);
        him.Patrol();
        EXPECT_EQ(Kind(), StateAiType::Patrolling);
    }
}
