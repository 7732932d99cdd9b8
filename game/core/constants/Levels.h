#pragma once

#include <map>
#include <string>
#include <vector>

// What the game knows of its scenes beside their files: content/levels.json. A new level needs an entry there.
struct SceneEntry
{
    enum class Kind
    {
        Level,
        Menu,
        Loading
    };
    std::string name; // of the scene's file
    Kind kind = Kind::Level;
    bool becomesActive = true; // a level: when it has been loaded
    int mapIndex = 0; // its card's place on the map, from 1; 0: it has none
    std::vector<std::string> audioBanks; // loaded before the scene, names of bankGroups stand for their banks

    static const std::vector<SceneEntry>& All(); // with the groups resolved
};

namespace Const
{
    // Sound banks that a scene loads before it is activated; a scene without an entry needs no more than the master
    // bank.
    const std::vector<std::string>& LevelAudioBanks(const std::string& scene);
    const std::vector<std::string>& AvailableScenes(); // can be loaded
    const std::vector<std::string>& AvailableLevels(); // become the active scene when loaded
}

namespace Scenes
{
    const std::vector<std::string>& AllGameScenes();
    const std::map<std::string, int>& LevelIndices();
}
