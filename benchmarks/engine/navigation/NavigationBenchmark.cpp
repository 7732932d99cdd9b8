#include "engine/navigation/NavigationSurface.h"
#include "engine/navigation/NavigationWorld.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Scene.h"

#include <benchmark/benchmark.h>
#include <recastnavigation/DetourNavMeshQuery.h>

namespace
{
    // A house of many rooms: walls with doorways that don't lie in line.
    struct House
    {
        House()
        {
            const auto box = [&](const Vector3& at, const Vector3& size)
            {
                SceneObject& object = scene.Add("wall");
                object.SetPosition(at);
                object.Add<BoxCollider>().SetSize(size);
            };
            box({0, -0.5f, 0}, {60, 1, 60});
            for (int wall = -5; wall <= 5; ++wall)
            {
                const float doorway = wall % 2 == 0 ? 20 : -20;
                box({(-30 + doorway - 1) / 2, 1, float(wall) * 5}, {doorway - 1 + 30, 2, 0.3f});
                box({(30 + doorway + 1) / 2, 1, float(wall) * 5}, {30 - doorway - 1, 2, 0.3f});
            }
            scene.Add("surface").Add<NavigationSurface>();
            scene.Open();
        }
        ~House() { scene.Close(); }

        FrameLoop loop;
        Scene scene{nullptr};
    };

    // From end to end, and across one room.
    const std::pair<Vector3, Vector3> ways[] = {{{-25, 0, -28}, {25, 0, 28}}, {{-20, 0, 2}, {12, 0, 3}}};

    void PathThroughLayer(benchmark::State& state)
    {
        House house;
        const auto& [from, to] = ways[state.range(0)];
        std::size_t corners = 0;
        for (auto _ : state)
            corners = Navigation::CalculatePath(from, to).corners.size();
        state.counters["corners"] = double(corners);
    }

    void PathByBareDetour(benchmark::State& state)
    {
        House house;
        const auto& [from, to] = ways[state.range(0)];
        dtNavMeshQuery query;
        query.init(&NavigationWorld::Current().GetMesh(), 4096);
        const dtQueryFilter filter;
        const float extents[] = {2, 2, 2}, start[] = {from.x, from.y, from.z}, end[] = {to.x, to.y, to.z};
        int corners = 0;
        for (auto _ : state)
        {
            dtPolyRef first = 0, last = 0, polygons[256];
            float a[3], b[3], points[256 * 3];
            int count = 0;
            query.findNearestPoly(start, extents, &filter, &first, a);
            query.findNearestPoly(end, extents, &filter, &last, b);
            query.findPath(first, last, a, b, &filter, polygons, &count, 256);
            query.findStraightPath(a, b, polygons, count, points, nullptr, nullptr, &corners, 256);
            benchmark::DoNotOptimize(points);
        }
        state.counters["corners"] = corners;
    }

    // The frame in which a door closes or opens.
    void DoorCarves(benchmark::State& state)
    {
        House house;
        SceneObject& door = house.scene.Add("door");
        door.SetPosition({20, 1, 0});
        auto& obstacle = door.Add<NavigationObstacle>();
        obstacle.size = {2, 2, 0.3f};
        for (auto _ : state)
        {
            obstacle.SetEnabled(!obstacle.IsEnabled());
            house.loop.Step(0.02);
        }
    }
    BENCHMARK(DoorCarves)->Unit(benchmark::kMillisecond);
    BENCHMARK(PathByBareDetour)->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);
    BENCHMARK(PathThroughLayer)->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);
}
