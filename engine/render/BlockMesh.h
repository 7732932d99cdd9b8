#pragma once

#include "engine/render/Mesh.h"

// A mesh as if built of cubes: its bounds hold so many of them across, up and deep, and those stay that it fills well
// enough. Materials and bounds are the same as before. What can't be built so (flat things, pictures) is null.
std::shared_ptr<Mesh> BuildOfBlocks(const Mesh& mesh, const std::array<int, 3>& counts);
