#include "game/data/DataHolder.h"
#include "tests/game/data/SaveFolder.h"

#include <benchmark/benchmark.h>

namespace
{
    struct Chest
    {
        int opened = 0;
        std::vector<std::string> items;
        bool operator==(const Chest&) const = default;
    };
    BOOST_DESCRIBE_STRUCT(Chest, (), (opened, items))

    void InstallRegistry(Container& container)
    {
        container.Bind<IHoldersRegistry, RegistryHolder>().To<RegistryHolder>();
    }
    void InstallChest(Container& container)
    {
        InstallRegistry(container);
        BindDataHolder<Chest>(container);
    }

    // A further read in a frame that already has a save pending.
    void SavesReadRecord(benchmark::State& state)
    {
        const SaveFolder folder;
        SaveRun run(InstallChest);
        auto& chest = run.container.Resolve<DataHolder<Chest>>();
        for (auto _ : state)
            benchmark::DoNotOptimize(chest.Data().opened);
    }
    BENCHMARK(SavesReadRecord);

    // A frame in which a record of 64 KiB has changed; the registry's write of the change before is in it.
    void SavesFrameWith64KiB(benchmark::State& state)
    {
        const SaveFolder folder;
        SaveRun run(InstallChest);
        auto& chest = run.container.Resolve<DataHolder<Chest>>();
        while (Records::ToText(chest.Data(), true).size() < (64 << 10))
            for (int i = 0; i < 100; ++i)
                chest.Data().items.push_back("2b49a114-b032-4c03-851e-192e806e00b9");
        run.Step(2);
        for (auto _ : state)
        {
            ++chest.Data().opened;
            run.Step();
        }
    }
    BENCHMARK(SavesFrameWith64KiB)->Unit(benchmark::kMicrosecond);

    // An idle frame beside many records that nobody touches.
    void SavesIdleFrame(benchmark::State& state)
    {
        const SaveFolder folder;
        SaveRun run(
            [&](Container& container)
            {
                InstallRegistry(container);
                for (int i = 0; i < state.range(0); ++i)
                    BindDataHolder<Chest>(container, "chest" + std::to_string(i));
            });
        run.Step(3);
        for (auto _ : state)
            run.Step();
    }
    BENCHMARK(SavesIdleFrame)->Arg(1)->Arg(40)->Arg(400);
}
