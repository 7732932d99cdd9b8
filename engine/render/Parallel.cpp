#include "engine/render/Parallel.h"

#include <algorithm>
#include <atomic>
#include <thread>
#include <vector>

void InParallel(int count, const std::function<void(int)>& work)
{
    std::atomic<int> next = 0;
    const auto run = [&]
    {
        for (int i = next++; i < count; i = next++)
            work(i);
    };
    std::vector<std::jthread> helpers;
    for (unsigned i = 1; i < std::min({std::thread::hardware_concurrency(), 8u, unsigned(count)}); ++i)
        helpers.emplace_back(run);
    run();
}
