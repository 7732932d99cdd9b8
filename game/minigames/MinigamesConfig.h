#pragma once

#include "game/minigames/guns/GunConfigs.h"

// Remote configuration of the mini-games.
struct MinigamesConfig
{
    bool correctParseMarker = false;
    CamerasMinigameConfig policeCameras;
    MiniDendroidConfig miniDendroid;
    MinigameRobocatConfig robocat;
    MinigameBugsConfig bugs;
    bool operator==(const MinigamesConfig&) const = default;

    // Numbers with which a game couldn't be played or won are raised, and empty lists give way to the local ones.
    void Bound(const MinigamesConfig& local);
};
BOOST_DESCRIBE_STRUCT(MinigamesConfig, (), (correctParseMarker, policeCameras, miniDendroid, robocat, bugs))
