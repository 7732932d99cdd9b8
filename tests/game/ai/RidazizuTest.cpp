#include "engine/navigation/NavigationSurface.h"
#include "engine/physics/Rigidbody.h"
#include "game/ai/ICharacterSkin.h"
#include "game/ai/StuckTest.h"
#include "game/core/audio/AudioEventSystem.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/data/records/ApplesHolder.h"
#include "game/items/BatteryRechargedTrap.h"
#include "game/level/doors/DoorRegular.h"
#include "game/level/props/BrokenGlass.h"
#include "game/skins/SkinsController.h"
#include "game/ui/framework/ViewPool.h"
#include "tests/game/ai/Hunt.h"

namespace
{
    struct Alarm : Implements<IAlertEvent>
    {
        void OnEvent(EventTag<IAlertEvent>, const Vector3&, bool isAggressive) override { isOn = isAggressive; }
        bool isOn = false;
    };

    TEST(Ridazizu, HearsByTheWayAndTheLoudness)
    {
        Hunt hunt;
        Ridazizu& him = *hunt.ridazizu;
        struct Case
        {
            NoiseSource source;
            Vector3 at;
            bool isHeard;
        };
        for (const Case& each :
            {Case{NoiseSource::Crouch, {3, 0, -7}, false}, {NoiseSource::Footstep, {6, 0, -7}, true},
                {NoiseSource::Footstep, {8, 0, -7}, false}, {NoiseSource::Landing, {8, 0, -7}, true},
                // Behind the walls: near as the crow flies, but the way is longer.
                {NoiseSource::Landing, {-11, 0, 2.6f}, false}, {NoiseSource::StrongThrow, {-11, 0, 2.6f}, true}})
        {
            hunt.Put({2, 0, -7}, {0, 0, -7});
            him.StartWalkToNoise(each.at, each.source);
            EXPECT_EQ(hunt.Kind() == StateAiType::WalkToDestination, each.isHeard)
                << int(each.source) << " over " << him.CalcPathLength(each.at) << " of " << him.DistToDetect();
            EXPECT_EQ(him.GetNoiseLocation() == each.at, each.source != NoiseSource::Crouch);
        }
    }

    TEST(Ridazizu, SeesChasesCatchesAndIsStunnedByTheRevival)
    {
        Hunt hunt;
        Ridazizu& him = *hunt.ridazizu;
        hunt.game.GetContainer().Resolve<IApplesHolder>().AddGoldenApples(1000, nullptr);
        hunt.PlacePlayer({-2, 0, 0});
        hunt.Put({4, 0, 0}, {8, 0, 0});
        hunt.Seconds(0.5);
        EXPECT_EQ(hunt.Kind(), StateAiType::IdleWaiting) << "not behind his back";
        hunt.Put({4, 0, 0}, {0, 0, 0});
        ASSERT_TRUE(hunt.Becomes(StateAiType::ChasePlayer, 0.1));
        ASSERT_TRUE(hunt.Becomes(StateAiType::CatchPlayer));
        auto& flags = hunt.Get<PlayerStateHolder>();
        EXPECT_TRUE(flags.HasState(PlayerState::IsCaught));
        hunt.WaitFor("Caught!");
        him.Patrol();
        EXPECT_EQ(hunt.Kind(), StateAiType::CatchPlayer) << "nothing but a stun ends it";
        hunt.Press("Apples");
        hunt.WaitUntilGone("Caught!");
        EXPECT_EQ(hunt.Kind(), StateAiType::Stunned);
        EXPECT_FALSE(flags.HasState(PlayerState::IsCaught));
        hunt.HidePlayer();
        EXPECT_TRUE(hunt.Becomes(StateAiType::IdleWaiting, him.StunnedTime() + 1));
        const Vector3 before = him.GetTransform().GetPosition();
        hunt.Seconds(9);
        EXPECT_GT(Distance(him.GetTransform().GetPosition(), before), 1) << "he walks again";
    }

