/*
 * Checks whole pictures: what hides what, canvases, reduced resolution, fine patterns, cameras
 * that draw into textures, fog, sky and screenshots. Most tests place boxes in a Gallery, look,
 * and compare pixels whose place follows from the geometry. Canvas layers are never handed to the
 * gallery: a DrawLayer that exists and is visible is drawn at the next look. The quality level is
 * static, so the test that lowers it raises it again before its checks.
 */
#include "engine/platform/Display.h"
#include "engine/render/DrawList.h"
#include "tests/engine/render/Gallery.h"

#include <fstream>

namespace
{
    const Color red{1, 0, 0, 1}, green{0, 1, 0, 1}, blue{0, 0, 1, 1}, black{0, 0, 0, 1};

    TEST(Graphics, NearerThingsHideFartherOnesAndLayersAreChosen)
    {
        Gallery gallery;
        gallery.AddBox({0, 0, 3}, red);
        MeshRenderer& hidden = gallery.AddBox({0, 0, 6}, green);
        MeshRenderer& above = gallery.AddBox({0, 1.5f, 4}, blue);
        // Green stands straight behind red and is wholly covered, though it was added later. Blue
        // is higher up, about 22 to 45 pixels above the middle, so row 74 meets it.
        gallery.Look();
        ExpectColor(gallery.At(80, 45), red);
        ExpectColor(gallery.At(80, 74), blue);
        ExpectColor(gallery.At(5, 45), black);

        above.GetObject().SetLayer(ObjectLayers::Find("Water"));
        // Takes only the bit of the water layer out of the camera's mask, which removes the blue
        // box; the cull distance below removes the other two.
        gallery.camera.layers.bits = ~(1u << ObjectLayers::Find("Water"));
        gallery.camera.SetCullDistance(0, 1); // the boxes begin at 2.5 m
        gallery.Look();
        ExpectColor(gallery.At(80, 74), black);
        ExpectColor(gallery.At(80, 45), black);
        EXPECT_FALSE(hidden.IsVisible());
    }

    TEST(Graphics, CanvasesLieOverTheirCameraInOrderAndAreClipped)
    {
        Gallery gallery;
        gallery.AddBox({0, 0, 3}, red);
        // Fills a layer with one rectangle from the lower left, as wide as right and 90 high. Its
        // single command draws six indices from the first on and clips away what lies above
        // clipTop.
        const auto fill = [](DrawLayer& layer, const Color& color, float right, float clipTop)
        {
            layer.list.vertices
                = {{{0, 0}, {}, color}, {{right, 0}, {}, color}, {{right, 90}, {}, color}, {{0, 90}, {}, color}};
            layer.list.indices = {0, 1, 2, 0, 2, 3};
            layer.list.commands = {{nullptr, nullptr, {0, 0, 1000, clipTop}, 0, 6}};
        };
        // The one with the higher order is declared first, so the result can't come from the order
        // of creation.
        DrawLayer top, below, behind;
        top.order = 1;
        fill(top, blue, 100, 50);
        fill(below, green, 140, 90);
        fill(behind, {1, 1, 1, 1}, 160, 90);
        behind.space = DrawLayer::Space::Camera;
        behind.distance = 4; // behind the box
        gallery.Look();
        // The widths and the clip leave a pixel for each layer: blue ends at row 50, so green
        // shows at row 60; green ends at column 140, so white shows at 150.
        ExpectColor(gallery.At(80, 40), blue);
        ExpectColor(gallery.At(80, 60), green);
        ExpectColor(gallery.At(150, 45), {1, 1, 1, 1});
        below.isVisible = top.isVisible = false;
        gallery.Look();
        // Without the two upper layers the box shows, since it is nearer than the 4 m of the
        // camera layer, and white fills the rest.
        ExpectColor(gallery.At(80, 45), red);
        ExpectColor(gallery.At(20, 45), {1, 1, 1, 1});
    }

    TEST(Graphics, WeakDevicesDrawTheWorldInFewerPixelsAndWindowsInAll)
    {
        Gallery gallery;
        gallery.AddBox({0, 0, 3}, red);
        DrawLayer line; // one pixel wide
        line.list.vertices = {{{20, 0}, {}, green}, {{21, 0}, {}, green}, {{21, 90}, {}, green}, {{20, 90}, {}, green}};
        line.list.indices = {0, 1, 2, 0, 2, 3};
        line.list.commands = {{nullptr, nullptr, {0, 0, 1000, 1000}, 0, 6}};
        // Counts the pixels in the middle row that are neither clearly red nor clearly black. A
        // hard edge has none; a smaller picture that is stretched has some at the sides of the
        // box.
        const auto countBlurred = [&]
        {
            int count = 0;
            for (int x = 40; x < 120; ++x)
                count += gallery.At(x, 45).r > 0.1f && gallery.At(x, 45).r < 0.9f;
            return count;
        };
        gallery.Look();
        EXPECT_EQ(countBlurred(), 0);
        Display::SetQualityLevel(0);
        gallery.Look();
        // The picture has already been taken, so the level can be put back before the checks read
        // it.
        Display::SetQualityLevel(2);
        ExpectColor(gallery.At(80, 45), red);
        ExpectColor(gallery.At(130, 45), black);
        EXPECT_GT(countBlurred(), 0) << "its edges are stretched";
        // The canvas line is still exactly one pixel wide with black on both sides, so it wasn't
        // stretched along with the world.
        ExpectColor(gallery.At(19, 45), black);
        ExpectColor(gallery.At(20, 45), green);
        ExpectColor(gallery.At(21, 45), black);
    }

