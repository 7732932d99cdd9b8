/*
 * Fades a popup in and out with a shade behind it while the game's time stands still, and checks
 * both at chosen frames.
 */
#include "game/ui/framework/UiScenarioHelper.h"

#include "tests/engine/ui/UiScene.h"

namespace
{
    TEST(UiScenarioHelper, PopupsComeAndGoWhileTheGameIsPaused)
    {
        UiScene ui;
        // Game time doesn't move from here on, so the fades must run on real time.
        ui.loop.SetTimeScale(0);
        auto& tint = ui.Add(ui.canvas, "tint", {}, {100, 100}).Add<Image>();
        tint.SetAlpha(0.7f);
        SceneObject& root = ui.Add(ui.canvas, "root", {}, {100, 100});
        UiScenarioHelper::ScaleFadeIn(tint, root, 0.4f);
        ui.Step(5);
        // The first fade is cut short, yet the shade must still end at 0.7 and not at the value it
        // had reached.
        UiScenarioHelper::ScaleFadeIn(tint, root, 0.4f); // closed and opened again
        EXPECT_EQ(tint.GetColor().a, 0);
        EXPECT_EQ(root.GetLocalScale(), Vector3());
        // 21 frames of 0.02 s are 0.42 s, just past the 0.4 s.
        ui.Step(21);
        EXPECT_FLOAT_EQ(tint.GetColor().a, 0.7f);
        EXPECT_EQ(root.GetLocalScale(), Vector3::one);

        bool isGone = false;
        UiScenarioHelper::ScaleFadeOut(tint, root, 0.4f, [&] { isGone = true; });
        // Shrinking and fading take 0.4 s each, 0.8 s together; four more frames make 0.84 s.
        ui.Step(38); // 0.76 s
        EXPECT_FALSE(isGone) << "first it shrinks, then the shade fades";
        ui.Step(4);
        EXPECT_TRUE(isGone);
        EXPECT_EQ(tint.GetColor().a, 0);
    }
}
