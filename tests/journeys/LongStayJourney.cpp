#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationSurface.h"
#include "engine/physics/Physics.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/constants/Const.h"
#include "game/core/flow/SceneController.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/levels/zovu/RoviZavRidazizuSpawner.h"
#include "tests/journeys/LevelJourney.h"
#include "tests/journeys/MainRoad.h"

namespace
{
    struct Faults : Object
    {
        std::vector<std::string> found;
        Faults() { Log::Written().Add(this, &Faults::Hear); }
        void Hear(const Log::Message& message)
        {
            const bool isKnown = message.text.find("not bound controller") != std::string::npos; // a shop to come
            if (message.level >= Log::Level::Error && !isKnown && found.size() < 5)
                found.push_back(message.text);
        }
    };

    struct Stay
    {
        const char* scene;
        Vector3 from, to; // of the places that somebody may run to
        const char* exit; // what leads to the next level
    };
    void PrintTo(const Stay& stay, std::ostream* out) { *out << stay.scene; }

    class LongStay : public testing::TestWithParam<Stay>
    {
    };
    INSTANTIATE_TEST_SUITE_P(Each, LongStay,
        testing::Values(Stay{"ZuzeRuze", {-30, 0, -30}, {30, 12, 34}, "shuttle"},
            Stay{"RoviZav", {-35, 0, -5}, {35, 6, 58}, "hologram"},
            Stay{"Level1", {-17, 0, -30}, {17, 6, 29}, "cellarDoor/leaf"},
            Stay{"Level2", {-12, -5, -3}, {12, 1, 45}, "portal/trigger"},
            Stay{"Level3", {-35, 0, -9}, {20, 1, 49}, "launch/body"},
            Stay{"Level1_Minecraft", {-17, 0, -30}, {17, 6, 29}, "cellarDoor/leaf"}));

    Vector3 AnyPlace(const Stay& stay)
    {
        for (int i = 0; i < 100; ++i)
        {
            const Vector3 point{Random::Range(stay.from.x, stay.to.x), Random::Range(stay.from.y, stay.to.y),
                Random::Range(stay.from.z, stay.to.z)};
            if (const NavigationPoint ground = Navigation::SamplePosition(point, 1.5f))
                return ground.position;
        }
        return stay.from;
    }

    // Caught, or somewhere else by his own doing: he goes on.
    void GoOn(LevelJourney& game)
    {
        for (const char* button :
            {"Start the level again", "Tap to continue", "OK", "Close", "Continue", "Back", "Stay"})
            if (game.Sees(button))
                try
                {
                    game.Press(button);
                    game.Step(60);
                }
                catch (const ScriptFailure&) // it is just going
                {
                }
    }

    void OpenAll(LevelJourney& game) // doors, gates, fields
    {
        for (NavigationObstacle* each : game.GetScene().FindAll<NavigationObstacle>(true))
            each->SetEnabled(false);
        game.Step(30);
    }

    void ExpectWayOut(LevelJourney& game, const Stay& stay)
    {
        if (game.GetPosition().y < stay.from.y - 1) // in a sewer, which lifts him out at its manhole
            return;
        OpenAll(game);
        const NavigationPoint from = Navigation::SamplePosition(game.GetPosition(), 3);
        const NavigationPoint exit = Navigation::SamplePosition(game.Find(stay.exit).GetPosition(), 3);
        EXPECT_TRUE(
            from && exit && Navigation::CalculatePath(from.position, exit.position).status == PathStatus::Complete)
            << "no way from " << Records::ToText(game.GetPosition(), true) << " to " << stay.exit;
    }

