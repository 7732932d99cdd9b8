#include "engine/render/Camera.h"

#include "engine/render/Screen.h"
#include "engine/scene/Scene.h"

#include <gtest/gtest.h>

namespace
{
    void ExpectNear(const Vector3& is, const Vector3& wanted, float tolerance = 1e-2f)
    {
        EXPECT_LT(Distance(is, wanted), tolerance) << is.x << " " << is.y << " " << is.z;
    }

    TEST(Camera, PlacesInThePictureAndBack)
    {
        FrameLoop loop;
        Scene scene(nullptr);
        SceneObject& object = scene.Add("camera");
        object.SetPose({10, 2, 0}, Quaternion::Euler(0, 90, 0));
        Camera& camera = object.Add<Camera>();
        camera.fieldOfView = 90;
        Screen::SetSize(1200, 600);
        ExpectNear(camera.WorldToScreen({15, 2, 0}), {600, 300, 5});
        ExpectNear(camera.WorldToScreen({15, 7, 0}), {600, 600, 5});
        ExpectNear(camera.WorldToScreen({15, 2, -5}), {900, 300, 5}); // its right is the world's -z
        EXPECT_LT(camera.WorldToScreen({5, 2, 0}).z, 0);
        ExpectNear(camera.ScreenToWorld({900, 600, 5}), {15, 7, -5});
        const Ray ray = camera.ScreenToRay({900, 300});
        ExpectNear(ray.At(Distance(ray.origin, {15, 2, -5})), {15, 2, -5});

        camera.isOrthographic = true;
        camera.orthographicSize = 3;
        ExpectNear(camera.WorldToScreen({15, 5, 0}), {600, 600, 5});
        ExpectNear(camera.ViewportToWorld({0, 0, 4}), {14, -1, 6});
        Screen::SetSize(1280, 720);
    }

    TEST(Camera, MainIsTheTaggedOneThatRuns)
    {
        FrameLoop loop;
        Scene scene(nullptr);
        Camera& later = scene.Add("later").Add<Camera>();
        later.depth = 1;
        Camera& first = scene.Add("first").Add<Camera>();
        SceneObject& player = scene.Add("player");
        player.tag = "MainCamera";
        player.Add<Camera>();
        EXPECT_EQ(Camera::Main(), nullptr);
        scene.Open();
        EXPECT_EQ(&Camera::Main()->GetObject(), &player);
        player.SetActive(false);
        EXPECT_EQ(Camera::Main(), &first);
        scene.Close();
        EXPECT_EQ(Camera::Main(), nullptr);
    }
}
