/*
 * Checks the data of meshes, patterns and sprites without drawing a scene. The volume that a mesh
 * encloses serves as a test for several things at once: a missing face or one turned the wrong way
 * changes the sum or its sign. The other tests compare index counts by material, pixels at the
 * edges of patterns and the alpha of a sprite made from text.
 */
#include "engine/render/BlockMesh.h"
#include "engine/render/MeshShapes.h"
#include "engine/render/Sprite.h"
#include "engine/render/TexturePattern.h"

#include <gtest/gtest.h>

namespace
{
    // What the triangles enclose; negative when they are seen from inside.
    float VolumeOf(const MeshBuilder& builder)
    {
        // Each triangle forms a tetrahedron with the origin, and their signed volumes add up to
        // that of the body. What lies outside cancels, so a closed mesh gives the same value
        // wherever it stands. The minus makes the winding seen from outside count as positive.
        float volume = 0;
        for (const MeshBuilder::Part& part : builder.parts)
            for (std::size_t i = 0; i + 2 < part.indices.size(); i += 3)
            {
                const auto at = [&](std::size_t k) { return builder.vertices[part.indices[i + k]].position; };
                volume -= Dot(at(0), Cross(at(1), at(2))) / 6;
            }
        return volume;
    }

    TEST(Meshes, ShapesAreClosedAndSeenFromOutside)
    {
        using Kind = MeshShape::Kind;
        // Shares of the surrounding box, a little below the exact values for round shapes, because
        // flat faces cut off some of the curve: a sphere would fill 0.52. The L lacks one quarter
        // of its square, hence 0.75 for Extrude.
        const struct
        {
            Kind kind;
            float volume; // of the box that it fills
        } cases[] = {{Kind::Box, 1}, {Kind::RoundedBox, 0.97f}, {Kind::Sphere, 0.49f}, {Kind::Capsule, 0.61f},
            {Kind::Cylinder, 0.76f}, {Kind::Cone, 0.25f}, {Kind::Wedge, 0.5f}, {Kind::Extrude, 0.75f},
            {Kind::Lathe, 0.44f}};
        for (const auto& each : cases)
            for (const char* mirror : {"", "x"})
            {
                MeshShape shape;
                shape.shape = each.kind;
                shape.size = {2, 4, 1};
                shape.rotation = {10, 20, 30};
                shape.position = {5, 0, 0};
                shape.mirror = mirror;
                shape.outline = {{-0.5f, -0.5f}, {0.5f, -0.5f}, {0.5f, 0.5f}, {0, 0.5f}, {0, 0}, {-0.5f, 0}}; // an L
                shape.profile = {{0, -0.5f}, {0.5f, -0.5f}, {0.25f, 0.5f}, {0, 0.5f}};
                MeshBuilder builder;
                builder.Add(shape);
                // The box of 2 * 4 * 1 holds 8, and a mirrored shape comes twice: a wedge gives
                // 0.5 * 8 = 4, or 8 with its mirror image. If the image kept its winding, the two
                // would cancel to nothing.
                const float wanted = each.volume * 8 * (*mirror == 'x' ? 2 : 1);
                EXPECT_NEAR(VolumeOf(builder), wanted, wanted * 0.06f)
                    << boost::describe::enum_to_string(each.kind, "") << mirror;
            }
    }

