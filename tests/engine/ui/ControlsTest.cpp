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
        ui.Type("Return");
        EXPECT_EQ(Story(), "submitted Zo<bw");

        ui.Click(field.GetObject());
        Input::Key(Input::backKey, true);
        ui.Step();
        EXPECT_FALSE(field.HasFocus());
        EXPECT_FALSE(Input::IsKeyPressed(Input::backKey)) << "it ends the typing, not the window";
        EXPECT_EQ(Story(), "");
    }
}
