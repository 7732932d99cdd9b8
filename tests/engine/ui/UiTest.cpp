#include "engine/render/Graphics.h"
#include "engine/render/Screen.h"
#include "engine/scene/Template.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "tests/Story.h"

namespace
{
    struct UiScene
    {
        FrameLoop loop;
        Scene scene{nullptr};
        SceneObject& canvas = scene.Add("canvas");
        UiScene()
        {
            Screen::SetSize(1280, 720);
            Input::Reset();
            canvas.Add<Canvas>();
            scene.Open();
        }
        ~UiScene()
        {
            scene.Close();
            Input::Reset();
        }
        SceneObject& Element(SceneObject& parent, const std::string& name, Vector2 position, Vector2 size)
        {
            SceneObject& object = parent.AddChild(name);
            auto& rect = object.Add<RectTransform>();
            rect.SetAnchoredPosition(position);
            rect.SetSizeDelta(size);
            return object;
        }
        void Step(int frames = 1)
        {
            for (int i = 0; i < frames; ++i)
                loop.Step(0.02);
        }
        static Vector2 Middle(const SceneObject& object)
        {
            Vector3 corners[4];
            object.Find<RectTransform>()->GetWorldCorners(corners);
            return {(corners[0].x + corners[2].x) / 2, (corners[0].y + corners[2].y) / 2};
        }
        void Click(Vector2 at)
        {
            Input::PointerDown(0, at);
            Step();
            Input::PointerUp(0, at);
            Step();
        }
    };

    TEST(Ui, AnchorsFollowTheScreen)
    {
        UiScene ui; // 1280 x 720 at a reference of 1920 x 1080: two thirds
        SceneObject& corner = ui.Element(ui.canvas, "corner", {-30, -30}, {300, 150});
        corner.Find<RectTransform>()->SetAnchor(RectTransform::Anchor::TopRight);
        SceneObject& bar = ui.Element(ui.canvas, "bar", {}, {0, 90});
        bar.Find<RectTransform>()->SetAnchor(RectTransform::Anchor::StretchBottom);
        Vector3 corners[4];
        corner.Find<RectTransform>()->GetWorldCorners(corners);
        EXPECT_NEAR(corners[2].x, 1260, 0.1f);
        EXPECT_NEAR(corners[0].y, 600, 0.1f);
        EXPECT_NEAR(bar.Find<RectTransform>()->GetSize().x, 1920, 0.1f);
        Screen::SetSize(2400, 1080);
        ui.Step();
        corner.Find<RectTransform>()->GetWorldCorners(corners);
        EXPECT_NEAR(corners[2].x, 2370, 0.1f);
        Screen::SetSize(1280, 720);
    }

    TEST(Ui, PressesGoToTheTopmostElementAndReleasesToThePressedOne)
    {
        UiScene ui;
        SceneObject& below = ui.Element(ui.canvas, "below", {}, {400, 200});
        below.Add<Image>();
        auto& button = below.Add<Button>();
        button.pressed.Add(&button, [] { Tell("pressed"); });
        button.released.Add(&button, [] { Tell("released"); });
        button.clicked.Add(&button, [] { Tell("clicked"); });
        Pointers::Current().passedDown.Add(&ui.scene, [](const PointerEvent&) { Tell("world"); });
        ui.Click({640, 360});
        EXPECT_EQ(Story(), "pressed released clicked");
        ui.Click({640, 100});
        EXPECT_EQ(Story(), "world");

        SceneObject& above = ui.Element(ui.canvas, "above", {}, {50, 50});
        above.Add<Image>();
        ui.Click({640, 360});
        EXPECT_EQ(Story(), "") << "something lies over it";
        above.Find<Image>()->SetCatchesHits(false);
        Input::PointerDown(0, {640, 360});
        ui.Step();
        below.SetActive(false);
        Input::PointerUp(0, {0, 0});
        ui.Step();
        EXPECT_EQ(Story(), "pressed") << "what is hidden while pressed lets go by itself";
        below.SetActive(true);
        below.Add<CanvasGroup>().SetInteractable(false);
        ui.Click({640, 360});
        EXPECT_EQ(Story(), "");
    }

