#pragma once

#include <filesystem>

// Writes what is loaded as seen from straight above, cut open at a height, so without roofs, and without the user
// interface. North (+z) is up. Its edges are told on the terminal, to read positions from it.
bool PictureFromAbove(const std::filesystem::path& path, float cutHeight);

// Writes what one sees from places that a text file lists, each as a PNG beside it, without the user interface. A line:
//     kitchen 2 1.6 -4 90 10      (its name, the place, to the right of north, down)
bool PicturesFromPlaces(const std::filesystem::path& list);
