#include "benchmarks/game/GameRun.h"
#include "game/quests/engine/QuestStatusHolder.h"
#include "game/quests/engine/QuestTaskStatusHolder.h"
#include "game/quests/engine/QuestViewDataBase.h"
#include "game/ui/framework/IWindowController.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"
#include "tests/ContentFolder.h"

#include <benchmark/benchmark.h>

namespace
{
    // A window that was open before, in the running test level: until its picture stands.
    void OpenPooledWindow(benchmark::State& state, WindowType type, const std::function<void(Container&)>& prepare = {})
    {
        GameRun run("TestScene", 0);
        Application& game = run.game;
        auto& windows = game.GetContainer().Resolve<IWindowHandler>();
        const auto stepUntil = [&](const std::function<bool()>& holds)
        {
            for (int i = 0; i < 1000 && !holds(); ++i)
                game.Step();
        };
        stepUntil([&] { return windows.IsOpen(WindowType::HudControlBar); });
        if (prepare)
            prepare(game.GetContainer());
        windows.OpenWindow(type);
        stepUntil([&] { return windows.IsOpen(type); });
        windows.CloseWindow(type);
        for (auto _ : state)
        {
            windows.OpenWindow(type);
            Canvas::UpdateAll();
            state.PauseTiming();
            if (!windows.IsOpen(type))
                state.SkipWithError("it isn't open at once");
            windows.CloseWindow(type);
            game.Step();
            state.ResumeTiming();
        }
    }
    BENCHMARK_CAPTURE(OpenPooledWindow, Settings, WindowType::SettingsPopup)->Unit(benchmark::kMicrosecond);
    BENCHMARK_CAPTURE(OpenPooledWindow, Message, WindowType::PopupText)->Unit(benchmark::kMicrosecond);

    // The journal with so many quests under way, three tasks each.
    void OpenJournal(benchmark::State& state)
    {
        ContentFolder content;
        content.TakeGame();
        const int quests = int(state.range(0));
        std::string views;
        for (int quest = 1; quest <= quests; ++quest)
        {
            std::string tasks;
            for (int task = 1; task <= 3; ++task)
                tasks += (task == 1 ? "" : ", ") + ("{\"id\": " + std::to_string(quest * 10 + task))
                    + R"(, "titleKey": "QUEST_APPLE_TASK"})";
            views += (quest == 1 ? "" : ", ") + ("{\"id\": " + std::to_string(quest))
                + R"(, "npcType": "Ridazizu", "titleKey": "QUEST_APPLE_TITLE", "descriptionKey": "QUEST_APPLE_TEXT",
                    "taskViewInfo": [)"
                + tasks + "]}";
        }
        content.Write("resources/Zanthor2QuestViewDataBase.json", "{\"questViewInfo\": [" + views + "]}");
        QuestViewDataBase::Forget();
        OpenPooledWindow(state, WindowType::DetectiveWindow,
            [quests](Container& container)
            {
                for (int quest = 1; quest <= quests; ++quest)
                {
                    container.Resolve<QuestStatusHolder>().SetData(quest, QuestStatus::Accepted);
                    for (int task = 1; task <= 3; ++task)
                        container.Resolve<QuestTaskStatusHolder>().SetData(
                            quest, TaskId(quest * 10 + task), TaskStatus::Active);
                }
            });
        QuestViewDataBase::Forget();
    }
    BENCHMARK(OpenJournal)->Arg(30)->Arg(60)->Unit(benchmark::kMillisecond);
}
