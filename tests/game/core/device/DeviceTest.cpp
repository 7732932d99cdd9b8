/*
 * Checks how the game fits itself to a device: the quality level chosen from memory and graphics
 * name, the frame rate and sleep setting, and the scaled screen size. The level and size tests run
 * tables of input and expected result, while the frame rate test needs an open scene and one step
 * of the frame loop. Screen size and preferences outlive the objects under test, so the last test
 * puts the size back.
 */
#include "engine/platform/Display.h"
#include "engine/platform/Preferences.h"
#include "engine/render/Screen.h"
#include "engine/scene/Scene.h"
#include "game/core/device/QualitySetter.h"
#include "game/core/device/ResolutionManager.h"
#include "tests/Story.h"
#include "tests/game/data/SaveFolder.h"

namespace
{
    TEST(QualitySetter, KnowsWeakDevices)
    {
        // The limit lies between 1600 and 1601. With 3000 the graphics name decides, and its case
        // counts: "Adreno 506" gives 1, "adreno 506" gives 2.
        struct
        {
            int memory;
            const char* graphics;
            int level;
        } const cases[] = {{1600, "Adreno 640", 0}, {1601, "Adreno 640", 1}, {2048, "Adreno 640", 1},
            {3000, "Adreno (TM) 640", 2}, {3000, "Adreno 506", 1}, {3000, "Mali-G51 MC4", 1}, {3000, "adreno 506", 2}};
        for (const auto& each : cases)
            EXPECT_EQ(QualitySetter::DesirableLevel(each.memory, each.graphics), each.level) << each.graphics;
    }

    TEST(QualitySetter, SetsTheFrameRateAndKeepsTheScreenOn)
    {
        FrameLoop loop;
        Scene scene(nullptr);
        SceneObject& object = scene.Add("Device");
        object.Add<QualitySetter>();
        object.Add<SleepTimeoutInit>();
        scene.Open();
        loop.Step(0.02);
        EXPECT_EQ(Display::GetTargetFrameRate(), 60);
        EXPECT_EQ(Display::GetSleepTimeout(), Display::neverSleep);
    }

    TEST(ResolutionManager, ScalesTheResolutionFirstSeen)
    {
        const SaveFolder folder;
        const int width = Screen::GetWidth(), height = Screen::GetHeight();
        Screen::SetSize(1001, 501);
        const auto size = [] { return std::pair(Screen::GetWidth(), Screen::GetHeight()); };
        ResolutionManager().Init();
        EXPECT_EQ(size(), std::pair(1001, 501));
        // Stored 1 halves and 0 quarters the first size, rounding down: 1001 / 4 = 250, not a
        // quarter of the 500 set just before. The unknown 7 gives the full size and is replaced by
        // 2.
        for (const auto& [stored, wanted] :
            {std::pair(1, std::pair(500, 250)), std::pair(0, std::pair(250, 125)), std::pair(7, std::pair(1001, 501))})
        {
            Preferences::SetInt(ResolutionManager::RESOLUTION_PREFS, stored);
            ResolutionManager().Init();
            EXPECT_EQ(size(), wanted) << stored;
        }
        EXPECT_EQ(Preferences::GetInt(ResolutionManager::RESOLUTION_PREFS), 2);
        Screen::SetSize(width, height);
        Display::SetQualityLevel(QualitySetter::Normal);
    }
}
