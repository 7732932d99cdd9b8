#include "engine/frame/Frame.h"
#include "engine/input/InputState.h"
#include "tests/Story.h"

namespace
{
    struct Frames
    {
        FrameLoop loop;
        Frames()
        {
            Input::Reset();
            Input::Listen();
        }
        ~Frames() { Input::Reset(); }
        void Step() { loop.Step(0.02); }
    };

    TEST(Input, AxesHoldAndAmountsDont)
    {
        Frames frames;
        Input::SetAxis("Horizontal", -0.5f);
        frames.Step();
        EXPECT_EQ(Input::GetAxis("Horizontal"), -0.5f);
        Input::AddAxis("Vertical_M", 3);
        EXPECT_EQ(Input::GetAxis("Vertical_M"), 3);
        frames.Step();
        EXPECT_EQ(Input::GetAxis("Vertical_M"), 0) << "it belongs to one frame";
    }

    TEST(Input, AQuickTapIsSeenOnce)
    {
        Frames frames;
        for (const bool isDown : {true, false, true})
            Input::Key("Space", isDown);
        std::string seen;
        for (int i = 0; i < 4; ++i)
        {
            frames.Step();
            seen += Input::IsKeyPressed("Space") ? 'P' : Input::IsKeyReleased("Space") ? 'R' : '-';
            EXPECT_EQ(Input::IsButtonHeld("Jump"), Input::IsKeyHeld("Space"));
        }
        EXPECT_EQ(seen, "PRP-");
    }

    TEST(Input, AKeyThatRepeatsItselfWasPressedBefore)
    {
        Frames frames;
        Input::Key("Escape", true, true);
        frames.Step();
        EXPECT_FALSE(Input::IsKeyHeld("Escape"));
    }

    TEST(Input, APressOfTheMouseEndsAsItBegan)
    {
        Frames frames;
        Input::SetCursorLocked(true);
        Input::MouseButton(true, {5, 5});
        frames.Step();
        EXPECT_TRUE(Input::IsKeyHeld(Input::mouseButton));
        EXPECT_EQ(Input::GetTouchCount(), 0) << "no finger";
        Input::SetCursorLocked(false); // a window has opened
        Input::MouseButton(false, {5, 5});
        frames.Step();
        EXPECT_FALSE(Input::IsKeyHeld(Input::mouseButton));

        Input::MouseButton(true, {5, 5});
        frames.Step();
        EXPECT_EQ(Input::GetTouchCount(), 1);
        Input::SetCursorLocked(true);
        Input::MouseButton(false, {5, 5});
        frames.Step();
        EXPECT_EQ(Input::GetTouchCount(), 0);
    }

    TEST(Input, NothingStaysHeldWhenTheWindowLosesTheFocus)
    {
        Frames frames;
        Input::Key("W", true);
        Input::PointerDown(0, {5, 5});
        frames.Step();
        EXPECT_TRUE(Input::IsKeyHeld(Input::mouseButton));
        Input::ReleaseAll();
        frames.Step();
        EXPECT_FALSE(Input::IsKeyHeld("W") || Input::IsKeyHeld(Input::mouseButton));
        EXPECT_EQ(Input::GetTouchCount(), 0);
    }
}
