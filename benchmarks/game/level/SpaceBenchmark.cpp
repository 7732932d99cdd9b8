#include "engine/platform/Application.h"
#include "game/core/ZanthorProjectInstaller.h"
#include "game/levels/space/enemies/SpaceFighterView.h"
#include "game/levels/space/flow/BonusWave.h"
#include "game/levels/space/flow/EnemiesWave.h"
#include "game/levels/space/ship/PlayerSpaceshipHolder.h"

#include <benchmark/benchmark.h>
#include <unistd.h>

namespace
{
    // The endless flight, on its way.
    struct Arcade
    {
        std::filesystem::path folder
            = std::filesystem::temp_directory_path() / ("spacebench" + std::to_string(getpid()));
        std::unique_ptr<Application> game;
        Arcade()
        {
            ApplicationOptions options;
            options.isHeadless = options.isScripted = true;
            options.data = folder;
            options.scene = "SpaceShooterArcade";
            options.seed = 1;
            game = std::make_unique<Application>(
                options, [](Container& project) { project.Install<ZanthorProjectInstaller>(); });
            for (int i = 0; i < 120; ++i)
                game->Step();
            Get<PlayerSpaceShipFacade>().EndDanger();
            Get<PlayerSpaceShipFacade>().StartGame();
        }
        ~Arcade()
        {
            game = nullptr;
            std::filesystem::remove_all(folder);
        }
        template <class T>
        T& Get()
        {
            return game->GetScenes().GetActive()->GetContainer().Resolve<T>();
        }
    };

    // A frame of the fullest wave.
    void FullWave(benchmark::State& state)
    {
        Arcade arcade;
        arcade.Get<EnemiesWave>().SetCurrentWaveNumber(20);
        for (int i = 0; i < 400; ++i)
            arcade.game->Step();
        for (auto _ : state)
            arcade.game->Step();
    }
    BENCHMARK(FullWave)->Unit(benchmark::kMillisecond);

    // The longest frame while a tunnel is laid out and grows.
    void GrowingTunnel(benchmark::State& state)
    {
        Arcade arcade;
        for (auto _ : state)
        {
            const double now = FrameLoop::Current().GetClock().time;
            const float ship = arcade.Get<PlayerSpaceshipHolder>().Position().z;
            arcade.Get<BonusWaveSpawner>().SpawnBonusWave(ship + 150, ship + 320, 14, now + 6);
            double longest = 0;
            for (int i = 0; i < 400; ++i)
            {
                const auto start = std::chrono::steady_clock::now();
                arcade.game->Step();
                longest = std::max(
                    longest, std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
            }
            state.SetIterationTime(longest);
        }
    }
    BENCHMARK(GrowingTunnel)->UseManualTime()->Iterations(5)->Unit(benchmark::kMillisecond);
}
