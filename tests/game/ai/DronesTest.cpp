#include "engine/physics/Physics.h"
#include "game/ai/drones/GroundDroneDefenderStates.h"
#include "game/ai/drones/ScorpionDataHolder.h"
#include "game/ai/drones/ScorpionDrone.h"
#include "game/ai/policeman/Policeman.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/flow/SceneController.h"
#include "game/data/configuration/ConfigHolderBase.h"
#include "game/data/difficulty/DifficultyDataHolder.h"
#include "game/level/locks/LockBase.h"
#include "game/levels/earth/spaceport/DroneCargoAI.h"
#include "game/levels/earth/spaceport/EnergyCells.h"
#include "game/player/hands/WorldItem.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/ViewPool.h"
#include "game/ui/framework/WindowType.h"
#include "tests/game/ai/Guards.h"

namespace
{
    // Counts its alerts.
    struct AlertCounter : Implements<IAlertEvent>
    {
        explicit AlertCounter(Transform& source)
            : source(source)
        {
        }
        void OnEvent(EventTag<IAlertEvent>, const Vector3& place, bool isAggressive) override
        {
            count += isAggressive && place == source.GetPosition();
            isOn = isAggressive;
        }
        Transform& source;
        int count = 0;
        bool isOn = false;
    };

    struct ProbeTest : testing::Test
    {
        ProbeTest()
        {
            guards.Get<EventAggregator>().Subscribe<IAlertEvent>(&alerts);
            for (ScorpionDrone* each : guards.GetScene().FindAll<ScorpionDrone>())
                each->GetObject().SetActive(false);
        }
        // Right before its eye, and there it stays.
        void FacePlayer()
        {
            probe.SetPatrolPoints({probe.GetTransform()});
            guards.PlacePlayer(probe.GetTransform().TransformPoint({0, 0, 4}));
        }
        Guards guards;
        ProbeAI& probe = *guards.Find("ground/probe").Find<ProbeAI>();
        AlertCounter alerts{probe.GetTransform()};
    };

    TEST_F(ProbeTest, RaisesOneAlarmAtATimeAndOnlyAfterAWhile)
    {
        FacePlayer();
        guards.Seconds(1);
        EXPECT_FALSE(probe.IsAlarmed());
        guards.HidePlayer(); // for a moment: the count begins anew
        guards.Step(3);
        FacePlayer();
        guards.Seconds(1.5);
        EXPECT_FALSE(probe.IsAlarmed());
        EXPECT_TRUE(guards.Within(1, [&] { return probe.IsAlarmed(); }));
        EXPECT_EQ(alerts.count, 1);

        EXPECT_TRUE(alerts.isOn);
        guards.HidePlayer();
        guards.Step(3);
        EXPECT_FALSE(probe.IsAlarmed());
        EXPECT_FALSE(alerts.isOn);
        FacePlayer();
        EXPECT_TRUE(guards.Within(3, [&] { return probe.IsAlarmed(); }));
        guards.Seconds(4.1);
        EXPECT_EQ(alerts.count, 1 + 3) << "every two seconds";
    }

    TEST_F(ProbeTest, WhoKeepsCloseToItDoesNotEscapeIt)
    {
        FacePlayer();
        guards.PlacePlayer(probe.GetTransform().TransformPoint({0, 0, 1.5f}));
        EXPECT_TRUE(guards.Within(4, [&] { return probe.IsAlarmed(); }));
        guards.PlacePlayer(probe.GetTransform().TransformPoint({0, 0, -1.5f}));
        guards.Step(3);
        EXPECT_FALSE(probe.IsAlarmed()) << "behind its back";
    }

    TEST_F(ProbeTest, OutOfOrderItSeesNothingAndThenFliesOn)
    {
        FacePlayer();
        ASSERT_TRUE(guards.Within(3, [&] { return probe.IsAlarmed(); }));
        probe.HandleBulletHit(BulletAttribute::Shock | BulletAttribute::Freeze);
        probe.ParalyzeDrone(StunType::Hit); // too late
        guards.Step(2);
        EXPECT_FALSE(probe.IsAlarmed());
        guards.HidePlayer();
        const Vector3 before = probe.GetTransform().GetPosition();
        probe.SetPatrolPoints({guards.Find("ground/probe4"), guards.Find("ground/probe1")});
        guards.Seconds(9);
        EXPECT_LT(Distance(probe.GetTransform().GetPosition(), before), 1);
        EXPECT_TRUE(guards.Within(9, [&] { return Distance(probe.GetTransform().GetPosition(), before) > 3; }));
    }

