#pragma once

#include "engine/platform/Application.h"
#include "game/ZanthorProjectInstaller.h"
#include "tests/game/data/SaveFolder.h"

// The whole game, unseen and in saves of its own, some frames after its start in a scene.
struct GameRun
{
    explicit GameRun(const std::string& scene, int frames = 300, bool isWithTools = false)
        : game(MakeOptions(scene, isWithTools, saves.path),
            [](Container& project) { project.Install<ZanthorProjectInstaller>(); })
    {
        Step(frames);
    }
    void Step(int frames = 1)
    {
        for (int i = 0; i < frames; ++i)
            game.Step();
    }
    Scene& GetScene() { return *game.GetScenes().GetActive(); }
    template <class T>
    T& Get()
    {
        return GetScene().GetContainer().Resolve<T>();
    }
    const SaveFolder saves;
    Application game;

private:
    static ApplicationOptions MakeOptions(const std::string& scene, bool isWithTools, const Files::Path& data)
    {
        ApplicationOptions options;
        options.isHeadless = options.isScripted = true;
        options.isWithTools = isWithTools;
        options.data = data;
        options.scene = scene;
        options.seed = 1;
        return options;
    }
};
