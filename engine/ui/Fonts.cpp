#include "engine/ui/Fonts.h"

#include "engine/scene/ContentCheck.h"

#include <ft2build.h>
#include FT_FREETYPE_H

namespace
{
    struct FontFile
    {
        std::string name, file, bold;
        bool isAlways = false; // else only while it is added as a fallback
    };
    BOOST_DESCRIBE_STRUCT(FontFile, (), (name, file, bold, isAlways))
    REGISTER_RECORD("fonts.json", std::vector<FontFile>)

    struct Font
    {
        std::string name;
        FT_Face regular = nullptr, bold = nullptr;
        bool isAlways = false;
    };

    constexpr int pageSize = 1024;

    class Painter
    {
    public:
        static Painter& Get()
        {
            static Painter painter;
            return painter;
        }

        Painter()
        {
            if (FT_Init_FreeType(&_library) != 0)
                return;
            std::vector<FontFile> files;
            Assets::ReadRecord("fonts.json", files);
            for (const FontFile& file : files)
            {
                Font font{file.name, Open(file.file), Open(file.bold), file.isAlways};
                if (font.regular != nullptr)
                    fonts.push_back(font);
                else if (file.isAlways)
                    Log::Warning("no font " + file.file);
            }
        }

        const Fonts::Glyph& Find(char32_t letter, int pixels, bool isBold)
        {
            const std::uint64_t key = std::uint64_t(letter) << 16 | std::uint64_t(pixels) << 1 | std::uint64_t(isBold);
            const auto found = glyphs.find(key);
            return found != glyphs.end() ? found->second
                                         : glyphs.emplace(key, Paint(letter, pixels, isBold)).first->second;
        }

        FT_Face Main(int pixels)
        {
            if (fonts.empty())
                return nullptr;
            FT_Set_Pixel_Sizes(fonts.front().regular, 0, FT_UInt(std::max(1, pixels)));
            return fonts.front().regular;
        }

        std::vector<Font> fonts;
        std::vector<std::string> fallbacks;
        std::unordered_map<std::uint64_t, Fonts::Glyph> glyphs;

    private:
        FT_Face Open(const std::string& file)
        {
            FT_Face face = nullptr;
            return file.empty() || FT_New_Face(_library, file.c_str(), 0, &face) != 0 ? nullptr : face;
        }

        Fonts::Glyph Paint(char32_t letter, int pixels, bool isBold)
        {
            FT_Face face = nullptr;
            for (const Font& font : fonts)
            {
                const bool isUsed
                    = font.isAlways || std::find(fallbacks.begin(), fallbacks.end(), font.name) != fallbacks.end();
                FT_Face each = isBold && font.bold != nullptr ? font.bold : font.regular;
                if (isUsed && FT_Get_Char_Index(each, letter) != 0)
                {
                    face = each;
                    break;
                }
            }
            Fonts::Glyph glyph;
            if (face == nullptr && !fonts.empty())
                face = fonts.front().regular; // its box for what it lacks
            if (face == nullptr)
                return glyph;
            FT_Set_Pixel_Sizes(face, 0, FT_UInt(std::max(1, pixels)));
            if (FT_Load_Char(face, letter, FT_LOAD_RENDER | FT_LOAD_TARGET_LIGHT) != 0)
                return glyph;
            const FT_GlyphSlot slot = face->glyph;
            const int width = int(slot->bitmap.width), height = int(slot->bitmap.rows);
            glyph.advance = float(slot->linearHoriAdvance) / 65536;
            glyph.size = {float(width), float(height)};
            glyph.offset = {float(slot->bitmap_left), float(slot->bitmap_top - height)};
            if (width == 0 || height == 0)
                return glyph;
            const auto [x, y] = Place(width, height);
            for (int row = 0; row < height; ++row)
                for (int column = 0; column < width; ++column)
                {
                    std::uint8_t* pixel = &_page->pixels[std::size_t(((y + row) * pageSize + x + column) * 4)];
                    pixel[0] = pixel[1] = pixel[2] = 255;
                    pixel[3] = slot->bitmap.buffer[row * slot->bitmap.pitch + column];
                }
            ++_page->version;
            glyph.texture = _page;
            glyph.uvMin = Vector2{float(x), float(y)} / pageSize;
            glyph.uvMax = Vector2{float(x + width), float(y + height)} / pageSize;
            return glyph;
        }

        // Row by row, with a pixel between letters; a full page is followed by a new one.
        std::pair<int, int> Place(int width, int height)
        {
            if (_page != nullptr && _x + width + 1 > pageSize)
            {
                _x = 0;
                _y += _rowHeight + 1;
                _rowHeight = 0;
            }
            if (_page == nullptr || _y + height + 1 > pageSize)
            {
                _page = std::make_shared<Texture>(pageSize, pageSize);
                _x = _y = _rowHeight = 0;
            }
            const std::pair<int, int> place{_x, _y};
            _x += width + 1;
            _rowHeight = std::max(_rowHeight, height);
            return place;
        }

        FT_Library _library = nullptr;
        std::shared_ptr<Texture> _page;
        int _x = 0, _y = 0, _rowHeight = 0;
    };
}

const Fonts::Glyph& Fonts::Get(char32_t letter, int pixels, bool isBold)
{
    return Painter::Get().Find(letter, pixels, isBold);
}

float Fonts::GetAscent(int pixels)
{
    const FT_Face face = Painter::Get().Main(pixels);
    return face == nullptr ? float(pixels) * 0.8f : float(face->size->metrics.ascender) / 64;
}

float Fonts::GetLineHeight(int pixels)
{
    const FT_Face face = Painter::Get().Main(pixels);
    return face == nullptr ? float(pixels) : float(face->size->metrics.ascender - face->size->metrics.descender) / 64;
}

void Fonts::AddFallback(const std::string& name)
{
    Painter::Get().fallbacks.push_back(name);
    Painter::Get().glyphs.clear();
}
void Fonts::RemoveFallback(const std::string& name)
{
    std::erase(Painter::Get().fallbacks, name);
    Painter::Get().glyphs.clear();
}
const std::vector<std::string>& Fonts::GetFallbacks() { return Painter::Get().fallbacks; }

std::u32string Fonts::Decode(const std::string& utf8)
{
    std::u32string letters;
    for (std::size_t i = 0; i < utf8.size();)
    {
        const auto first = static_cast<unsigned char>(utf8[i]);
        const int more = first < 0x80 ? 0 : first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : first >= 0xC0 ? 1 : -1;
        char32_t letter = more < 0 ? 0xFFFD : first & (0x7F >> (more == 0 ? 0 : more + 1));
        std::size_t used = 1;
        for (int k = 0; k < more; ++k, ++used)
        {
            if (i + used >= utf8.size() || (utf8[i + used] & 0xC0) != 0x80)
            {
                letter = 0xFFFD;
                break;
            }
            letter = letter << 6 | (static_cast<unsigned char>(utf8[i + used]) & 0x3F);
        }
        letters += letter;
        i += used;
    }
    return letters;
}
