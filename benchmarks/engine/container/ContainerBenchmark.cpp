#include "engine/container/Container.h"

#include <benchmark/benchmark.h>

namespace
{
    template <int Number>
    struct Service : Object
    {
        long calls = 0;
    };

    // What a look-up can't cost less than.
    void ContainerMapAlone(benchmark::State& state)
    {
        std::unordered_map<const TypeId*, void*> map;
        [&]<int... Numbers>(std::integer_sequence<int, Numbers...>)
        { (map.emplace(&typeId<Service<Numbers>>, &map), ...); }(std::make_integer_sequence<int, 100>());
        const TypeId* wanted = &typeId<Service<50>>;
        for (auto _ : state)
        {
            benchmark::DoNotOptimize(wanted);
            benchmark::DoNotOptimize(map.find(wanted)->second);
        }
    }
    BENCHMARK(ContainerMapAlone);

    void ContainerResolve(benchmark::State& state)
    {
        Container container;
        [&]<int... Numbers>(std::integer_sequence<int, Numbers...>) {
            (container.Bind<Service<Numbers>>().template To<Service<Numbers>>(), ...);
        }(std::make_integer_sequence<int, 100>());
        for (auto _ : state)
            benchmark::DoNotOptimize(container.Resolve<Service<50>>());
    }
    BENCHMARK(ContainerResolve);
}
