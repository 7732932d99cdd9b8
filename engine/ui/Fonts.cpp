/*
 * Turns letters into glyphs on shared texture pages with FreeType. A request runs from Fonts::Get
 * to the cache in GlyphPainter::Find; on a miss Choose picks a face, Paint rasterizes the letter
 * and Place finds its spot on the current page. Forget empties the cache and raises the version,
 * after which callers have to ask for their glyphs again. All state lies in one static painter
 * without a lock, so calls have to come from one thread at a time.
 */
#include "engine/ui/Fonts.h"

#include "engine/scene/ContentCheck.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_SYNTHESIS_H

namespace
{
    struct FontFile
    {
        std::string name, file, bold;
        std::string alphabet; // shown instead of A to Z and 0 to 9: a script nobody can read
    };
    BOOST_DESCRIBE_STRUCT(FontFile, (), (name, file, bold, alphabet))
    REGISTER_RECORD("fonts.json", std::vector<FontFile>)

    struct Font
    {
        std::string name;
        FT_Face regular = nullptr, bold = nullptr;
        std::u32string alphabet;

        // Small and capital letters share the places 0 to 25 and digits follow from 26; a short
        // alphabet wraps round. With 10 signs in it, '3' has place 29 and shows sign 9. Other
        // letters stay as they are.
        char32_t Translate(char32_t letter) const
        {
            if (alphabet.empty())
                return letter;
            const std::size_t place = letter >= 'a' && letter <= 'z' ? letter - 'a'
                : letter >= 'A' && letter <= 'Z'                     ? letter - 'A'
                : letter >= '0' && letter <= '9'                     ? letter - '0' + 26
                                                                     : std::u32string::npos;
            return place == std::u32string::npos ? letter : alphabet[place % alphabet.size()];
        }
    };

    constexpr int pageSize = 1024;
    // Only Tidy asks for this, so a frame may go beyond it: the ninth page makes the painter full.
    constexpr int mostPages = 8; // then all glyphs are painted anew
    constexpr int largestPixels = 400; // larger letters are stretched

    class GlyphPainter
    {
    public:
        static GlyphPainter& Get()
        {
            static GlyphPainter painter;
            return painter;
        }

        GlyphPainter()
        {
            if (FT_Init_FreeType(&_library) != 0)
            {
                Log::Error("there are no letters: FreeType doesn't start");
                return;
            }
            std::vector<FontFile> files;
            Assets::ReadRecord("fonts.json", files);
            for (const FontFile& file : files)
            {
                // A font whose file can't be opened is kept with a null face, so that the numbers
                // given out by Fonts::Find match the order in fonts.json.
                Font font{file.name, Open(file.file), Open(file.bold), Fonts::Decode(file.alphabet)};
                if (font.regular == nullptr)
                    Log::Warning("no font " + file.file + ": some letters will be missing");
                fonts.push_back(std::move(font));
            }
        }

        const Fonts::Glyph& Find(char32_t letter, int pixels, bool isBold, int font)
        {
            // The size has 15 bits in the key, between the bold bit and the font number from bit
            // 16 on. The font has 8 bits, so it must stay within 0 to 255 or it would run into the
            // letter.
            pixels = std::clamp(pixels, 1, 0x7FFF);
            const std::uint64_t key = std::uint64_t(letter) << 24 | std::uint64_t(font) << 16
                | std::uint64_t(pixels) << 1 | std::uint64_t(isBold);
            static_assert(largestPixels < 0x7FFF);
            const auto found = _glyphs.find(key);
            // Elements of an unordered_map stay in place when others are added, so the reference
            // holds until Forget. Letters that couldn't be painted are kept too and not tried
            // again.
            return found != _glyphs.end() ? found->second
                                          : _glyphs.emplace(key, Paint(letter, pixels, isBold, font)).first->second;
        }

        // Of the main font, as a part of the letters' size.
        float GetAscent() const { return Main() == nullptr ? 0.8f : float(Main()->ascender) / Main()->units_per_EM; }
        // FreeType counts the descender downwards as negative, hence the sign.
        float GetDescent() const { return Main() == nullptr ? 0.2f : -float(Main()->descender) / Main()->units_per_EM; }

        // Pages live on while somebody still holds a glyph of them. The pen needs no reset here,
        // as Place does that whenever there is no page.
        void Forget()
        {
            _glyphs.clear();
            _page = nullptr;
            _pages = 0;
            ++version;
        }
        bool IsFull() const { return _pages > mostPages; }

        std::vector<Font> fonts;
        std::vector<std::string> fallbacks;
        unsigned version = 1;

