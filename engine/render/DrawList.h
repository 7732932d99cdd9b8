#pragma once

#include "engine/base/Math.h"

#include <cstdint>
#include <memory>
#include <vector>

class Texture;

struct FlatVertex
{
    Vector2 position; // pixels, the origin at the lower left
    Vector2 uv; // 0, 0: upper left of the texture
    Color color;
};

// Flat triangles in the order of drawing: what the user interface hands to the renderer once per frame.
struct DrawList
{
    struct Command
    {
        std::shared_ptr<const Texture> texture; // null: plain colour
        float clip[4] = {0, 0, 1e6f, 1e6f}; // left, bottom, right, top
        std::uint32_t firstIndex = 0, indexCount = 0;
    };
    std::vector<FlatVertex> vertices;
    std::vector<std::uint32_t> indices;
    std::vector<Command> commands;
};
