#include "engine/physics/Physics.h"
#include "game/minigames/MinigamesMediator.h"
#include "game/minigames/bugs/MinigameBugs.h"
#include "game/minigames/cameras/CamerasMiniGameFacade.h"
#include "game/minigames/conveyor/MiniGameController.h"
#include "game/minigames/dendroid/MiniDendroidGame.h"
#include "game/minigames/robocat/MinigameRobocat.h"
#include "tests/journeys/GunPlayer.h"
#include "tests/journeys/LevelJourney.h"

namespace
{
    TEST(GunsJourney, TheBottlesArePacked)
    {
        LevelJourney game("ZuzeRuze");
        game.LeaveInPeace();
        game.GoTo(game.Find("line").TransformPoint({5, 0, 0}));
        game.Find("bottleStart").Find<InteractableFlow>()->SetState("Active");
        game.TakePicture("Conveyor1");
        game.Use(game.Find("bottleStart"));
        game.Step(60);
        game.TakePicture("Conveyor2");
        GunPlayer::PackBottles(game);
        game.TakePicture("Conveyor3");
    }

    // Who comes in a wave can be shot from his gun, and the gun can be turned to him.
    void CheckSight(PlayerJourney& game, const GunGame& gunGame, std::initializer_list<SpawnType> waves, float height)
    {
        const Transform& root = gunGame.Gun()->RotationRoot();
        const Vector3 eye = gunGame.Gun()->Camera().GetPosition();
        const AimLimits& limits = gunGame.Rules().limits;
        for (const SpawnType type : waves)
            for (const SpawnItemData& each : game.Get<SpawnProvider>().GetSpawnData(type))
            {
                const Vector3 way = each.position + Vector3{0, height, 0} - eye;
                const RayHit hit = Physics::Raycast(eye, way.Normalized(), way.Length() - 0.3f);
                const Vector3 angles
                    = Quaternion::LookRotation(root.GetParent()->GetRotation().Inverse() * way).EulerAngles();
                EXPECT_FALSE(hit) << Records::ToText(each.position, true) << " is behind " << hit.object->name;
                for (const auto& [angle, limit] : {std::pair(angles.y, limits.horizontal), {angles.x, limits.vertical}})
                    EXPECT_NEAR(std::remainder(angle - GunAim::Within(angle, limit), 360.0f), 0, 0.1f)
                        << Records::ToText(each.position, true) << " at " << Records::ToText(angles, true);
            }
    }

    template <class Facade>
    void Play(const std::string& name, std::initializer_list<SpawnType> waves, float height)
    {
        LevelJourney game("Level1");
        game.LeaveInPeace();
        auto& facade = game.Get<Facade>();
        facade.StartGame();
        game.Until("it runs", [&] { return facade.IsInProgress(); });
        game.Step(10);
        CheckSight(game, facade, waves, height);
        game.TakePicture(name + "1");
        game.Step(240);
        game.TakePicture(name + "2");
        GunPlayer::Shoot(game, facade);
        game.Step(10);
        game.TakePicture(name + "3");
        std::cerr << name << " kills " << facade.Kills() << "/" << facade.TotalKills() << " health "
                  << facade.PlayerHealth() << " left " << facade.TimeLeft() << "\n";
    }
    TEST(GunsJourney, Cats)
    {
        Play<MinigameRobocatFacade>(
            "Cats", {SpawnType::MinigameRobocatWavesRanged, SpawnType::MinigameRobocatWavesMelee}, 0.8f);
    }
    TEST(GunsJourney, Bugs) { Play<MinigameBugsFacade>("Bugs", {SpawnType::MinigameBugsWaves}, 0.1f); }
    TEST(GunsJourney, Dendroids) { Play<MiniDendroidFacade>("Dendroids", {SpawnType::MiniDendroidWaves}, 1); }

    TEST(GunsJourney, Cameras)
    {
        LevelJourney game("Level1");
        game.LeaveInPeace();
        auto& facade = game.Get<CamerasMiniGameFacade>();
        facade.StartGame();
        game.Until("it runs", [&] { return facade.IsInProgress(); });
        for (int i = 1; i <= 5; ++i)
        {
            game.WaitFor("Continue");
            game.Step(20);
            game.TakePicture("Cameras" + std::to_string(i));
            game.Press("Continue");
        }
        game.Step(30);
        for (int i = 1; i <= 8; ++i)
        {
            game.TakePicture("Camera" + std::to_string(i));
            game.Press("Next");
            game.Step(60);
        }
        GunPlayer::SearchCameras(game);
        game.Step(30);
        game.TakePicture("CamerasEnd1");
        game.Step(360);
        game.TakePicture("CamerasEnd2");
    }
}
