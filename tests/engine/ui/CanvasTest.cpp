#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Text.h"
#include "tests/engine/ui/UiScene.h"

#if __has_feature(address_sanitizer)
#include <sanitizer/allocator_interface.h>
#endif

namespace
{
    using Anchor = RectTransform::Anchor;

    TEST(Canvas, AnchorsFollowTheScreen)
    {
        UiScene ui;
        SceneObject& corner = ui.Add(ui.canvas, "corner", {-30, -30}, {300, 150});
        corner.Find<RectTransform>()->SetAnchor(Anchor::TopRight);
        SceneObject& bar = ui.Add(ui.canvas, "bar", {}, {0, 90});
        bar.Find<RectTransform>()->SetAnchor(Anchor::StretchBottom);
        EXPECT_EQ(ui.Place(corner, {1, 1}), Vector2(1260, 700));
        EXPECT_EQ(ui.Place(corner, {0, 0}), Vector2(1060, 600));
        EXPECT_EQ(bar.Find<RectTransform>()->GetSize(), Vector2(1920, 90));
        Screen::SetSize(2400, 1080);
        ui.Step();
        EXPECT_EQ(ui.Place(corner, {1, 1}), Vector2(2370, 1050));
        EXPECT_EQ(bar.Find<RectTransform>()->GetSize(), Vector2(2400, 90));
    }

    TEST(Canvas, MovingTheObjectMovesTheElement)
    {
        UiScene ui;
        SceneObject& slot = ui.Add(ui.canvas, "slot", {-300, 0}, {100, 100});
        SceneObject& icon = ui.Add(slot, "icon", {}, {50, 50});
        ui.Step();
        const Vector2 before = ui.Place(icon);
        icon.SetParent(&ui.canvas); // as a dragged icon leaves its slot
        ui.Step();
        EXPECT_EQ(ui.Place(icon), before);
        icon.SetPosition({900, 500, 0});
        ui.Step();
        EXPECT_EQ(ui.Place(icon), Vector2(900, 500));
        EXPECT_EQ(icon.Find<RectTransform>()->GetAnchoredPosition(), Vector2(390, 210));
        icon.SetParent(&slot);
        icon.Find<RectTransform>()->SetAnchoredPosition({});
        EXPECT_EQ(ui.Place(icon), before);
    }

    TEST(Canvas, StandsStraightWhoeverCarriesIt)
    {
        UiScene ui;
        SceneObject& carrier = ui.scene.Add("carrier");
        ui.canvas.SetParent(&carrier);
        SceneObject& corner = ui.Add(ui.canvas, "corner", {}, {300, 150});
        corner.Find<RectTransform>()->SetAnchor(Anchor::TopRight);
        ui.Step();
        const Vector2 before = ui.Place(corner, {1, 1});
        carrier.SetEulerAngles({0, 75, 0});
        ui.Step();
        EXPECT_EQ(ui.Place(corner, {1, 1}), before);
    }

    TEST(Canvas, ListsInListsGrowWithTheirTexts)
    {
        UiScene ui;
        SceneObject& outer = ui.Add(ui.canvas, "outer", {}, {400, 10});
        auto& list = outer.Add<ListLayout>();
        list.fitsContent = true;
        list.padding = {20, 5, 20, 5};
        SceneObject& inner = ui.Add(outer, "inner", {}, {10, 10});
        inner.Add<ListLayout>().fitsContent = true;
        Text* texts[2];
        for (Text*& text : texts)
        {
            SceneObject& line = ui.Add(inner, "line", {}, {10, 10});
            text = &line.Add<Text>();
            text->SetText("short");
            line.Add<SizeFitter>().isHorizontal = false;
        }
        const auto height = [&] { return outer.Find<RectTransform>()->GetSize().y; };
        const float line = 32 * TextFlow::lineSpacing;
        EXPECT_NEAR(height(), 10 + 10 + 2 * line, 0.1f);
        texts[0]->SetText("this text is too long for one line of the list");
        EXPECT_NEAR(height(), 10 + 10 + 3 * line, 0.1f);
        inner.GetChild(1).SetActive(false);
        EXPECT_NEAR(height(), 10 + 2 * line, 0.1f);
    }

