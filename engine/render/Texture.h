#pragma once

#include "engine/scene/Assets.h"

// A picture in memory, red green blue alpha, top row first. The renderer copies it to the graphics card when it is
// first drawn and whenever its version has changed; without a renderer it is just a picture.
class Texture : public Asset
{
public:
    Texture() = default;
    Texture(int width, int height)
        : width(width)
        , height(height)
        , pixels(std::size_t(width) * std::size_t(height) * 4)
    {
    }

    int width = 0, height = 0;
    std::vector<std::uint8_t> pixels;
    unsigned version = 1;
};
