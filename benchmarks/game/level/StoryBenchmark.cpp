#include "benchmarks/game/GameRun.h"
#include "engine/scene/Template.h"
#include "game/ai/policeman/Policeman.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/levels/zovu/cinematics/BaseCinematic.h"
#include "game/player/PlayerControllerNew.h"

#include <benchmark/benchmark.h>

#include <ctime>

namespace
{
    // A frame of a level with everybody in it; the Ridazizu runs to where the player stands, but lets him be.
    void LevelFrame(benchmark::State& state, const char* scene)
    {
        GameRun run(scene);
        Application& game = run.game;
        Container& container = game.GetScenes().GetActive()->GetContainer();
        const Vector3 place = container.Resolve<PlayerControllerNew>().GetTransform().GetPosition();
        const Ref<Ridazizu> hunter = container.Resolve<NpcLevelSpawner>().Ridazizu();
        if (hunter)
            hunter->SetIgnorePlayer(true);
        if (auto* policeman = container.Resolve<NpcLevelSpawner>().Policeman())
            policeman->SetIgnorePlayer(true);
        int frame = 0;
        for (auto _ : state)
        {
            if (hunter && ++frame % 60 == 0)
                hunter->WalkToDestination(place);
            game.Step();
        }
    }
    BENCHMARK_CAPTURE(LevelFrame, TestScene, "TestScene")->Unit(benchmark::kMillisecond);
    BENCHMARK_CAPTURE(LevelFrame, City, "ZuzeRuze")->Unit(benchmark::kMillisecond);
    BENCHMARK_CAPTURE(LevelFrame, Laboratory, "RoviZav")->Unit(benchmark::kMillisecond);
    BENCHMARK_CAPTURE(LevelFrame, House, "Level1")->Unit(benchmark::kMillisecond);
    BENCHMARK_CAPTURE(LevelFrame, Basement, "Level2")->Unit(benchmark::kMillisecond);
    BENCHMARK_CAPTURE(LevelFrame, Spaceport, "Level3")->Unit(benchmark::kMillisecond);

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
