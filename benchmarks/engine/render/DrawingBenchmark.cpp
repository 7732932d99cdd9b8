#include "engine/render/Camera.h"
#include "engine/render/DrawList.h"
#include "engine/render/Graphics.h"
#include "engine/render/Light.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/Scene.h"

#include <benchmark/benchmark.h>
#include <sys/resource.h>

namespace
{
    // A house of twelve rooms with lamps, furniture, things that move, people, and a screen full of controls.
    struct House
    {
        MeshRenderer& Add(
            const char* mesh, const Vector3& position, const Vector3& scale, const char* material, bool isStatic)
        {
            SceneObject& object = scene.Add(mesh);
            object.SetPosition(position);
            object.SetLocalScale(scale);
            MeshRenderer& renderer = object.Add<MeshRenderer>();
            renderer.SetMesh(Assets::Load<Mesh>(mesh));
            if (material != nullptr)
                renderer.SetSharedMaterial(Assets::Load<Material>(material));
            renderer.isStatic = isStatic;
            return renderer;
        }

        House()
        {
            const char* furniture[]
                = {"Table", "Chair", "Sofa", "Bookshelf", "Drawers", "FloorLamp", "Television", "Vase"};
            const char* walls[] = {"Wallpaper", "Plaster", "Bricks", "PaleBricks"};
            Add("Box", {0, -0.5f, 0}, {80, 1, 80}, "Grass", true);
            for (int x = 0; x < 4; ++x)
                for (int z = 0; z < 3; ++z)
                {
                    const Vector3 at{float(x) * 5, 0, float(z) * 5};
                    const int kind = x + z * 3;
                    Add("Box", at, {5, 0.1f, 5}, kind % 2 == 0 ? "Parquet" : "CheckerTiles", true);
                    Add("Box", at + Vector3{0, 2.85f, 0}, {5, 0.1f, 5}, "Plaster", true);
                    for (const float side : {-1.75f, 1.75f}) // with a doorway between
                    {
                        Add("Box", at + Vector3{-2.5f, 1.4f, side}, {0.2f, 2.8f, 1.5f}, walls[kind % 4], true);
                        Add("Box", at + Vector3{side, 1.4f, -2.5f}, {1.5f, 2.8f, 0.2f}, walls[(kind + 1) % 4], true);
                    }
                    Light& lamp = scene.Add("lamp").Add<Light>();
                    lamp.GetTransform().SetPosition(at + Vector3{0, 2.4f, 0});
                    for (int i = 0; i < 8; ++i)
                        Add(furniture[(kind + i) % 8],
                            at + Quaternion::Euler(0, float(i) * 45, 0) * Vector3{0, 0.05f, 1.7f}, Vector3::one,
                            nullptr, i % 4 != 0);
                }
            for (int person = 0; person < 8; ++person)
                for (int part = 0; part < 12; ++part)
                    Add(part % 2 == 0 ? "Capsule" : "Sphere",
                        {float(person) * 2, 0.2f + float(part) * 0.14f, 1 + float(person % 3) * 5}, {0.2f, 0.1f, 0.2f},
                        "BlueFabric", false);
            camera.GetTransform().SetPose({-2, 1.7f, -2}, Quaternion::Euler(6, 50, 0));
            for (int i = 0; i < 60; ++i)
            {
                const float x = float(i % 10) * 120 + 20, y = float(i / 10) * 110 + 20;
                const auto first = std::uint32_t(screen.list.vertices.size());
                for (const Vector2 corner : {Vector2{0, 0}, {100, 0}, {100, 40}, {0, 40}})
                    screen.list.vertices.push_back({Vector2{x, y} + corner, corner / 100, {0.2f, 0.3f, 0.4f, 0.6f}});
                for (const std::uint32_t index : {0, 1, 2, 0, 2, 3})
                    screen.list.indices.push_back(first + index);
                screen.list.commands.push_back({nullptr, nullptr, {0, 0, 2000, 2000}, std::uint32_t(i) * 6, 6});
            }
            scene.Open();
        }

        FrameLoop loop;
        Scene scene{nullptr};
        Camera& camera = scene.Add("camera").Add<Camera>();
        DrawLayer screen;
    };

    double ProcessorSeconds()
    {
        rusage usage;
        getrusage(RUSAGE_SELF, &usage);
        return double(usage.ru_utime.tv_sec + usage.ru_stime.tv_sec)
            + double(usage.ru_utime.tv_usec + usage.ru_stime.tv_usec) / 1e6;
    }

    // One picture of 1280 x 720, read back. "cores": the time of all cores together, in milliseconds; eight idle ones
    // draw 60 pictures a second when it is well below 130.
    void DrawHouse(benchmark::State& state)
    {
        House house;
        Graphics* graphics = Graphics::Get();
        graphics->TakePicture();
        const double before = ProcessorSeconds();
        for (auto _ : state)
        {
            house.loop.Step(0.02);
            graphics->TakePicture();
        }
        state.counters["cores"] = (ProcessorSeconds() - before) * 1000 / double(state.iterations());
        state.counters["calls"] = graphics->GetFigures().drawCalls;
        state.counters["triangles"] = graphics->GetFigures().triangles;
    }
    BENCHMARK(DrawHouse)->Unit(benchmark::kMillisecond)->UseRealTime();
}
