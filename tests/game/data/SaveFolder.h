#pragma once

#include "engine/frame/Frame.h"
#include "engine/platform/Device.h"
#include "game/DataInstallers.h"
#include "game/quests/engine/QuestHolderInstaller.h"

#include <unistd.h>

// A persistent folder of a test's own, and runs of the game's storage on it.
struct SaveFolder
{
    Files::Path path;
    Files::Path before = Files::GetPersistentFolder();
    SaveFolder()
    {
        static int count = 0;
        path = Files::GetTemporaryFolder()
            / ("zanthor-test-" + std::to_string(getpid()) + "-" + std::to_string(++count));
        Files::DeleteDirectory(path);
        Use(path);
    }
    ~SaveFolder()
    {
        Files::refuseWrites = nullptr;
        Files::DeleteDirectory(path);
        Use(before);
    }
    static void Use(const Files::Path& folder)
    {
        Files::SetPersistentFolder(folder);
        Device::Forget();
    }
    Files::Path Slot(const std::string& name) const { return path / "AppData" / (name + ".data"); }
};

// One run: the storage services, without the project's holders unless asked.
struct SaveRun
{
    FrameLoop loop;
    Container container;
    explicit SaveRun(const std::function<void(Container&)>& install)
    {
        DataSystemInstaller().Install(container);
        install(container);
        container.Start();
    }
    ~SaveRun() { container.End(); }
    void Step(int frames = 1)
    {
        for (int i = 0; i < frames; ++i)
            loop.Step(0.02);
    }
};
