#include "engine/render/TexturePattern.h"

#include "engine/render/Parallel.h"
#include "engine/render/Sprite.h"

REGISTER_ASSET(Texture, "textures")

namespace
{
    float Fraction(float value) { return value - std::floor(value); }
    int Wrap(int value, int count) { return (value % count + count) % count; }

    // 0 to 1, always the same for the same place.
    float Random(int x, int y, int seed)
    {
        unsigned bits = unsigned(x) * 374761393u + unsigned(y) * 668265263u + unsigned(seed) * 2246822519u;
        bits = (bits ^ bits >> 13) * 1274126177u;
        bits = (bits ^ bits >> 15) * 2246822519u;
        return float(bits >> 8 & 0xffff) / 65535;
    }

    // Soft hills on a grid of countX times countY that repeats.
    float Hills(float u, float v, int countX, int countY, int seed)
    {
        const float x = u * float(countX), y = v * float(countY);
        const int left = int(std::floor(x)), top = int(std::floor(y));
        const auto smooth = [](float t) { return t * t * (3 - 2 * t); };
        const float fx = smooth(x - float(left)), fy = smooth(y - float(top));
        const auto at = [&](int dx, int dy) { return Random(Wrap(left + dx, countX), Wrap(top + dy, countY), seed); };
        const float upper = at(0, 0) + (at(1, 0) - at(0, 0)) * fx, lower = at(0, 1) + (at(1, 1) - at(0, 1)) * fx;
        return upper + (lower - upper) * fy;
    }

    float Noise(float u, float v, int countX, int countY, int seed, int octaves = 4)
    {
        float sum = 0, weight = 0.5f, all = 0;
        for (int i = 0; i < octaves; ++i, weight /= 2, countX *= 2, countY *= 2)
        {
            sum += Hills(u, v, countX, countY, seed + i) * weight;
            all += weight;
        }
        return sum / all;
    }

    float Step(float from, float to, float value)
    {
        const float t = Clamp01((value - from) / (to - from));
        return t * t * (3 - 2 * t);
    }

    Color Shaded(const Color& color, float factor)
    {
        return {color.r * factor, color.g * factor, color.b * factor, color.a};
    }

    // Distance from the edge of a thing in its cell, 0 to 0.5; below the gap's half there is nothing.
    float Inside(float x, float y, float aspect) { return std::min(std::min(x, 1 - x) * aspect, std::min(y, 1 - y)); }

    class Painter
    {
    public:
        Painter(const TexturePattern& layer, float aspect)
            : _layer(layer)
            , _countX(std::max(layer.count.empty() ? 4 : layer.count[0], 1))
            , _countY(std::max(layer.count.size() < 2 ? _countX : layer.count[1], 1))
            , _aspect(aspect * float(_countY) / float(_countX)) // of one thing
        {
        }

        Color At(float u, float v) const
        {
            using Kind = TexturePattern::Kind;
            const TexturePattern& l = _layer;
            const float x = u * float(_countX), y = v * float(_countY);
            const int column = int(x), row = int(y);
            switch (l.pattern)
            {
                case Kind::Fill:
                case Kind::Picture:
                    return l.color;
                case Kind::Checker:
                    return (column + row) % 2 == 0 ? l.color : l.second;
                case Kind::Stripes:
                    return column % 2 == 0 ? l.color : l.second;
                case Kind::Dots:
                {
                    const float dx = (Fraction(x) - 0.5f) * _aspect, dy = Fraction(y) - 0.5f;
                    const float away = std::sqrt(dx * dx + dy * dy);
                    return Lerp(l.color, l.second, Step(0.5f - l.gap - 0.06f, 0.5f - l.gap, away));
                }
                case Kind::Planks:
                    return Plank(u, v, row);
                case Kind::Bricks:
                    return Brick(x + (row % 2 == 0 ? 0.0f : 0.5f), y, row);
                case Kind::Tiles:
                {
                    const float inside = Inside(Fraction(x), Fraction(y), _aspect);
                    const float shade = Vary(column, row) + 0.08f * Step(0.12f, 0, inside - l.gap / 2);
                    return Lerp(l.second, Shaded(l.color, shade), Step(l.gap / 2 - 0.015f, l.gap / 2 + 0.015f, inside));
                }
                case Kind::Blocks:
                    return Block(u, v, column, row);
                case Kind::Cobbles:
                    return Cobble(x, y);
                case Kind::Grass:
                {
                    // Blades lean this way and that, with the tufts they grow in.
                    const float lean = (Hills(u, v, 6, 6, l.seed + 7) - 0.5f) * 0.03f;
                    const float blades = Hills(Fraction(u + lean), v, 70, 22, l.seed);
                    const float fine = Hills(Fraction(u - lean), v, 110, 60, l.seed + 1);
                    const float patches = Noise(u, v, 4, 4, l.seed + 2, 3);
                    return Lerp(l.second, l.color, blades * 0.4f + fine * 0.35f + patches * 0.35f);
                }
                case Kind::Brushed:
                {
                    const float lines = Noise(u, v, 2, 90, l.seed, 2) - 0.5f,
                                cloud = Noise(u, v, 3, 3, l.seed + 5, 2) - 0.5f;
                    return Shaded(l.color, 1 + l.variation * (lines * 1.2f + cloud * 0.8f));
                }
                case Kind::Weave:
                {
                    const float across = std::abs(Fraction(x) - 0.5f), down = std::abs(Fraction(y) - 0.5f);
                    const bool isOver = (column + row) % 2 == 0;
                    const float round = 1 - (isOver ? down : across) * 0.9f - (isOver ? across : down) * 0.25f;
                    return Shaded(isOver ? l.color : Lerp(l.color, l.second, 0.35f), round * Vary(column, row));
                }
                case Kind::Noise:
                    return Lerp(l.second, l.color,
                        Step(0.5f - l.gap * 6, 0.5f + l.gap * 6, Noise(u, v, _countX, _countY, l.seed)));
                case Kind::Waves:
                {
                    const float bendX = Hills(u, v, 5, 5, l.seed) * 0.08f,
                                bendY = Hills(u, v, 5, 5, l.seed + 9) * 0.08f;
                    const auto [first, second] = Cells((u + bendX) * float(_countX), (v + bendY) * float(_countY));
                    return Lerp(l.color, l.second, Step(0, 0.3f + l.gap, second - first));
                }
                case Kind::Gradient:
                    return Lerp(l.color, l.second, v);
                case Kind::Glow:
                    return Lerp(l.color, l.second,
                        Step(0, 1, 2 * std::sqrt((u - 0.5f) * (u - 0.5f) + (v - 0.5f) * (v - 0.5f))));
            }
            return l.color;
        }

