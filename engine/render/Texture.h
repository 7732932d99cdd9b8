#pragma once

#include "engine/scene/Assets.h"

// A picture in memory, red green blue alpha, top row first. The renderer copies it to the graphics card when it is
// first drawn and whenever its version has changed; without a renderer it is just a picture.
// content/textures/ holds authored patterns (see TexturePattern.h); they are painted when somebody looks at them.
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
    void Read(const JsonIn& in);
    // Paints what is only described so far.
    const std::vector<std::uint8_t>& GetPixels() const;

    int width = 0, height = 0;
    mutable std::vector<std::uint8_t> pixels;
    std::function<void(std::vector<std::uint8_t>&)> paint; // fills the pixels (width * height * 4) at first sight
    unsigned version = 1;
    bool isSmooth = true; // or hard pixels
    bool isRepeating = false;
    bool hasLevels = true; // smaller copies for far away
    bool isTarget = false; // cameras draw into it: its pixels live on the graphics card only
};
