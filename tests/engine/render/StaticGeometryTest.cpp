/*
 * Checks how boxes marked static are lit, followed when they change, and used to hide what is
 * behind them. House adds such walls to Gallery; a test places walls and loose boxes, looks, and
 * reads pixels or IsVisible. Some tests look more than once because part of the result, such as
 * which walls hide something, is only known after an earlier picture. Destroyed objects are freed
 * by FreeRetired or by a step of the loop before the next look.
 */
#include "engine/render/OcclusionPortal.h"
#include "tests/engine/render/Gallery.h"

namespace
{
    struct House : Gallery
    {
        // The box mesh is 1 m wide, so the scale is the size in metres.
        MeshRenderer& AddWall(const Vector3& position, const Vector3& size, const Color& color)
        {
            MeshRenderer& wall = AddBox(position, color);
            wall.GetTransform().SetLocalScale(size);
            wall.isStatic = true;
            return wall;
        }
    };

    TEST(StaticGeometry, TakesShadowsAndLampLight)
    {
        House house;
        Light& sun = *Light::Sun();
        sun.intensity = 1;
        sun.GetTransform().SetEulerAngles({90, 0, 0});
        Atmosphere& air = *house.scene.Find<Atmosphere>();
        air.lightFromAbove = air.lightFromBelow = {0.2f, 0.2f, 0.2f, 1};
        house.AddWall({0, -2, 10}, {20, 1, 20}, {0.5f, 0.5f, 0.5f, 1});
        house.AddWall({4, 6, 8}, {6, 0.2f, 20}, {1, 0, 0, 1}); // a roof over the right half, out of the picture
        house.camera.GetTransform().SetPose({0, 0, 0}, Quaternion::Euler(20, 0, 0));
        house.Look();
        // The two pixels lie equally far left and right of the middle, so only the shadow differs.
        // Under the roof just the light from around is left, 0.5 * 0.2 = 0.1; in the open the sun
        // is added.
        ExpectColor(house.At(30, 30), {0.475f, 0.475f, 0.475f}, 0.05f);
        ExpectColor(house.At(130, 30), {0.1f, 0.1f, 0.1f}, 0.06f);
    }

    // The thing in his hands dips into a wall, and then many lamps shine on it.
    TEST(StaticGeometry, WhatIsHeldIsNeitherBlackNorBurntOut)
    {
        House house;
        Atmosphere& air = *house.scene.Find<Atmosphere>();
        air.lightFromAbove = air.lightFromBelow = {0.2f, 0.2f, 0.2f, 1};
        const auto addLamp = [&]
        {
            SceneObject& lamp = house.scene.Add("lamp");
            lamp.SetPosition({0, 0, -1});
            lamp.Add<Light>().range = 6;
        };
        addLamp();
        // It reaches from z = 0.5 to 0.7 and the wall begins at 0.55: the front face is still
        // outside, but the centre is already inside the wall, where no lamp reaches.
        house.AddBox({0, 0, 0.6f}, {0.8f, 0.8f, 0.8f, 1}).GetTransform().SetLocalScale(Vector3::one * 0.2f);
        house.AddWall({0, 0, 1}, {4, 4, 0.9f}, {1, 0, 0, 1});
        house.Look();
        EXPECT_GT(house.At(80, 45).r, 0.4f);
        // Equal red and green prove that the grey box is seen and not the red wall.
        EXPECT_NEAR(house.At(80, 45).r, house.At(80, 45).g, 0.02f);
        // Ten lamps now shine from the same place, and the box still may not reach full white.
        for (int i = 0; i < 9; ++i)
            addLamp();
        house.camera.GetTransform().SetPosition({0, 0, -0.35f}); // light is looked for anew after some steps
        for (int i = 0; i < 60; ++i)
            house.Look();
        EXPECT_LT(house.At(80, 45).r, 0.95f);
    }

