#pragma once

#include "engine/render/Texture.h"

// Glyphs of the system's fonts, painted at exactly the size they are shown in. Fonts are tried in order:
// content/fonts.json names them, with fallbacks for other scripts.
namespace Fonts
{
    struct Glyph
    {
        std::shared_ptr<const Texture> texture;
        Vector2 uvMin, uvMax;
        Vector2 offset, size; // pixels: lower left corner from the pen, extent
        float advance = 0;
    };
    // Letters of one size, in whole pixels. Unknown ones are shown as a box.
    const Glyph& Get(char32_t letter, int pixels, bool isBold);
    float GetAscent(int pixels);
    float GetLineHeight(int pixels);

    // A font asked before the others when they lack a letter; by its name in content/fonts.json.
    void AddFallback(const std::string& name);
    void RemoveFallback(const std::string& name);
    const std::vector<std::string>& GetFallbacks();

    std::u32string Decode(const std::string& utf8); // broken bytes become U+FFFD
}
