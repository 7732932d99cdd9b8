#pragma once

#include "engine/scene/Assets.h"

#include <unistd.h>

#include <fstream>

// Content of a test's own, in place of the game's while it lives.
struct ContentFolder
{
    static inline int count = 0; // a path is never used twice: what was read from it is remembered
    std::filesystem::path path = std::filesystem::temp_directory_path()
        / ("content" + std::to_string(getpid()) + "-" + std::to_string(++count));
    std::filesystem::path before = Assets::GetRoot();
    ContentFolder() { Assets::SetRoot(path); }
    ~ContentFolder()
    {
        Assets::SetRoot(before);
        std::filesystem::remove_all(path);
    }
    // The game's own files, too; what is written then replaces them here only.
    void TakeGame() const { std::filesystem::copy(before, path, std::filesystem::copy_options::recursive); }
    void Write(const std::string& name, const std::string& text) const
    {
        std::filesystem::create_directories((path / name).parent_path());
        std::ofstream(path / name) << text;
    }
};
