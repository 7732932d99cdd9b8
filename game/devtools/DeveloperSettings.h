#pragma once

#include "engine/platform/Files.h"

// What each developer may want otherwise: content/developer.json.
struct DeveloperSettings
{
    std::string folder; // of the pictures and the list of counters; below the player's data unless it begins with "/"
    std::string statsFile = "AvailableStats.txt";
    std::string pictureKey = "F9"; // takes pictures

    static const DeveloperSettings& Get();
    static Files::Path GetFolder(); // made when it isn't there
};
