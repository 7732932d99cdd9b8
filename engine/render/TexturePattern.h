#pragma once

#include "engine/render/Texture.h"

// One layer of an authored texture; the next is painted over it. Every pattern continues at the texture's edges.
//     {"size": [256, 256], "layers": [{"pattern": "Bricks", "color": "#a05540", "second": "#c8c0b0", "count": [4, 8]},
//                                     {"pattern": "Noise", "blend": "Shade", "strength": 0.2}]}
struct TexturePattern
{
    enum class Kind
    {
        Fill,
        Checker,
        Stripes, // upright; one count: across
        Dots,
        Planks, // lying boards with grain
        Bricks,
        Tiles,
        Blocks, // square ones with edges that catch the light, each somewhere between both colours
        Cobbles, // cells of all sizes: stones, scales, cracked earth
        Grass,
        Brushed, // metal with fine scratches along x
        Weave, // cloth
        Noise,
        Waves, // a net of light, as water throws it
        Gradient, // from the first colour above to the second below
        Glow, // from the first colour in the middle to the second at the edge
        Picture // a sprite over everything
    };
    enum class Blend
    {
        Over,
        Shade, // darker and lighter, around a grey of one half
        Add
    };
    BOOST_DESCRIBE_NESTED_ENUM(Kind, Fill, Checker, Stripes, Dots, Planks, Bricks, Tiles, Blocks, Cobbles, Grass,
        Brushed, Weave, Noise, Waves, Gradient, Glow, Picture)
    BOOST_DESCRIBE_NESTED_ENUM(Blend, Over, Shade, Add)

    Kind pattern = Kind::Fill;
    Blend blend = Blend::Over;
    Color color, second{0, 0, 0, 1}; // the things, and what is between them
    std::vector<int> count{4, 4}; // across and down
    float gap = 0.06f; // between things, as a part of one
    float variation = 0.15f; // how much one thing differs from the next
    float strength = 1;
    int seed = 1;
    std::string sprite;
};
BOOST_DESCRIBE_STRUCT(
    TexturePattern, (), (pattern, blend, color, second, count, gap, variation, strength, seed, sprite))

// Paints one layer over the pixels of a picture of this size.
void Paint(const TexturePattern& layer, int width, int height, std::vector<std::uint8_t>& pixels);
