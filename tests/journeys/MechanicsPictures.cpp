/*
 * Photographs the things of "MechanicsScene" for a person to look at; apart from waiting for
 * states it checks nothing. Visitor first walks through the groups of the scene, taking each child
 * from the front and its door in three stages, and then puts the hazards into their states one by
 * one. The hazards come last and share one running scene, so each state set there lasts into the
 * pictures that follow until it is changed again.
 */
#include "engine/physics/Collider.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/level/doors/DoorNextLevel.h"
#include "game/level/hazards/ElectricFloorController.h"
#include "game/level/hazards/SecurityCameraController.h"
#include "game/level/hazards/TVTrap.h"
#include "game/level/hazards/Turret.h"
#include "game/level/props/Stove.h"
#include "game/level/props/WaterFlowRendererController.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "game/player/PlayerControllerNew.h"
#include "tests/journeys/PlayerJourney.h"

namespace
{
    struct Visitor : PlayerJourney
    {
        Visitor()
            : PlayerJourney("MechanicsScene")
        {
            isWithMouse = true; // ice on the screen keeps fingers off
            auto& characters = Get<NpcLevelSpawner>();
            Until("the hunter is there", [&] { return characters.IsInit(); });
            // The spawner has to be ready before it can hand him out. He is switched off whole, so
            // that he neither disturbs nor walks into a picture.
            characters.Ridazizu()->GetObject().SetActive(false);
        }
        // Hides the LookAt of the base, which only turns the view; that one has to be called with
        // PlayerJourney:: in front. This one moves the player there first.
        void LookAt(const SceneObject& thing, float distance)
        {
            const Vector3 at = thing.GetPosition();
            const float floor = at.y < -0.5f ? -3.0f : at.y > 2.9f ? 3.0f : 0.0f;
            // He looks at least one metre above the floor: for a thing lying at 0.2 on the ground
            // floor at 1, for one hanging at 1.5 at 1.5 itself.
            const Vector3 middle{at.x, std::max(at.y, floor + 1), at.z};
            Vector3 from = at - thing.GetForward() * distance;
            from.y = floor;
            const Vector3 way = at - from;
            // The height is left out, so that the body turns but does not tilt; looking up or down
            // is left to the call below.
            Get<PlayerControllerNew>().SetPositionAndRotation(from, Quaternion::LookRotation({way.x, 0, way.z}));
            PlayerJourney::LookAt(middle);
        }
        void TakePictures(const std::string& group)
        {
            const SceneObject& things = Find(group);
            for (std::size_t i = 0; i < things.GetChildCount(); ++i)
            {
                const SceneObject& thing = things.GetChild(i);
                // The index keeps things of the same name apart. A first child called "padlock"
                // gives doors0padlock1, and with a door in it also ...2 and ...3.
                const std::string name = group + std::to_string(i) + thing.name;
                LookAt(thing, 2.2f);
                TakePicture(name + "1");
                auto* door = thing.FindInChildren<DoorBase>();
                // The door to the next level is pictured only as it stands; it is not forced open.
                if (door != nullptr && thing.FindInChildren<DoorNextLevel>() == nullptr)
                {
                    door->ForceUnlockAndOpen();
                    // 16 steps catch the door on its way, 150 more show it at its end.
                    Step(16);
                    TakePicture(name + "2");
                    Step(150);
                    TakePicture(name + "3");
                }
            }
        }
        void Show(const std::string& name, const Vector3& from, const Vector3& at)
        {
            Get<PlayerControllerNew>().SetPositionAndRotation(from, {});
            PlayerJourney::LookAt(at);
            PlayerJourney::TakePicture("work" + name);
        }
        template <class T>
        T& In(const std::string& id)
        {
            return *Find("hazards/" + id).FindInChildren<T>(true);
        }
        void TakePicturesOfHazards()
        {
            // Each hazard keeps its viewpoint from state to state, so that its pictures differ
            // only in what the hazard does.
            const Vector3 yard{6.3f, 0, -3.4f}, lens{7.6f, 2.5f, -0.4f}, bedroom{4.6f, 3, 4.4f},
                barrel{7.6f, 3.9f, 1.4f};
            auto& camera = In<SecurityCameraController>("camera");
            Show("Camera1", {4.6f, 0, -2.4f}, lens);
            camera.ActivateCamera();
            Show("Camera2Alarm", {4.6f, 0, -2.4f}, lens);
            camera.StunCamera(StunType::Freeze);
            Show("Camera3Frozen", {4.6f, 0, -2.4f}, lens);
            Show("Camera4Seen", yard, lens);

            auto& turret = In<Turret>("turret");
            turret.SetState(false);
            Show("Turret1Off", bedroom, barrel);
            turret.SetState(true);
            // Time to turn towards the player, whom the picture before has left in the bedroom.
            Step(20);
            Show("Turret2Aims", bedroom, barrel);
            turret.StunTurret(StunType::Shocked);
            Show("Turret3Shocked", bedroom, barrel);
            turret.SetState(false);

            const auto& floor = In<ElectricFloorController>("floor");
            // Nothing here switches the floor; it has to change by itself, so each state is waited
            // for, up to 600 frames. Dead comes first, then live, and the picture is named after
            // the state.
            for (const bool isLive : {false, true})
            {
                Until(
                    "the floor changes", [&] { return floor.IsActive() == isLive; }, 600);
                Show(isLive ? "Floor2Live" : "Floor1Dead", {3.6f, 0, 1}, {6, 0.2f, 3});
            }
            Show("Television1Off", {-6.2f, 0, 9.6f}, {-7.5f, 0.8f, 11.2f});
            In<TVTrap>("television").Interact();
            Show("Television2On", {-6.2f, 0, 9.6f}, {-7.5f, 0.8f, 11.2f});
            In<TVTrap>("television").Interact();

            auto& water = In<WaterFlowRendererController>("waterfall");
            water.SetLowFlow();
            // The flow needs time to change before it is pictured, and again after the freezing.
            Step(100);
            Show("Water1Low", {-9, 0, 13.6f}, {-9, 1, 16.2f});
            water.FreezeAction();
            Step(60);
            Show("Water2Frozen", {-9, 0, 13.6f}, {-9, 1, 16.2f});
            In<StoveHandle>("stove").SetState(true);
            Step(40);
            Show("Stove", {-7.6f, 0, 3.9f}, {-7.6f, 0.9f, 5.5f});
            Show("Barrels", {-11.5f, 0, -8}, {-14.2f, 0.4f, -10.3f});
            Show("FloatingPlatform", {-6, 0, -8.4f}, {-8.5f, 0.3f, -10.6f});
            Show("Smoke", {6.8f, -3, 10}, {6.8f, -2, 11.5f});
            // The player still stands where "Smoke" has put him, so this second picture shows the
            // same place 150 steps later.
            Step(150);
            PlayerJourney::TakePicture("workSmoke2Inside");
        }
    };

    // PICTURES=1 ./test Mechanics.Pictures: everything as the player sees it, doors shut, half open and open.
    TEST(Mechanics, Pictures)
    {
        // Asked before the Visitor is built, so that a normal run does not even load the scene.
        // The variable only has to exist; its value is not looked at.
        if (std::getenv("PICTURES") == nullptr)
            GTEST_SKIP();
        Visitor visitor;
        visitor.TakePictures("doors");
        visitor.TakePictures("hazards");
        visitor.TakePictures("spawns");
        visitor.TakePicturesOfHazards();
    }
}
