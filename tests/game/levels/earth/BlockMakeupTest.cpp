/*
 * Reads a small street from JSON, opens it and looks at what the makeup did to each object. The
 * objects stand for one rule each: a round shape rebuilt, a mesh swapped, a subtree left alone and
 * a room painted.
 */
#include "game/levels/earth/house/BlockMakeup.h"

#include "engine/frame/Frame.h"
#include "engine/scene/Scene.h"
#include "tests/SceneText.h"

#include <gtest/gtest.h>

namespace
{
    TEST(BlockMakeup, DressesRoomsAndBuildsWhatIsRound)
    {
        FrameLoop loop;
        Scene scene(nullptr, "Street");
        const auto problems = ReadScene(scene, R"([
            {"components": [{"BlockMakeup": {"wall": "Blocks", "floor": "BlockSlabs", "unchanged": ["cat"],
                "rooms": [{"name": "Kitchen", "walls": "#ff0000"}], "materials": [{"from": "Grass", "to": "BlockLawn"}],
                "shapes": [{"mesh": "Bush", "to": "BlockBush"}]}}]},
            {"name": "Kitchen", "room": {"size": [4, 3, 4]}},
            {"id": "ball", "components": [{"MeshRenderer": {"mesh": "Sphere", "material": "Grass"}}]},
            {"id": "bush", "components": [{"MeshRenderer": {"mesh": "Bush"}}]},
            {"id": "cat", "children": [{"id": "head", "components": [{"MeshRenderer": {"mesh": "Sphere"}}]}]}])");
        EXPECT_TRUE(problems.empty()) << problems.front();
        scene.Open();
        const auto find = [&](const char* id) { return scene.FindById(id)->Find<MeshRenderer>(); };
        const auto round = Assets::Load<Mesh>("Sphere");
        // A normal along an axis has one component of exactly 1, which holds for the faces of
        // blocks but not for a sphere's vertices.
        for (const MeshVertex& vertex : find("ball")->GetMesh()->GetVertices())
            EXPECT_EQ(std::max({std::abs(vertex.normal.x), std::abs(vertex.normal.y), std::abs(vertex.normal.z)}), 1);
        EXPECT_EQ(find("ball")->GetSharedMaterial()->GetTexture(), Assets::Load<Material>("BlockLawn")->GetTexture());
        // Only the cat is listed as unchanged; the head is its child, so the exception reaches
        // down to children.
        EXPECT_EQ(find("head")->GetMesh(), round);
        EXPECT_EQ(find("bush")->GetMesh(), Assets::Load<Mesh>("BlockBush"));
        // The new mesh may have another number of parts than the old one, and each part needs its
        // material.
        EXPECT_EQ(find("bush")->GetSharedMaterials().size(), find("bush")->GetMesh()->GetParts().size());
        int walls = 0;
        for (const MeshRenderer* each : scene.FindAll<MeshRenderer>())
            if (each->GetObject().name == "Wall")
            {
                ++walls;
                EXPECT_EQ(each->GetSharedMaterial()->GetColor(), Color(1, 0, 0, 1));
            }
        // Without this count the loop would also pass if no wall had been found.
        EXPECT_EQ(walls, 4);
    }
}
