/*
 * Flies the ship into things placed in its way and checks health, controls, shield and lasers. The
 * obstacles come from the view pool at a distance from where the ship is at that moment, and its
 * own flight does the rest. Since pooled objects and states outlast a single hit, the tests also
 * look at second uses and at what is left over afterwards. The last test measures how evenly
 * things move from frame to frame.
 */
#include "engine/render/Camera.h"
#include "engine/scene/Template.h"
#include "game/data/records/ApplesHolder.h"
#include "game/inventory/ItemType.h"
#include "game/levels/space/enemies/LaserProjectiles.h"
#include "game/levels/space/enemies/SpaceObstacles.h"
#include "game/levels/space/enemies/SpaceTurret.h"
#include "game/levels/space/ship/PlayerSpaceShipMovement.h"
#include "game/levels/space/ship/SpaceShipAim.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/ViewPool.h"
#include "tests/game/levels/space/PilotJourney.h"

#include <gmock/gmock.h>

namespace
{
    // Puts something before the ship; what it is, its template says.
    template <class T>
    T& PutAhead(PilotJourney& flight, const std::string& name, float distance)
    {
        const Vector3 at = flight.ship.GetTransform().GetPosition() + Vector3{0, 0, distance};
        const auto task = flight.Get<ViewPool>().PopAsync<T>(name, at, {});
        // The outcome is taken without a step, so this relies on the pool having finished when the
        // call returns.
        return *task.GetOutcome()->Take();
    }

    TEST(Ship, AnAsteroidCostsHealthAndBreaks)
    {
        PilotJourney flight("SpaceShooterArcade");
        const int health = flight.holder.CurrentHealth();
        auto& rock = PutAhead<SpaceAsteroidView>(flight, "SpaceAsteroid", 12);
        // Five health would take more than one point of damage, yet ramming breaks the rock at
        // once and costs the ship a single point.
        rock.SetHealth(5);
        flight.Until("it has hit", [&] { return flight.holder.CurrentHealth() < health; });
        EXPECT_EQ(flight.holder.CurrentHealth(), health - 1);
        EXPECT_FALSE(rock.GetObject().IsActive());
        flight.Step(30);
        // The ship's body and the position that the holder keeps have to agree after the crash; a
        // body stopped by the rock would fall behind.
        EXPECT_NEAR(flight.ship.GetTransform().GetPosition().z, flight.holder.Position().z, 1) << "it wasn't held back";
    }

    TEST(Ship, RammingATurretCostsHealth)
    {
        PilotJourney flight("SpaceShooterArcade");
        const int health = flight.holder.CurrentHealth();
        PutAhead<SpaceTurretView>(flight, "SpaceTurret", 12);
        flight.Until("it has hit", [&] { return flight.holder.CurrentHealth() < health; });
        EXPECT_EQ(flight.holder.CurrentHealth(), health - 1);
    }

    TEST(Ship, LasersMeetWhatTheMarkIsOn)
    {
        PilotJourney flight("SpaceShooterArcade");
        flight.Step(30);
        auto& rock = PutAhead<SpaceAsteroidView>(flight, "SpaceAsteroid", 60);
        rock.SetHealth(2);
        flight.Key("Space");
        flight.Until(
            "it is shot", [&] { return !rock.GetObject().IsActive(); }, 90);
        // Lasers that are still flying when the rock breaks have to vanish too, without anything
        // left to hit.
        flight.Until(
            "no laser is left over",
            [&] { return flight.GetScene().FindAll<PlayerSpaceShipLaserProjectTileView>().empty(); }, 180);
    }

    TEST(Ship, AStunTakesTheControlsAndARevivalGivesThemBack)
    {
        PilotJourney flight;
        // The revival below is paid for with these apples.
        flight.game.GetContainer().Resolve<IApplesHolder>().AddGoldenApples(
            100, Analytics::ItemType::Play, Analytics::ItemId::StopNeighbour);
        for (int use = 0; use < 2; ++use) // the second time it comes from the pool
        {
            PutAhead<SpaceTrapView>(flight, "SpaceTrap", 8).SetHealth(2);
            flight.Until("he is stunned", [&] { return !flight.holder.IsControlByPlayer; });
            // The first stun is waited out, the second isn't: he has to be still stunned when his
            // health drops to 0.
            if (use == 0)
                flight.Until("it is over", [&] { return flight.holder.IsControlByPlayer; });
        }
        flight.holder.SetCurrentHealth(0);
        flight.Press("Apples");
        flight.Step(2);
        EXPECT_TRUE(flight.holder.IsControlByPlayer);
        EXPECT_EQ(flight.holder.CurrentHealth(), 6);
        // The interrupted stun must not end later on its own, since that would take away the
        // shield that the revival gave him.
        flight.Step(150); // longer than the stun would have lasted
        EXPECT_EQ(flight.holder.CurrentState(), StatePlayerShip::Invulnerability);
        flight.TakePicture("Shield");
        // Under the shield damage costs nothing, so the health stays at 6.
        flight.Get<PlayerSpaceShipFacade>().SetDamage(1);
        EXPECT_EQ(flight.holder.CurrentHealth(), 6);
        flight.Until("the shield is gone", [&] { return flight.holder.CurrentState() == StatePlayerShip::None; });

        const auto shields = [&] { return flight.GetScene().FindAll<ShipShieldSphereView>().size(); };
        // Set directly this time, without a revival, and it must bring exactly one sphere. The
        // stun that follows replaces the state, and the sphere has to go with it.
        flight.holder.SetState(StatePlayerShip::Invulnerability);
        EXPECT_EQ(shields(), 1u);
        PutAhead<SpaceTrapView>(flight, "SpaceTrap", 8).SetHealth(2);
        flight.Until("he is stunned", [&] { return !flight.holder.IsControlByPlayer; });
        EXPECT_EQ(shields(), 0u) << "it doesn't protect him any more";
    }

    // At 60 frames a second and 50 fixed steps: nothing stutters.
    TEST(Ship, ShipStarsAndMarkMoveEvenly)
    {
        PilotJourney flight("SpaceShooterArcade");
        flight.Key("D", 40);
        // Time to come to a steady flight before anything is measured.
        flight.Step(120);
        const auto& stars = flight.Find("surroundings");
        const auto& mark = flight.Find<PlayerSpaceShipAimView>();
        const Camera& camera = *Camera::Main();
        float last = flight.ship.GetTransform().GetPosition().z;
        for (int frame = 0; frame < 30; ++frame)
        {
            flight.Step();
            const float now = flight.ship.GetTransform().GetPosition().z;
            // 14 units a second make about 0.233 in each frame. Positions taken straight from the
            // fixed steps would move by 14 / 50 = 0.28 in most frames and by nothing in others,
            // far outside the tolerance.
            EXPECT_NEAR(now - last, 14.f / 60, 0.005f);
            EXPECT_NEAR(stars.GetPosition().z - now, 23.364f, 1e-3f);
            const Vector3 seen = camera.WorldToViewport(mark.GetTransform().GetPosition());
            // 0.5 is the middle of the screen: the mark must stay there although ship and camera
            // move on.
            EXPECT_NEAR(seen.x, 0.5f, 0.01f);
            last = now;
        }
    }
}