    // Whose middle stays inside something solid.
    class Walls
    {
    public:
        void Look(LevelJourney& game)
        {
            std::map<std::string, int> inside;
            const auto look = [&](SceneObject& who)
            {
                const Vector3 middle = who.GetPosition() + Vector3{0, 0.6f, 0};
                for (const Collider* each : Physics::OverlapSphere(middle, 0.02f))
                    if (each->GetRigidbody() == nullptr && !each->GetTransform().IsChildOf(who))
                    {
                        const std::string name = who.name + " in " + each->GetObject().name;
                        if ((inside[name] = _inside[name] + 1) == 5) // looks, each after a run
                            ADD_FAILURE() << name << " at " << Records::ToText(middle, true);
                    }
            };
            look(game.Find("player"));
            for (BaseAI* each : game.GetScene().FindAll<BaseAI>())
                look(each->GetObject());
            _inside = inside;
        }

    private:
        std::map<std::string, int> _inside;
    };

    // Everybody hunts him while he runs about and uses, throws and jumps at random. An hour: STAY_SECONDS=3600
    TEST_P(LongStay, BreaksNothing)
    {
        const char* given = std::getenv("STAY_SECONDS");
        const double seconds = given == nullptr ? 15 : std::atof(given);
        LevelJourney game(GetParam().scene, 7);
        Faults faults;
        Walls walls;
        auto& scenes = game.game.GetContainer().Resolve<SceneController>();
        const std::string level = game.GetScene().GetName();
        double lap = 300; // then he begins anew: he may have lost himself in a sewer
        for (double passed = 0; passed < seconds && faults.found.empty();)
        {
            const double before = FrameLoop::Current().GetClock().time;
            GoOn(game);
            if ((passed > lap || game.GetScene().GetName() != level) && scenes.CanLoad()) // he found the way out
            {
                if (game.GetScene().GetName() == level)
                    ExpectWayOut(game, GetParam());
                lap = passed + 300;
                scenes.LoadLoadingScene(level, Scenes::LoadingScene);
                game.WaitFor("Tap to continue", 3600);
                continue;
            }
            const Vector3 goal = AnyPlace(GetParam());
            try
            {
                game.LookAt(goal + Vector3{0, 1, 0});
                for (const char* key : {"E", "F", "Space", "C", "1", "2", "3"})
                    if (Random::Range(0, 4) == 0)
                        game.Key(key, Random::Range(1, 20));
                game.Key("W", Random::Range(30, 200));
            }
            catch (const ScriptFailure&) // something covers the screen
            {
                game.Step(30);
            }
            if (auto* player = game.GetScene().FindById("player"))
            {
                ASSERT_GT(player->GetPosition().y, -20) << "he has fallen out of the level";
                walls.Look(game);
            }
            passed += std::max(0.5, FrameLoop::Current().GetClock().time - before);
        }
        EXPECT_EQ(faults.found, std::vector<std::string>()) << scenes.ActiveLevelName();
        if (game.GetScene().GetName() == level)
            ExpectWayOut(game, GetParam());
    }

    TEST(LongWay, TheHunterTakesTheLift)
    {
        LevelJourney game("RoviZav");
        game.Get<RoviZavRidazizuSpawner>().SpawnRidazizu();
        Ridazizu& hunter = *game.Get<NpcLevelSpawner>().Ridazizu();
        game.Until("he is there", [&] { return hunter.IsInitialized() && hunter.GetObject().IsActive(); });
        hunter.SetIgnorePlayer(true);
        game.Step(30);
        hunter.WalkToDestination({0, 6, 52});
        game.Until(
            "he is up", [&] { return hunter.GetTransform().GetPosition().y > 5.5f; }, 3600);
    }

    // With its doors open a hunter gets to every place that a player gets to.
    TEST_P(LongStay, LeavesNoPlaceOutOfReach)
    {
        LevelJourney game(GetParam().scene, 7);
        OpenAll(game);
        const Vector3 start = game.GetPosition();
        int lost = 0;
        std::string places;
        for (int i = 0; i < 2000; ++i)
        {
            const Vector3 place = AnyPlace(GetParam());
            if (Navigation::CalculatePath(start, place).status == PathStatus::Complete)
                continue;
            ++lost;
            if (places.size() < 1200)
                places += Records::ToText(place, true) + " ";
        }
        EXPECT_LT(lost, 250) << places; // beneath stairs, on top of things: a tenth of the basement
    }
}