    TEST(Ridazizu, StandsFaceToFaceWithWhomHeCatchesInPassing)
    {
        Hunt hunt;
        const Transform& him = hunt.ridazizu->GetTransform();
        hunt.PlacePlayer({-2, 0, 0});
        hunt.Put({4, 0, 0}, {0, 0, 0});
        ASSERT_TRUE(hunt.Within(3, [&] { return him.GetPosition().x < 0.5f; }));
        hunt.PlacePlayer(him.GetPosition() + Vector3{0, 0, 1.1f}); // beside him, at full speed
        ASSERT_TRUE(hunt.Becomes(StateAiType::CatchPlayer, 1));
        hunt.WaitFor("Caught!");
        const Transform& eyes = hunt.player->View().MainCamera();
        Vector3 way = eyes.GetPosition() - him.GetPosition();
        way.y = 0;
        EXPECT_LT(Angle(way, him.GetForward()), 5);
        EXPECT_LT(Angle(him.GetPosition() + Vector3{0, 1.5f, 0} - eyes.GetPosition(), eyes.GetForward()), 5);
    }

    TEST(Ridazizu, CatchesWhomHisArmsReach)
    {
        Hunt hunt;
        for (const Vector3& place : {Vector3{8, 1.1f, -8}, Vector3{3, 0.9f, -3}}) // on the crates, on the workbench
        {
            hunt.PlacePlayer(place);
            hunt.Put({5.5f, 0, -5.5f}, place);
            ASSERT_TRUE(hunt.Becomes(StateAiType::CatchPlayer, 6));
            hunt.ridazizu->SetParalyzed(StunType::Hit);
        }
    }

    TEST(Ridazizu, WhoRunsIntoHimHasAMomentToTurn)
    {
        Hunt hunt;
        hunt.PlacePlayer({0, 0, 0});
        hunt.Put({1.1f, 0, 0}, {0, 0, 0});
        ASSERT_TRUE(hunt.Becomes(StateAiType::ChasePlayer, 0.2));
        hunt.Seconds(0.8);
        EXPECT_EQ(hunt.Kind(), StateAiType::ChasePlayer);
        EXPECT_TRUE(hunt.Becomes(StateAiType::CatchPlayer, 0.5));
    }

    TEST(Ridazizu, WhoCannotMoveHasAChanceFirst)
    {
        Hunt hunt;
        hunt.PlacePlayer({0, 0, 0});
        hunt.Put({5, 0, 0}, {0, 0, 0});
        ASSERT_TRUE(hunt.Becomes(StateAiType::ChasePlayer, 0.2));
        hunt.player->Stun(StunType::Shocked, 5, false);
        hunt.Seconds(6.5);
        EXPECT_EQ(hunt.Kind(), StateAiType::ChasePlayer);
        EXPECT_TRUE(hunt.Becomes(StateAiType::CatchPlayer, 4));
    }

    TEST(Ridazizu, IsHeardWhereHeWalks)
    {
        Hunt hunt;
        const auto isHeard = []
        {
            const auto& playing = Audio::GetPlaying();
            return std::any_of(playing.begin(), playing.end(),
                [](const AudioInstancePointer& each)
                { return Audio::GetPath(each->id) == "event:/General/GardenerStep"; });
        };
        hunt.Seconds(1);
        EXPECT_FALSE(isHeard()) << "he stands";
        hunt.ridazizu->Patrol();
        EXPECT_TRUE(hunt.Within(3, isHeard));
    }

    TEST(Ridazizu, LeavesAloneWhomAnotherHasCaught)
    {
        Hunt hunt;
        hunt.PlacePlayer({0, 0, 0});
        hunt.Put({4, 0, 0}, {0, 0, 0});
        ASSERT_TRUE(hunt.Becomes(StateAiType::ChasePlayer));
        hunt.player->Catch();
        EXPECT_TRUE(hunt.Becomes(StateAiType::IdleWaiting, 3)) << "he doesn't run on the spot before him";
        EXPECT_FALSE(hunt.Becomes(StateAiType::ChasePlayer, 1));
    }

