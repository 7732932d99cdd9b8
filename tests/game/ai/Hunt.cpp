#include "tests/game/ai/Hunt.h"

#include "game/core/ZanthorProjectInstaller.h"
#include "game/data/configuration/CloudConfigHolder.h"
#include "game/level/NpcLevelSpawner.h"

#include <unistd.h>

Hunt::Hunt(std::uint64_t seed)
    : folder(std::filesystem::temp_directory_path() / ("hunt" + std::to_string(getpid())))
{
    std::filesystem::remove_all(folder);
    Log::TakeProblems(); // of earlier tests
    ApplicationOptions options;
    options.isHeadless = options.isScripted = true;
    options.data = folder;
    options.scene = "HuntingGround";
    options.seed = seed;
    game = std::make_unique<Application>(options,
        [this](Container& project)
        {
            project.Install<ZanthorProjectInstaller>();
            project.Unbind<IWindowHandler>();
            project.Bind<IWindowHandler>().Instance(windows);
        });
    game->GetContainer().Resolve<CloudConfigHolder>().OnCloudServicesMissing(); // local values, without a wait
    for (int i = 0; i < 300 && ridazizu == nullptr; ++i)
    {
        Step();
        scene = game->GetScenes().GetActive();
        if (scene != nullptr)
            if (auto* spawner = scene->GetContainer().Find<NpcLevelSpawner>(); spawner != nullptr && spawner->IsInit())
                ridazizu = spawner->Ridazizu();
    }
    if (ridazizu == nullptr)
        throw std::runtime_error("no Ridazizu came");
    player = &Get<PlayerControllerNew>();
    Until([this] { return ridazizu->IsInitialized(); });
}

Hunt::~Hunt()
{
    game = nullptr;
    EXPECT_EQ(Log::TakeProblems(), std::vector<std::string>());
    std::filesystem::remove_all(folder);
}

void Hunt::Step(int frames)
{
    for (int i = 0; i < frames; ++i)
        game->Step();
}

bool Hunt::Until(const std::function<bool()>& holds, double seconds)
{
    for (int i = 0; i < int(seconds * 60); ++i)
    {
        if (holds())
            return true;
        Step();
    }
    return holds();
}

void Hunt::PlacePlayer(const Vector3& position) { player->GetTransform().SetPosition(position); }
