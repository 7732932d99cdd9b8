#include "engine/render/Graphics.h"

#include <fstream>
#include <zlib.h>

namespace
{
    void Append(std::string& to, std::uint32_t value)
    {
        for (int shift = 24; shift >= 0; shift -= 8)
            to += char(value >> shift & 255);
    }

    std::string Chunk(const std::string& kind, const std::string& content)
    {
        std::string chunk;
        Append(chunk, std::uint32_t(content.size()));
        const std::string checked = kind + content;
        chunk += checked;
        Append(chunk, std::uint32_t(crc32(0, reinterpret_cast<const Bytef*>(checked.data()), uInt(checked.size()))));
        return chunk;
    }
}

bool WritePng(const std::filesystem::path& path, const Texture& picture)
{
    const std::vector<std::uint8_t>& pixels = picture.GetPixels();
    const std::size_t row = std::size_t(picture.width) * 4;
    std::string rows;
    for (std::size_t y = 0; y < std::size_t(picture.height); ++y)
    {
        // Each byte as the difference to the one left of it: smooth pictures pack better.
        rows += '\1';
        for (std::size_t i = 0; i < row; ++i)
            rows += char(pixels[y * row + i] - (i < 4 ? 0 : pixels[y * row + i - 4]));
    }
    uLongf size = compressBound(uLong(rows.size()));
    std::string packed(size, '\0');
    compress2(reinterpret_cast<Bytef*>(packed.data()), &size, reinterpret_cast<const Bytef*>(rows.data()),
        uLong(rows.size()), 3);
    packed.resize(size);

    std::string header;
    Append(header, std::uint32_t(picture.width));
    Append(header, std::uint32_t(picture.height));
    header += std::string("\x08\x06\0\0\0", 5); // 8 bits each of red, green, blue, alpha
    std::ofstream file(path, std::ios::binary);
    file << "\x89PNG\r\n\x1a\n" << Chunk("IHDR", header) << Chunk("IDAT", packed) << Chunk("IEND", "");
    file.close();
    if (!file)
        Log::Error("can't write the picture " + path.string());
    return bool(file);
}

bool Screenshot(const std::filesystem::path& path)
{
    Graphics* graphics = Graphics::Get();
    if (graphics == nullptr)
        return false;
    const auto picture = graphics->TakePicture();
    for (std::size_t i = 3; i < picture->pixels.size(); i += 4)
        picture->pixels[i] = 255;
    return WritePng(path, *picture);
}
