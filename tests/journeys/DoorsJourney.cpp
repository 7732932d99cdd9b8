#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "game/ai/ridazizu/Ridazizu.h"
#include "game/level/doors/DoorHolder.h"
#include "game/level/doors/DoorRegular.h"
#include "game/level/locks/LockBase.h"
#include "game/level/spawning/NpcLevelSpawner.h"
#include "tests/journeys/LevelJourney.h"

namespace
{
    const unsigned solid = ObjectLayers::Mask({"Default", "InteriorStuff"});

    bool HasRoom(const Vector3& place)
    {
        for (const float height : {0.4f, 0.9f, 1.4f})
            for (const Collider* each : Physics::OverlapSphere(place + Vector3::up * height, 0.3f, solid))
                if (!each->IsTrigger())
                    return false;
        return true;
    }

    // From where the way there ends; nor does that lead round the house.
    bool IsTaken(const Vector3& from, const Vector3& place)
    {
        const NavigationPath way = Navigation::CalculatePath(from, place);
        const Vector3 reach = place - (way.corners.empty() ? from : way.corners.back());
        return way.GetLength() < 15 && reach.Length() < 1.4f
            && !Physics::Raycast(place - reach + Vector3::up * 0.9f, reach.Normalized(), reach.Length(), solid);
    }

    // A leaf and the furniture round it could cut off a corner.
    TEST(DoorsJourney, NobodyIsSafeBehindAnOpenDoor)
    {
        for (const char* level : {"Level1", "Level2", "RoviZav"})
        {
            LevelJourney game(level);
            game.CalmHunters();
            for (LockBase* lock : game.GetScene().FindAll<LockBase>())
                lock->ForceOpen();
            Ridazizu& visitor = *game.Get<NpcLevelSpawner>().Ridazizu();
            visitor.SetActiveAi(false);
            game.Step(60);
            for (DoorHolder* holder : game.GetScene().FindAll<DoorHolder>())
            {
                auto* door = holder->GetObject().FindInChildren<DoorRegular>();
                if (door == nullptr)
                    continue;
                const Vector3 middle = holder->GetTransform().GetPosition();
                for (const float side : {-1.2f, 1.2f})
                {
                    const Vector3 from = middle + holder->GetTransform().GetForward() * side;
                    std::vector<Vector3> places;
                    for (float x = -2.5f; x <= 2.5f; x += 0.25f)
                        for (float z = -2.5f; z <= 2.5f; z += 0.25f)
                            if (const Vector3 place = middle + Vector3{x, 0, z}; IsTaken(from, place))
                                places.push_back(place);
                    visitor.GetTransform().SetPosition(from);
                    door->SetInteractingEntity(&visitor);
                    door->Open();
                    game.Step(50);
                    for (const Vector3& place : places)
                        EXPECT_TRUE(!HasRoom(place) || IsTaken(from, place))
                            << level << ": " << place.x << " " << place.y << " " << place.z << ", door at " << middle.x
                            << " " << middle.z;
                    door->Close();
                    game.Step(50);
                }
            }
        }
    }
}
