#pragma once

#include "engine/render/Texture.h"

// Glyphs of the system's fonts, painted at exactly the size they are shown in. content/fonts.json names the fonts: the
// first is the main one, the others help out in their order.
namespace Fonts
{
    struct Glyph
    {
        std::shared_ptr<const Texture> texture; // null: nothing to see
        Vector2 uvMin, uvMax;
        Vector2 offset, size; // pixels: lower left corner from the pen, extent
        float advance = 0;
    };
    int Find(const std::string& name); // 0, the main one, for an empty or unknown name
    // Unknown letters are shown as a box. Valid until the version changes.
    const Glyph& Get(char32_t letter, int pixels, bool isBold, int font = 0);
    float GetAscent(); // of the main font, as a part of the letters' size
    float GetDescent();

    // Asked first when the chosen font lacks a letter.
    void AddFallback(const std::string& name);
    void RemoveFallback(const std::string& name);
    const std::vector<std::string>& GetFallbacks();

    unsigned GetVersion(); // changes when all glyphs are painted anew
    void PaintAnew(); // all texts, as what they show has changed
    void Tidy(); // once a frame: forgets them when there are too many

    std::u32string Decode(const std::string& utf8); // broken bytes become U+FFFD
    void Encode(char32_t letter, std::string& utf8); // appends it
}