    void LockDoors(Hunt& hunt)
    {
        for (DoorRegular* door : hunt.GetScene().FindAll<DoorRegular>())
        {
            door->customLocked = true;
            door->EnableNavMeshObstacle();
        }
    }

    TEST(Ridazizu, AShutDoorHidesAndProtectsThePlayer)
    {
        Hunt hunt;
        LockDoors(hunt);
        auto& door = *hunt.Find("ground/frontDoor").FindInChildren<DoorRegular>();
        hunt.PlacePlayer({-3.6f, 0, -6});
        hunt.Put({-2, 0, -6}, {-3, 0, -6});
        hunt.Seconds(1);
        EXPECT_EQ(hunt.Kind(), StateAiType::IdleWaiting);
        hunt.ridazizu->SetTarget(hunt.player);
        hunt.Seconds(1);
        EXPECT_EQ(hunt.Kind(), StateAiType::ChasePlayer) << "within reach, but the door is between them";
        door.customLocked = false;
        door.DisableNavMeshObstacle();
        EXPECT_TRUE(hunt.Becomes(StateAiType::CatchPlayer)) << "until it opens";
        EXPECT_TRUE(door.IsOpened() || door.IsProcessOpen());
    }

    TEST(Ridazizu, AShutDoorHardlyHoldsHimUp)
    {
        Hunt hunt;
        auto& door = *hunt.Find("ground/frontDoor").FindInChildren<DoorRegular>();
        const auto measure = [&](bool isShut)
        {
            isShut ? door.Close() : door.SetOpen();
            hunt.Seconds(1);
            hunt.Put({0, 0, -6}, {-5, 0, -6});
            hunt.ridazizu->WalkToDestination({-6, 0, -6});
            int frames = 0;
            const auto isThrough = [&] { return ++frames, hunt.ridazizu->GetTransform().GetPosition().x < -3.5f; };
            EXPECT_TRUE(hunt.Within(8, isThrough));
            return frames / 60.0;
        };
        const double open = measure(false), shut = measure(true);
        EXPECT_LT(shut, open + 0.5);
    }

    TEST(Ridazizu, KnockedOutHeBarsNoWay)
    {
        for (const bool isStunned : {false, true})
        {
            Hunt hunt;
            Ridazizu& him = *hunt.ridazizu;
            him.SetIgnorePlayer(true);
            hunt.Put({2, 0, -7}, {0, 0, -7});
            if (isStunned)
                him.SetState<RidazizuStunnedState>(EnemyState::Stunned);
            him.DisableRidazizuAI(true);
            hunt.player->SetPositionAndRotation({4, 0, -7}, Quaternion::LookRotation({-1, 0, 0}));
            hunt.player->UnStopPlayer();
            hunt.Key("W", 70);
            EXPECT_EQ(hunt.player->GetTransform().GetPosition().x < 1, isStunned);
        }
    }

    TEST(Ridazizu, GoesWhereSomethingBreaksNotToWhoBrokeIt)
    {
        Hunt hunt;
        SceneObject& pane = hunt.Find("ground/pane");
        hunt.PlacePlayer({5, 0, 5});
        hunt.Put({0, 0, -1}, {-5, 0, -1});
        hunt.Get<PlayerStateHolder>().SetAway(true); // at a mini-game: not even he is heard
        hunt.player->SetNoise(NoiseSource::StrongThrow);
        ASSERT_EQ(hunt.Kind(), StateAiType::IdleWaiting);
        pane.Find<BrokenGlass>()->Break();
        ASSERT_EQ(hunt.Kind(), StateAiType::WalkToDestination);
        const Vector3 goal = hunt.ridazizu->NavAgent().GetDestination();
        EXPECT_LT(Distance(goal, pane.GetPosition()), Distance(goal, hunt.player->GetTransform().GetPosition()));
    }

