#include "engine/base/Signal.h"

#include <benchmark/benchmark.h>
#include <boost/signals2.hpp>

namespace
{
    struct Counter : Object
    {
        long sum = 0;
        void Add(int value) { sum += value; }
    };
    constexpr int subscribers = 8;

    void SignalRaise(benchmark::State& state)
    {
        Counter counters[subscribers];
        Signal<int> signal;
        for (Counter& counter : counters)
            signal.Add(&counter, &Counter::Add);
        for (auto _ : state)
            signal.Raise(1);
        benchmark::DoNotOptimize(counters[0].sum);
    }
    BENCHMARK(SignalRaise);

    void SignalRaiseInBoost(benchmark::State& state)
    {
        Counter counters[subscribers];
        boost::signals2::signal<void(int)> signal;
        for (Counter& counter : counters)
            signal.connect([&counter](int value) { counter.Add(value); });
        for (auto _ : state)
            signal(1);
        benchmark::DoNotOptimize(counters[0].sum);
    }
    BENCHMARK(SignalRaiseInBoost);
}
