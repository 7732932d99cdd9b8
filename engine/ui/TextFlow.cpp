#include "engine/ui/TextFlow.h"

#include "engine/input/Input.h"

#include <fribidi.h>
#include <numeric>

namespace
{
    constexpr char32_t iconLetter = 0xFFFC; // what an icon counts as among letters
    constexpr char32_t nothing = 0xFEFF; // left over from joined letters

    const std::map<std::string, Color> colorNames = {{"white", {1, 1, 1, 1}}, {"black", {0, 0, 0, 1}},
        {"red", {0.92f, 0.26f, 0.24f, 1}}, {"green", {0.36f, 0.78f, 0.36f, 1}}, {"blue", {0.33f, 0.55f, 0.95f, 1}},
        {"yellow", {1, 0.82f, 0.25f, 1}}, {"orange", {0.95f, 0.6f, 0.2f, 1}}, {"purple", {0.65f, 0.4f, 0.9f, 1}},
        {"grey", {0.6f, 0.6f, 0.6f, 1}}, {"gray", {0.6f, 0.6f, 0.6f, 1}}};

    struct TagReader
    {
        const TextStyle& style;
        std::vector<TextPiece> pieces;
        std::vector<std::optional<Color>> colors{std::nullopt};
        std::vector<float> sizes{style.size};
        int bold = style.isBold;

        void Add(char32_t letter, std::shared_ptr<Sprite> icon = nullptr)
        {
            pieces.push_back({letter, sizes.back(), colors.back(), bold > 0, std::move(icon)});
        }

        bool TakeSize(const std::string& text)
        {
            char* end = nullptr;
            const float number = std::strtof(text.c_str(), &end);
            if (end == text.c_str() || number <= 0)
                return false;
            sizes.push_back(*end == '%' ? style.size * number / 100 : number);
            return true;
        }

        bool TakeColor(const std::string& text)
        {
            Color color;
            const auto named = colorNames.find(text);
            if (named == colorNames.end() && !Records::ReadHex(text, color))
                return false;
            colors.emplace_back(named == colorNames.end() ? color : named->second);
            return true;
        }

        bool TakeSprite(const std::string& text)
        {
            const bool isNumber = !text.empty() && text.size() < 4 && text.find_first_not_of("0123456789") == text.npos;
            auto icon = isNumber ? Style::GetIcon(std::size_t(std::stoi(text))) : Assets::Load<Sprite>(text);
            if (icon != nullptr)
                Add(iconLetter, std::move(icon));
            return true;
        }

        bool TakeKey(const std::string& name)
        {
            const std::vector<std::string>& keys = Input::GetKeys(name);
            const std::string label = Input::GetKeyLabel(keys.empty() ? name : keys.front());
            if (label.starts_with("Mouse ")) // "Mouse Left" has the picture MouseLeft
                return TakeSprite("Mouse" + label.substr(6));
            for (const char32_t letter : Fonts::Decode(label))
                Add(letter);
            return true;
        }

        // False: it is no tag.
        bool Take(const std::string& tag)
        {
            const auto value = [&](const char* name) -> std::optional<std::string>
            {
                const std::string start = std::string(name) + "=";
                return tag.starts_with(start) ? std::optional(tag.substr(start.size())) : std::nullopt;
            };
            if (tag == "b" || tag == "/b")
                return bold += tag == "b" ? 1 : -1, true;
            if (tag == "/color")
                return colors.size() > 1 && (colors.pop_back(), true);
            if (tag == "/size")
                return sizes.size() > 1 && (sizes.pop_back(), true);
            if (const auto text = value("color"))
                return TakeColor(*text);
            if (const auto text = value("size"))
                return TakeSize(*text);
            if (const auto text = value("sprite"))
                return TakeSprite(*text);
            if (const auto text = value("key"))
                return TakeKey(*text);
            return false;
        }
    };

    bool IsFromRight(char32_t letter)
    {
        return (letter >= 0x590 && letter < 0x900) || (letter >= 0xFB1D && letter < 0xFE00)
            || (letter >= 0xFE70 && letter < 0xFEFF);
    }

    // Scripts without spaces may break anywhere, except before what closes and after what opens.
    bool IsIdeograph(char32_t letter)
    {
        return (letter >= 0x2E80 && letter < 0xA4D0) || (letter >= 0xF900 && letter < 0xFB00)
            || (letter >= 0xFF00 && letter < 0xFFF0) || letter >= 0x20000;
    }
    bool Contains(const char32_t* letters, char32_t letter)
    {
        return std::u32string_view(letters).find(letter) != std::u32string_view::npos;
    }

    bool CanBreakBetween(char32_t a, char32_t b)
    {
        if (b == ' ')
            return false; // spaces stay at the end of their line
        if (a == ' ' || a == U'\u200B')
            return true;
        if (a == '-' && b != '-' && !(b >= '0' && b <= '9'))
            return true;
        return (IsIdeograph(a) || IsIdeograph(b)) && !Contains(U"、。，．・：；？！ー）」』】〕》〉,.!?:;)%…", b)
            && !Contains(U"（「『【〔《〈(", a);
    }

    // Lam and alef are written as one letter, also when a vowel's mark stands between them.
    void MoveMarksBehindAlef(std::vector<TextPiece>& text)
    {
        constexpr char32_t lam = U'\u0644';
        const auto isMark = [](const TextPiece& each) { return each.letter >= 0x64B && each.letter <= 0x652; };
        for (auto i = text.begin(); i != text.end(); ++i)
        {
            const auto next = i->letter == lam ? std::find_if_not(i + 1, text.end(), isMark) : text.end();
            if (next != text.end() && next != i + 1 && Contains(U"\u0622\u0623\u0625\u0627", next->letter))
                std::rotate(i + 1, next, next + 1);
        }
    }

