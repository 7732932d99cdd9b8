/*
 * Sets a screen with a cut-out and checks which edge of a panel moves in, first as the device is
 * held and then after it is turned round.
 */
#include "game/ui/framework/WindowCanvas.h"
#include "engine/render/Screen.h"
#include "tests/engine/ui/UiScene.h"

namespace
{
    TEST(WindowCanvas, PanelsKeepClearOfTheCutOutHoweverTheDeviceIsTurned)
    {
        UiScene ui;
        Screen::SetSize(2400, 1080);
        Screen::SetOrientation(Screen::Orientation::LandscapeLeft);
        // From 100 to 2350 on a screen of 2400, which leaves 100 free on the left and 50 on the
        // right.
        Canvas::SetSafeArea(Rect{100, 0, 2250, 1080});
        Container container;
        container.Bind<SetCanvasBounds>().To<SetCanvasBounds>();
        auto& bounds = container.Resolve<SetCanvasBounds>();
        RectTransform& panel = ui.scene.Add("Panel").Add<RectTransform>();
        bounds.Add(panel);
        EXPECT_NEAR(panel.GetAnchorMin().x, 100 / 2400.0f, 1e-5f);
        // Just the left edge moves in; the 50 on the right are ignored this way round.
        EXPECT_EQ(panel.GetAnchorMax(), Vector2(1, 1));
        Screen::SetOrientation(Screen::Orientation::LandscapeRight);
        // The turn is noticed in a tick; then the left edge goes back to 0 and the right one moves
        // in to 2350.
        container.Tick();
        EXPECT_EQ(panel.GetAnchorMin(), Vector2(0, 0));
        EXPECT_NEAR(panel.GetAnchorMax().x, 2350 / 2400.0f, 1e-5f);
        // Screen and safe area are static and outlast the test, so they are set anew for the next
        // one.
        Canvas::SetSafeArea({});
        Screen::SetOrientation(Screen::Orientation::Unknown);
        Screen::SetSize(1280, 720);
    }
}