    TEST(Ridazizu, RunningRoundACornerHeIsNotStuck)
    {
        FrameLoop loop;
        for (const float approach : {0.f, 0.05f}) // metres a second
        {
            StuckTest test;
            bool isStuck = false;
            for (double time = 0; time < 5; time += 0.02)
            {
                loop.Step(0.02);
                isStuck |= test.IsStuck(5 - approach * float(time));
            }
            EXPECT_EQ(isStuck, approach == 0);
        }
    }

    TEST(Ridazizu, HeldUpOnHisWayHeGivesUp)
    {
        Hunt hunt;
        Ridazizu& him = *hunt.ridazizu;
        him.SetIgnorePlayer(true);
        const auto runTo = [&](const Vector3& goal)
        {
            hunt.Put({3, 0, -6}, {-5, 0, -6});
            him.WalkToDestination(goal);
            hunt.Seconds(0.3);
            ASSERT_EQ(hunt.Kind(), StateAiType::WalkToDestination);
        };
        runTo({3, 0, -9});
        SceneObject& fat = hunt.GetScene().Add("Fat");
        fat.SetPosition({3, 0, -9});
        fat.Add<NavigationAgent>().radius = 1.5f;
        EXPECT_TRUE(hunt.Becomes(StateAiType::IdleWaiting, 9)) << "somebody stands there";

        runTo({-2, 0, -6});
        SceneObject& wall = hunt.GetScene().Add("Wall");
        wall.SetPosition({0, 1, -6});
        wall.Add<NavigationObstacle>().size = {0.2f, 2, 60};
        const auto shaken = [&, frame = 0]() mutable
        {
            wall.SetPosition({0.01f * float(++frame % 3), 1, -6});
            return hunt.Kind() == StateAiType::IdleWaiting;
        };
        EXPECT_TRUE(hunt.Within(9, shaken)) << "something moves before his nose";
        EXPECT_GT(him.GetTransform().GetPosition().x, 0);
    }

    TEST(Ridazizu, DoesNotReachThroughWalls)
    {
        Hunt hunt;
        hunt.PlacePlayer({1, 0, -3});
        hunt.Put({-2.4f, 0, -3}, {1, 0, -3});
        ASSERT_TRUE(hunt.Becomes(StateAiType::ChasePlayer, 0.2));
        hunt.Step(5);
        hunt.PlacePlayer({-3.6f, 0, -3}); // round the corner, into the house
        hunt.Seconds(0.7);
        EXPECT_EQ(hunt.Kind(), StateAiType::ChasePlayer);
    }

    TEST(Ridazizu, GoesWhereANoiseWasNearARefuge)
    {
        Hunt hunt;
        const Vector3 noise{2, 0, -9.3f};
        hunt.Put({2, 0, -2}, noise);
        hunt.ridazizu->StartWalkToNoise(noise, NoiseSource::StrongThrow);
        EXPECT_TRUE(hunt.Within(4, [&] { return Distance(hunt.ridazizu->GetTransform().GetPosition(), noise) < 1; }));
    }

    TEST(Ridazizu, FollowsTheNoiseTrapAndNotWhoSetItOff)
    {
        Hunt hunt;
        hunt.ridazizu->SetActiveAi(false);
        const Vector3 place{2, 0, -7};
        auto* trap = hunt.Get<ViewPool>().PopAsync<SoundTrap>("SoundTrap", place, {}).GetOutcome()->Take();
        trap->RandomUid();
        hunt.PlacePlayer(place + Vector3{0.8f, 0, 0});
        hunt.player->UnStopPlayer(); // it lets alone who can't move
        ASSERT_TRUE(hunt.Within(5, [&] { return !trap->IsTrapReady(); }));
        hunt.PlacePlayer({-3.6f, 0, -3}); // into the house
        hunt.ridazizu->SetActiveAi(true);
        hunt.Put({2, 0, -2}, place);
        EXPECT_TRUE(hunt.Within(4, [&] { return Distance(hunt.ridazizu->GetTransform().GetPosition(), place) < 1; }));
    }

