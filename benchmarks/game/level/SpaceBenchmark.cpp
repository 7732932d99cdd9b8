#include "benchmarks/game/GameRun.h"
#include "engine/physics/Collider.h"
#include "game/data/records/CommonDataHolder.h"
#include "game/levels/space/flow/BonusWave.h"
#include "game/levels/space/flow/EnemiesWave.h"
#include "game/levels/space/flow/SectionSpawner.h"
#include "game/levels/space/ship/PlayerSpaceShipMovement.h"
#include "game/levels/space/ship/PlayerSpaceShipView.h"

#include <benchmark/benchmark.h>

#include <ctime>

namespace
{
    // A flight on its way, with the gun firing. Nothing hurts the ship.
    struct Flight : GameRun
    {
        explicit Flight(const char* scene)
            : GameRun(scene, 0)
        {
            CommonData& entrances = game.GetContainer().Resolve<CommonDataHolder>().Data();
            entrances.amountEntranceInLevel4OnMode = entrances.amountEntranceInSpaceShooterArcade = 1; // no tutorial
            GameRun::Step(120);
            Get<PlayerSpaceShipFacade>().EndDanger();
            Get<PlayerSpaceShipInput>().IsFireHold = true;
        }
        double Step() // seconds of work
        {
            const std::clock_t start = std::clock();
            game.Step();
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