    TEST(Graphics, ANetIsSeenFromAfar)
    {
        Gallery gallery;
        for (const float distance : {3.0f, 12.0f, 40.0f})
        {
            MeshRenderer& net = gallery.AddBox({0, 0, distance}, {1, 1, 1, 1}, "Net");
            // The scale grows with the distance, so the net covers about the same part of the
            // picture each time and fills the window counted below.
            net.GetTransform().SetLocalScale({distance, distance, 1});
            gallery.Look();
            // Of 40 * 30 = 1200 pixels more than 200 and fewer than 1100 have to be bright: the
            // threads may neither vanish with distance nor close into a solid sheet.
            int seen = 0;
            for (int x = 60; x < 100; ++x)
                for (int y = 30; y < 60; ++y)
                    seen += gallery.At(x, y).r > 0.3f;
            EXPECT_TRUE(seen > 200 && seen < 1100) << distance << " m: " << seen;
            // Otherwise the nearer net would stand before the next one.
            net.GetObject().SetActive(false);
        }
    }

    TEST(Graphics, ACameraDrawsIntoATextureThatOthersShow)
    {
        Gallery gallery;
        auto screen = std::make_shared<Texture>();
        screen->width = screen->height = 64;
        screen->isTarget = true;
        Camera& eye = gallery.scene.Add("eye").Add<Camera>();
        // Far to the side, so that neither camera sees the boxes meant for the other.
        eye.GetTransform().SetPosition({100, 0, 0});
        eye.clear = Camera::Clear::Color;
        eye.background = blue;
        eye.target = screen;
        gallery.AddBox({100, 1, 3}, red); // in its upper half
        auto material = std::make_shared<Material>();
        material->SetTexture(screen);
        gallery.AddBox({0, 0, 2}, {}).SetSharedMaterial(material);
        gallery.Look();
        // Red above and blue below also shows that the texture isn't upside down on the box.
        ExpectColor(gallery.At(80, 60), red);
        ExpectColor(gallery.At(80, 25), blue);
        // Row 10 of 64 is red, though the box is in the upper half, so the copy too is stored from
        // the top.
        const auto copy = Graphics::Get()->ReadTarget(*screen);
        EXPECT_EQ(copy->pixels[(10 * 64 + 32) * 4], 255);

        gallery.AddBox({100, 0, 2}, {1, 1, 1, 1}, "Glass");
        gallery.Look();
        EXPECT_EQ(Graphics::Get()->ReadTarget(*screen)->pixels[(32 * 64 + 32) * 4 + 3], 255)
            << "glass leaves no hole through which one sees what lies behind the picture";
    }

    TEST(Graphics, FogSwallowsWhatIsFarAndTheSkyIsBehindEverything)
    {
        Gallery gallery;
        Atmosphere& air = *gallery.scene.Find<Atmosphere>();
        air.fog = {1, 1, 0, 1};
        air.fogStart = 5;
        air.fogEnd = 15;
        air.sky = air.horizon = air.ground = blue;
        air.clouds = 0;
        gallery.camera.clear = Camera::Clear::Sky;
        gallery.AddBox({-1, 0, 3}, red);
        // Its front is at 10 m, halfway through the fog: (10 - 5) / (15 - 5) = 0.5, so red is
        // mixed half and half with yellow. The next box lies beyond 15 m and takes the fog's
        // colour entirely.
        gallery.AddBox({3, 0, 10.5f}, red);
        gallery.AddBox({20, 0, 30}, red).GetTransform().SetLocalScale({8, 8, 1});
        gallery.Look();
        ExpectColor(gallery.At(52, 45), red);
        ExpectColor(gallery.At(103, 45), {1, 0.5f, 0});
        ExpectColor(gallery.At(132, 45), {1, 1, 0});
        // The sky keeps its own colour; the fog doesn't cover it.
        ExpectColor(gallery.At(80, 80), blue);
    }

    TEST(Graphics, ScreenshotsArePngFiles)
    {
        Gallery gallery;
        // The process number keeps tests that run side by side from writing the same file.
        const auto path = std::filesystem::temp_directory_path() / ("shot" + std::to_string(getpid()) + ".png");
        EXPECT_TRUE(Screenshot(path));
        // The eight bytes with which PNG files begin. The string starts out as spaces, so a file
        // that can't be read doesn't match.
        std::string start(8, ' ');
        std::ifstream(path, std::ios::binary).read(start.data(), 8);
        EXPECT_EQ(start, "\x89PNG\r\n\x1a\n");
        std::filesystem::remove(path);
        EXPECT_FALSE(Screenshot("/no such folder/shot.png"));
        EXPECT_EQ(Log::TakeProblems().size(), 1u);
    }
}
