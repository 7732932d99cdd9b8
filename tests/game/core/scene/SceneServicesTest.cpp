/*
 * Checks services that work on a scene's objects: a registry by name, culling distances, joining
 * of static objects, trigger events and a blocker that reverses moving items. The fixture reads
 * small scenes from text and opens them, while the last two tests add to or use the objects of a
 * running journey. Effects that come with a frame or a physics step are checked only after
 * stepping.
 */
#include "engine/physics/Physics.h"
#include "engine/physics/Rigidbody.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "game/core/scene/CrossSceneObjectsHolder.h"
#include "game/core/scene/StaticObjectsBaker.h"
#include "game/player/TriggerRelays.h"
#include "game/player/hands/WorldItem.h"
#include "tests/SceneText.h"
#include "tests/journeys/Journey.h"

namespace
{
    struct SceneServices : testing::Test
    {
        // Declared before the scene, so it is made first and still exists when the scene is
        // destroyed.
        FrameLoop loop;
        Scene scene{nullptr};
        void Open(const std::string& objects)
        {
            EXPECT_EQ(ReadScene(scene, objects), std::vector<std::string>());
            scene.Open();
        }
    };

    TEST_F(SceneServices, ADuplicateLeavesTheOriginalRegistered)
    {
        scene.GetContainer().Bind<CrossSceneObjectsHolder>().To<CrossSceneObjectsHolder>();
        // The first entity has no name of its own and is registered as its object, "Door". The
        // twin asks for the same name and must not take the place.
        Open(R"([{"id": "first", "name": "Door", "components": [{"CrossSceneEntity": {}}]},
                 {"id": "twin", "name": "Porch", "components": [{"CrossSceneEntity": {"name": "Door"}}]}])");
        SceneObject* door = scene.FindById("first");
        auto& registry = scene.GetContainer().Resolve<CrossSceneObjectsHolder>();
        EXPECT_EQ(registry.Get<SceneObject>("Door"), door);
        scene.FindById("twin")->Destroy();
        EXPECT_EQ(registry.Get<SceneObject>("Door"), door);
        // Empties the log, so that the comparison below sees only the message from looking up the
        // destroyed door.
        Log::TakeProblems();
        door->Destroy();
        EXPECT_EQ(registry.Get<SceneObject>("Door"), nullptr);
        EXPECT_EQ(
            Log::TakeProblems(), std::vector<std::string>{"Couldnot find object \"Door\" for type \"SceneObject\""});
    }

    TEST_F(SceneServices, LayersVanishAtTheirDistances)
    {
        // Water is listed twice, and the later entry wins: 40, not 30.
        Open(R"([{"components": [{"Camera": {"farDistance": 200}}, {"CameraLayerCullingDistance": {"layerDist": [
            {"layer": ["Water"], "distance": 30}, {"layer": ["Glass"], "distance": 20}, {"layer": ["Water"], "distance": 40}]}}]}])");
        const auto& camera = *scene.Find<Camera>();
        EXPECT_EQ(camera.GetCullDistance(ObjectLayers::Find("Water")), 40);
        EXPECT_EQ(camera.GetCullDistance(ObjectLayers::Find("Glass")), 20);
        EXPECT_GE(camera.GetCullDistance(ObjectLayers::Find("Default")), 200) << "as far as the camera sees";
    }

    TEST_F(SceneServices, StaticObjectsAreJoinedAtTheEndOfTheFrame)
    {
        Open(R"([{"id": "baker", "position": [5, 0, 0], "components": [{"StaticObjectsBaker": {}}]},
                 {"id": "street", "position": [1, 0, 0], "components": [{"StaticObjectsHolder": {"staticObjects": ["wall"]}}]},
                 {"id": "wall", "components": [{"MeshRenderer": {}}]}])");
        auto& baker = *scene.Find<StaticObjectsBaker>();
        baker.Batch();
        // Batch only asks for the joining; it is done in the course of the next step.
        EXPECT_FALSE(baker.IsBaked());
        loop.Step(0.02);
        EXPECT_TRUE(baker.IsBaked());
        EXPECT_TRUE(scene.Find<MeshRenderer>()->isStatic);
        const SceneObject& street = *scene.FindById("street");
        EXPECT_EQ(street.GetParent(), &baker.GetObject());
        // The street now hangs under the baker at x 5 but keeps its world position at x 1, so its
        // local position has to make up for the new parent.
        EXPECT_EQ(street.GetPosition(), (Vector3{1, 0, 0}));
    }

    TEST(TriggerRelays, BothTellWhatComesIn)
    {
        Journey journey("TestScene");
        SceneObject& volume = journey.GetScene().Add("Volume");
        volume.SetPosition({0, 50, 0});
        volume.Add<SphereCollider>().SetTrigger(true);
        int entered = 0;
        volume.Add<TriggerEnter>().TriggerEnterEvent.Add(&volume, [&](Collider&) { ++entered; });
        // The exit relay also reports the ball coming in: two counts on entering, and none added
        // when the ball leaves.
        volume.Add<TriggerExit>().TriggerExitEvent.Add(&volume, [&](Collider&) { ++entered; });
        SceneObject& ball = journey.GetScene().Add("Ball");
        ball.SetPosition({0, 50, 0});
        ball.Add<SphereCollider>();
        journey.Step(3);
        EXPECT_EQ(entered, 2);
        ball.SetPosition({0, 80, 0});
        journey.Step(3);
        EXPECT_EQ(entered, 2);
    }

    TEST(ItemsBlocker, ThrowsThingsBack)
    {
        Journey journey("TestScene");
        auto& blocker = journey.GetScene().Add("Blocker").Add<ItemsBlocker>();
        SceneObject& item = journey.Find<WorldItem>().GetObject();
        auto& body = *item.Find<Rigidbody>();
        body.SetVelocity({4, 0, -2});
        // Called directly, without a physics step that could change the velocity as well. The
        // result is the old velocity times -0.5: 4 becomes -2, and -2 becomes 1.
        blocker.OnTriggerEnter(*item.Find<Collider>());
        EXPECT_EQ(body.GetVelocity(), (Vector3{-2, 0, 1}));
    }
}
