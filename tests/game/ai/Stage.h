#pragma once

#include "game/player/PlayerControllerNew.h"
#include "tests/journeys/PlayerJourney.h"

// A scene of the characters with a player who stands where he is put, first of all out of everyone's sight and hearing.
struct Stage : PlayerJourney
{
    Stage(const std::string& scene, std::uint64_t seed);
    ~Stage() override;

    void Seconds(double seconds) { Step(int(seconds * 60)); }
    bool Within(double seconds, const std::function<bool()>& holds);
    void PlacePlayer(const Vector3& position);
    void HidePlayer() { PlacePlayer({0, 50, 0}); } // what lies 60 m below him comes back to him

    PlayerControllerNew* player = nullptr;
};