    private:
        FT_Face Main() const { return fonts.empty() ? nullptr : fonts.front().regular; }
        // Fonts that name the same file share one face. A failure is remembered as null, so the
        // file is tried only once.
        FT_Face Open(const std::string& file)
        {
            if (file.empty())
                return nullptr;
            const auto [place, isNew] = _faces.emplace(file, nullptr);
            if (isNew && FT_New_Face(_library, file.c_str(), 0, &place->second) != 0)
                place->second = nullptr;
            return place->second;
        }

        struct Choice
        {
            FT_Face face = nullptr;
            unsigned glyph = 0;
            bool isBold = false; // has to be made so
        };
        // The wanted font, then the added ones, then all others.
        Choice Choose(char32_t letter, bool isBold, int wanted) const
        {
            // A bold face that lacks the sign gives way to the regular one, with isBold left set
            // so that Paint thickens it. Index 0 is FreeType's missing glyph; it becomes a null
            // face, which sends the search on.
            const auto look = [&](const Font& font) -> Choice
            {
                const char32_t shown = font.Translate(letter);
                if (isBold && font.bold != nullptr)
                    if (const unsigned glyph = FT_Get_Char_Index(font.bold, shown))
                        return {font.bold, glyph, false};
                const unsigned glyph = font.regular == nullptr ? 0 : FT_Get_Char_Index(font.regular, shown);
                return {glyph == 0 ? nullptr : font.regular, glyph, isBold};
            };
            // A negative number turns into a huge one here and falls through to the other fonts.
            if (std::size_t(wanted) < fonts.size())
                if (const Choice choice = look(fonts[std::size_t(wanted)]); choice.face != nullptr)
                    return choice;
            for (const std::string& name : fallbacks)
                for (const Font& font : fonts)
                    if (font.name == name)
                        if (const Choice choice = look(font); choice.face != nullptr)
                            return choice;
            // Fonts with an alphabet of their own are left out: they would replace a readable
            // letter with one of their signs.
            for (const Font& font : fonts)
                if (font.alphabet.empty())
                    if (const Choice choice = look(font); choice.face != nullptr)
                        return choice;
            // Nobody has the letter: glyph 0 of the main font is its box.
            return {fonts.empty() ? nullptr : fonts.front().regular, 0, isBold};
        }

        Fonts::Glyph Paint(char32_t letter, int pixels, bool isBold, int font)
        {
            Fonts::Glyph glyph;
            const Choice choice = Choose(letter, isBold, font);
            if (choice.face == nullptr)
                return glyph;
            // A letter of 800 pixels is rasterized at 400 and stretched by 2; up to 400 the factor
            // is 1.
            const float stretch = std::max(1.0f, float(pixels) / largestPixels);
            // The face is shared by all sizes, so its size has to be set before each load.
            FT_Set_Pixel_Sizes(choice.face, 0, FT_UInt(std::min(pixels, largestPixels)));
            if (FT_Load_Glyph(choice.face, choice.glyph, FT_LOAD_TARGET_LIGHT) != 0)
                return glyph;
            const FT_GlyphSlot slot = choice.face->glyph;
            // The advance comes in 16.16 fixed point: 786432 means 12 pixels. It is set before
            // rendering, so a glyph that fails there still moves the pen.
            glyph.advance = float(slot->linearHoriAdvance) / 65536 * stretch;
            // Has to come before rendering, while the slot still holds the outline.
            if (choice.isBold)
                FT_GlyphSlot_Embolden(slot);
            if (FT_Render_Glyph(slot, FT_RENDER_MODE_NORMAL) != 0)
                return glyph;
            const int width = int(slot->bitmap.width), height = int(slot->bitmap.rows);
            glyph.size = Vector2{float(width), float(height)} * stretch;
            // bitmap_top counts from the baseline up to the top row. With a top of 9 and a height
            // of 12 the lower edge lies at -3, below the line.
            glyph.offset = Vector2{float(slot->bitmap_left), float(slot->bitmap_top - height)} * stretch;
            // A space ends here with its advance but no texture. Place relies on the upper limit:
            // glyph and gap have to fit on an empty page.
            if (width == 0 || height == 0 || width >= pageSize || height >= pageSize)
                return glyph;
            const auto [x, y] = Place(width, height);
            // Only alpha is written, as the page is white already. The bitmap's rows are pitch
            // bytes apart, which may be more than its width.
            for (int row = 0; row < height; ++row)
                for (int column = 0; column < width; ++column)
                    _page->pixels[std::size_t(((y + row) * pageSize + x + column) * 4 + 3)]
                        = slot->bitmap.buffer[row * slot->bitmap.pitch + column];
            ++_page->version;
            glyph.texture = _page;
            glyph.uvMin = Vector2{float(x), float(y)} / pageSize;
            glyph.uvMax = Vector2{float(x + width), float(y + height)} / pageSize;
            return glyph;
        }