    TEST(Ridazizu, AStunDuringTheCatchFreesThePlayer)
    {
        Hunt hunt;
        hunt.PlacePlayer({0, 0, 0});
        hunt.Put({3, 0, 0}, {0, 0, 0});
        ASSERT_TRUE(hunt.Becomes(StateAiType::CatchPlayer));
        hunt.Step(3);
        hunt.ridazizu->SetParalyzed(StunType::Hit);
        EXPECT_EQ(hunt.Kind(), StateAiType::Stunned);
        EXPECT_FALSE(hunt.Get<PlayerStateHolder>().HasState(PlayerState::IsCaught));
    }

    TEST(Ridazizu, AShorterEffectNeverReplacesALongerOne)
    {
        Hunt hunt;
        Ridazizu& him = *hunt.ridazizu;
        him.SetParalyzed(StunType::Freeze); // 12 seconds
        him.SetParalyzed(StunType::Shocked); // 8
        EXPECT_EQ(him.StunType, StunType::Freeze);
        EXPECT_FALSE(him.CanBeStunned(StunType::Hit, 0));
        EXPECT_TRUE(him.CanBeStunned(StunType::Hit, 12));
        EXPECT_TRUE(hunt.Becomes(StateAiType::IdleWaiting, 12.5));
        him.SetParalyzed(StunType::Shocked);
        EXPECT_EQ(him.StunType, StunType::Shocked);
        him.SetState<RidazizuIdleWaitingState>(EnemyState::Idle); // broken off
        EXPECT_TRUE(him.CanBeStunned(StunType::Hit, 1));
    }

    TEST(Ridazizu, AStateThatChangesInItsFirstStepLeavesTheNewOneCurrent)
    {
        Hunt hunt;
        Ridazizu& him = *hunt.ridazizu;
        std::vector<StateAiType> told;
        him.OnStateChanged.Add(&him, [&told](BaseAI&, State& state) { told.push_back(state.StateType()); });
        him.SetIgnorePlayer(true);
        him.SetState<RidazizuChasePlayerState>(EnemyState::ChasePlayer, hunt.player);
        EXPECT_EQ(told, std::vector{StateAiType::IdleWaiting});
        EXPECT_EQ(him.State(), EnemyState::Idle);
        EXPECT_TRUE(hunt.Becomes(StateAiType::Patrolling)) << "its routine runs";
    }

    TEST(Ridazizu, SwitchedOffInTheMidstOfAnythingHeComesBackWhole)
    {
        Hunt hunt;
        Ridazizu& him = *hunt.ridazizu;
        auto& audio = hunt.game.GetContainer().Resolve<IAudioSystem>();
        Alarm alarm;
        hunt.Get<EventAggregator>().Subscribe<IAlertEvent>(&alarm);
        for (const StateAiType kind : {StateAiType::ChasePlayer, StateAiType::CatchPlayer, StateAiType::Paralyzed})
        {
            hunt.PlacePlayer({0, 0, 0});
            hunt.Put({3, 0, 0}, {0, 0, 0});
            if (kind == StateAiType::Paralyzed)
                him.SetParalyzed(StunType::Freeze);
            ASSERT_TRUE(hunt.Becomes(kind));
            hunt.Step(5);
            const auto isPursuit = [&] { return audio.CurrentThemeClip() == "event:/Themes/PursuitTheme"; };
            EXPECT_EQ(isPursuit(), kind == StateAiType::ChasePlayer);
            him.SetActiveAi(false);
            EXPECT_FALSE(isPursuit());
            EXPECT_FALSE(alarm.isOn) << int(kind);
            hunt.Step(5);
            EXPECT_FALSE(hunt.Get<PlayerStateHolder>().HasState(PlayerState::IsCaught));
            hunt.HidePlayer();
            him.SetActiveAi(true);
            const Vector3 before = him.GetTransform().GetPosition();
            EXPECT_TRUE(hunt.Becomes(StateAiType::Patrolling));
            hunt.Seconds(4);
            EXPECT_GT(Distance(him.GetTransform().GetPosition(), before), 1) << int(kind);
        }
    }

