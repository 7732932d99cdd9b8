#include "engine/physics/Collider.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/level/doors/DoorNextLevel.h"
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
            Get<PlayerControllerNew>().StopPlayer();
            auto& characters = Get<NpcLevelSpawner>();
            Until("the hunter is there", [&] { return characters.IsInit(); });
            characters.Ridazizu()->GetObject().SetActive(false);
        }
        void LookAt(const SceneObject& thing, float distance)
        {
            const Vector3 at = thing.GetPosition();
            const float floor = at.y < -0.5f ? -3.0f : at.y > 2.9f ? 3.0f : 0.0f;
            const Vector3 middle{at.x, std::max(at.y, floor + 1), at.z};
            Vector3 from = at - thing.GetForward() * distance;
            from.y = floor;
            Get<PlayerControllerNew>().SetPositionAndRotation(from, Quaternion::LookRotation(middle - from));
            PlayerJourney::LookAt(middle);
        }
        void TakePictures(const std::string& group)
        {
            const SceneObject& things = Find(group);
            for (std::size_t i = 0; i < things.GetChildCount(); ++i)
            {
                const SceneObject& thing = things.GetChild(i);
                const std::string name = group + std::to_string(i) + thing.name;
                LookAt(thing, 2.2f);
                TakePicture(name + "1");
                auto* door = thing.FindInChildren<DoorBase>();
                if (door != nullptr && thing.FindInChildren<DoorNextLevel>() == nullptr)
                {
                    door->ForceUnlockAndOpen();
                    Step(16);
                    TakePicture(name + "2");
                    Step(150);
                    TakePicture(name + "3");
                }
            }
        }
    };

    // With MECHANICS_PICTURES=1: everything as the player sees it, doors shut, half open and open.
    TEST(Mechanics, Pictures)
    {
        if (std::getenv("MECHANICS_PICTURES") == nullptr)
            GTEST_SKIP();
        Visitor visitor;
        visitor.TakePictures("doors");
        visitor.TakePictures("hazards");
        visitor.TakePictures("spawns");
    }
}