    TEST(Meshes, OfBlocksFillTheSameRoomAndLookAlikeFromEachSide)
    {
        MeshBuilder builder;
        // label copies the ball before the sizes are set, so both get their own. The label is a
        // thin plate at the ball's front, at z = -1.
        MeshShape ball{.shape = MeshShape::Kind::Sphere, .material = "Wood"}, label = ball;
        ball.size = {2, 2, 2};
        label.shape = MeshShape::Kind::Box;
        label.size = {0.4f, 0.4f, 0.02f};
        label.position = {0, 0, -1};
        label.material = "Paper";
        builder.Add(ball);
        builder.Add(label);
        Mesh round;
        round.SetTriangles(builder);
        const auto blocks = BuildOfBlocks(round, {10, 10, 10});
        ASSERT_NE(blocks, nullptr);
        // The bounds have to agree exactly, although the blocks follow the ball only roughly.
        EXPECT_EQ(blocks->GetBounds().min, round.GetBounds().min);
        EXPECT_EQ(blocks->GetBounds().max, round.GetBounds().max);
        // Stops here on another count, since the code below reaches for part 1.
        ASSERT_EQ(blocks->GetParts().size(), 2u);
        // Calls use with a pointer to the three indices of each triangle in a part.
        const auto inPart = [&](std::size_t part, const auto& use)
        {
            for (std::uint32_t i = 0; i < blocks->GetParts()[part].indexCount; i += 3)
                use(&blocks->GetIndices()[blocks->GetParts()[part].firstIndex + i]);
        };
        float volume = 0;
        for (const std::size_t part : {0u, 1u})
            inPart(part,
                [&](const std::uint32_t* index)
                {
                    const auto at = [&](int k) { return blocks->GetVertices()[index[k]].position; };
                    volume -= Dot(at(0), Cross(at(1), at(2))) / 6;
                });
        // A sum over both parts, because neither is closed by itself.
        EXPECT_NEAR(volume, 4.8f, 0.8f); // closed, and seen from outside; the ball has 4.2
        int labels = 0;
        // The label's material may appear only on blocks at the front, not spread over the ball.
        inPart(1,
            [&](const std::uint32_t* index)
            {
                ++labels;
                EXPECT_LT(blocks->GetVertices()[index[0]].position.z, -0.7f);
            });
        EXPECT_GT(labels, 0);
        // A plane encloses nothing that blocks could fill, so the answer is null.
        EXPECT_EQ(BuildOfBlocks(*Assets::Load<Mesh>("Plane"), {4, 1, 4}), nullptr);
    }

    TEST(Meshes, PartsComeByMaterialAndMeshesContainMeshes)
    {
        const auto car = Assets::Load<Mesh>("Car");
        const auto wheel = Assets::Load<Mesh>("Wheel");
        ASSERT_TRUE(car != nullptr && wheel != nullptr);
        // Summed over all parts, so it doesn't matter whether the rubber of the car comes in one
        // part or in several. Four wheels inside the car, and no other rubber, give exactly four
        // times the indices.
        std::size_t rubber = 0, wheelRubber = 0;
        for (const Mesh::Part& part : car->GetParts())
            rubber += part.material == "Rubber" ? part.indexCount : 0;
        for (const Mesh::Part& part : wheel->GetParts())
            wheelRubber += part.material == "Rubber" ? part.indexCount : 0;
        EXPECT_EQ(rubber, wheelRubber * 4);
    }

    TEST(Textures, PatternsContinueAtTheirEdges)
    {
        for (const char* name : {"Bricks", "Planks", "Cobblestone", "Grass", "Water", "Fabric", "Concrete"})
        {
            const auto texture = Assets::Load<Texture>(name);
            const auto& pixels = texture->GetPixels();
            const auto at = [&](int x, int y) { return int(pixels[std::size_t(y * texture->width + x) * 4]); };
            // Across the edge it changes no more than it does inside.
            long edge = 0, inside = 0;
            for (int y = 0; y < texture->height; ++y)
            {
                // The first column against the last one: when the pattern is repeated, these two
                // are neighbours.
                edge += std::abs(at(0, y) - at(texture->width - 1, y));
                for (int x = 1; x < texture->width; ++x)
                    inside += std::abs(at(x, y) - at(x - 1, y));
            }
            // inside / width is about what one step between columns adds up to over all rows. The
            // edge may have four times that, plus one step of brightness for each row, so that
            // very even patterns don't fail over rounding.
            EXPECT_LT(double(edge), double(inside) / texture->width * 4 + texture->height) << name;
        }
    }

    TEST(Sprites, AreDrawnWithSmoothEdgesAndHoles)
    {
        Sprite sprite;
        JsonReading reading;
        Records::ReadText(
            R"({"size": [50, 50], "shapes": [{"radius": 40, "fill": "#ff0000"}, {"radius": 10, "cut": true}]})",
            reading, [&](const JsonIn& in) { sprite.Read(in); });
        EXPECT_EQ(reading.problems, std::vector<std::string>());
        const auto& pixels = sprite.texture->GetPixels();
        // Reads the middle row. Column 2 is clear, so a radius of 40 can't mean pixels; with 100
        // units over the 50 pixels the disc begins at column 5 and its hole at 20, which fits 12
        // being filled and 25 being empty.
        const auto alpha = [&](int x) { return int(pixels[std::size_t(25 * 50 + x) * 4 + 3]); };
        EXPECT_EQ(alpha(2), 0);
        EXPECT_EQ(alpha(12), 255);
        EXPECT_EQ(alpha(25), 0);
        // Partly clear pixels are the smooth edges; the row crosses several of them.
        int soft = 0;
        for (int x = 0; x < 50; ++x)
            soft += alpha(x) > 0 && alpha(x) < 255;
        EXPECT_GE(soft, 2);
    }
}
