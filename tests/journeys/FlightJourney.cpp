#include "engine/physics/Collider.h"
#include "game/ai/drones/ProbeAI.h"
#include "game/core/constants/Const.h"
#include "game/core/flow/SceneController.h"
#include "game/data/records/PlayerDataHolder.h"
#include "game/levels/space/enemies/LaserProjectiles.h"
#include "game/levels/space/enemies/SpaceFighterView.h"
#include "game/levels/space/flow/BonusWave.h"
#include "game/levels/space/flow/EnemiesWave.h"
#include "game/levels/space/flow/SectionSpawner.h"
#include "game/quests/engine/QuestPropertyDataHolder.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "tests/game/levels/space/PilotJourney.h"
#include "tests/journeys/Pilot.h"

namespace
{
    std::string LevelAhead(Journey& journey)
    {
        return journey.game.GetContainer().Resolve<SceneController>().ActiveLevelName();
    }
    int Tries()
    {
        const char* tries = std::getenv("FLIGHTS");
        return tries == nullptr ? 0 : std::atoi(tries);
    }
    int FirstSeed()
    {
        const char* first = std::getenv("FIRST");
        return first == nullptr ? 1 : std::atoi(first);
    }

    TEST(Flight, WhoGivesUpIsBackAtTheSpacePort)
    {
        PilotJourney flight;
        flight.Press("Balance");
        flight.Press("Tools"); // of the shop
        flight.Key("Escape");
        flight.holder.SetCurrentHealth(0);
        flight.WaitFor("Leave");
        flight.Step(30);
        flight.TakePicture("Reborn");
        flight.Press("Apples"); // he has none
        flight.WaitFor("You don't have enough golden apples");
        flight.Key("Escape");
        flight.Key("Escape"); // doesn't close it
        flight.WaitFor("Next time you start this part over.");
        flight.Press("Stay");
        EXPECT_TRUE(flight.Get<IWindowHandler>().IsOpen(WindowType::PopupRebornLevel4));
        flight.Until(
            "the time is over", [&] { return LevelAhead(flight) == "Level3"; }, 600);
        flight.WaitFor("Tap to continue", 900);
        flight.Key("Space");
        flight.WaitUntilGone("Tap to continue");
        flight.Step(60);
        flight.TakePicture("BesideTheShip");
        EXPECT_LT(Distance(flight.Find("player").GetPosition(), flight.Find("launch").GetPosition()), 15)
            << "he would have to cross the whole port again";
        const auto drones = flight.GetScene().FindAll<ProbeAI>();
        ASSERT_FALSE(drones.empty());
        for (int i = 0; i < 600; ++i, flight.Step())
            ASSERT_TRUE(
                std::none_of(drones.begin(), drones.end(), [](const ProbeAI* each) { return each->IsAlarmed(); }))
                << "he is seen before he has looked round";
    }

    TEST(Flight, OnTheWayOutOfTheArcadeEscapeAsksNothing)
    {
        PilotJourney flight("SpaceShooterArcade");
        flight.game.GetContainer().Resolve<SceneController>().LoadLoadingScene(
            Scenes::Level1, Scenes::SpaceArcadeLoadingScene);
        flight.WaitFor("Tap to continue", 900);
        flight.Key("Escape");
        flight.Step(30);
        EXPECT_FALSE(flight.Get<IWindowHandler>().IsOpenOrOpening(WindowType::ExitAppPopup)) << "nobody would see it";
    }

    // Each time the last laser leaves, nothing is left that moves by the physics' steps.
    TEST(Flight, WhoLetsGoOfTheTriggerFliesOn)
    {
        PilotJourney flight;
        for (int burst = 0; burst < 3; ++burst)
        {
            flight.Key("Space", 20);
            flight.Until(
                "the last laser is gone",
                [&] { return flight.GetScene().FindAll<PlayerSpaceShipLaserProjectTileView>().empty(); }, 180);
            flight.Key("P");
            flight.Step(30);
            flight.Key("Escape");
        }
        EXPECT_GT(flight.ship.PhysicsBody().GetVelocity().z, 10);
    }

    // Through all sections at once: only the last one is still there.
    void EnterLastFight(PilotJourney& flight)
    {
        Collider& hull = *flight.ship.GetObject().Find<Collider>();
        for (const Ref<SectionSpawner>& each : flight.Find<SectionRoot>().Sections())
        {
            each->OnTriggerEnter(hull);
            flight.Step(10);
        }
    }

    TEST(Flight, TheLastFighterEndsTheLevelAndNothingHurtsTheShipAnyMore)
    {
        PilotJourney flight;
        auto& last = flight.game.GetContainer().Resolve<PlayerDataHolder>().Data().lastLevelName;
        last = "Level4"; // the story has brought him here
        EnterLastFight(flight);
        int most = 0;
        for (int frame = 0; !flight.Sees("City") && frame < 7200; frame += 20)
        {
            const auto fighters = flight.GetScene().FindAll<SpaceFighterView>();
            most = std::max(most, int(fighters.size()));
            flight.holder.SetCurrentHealth(6);
            if (frame % 60 == 0 && !fighters.empty())
                fighters.front()->DestroyFighter();
            flight.Step(20);
            if (frame == 300)
                flight.TakePicture("Fighters");
        }
        EXPECT_EQ(most, 3);
        EXPECT_TRUE(flight.game.GetContainer().Resolve<QuestPropertyDataHolder>().HasProperty("ShipLanded"));
        flight.Get<PlayerSpaceShipFacade>().SetDamage(6);
        EXPECT_EQ(flight.holder.CurrentHealth(), 6);
        flight.TakePicture("Landed");
        EXPECT_EQ(last, "ZuzeRuze") << "whoever quits now would fly again";
        flight.Press("City");
        EXPECT_EQ(LevelAhead(flight), "ZuzeRuze");
    }