    TEST(StaticGeometry, SunAndLampTogetherDontBurnOutWhatIsHeld)
    {
        House house;
        Light& sun = *Light::Sun();
        sun.intensity = 0.7f;
        // Without a turn the sun shines along +z, straight onto the face that the camera sees,
        // just as the lamp does.
        sun.GetTransform().SetEulerAngles({});
        Atmosphere& air = *house.scene.Find<Atmosphere>();
        air.lightFromAbove = air.lightFromBelow = {0.2f, 0.2f, 0.2f, 1};
        SceneObject& lamp = house.scene.Add("lamp");
        lamp.SetPosition({0, 0, -1});
        lamp.Add<Light>().range = 6;
        house.AddBox({0, 0, 0.6f}, {0.8f, 0.8f, 0.8f, 1}).GetTransform().SetLocalScale(Vector3::one * 0.2f);
        house.AddWall({0, -2, 10}, {20, 1, 20}, {0.5f, 0.5f, 0.5f, 1});
        house.Look();
        // A grey of 0.8 in full light gives 0.8. The two lights together have to come close to
        // that without adding up far beyond it.
        EXPECT_GT(house.At(80, 45).r, 0.75f);
        EXPECT_LT(house.At(80, 45).r, 0.9f);
    }

    TEST(StaticGeometry, WhatMovesChangesOrGoesIsFollowed)
    {
        House house;
        MeshRenderer& left = house.AddWall({-2, 0, 5}, Vector3::one, {1, 0, 0, 1});
        MeshRenderer& right = house.AddWall({2, 0, 5}, Vector3::one, {0, 1, 0, 1});
        MeshRenderer& middle = house.AddWall({0, 0, 5}, Vector3::one, {0, 0, 1, 1});
        house.Look();
        // The side walls have their front at 4.5 m and span about 26 to 43 pixels from the middle,
        // so 31 meets them.
        const int x = 80 - 31;
        const Color red = house.At(x, 45);
        EXPECT_GT(red.r, 0.7f);
        EXPECT_LT(red.g, 0.1f);
        // Three ways to change at once: one wall moves out of the picture, one is switched off and
        // one gets another colour. None may leave its old look behind.
        left.GetTransform().SetPosition({-2, 50, 5});
        right.SetEnabled(false);
        middle.GetMaterial()->SetColor({0, 0, 0.5f, 1});
        house.Look();
        ExpectColor(house.At(x, 45), {0, 0, 0});
        ExpectColor(house.At(80 + 31, 45), {0, 0, 0});
        ExpectColor(house.At(80, 45), {0, 0, 0.5f}, 0.1f);
        right.SetEnabled(true);
        middle.GetObject().Destroy();
        // Frees the destroyed wall without a step of the loop, so that the next picture is drawn
        // without it.
        house.loop.FreeRetired();
        house.Look();
        EXPECT_GT(house.At(80 + 31, 45).g, 0.7f);
        ExpectColor(house.At(80, 45), {0, 0, 0});
    }

    TEST(StaticGeometry, AnotherSceneTakesThePlaceOfTheLast)
    {
        House house;
        MeshRenderer& kept = house.AddWall({-2, 0, 5}, Vector3::one, {1, 0, 0, 1});
        std::vector<Ref<SceneObject>> last;
        // Sixty walls come in the course of the rounds, but only five and the kept one stand at a
        // time. Each new set has to appear, and the kept wall has to stay as it was while its
        // neighbours are replaced.
        for (int round = 0; round < 12; ++round)
        {
            for (const auto& object : last)
                object->Destroy();
            last.clear();
            for (int i = 0; i < 5; ++i)
                last.emplace_back(house.AddWall({2, 0, 6 + float(i)}, {1, 1, 0.5f}, {0, 1, 0, 1}).GetObject());
            house.loop.Step(0.02);
            // Several pictures, so that work spread over more than one of them gets done before
            // the check.
            for (int i = 0; i < 8; ++i)
                house.Look();
            ASSERT_GT(house.At(80 - 31, 45).r, 0.7f) << round;
            ASSERT_GT(house.At(80 + 26, 45).g, 0.7f) << round;
        }
        EXPECT_TRUE(kept.IsVisible());
    }

