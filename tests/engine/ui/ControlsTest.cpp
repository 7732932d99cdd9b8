#include "engine/ui/Joystick.h"
#include "engine/ui/KeyPress.h"
#include "engine/ui/Text.h"
#include "engine/ui/TextField.h"
#include "tests/engine/ui/UiScene.h"

namespace
{
    struct ControlsScene : UiScene
    {
        SceneObject& window = AddTemplate("ControlsShow");
        template <class Control>
        Control& Get()
        {
            return *window.FindInChildren<Control>();
        }
    };

    TEST(Controls, ToggleAndSlider)
    {
        ControlsScene ui;
        auto& toggle = ui.Get<Toggle>();
        toggle.changed.Add(&toggle, [](bool isOn) { Tell(isOn ? "on" : "off"); });
        ui.Click(toggle.GetObject());
        ui.Click(toggle.GetObject());
        toggle.SetOn(false, false);
        EXPECT_EQ(Story(), "off on");

        auto& slider = ui.Get<Slider>();
        slider.changed.Add(&slider, [](float value) { Tell(std::to_string(int(value * 100 + 0.5f))); });
        ui.Press(ui.Place(slider.GetObject(), {0.25f, 0.5f}));
        ui.Move(ui.Place(slider.GetObject(), {0.5f, 9}));
        ui.Move(ui.Place(slider.GetObject(), {2, 0.5f}));
        ui.Move(ui.Place(slider.GetObject(), {3, 0.5f}));
        ui.Release({});
        EXPECT_EQ(Story(), "25 50 100 0") << "the last move leads to the corner of the screen";
        slider.SetInteractable(false);
        ui.Click(slider.GetObject());
        EXPECT_EQ(Story(), "");
    }

    TEST(Controls, DropdownLiesAboveAllAndClosesByAPressBesideIt)
    {
        ControlsScene ui;
        auto& dropdown = ui.Get<Dropdown>();
        dropdown.changed.Add(&dropdown, [](int value) { Tell(std::to_string(value)); });
        ui.Click(dropdown.GetObject());
        ASSERT_TRUE(dropdown.IsOpen());
        const SceneObject& content = *dropdown.GetObject().FindChild("List/View/Content");
        ASSERT_EQ(content.GetChildCount(), dropdown.GetOptions().size());
        ui.Click(*content.FindChild("Deutsch"));
        EXPECT_EQ(Story(), "1");
        EXPECT_FALSE(dropdown.IsOpen());
        EXPECT_EQ(dropdown.GetObject().Find<Text>()->GetText(), "Deutsch");

        auto& button = ui.Get<Button>();
        button.clicked.Add(&button, [] { Tell("clicked"); });
        ui.Click(dropdown.GetObject());
        ui.Click(button.GetObject());
        EXPECT_FALSE(dropdown.IsOpen());
        EXPECT_EQ(Story(), "") << "that press only closes the list";
        ui.Click(button.GetObject());
        EXPECT_EQ(Story(), "clicked");

        ui.Click(dropdown.GetObject());
        Input::Key(Input::backKey, true);
        ui.Step();
        EXPECT_FALSE(dropdown.IsOpen() || Input::IsKeyPressed(Input::backKey));
    }

    TEST(Controls, LongDropdownOpensAtTheChosenAndScrollsBetweenItsLines)
    {
        ControlsScene ui;
        auto& dropdown = ui.Get<Dropdown>();
        std::vector<std::string> numbers;
        for (int i = 0; i < 20; ++i)
            numbers.push_back(std::to_string(i));
        dropdown.SetOptions(numbers);
        dropdown.SetValue(15, false);
        dropdown.changed.Add(&dropdown, [](int value) { Tell(std::to_string(value)); });
        ui.Click(dropdown.GetObject());
        const SceneObject& content = *dropdown.GetObject().FindChild("List/View/Content");
        ui.Click(*content.FindChild("15"));
        EXPECT_EQ(Story(), "15") << "it was in sight";

        ui.Click(dropdown.GetObject());
        const Vector2 line = ui.Place(*content.FindChild("15"), {0.5f, 0});
        Input::PointerMove(0, (line + ui.Place(*content.FindChild("16"), {0.5f, 1})) * 0.5f);
        Input::Wheel(1);
        ui.Step();
        EXPECT_LT(ui.Place(*content.FindChild("15"), {0.5f, 0}).y, line.y);
    }

