/*
 * Checks the waves of fighters, the turret, and the checks and bounds on their data. The first
 * test calls a bare wave by hand to pin down its counting; the later ones fly the arcade, where
 * spawners and pools do those calls. The last two need no flight: they feed faulty content or
 * extreme numbers and look at what is reported or corrected.
 */
#include "engine/scene/ContentCheck.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/levels/space/enemies/LaserProjectiles.h"
#include "game/levels/space/enemies/SpaceFighterView.h"
#include "game/levels/space/enemies/SpaceObstacles.h"
#include "game/levels/space/enemies/SpaceTurret.h"
#include "game/levels/space/flow/BonusWave.h"
#include "game/levels/space/flow/EnemiesWave.h"
#include "game/ui/framework/ViewPool.h"
#include "tests/game/levels/space/PilotJourney.h"

#include <gmock/gmock.h>

namespace
{
    TEST(EnemiesWave, EndsOnceAndOnlyWhenAllHaveComeAndGone)
    {
        EnemiesWave wave;
        std::vector<int> ended;
        wave.OnWaveEnded.Add(&wave, [&](int number) { ended.push_back(number); });
        wave.SetCurrentWaveNumber(4);
        // Three fighters, at most two at a time. A reserved fighter takes up a place before it
        // arrives, and then either adding or losing it settles the reservation.
        wave.InitWave({2, std::vector<SpaceFighterTypes>(3)});
        SpaceFighterView first;
        wave.ReserveSpaceFighter();
        wave.ReserveSpaceFighter();
        EXPECT_FALSE(wave.IsAvailableToAddEnemy()) << "two are on their way";
        wave.AddSpaceFighter(first);
        wave.LoseSpaceFighter();
        // One has arrived and one was lost on its way, so one of the two places is free for the
        // third.
        EXPECT_TRUE(wave.IsAvailableToAddEnemy());
        wave.ReserveSpaceFighter();
        wave.RemoveSpaceFighter(first);
        // Nobody is present now, but the third is still on its way, so the wave can't be over. It
        // ends when that one is lost as well, and reports its number once.
        EXPECT_THAT(ended, testing::IsEmpty());
        wave.LoseSpaceFighter();
        EXPECT_THAT(ended, testing::ElementsAre(4));
    }

    TEST(EnemiesWave, AShotDownFighterIsReplacedAndLeavesACoin)
    {
        PilotJourney flight("SpaceShooterArcade");
        auto& wave = flight.Get<EnemiesWave>();
        const int atOnce = wave.CurrentEnemiesCount();
        auto* fighter = flight.GetScene().FindAll<SpaceFighterView>().front();
        const Vector3 place = fighter->GetTransform().GetPosition();
        fighter->DestroyFighter();
        // Asked without a step after the shot: the replacement has to count at once, or the wave
        // would seem to have a gap.
        EXPECT_EQ(wave.CurrentEnemiesCount(), atOnce);
        const auto coins = flight.GetScene().FindAll<SpaceCoinView>();
        ASSERT_EQ(coins.size(), 1u);
        EXPECT_EQ(coins.front()->GetTransform().GetPosition(), place);
    }

    TEST(EnemiesWave, WavesWhoseFightersCantComeEndOneByOne)
    {
        PilotJourney flight("SpaceShooterArcade");
        auto& wave = flight.Get<EnemiesWave>();
        // With no spawn points no fighter can arrive. The wave must still come to its end, or the
        // flight would stay in it for good.
        wave.WaveSpawnPoints.clear();
        wave.SetCurrentWaveNumber(3);
        EXPECT_EQ(wave.CurrentWaveNumber(), 3);
        flight.Until(
            "the next one is tried", [&] { return wave.CurrentWaveNumber() == 4; }, 900);
    }

    TEST(EnemiesWave, BonusWavesLeaveNothingBehindAndTheNextWaveComes)
    {
        PilotJourney flight("SpaceShooterArcade");
        auto& wave = flight.Get<EnemiesWave>();
        while (wave.CurrentWaveNumber() < 3)
        {
            // Refilled in each round, so that the ship outlives the waves however often it is hit.
            flight.holder.SetCurrentHealth(6);
            for (SpaceFighterView* each : flight.GetScene().FindAll<SpaceFighterView>())
                if (each->GetObject().IsActive())
                    each->DestroyFighter();
            if (auto* holder = flight.GetScene().Find<BonusWaveHolderView>(true);
                holder != nullptr && holder->GetTransform().GetChildCount() > 60)
                flight.TakePicture("Tunnel");
            flight.Step(60);
        }
        // Whatever the bonus wave hung under its holder has to be gone by the time wave 3 has
        // begun.
        EXPECT_EQ(flight.Find<BonusWaveHolderView>().GetTransform().GetChildCount(), 0u);
    }