    // Baked light is kept for a level that begins again, but only as long as nothing there throws another shadow.
    TEST(StaticGeometry, ALevelThatBeginsAgainIsLitAnewWhereItHasChanged)
    {
        House house;
        Light& sun = *Light::Sun();
        sun.intensity = 1;
        sun.GetTransform().SetEulerAngles({90, 0, 0});
        house.camera.GetTransform().SetPose({0, 0, 0}, Quaternion::Euler(20, 0, 0));
        // Builds the same floor with a roof at the given x, looks, and takes everything away
        // again. The pair holds the floor's brightness on the left and on the right.
        const auto lookAgain = [&](float roof)
        {
            const Ref<SceneObject> objects[]
                = {house.AddWall({0, -2, 10}, {20, 1, 20}, {0.5f, 0.5f, 0.5f, 1}).GetObject(),
                    house.AddWall({roof, 6, 8}, {6, 0.2f, 20}, {1, 0, 0, 1}).GetObject()};
            house.Look();
            const std::pair<float, float> light{house.At(30, 30).r, house.At(130, 30).r};
            for (const auto& each : objects)
                each->Destroy();
            house.loop.FreeRetired();
            return light;
        };
        const auto first = lookAgain(4);
        EXPECT_GT(first.first, first.second + 0.2f);
        // The same level gives exactly the same light, down to the last bit.
        EXPECT_EQ(lookAgain(4), first);
        // With the roof over the left half the shadow has to change sides; light kept from the
        // round before would leave it on the right.
        const auto moved = lookAgain(-4);
        EXPECT_GT(moved.second, moved.first + 0.2f);
        // The walls are the same as before and only the sun is dark, so light kept for them alone
        // would be too bright here.
        sun.intensity = 0;
        EXPECT_LT(lookAgain(-4).second, moved.second - 0.2f);
    }

    TEST(StaticGeometry, WallsAndClosedPortalsHideWhatIsBehindThem)
    {
        House house;
        house.AddWall({-3, 0, 5}, {4, 8, 0.2f}, {1, 1, 1, 1}); // between them a gap of two metres
        house.AddWall({3, 0, 5}, {4, 8, 0.2f}, {1, 1, 1, 1});
        OcclusionPortal& portal = house.scene.Add("doorway").Add<OcclusionPortal>();
        portal.GetTransform().SetPosition({0, 0, 5});
        // 0.2 m wider than the gap on each side, so that a closed portal leaves no slit beside the
        // walls.
        portal.size = {2.4f, 8, 0.1f};
        MeshRenderer& hidden = house.AddBox({-4, 0, 8}, {1, 0, 0, 1});
        MeshRenderer& seen = house.AddBox({0, 0, 8}, {0, 1, 0, 1});
        house.Look();
        house.Look(); // by now the walls are known
        EXPECT_FALSE(hidden.IsVisible());
        EXPECT_TRUE(seen.IsVisible());
        // One look is enough here, since the walls are already known and only the portal changes.
        portal.isOpen = false;
        house.Look();
        EXPECT_FALSE(seen.IsVisible());
        // Exempts this one box from being hidden, although the portal is still closed.
        seen.allowsOcclusion = false;
        house.Look();
        EXPECT_TRUE(seen.IsVisible());
    }

    TEST(StaticGeometry, AMapFromAboveLeavesOutWhatLiesBelowTheFloorOrIsTiny)
    {
        House house;
        house.camera.isOrthographic = true;
        // From a height of 20 the picture begins at y = 2. The ceiling at 2.8 to 3 is cut away and
        // so may not hide the table below it.
        house.camera.nearDistance = 18;
        house.camera.GetTransform().SetPose({0, 20, 0}, Quaternion::Euler(90, 0, 0));
        house.AddWall({0, -0.1f, 0}, {8, 0.2f, 8}, {1, 1, 1, 1});
        house.AddWall({0, 2.9f, 0}, {8, 0.2f, 8}, {1, 1, 1, 1}); // the ceiling is nearer than the picture begins
        house.AddWall({2, 1.4f, 0}, {0.2f, 2.8f, 8}, {1, 1, 1, 1});
        const MeshRenderer& table = house.AddBox({0, 0.5f, 0}, {1, 0, 0, 1});
        const MeshRenderer& cellar = house.AddBox({0, -2, 0}, {1, 0, 0, 1});
        // As deep as the cellar box, but the floor ends at x = 4 and this one begins at 5.5, so
        // nothing lies above it.
        const MeshRenderer& outside = house.AddBox({6, -2, 0}, {1, 0, 0, 1});
        MeshRenderer& pin = house.AddBox({1, 0.5f, 0}, {1, 0, 0, 1});
        // At 0.1 m it would cover 0.9 of a pixel, less than one, and is left out.
        pin.GetTransform().SetLocalScale(Vector3::one * 0.1f); // the picture has nine pixels for a metre
        house.Look();
        house.Look();
        EXPECT_TRUE(table.IsVisible());
        EXPECT_FALSE(cellar.IsVisible());
        EXPECT_TRUE(outside.IsVisible());
        EXPECT_FALSE(pin.IsVisible());
    }
}
