#pragma once

#include "engine/base/Random.h"
#include "engine/navigation/Navigation.h"
#include "game/ai/BaseAI.h"

// Runs from one random place of the ground to the next.
struct Runner
{
    Transform& self;
    Vector3 reach; // of the ground, from its middle
    std::vector<Vector3> way{};

    Vector3 AnyPlace() const { return {Random::Range(-reach.x, reach.x), 0, Random::Range(-reach.z, reach.z)}; }
    void Run(float distance)
    {
        while (way.empty())
        {
            way = Navigation::CalculatePath(self.GetPosition(), AnyPlace()).corners;
            if (way.empty())
                self.SetPosition({0, 0, 0});
        }
        self.SetPosition(MoveTowards(self.GetPosition(), way.front(), distance));
        if (self.GetPosition() == way.front())
            way.erase(way.begin());
    }
};

// How long somebody has been walking on the spot.
struct Walker
{
    BaseAI* npc;
    Vector3 place;
    double since = 0, longest = 0;

    void Watch(double now)
    {
        const StateAiType kind = npc->CurrentState().StateType();
        Watch(now, npc->GetTransform(), kind == StateAiType::Patrolling || kind == StateAiType::WalkToDestination);
    }
    void Watch(double now, const Transform& self, bool isWalking)
    {
        const Vector3 at = self.GetPosition();
        if (!isWalking || Distance(at, place) > 0.5f)
            place = at, since = now;
        longest = std::max(longest, now - since);
    }
};
