#pragma once

struct LevelJourney;

// Each level of the story from its entry to its exit, as a player goes. After each step LevelJourney::Reached.
namespace StoryRoad
{
    void PlayFirstSteps(LevelJourney& game); // the tutorial
    void PlayCity(LevelJourney& game);
    void PlayLaboratory(LevelJourney& game);
    void PlayHouse(LevelJourney& game);
    void PlayBasement(LevelJourney& game);
    void PlaySpaceport(LevelJourney& game);
}