    private:
        float Vary(int column, int row) const
        {
            return 1 + _layer.variation * (Random(Wrap(column, _countX), Wrap(row, _countY), _layer.seed) * 2 - 1);
        }

        Color Plank(float u, float v, int row) const
        {
            const TexturePattern& l = _layer;
            const float shift = Random(row, 7, l.seed), x = u + shift;
            const int board = int(std::floor(x));
            const float y = Fraction(v * float(_countY));
            const float grain = Noise(Fraction(x), v, 3, _countY * 10, l.seed + row % _countY, 3) - 0.5f;
            const float rings
                = std::sin((v * float(_countY) * 9 + Hills(Fraction(x), v, 3, _countY, l.seed + 3) * 7) * 2);
            const float shade = Vary(board, row) * (1 + l.variation * (grain * 1.8f + rings * 0.18f));
            const float end = std::min(Fraction(x), 1 - Fraction(x)) * _aspect * float(_countX);
            const float edge = std::min(std::min(y, 1 - y), end);
            return Lerp(l.second, Shaded(l.color, shade), Step(l.gap / 2 - 0.02f, l.gap / 2 + 0.02f, edge));
        }

        Color Brick(float x, float y, int row) const
        {
            const TexturePattern& l = _layer;
            const int column = int(std::floor(x));
            const float inside = Inside(Fraction(x), Fraction(y), _aspect);
            const float rough
                = Hills(x / float(_countX), y / float(_countY), _countX * 7, _countY * 5, l.seed + 4) - 0.5f;
            const float light = Fraction(y) < 0.25f ? 0.05f : Fraction(y) > 0.8f ? -0.07f : 0;
            const Color brick = Shaded(l.color, Vary(column, row) + light + rough * l.variation);
            return Lerp(l.second, brick, Step(l.gap / 2 - 0.03f, l.gap / 2 + 0.03f, inside + rough * 0.04f));
        }

        Color Block(float u, float v, int column, int row) const
        {
            const TexturePattern& l = _layer;
            const float x = Fraction(u * float(_countX)), y = Fraction(v * float(_countY));
            const bool isShaded = x > 1 - l.gap || y > 1 - l.gap, isBright = x < l.gap || y < l.gap;
            const float edge = isShaded == isBright ? 0 : isBright ? 0.1f : -0.16f;
            const float grain = Random(int(u * 1024), int(v * 1024), l.seed + 1) * 2 - 1;
            return Shaded(Lerp(l.color, l.second, Random(column, row, l.seed)), 1 + edge + grain * l.variation);
        }