    TEST(Flight, TheArcadeEndsWithTheShipAndLeadsBack)
    {
        PilotJourney flight("SpaceShooterArcade");
        flight.Get<SpaceArcadeDataHolder>().SetScore(120);
        flight.Step(60);
        flight.TakePicture("ArcadeBar");
        flight.holder.SetCurrentHealth(0);
        flight.WaitFor("Back");
        flight.Step(30);
        flight.TakePicture("GameOver");
        flight.Until(
            "it leads back by itself", [&] { return LevelAhead(flight) == "Level1"; }, 400);
    }

    enum class Course
    {
        Story,
        LastFight,
        Arcade
    };
    struct Outcome
    {
        bool isHome;
        double seconds;
    };
    // Until the ship is lost, has landed or has flown for ten minutes.
    Outcome Fly(Course course, int seed, bool isLooking)
    {
        PilotJourney flight(course == Course::Arcade ? "SpaceShooterArcade" : "Level4", std::uint64_t(seed));
        if (course == Course::LastFight)
            EnterLastFight(flight);
        const double start = FrameLoop::Current().GetClock().time;
        std::string hits; // when
        flight.holder.ChangeHealthEvent.Add(&flight.ship,
            [&](int) { hits += " " + std::to_string(std::lround(FrameLoop::Current().GetClock().time - start)); });
        Pilot pilot(flight);
        while (flight.holder.CurrentHealth() > 0 && !flight.Sees("City")
            && FrameLoop::Current().GetClock().time < start + 600)
            isLooking ? pilot.Step() : pilot.Sway();
        const Outcome outcome{flight.holder.CurrentHealth() > 0, FrameLoop::Current().GetClock().time - start};
        std::printf("%d, %s: %s after %.0f s in wave %d, hit after%s\n", seed, isLooking ? "looking" : "swaying",
            outcome.isHome ? "landed" : "lost", outcome.seconds, flight.Get<EnemiesWave>().CurrentWaveNumber(),
            hits.c_str());
        std::fflush(stdout);
        return outcome;
    }

    // FLIGHTS=30 ./test Pilots.Story: how many of so many flights come home without a revival.
    TEST(Pilots, Story)
    {
        if (Tries() == 0)
            GTEST_SKIP() << "only on demand";
        int landed = 0;
        for (int i = 0; i < Tries(); ++i)
            landed += Fly(Course::Story, FirstSeed() + i, true).isHome;
        EXPECT_GE(landed * 2, Tries());
    }

    TEST(Pilots, LastFight)
    {
        if (Tries() == 0)
            GTEST_SKIP() << "only on demand";
        int looking = 0, swaying = 0;
        for (int i = 0; i < Tries(); ++i)
        {
            looking += Fly(Course::LastFight, FirstSeed() + i, true).isHome;
            swaying += Fly(Course::LastFight, FirstSeed() + i, false).isHome;
        }
        EXPECT_GT(looking, swaying * 2);
    }

    // It never ends: how long they last.
    TEST(Pilots, Arcade)
    {
        if (Tries() == 0)
            GTEST_SKIP() << "only on demand";
        double looking = 0, swaying = 0;
        for (int i = 0; i < Tries(); ++i)
        {
            looking += Fly(Course::Arcade, FirstSeed() + i, true).seconds;
            swaying += Fly(Course::Arcade, FirstSeed() + i, false).seconds;
        }
        EXPECT_GT(looking, swaying * 2);
    }

    // MINUTES=60 ./test Pilots.Endless: waves go on and on, and leave nothing behind.
    TEST(Pilots, Endless)
    {
        const char* minutes = std::getenv("MINUTES");
        if (minutes == nullptr)
            GTEST_SKIP() << "only on demand";
        PilotJourney flight("SpaceShooterArcade");
        Pilot pilot(flight);
        const double end = 60 * std::atof(minutes);
        std::size_t usual = 0, most = 0;
        double nextReport = 60;
        for (int wave = 0; FrameLoop::Current().GetClock().time < end;)
        {
            flight.holder.SetCurrentHealth(6);
            pilot.Step();
            const double now = FrameLoop::Current().GetClock().time;
            if (now < nextReport)
                continue;
            nextReport += 60;
            const int last = std::exchange(wave, flight.Get<EnemiesWave>().CurrentWaveNumber());
            const std::size_t views = flight.GetScene().FindAll<View>(true).size();
            std::printf("%.0f s: wave %d, %zu views\n", now, wave, views);
            std::fflush(stdout);
            EXPECT_GT(wave, last);
            (now < end / 3 ? usual : most) = std::max(now < end / 3 ? usual : most, views);
        }
        EXPECT_LT(most, usual * 3 / 2);
    }

    // PICTURES=1 ./test Pilots.Pictures: every ten seconds of a flight.
    TEST(Pilots, Pictures)
    {
        if (std::getenv("PICTURES") == nullptr)
            GTEST_SKIP() << "only on demand";
        PilotJourney flight;
        Pilot pilot(flight);
        for (int frame = 0; !flight.Sees("City") && frame < 60 * 300; frame += 6)
        {
            if (frame % 600 == 0)
                flight.TakePicture("Flight" + std::to_string(frame / 60));
            flight.holder.SetCurrentHealth(6);
            pilot.Step();
        }
    }
}
