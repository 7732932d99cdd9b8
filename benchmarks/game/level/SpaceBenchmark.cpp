#include "engine/physics/Collider.h"
#include "engine/platform/Application.h"
#include "game/core/ZanthorProjectInstaller.h"
#include "game/data/records/CommonDataHolder.h"
#include "game/levels/space/flow/BonusWave.h"
#include "game/levels/space/flow/EnemiesWave.h"
#include "game/levels/space/flow/SectionSpawner.h"
#include "game/levels/space/ship/PlayerSpaceShipMovement.h"
#include "game/levels/space/ship/PlayerSpaceShipView.h"
#include "tests/game/data/SaveFolder.h"

#include <benchmark/benchmark.h>

#include <ctime>

namespace
{
    // A flight on its way, with the gun firing. Nothing hurts the ship.
    struct Flight
    {
        const SaveFolder saves;
        std::unique_ptr<Application> game;
        explicit Flight(const char* scene)
        {
            ApplicationOptions options;
            options.isHeadless = options.isScripted = true;
            options.data = saves.path;
            options.scene = scene;
            options.seed = 1;
            game = std::make_unique<Application>(
                options, [](Container& project) { project.Install<ZanthorProjectInstaller>(); });
            CommonData& entrances = game->GetContainer().Resolve<CommonDataHolder>().Data();
            entrances.amountEntranceInLevel4OnMode = entrances.amountEntranceInSpaceShooterArcade = 1; // no tutorial
            for (int i = 0; i < 120; ++i)
                game->Step();
            Get<PlayerSpaceShipFacade>().EndDanger();
            Get<PlayerSpaceShipInput>().IsFireHold = true;
        }
        template <class T>
        T& Get()
        {
            return game->GetScenes().GetActive()->GetContainer().Resolve<T>();
        }
        double Step() // seconds of work
        {
            const std::clock_t start = std::clock();
            game->Step();
            return double(std::clock() - start) / CLOCKS_PER_SEC;
        }
        double FindLongestStep(int frames)
        {
            double longest = 0;
            for (int i = 0; i < frames; ++i)
                longest = std::max(longest, Step());
            return longest;
        }
    };

    // A frame of the fullest wave.
    void FullWave(benchmark::State& state)
    {
        Flight flight("SpaceShooterArcade");
        const EnemiesWave& wave = flight.Get<EnemiesWave>();
        flight.Get<EnemiesWave>().SetCurrentWaveNumber(20);
        for (auto _ : state)
        {
            double seconds = flight.Step();
            while (wave.CurrentEnemiesCount() < 4)
                seconds = flight.Step();
            state.SetIterationTime(seconds);
        }
    }
    BENCHMARK(FullWave)->UseManualTime()->Iterations(5000)->Unit(benchmark::kMillisecond);

    // The longest frame while a tunnel is laid out and grows.
    void GrowingTunnel(benchmark::State& state)
    {
        Flight flight("SpaceShooterArcade");
        for (auto _ : state)
        {
            const double now = FrameLoop::Current().GetClock().time;
            const float ship = flight.Get<PlayerSpaceshipHolder>().Position().z;
            flight.Get<BonusWaveSpawner>().SpawnBonusWave(ship + 150, ship + 320, 14, now + 6);
            state.SetIterationTime(flight.FindLongestStep(400));
        }
    }
    BENCHMARK(GrowingTunnel)->UseManualTime()->Iterations(5)->Unit(benchmark::kMillisecond);

    // The longest frame while a section fills up.
    void FillingSection(benchmark::State& state)
    {
        Flight flight("Level4");
        Collider& hull = *flight.Get<PlayerSpaceShipView>().GetObject().Find<Collider>();
        const auto& sections = flight.Get<SectionRoot>().Sections();
        std::size_t next = 1;
        for (auto _ : state)
        {
            sections.at(next++)->OnTriggerEnter(hull);
            state.SetIterationTime(flight.FindLongestStep(120));
        }
    }
    BENCHMARK(FillingSection)->UseManualTime()->Iterations(5)->Unit(benchmark::kMillisecond);
}