    // The order of one paragraph's letters: joins them in place, and turns each line round.
    class Order
    {
    public:
        explicit Order(std::vector<TextPiece>& text)
        {
            if (std::none_of(text.begin(), text.end(), [](const auto& each) { return IsFromRight(each.letter); }))
                return;
            MoveMarksBehindAlef(text);
            const auto length = FriBidiStrIndex(text.size());
            std::vector<FriBidiChar> letters;
            for (const TextPiece& each : text)
                letters.push_back(each.letter);
            std::vector<FriBidiBracketType> brackets(text.size());
            std::vector<FriBidiJoiningType> joins(text.size());
            _types.resize(text.size());
            _levels.resize(text.size());
            fribidi_get_bidi_types(letters.data(), length, _types.data());
            fribidi_get_bracket_types(letters.data(), length, _types.data(), brackets.data());
            if (fribidi_get_par_embedding_levels_ex(_types.data(), brackets.data(), length, &_direction, _levels.data())
                == 0)
            {
                _levels.clear();
                return;
            }
            fribidi_get_joining_types(letters.data(), length, joins.data());
            fribidi_join_arabic(_types.data(), length, _levels.data(), joins.data());
            fribidi_shape(
                FRIBIDI_FLAGS_DEFAULT | FRIBIDI_FLAGS_ARABIC, _levels.data(), length, joins.data(), letters.data());
            for (std::size_t i = 0; i < text.size(); ++i)
                text[i].letter = letters[i];
        }

        bool IsRightToLeft() const { return !_levels.empty() && FRIBIDI_IS_RTL(_direction); }

        // Indices of the line's letters from left to right.
        std::vector<std::size_t> Of(std::size_t first, std::size_t count)
        {
            std::vector<FriBidiStrIndex> map(first + count);
            std::iota(map.begin(), map.end(), 0);
            if (!_levels.empty() && count > 0)
                // A vowel's mark stays left of its letter: it is drawn above what follows.
                (void)fribidi_reorder_line(FRIBIDI_FLAG_SHAPE_MIRRORING, _types.data(), FriBidiStrIndex(count),
                    FriBidiStrIndex(first), _direction, _levels.data(), nullptr, map.data());
            return {map.begin() + long(first), map.end()};
        }

    private:
        std::vector<FriBidiCharType> _types;
        std::vector<FriBidiLevel> _levels; // empty: all runs from left to right
        FriBidiParType _direction = FRIBIDI_PAR_ON;
    };
}

std::vector<TextPiece> ReadTaggedText(const std::string& text, const TextStyle& style, bool hasTags)
{
    TagReader reader{style, {}};
    const std::u32string letters = Fonts::Decode(text);
    for (std::size_t i = 0; i < letters.size(); ++i)
    {
        const std::size_t end = hasTags && letters[i] == '<' ? letters.find(U'>', i) : letters.npos;
        if (end != letters.npos && reader.Take(std::string(letters.begin() + long(i) + 1, letters.begin() + long(end))))
            i = end;
        else if (letters[i] != '\r')
            reader.Add(letters[i] == '\t' ? ' ' : letters[i]);
    }
    return std::move(reader.pieces);
}

TextFlow::TextFlow(std::vector<TextPiece> text, const TextStyle& style, float width)
{
    for (auto start = text.begin();; ++start)
    {
        const auto end = std::find_if(start, text.end(), [](const TextPiece& each) { return each.letter == '\n'; });
        AddParagraph({std::move_iterator(start), std::move_iterator(end)}, style, width);
        if (end == text.end())
            break;
        start = end;
    }
    for (const Line& line : lines)
        size = {std::max(size.x, line.width), size.y + line.height};
}

void TextFlow::AddParagraph(std::vector<TextPiece> text, const TextStyle& style, float width)
{
    Order order(text);
    for (TextPiece& each : text)
    {
        if (each.icon != nullptr)
            each.advance = each.size * each.icon->GetWidth() / std::max(1.0f, each.icon->GetHeight());
        else if (each.letter != nothing)
            each.advance
                = Fonts::Get(each.letter, int(std::round(each.size * style.pixelsPerUnit)), each.isBold, style.font)
                      .advance
                / style.pixelsPerUnit;
    }
    std::size_t first = 0;
    do
    {
        // As many letters as fit, back to the last place for a break, if there is one.
        std::size_t end = first, lastBreak = first;
        float reach = 0;
        for (; end < text.size(); ++end)
        {
            if (end > first && CanBreakBetween(text[end - 1].letter, text[end].letter))
                lastBreak = end;
            if (reach + text[end].advance > width + 0.01f && text[end].letter != ' ' && end > first)
                break;
            reach += text[end].advance;
        }
        if (end < text.size())
        {
            isTorn |= lastBreak == first;
            end = lastBreak == first ? end : lastBreak;
        }
        const std::size_t next = end;
        while (end > first && text[end - 1].letter == ' ' && next < text.size())
            --end;

        Line line;
        line.first = pieces.size();
        line.isFromRight = order.IsRightToLeft();
        for (const std::size_t index : order.Of(first, end - first))
            if (text[index].letter != nothing)
            {
                line.width += text[index].advance;
                line.height = std::max(line.height, text[index].size * lineSpacing);
                pieces.push_back(std::move(text[index]));
            }
        line.count = pieces.size() - line.first;
        if (line.height == 0)
            line.height = style.size * lineSpacing;
        lines.push_back(line);
        first = next;
    } while (first < text.size());
}
