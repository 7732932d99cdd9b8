#include "benchmarks/game/GameRun.h"
#include "engine/platform/ScriptedRun.h"
#include "engine/render/Graphics.h"
#include "engine/scene/Template.h"
#include "game/ai/policeman/Policeman.h"
#include "game/ai/ridazizu/ChaseStates.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/core/constants/Const.h"
#include "game/core/flow/GameProgressCtrl.h"
#include "game/core/flow/SceneController.h"
#include "game/level/cinematics/BaseCinematic.h"
#include "game/level/hazards/CheckingObstacleCatching.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/player/PlayerControllerNew.h"

#include <benchmark/benchmark.h>

#include <chrono>
#include <ctime>

namespace
{
    // A frame of a level in which the Ridazizu is after the player, who is never caught, and everybody else about.
    void LevelFrame(benchmark::State& state, const char* scene)
    {
        GameRun run(scene);
        auto& player = run.Get<PlayerControllerNew>();
        auto& characters = run.Get<NpcLevelSpawner>();
        const Ref<Ridazizu> hunter = characters.Ridazizu();
        if (auto* policeman = characters.Policeman())
            policeman->SetIgnorePlayer(true);
        for (auto* reach : run.GetScene().FindAll<CheckingObstacleCatching>(true))
            reach->GetObject().SetActive(false);
        if (hunter)
            hunter->SetActiveAi(true);
        run.Step(60);
        while (!player.GetObject().IsActive()) // a film opens the level
            run.Step();
        if (hunter) // away from where he is safe
            player.GetTransform().SetPosition(hunter->GetTransform().GetPosition());
        double chases = 0;
        for (auto _ : state)
        {
            player.StopPlayer();
            if (hunter && hunter->IsInitialized() && !IsChasing(hunter->CurrentState().StateType()))
                hunter->SetState<RidazizuChasePlayerState>(EnemyState::ChasePlayer, &player);
            run.Step();
            chases += hunter && IsChasing(hunter->CurrentState().StateType());
        }
        state.counters["chasing"] = chases / double(state.iterations());
    }
    BENCHMARK_CAPTURE(LevelFrame, TestScene, "TestScene")->Unit(benchmark::kMillisecond);
    BENCHMARK_CAPTURE(LevelFrame, City, "ZuzeRuze")->Unit(benchmark::kMillisecond);
    BENCHMARK_CAPTURE(LevelFrame, Laboratory, "RoviZav")->Unit(benchmark::kMillisecond);
    BENCHMARK_CAPTURE(LevelFrame, House, "Level1")->Unit(benchmark::kMillisecond);
    BENCHMARK_CAPTURE(LevelFrame, Basement, "Level2")->Unit(benchmark::kMillisecond);
    BENCHMARK_CAPTURE(LevelFrame, Spaceport, "Level3")->Unit(benchmark::kMillisecond);

    // From the frame that opens a level until the tap that lets the player in; no level should take two seconds.
    void LevelStart(benchmark::State& state, const char* scene)
    {
        for (auto _ : state)
        {
            GameRun run("TestScene", 60);
            ScriptedRun player(run.game, "LevelStart");
            run.Get<SceneController>().LoadLoadingScene(scene, Scenes::LoadingScene);
            double seconds = 0;
            while (!player.Sees("Tap to continue"))
            {
                const std::clock_t start = std::clock();
                run.Step();
                const Scene* active = run.game.GetScenes().GetActive();
                if (active != nullptr && active->GetName() == scene)
                    seconds += std::max(1.0 / 60, double(std::clock() - start) / CLOCKS_PER_SEC);
            }
            state.SetIterationTime(seconds);
        }
    }
    BENCHMARK_CAPTURE(LevelStart, City, "ZuzeRuze")->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(3);
    BENCHMARK_CAPTURE(LevelStart, Laboratory, "RoviZav")->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(3);
    BENCHMARK_CAPTURE(LevelStart, House, "Level1")->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(3);
    BENCHMARK_CAPTURE(LevelStart, Basement, "Level2")->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(3);
    BENCHMARK_CAPTURE(LevelStart, Spaceport, "Level3")->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(3);

    // The level begins again after a catch; what a player feels is the longest frame. Of interest on two cores:
    // taskset -c 0,1 ./bench Restart
    void RestartAfterCatch(benchmark::State& state, const char* scene)
    {
        GameRun run(scene, 60);
        ScriptedRun player(run.game, "RestartAfterCatch");
        Graphics::Get()->TakePicture(); // the first bakes the light
        double longest = 0;
        for (auto _ : state)
        {
            run.Get<GameProgressCtrl>().RestartCurrentLevel();
            run.Step(); // the tap that let him in before is gone
            while (!player.Sees("Tap to continue"))
            {
                const auto start = std::chrono::steady_clock::now();
                run.Step();
                Graphics::Get()->TakePicture();
                const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - start;
                longest = std::max(longest, taken.count());
            }
            player.Press("Tap to continue");
        }
        state.counters["longest"] = longest;
    }
    BENCHMARK_CAPTURE(RestartAfterCatch, House, "Level1")->Unit(benchmark::kMillisecond)->Iterations(3);
    BENCHMARK_CAPTURE(RestartAfterCatch, Basement, "Level2")->Unit(benchmark::kMillisecond)->Iterations(3);
    BENCHMARK_CAPTURE(RestartAfterCatch, City, "ZuzeRuze")->Unit(benchmark::kMillisecond)->Iterations(3);

    // A frame of the film that opens a level; the longest is one of those that swap the level for the film and back.
    void FilmFrame(benchmark::State& state, const char* scene, const char* film)
    {
        GameRun run(scene);
        Application& game = run.game;
        SceneObject& object = Assets::Load<Template>(film)->Instantiate(*game.GetScenes().GetActive());
        object.Find<BaseCinematic>()->Play(CinematicSource::QuestIntro);
        double longest = 0;
        for (auto _ : state)
        {
            const std::clock_t start = std::clock(); // not what others take of the processor
            game.Step();
            longest = std::max(longest, double(std::clock() - start) * 1000 / CLOCKS_PER_SEC);
        }
        state.counters["longest"] = longest;
    }
    BENCHMARK_CAPTURE(FilmFrame, City, "ZuzeRuze", "CityIntro")->Unit(benchmark::kMillisecond)->Iterations(1000);
    BENCHMARK_CAPTURE(FilmFrame, Laboratory, "RoviZav", "LaboratoryIntro")
        ->Unit(benchmark::kMillisecond)
        ->Iterations(1000);
    BENCHMARK_CAPTURE(FilmFrame, House, "Level1", "HouseIntro")->Unit(benchmark::kMillisecond)->Iterations(1000);
    BENCHMARK_CAPTURE(FilmFrame, Basement, "Level2", "BasementIntro")->Unit(benchmark::kMillisecond)->Iterations(1000);
    BENCHMARK_CAPTURE(FilmFrame, Spaceport, "Level3", "SpaceportIntro")
        ->Unit(benchmark::kMillisecond)
        ->Iterations(1000);
}
