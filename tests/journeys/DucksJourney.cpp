#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "engine/render/Renderer.h"
#include "game/inventory/InventoryProvider.h"
#include "game/inventory/ItemType.h"
#include "game/inventory/ItemsHolder.h"
#include "game/items/Duck.h"
#include "game/levels/earth/street/SewerRide.h"
#include "game/levels/zovu/WashstandHandler.h"
#include "game/player/PlayerStateHolder.h"
#include "tests/journeys/LevelJourney.h"

// The sewer beneath the city: levers, a ride, and ducks on guard.
namespace
{
    struct Sewer : LevelJourney
    {
        explicit Sewer(const std::filesystem::path& saves)
            : LevelJourney("ZuzeRuze", 1, saves)
        {
            LeaveInPeace();
        }
        void ClimbDown()
        {
            GoTo({12, 0, -14});
            LookAt({9, 1.6f, -14});
            Input::Key("W", true);
            Until(
                "he has come down", [&] { return GetPosition().y < -4.7f; }, 600);
            Input::Key("W", false);
            WalkTo({9, -5, -13.6f});
            LookAt({9, -4, -4});
            Input::Key("W", true);
            Until(
                "he is in the basin", [&] { return GetPosition().z > -7.5f; }, 900);
            Input::Key("W", false);
        }
        void Ride(const Vector3& into)
        {
            const auto& ride = Find<TunnelPathHandler>();
            LookAt(into);
            Input::Key("W", true);
            Until(
                "the water takes him", [&] { return ride.IsInside(); }, 600);
            Input::Key("W", false);
            Until(
                "it lets go of him", [&] { return !ride.IsInside(); }, 900);
            Step(30);
        }
        // On whichever place is free: a finger that looks round there may already do it.
        void PlaceDuck()
        {
            WalkTo({10.7f, -5, -4.5f});
            LookAt({9, -4, -8.5f}); // the button learns of a new duck when he looks back
            const bool isFirst = Find("place1").Find<WashstandPlacement>()->IsFree();
            LookAt(Find(isFirst ? "place1" : "place2").GetPosition() + Vector3{0, 0.1f, 0});
            Step(60);
            if (Get<ItemsHolder>().IsInInventory(ItemType::KingToyDuck))
                Press("Action");
            Step(120);
        }
        bool IsCrownGreen() { return Find("crown").Find<Renderer>()->GetMaterial()->GetColor() == Color{0, 1, 0, 1}; }
        bool IsRowOpen() { return !Find("row").Find<Collider>()->IsEnabled(); }
    };

    TEST(CitySewer, TheLowPassageKeepsHimDown)
    {
        Sewer game({});
        const auto isSitting = [&] { return game.Get<PlayerStateHolder>().HasState(PlayerState::IsSitting); };
        game.Find("player").SetPosition({9, -5, -10.8f});
        game.Until("he ducks", isSitting);
        for (const char* key : {"C", "Space"})
        {
            game.Key(key);
            game.Step(30);
            EXPECT_TRUE(isSitting()) << key;
        }
        game.Find("player").SetPosition({9, -5, -4.5f});
        game.Until("he stands up", [&] { return !isSitting(); });
        game.Key("C");
        game.Until("he ducks where he likes", isSitting);
    }

    TEST(CitySewer, AWrongDuckCanBeTakenBack)
    {
        Sewer game({});
        game.Find("player").SetPosition({10.7f, -5, -4.5f});
        auto& inventory = game.Get<IInventoryProvider>();
        inventory.PlaceInInventory(inventory.CreateItem(ItemType::ToyDuck), true);
        const auto isHis = [&] { return game.Get<ItemsHolder>().IsInInventory(ItemType::ToyDuck); };
        const auto& place = *game.Find("place1").Find<WashstandPlacement>();
        for (int i = 0; i < 2; ++i) // the place can be used again
        {
            game.LookAt(place.GetTransform().GetPosition() + Vector3{0, 0.1f, 0});
            game.Step(60);
            game.Press("Action");
            game.Until("the duck stands there", [&] { return place.PlacedDuck() != nullptr && !isHis(); });
            game.Step(60);
            game.LookAt(place.PlacedDuck()->GetTransform().GetPosition() + Vector3{0, 0.05f, 0});
            game.Step(30);
            game.TakePicture("WrongDuck");
            game.Press("Action");
            game.Until("he has it back", isHis);
            EXPECT_TRUE(place.IsFree());
        }
    }

    TEST(CitySewer, TheDucksMakeWayForTwoKings)
    {
        const std::filesystem::path saves = "build/journeys/Ducks";
        std::filesystem::remove_all(saves);
        {
            Sewer game(saves);
            game.ClimbDown();
            game.TakePicture("Ducks1");
            game.Use(game.Find("lever1/lever"));
            game.Step(90);
            EXPECT_TRUE(game.Find("nearGrate").IsActive()) << "one lever isn't enough";
            game.Use(game.Find("lever2/lever"));
            game.Until("the way is free", [&] { return !game.Find("nearGrate").IsActive(); });
            game.WalkTo({9, -5, -2.6f});
            game.Ride({9, -4, 6});
            EXPECT_GT(game.GetPosition().z, 18.6f);
            game.TakePicture("Ducks2");
            game.Pick("CityKingDuck2");
            game.Use(game.Find("lever3/lever"));
            game.Until("the way back is free", [&] { return !game.Find("farGrate").IsActive(); });
            game.WalkTo({9, -5, 20.4f});
            game.Ride({9, -4, 12});
            EXPECT_LT(game.GetPosition().z, -0.7f);

            game.PlaceDuck();
            EXPECT_FALSE(game.IsRowOpen());
            game.Own("CityKingDuck1");
            game.PlaceDuck();
            EXPECT_TRUE(game.IsRowOpen());
            game.TakePicture("Ducks3");
            game.Step(150);
            EXPECT_TRUE(game.IsCrownGreen()) << "for good";
            game.GoTo({-2.5f, -5, -4.5f});
            game.TakePicture("Ducks4");
            game.Step(60);
        }
        Sewer game(saves);
        game.Until("they stand where he left them", [&] { return game.Find<WashstandHandler>().IsComplete(); });
        EXPECT_TRUE(game.IsRowOpen());
        game.Step(150);
        EXPECT_TRUE(game.IsCrownGreen());
    }
}
