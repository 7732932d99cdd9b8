#pragma once

#include "tests/journeys/Journey.h"

#include <deque>

// Flies the ship as somebody does who sees it all a third of a second late and has eight directions to steer in.
// Or with closed eyes.
class Pilot
{
public:
    explicit Pilot(Journey& journey)
        : _journey(journey)
    {
    }
    ~Pilot() { LetGo(); }
    void Step(); // a few frames of the flight
    void Sway(); // as many, but left and right without a look
    void LetGo(); // of all keys

private:
    struct Sight
    {
        struct Thing
        {
            Vector3 position, velocity;
            Vector2 half; // of a wall
            float radius; // round it; 0: it does no harm by itself
            bool isTarget;
        };
        std::vector<Thing> things;
        double time;
    };
    Sight Look();
    Vector2 Choose(const Sight& seen, const Vector3& ship, double now) const;

    Journey& _journey;
    std::deque<Sight> _seen;
    int _swayed = 0;
};
