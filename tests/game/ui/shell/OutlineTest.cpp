/*
 * Checks that an outline can be switched on twice and off once without harming the thing it marks.
 * On a mesh the line is an extra material in the renderer's list; on words it is a material
 * together with a white colour.
 */
#include "engine/render/MeshRenderer.h"
#include "engine/scene/Scene.h"
#include "game/ui/shell/OutlineToggler.h"
#include "game/ui/shell/OutlineTogglerText.h"

#include <gtest/gtest.h>

namespace
{
    // A lamp that is lit while its line is there stays lit.
    TEST(Outline, LeavesWhatElseHappensToAThing)
    {
        FrameLoop loop;
        Scene scene(nullptr);
        SceneObject& lamp = scene.Add("Lamp");
        auto& renderer = lamp.Add<MeshRenderer>();
        const auto dark = std::make_shared<Material>(), lit = std::make_shared<Material>();
        renderer.SetSharedMaterials({dark});
        auto& outline = lamp.Add<OutlineToggler>();
        scene.Open();
        outline.OutlineOn();
        outline.OutlineOn();
        ASSERT_EQ(renderer.GetSharedMaterials().size(), 2u) << "one line, however often it is asked for";
        auto materials = renderer.GetSharedMaterials();
        // Swaps the lamp's own material while the line is on. Switching off must then remove just
        // the line; putting back a list saved earlier would bring the dark material back.
        std::replace(materials.begin(), materials.end(), dark, lit);
        renderer.SetSharedMaterials(materials);
        outline.OutlineOff();
        EXPECT_EQ(renderer.GetSharedMaterials(), std::vector{lit});
        lamp.SetActive(false);
        // On an inactive object the request is ignored, so the flag stays false.
        outline.OutlineOn();
        EXPECT_FALSE(outline.IsActive);
    }

    TEST(Outline, WordsGetTheirLookBack)
    {
        FrameLoop loop;
        Scene scene(nullptr);
        SceneObject& sign = scene.Add("Sign");
        sign.Add<RectTransform>();
        auto& text = sign.Add<Text>();
        text.SetColor({1, 0, 0, 1});
        auto& outline = sign.Add<OutlineTogglerText>();
        scene.Open();
        outline.OutlineOn();
        // The second call finds the text already white and must not remember that as its own
        // colour, or red would be lost.
        outline.OutlineOn();
        ASSERT_NE(text.GetMaterial(), nullptr);
        EXPECT_EQ(text.GetColor(), Color(1, 1, 1, 1));
        outline.OutlineOff();
        EXPECT_EQ(text.GetMaterial(), nullptr);
        EXPECT_EQ(text.GetColor(), Color(1, 0, 0, 1));
    }
}