    TEST(Canvas, ShowsTheOrderOfSiblingsAndWhatACameraSees)
    {
        UiScene ui;
        ASSERT_NE(Graphics::Get(), nullptr);
        const auto colorAt = [&](Vector2 place)
        {
            const auto picture = Graphics::Get()->TakePicture();
            const std::uint8_t* pixel = &picture->pixels[std::size_t(((720 - int(place.y)) * 1280 + int(place.x)) * 4)];
            return pixel[0] > 200 && pixel[1] > 200 ? "yellow"
                : pixel[0] > 200                    ? "red"
                : pixel[1] > 200                    ? "green"
                : pixel[2] > 200                    ? "blue"
                                                    : "dark";
        };
        ui.Add(ui.canvas, "red", {}, {100, 100}).Add<Image>().SetColor({1, 0, 0, 1});
        SceneObject& green = ui.Add(ui.canvas, "green", {}, {100, 100});
        green.Add<Image>().SetColor({0, 1, 0, 1});
        ui.Step();
        EXPECT_STREQ(colorAt({640, 360}), "green");
        green.SetSiblingIndex(0);
        ui.Step();
        EXPECT_STREQ(colorAt({640, 360}), "red");

        SceneObject& eye = ui.scene.Add("eye");
        auto& camera = eye.Add<Camera>();
        camera.clear = Camera::Clear::Color;
        camera.background = {0, 0, 1, 1};
        SceneObject& above = ui.scene.Add("above"); // in the upper half of what it sees
        above.SetPosition({0, 1, 2});
        above.SetLocalScale({0.01f, 0.01f, 0.01f});
        above.Add<RectTransform>().SetSizeDelta({400, 200});
        above.Add<Canvas>().SetMode(CanvasMode::World);
        above.Add<Image>().SetColor({1, 1, 0, 1});
        SceneObject& screen = ui.Add(ui.canvas, "screen", {600, 0}, {300, 300});
        screen.Add<RawImage>().ShowCamera(camera);
        ui.Step(2);
        EXPECT_STREQ(colorAt(ui.Place(screen, {0.5f, 0.9f})), "yellow");
        EXPECT_STREQ(colorAt(ui.Place(screen, {0.5f, 0.1f})), "blue");
    }

    TEST(Canvas, FingersReachCanvasesInTheScene)
    {
        UiScene ui;
        SceneObject& eye = ui.scene.Add("eye");
        eye.Add<Camera>();
        SceneObject& tablet = ui.scene.Add("tablet");
        tablet.SetPosition({0, 0, 1});
        tablet.SetLocalScale({0.001f, 0.001f, 0});
        tablet.Add<RectTransform>().SetSizeDelta({1000, 600});
        tablet.Add<Canvas>().SetMode(CanvasMode::World);
        SceneObject& key = ui.Add(tablet, "key", {300, 100}, {100, 100});
        key.Add<Image>();
        key.Add<Button>().clicked.Add(&key, [] { Tell("key"); });
        ui.Step();
        const Vector3 place = eye.Find<Camera>()->WorldToScreen(key.GetPosition());
        ui.Click({place.x, place.y});
        ui.Click({1280 - place.x, place.y});
        EXPECT_EQ(Story(), "key");
        tablet.SetEulerAngles({0, 180, 0});
        ui.Click({1280 - place.x, place.y});
        EXPECT_EQ(Story(), "") << "one sees its back";
    }

#if __has_feature(address_sanitizer)
    thread_local long allocations = 0;

    TEST(Canvas, AnUnchangedWindowAllocatesNothing)
    {
        UiScene ui;
        ui.AddTemplate("ControlsShow");
        ui.Step(5);
        [[maybe_unused]] static const int isCounting = __sanitizer_install_malloc_and_free_hooks(
            [](const volatile void*, std::size_t) { ++allocations; }, [](const volatile void*) {});
        const long before = allocations;
        ui.Step(20);
        EXPECT_EQ(allocations - before, 0);
    }
#endif
}