    TEST(Controls, TextFieldHasTheKeysToItself)
    {
        ControlsScene ui;
        auto& field = ui.Get<TextField>();
        field.submitted.Add(&field, [](const std::string& text) { Tell("submitted " + text); });
        ui.Click(field.GetObject());
        Input::Text("Zoë<b>");
        ui.Step();
        EXPECT_EQ(field.GetObject().Find<Text>()->GetPlainText(), "Zoë<b>") << "nobody types tags";
        for (const char* key : {"Backspace", "Left", "Left", "Backspace", "End", "Delete"})
            ui.Type(key);
        EXPECT_EQ(field.GetText(), "Zo<b");
        Input::Key("W", true);
        Input::Text("w");
        ui.Step();
        EXPECT_EQ(Input::GetAxis("Vertical"), 0);
        EXPECT_EQ(Input::GetText(), "");
        for (const char* letter : {"x", "y"}) // all in one frame
        {
            Input::Text(letter);
            Input::Key("Backspace", true);
            Input::Key("Backspace", false);
        }
        ui.Type("Return");
        EXPECT_EQ(Story(), "submitted Zo<bw");

        ui.Click(field.GetObject());
        Input::Key(Input::backKey, true);
        ui.Step();
        EXPECT_FALSE(field.HasFocus());
        EXPECT_FALSE(Input::IsKeyPressed(Input::backKey)) << "it ends the typing, not the window";
        EXPECT_EQ(Story(), "");
    }

    TEST(Controls, JoystickAndLookPadWriteTheAxes)
    {
        UiScene ui;
        SceneObject& pad = ui.Add(ui.canvas, "pad", {}, {1920, 1080});
        pad.Add<Image>().SetAlpha(0);
        pad.Add<LookPad>();
        SceneObject& stick = ui.Add(ui.canvas, "stick", {-600, -200}, {300, 300});
        stick.Add<Image>();
        stick.Add<Joystick>();
        const auto axes = [](const char* x, const char* y) { return Vector2{Input::GetAxis(x), Input::GetAxis(y)}; };
        Input::PointerDown(1, ui.Place(stick));
        Input::PointerDown(2, {900, 360});
        ui.Step();
        Input::PointerMove(1, ui.Place(stick, {0.5f, 0.75f}));
        Input::PointerMove(2, {920, 350});
        ui.Step();
        EXPECT_EQ(axes("Horizontal", "Vertical"), Vector2(0, 0.5f));
        EXPECT_EQ(axes("Horizontal_M", "Vertical_M"), Vector2(30, -15));
        Input::PointerMove(1, ui.Place(stick, {4, 0.5f}));
        ui.Step();
        EXPECT_EQ(axes("Horizontal", "Vertical"), Vector2(1, 0));
        EXPECT_EQ(axes("Horizontal_M", "Vertical_M"), Vector2()) << "a resting finger turns nothing";
        stick.SetActive(false);
        EXPECT_EQ(axes("Horizontal", "Vertical"), Vector2()) << "nobody walks on when the controls are hidden";
    }