    TEST_F(ProbeTest, AHitBeforeItTakesOffDoesntGroundIt)
    {
        const auto stored = Assets::Load<Template>("ProbeDrone");
        auto& late = *stored->Instantiate(guards.GetScene()).Find<ProbeAI>();
        late.GetTransform().SetPosition({0, 0, 8});
        late.ParalyzeDrone(StunType::Hit);
        late.SetPatrolPoints({guards.Find("ground/probe1")});
        late.Init();
        EXPECT_TRUE(guards.Within(30,
            [&]
            { return Distance(late.GetTransform().GetPosition(), guards.Find("ground/probe1").GetPosition()) < 3; }));
    }

    TEST_F(ProbeTest, SwitchedOffBeforeThePlayerItFliesOnAfterwards)
    {
        guards.PlacePlayer(probe.GetTransform().TransformPoint({0, 0, 1.5f}));
        ASSERT_TRUE(guards.Within(2, [&] { return probe.GetObject().Find<NavigationAgent>()->isStopped; }));
        probe.GetObject().SetActive(false);
        guards.HidePlayer();
        guards.Seconds(1);
        probe.GetObject().SetActive(true);
        const Vector3 before = probe.GetTransform().GetPosition();
        EXPECT_TRUE(guards.Within(9, [&] { return Distance(probe.GetTransform().GetPosition(), before) > 2; }));
    }

    TEST_F(ProbeTest, ItsRouteGrowsWithTheLocksAndAnyRouteWillDo)
    {
        const Transform& behindTheLock = guards.Find("ground/probe5");
        const auto comesBy = [&] { return probe.GetNextMovePoint() == behindTheLock.GetPosition(); };
        int found = 0;
        for (int i = 0; i < 10; ++i)
            found += comesBy();
        EXPECT_EQ(found, 0);
        guards.Find("ground/lock").Find<LockBase>()->Open();
        for (int i = 0; i < 10; ++i)
            found += comesBy();
        EXPECT_EQ(found, 2);
        probe.SetPatrolPoints({behindTheLock.GetObject()});
        EXPECT_EQ(probe.GetNextMovePoint(), behindTheLock.GetPosition());
        probe.SetPatrolPoints({});
        EXPECT_EQ(probe.GetNextMovePoint(), probe.GetTransform().GetPosition());
    }

    TEST(CargoDrone, ItsCellCanBeTakenOnlyWhileItIsOutOfOrder)
    {
        Guards guards;
        auto& drone = guards.Named<DroneCargoAI>("CargoDrone");
        auto& cell = guards.Named<EnergyCellView>("EnergyCell");
        const auto isBlocked
            = [&] { return cell.additionalData.HasAttribute(BackpackItemViewAttribute::UnavailableToTake); };
        EXPECT_TRUE(isBlocked());
        EXPECT_TRUE(cell.GetTransform().IsChildOf(drone.GetTransform()));
        drone.HandleWorldItemHit(*cell.GetWorldItem());
        EXPECT_TRUE(isBlocked()) << "its own cell doesn't hurt it";
        drone.HandleBulletHit(BulletAttribute::Shock);
        EXPECT_FALSE(isBlocked());
        guards.PlacePlayer({0, 0, 3});
        guards.Seconds(1);
        const float height = drone.GetTransform().InverseTransformPoint(cell.GetTransform().GetPosition()).y;
        EXPECT_TRUE(height > -0.05f && height < 0.3f) << "it lies on the ground, not at " << height;
        guards.HidePlayer();
        EXPECT_TRUE(guards.Within(12, isBlocked)) << "it has recovered";
        guards.Seconds(1);
        EXPECT_NEAR(drone.GetTransform().InverseTransformPoint(cell.GetTransform().GetPosition()).y, 1.34f, 0.1f)
            << "it hangs in the claw again";

        auto& hands = guards.Get<PlayerInteractSystem>();
        const auto take = [&]
        {
            cell.Interact(); // as the player does
            return guards.Within(1, [&] { return hands.ItemInHands() == &cell.GetObject(); });
        };
        auto& windows = guards.Get<IWindowHandler>();
        windows.CloseWindow(WindowType::PopupText);
        EXPECT_FALSE(take());
        EXPECT_TRUE(guards.Within(2, [&] { return windows.IsOpen(WindowType::PopupText); })) << "it says why";
        drone.HandleBulletHit(BulletAttribute::Freeze);
        EXPECT_TRUE(take());
        guards.Seconds(13);
        EXPECT_FALSE(isBlocked()) << "it isn't the drone's any more";
    }

