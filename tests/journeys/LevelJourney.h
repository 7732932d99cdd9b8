#pragma once

#include "tests/journeys/PlayerJourney.h"

// Plays a level of the story: what its quests ask for.
struct LevelJourney : PlayerJourney
{
    using PlayerJourney::PlayerJourney;
    void Pick(const std::string& uid, Place place = Here::current()); // a thing that lies in the level
    void Unlock(const std::string& id, Place place = Here::current()); // with what he carries
};
