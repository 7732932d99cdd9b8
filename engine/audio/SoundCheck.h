#pragma once

#include <string>
#include <vector>

class JsonIn;

// For whoever checks content.
namespace SoundCheck
{
    inline const std::vector<std::string>& (*banksOfScene)(const std::string& scene) = nullptr; // the game knows

    // Reports a sound that is in no bank, or in none that the scene loads which is being read.
    void Report(const JsonIn& in, const std::string& path);
}