    TEST(Controls, ATurnGlidesOutUnlessTheFingerRestsFirst)
    {
        UiScene ui;
        SceneObject& pad = ui.Add(ui.canvas, "pad", {}, {1920, 1080});
        pad.Add<Image>().SetAlpha(0);
        auto& look = pad.Add<LookPad>();
        const auto turn = [&](int restFrames) // and how far it goes on
        {
            Input::PointerDown(1, {600, 360});
            ui.Step();
            Input::PointerMove(1, {620, 360});
            for (int i = 0; i <= restFrames; ++i)
                ui.Step();
            Input::PointerUp(1, {620, 360});
            std::vector<float> way;
            for (int i = 0; i < 300; ++i)
            {
                ui.Step();
                way.push_back(Input::GetAxis("Horizontal_M"));
            }
            return way;
        };
        EXPECT_EQ(turn(0)[0], 0) << "only where it is asked for";
        look.PreserveInertia = true;
        EXPECT_EQ(turn(3)[0], 0);
        const std::vector<float> glide = turn(0);
        const float kept = 1 - look.Friction * float(FrameLoop::Current().GetClock().realStep);
        EXPECT_NEAR(glide[0], 30 * kept, 0.01f);
        EXPECT_NEAR(glide[1], 30 * kept * kept, 0.01f);
        EXPECT_EQ(glide.back(), 0);
    }

    TEST(Controls, KeysAndMouseWorkWhereAFingerCould)
    {
        UiScene ui;
        SceneObject& pad = ui.Add(ui.canvas, "pad", {}, {1920, 1080});
        pad.Add<Image>().SetAlpha(0);
        pad.Add<LookPad>().SetTakesMouse(true);
        SceneObject& stick = ui.Add(ui.canvas, "stick", {-600, -200}, {300, 300});
        stick.Add<Image>();
        stick.Add<Joystick>();
        SceneObject& held = ui.Add(ui.canvas, "held", {600, -200}, {300, 300});
        held.Add<Image>();
        auto& button = held.Add<Button>();
        button.pressed.Add(&button, [] { Tell("pressed"); });
        button.clicked.Add(&button, [] { Tell("clicked"); });
        held.Add<KeyPress>().SetButton("Use");
        ui.Step();
        EXPECT_TRUE(Input::IsCursorLocked());

        Input::Key("W", true);
        Input::Key("D", true);
        ui.Type("E");
        EXPECT_EQ(Story(), "pressed clicked");
        const Vector2 way{Input::GetAxis("Horizontal"), Input::GetAxis("Vertical")};
        EXPECT_NEAR(way.Length(), 1, 1e-4f) << "two keys are no faster than one";
        const auto* look = stick.Find<CanvasGroup>();
        EXPECT_EQ(look->GetAlpha(), 0) << "it is for fingers";
        Input::PointerDown(1, {});
        Input::PointerUp(1, {});
        ui.Step();
        EXPECT_EQ(look->GetAlpha(), 1);
        button.SetInteractable(false);
        ui.Type("E");
        EXPECT_EQ(Story(), "") << "dimmed";
        button.SetInteractable(true);

        SceneObject& window = ui.Add(ui.canvas, "window", {}, {1920, 1080});
        window.Add<Image>();
        Input::CursorMove({20, 0});
        ui.Step();
        EXPECT_EQ(Input::GetAxis("Horizontal_M"), 0);
        ui.Type("E");
        EXPECT_EQ(Story(), "");
        EXPECT_EQ(Input::GetAxis("Vertical"), 0) << "W is still held";
        EXPECT_TRUE(Input::IsCursorLocked());
        FrameLoop::Current().SetTimeScale(0);
        ui.Step();
        EXPECT_FALSE(Input::IsCursorLocked()) << "the window waits for an answer";
        FrameLoop::Current().SetTimeScale(1);
        window.SetActive(false);
        ui.Step();
        Input::CursorMove({20, 0});
        ui.Step();
        EXPECT_GT(Input::GetAxis("Horizontal_M"), 5);
        EXPECT_GT(Input::GetAxis("Vertical"), 0.5f);
        pad.SetActive(false);
        EXPECT_FALSE(Input::IsCursorLocked());
    }
}
