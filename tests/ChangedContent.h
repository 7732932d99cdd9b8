#pragma once

#include "engine/scene/Assets.h"

#include <fstream>

// A file of the game's content with one thing in it changed.
inline std::string ChangedContent(const std::string& file, const std::string& from, const std::string& to)
{
    std::ifstream stream(Assets::GetRoot() / file);
    const std::string text(std::istreambuf_iterator<char>(stream), {});
    const std::size_t place = text.find(from);
    if (place == std::string::npos)
        throw std::invalid_argument(file + " has no " + from);
    return std::string(text).replace(place, from.size(), to);
}