    TEST(Ridazizu, PatrolsOverOnePointOrCrowdedOnes)
    {
        Hunt hunt;
        Ridazizu& him = *hunt.ridazizu;
        SceneObject& point = hunt.GetScene().Add("point");
        SceneObject& near = hunt.GetScene().Add("near");
        for (const Vector3& at : {Vector3{5, 0, -7}, Vector3{9, -1, 6.5f}}) // on land and in the pool
        {
            point.SetPosition(at);
            near.SetPosition(at + Vector3{0.1f, 0, 0});
            for (const auto& route : {std::vector<Ref<Transform>>{point}, {point, near}})
            {
                him.SetPatrolPoints(route);
                him.Patrol();
                EXPECT_TRUE(hunt.Within(20, [&] { return Distance(him.GetTransform().GetPosition(), at) < 0.8f; }));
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

    TEST(Ridazizu, UsesWhatHisPatrolPointOffers)
    {
        Hunt hunt;
        Ridazizu& him = *hunt.ridazizu;
        SceneObject& saw = hunt.Find("ground/saw");
        SceneObject& other = hunt.GetScene().Add("point");
        other.SetPosition({3, 0, 0});
        him.SetPatrolPoints({other, hunt.Find("ground/bench")});
        for (const bool isInterrupted : {false, true})
        {
            him.Patrol();
            ASSERT_TRUE(hunt.Becomes(StateAiType::Interact, 120));
            ASSERT_TRUE(hunt.Within(2, [&] { return saw.IsActive(); }));
            EXPECT_LT(Distance(him.GetTransform().GetPosition(), hunt.Find("ground/bench").GetPosition()), 0.15f);
            EXPECT_LT(Angle(him.GetTransform().GetForward(), Vector3::forward), 1);
            if (isInterrupted)
                him.SetParalyzed(StunType::Shocked);
            else
                EXPECT_TRUE(hunt.Becomes(StateAiType::Patrolling));
            EXPECT_FALSE(saw.IsActive());
        }
    }

    TEST(Ridazizu, TakesTheLiftAndGoesOnAfterAStunOnItsThreshold)
    {
        Hunt hunt;
        Ridazizu& him = *hunt.ridazizu;
        const auto goUp = [&]
        {
            hunt.Put({11, 0, -6}, {14, 0, -6});
            him.WalkToDestination({19, 3, -6});
            ASSERT_TRUE(hunt.Within(8, [&] { return him.State() == EnemyState::EnterElevator; }));
        };
        const auto isUp = [&] { return him.GetTransform().GetPosition().y > 2.9f && !him.IsOnPlatform(); };
        goUp();
        EXPECT_TRUE(hunt.Within(15, isUp));

        goUp();
        hunt.Step(3);
        him.SetParalyzed(StunType::Hit);
        EXPECT_EQ(hunt.Kind(), StateAiType::Stunned);
        EXPECT_TRUE(hunt.Within(him.StunnedTime() + 15, isUp));

        goUp();
        him.SetActiveAi(false);
        him.SetActiveAi(true);
        hunt.Step(2);
        EXPECT_FALSE(him.IsTraversingOffMeshLink());
        EXPECT_TRUE(him.NavAgent().updatePosition);
    }

    TEST(Ridazizu, JumpsTheHedgeAndGoesOn)
    {
        Hunt hunt;
        Ridazizu& him = *hunt.ridazizu;
        hunt.Put({-8, 0, -0.8f}, {-8, 0, 3});
        him.WalkToDestination({-8, 0, 6});
        ASSERT_TRUE(hunt.Becomes(StateAiType::Jump, 3));
        float highest = 0;
        EXPECT_TRUE(hunt.Within(2,
            [&]
            {
                highest = std::max(highest, him.GetTransform().GetPosition().y);
                return hunt.Kind() == StateAiType::WalkToDestination;
            }));
        EXPECT_GT(highest, 0.6f);
        EXPECT_TRUE(hunt.Within(4, [&] { return him.GetTransform().GetPosition().z > 4.5f; }));
    }

    TEST(Ridazizu, FrozenInMidJumpHeStaysThereAndThenLands)
    {
        Hunt hunt;
        Ridazizu& him = *hunt.ridazizu;
        const auto place = [&] { return him.GetTransform().GetPosition(); };
        for (const bool isPool : {false, true})
        {
            isPool ? hunt.Put({4, 0, 6.5f}, {9, 0, 6.5f}) : hunt.Put({-8, 0, -0.8f}, {-8, 0, 3});
            him.WalkToDestination(isPool ? Vector3{8.5f, -1, 6.5f} : Vector3{-8, 0, 6});
            ASSERT_TRUE(hunt.Within(5, [&] { return him.IsTraversingOffMeshLink(); }));
            const Vector3 start = place();
            ASSERT_TRUE(hunt.Within(3, [&] { return Distance(place(), start) > 0.6f; }));
            Vector3 before = place();
            him.SetParalyzed(StunType::Freeze);
            him.SetSkin(hunt.Get<SkinsController>().GetSelectedSkin()); // is frozen, too
            hunt.Seconds(1);
            EXPECT_LT(Distance(place(), before), 0.01f);
            EXPECT_FALSE(him.CharacterSkin()->AnimatorController().IsEnabled());
            EXPECT_TRUE(hunt.Within(15,
                [&]
                {
                    EXPECT_LT(Distance(place(), std::exchange(before, place())), 0.35f) << "in one frame";
                    return !him.IsStunned() && hunt.Kind() != StateAiType::Jump;
                }));
            EXPECT_TRUE(him.CharacterSkin()->AnimatorController().IsEnabled());
            EXPECT_TRUE(him.NavAgent().IsOnMesh());
            EXPECT_GT(Distance(place(), start), 1.5f) << "on the other side";
        }
    }

    TEST(Ridazizu, JumpsIntoThePoolAndStraightOutAgain)
    {
        Hunt hunt;
        Ridazizu& him = *hunt.ridazizu;
        hunt.Put({4, 0, 6.5f}, {9, 0, 6.5f});
        him.WalkToDestination({8.5f, -1, 6.5f});
        ASSERT_TRUE(hunt.Becomes(StateAiType::RidazizuJumpIntoSwimmingPool));
        ASSERT_TRUE(hunt.Within(3, [&] { return hunt.Kind() != StateAiType::RidazizuJumpIntoSwimmingPool; }));
        him.SetState<RidazizuWalkToDestinationState>(EnemyState::MoveToPosition, {3, 0, 6.5f});
        Vector3 before = him.GetTransform().GetPosition();
        EXPECT_TRUE(hunt.Within(5,
            [&]
            {
                const Vector3 at = him.GetTransform().GetPosition();
                EXPECT_LT(Distance(at, std::exchange(before, at)), 0.3f) << "in one frame";
                return hunt.Kind() == StateAiType::IdleWaiting;
            }));
        EXPECT_NEAR(before.y, 0, 0.01f);
        EXPECT_LT(Distance(before, {3, 0, 6.5f}), 1.1f) << "where he was sent last";
    }

    TEST(Ridazizu, AWindowIsAWayOnceItIsBroken)
    {
        Hunt hunt;
        Ridazizu& him = *hunt.ridazizu;
        auto& link = *hunt.Find("ground/window").Find<NavigationLink>();
        EXPECT_FALSE(link.IsEnabled());
        hunt.Put({0, 0, -1}, {-5, 0, -1});
        him.WalkToDestination({-6, 0, -4});
        EXPECT_FALSE(link.IsEnabled());
        hunt.Find("ground/pane").Find<BrokenGlass>()->Break();
        EXPECT_TRUE(link.IsEnabled());
        him.SetState<RidazizuIdleWaitingState>(EnemyState::Idle);
        him.OnDisableMeshLinksEvent();
        EXPECT_FALSE(link.IsEnabled());
        hunt.Put({-6.5f, 0, -0.8f}, {-6.5f, 0, -4});
        him.WalkToDestination({-6.5f, 0, -5});
        EXPECT_TRUE(hunt.Becomes(StateAiType::Jump, 3));
        EXPECT_TRUE(hunt.Within(4, [&] { return him.GetTransform().GetPosition().z < -4; }));
    }

    struct Newcomer : Object
    {
        Ridazizu* ridazizu = nullptr;
        std::vector<StateAiType> told;
    };
    Task<> Pop(ViewPool& pool, Newcomer& newcomer)
    {
        newcomer.ridazizu = co_await pool.PopAsync<Ridazizu>("Ridazizu", {5, 0, -8}, {});
    }

    TEST(Ridazizu, WhatIsAskedBeforeHeHasStartedWaits)
    {
        Hunt hunt;
        Newcomer newcomer;
        Pop(hunt.Get<ViewPool>(), newcomer);
        ASSERT_NE(newcomer.ridazizu, nullptr);
        newcomer.ridazizu->OnStateChanged.Add(
            &newcomer, [&](BaseAI&, State& state) { newcomer.told.push_back(state.StateType()); });
        newcomer.ridazizu->WalkToDestination({-2, 0, 5});
        EXPECT_EQ(newcomer.told, std::vector<StateAiType>());
        hunt.Step(2);
        EXPECT_EQ(newcomer.told, (std::vector{StateAiType::WalkToDestination, StateAiType::IdleWaiting}))
            << "then he begins by standing";
    }

    TEST(Ridazizu, IsMovedFromOutsideAndDressedAnew)
    {
        Hunt hunt;
        Ridazizu& him = *hunt.ridazizu;
        him.Patrol();
        him.Teleport({5, 0, 9}, {});
        EXPECT_EQ(hunt.Kind(), StateAiType::Patrolling);
        hunt.Seconds(0.5);
        EXPECT_LT(Distance(him.GetTransform().GetPosition(), {5, 0, 9}), 0.3f);
        hunt.Put({4.5f, 0, 6.5f}, {9, 0, 6.5f});
        him.WalkToDestination({9, -1, 6.5f});
        ASSERT_TRUE(hunt.Becomes(StateAiType::RidazizuJumpIntoSwimmingPool));
        him.Teleport({5, 0, 9}, {});
        EXPECT_LT(Distance(him.GetTransform().GetPosition(), {5, 0, 9}), 0.3f) << "out of his jump";

        const std::shared_ptr<Skin> skin = hunt.Get<SkinsController>().GetSelectedSkin();
        him.SetSkin(skin);
        him.SetSkin(skin);
        hunt.Step(2);
        EXPECT_EQ(him.GetObject().FindAllInChildren<ICharacterSkin>().size(), 1u);

        him.SetState<RidazizuThrownState>(EnemyState::Thrown);
        him.Rigidbody()->SetVelocity({0, 4, 2});
        EXPECT_TRUE(hunt.Within(4, [&] { return hunt.Kind() != StateAiType::Thrown; }));
        EXPECT_TRUE(him.Rigidbody()->IsKinematic());
        EXPECT_GT(him.GetTransform().GetPosition().z, 9.5f);
    }
}
