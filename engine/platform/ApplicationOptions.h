#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>
#include <vector>

// How the program was asked to start.
struct ApplicationOptions
{
    bool isHeadless = false; // no window, no sound device
    long frames = 0; // ends after so many; 0: when the player quits
    std::filesystem::path screenshot; // written at the end
    std::filesystem::path above; // at the end, the level from above
    std::filesystem::path views; // at the end, the level from the places in this list: see LevelPicture.h
    std::optional<float> cut; // its height; none: a little above the camera
    std::filesystem::path script; // plays this: see ScriptFile.h
    std::filesystem::path data; // where saves and preferences lie; empty: the player's own
    std::string scene; // to start with; empty: the game's choice
    std::optional<std::uint64_t> seed;
    bool isWithTools = false; // for whoever works on the game; players meet none of them
    bool isHelp = false;
    bool isCheck = false; // of the content, in place of a game
    bool isScripted = false; // the same frames on any machine: set by counted frames and scripts

    // What is wrong with the arguments, as one line; empty when nothing is.
    std::string Read(const std::vector<std::string>& arguments);
    static std::string Help();
};
