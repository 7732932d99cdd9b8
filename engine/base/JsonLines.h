#pragma once

#include <nlohmann/json_fwd.hpp>

#include <string>
#include <unordered_map>
#include <vector>

// Where the values of a valid document stand in its text, which the parser doesn't keep.
struct JsonLines
{
    static inline bool isWanted = false; // while content is checked: finding them takes as long as parsing

    JsonLines() = default;
    JsonLines(const std::string& text, const nlohmann::json& root);
    std::unordered_map<const void*, int> lines; // by value, from 1
    std::vector<std::pair<int, std::string>> doubles; // members that one object has twice: the parser drops the first
};
