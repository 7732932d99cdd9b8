/*
 * Plays two levels from their start to the change of scene that ends them, ZuzeRuze to RoviZav and
 * back. LeaveInPeace first puts the pursuers out of action, so that nobody interrupts the route.
 * After that the order of the actions is the test: a key or card is picked up before the lock that
 * follows it, and the last object used must make SceneController name the other level.
 */
#include "engine/input/Input.h"
#include "game/ai/policeman/Policeman.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/flow/SceneController.h"
#include "game/level/locks/LockBase.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/levels/zovu/RoviZavRidazizuSpawner.h"
#include "tests/journeys/LevelJourney.h"

namespace
{
    // Waits for Ridazizu, since the spawner gives null until he exists; a level where he comes
    // late has to spawn him before this call. He stays active and merely ignores the player, while
    // the policeman, whom a level may lack, is switched off.
    void LeaveInPeace(LevelJourney& game)
    {
        auto& characters = game.Get<NpcLevelSpawner>();
        game.Until("the hunter is there", [&] { return characters.Ridazizu() != nullptr; });
        game.Step(60);
        characters.Ridazizu()->SetIgnorePlayer(true);
        if (characters.Policeman() != nullptr)
            characters.Policeman()->GetObject().SetActive(false);
    }

    TEST(Zovu, ThroughTheCityToTheShuttle)
    {
        LevelJourney game("ZuzeRuze");
        LeaveInPeace(game);
        game.GoTo({4.4f, 0, -14});
        game.Use(game.Find("luzu"));
        game.Step(60);
        game.Key("C", 3);
        game.Step(60);
        game.Key("C", 3);
        game.Pick("CityApple1");
        game.TakePicture("City1");
        game.GoTo({-9, 6, 4});
        game.Use(game.Find("craneConsole"));
        game.Step(60);
        game.Pick("CityGoldKey");
        game.GoTo({14.6f, 0, -22.6f});
        game.Step(60);
        game.TakePicture("City2");
        // CityGoldKey must have been picked by now, just as CityCardGreen comes before museumCard.
        game.Unlock("museumLock");
        game.Use(game.Find("desk"));
        game.TakePicture("City3");
        game.Use(game.Find("bottleStart"));
        game.Pick("CityCardGreen");
        game.TakePicture("City4");
        game.Unlock("museumCard");
        game.Use(game.Find("plan"));
        game.Step(60);
        game.TakePicture("City5");
        game.Use(game.Find("shuttle"));
        const auto& scenes = game.game.GetContainer().Resolve<SceneController>();
        game.Until(
            "it flies to the laboratory", [&] { return scenes.ActiveLevelName() == "RoviZav"; }, 600);
    }

    TEST(Zovu, ThroughTheLaboratoryToTheHologram)
    {
        LevelJourney game("RoviZav");
        game.Step(60);
        game.Get<RoviZavRidazizuSpawner>().SpawnRidazizu(); // he comes sooner than he would
        LeaveInPeace(game);
        game.GoTo({0, 0, 8});
        game.GoTo({13, 0, 12});
        game.Pick("LabCardBlue");
        game.Unlock("seedLock");
        game.Pick("LabCrystal");
        game.Pick("LabCardGold");
        game.TakePicture("Lab1");
        game.Unlock("keyLock");
        game.Pick("LabConsoleKey");
        game.GoTo({0, 0, 14});
        game.GoTo({0, 0, 30});
        game.Use(game.Find("plate"));
        game.Use(game.Find("console"));
        game.Step(30);
        game.Use(game.Find("console"));
        game.Step(60);
        game.TakePicture("Lab2");
        // A copy of the place where the lift stands before the ride; the walk is measured from it.
        // With the lift at z 40 he first stops in front at 36.6, then steps inside, 0.3 beside the
        // middle.
        const Vector3 cabin = game.Find("labLift/lift").GetPosition();
        game.GoTo(cabin - Vector3{0, 0, 3.4f});
        game.WalkTo(cabin + Vector3{0.3f, 0, 0});
        game.LookAt(game.Find("labLift/cabin/button").GetPosition());
        // Gives the turn towards the button time to take effect before Action is pressed.
        game.Step(10);
        game.Press("Action");
        // The upper floor is at height 6, as the walk to the hologram shows; 5.9 leaves room for a
        // small shortfall.
        game.Until(
            "he is up", [&] { return game.GetPosition().y > 5.9f; }, 900);
        game.TakePicture("Lab3");
        game.Step(120);
        game.WalkTo({0, 6, 49.6f});
        game.Use(game.Find("hologram"));
        game.Step(60);
        game.TakePicture("Lab4");
        game.Key("C", 3);
        const auto& scenes = game.game.GetContainer().Resolve<SceneController>();
        game.Until(
            "it leads back to the city", [&] { return scenes.ActiveLevelName() == "ZuzeRuze"; }, 600);
    }
}