    TEST(Ui, EveryControlWorksUnderTheFinger)
    {
        UiScene ui;
        SceneObject& window = Assets::Load<Template>("ControlsShow")->Instantiate(ui.scene, &ui.canvas);
        ui.Step(2);
        const auto find = [&](const char* name) -> SceneObject& { return *window.FindChild(name); };
        auto& toggle = *find("Sound").Find<Toggle>();
        toggle.changed.Add(&toggle, [](bool isOn) { Tell(isOn ? "on" : "off"); });
        ui.Click(UiScene::Middle(find("Sound")));
        EXPECT_EQ(Story(), "off");

        auto& slider = *find("Volume").Find<Slider>();
        Vector3 corners[4];
        find("Volume").Find<RectTransform>()->GetWorldCorners(corners);
        const float y = (corners[0].y + corners[1].y) / 2;
        Input::PointerDown(0, {corners[0].x + 1, y});
        ui.Step();
        EXPECT_NEAR(slider.GetValue(), 0, 0.01f);
        Input::PointerMove(0, {(corners[0].x + corners[3].x) / 2, y + 300});
        ui.Step();
        EXPECT_NEAR(slider.GetValue(), 0.5f, 0.01f);
        Input::PointerUp(0, {0, 0});

        auto& dropdown = *find("Language").Find<Dropdown>();
        ui.Click(UiScene::Middle(find("Language")));
        ASSERT_TRUE(dropdown.IsOpen());
        ui.Step();
        ui.Click(UiScene::Middle(*find("Language").FindChild("List")->FindChild("Deutsch")));
        EXPECT_EQ(dropdown.GetValue(), 1);
        EXPECT_FALSE(dropdown.IsOpen());

        auto& field = *find("Name").Find<TextField>();
        ui.Click(UiScene::Middle(find("Name")));
        Input::Text("Zoë!");
        Input::Key("Backspace", true);
        ui.Step();
        Input::Key("Backspace", false);
        ui.Step();
        Input::Key("Backspace", true);
        ui.Step();
        EXPECT_EQ(field.GetText(), "Zoë");

        auto& scroll = *find("Story").Find<ScrollView>();
        const Vector2 at = UiScene::Middle(find("Story"));
        EXPECT_NEAR(scroll.GetNormalizedPosition().y, 1, 0.01f);
        Input::PointerDown(0, at);
        ui.Step();
        Input::PointerMove(0, at + Vector2{0, 60});
        ui.Step();
        EXPECT_LT(scroll.GetNormalizedPosition().y, 0.9f);
        if (const char* folder = std::getenv("PICTURES"))
            Screenshot(std::string(folder) + "/controls.png");
    }

    TEST(Ui, TextWrapsAndTagsAreNoText)
    {
        UiScene ui;
        SceneObject& label = ui.Element(ui.canvas, "label", {}, {200, 100});
        auto& text = label.Add<Text>();
        text.SetText("<b>One</b> two <color=#ff0000>three</color> four");
        EXPECT_EQ(text.GetPlainText(), "One two three four");
        const float high = text.GetPreferredSize().y;
        label.Find<RectTransform>()->SetSizeDelta({2000, 100});
        EXPECT_GT(high, text.GetPreferredSize().y * 1.9f);
    }

    TEST(Input, AxesComeFromKeysAndControls)
    {
        UiScene ui;
        Input::Key("W", true);
        ui.Step();
        EXPECT_EQ(Input::GetAxis("Vertical"), 1);
        Input::SetAxis("Horizontal", -0.5f);
        Input::Key("W", false);
        Input::Key("Escape", true);
        Input::Key("Escape", false); // a quick tap
        ui.Step();
        EXPECT_EQ(Input::GetAxis("Vertical"), 0);
        EXPECT_EQ(Input::GetAxis("Horizontal"), -0.5f);
        EXPECT_TRUE(Input::IsKeyPressed(Input::backKey));
        ui.Step();
        EXPECT_TRUE(Input::IsKeyReleased(Input::backKey));
        Input::AddAxis("Horizontal_M", 3);
        EXPECT_EQ(Input::GetAxis("Horizontal_M"), 3);
        ui.Step();
        EXPECT_EQ(Input::GetAxis("Horizontal_M"), 0);
    }
}
