#pragma once

#include <filesystem>

// Writes what is loaded as seen from straight above, cut open at a height, so without roofs, and without the user
// interface. North (+z) is up. Its edges are told on the terminal, to read positions from it.
bool PictureFromAbove(const std::filesystem::path& path, float cutHeight);