        // Distances to the nearest and the second nearest point, one of which lies in each cell.
        std::pair<float, float> Cells(float x, float y, int* nearest = nullptr) const
        {
            float first = 9, second = 9;
            const int column = int(std::floor(x)), row = int(std::floor(y));
            for (int j = row - 1; j <= row + 1; ++j)
                for (int i = column - 1; i <= column + 1; ++i)
                {
                    const int wrappedX = Wrap(i, _countX), wrappedY = Wrap(j, _countY);
                    const float dx = float(i) + 0.15f + 0.7f * Random(wrappedX, wrappedY, _layer.seed) - x;
                    const float dy = float(j) + 0.15f + 0.7f * Random(wrappedX, wrappedY, _layer.seed + 77) - y;
                    const float away = std::sqrt(dx * dx + dy * dy);
                    if (away < first)
                    {
                        second = std::exchange(first, away);
                        if (nearest != nullptr)
                            *nearest = wrappedY * _countX + wrappedX;
                    }
                    else
                        second = std::min(second, away);
                }
            return {first, second};
        }

        Color Cobble(float x, float y) const
        {
            int nearest = 0;
            const auto [first, second] = Cells(x, y, &nearest);
            const float edge = second - first;
            const Color stone = Shaded(_layer.color, Vary(nearest, nearest / 7) * (0.88f + 0.2f * Step(0, 0.5f, edge)));
            return Lerp(_layer.second, stone, Step(_layer.gap - 0.02f, _layer.gap + 0.06f, edge));
        }

        const TexturePattern& _layer;
        int _countX, _countY;
        float _aspect;
    };

    struct TextureFile
    {
        std::vector<int> size{256, 256};
        std::vector<TexturePattern> layers;
        bool smooth = true, repeat = true, target = false;
    };
    BOOST_DESCRIBE_STRUCT(TextureFile, (), (size, layers, smooth, repeat, target))
}

void Paint(const TexturePattern& layer, int width, int height, std::vector<std::uint8_t>& pixels)
{
    std::shared_ptr<Sprite> sprite;
    if (layer.pattern == TexturePattern::Kind::Picture)
    {
        sprite = Assets::Load<Sprite>(layer.sprite);
        if (sprite == nullptr || sprite->texture == nullptr)
            return;
        sprite->texture->GetPixels();
    }
    const Painter painter(layer, float(width) / float(height));
    InParallel(height,
        [&](int y)
        {
            for (int x = 0; x < width; ++x)
            {
                const float u = (float(x) + 0.5f) / float(width), v = (float(y) + 0.5f) / float(height);
                Color color = painter.At(u, v);
                if (sprite != nullptr)
                {
                    const Texture& picture = *sprite->texture;
                    const auto place = (std::size_t(v * float(picture.height)) * std::size_t(picture.width)
                                           + std::size_t(u * float(picture.width)))
                        * 4;
                    const std::uint8_t* from = &picture.pixels[place];
                    color = color
                        * Color{float(from[0]) / 255, float(from[1]) / 255, float(from[2]) / 255, float(from[3]) / 255};
                }
                std::uint8_t* to = &pixels[(std::size_t(y) * std::size_t(width) + std::size_t(x)) * 4];
                const float amount = color.a * layer.strength, parts[] = {color.r, color.g, color.b};
                const bool isOver = layer.blend == TexturePattern::Blend::Over;
                const float below = float(to[3]) / 255, sum = isOver ? amount + below * (1 - amount) : 1;
                // How much of the new colour: all of it where nothing was.
                const float part = !isOver ? amount : sum > 0 ? amount / sum : 1;
                for (int i = 0; i < 3; ++i)
                {
                    const float old = float(to[i]) / 255;
                    const float wanted = layer.blend == TexturePattern::Blend::Shade ? old * parts[i] * 2
                        : layer.blend == TexturePattern::Blend::Add                  ? old + parts[i]
                                                                                     : parts[i];
                    to[i] = std::uint8_t(Clamp01(old + (wanted - old) * part) * 255 + 0.5f);
                }
                if (isOver)
                    to[3] = std::uint8_t(Clamp01(sum) * 255 + 0.5f);
            }
        });
}

void Texture::Read(const JsonIn& in)
{
    TextureFile file;
    Records::Read(in, file);
    if (file.size.size() != 2 || std::min(file.size[0], file.size[1]) < 1
        || std::max(file.size[0], file.size[1]) > 4096)
        in.Report("wants a size of two numbers from 1 to 4096");
    else
    {
        width = file.size[0];
        height = file.size[1];
    }
    for (const TexturePattern& layer : file.layers)
        if (in.reading->isStrict && !layer.sprite.empty() && Assets::Load<Sprite>(layer.sprite) == nullptr)
            in.Report("finds no sprite \"" + layer.sprite + "\"");
    isSmooth = file.smooth;
    isRepeating = file.repeat && !file.target;
    isTarget = file.target;
    paint = [layers = std::move(file.layers), width = width, height = height](std::vector<std::uint8_t>& to)
    {
        for (const TexturePattern& layer : layers)
            Paint(layer, width, height, to);
    };
}

const std::vector<std::uint8_t>& Texture::GetPixels() const
{
    const std::size_t size = std::size_t(width) * std::size_t(height) * 4;
    if (pixels.size() != size)
    {
        pixels.assign(size, 0);
        if (paint)
            paint(pixels);
    }
    return pixels;
}
