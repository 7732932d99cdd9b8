#pragma once

#include <cstdint>
#include <string>

// What is fixed when the game is built: content/build.json.
struct BuildSettings
{
    std::string version; // "1.0.0"
    int number = 0; // counts the builds
    std::int64_t time = 0; // seconds since 1970: no clock can be older than the build
    std::string saveSalt; // 16 lower-case hexadecimal digits

    static const BuildSettings& Get();
};