    TEST(CargoDrone, ComesBackFromItsPoolWithOneCell)
    {
        Guards guards;
        auto& drone = guards.Named<DroneCargoAI>("CargoDrone");
        drone.Push.Raise();
        guards.Step(3);
        EXPECT_EQ(drone.GetObject().FindAllInChildren<EnergyCellView>(true).size(), 0u);
        guards.Get<ViewPool>().Pop("CargoDrone", {14, 0, -9}, {}, {}, R"({"energyCellUid": "another"})");
        guards.Step(10);
        EXPECT_EQ(drone.GetObject().FindAllInChildren<EnergyCellView>(true).size(), 1u);
        EXPECT_TRUE(drone.IsRunning());
    }

    // Answers every key with one text.
    struct RemoteText : Implements<ZelkGroup::Configs::IConfigHolder>
    {
        explicit RemoteText(std::string text)
            : text(std::move(text))
        {
        }
        bool IsInit() const override { return true; }
        std::string GetJsonText(const std::string&) override { return text; }
        std::string GetLocalText(const std::string&) override { return {}; }
        std::shared_ptr<void> FindCached(const std::string&, const TypeId&) override { return nullptr; }
        void Cache(const std::string&, const TypeId&, std::shared_ptr<void>) override {}
        void AddObserver(ZelkGroup::Configs::IBaseConfigObserver&, const TypeId&, std::function<void()>) override {}
        void RemoveObserver(ZelkGroup::Configs::IBaseConfigObserver&, const TypeId&) override {}
        std::string text;
    };

    struct GroundDroneTest : testing::Test
    {
        GroundDroneTest()
        {
            guards.Remove({"probe"});
            for (ScorpionDrone* each : guards.GetScene().FindAll<ScorpionDrone>())
                if (each != &drone)
                    each->GetObject().SetActive(false);
            policeman.SetActive(false);
        }
        StateAiType Kind() const { return drone.CurrentState().StateType(); }
        Guards guards;
        ScorpionDrone& drone = guards.Named<ScorpionDrone>("ScorpionDrone");
        SceneObject& policeman = guards.Get<NpcLevelSpawner>().Policeman()->GetObject();
        PlayerStateHolder& state = guards.Get<PlayerStateHolder>();
    };

    TEST_F(GroundDroneTest, ShootsThePlayerFrozenAndHoldsItsFireThen)
    {
        guards.PlacePlayer(drone.GetTransform().GetPosition() + Vector3{-4, 0, 0});
        const auto isFrozen = [&] { return state.HasState(PlayerState::IsFrozen); };
        ASSERT_TRUE(guards.Within(8, isFrozen));
        guards.Seconds(1);
        EXPECT_NE(Kind(), StateAiType::ChasePlayer);
        ASSERT_TRUE(guards.Within(6, [&] { return !isFrozen(); }));
        guards.Seconds(2);
        EXPECT_FALSE(isFrozen()) << "it gives him a few seconds";
        guards.Get<NpcLevelSpawner>().Ridazizu()->GetObject().SetActive(false); // whom the shot has called
        EXPECT_TRUE(guards.Within(12, isFrozen));
    }

    TEST_F(GroundDroneTest, TakesAimBeforeItsFirstShot)
    {
        guards.PlacePlayer(drone.GetTransform().GetPosition() + Vector3{-4, 0, 0});
        ASSERT_TRUE(guards.Within(8, [&] { return Kind() == StateAiType::ChasePlayer; }));
        guards.Seconds(1);
        EXPECT_FALSE(state.HasState(PlayerState::IsFrozen)) << "time to get away";
        EXPECT_TRUE(guards.Within(3, [&] { return state.HasState(PlayerState::IsFrozen); }));
    }

    TEST_F(GroundDroneTest, FreezesNobodyForAHunterWhoIsNear)
    {
        guards.Get<NpcLevelSpawner>().Policeman()->SetActiveAi(false);
        policeman.SetPosition(drone.GetTransform().GetPosition() + Vector3{-8, 0, 0});
        policeman.SetActive(true);
        guards.PlacePlayer(drone.GetTransform().GetPosition() + Vector3{-4, 0, 0});
        const auto isFrozen = [&] { return state.HasState(PlayerState::IsFrozen); };
        EXPECT_FALSE(guards.Within(8, isFrozen));
        policeman.SetActive(false);
        guards.Seconds(1);
        EXPECT_FALSE(isFrozen()) << "it takes aim anew";
        EXPECT_TRUE(guards.Within(6, isFrozen));
    }