    TEST(SpaceTurret, ShootsOnceItChargesEvenIfTheShipHasGone)
    {
        PilotJourney flight("SpaceShooterArcade");
        const SpaceTurretConfig config = flight.game.GetContainer()
                                             .Resolve<GameScripts::Configs::IConfigHolder>()
                                             .Level4Config()
                                             .spaceTurretConfig;
        // Ahead of the ship and a little to the side; the half turn makes the turret face it.
        const Vector3 at = flight.ship.GetTransform().GetPosition() + Vector3{1, 0, 70};
        auto& turret = *flight.Get<ViewPool>()
                            .PopAsync<SpaceTurretView>("SpaceTurret", at, Quaternion::Euler(0, 180, 0))
                            .GetOutcome()
                            ->Take();
        flight.Get<SpaceTurretSpawner>().InitializeSpaceTurret(turret, config);
        flight.Step(30);
        flight.TakePicture("Turret");
        // Counted from now, after 30 steps have already passed, so the turret has had its full
        // time to lock when the wait is over.
        const double lock = FrameLoop::Current().GetClock().time + double(config.targetLockTime);
        flight.Until("it charges", [&] { return FrameLoop::Current().GetClock().time > lock; });
        // The turret is moved 200 units away rather than the ship. Once charged it has to shoot
        // all the same.
        turret.GetTransform().SetPosition(at + Vector3{0, 0, 200});
        flight.Until(
            "it shoots", [&] { return !flight.GetScene().FindAll<TurretLaserProjectileView>().empty(); }, 60);
    }

    TEST(SpaceContent, MistakesInTheFlightAreNamed)
    {
        // A and B offer the same section, one by its fixed type and one by its random type, and
        // both ways count. C is reported for being a second spawner of enemies, even without a
        // type.
        EXPECT_THAT(ContentCheck::Check("templates/Flight.json", R"({"components": [{"SectionRoot": {}}], "children": [
            {"name": "A", "components": [{"SectionSpawner": {"spawnType": "TurretSection"}}]},
            {"name": "B", "components": [{"SectionEnemySpawner": {"randomSpawnType": "TurretSection"}}]},
            {"name": "C", "components": [{"SectionEnemySpawner": {}}]}]})"),
            testing::ElementsAre(testing::HasSubstr("has TurretSection in two sections, A and B"),
                testing::HasSubstr("has a second section of enemies, C")));
        // The gate stands at x 0, in the way of the ship, and the pillar 6 units beside it.
        // ElementsAre also fails on a surplus message, so the pillar must not be named.
        EXPECT_THAT(ContentCheck::Check("scenes/Flight.json", R"({"objects": [{"include": "SpaceFlight"},
            {"name": "Gate", "position": [0, 1, 50], "components": [{"BoxCollider": {}}]},
            {"name": "Pillar", "position": [6, 1, 50], "components": [{"BoxCollider": {}}]}]})"),
            testing::ElementsAre(testing::HasSubstr("can fly into \"Gate\"")));
    }

    TEST(SpaceConfigs, NumbersThatWouldStopAFlightAreBounded)
    {
        SpaceShooterArcadeConfig arcade;
        arcade.Bound();
        EXPECT_GT(arcade.bonusWaveSpawnObjectsStep, 0);
        EXPECT_GT(arcade.minEnemiesCount, 0);
        // The largest possible minimum mustn't pull the maximum up with it.
        arcade.minEnemiesCount = std::numeric_limits<int>::max();
        arcade.Bound();
        EXPECT_LT(arcade.maxEnemiesCount, 100);
        EXPECT_EQ(arcade.objectsSpawnRollRanges.size(), 4u);
        Level4Config story;
        // The first wave has a fighter but a limit of 0, which is raised to 1. The second has a
        // limit of 3 but no fighters, so it is dropped.
        story.enemyWavesSpawnInfo = {{0, {SpaceFighterTypes::SpaceFighterType2}}, {3, {}}};
        story.Bound();
        ASSERT_EQ(story.enemyWavesSpawnInfo.size(), 1u);
        EXPECT_EQ(story.enemyWavesSpawnInfo[0].maxEnemiesSimultaneously, 1);
        PlayerSpaceShipConfig ship;
        ship.Bound();
        // The smaller of the two is above 0, so both are: a revival must give some health.
        EXPECT_GT(std::min(ship.rebornHealthAds, ship.rebornHealthApple), 0);
    }
}
