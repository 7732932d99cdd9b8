#include "engine/physics/Collider.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/level/doors/DoorBase.h"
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
            const Vector3 middle = thing.GetPosition() + Vector3{0, 1, 0};
            Vector3 from = thing.GetPosition() - thing.GetForward() * distance;
            from.y = thing.GetPosition().y < -0.5f ? -3.0f : thing.GetPosition().y > 2.9f ? 3.0f : 0.0f;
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
                if (auto* door = thing.FindInChildren<DoorBase>())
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
