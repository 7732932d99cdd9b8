#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/ui/ScrollView.h"
#include "tests/engine/ui/UiScene.h"

namespace
{
    struct Listener : Component, IPointerDown, IPointerUp, IPointerClick
    {
        void OnPointerDown(const PointerEvent&) override { Tell("down"); }
        void OnPointerUp(const PointerEvent&) override { Tell("up"); }
        void OnPointerClick(const PointerEvent&) override { Tell("click"); }
    };
    struct Dragged : Component, IPointerDrag
    {
        void OnPointerDrag(const PointerEvent& event) override { Tell(std::to_string(int(event.delta.x))); }
    };

    struct ButtonScene : UiScene
    {
        SceneObject& object = Add(canvas, "button", {}, {400, 200});
        ButtonScene()
        {
            object.Add<Image>();
            auto& button = object.Add<Button>();
            button.pressed.Add(&button, [] { Tell("pressed"); });
            button.released.Add(&button, [] { Tell("released"); });
            button.clicked.Add(&button, [] { Tell("clicked"); });
        }
    };

    TEST(Pointers, AButtonLightsUpBelowTheMouseOnly)
    {
        ButtonScene ui;
        const auto& button = *ui.object.Find<Button>();
        const auto light = [&] { return button.GetTint().r; };
        ui.Move({640, 360});
        EXPECT_GT(light(), 1);
        ui.Press({640, 360});
        EXPECT_LT(light(), 1);
        ui.Release({640, 360});
        ui.Move({640, 100});
        EXPECT_EQ(light(), 1);
        Story();
    }

    TEST(Pointers, PressesGoToTheTopmostElement)
    {
        ButtonScene ui;
        Pointers::Current().passedDown.Add(&ui.scene, [](const PointerEvent&) { Tell("world"); });
        ui.Click({640, 360});
        EXPECT_EQ(Story(), "pressed released clicked");
        ui.Click({640, 100});
        EXPECT_EQ(Story(), "world");

        SceneObject& above = ui.Add(ui.canvas, "above", {}, {50, 50});
        auto& cover = above.Add<Image>();
        ui.Click({640, 360});
        EXPECT_EQ(Story(), "") << "something lies over it";
        cover.SetCatchesHits(false);
        ui.Press({640, 360});
        ui.Release({640, 100});
        EXPECT_EQ(Story(), "pressed released") << "let go beside it";
        auto& group = ui.canvas.Add<CanvasGroup>();
        group.SetInteractable(false);
        ui.Click({640, 360});
        EXPECT_EQ(Story(), "") << "the group is switched off, but still in the way";
        group.SetBlocksRaycasts(false);
        ui.Click({640, 360});
        EXPECT_EQ(Story(), "world");
    }

    TEST(Pointers, EveryComponentOfThePressedObjectHearsTheReleaseAlsoWhenItIsHidden)
    {
        ButtonScene ui;
        ui.object.Add<Listener>();
        ui.Click({640, 360});
        EXPECT_EQ(Story(), "pressed down released up clicked click");
        ui.Press({640, 360});
        ui.object.SetActive(false);
        ui.Step();
        EXPECT_EQ(Story(), "pressed down released up");
        ui.Release({640, 360});
        EXPECT_EQ(Story(), "") << "only once";
    }

    TEST(Pointers, DraggingAListLetsItsButtonGo)
    {
        UiScene ui;
        SceneObject& view = ui.Add(ui.canvas, "view", {}, {400, 300});
        view.Add<Image>();
        auto& scroll = view.Add<ScrollView>();
        SceneObject& content = ui.Add(view, "content", {}, {400, 900});
        content.Find<RectTransform>()->SetAnchor(RectTransform::Anchor::Top);
        scroll.SetContent(*content.Find<RectTransform>());
        SceneObject& button = ui.Add(content, "button", {}, {400, 900});
        button.Add<Image>();
        button.Add<Listener>();
        ui.Step();
        EXPECT_EQ(scroll.GetNormalizedPosition(), Vector2(0, 1));

        ui.Press({640, 360});
        ui.Move({640, 363});
        EXPECT_EQ(Story(), "down") << "fingers tremble";
        ui.Move({640, 400});
        ui.Move({640, 440});
        EXPECT_EQ(Story(), "up");
        EXPECT_NEAR(scroll.GetNormalizedPosition().y, 1 - 120.0f / 600, 0.001f) << "80 pixels are 120 units";
        ui.Release({640, 440});
        EXPECT_EQ(Story(), "");
        ui.Step(200);
        EXPECT_LT(scroll.GetNormalizedPosition().y, 0.79f) << "it swings on";
        EXPECT_EQ(scroll.GetVelocity(), Vector2());

        scroll.SetNormalizedPosition({0, 1});
        ui.Press({640, 400});
        ui.Move({640, 300});
        EXPECT_GT(scroll.GetNormalizedPosition().y, 1.05f) << "pulled too far";
        ui.Release({640, 300});
        ui.Step(200);
        EXPECT_EQ(scroll.GetNormalizedPosition(), Vector2(0, 1));
        EXPECT_EQ(Story(), "down up");
    }

