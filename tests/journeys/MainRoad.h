#pragma once

#include "game/data/records/GlobalDataHolder.h"
#include "tests/journeys/Journey.h"

// From the menu into the level behind "New game" or "Continue", up to the tap that lets the player in.
inline void LoadLevel(Journey& journey, const std::string& button)
{
    journey.WaitFor("Play", 600);
    journey.game.GetContainer().Resolve<GlobalDataHolder>().Data().isFirstLaunch = false; // no tutorial
    journey.Step(60);
    if (journey.Sees("Day 1")) // the gift of the day, on a later visit
    {
        journey.Press("Day 1");
        journey.Step(90);
        journey.Press("Close");
        journey.WaitUntilGone("Day 1");
    }
    journey.Press("Play");
    journey.WaitFor(button);
    journey.Press(button);
    if (button == "Continue")
        journey.Press("Go"); // where he was last
    journey.WaitFor("Tap to continue", 900);
}
inline void TapToContinue(Journey& journey)
{
    journey.Press("Tap to continue");
    journey.WaitUntilGone("Tap to continue");
}
