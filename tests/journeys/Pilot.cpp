/*
 * Steers the ship by holding and releasing keys, then letting the journey run a few frames. Step
 * records what is in the scene, acts on a record that is old enough, and turns the place Choose
 * prefers into key states. Sway shares the keys and the pace but ignores the scene. Keys stay as
 * last set between calls, so LetGo has to end a flight.
 */
#include "tests/journeys/Pilot.h"

#include "engine/input/Input.h"
#include "game/levels/space/enemies/LaserProjectiles.h"
#include "game/levels/space/enemies/SpaceFighterView.h"
#include "game/levels/space/enemies/SpaceObstacles.h"
#include "game/levels/space/enemies/SpaceTurret.h"
#include "game/levels/space/ship/PlayerSpaceShipMovement.h"
#include "game/levels/space/ship/PlayerSpaceShipView.h"

namespace
{
    constexpr double reaction = 0.3; // seconds
    constexpr int framesBetweenDecisions = 6;
}

Pilot::Sight Pilot::Look()
{
    Sight sight{{}, FrameLoop::Current().GetClock().time};
    // The type comes in as an argument because a lambda's template parameter is awkward to name in
    // a call. Things without a Rigidbody count as standing still, and only walls get a width and
    // height, as half their scale.
    const auto add = [&]<class T>(std::type_identity<T>, float radius, bool isTarget)
    {
        for (T* each : _journey.GetScene().FindAll<T>())
        {
            const auto* body = each->GetObject().template Find<Rigidbody>();
            const Vector3 scale = each->GetTransform().GetScale();
            const bool isWall = std::is_same_v<T, SpaceEnergyWallView>;
            sight.things.push_back(
                {each->GetTransform().GetPosition(), body == nullptr ? Vector3() : body->GetVelocity(),
                    isWall ? Vector2{scale.x / 2, scale.y / 2} : Vector2(), radius, isTarget});
        }
    };
    add(std::type_identity<SpaceAsteroidView>(), 1.1f, true);
    add(std::type_identity<SpaceTrapView>(), 1.1f, true);
    add(std::type_identity<SpaceEnergyWallView>(), 0.2f, false);
    add(std::type_identity<LaserProjectTileView>(), 0.4f, false);
    add(std::type_identity<SpaceTurretView>(), 0.9f, true);
    // Radius 0 keeps a fighter out of the avoidance term in Choose, so it only attracts.
    add(std::type_identity<SpaceFighterView>(), 0, true);
    return sight;
}

// Where he'd like to be: out of the way of what comes next, before something to shoot at.
Vector2 Pilot::Choose(const Sight& seen, const Vector3& ship, double now) const
{
    // Scores a grid of 7 by 5 places across the movement bounds and returns the cheapest. The
    // ship's own position is just the starting value, not a candidate.
    const auto& [low, size] = PlayerSpaceShipMovement::MovementBounds;
    constexpr float speed = 14;
    const auto late = float(now - seen.time);
    Vector2 best{ship.x, ship.y};
    float least = std::numeric_limits<float>::max();
    for (int column = 0; column <= 6; ++column)
        for (int row = 0; row <= 4; ++row)
        {
            const Vector2 place = low + size * Vector2{float(column) / 6, float(row) / 4};
            float cost = (place - Vector2{ship.x, ship.y}).Length() * 0.25f;
            for (const auto& thing : seen.things)
            {
                // The sight is old, so each thing is moved on by its velocity to where it should
                // be now.
                const Vector3 at = thing.position + thing.velocity * late;
                // Closing speed counts the ship's 14 forward: a thing coming at -6 closes at 20,
                // and one flying off at 14 or more is never met.
                const float ahead = at.z - ship.z, closing = speed - thing.velocity.z;
                if (ahead < 0.5f || closing <= 0)
                    continue;
                const float time = ahead / closing;
                const Vector2 meeting = Vector2{at.x, at.y} + Vector2{thing.velocity.x, thing.velocity.y} * time;
                // Measured from the wall's edge, so it is 0 anywhere behind the wall; for other
                // things half is 0 and this is the plain offset.
                const Vector2 apart{std::max(std::abs(meeting.x - place.x) - thing.half.x, 0.f),
                    std::max(std::abs(meeting.y - place.y) - thing.half.y, 0.f)};
                const float distance = apart.Length();
                // Radius 1.1 met 0.4 away in 0.7 s costs (1.1 + 0.8 - 0.4) * 4 / 1.0 = 6. The 0.3
                // keeps the divisor from nearing zero.
                if (thing.radius > 0 && time < 1.6f)
                    cost += std::max(0.f, thing.radius + 0.8f - distance) * 4 / (0.3f + time);
                // Being off a target's line costs at most 2 * 10 / 12, about 1.7, so a close
                // danger outweighs a good aim.
                if (thing.isTarget && ahead > 12 && ahead < 60)
                    cost += std::min(distance, 2.f) * 10 / ahead;
            }
            if (cost < least)
                std::tie(least, best) = std::tie(cost, place);
        }
    return best;
}

void Pilot::Step()
{
    const double now = FrameLoop::Current().GetClock().time;
    _seen.push_back(Look());
    // Drops the front only while the next sight is old enough too, which leaves the newest one
    // that is at least the reaction time old. Until then the first sight serves, so the queue is
    // never empty.
    while (_seen.size() > 1 && _seen[1].time <= now - reaction)
        _seen.pop_front();
    const Vector3 ship = _journey.Find<PlayerSpaceShipView>().GetTransform().GetPosition();
    const Vector2 way = Choose(_seen.front(), ship, now) - Vector2{ship.x, ship.y};
    constexpr float enough = 0.3f;
    // Both keys of an axis are up within 0.3 of the goal, which stops him from swinging to and fro
    // across it.
    Input::Key("D", way.x > enough);
    Input::Key("A", way.x < -enough);
    Input::Key("W", way.y > enough);
    Input::Key("S", way.y < -enough);
    Input::Key("Space", true);
    _journey.Step(framesBetweenDecisions);
}

void Pilot::Sway()
{
    constexpr int stepsToOneSide = 7;
    // Calls 0 to 6 go right, 7 to 13 left, 14 to 20 right again.
    const bool isRight = _swayed++ / stepsToOneSide % 2 == 0;
    Input::Key("D", isRight);
    Input::Key("A", !isRight);
    Input::Key("Space", true);
    _journey.Step(framesBetweenDecisions);
}

void Pilot::LetGo()
{
    // Must list every key that Step and Sway press, or one would stay down after the pilot is
    // gone.
    for (const char* key : {"D", "A", "W", "S", "Space"})
        Input::Key(key, false);
}