    TEST(Pointers, InnerCanvasesStayBelowTheNextWindowAndBehindTheirGroup)
    {
        ButtonScene ui;
        SceneObject& inner = ui.Add(ui.canvas, "inner", {}, {200, 200});
        inner.Add<Canvas>();
        inner.Add<Image>();
        SceneObject& window = ui.scene.Add("window");
        window.Add<Canvas>();
        SceneObject& cover = ui.Add(window, "cover", {}, {100, 100});
        cover.Add<Image>();
        inner.SetActive(false);
        inner.SetActive(true);
        EXPECT_EQ(Pointers::Hit({640, 360}), RectTransform::Of(cover));
        window.Destroy();
        EXPECT_EQ(Pointers::Hit({640, 360}), RectTransform::Of(inner));
        ui.canvas.Add<CanvasGroup>().SetBlocksRaycasts(false);
        EXPECT_EQ(Pointers::Hit({640, 360}), nullptr);
    }

    TEST(Pointers, ADoubleClickDoesntReachTheWindowThatItOpens)
    {
        ButtonScene ui;
        SceneObject& window = ui.scene.Add("window");
        window.Add<Canvas>();
        SceneObject& inWindow = ui.Add(window, "inWindow", {}, {400, 200});
        inWindow.Add<Image>();
        inWindow.Add<Listener>();
        window.SetActive(false);
        ui.Click({640, 360});
        ui.Click({640, 360});
        EXPECT_EQ(Story(), "pressed released clicked pressed released clicked");
        window.SetActive(true);
        ui.Click({641, 360});
        EXPECT_EQ(Story(), "");
        ui.Click({700, 360});
        EXPECT_EQ(Story(), "down up click") << "meant for this one";
        ui.Step(20);
        window.SetActive(false);
        ui.Click({700, 360});
        EXPECT_EQ(Story(), "pressed released clicked");
    }

    TEST(Pointers, LosingTheFocusLetsEverythingGo)
    {
        ButtonScene ui;
        ui.Press({640, 360});
        Input::PointerDown(1, {600, 360}); // not even seen yet
        Input::ReleaseAll();
        ui.Step();
        EXPECT_EQ(Story(), "pressed pressed released");
        EXPECT_EQ(Input::GetTouchCount(), 0);
        ui.Press({640, 360});
        Input::Reset();
        ui.Press({640, 360});
        EXPECT_EQ(Story(), "pressed released pressed") << "a press that was never ended";
    }

    TEST(Pointers, OneDragPerFrameAndFinger)
    {
        UiScene ui;
        SceneObject& pad = ui.Add(ui.canvas, "pad", {}, {1920, 1080});
        pad.Add<Image>();
        pad.Add<Dragged>();
        Input::PointerDown(1, {300, 300});
        Input::PointerDown(2, {900, 300});
        ui.Step();
        Input::PointerMove(1, {310, 300});
        Input::PointerMove(2, {901, 300});
        Input::PointerMove(1, {330, 300});
        ui.Step();
        EXPECT_EQ(Story(), "30 1");
        EXPECT_EQ(Input::GetTouchCount(), 2);
        ui.Step();
        EXPECT_EQ(Story(), "");
    }

    TEST(Pointers, ThingsInTheSceneArePressedWhereNoElementIs)
    {
        ButtonScene ui;
        ui.scene.Add("eye").Add<Camera>();
        SceneObject& box = ui.scene.Add("box");
        box.SetPosition({0, 0, 5});
        box.Add<BoxCollider>().SetSize({20, 20, 1});
        SceneObject& handle = box.AddChild("handle");
        handle.Add<Listener>();
        box.Add<Listener>();
        ui.Step(2);
        ui.Click({640, 360});
        EXPECT_EQ(Story(), "pressed released clicked");
        ui.Click({640, 100});
        EXPECT_EQ(Story(), "down up click");
    }
}