        // Row by row, with a pixel between letters; a full page is followed by a new one.
        std::pair<int, int> Place(int width, int height)
        {
            // The row is broken before the page is checked, because the break moves _y, which
            // decides whether the page is full.
            if (_page != nullptr && _x + width + 1 > pageSize)
            {
                _x = 0;
                _y += _rowHeight + 1;
                _rowHeight = 0;
            }
            if (_page == nullptr || _y + height + 1 > pageSize)
            {
                _page = std::make_shared<Texture>(pageSize, pageSize);
                // White with alpha 0 everywhere.
                for (std::size_t i = 0; i < _page->pixels.size(); ++i)
                    _page->pixels[i] = i % 4 == 3 ? 0 : 255;
                _x = _y = _rowHeight = 0;
                ++_pages;
            }
            // The pen already stands one pixel past the last letter, so this place is free.
            const std::pair<int, int> place{_x, _y};
            _x += width + 1;
            _rowHeight = std::max(_rowHeight, height);
            return place;
        }

        FT_Library _library = nullptr;
        std::map<std::string, FT_Face> _faces; // by file
        std::unordered_map<std::uint64_t, Fonts::Glyph> _glyphs;
        std::shared_ptr<Texture> _page;
        int _pages = 0, _x = 0, _y = 0, _rowHeight = 0;
    };
}

int Fonts::Find(const std::string& name)
{
    if (name.empty())
        return 0;
    const auto& fonts = GlyphPainter::Get().fonts;
    for (std::size_t i = 0; i < fonts.size(); ++i)
        if (fonts[i].name == name)
            return int(i);
    Log::Error("no font \"" + name + "\" in fonts.json");
    return 0;
}

const Fonts::Glyph& Fonts::Get(char32_t letter, int pixels, bool isBold, int font)
{
    return GlyphPainter::Get().Find(letter, pixels, isBold, font);
}

float Fonts::GetAscent() { return GlyphPainter::Get().GetAscent(); }
float Fonts::GetDescent() { return GlyphPainter::Get().GetDescent(); }

// The cached glyphs were chosen with the old list, so both changes forget them. A name added twice
// is asked twice, and a single removal takes out both.
void Fonts::AddFallback(const std::string& name)
{
    GlyphPainter::Get().fallbacks.push_back(name);
    GlyphPainter::Get().Forget();
}
void Fonts::RemoveFallback(const std::string& name)
{
    std::erase(GlyphPainter::Get().fallbacks, name);
    GlyphPainter::Get().Forget();
}
const std::vector<std::string>& Fonts::GetFallbacks() { return GlyphPainter::Get().fallbacks; }

unsigned Fonts::GetVersion() { return GlyphPainter::Get().version; }
void Fonts::PaintAnew() { GlyphPainter::Get().Forget(); }
// Glyphs are forgotten here and not in Find, where that would invalidate references handed out
// earlier in the same frame.
void Fonts::Tidy()
{
    if (GlyphPainter::Get().IsFull())
        GlyphPainter::Get().Forget();
}

// The first byte tells how many follow, and each of those adds six bits. E2 82 AC: E2 announces
// two more and leaves 2, then 82 makes it 0x82 and AC makes it U+20AC.
std::u32string Fonts::Decode(const std::string& utf8)
{
    std::u32string letters;
    for (std::size_t i = 0; i < utf8.size();)
    {
        const auto first = static_cast<unsigned char>(utf8[i]);
        const int more = first < 0x80 ? 0
            : first >= 0xF8           ? -1
            : first >= 0xF0           ? 3
            : first >= 0xE0           ? 2
            : first >= 0xC0           ? 1
                                      : -1;
        char32_t letter = more < 0 ? 0xFFFD : more == 0 ? first : first & (0x3F >> more);
        std::size_t used = 1;
        for (int k = 0; k < more; ++k, ++used)
        {
            // The byte that breaks a sequence isn't used up but read anew as a first byte: C3 41
            // becomes U+FFFD and 'A'.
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

// The reverse of Decode for letters up to U+10FFFF: U+00E9 becomes C3 A9.
void Fonts::Encode(char32_t letter, std::string& utf8)
{
    if (letter < 0x80)
        utf8 += char(letter);
    else if (letter < 0x800)
        utf8 += {char(0xC0 | letter >> 6), char(0x80 | (letter & 0x3F))};
    else if (letter < 0x10000)
        utf8 += {char(0xE0 | letter >> 12), char(0x80 | (letter >> 6 & 0x3F)), char(0x80 | (letter & 0x3F))};
    else
        utf8 += {char(0xF0 | letter >> 18), char(0x80 | (letter >> 12 & 0x3F)), char(0x80 | (letter >> 6 & 0x3F)),
            char(0x80 | (letter & 0x3F))};
}
