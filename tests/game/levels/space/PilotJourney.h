#pragma once

#include "game/levels/space/ship/PlayerSpaceShipView.h"
#include "tests/journeys/Journey.h"

// In the skin of the pilot. The flight has begun: introduction and tutorial are behind him.
struct PilotJourney : Journey
{
    explicit PilotJourney(const std::string& scene = "Level4", std::uint64_t seed = 1)
        : Journey(scene, seed)
    {
        if (scene == "Level4")
        {
            WaitFor("Skip", 600);
            Press("Skip");
        }
        WaitFor("Fly", 600);
        Press("Fly");
        Until("the ship flies", [&] { return ship.PhysicsBody().GetVelocity().z > 10; });
    }
    template <class T>
    T& Get()
    {
        return GetScene().GetContainer().template Resolve<T>();
    }
    PlayerSpaceShipView& ship = Find<PlayerSpaceShipView>();
    PlayerSpaceshipHolder& holder = Get<PlayerSpaceshipHolder>();
};
