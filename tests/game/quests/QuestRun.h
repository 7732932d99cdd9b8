#pragma once

#include "engine/graph/BasicNodes.h"
#include "engine/scene/Scene.h"
#include "game/quests/engine/ConditionHubHolder.h"
#include "game/quests/engine/QuestPropertyDataHolder.h"
#include "game/quests/engine/QuestStatusHolder.h"
#include "game/quests/engine/QuestViewDataBase.h"
#include "tests/ContentFolder.h"
#include "tests/Story.h"
#include "tests/game/data/SavedGame.h"

// Content of a test's own, with the settings without which nothing can be saved.
struct QuestContent : ContentFolder
{
    QuestContent()
    {
        std::filesystem::create_directories(path);
        for (const char* name : {"build.json", "services.json"})
            std::filesystem::copy_file(before / name, path / name);
        std::filesystem::copy(before / "resources", path / "resources", std::filesystem::copy_options::recursive);
        QuestViewDataBase::Forget();
    }
    ~QuestContent() { QuestViewDataBase::Forget(); }
};

// One run of the game on a folder of saves, with a level whose quests are given as text. "StoryNode" tells its "text";
// HasPropertyConditionNode is a condition that the test switches.
struct QuestRun : SaveRun
{
    QuestRun()
        : SaveRun(InstallSavedGame)
    {
        story.clear();
        Log::TakeProblems();
    }
    ~QuestRun() { EndLevel(); }

    void StartLevel(const std::string& chain, const std::function<void(Container&)>& install = {},
        std::size_t problems = 0) // that the checker finds in it
    {
        EndLevel();
        scene = std::make_unique<Scene>(&container);
        if (install)
            install(scene->GetContainer());
        GraphAsset asset;
        JsonReading reading;
        reading.isStrict = true;
        asset.document = JsonDocument::Parse(chain, reading);
        graph = std::make_unique<Graph>(asset, reading);
        EXPECT_EQ(reading.problems.size(), problems) << testing::PrintToString(reading.problems);
        graph->Start(scene->GetContainer());
    }
    void EndLevel()
    {
        if (graph != nullptr)
            graph->Stop();
        graph.reset();
        scene.reset();
    }
    void Set(const std::string& name, bool isTrue = true)
    {
        auto& properties = container.Resolve<QuestPropertyDataHolder>();
        if (isTrue)
            properties.SetProperty(name, "1");
        else
            properties.RemoveProperty(name);
    }
    QuestStatus GetStatus(int questId)
    {
        auto& statuses = container.Resolve<QuestStatusHolder>();
        return statuses.Contains(questId) ? statuses.GetData(questId) : QuestStatus::None;
    }

    std::unique_ptr<Scene> scene;
    std::unique_ptr<Graph> graph;
};
