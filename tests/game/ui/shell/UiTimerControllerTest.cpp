/*
 * Lets a listener destroy the countdown from within its own time-out event, and expects the label
 * to end up empty.
 */
#include "game/ui/shell/feedback/UiTimerController.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Text.h"

#include <gtest/gtest.h>

namespace
{
    // As a shop's tile does, whose offer is over.
    TEST(UiTimerController, MayBeLetGoByWhoHearsThatTimeIsUp)
    {
        FrameLoop loop;
        Scene scene(nullptr);
        SceneObject& label = scene.Add("Label");
        label.Add<RectTransform>();
        auto& text = label.Add<Text>();
        scene.Open();
        auto timer = std::make_unique<UiTimerController>(text, "ss");
        // The timer and this event die while the event is being raised, so nothing after the call
        // may touch the timer's members.
        timer->OnTimeOut.Add(&text, [&] { timer.reset(); });
        timer->StartTimer(TimeHelper::DeviceDateTime() - std::chrono::seconds(1), 0);
        loop.Step(0.02);
        EXPECT_EQ(timer, nullptr);
        EXPECT_EQ(text.GetText(), "");
    }
}