    TEST_F(GroundDroneTest, NoTrapStopsItButBulletsAndThingsDo)
    {
        EXPECT_FALSE(drone.CanBeStunned(StunType::Shocked, 100));
        drone.HandleBulletHit(BulletAttribute::Shock);
        EXPECT_EQ(Kind(), StateAiType::Paralyzed);
        EXPECT_TRUE(drone.ElectricEffect()->IsActive());
        drone.SetState<GroundDroneDefenderIdleWaitingState>(EnemyState::Idle); // broken off
        EXPECT_FALSE(drone.ElectricEffect()->IsActive());
        EXPECT_EQ(drone.StunType, StunType::None);
        drone.GetObject().SetActive(false);
        drone.GetObject().SetActive(true);
        EXPECT_TRUE(guards.Within(5, [&] { return Kind() == StateAiType::Patrolling; }));
    }

    TEST_F(GroundDroneTest, FromThePoolItSetsOffOnItsNewRoute)
    {
        drone.Push.Raise();
        guards.Step(3);
        guards.Get<ViewPool>().Pop("ScorpionDrone", {14, 0, 9}, {}, {}, R"({"index": 1})");
        ASSERT_TRUE(drone.IsRunning());
        guards.Step(3);
        EXPECT_LT(Distance(drone.NavAgent().GetDestination(), guards.Find("ground/guard3").GetPosition()), 0.5f);
    }

    TEST_F(GroundDroneTest, TuningFromOutsideStaysWithinReason)
    {
        auto& container = guards.game.GetContainer();
        DifficultySettings settings;
        settings.speedMultiplicator = 1e9f;
        settings.stunnedDuration = -5;
        settings.flyDroneSettings.flySpeed = 1e9f;
        settings.catSettings = {3, -1, 1e9f};
        container.Resolve<GameScripts::Configs::IConfigHolder>().DifficultySettingsNormalEvent.Raise(settings);
        const DifficultySettings& bound = container.Resolve<DifficultyDataHolder>().GetCurrentDifficultySettings();
        EXPECT_LT(bound.speedMultiplicator, 10);
        EXPECT_EQ(bound.stunnedDuration, 0);
        EXPECT_LT(bound.flyDroneSettings.flySpeed, 50);
        EXPECT_EQ(bound.catSettings.detectRange, 3);
        EXPECT_EQ(bound.catSettings.timer, 0);
        EXPECT_LT(bound.catSettings.stunDuration, 1000);
    }

    TEST_F(GroundDroneTest, ForeignDataDoesNoHarm)
    {
        auto& pool = guards.Get<ViewPool>();
        for (const char* data : {"{\"index\": 7}", "{\"index\": -1}", "{\"index\": [", "nonsense"})
        {
            pool.Pop("ScorpionDrone", {14, 0, 9}, {}, {}, data);
            guards.Step(2);
        }
        EXPECT_EQ(Log::TakeProblems().size(), 4u);

        ScorpionLevelConfig config;
        auto& holder = guards.Get<ScorpionDataHolder>();
        config.ZuzeRuze.walkSpeed = 3;
        EXPECT_EQ(holder.GetConfigByLevel("ZuzeRuze", config).walkSpeed, 3);
        EXPECT_EQ(Log::TakeProblems().size(), 0u);
        EXPECT_EQ(holder.GetConfigByLevel("RoviZav", config).walkSpeed, 3) << "an empty part isn't used";
        EXPECT_EQ(Log::TakeProblems().size(), 1u);
        config.RoviZav.walkSpeed = 5;
        EXPECT_EQ(holder.GetConfigByLevel("RoviZav", config).walkSpeed, 5);

        RemoteText remote(
            R"({"correctParseMarker": true, "ZuzeRuze": {"walkSpeed": -3, "distToDetect": 1e30, "runSpeed": 4}})");
        auto& services = guards.game.GetContainer();
        const ScorpionDataHolder tuned(
            services.Resolve<DifficultyDataHolder>(), remote, services.Resolve<SceneController>());
        const ScorpionConfig& settings = tuned.GetCurrentScorpionSettings();
        EXPECT_EQ(settings.walkSpeed, 0);
        EXPECT_LT(settings.distToDetect, 1e6f);
        EXPECT_EQ(settings.runSpeed, 4);
        EXPECT_GT(settings.fireRate, 0);
        EXPECT_EQ(Log::TakeProblems().size(), 0u);
    }
}
