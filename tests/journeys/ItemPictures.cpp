#include "game/inventory/ItemType.h"
#include "game/items/ItemsReferencesMediator.h"
#include "game/player/PlayerControllerNew.h"
#include "game/ui/framework/ViewPool.h"
#include "tests/journeys/PlayerJourney.h"

namespace
{
    // PICTURES=1 ./test Items.Pictures, or with the names of some instead of 1: things in the player's hands, and lying
    // before him.
    TEST(Items, Pictures)
    {
        const char* given = std::getenv("PICTURES");
        if (given == nullptr)
            GTEST_SKIP();
        const std::string wanted = given;
        PlayerJourney journey;
        auto& hands = journey.Get<PlayerInteractSystem>();
        auto& mediator = journey.Get<ItemsReferencesMediator>();
        const Vector3 place = journey.Find("range").GetPosition() + Vector3{0, 0.02f, 4};
        journey.Find("player").SetPosition(place);
        for (int type = 1; type <= int(ItemType::ConsoleKey); ++type)
        {
            const std::string name = boost::describe::enum_to_string(ItemType(type), "");
            if (name.empty() || (wanted != "1" && wanted.find(name) == std::string::npos))
                continue;
            auto& object = *journey.Get<ViewPool>().PopAsync<BackpackItem>(name).GetOutcome()->Take();
            object.RandomUid();
            mediator.CreateItemWithUid(object);
            hands.TakeFromInventoryWithoutAnim(object);
            journey.LookAt(place + Vector3{0, 1.2f, 8});
            journey.Step(50);
            journey.TakePicture("held" + name);
            hands.ThrowItemNoAnim();
            object.GetTransform().SetPose(place + Vector3{0, 0.1f, 1.3f}, Quaternion());
            journey.LookAt(place + Vector3{0, 0.1f, 1.3f});
            journey.Step(20);
            journey.TakePicture("lying" + name);
            mediator.Destroy(object);
        }
    }
}
