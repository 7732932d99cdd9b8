/*
 * The overlays' measuring parts are run against a real frame loop and a temporary save folder. One
 * test reads back the list of stats from the file it was written to, one steps frames and watches
 * what a recorder keeps, and one collects the log while a display starts and stops logging.
 */
#include "engine/render/Screen.h"
#include "game/devtools/overlays/FPSDisplay.h"
#include "game/devtools/overlays/GetAvailableProfilerStats.h"
#include "tests/game/data/SaveFolder.h"

#include <gmock/gmock.h>

namespace
{
    TEST(Overlays, ListWhatCanBeMeasured)
    {
        const SaveFolder saves;
        GetAvailableProfilerStats::EnumerateProfilerStats();
        const std::string text = Files::Read(saves.path / "developer/AvailableStats.txt").text;
        EXPECT_TRUE(text.starts_with(
            "Available stats:\nMemory\t\t - System Used Memory\t\t - Bytes\nRender\t\t - Batches Count"))
            << text;
    }

    TEST(Overlays, RecordersKeepTheLastFrames)
    {
        FrameLoop loop;
        Profiler::Recorder recorder, unknown;
        EXPECT_EQ(FPSDisplay::GetRecorderFrameAverage(recorder), 0);
        recorder.Start(Profiler::Category::Memory, "System Used Memory", 2);
        unknown.Start(Profiler::Category::Render, "System Used Memory");
        loop.Step(0.02);
        // One frame fills one of the two places, yet the sum is divided by both, so half the last
        // value is expected.
        EXPECT_NEAR(FPSDisplay::GetRecorderFrameAverage(recorder), double(recorder.GetLastValue()) / 2, 1)
            << "of all it has room for";
        for (int i = 0; i < 3; ++i)
            loop.Step(0.02);
        EXPECT_EQ(recorder.GetValues().size(), 2u);
        EXPECT_GT(recorder.GetLastValue(), 1 << 20);
        // The name belongs to another category, so this pair measures nothing and stays at 0.
        EXPECT_EQ(unknown.GetLastValue(), 0);
        recorder.Stop();
        EXPECT_EQ(recorder.GetLastValue(), 0);
    }

    TEST(Overlays, LoggingThatEndsBeforeTheFirstSampleSaysSo)
    {
        FPSDisplay display;
        std::vector<std::string> lines;
        Object listener;
        // The listener is added before logging starts, so that lines from both calls are caught.
        Log::Written().Add(&listener, [&](const Log::Message& message) { lines.push_back(message.text); });
        display.StartLogging();
        display.StopLogging();
        const std::string line = "_________________________";
        EXPECT_THAT(lines, testing::ElementsAre(line, "Nothing was measured yet.", line));
    }
}
